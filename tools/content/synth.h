// Makes placeholder sounds: a few instruments that play notes.
#pragma once

#include <string>
#include <vector>

constexpr int kSoundRate = 22050;

using Track = std::vector<float>;

struct Tone {
    std::string instrument;
    float from, to;  // hertz; the pitch glides when they differ. For noise: how bright it is
    float seconds;
    float volume = 1;
};

bool isInstrument(const std::string& name);
// Adds the tone at a moment, with its fading end behind its length. The track grows as it needs.
void play(Track& track, float moment, const Tone& tone);
// Loudest place at this level.
void normalize(Track& track, float level);

std::string toVorbis(const Track& track);
