// Sounds: short ones from banks in memory, long ones streamed from Ogg Vorbis files, mixed in groups.
//
// They are mixed on a thread of their own. Without a sound card `update` moves them on instead, so a program
// (or a test) without one goes through the same states.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ref.h"

struct Clip;
class SoundSource;
class Voice;

// A group of sounds with a common volume, below another group.
class Mixer : public Ref {
public:
    static Mixer* getMaster();
    // Below the master mixer unless another one is given.
    static Mixer* create(const std::string& name, Mixer* parent = nullptr);
    bool init(const std::string& name, Mixer* parent);

    const std::string& getName() const { return name_; }
    void setVolume(float volume);

    struct Gain {
        float volume = 1;
        std::shared_ptr<const Gain> parent;
    };

private:
    friend class Sound;
    std::string name_;
    std::shared_ptr<Gain> gain_;
};

// Named sounds in memory. sound_bank.md tells what a bank file holds.
class SoundBank : public Ref {
public:
    // Null when the file cannot be read.
    static SoundBank* create(const std::string& path);
    bool init(const std::string& path);

    size_t getSoundCount() const { return clips_.size(); }
    const std::string& getSoundName(size_t index) const;

private:
    friend class Sound;
    std::vector<std::shared_ptr<const Clip>> clips_;
};

// One sound that can be played again and again. It falls silent when it is destroyed.
class Sound : public Ref {
public:
    // Null for an index that the bank does not have.
    static Sound* create(SoundBank* bank, size_t index);
    // Null when the file is missing or no Ogg Vorbis.
    static Sound* createStream(const std::string& path);
    bool init(std::unique_ptr<SoundSource> source);
    ~Sound() override;

    void setMixer(Mixer* mixer);
    void setVolume(float volume);
    float getVolume() const;
    // 2 is twice as fast, and an octave higher.
    void setSpeed(float speed);
    // How often it repeats after the first time; -1 for ever.
    void setLoopCount(int count);
    // Starts in the very moment in which this one ends.
    void setNext(Sound* next);

    // From the beginning, also when it is playing already.
    void play();
    void stop();
    // Stands still in its place.
    void setPaused(bool paused);
    bool isPlaying() const;

private:
    std::shared_ptr<Voice> voice_;
};

namespace audio {

struct Config {
    float updatePeriod = 0.02f;  // seconds that are mixed at a time
    unsigned maxTasks = 32;      // sounds that may play at once
};

void start(const Config& config);
void update(float seconds);
// Everything stands still until `resume`.
void suspend();
void resume();
void stop();

}  // namespace audio
