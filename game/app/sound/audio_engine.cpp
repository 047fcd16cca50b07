/*
 * Handles the stop and volume of the one music, and reaches the effects as whatever plays under
 * another id.
 */
#include "game/app/sound/audio_engine.h"

void CAppAudioEngineEx::stopBGM() { audio_player::stop(std::exchange(mBGMId, audio_player::kNone)); }

void CAppAudioEngineEx::setBGMVolume(float volume) {
    mBGMVolume = volume;
    audio_player::setVolume(mBGMId, volume);
}

void CAppAudioEngineEx::ForAllSE(void (*change)(int id)) {
    for (int id : audio_player::getPlaying())
        if (id != mBGMId) change(id);
}
