/*
 * Plays effects from loaded banks, and music and surroundings from streams, through one shared
 * service. Initialize sets up the audio system, the mixers and the list of banks, so it comes
 * before LoadAllBankFile and before playback. Effects are looked up by name; music lives in two
 * channels with a remembered name each. Update has to run each frame, since it moves fades on and
 * drives the audio system. The free functions at the end forward to the service and do nothing
 * while there is none.
 */
#include "game/app/sound/sound.h"

#include <algorithm>

#include "engine/base/missing.h"

namespace {

std::string streamPath(const std::string& name) { return "sound/cricket/stream/" + name + ".ogg"; }

float clamped(float volume) { return std::clamp(volume, 0.0f, 1.0f); }

CCricketSound* service() { return CCricketSound::mpInstance; }

}  // namespace

// --- The service ---

bool CCricketSound::Initialize() {
    audio::Config config;
    config.updatePeriod = 0.02f;
    config.maxTasks += 500;
    audio::start(config);
    effectMixer_ = Mixer::create("SE");
    musicMixer_ = Mixer::create("BGM");
    environmentMixer_ = Mixer::create("Environment");
    bankNames_ = {"onmemory"};
    return true;
}

CCricketSound::~CCricketSound() {
    // Members would be released only after this body, with the audio system already stopped; so
    // the streams, the bank sounds and the banks go first.
    environment_ = nullptr;
    music_ = {};
    banks_.clear();
    audio::stop();
}

void CCricketSound::LoadAllBankFile() {
    for (auto& name : bankNames_) {
        RefPtr<SoundBank> file = SoundBank::create("sound/cricket/onmemory/" + name + ".ckb");
        if (!file) continue;
        Bank bank{file, {}};
        for (size_t i = 0; i < file->getSoundCount(); ++i) {
            // Sounds are added in the bank's own order, because GeteNameOfSE uses the same index
            // to ask the bank for a name.
            bank.sounds.push_back(Sound::create(file.get(), i));
            bank.sounds.back()->setMixer(effectMixer_.get());
        }
        banks_.push_back(std::move(bank));
    }
}

void CCricketSound::Update(float frameTime) {
    if (fade_ != Fade::None) UpdateFade();
    kitTime_ += frameTime;
    // Short frames are saved up: with frames of 0.016 the first returns here, the second reaches
    // 0.032 and passes that whole sum on. Fades above still step on each call.
    if (kitTime_ < 0.03f) return;
    audio::update(std::exchange(kitTime_, 0));
}

// --- Effects ---

CCricketSound::tSEParam CCricketSound::GetSEParam(const std::string& name) const {
    for (size_t bank = 0; bank < banks_.size(); ++bank) {
        for (size_t sound = 0; sound < banks_[bank].sounds.size(); ++sound) {
            if (GeteNameOfSE(bank, sound) == name)
                return {name, static_cast<int>(bank), static_cast<int>(sound)};
        }
    }
    return {name};
}

Sound* CCricketSound::FindSE(const tSEParam& place) const {
    return place.sound < 0 ? nullptr : banks_[place.bank].sounds[place.sound].get();
}

int CCricketSound::PlaySE(std::string name, float volume) {
    tSEParam place = GetSEParam(name);
    Sound* sound = FindSE(place);
    if (!sound) {
        missing::report("sound", name);
        return -1;
    }
    // Only names ending in _00 have variants. If _00 and _01 are playing, _02 is taken; a variant
    // that is missing or busy is passed over, and when none is free the _00 sound itself is
    // started again.
    if (sound->isPlaying() && name.ends_with("_00")) {
        for (char variant = '1'; variant <= '3'; ++variant) {
            name.back() = variant;
            tSEParam other = GetSEParam(name);
            Sound* free = FindSE(other);
            if (!free || free->isPlaying()) continue;
            sound = free;
            place = other;
            break;
        }
    }
    sound->setVolume(clamped(volume));
    sound->play();
    sound->setSpeed(1);
    return place.sound;
}

void CCricketSound::StopSE(const std::string& name) {
    if (Sound* sound = FindSE(GetSEParam(name))) sound->stop();
}

void CCricketSound::StopAllSE() {
    for (auto& bank : banks_) {
        for (auto& sound : bank.sounds) {
            if (sound->isPlaying()) sound->stop();
        }
    }
}

void CCricketSound::VolumeSE(float volume) {
    for (auto& bank : banks_) {
        // Changes the sounds' own volumes, so it lasts for a sound until the next PlaySE sets that
        // one anew.
        for (auto& sound : bank.sounds) sound->setVolume(clamped(volume));
    }
}

// --- Music ---

RefPtr<Sound> CCricketSound::CreateMusic(const std::string& name, float volume, bool loop) {
    RefPtr<Sound> sound = Sound::createStream(streamPath(name));
    if (!sound) return nullptr;
    if (loop) sound->setLoopCount(-1);
    sound->setMixer(musicMixer_.get());
    sound->setVolume(clamped(volume));
    sound->setSpeed(1);
    return sound;
}

void CCricketSound::PlayBgm(const std::string& name, const std::string& loopName, float volume, bool loop,
                            int channel, bool playNow) {
    if (channel < 0 || channel > 1 || IsPlayingSameBGM(name, loopName)) return;
    musicVolume_ = volume;
    // A fade still under way would otherwise go on lowering the new music.
    fade_ = Fade::None;
    musicNames_[channel] = name;
    // An intro must come to an end before its loop can follow, so with a loop name the first
    // stream is not looped even when loop is true.
    music_[channel] = CreateMusic(name, volume, loop && loopName.empty());
    if (music_[channel] && playNow) music_[channel]->play();
    if (loopName.empty()) return;
    musicNames_[1] = loopName;
    music_[1] = CreateMusic(loopName, volume, loop);
    if (music_[0] && music_[1]) music_[0]->setNext(music_[1].get());
}

void CCricketSound::StopBgm() {
    music_ = {};
    musicNames_ = {};
    fade_ = Fade::None;
}

void CCricketSound::StartFade(Fade mode, float time) {
    fade_ = mode;
    fadeProgress_ = 0;
    // Share of the fade done per frame: 20 frames give 0.05. A length of 0 or less gives 1, so the
    // next update finishes it.
    fadeRate_ = time > 0 ? 1 / time : 1;
}

void CCricketSound::FadeOutBgm(float time) {
    // A fade under way is left alone, so repeated calls do not start it over.
    if ((music_[0] || music_[1]) && fade_ == Fade::None) StartFade(Fade::Out, time);
}

void CCricketSound::CrossFadeBgm(const std::string& name, float time) {
    // With nothing in channel 0 there is nothing to fade from, so the track starts there at once,
    // looped, at the last music volume.
    if (!music_[0]) return PlayBgm(name, "", musicVolume_, true, 0, true);
    music_[1] = CreateMusic(name, 0, true);
    if (music_[1]) music_[1]->play();
    StartFade(Fade::Cross, time);
}

// Moves on by a fixed step a frame, whatever time the frame took.
void CCricketSound::UpdateFade() {
    // The cap makes the volume land on exactly 0, which is the sign for the end below. With a
    // music volume of 0.8 and a length of 4, the steps are 0.6, 0.4, 0.2 and 0.
    fadeProgress_ = std::min(1.0f, fadeProgress_ + fadeRate_);
    float volume = musicVolume_ * (1 - fadeProgress_);
    if (fade_ == Fade::Out) {
        for (auto& sound : music_) {
            if (!sound || !sound->isPlaying()) continue;
            sound->setVolume(volume);
            if (volume <= 0) sound->stop();
        }
    } else if (music_[0] && music_[1]) {
        music_[0]->setVolume(volume);
        music_[1]->setVolume(1 - volume);
        if (volume <= 0) music_[0]->stop();
    }
    // Also ends a cross-fade whose new stream could not be made; the old music then keeps its
    // volume and plays on.
    if (volume <= 0) fade_ = Fade::None;
}

bool CCricketSound::IsPlayBGM(int channel) const {
    return channel >= 0 && channel < 2 && music_[channel] && music_[channel]->isPlaying();
}

bool CCricketSound::IsPlayingSameBGM(const std::string& name, const std::string& loopName) const {
    return music_[0] && music_[1] && (IsPlayBGM(0) || IsPlayBGM(1)) && musicNames_[0] == name &&
           musicNames_[1] == loopName;
}

std::string CCricketSound::GetNowPlayingBGMName() const {
    return IsPlayBGM(0) ? musicNames_[0] : IsPlayBGM(1) ? musicNames_[1] : "";
}

void CCricketSound::VolumeBGM(float volume, int channel) {
    if (channel < 0 || channel > 1 || !music_[channel]) return;
    musicVolume_ = clamped(volume);
    music_[channel]->setVolume(musicVolume_);
}

void CCricketSound::AddVolumeBGM(float step, int channel) {
    if (channel < 0 || channel > 1 || !music_[channel]) return;
    musicVolume_ = music_[channel]->getVolume() + step;
    music_[channel]->setVolume(musicVolume_);
}

// --- Surroundings ---

void CCricketSound::PlayEnvironment(const std::string& name, float volume, bool loop) {
    environmentVolume_ = volume;
    // Replaces the old stream even when the new one cannot be made; IsPlayEnvironment then answers
    // false.
    environment_ = Sound::createStream(streamPath(name));
    if (!environment_) return;
    if (loop) environment_->setLoopCount(-1);
    environment_->setMixer(environmentMixer_.get());
    environment_->setVolume(clamped(volume));
    environment_->play();
}

void CCricketSound::VolumeEnvironment(float volume) {
    if (!environment_) return;
    environmentVolume_ = clamped(volume);
    environment_->setVolume(environmentVolume_);
}

void CCricketSound::AddVolumeEnvironment(float step) {
    if (!environment_) return;
    environmentVolume_ = environment_->getVolume() + step;
    environment_->setVolume(environmentVolume_);
}

// --- All together ---

void CCricketSound::MasterVolumeBGM(float volume) {
    musicMaster_ = volume;
    musicMixer_->setVolume(volume);
}

void CCricketSound::MasterVolumeSE(float volume) {
    effectMaster_ = volume;
    effectMixer_->setVolume(volume);
    environmentMixer_->setVolume(volume);
}

// --- The short ways ---

int gPlaySE(const std::string& name, bool, float volume) {
    return service() ? service()->PlaySE(name, volume) : -1;
}

void gPlayBGM(const std::string& name, bool loop, float volume, int channel) {
    if (!service() || service()->GetNowPlayingBGMName() == name) return;
    // PlayBgm replaces only the channel it is given, so without this a track in the other channel
    // would play on.
    service()->StopBgm();
    service()->PlayBgm(name, "", volume, loop, channel, true);
}

void gPlayBGMInLoop(const std::string& intro, const std::string& loop, float volume) {
    if (!service()) return;
    std::string now = service()->GetNowPlayingBGMName();
    // Either name means the pair is already running, in its intro or in its loop.
    if (now != intro && now != loop) service()->PlayBgm(intro, loop, volume, true, 0, true);
}

void gStopBGM(float time, int) {
    if (!service()) return;
    time <= 0.001f ? service()->StopBgm() : service()->FadeOutBgm(time);
}

void gFadeOutBGM(float time, int) {
    if (service()) service()->FadeOutBgm(time);
}

void gEndBGM() {
    if (service()) service()->StopBgm();
}

void gVolumeBGM(float volume, int channel) {
    if (service()) service()->VolumeBGM(volume, channel);
}

void gPlayEnvironment(TextOrNull name, bool loop, float volume) {
    const char* text = name;
    // Null has to be caught before the first character is read below.
    if (!service() || !text) return;
    *text ? service()->PlayEnvironment(text, volume, loop) : service()->StopEnvironment();
}

void gStopEnvironment() {
    if (service()) service()->StopEnvironment();
}

void gMasterVolumeBGM(float volume) {
    if (service()) service()->MasterVolumeBGM(volume);
}

void gMasterVolumeSE(float volume) {
    if (service()) service()->MasterVolumeSE(volume);
}
