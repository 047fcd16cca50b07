#include "engine/audio/voice.h"

#include <algorithm>

void Voice::restart() {
    source_->rewind();
    used_ = read_ = 0;
    before_ = after_ = {};
    position_ = 2;  // reads both
    loopsLeft_ = loopCount;
    playing = true;
    paused = false;
}

bool Voice::readFrame(SoundFrame& frame) {
    bool rewound = false;  // twice without a frame between: the source is empty
    while (used_ == read_) {
        used_ = 0;
        read_ = source_->read(ahead_);
        if (read_ > 0) break;
        if (loopsLeft_ == 0 || rewound) return false;
        if (loopsLeft_ > 0) --loopsLeft_;
        source_->rewind();
        rewound = true;
    }
    frame = ahead_[used_++];
    return true;
}

size_t Voice::mix(std::span<SoundFrame> frames, int rate) {
    if (paused) return frames.size();
    float loudness = volume;
    for (auto group = gain; group; group = group->parent) loudness *= group->volume;
    double step = std::clamp(speed, 0.0f, 16.0f) * static_cast<double>(source_->getRate()) / rate;
    for (size_t i = 0; i < frames.size(); ++i) {
        for (; position_ >= 1; --position_) {
            before_ = after_;
            if (!readFrame(after_)) {
                playing = false;
                return i;
            }
        }
        auto share = static_cast<float>(position_);
        frames[i].left += (before_.left + (after_.left - before_.left) * share) * loudness;
        frames[i].right += (before_.right + (after_.right - before_.right) * share) * loudness;
        position_ += step;
    }
    return frames.size();
}

VoiceList& VoiceList::get() {
    // Never destroyed: the mixing thread may outlive static objects.
    static VoiceList& list = *new VoiceList;
    return list;
}

void VoiceList::add(const std::shared_ptr<Voice>& voice) {
    bool listed = std::ranges::find(voices_, voice) != voices_.end();
    if (!listed && voices_.size() >= limit) return;
    voice->restart();
    if (!listed) voices_.push_back(voice);
}

void VoiceList::remove(const std::shared_ptr<Voice>& voice) {
    voice->playing = false;
    std::erase(voices_, voice);
}

void VoiceList::clear() {
    for (auto& voice : voices_) voice->playing = false;
    voices_.clear();
}

void VoiceList::mix(std::span<SoundFrame> frames, int rate) {
    for (auto& voice : voices_) {
        auto rest = frames;
        size_t count = voice->mix(rest, rate);
        // The next one takes over in the same moment, and in the same place of the list.
        for (auto next = voice->next.lock(); !voice->playing && next && !next->playing;
             next = voice->next.lock()) {
            rest = rest.subspan(count);
            next->restart();
            voice = next;
            count = voice->mix(rest, rate);
            if (count == 0) break;  // empty ones could follow each other for ever
        }
    }
    std::erase_if(voices_, [](auto& voice) { return !voice->playing; });
}
