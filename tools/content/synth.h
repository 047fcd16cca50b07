// Makes sounds: a few instruments that play notes.
#pragma once

#include <span>
#include <string>
#include <vector>

constexpr int kSoundRate = 44100;

using Track = std::vector<float>;

struct Tone {
    std::string instrument;
    float from, to;  // hertz; the pitch glides when they differ. For noise: how bright it is
    float seconds;

    auto operator<=>(const Tone&) const = default;
};

bool isInstrument(const std::string& name);
// Adds the tone at a moment, with its fading end behind its length. The track grows as it needs.
void play(Track& track, float moment, const Tone& tone, float volume = 1);
// Makes the loudest moment of all the tracks as loud to the ear as that of others with the same number. No
// peak comes near full scale, so some stay quieter.
void balance(std::span<Track> tracks, float loudness);

std::string toVorbis(const Track& track);
