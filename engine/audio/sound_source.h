// Where the frames of a sound come from.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

struct SoundFrame {
    float left = 0, right = 0;
};

// A short sound in memory, one channel.
struct Clip {
    std::string name;
    int rate = 0;  // samples a second
    std::vector<int16_t> samples;
};

class SoundSource {
public:
    virtual ~SoundSource() = default;
    virtual int getRate() const = 0;
    // Answers how many it wrote; 0 at the end.
    virtual size_t read(std::span<SoundFrame> frames) = 0;
    virtual void rewind() = 0;
};

std::unique_ptr<SoundSource> readClip(std::shared_ptr<const Clip> clip);
// Null when the bytes are no Ogg Vorbis.
std::unique_ptr<SoundSource> readVorbis(std::vector<unsigned char> file);
