/*
 * Mixes the playing voices into one stream of frames. A voice pulls frames from its source,
 * stretches them to the mix rate and adds itself at a smoothed loudness; the list puts in the
 * fading ends of cut-off sounds, runs the voices, hands over to their next ones and rounds off
 * peaks. Callers must hold VoiceList::lock(), as nothing here takes it.
 */
#include "engine/audio/voice.h"

#include <algorithm>
#include <cmath>

namespace {

// Many sounds at once get rounder instead of crackling.
float limited(float sample) {
    constexpr float kStraight = 0.7f, kRest = 1 - kStraight;
    // The curve leaves 0.7 with slope 1, so there is no kink: 1.0 becomes 0.7 + 0.3 * tanh(1),
    // about 0.93.
    float above = std::abs(sample) - kStraight;
    return above <= 0 ? sample : std::copysign(kStraight + kRest * std::tanh(above / kRest), sample);
}

}  // namespace

void Voice::restart() {
    source_->rewind();
    used_ = read_ = 0;
    before_ = after_ = {};
    position_ = 2;  // reads both
    // This copy counts down, so a loop count set during play waits for the next restart.
    loopsLeft_ = loopCount;
    playing = true;
    paused = false;
    // Comes after paused is cleared, else it would be 0 and the sound would glide in.
    heard_ = getLoudness();
}

bool Voice::readFrame(SoundFrame& frame) {
    bool rewound = false;  // twice without a frame between: the source is empty
    while (used_ == read_) {
        used_ = 0;
        read_ = source_->read(ahead_);
        if (read_ > 0) break;
        if (loopsLeft_ == 0 || rewound) return false;
        // A negative count is left alone and loops for ever; 2 plays the sound three times.
        if (loopsLeft_ > 0) --loopsLeft_;
        source_->rewind();
        rewound = true;
    }
    frame = ahead_[used_++];
    return true;
}

float Voice::getLoudness() const {
    float loudness = paused ? 0 : volume;
    // Volumes multiply up to the master: 0.5 in a group of 0.5 under 0.8 gives 0.2.
    for (auto group = gain; group; group = group->parent) loudness *= group->volume;
    return loudness;
}

size_t Voice::mix(std::span<SoundFrame> frames) {
    constexpr float kGlide = 0.01f;  // half the way in 1.6 milliseconds
    // A paused voice is mixed on until it has faded, about 690 frames from loudness 1. Then it
    // keeps its place and claims all frames, so that it does not count as ended.
    if (paused && heard_ < 0.001f) return frames.size();
    float loudness = getLoudness();
    // A source at 22050 with speed 1 steps by 0.5, so one of its frames spans two of the mix;
    // speed 0 holds it still.
    double step = std::clamp(speed, 0.0f, 16.0f) * static_cast<double>(source_->getRate()) / kMixRate;
    for (size_t i = 0; i < frames.size(); ++i) {
        for (; position_ >= 1; --position_) {
            before_ = after_;
            if (!readFrame(after_)) {
                playing = false;
                return i;
            }
        }
        auto share = static_cast<float>(position_);
        heard_ += (loudness - heard_) * kGlide;
        frames[i].left += (before_.left + (after_.left - before_.left) * share) * heard_;
        frames[i].right += (before_.right + (after_.right - before_.right) * share) * heard_;
        position_ += step;
    }
    return frames.size();
}

void Voice::fadeInto(SoundEnd& end) {
    if (!playing || read_ == 0) return;  // not a frame of it was heard
    SoundEnd rest{};
    mix(rest);
    for (size_t i = 0; i < rest.size(); ++i) {
        float loudness = 1 - static_cast<float>(i) / static_cast<float>(rest.size());
        end[i].left += rest[i].left * loudness;
        end[i].right += rest[i].right * loudness;
    }
}

VoiceList& VoiceList::get() {
    // Never destroyed: the mixing thread may outlive static objects.
    static VoiceList& list = *new VoiceList;
    return list;
}

void VoiceList::add(const std::shared_ptr<Voice>& voice) {
    bool listed = std::ranges::find(voices_, voice) != voices_.end();
    if (!listed && voices_.size() >= limit) return;
    // Before the restart, which would lose the place that the old run fades from.
    voice->fadeInto(ends_);
    voice->restart();
    if (!listed) voices_.push_back(voice);
}

void VoiceList::remove(const std::shared_ptr<Voice>& voice) {
    voice->fadeInto(ends_);
    // Only after the fade, which skips voices that do not play.
    voice->playing = false;
    std::erase(voices_, voice);
}

void VoiceList::clear() {
    for (auto& voice : voices_) voice->playing = false;
    voices_.clear();
    ends_ = {};
}

void VoiceList::addVoices(std::span<SoundFrame> frames) {
    for (auto& voice : voices_) {
        auto rest = frames;
        size_t count = voice->mix(rest);
        // The next one takes over in the same moment, and in the same place of the list.
        for (auto next = voice->next.lock(); !voice->playing && next && !next->playing;
             next = voice->next.lock()) {
            // If 200 of 512 frames were filled, the next voice starts in the remaining 312.
            rest = rest.subspan(count);
            next->restart();
            voice = next;
            count = voice->mix(rest);
            if (count == 0) break;  // empty ones could follow each other for ever
        }
    }
    std::erase_if(voices_, [](auto& voice) { return !voice->playing; });
}

void VoiceList::mix(std::span<SoundFrame> frames) {
    std::ranges::fill(frames, SoundFrame{});
    // With 256 frames asked for, 256 of the 441 are copied, the other 185 move to the front and
    // zeros follow.
    size_t ended = std::min(frames.size(), ends_.size());
    std::copy_n(ends_.begin(), ended, frames.begin());
    std::fill(std::shift_left(ends_.begin(), ends_.end(), static_cast<std::ptrdiff_t>(ended)), ends_.end(),
              SoundFrame{});
    addVoices(frames);
    for (SoundFrame& frame : frames) frame = {limited(frame.left), limited(frame.right)};
    if (listener) listener(frames);
}
