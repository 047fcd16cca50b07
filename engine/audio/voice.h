// One sound on its way into the mix. The mixing thread and the main thread share it under one lock.
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "engine/audio/audio.h"
#include "engine/audio/sound_source.h"

constexpr int kMixRate = 44100;                           // frames a second
using SoundEnd = std::array<SoundFrame, kMixRate / 100>;  // in which a sound fades that is cut off

class Voice {
public:
    explicit Voice(std::unique_ptr<SoundSource> source) : source_(std::move(source)) {}

    void restart();
    // Adds itself; answers how many frames it had. Less than asked for: it has ended.
    size_t mix(std::span<SoundFrame> frames);
    // Adds what it would still say, fading out.
    void fadeInto(SoundEnd& end);

    bool playing = false, paused = false;
    float volume = 1, speed = 1;
    int loopCount = 0;
    std::shared_ptr<const Mixer::Gain> gain;
    std::weak_ptr<Voice> next;

private:
    bool readFrame(SoundFrame& frame);
    float getLoudness() const;

    std::unique_ptr<SoundSource> source_;
    std::array<SoundFrame, 512> ahead_;  // read, but not used yet
    size_t used_ = 0, read_ = 0;
    SoundFrame before_, after_;  // the mix lies between these two
    double position_ = 0;        // share of the way from one to the other
    float heard_ = 0;            // follows the loudness smoothly, for a jump clicks
    int loopsLeft_ = 0;
};

// All voices that play.
class VoiceList {
public:
    static VoiceList& get();

    // Whoever touches the list or a voice holds this.
    static std::unique_lock<std::mutex> lock() { return std::unique_lock(get().mutex_); }

    void add(const std::shared_ptr<Voice>& voice);
    void remove(const std::shared_ptr<Voice>& voice);
    void clear();
    // Writes what is heard next, never beyond full scale.
    void mix(std::span<SoundFrame> frames);

    size_t limit = 32;
    std::function<void(std::span<const SoundFrame>)> listener;  // for who measures or records the mix

private:
    void addVoices(std::span<SoundFrame> frames);

    std::mutex mutex_;
    std::vector<std::shared_ptr<Voice>> voices_;
    SoundEnd ends_{};  // of all that was cut off since the last mix
};
