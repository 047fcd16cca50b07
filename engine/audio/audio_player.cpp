/*
 * Keeps started sounds in a map under their numbers, so callers hold no reference. play() adds a
 * stream; the other calls go through the map, which drops ended sounds at each access, so an old
 * or unknown number does nothing.
 */
#include "engine/audio/audio_player.h"

#include <map>

#include "engine/audio/audio.h"

namespace {

std::map<int, RefPtr<Sound>>& sounds() {
    static std::map<int, RefPtr<Sound>> playing;
    std::erase_if(playing, [](auto& entry) { return !entry.second->isPlaying(); });
    return playing;
}

template <class Change>
void change(int id, Change apply) {
    auto found = sounds().find(id);
    if (found != sounds().end()) apply(*found->second);
}

}  // namespace

int audio_player::play(const std::string& path, bool loop, float volume) {
    static int last = kNone;
    RefPtr<Sound> sound = Sound::createStream(path);
    if (!sound) return kNone;
    // -1 repeats for ever. The count must be set before play(), which copies it for the run.
    sound->setLoopCount(loop ? -1 : 0);
    sound->setVolume(volume);
    sound->play();
    // The first number is 0, one after kNone; a file that fails uses none up.
    sounds()[++last] = sound;
    return last;
}

void audio_player::pause(int id) {
    change(id, [](Sound& sound) { sound.setPaused(true); });
}

void audio_player::resume(int id) {
    change(id, [](Sound& sound) { sound.setPaused(false); });
}

void audio_player::stop(int id) {
    change(id, [](Sound& sound) { sound.stop(); });
}

void audio_player::setVolume(int id, float volume) {
    change(id, [=](Sound& sound) { sound.setVolume(volume); });
}

std::vector<int> audio_player::getPlaying() {
    std::vector<int> ids;
    for (auto& [id, sound] : sounds()) ids.push_back(id);
    return ids;
}
