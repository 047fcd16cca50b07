// Sound files outside the banks, by their names: one music, and effects that answer their number.
#pragma once

#include <string>

#include "engine/audio/audio_player.h"

// All members are static, so the whole program shares one music id and two volumes.
class CAppAudioEngineEx {
public:
    static void playBGM(const std::string& file, bool loop) {
        mBGMId = audio_player::play(file, loop, mBGMVolume);
    }
    static void pauseBGM() { audio_player::pause(mBGMId); }
    static void resumeBGM() { audio_player::resume(mBGMId); }
    static void stopBGM();
    static void setBGMVolume(float volume);
    static float getBGMVolume() { return mBGMVolume; }

    static int playSE(const std::string& file, bool loop) {
        return audio_player::play(file, loop, mSEVolume);
    }
    static void pauseAllSE() { ForAllSE(audio_player::pause); }
    static void resumeAllSE() { ForAllSE(audio_player::resume); }
    static void stopAllSE() { ForAllSE(audio_player::stop); }
    // Of later ones.
    static void setSEVolume(float volume) { mSEVolume = volume; }
    static float getSEVolume() { return mSEVolume; }

private:
    // Takes a plain function pointer, which the player's own functions fit; a lambda with captures
    // would not.
    static void ForAllSE(void (*change)(int id));

    static inline float mBGMVolume = 1, mSEVolume = 1;
    // kNone until the first playBGM and again after stopBGM. While it is kNone, a sound that plays
    // counts as an effect.
    static inline int mBGMId = audio_player::kNone;
};
