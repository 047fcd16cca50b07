// Plays sound files by number, for who needs no more than that.
#pragma once

#include <string>
#include <vector>

namespace audio_player {

constexpr int kNone = -1;

// The number of the sound, or kNone when the file cannot be played.
int play(const std::string& path, bool loop, float volume);
void pause(int id);
void resume(int id);
void stop(int id);
void setVolume(int id, float volume);
// Also the paused ones.
std::vector<int> getPlaying();

}  // namespace audio_player
