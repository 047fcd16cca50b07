// All that is heard: effects by name, music that runs from an intro into its loop, one sound of the
// surroundings.
//
//     gPlaySE("se_001_decide");
//     gPlayBGMInLoop("bgm_001_tittle_intro", "bgm_001_tittle_loop");
//
// Without the service, and for names that nobody made a sound for, nothing happens.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/audio/audio.h"
#include "game/app/base/singleton.h"
#include "game/app/base/text/record_text.h"

// Answers the sound's place in its bank, or -1.
int gPlaySE(const std::string& name, bool unused = false, float volume = 1);

// Music that plays already goes on as it is.
void gPlayBGM(const std::string& name, bool loop = true, float volume = 1, int channel = 0);
void gPlayBGMInLoop(const std::string& intro, const std::string& loop, float volume = 1);
// Lengths of fades count frames; up to 0.001 the music ends at once.
void gStopBGM(float time = 1, int channel = 0);
void gFadeOutBGM(float time, int channel = 0);
void gEndBGM();
void gVolumeBGM(float volume, int channel = 0);

// An empty name only ends what plays; null changes nothing.
void gPlayEnvironment(TextOrNull name, bool loop = true, float volume = 1);
void gStopEnvironment();

void gMasterVolumeBGM(float volume);
void gMasterVolumeSE(float volume);  // also of the surroundings

class CCricketSound : public TSingleton<CCricketSound> {
public:
    ~CCricketSound();

    bool Initialize();
    void LoadAllBankFile();

    // --- Effects. While "..._00" plays, the next call takes a free one of "_01" to "_03". ---
    int PlaySE(std::string name, float volume);
    void StopSE(const std::string& name);
    void StopAllSE();
    void VolumeSE(float volume);
    struct tSEParam {
        std::string name;
        int bank = -1, sound = -1;
    };
    tSEParam GetSEParam(const std::string& name) const;
    size_t GetBankNum() const { return banks_.size(); }
    const std::string& GetBankName(size_t bank) const { return bankNames_.at(bank); }
    size_t GetSizeOfSE(size_t bank) const { return banks_.at(bank).sounds.size(); }
    const std::string& GeteNameOfSE(size_t bank, size_t sound) const {
        return banks_.at(bank).bank->getSoundName(sound);
    }

    // --- Music: channel 0 holds the track or the intro, channel 1 the loop behind it ---
    void PlayBgm(const std::string& name, const std::string& loopName, float volume, bool loop, int channel,
                 bool playNow);
    void StopBgm();
    void FadeOutBgm(float time);
    void CrossFadeBgm(const std::string& name, float time);
    bool IsPlayingSameBGM(const std::string& name, const std::string& loopName) const;
    std::string GetNowPlayingBGMName() const;  // empty when nothing plays
    bool IsPlayBGM(int channel = 0) const;
    void VolumeBGM(float volume, int channel = 0);
    void AddVolumeBGM(float step, int channel = 0);

    // --- Surroundings ---
    void PlayEnvironment(const std::string& name, float volume, bool loop);
    void StopEnvironment() { environment_ = nullptr; }
    bool IsPlayEnvironment() const { return static_cast<bool>(environment_); }
    void VolumeEnvironment(float volume);
    void AddVolumeEnvironment(float step);
    void MasterVolumeEnvironment(float volume) { environmentMixer_->setVolume(volume); }

    // --- All together ---
    void MasterVolumeBGM(float volume);
    void MasterVolumeSE(float volume);
    float GetBGMMasterVolume() const { return musicMaster_; }
    float GetSEMasterVolume() const { return effectMaster_; }
    void SetSystemMasterVolume(float volume) { Mixer::getMaster()->setVolume(volume); }

    void Update(float frameTime);
    void Suspend() { audio::suspend(); }
    void Resume() { audio::resume(); }

private:
    enum class Fade { None, Out, Cross };

    struct Bank {
        RefPtr<SoundBank> bank;
        std::vector<RefPtr<Sound>> sounds;
    };

    RefPtr<Sound> CreateMusic(const std::string& name, float volume, bool loop);
    Sound* FindSE(const tSEParam& place) const;
    void StartFade(Fade mode, float time);
    void UpdateFade();

    std::vector<std::string> bankNames_;
    std::vector<Bank> banks_;
    RefPtr<Mixer> effectMixer_, musicMixer_, environmentMixer_;
    std::array<RefPtr<Sound>, 2> music_;
    std::array<std::string, 2> musicNames_;
    RefPtr<Sound> environment_;
    float musicVolume_ = 1, environmentVolume_ = 1;
    float musicMaster_ = 1, effectMaster_ = 1;
    Fade fade_ = Fade::None;
    float fadeRate_ = 0, fadeProgress_ = 0;
    float kitTime_ = 0;
};
