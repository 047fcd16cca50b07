/*
 * Starts, drives and ends the mixing of VoiceList. With a device, SDL calls mixForDevice on a
 * thread of its own; without one, update mixes as many frames as the time asks for into a buffer
 * that nobody hears. Both hold the VoiceList lock while they mix.
 */
#include "engine/audio/audio.h"

#include <SDL.h>

#include "engine/audio/voice.h"
#include "engine/platform/files.h"

namespace {

struct Kit {
    SDL_AudioDeviceID device = 0;
    bool suspended = false;
    float owed = 0;  // frames that `update` still has to mix, without a device
};

Kit& kit() {
    static Kit state;
    return state;
}

void mixForDevice(void*, Uint8* bytes, int size) {
    auto lock = VoiceList::lock();
    VoiceList::get().mix({reinterpret_cast<SoundFrame*>(bytes), size / sizeof(SoundFrame)});
}

}  // namespace

void audio::start(const Config& config) {
    stop();
    {
        auto lock = VoiceList::lock();
        VoiceList::get().limit = config.maxTasks;
    }
    // Asking for a card where there is none prints a page of complaints.
    if (!files::isFolder("/dev/snd")) SDL_setenv("SDL_AUDIODRIVER", "pipewire,pulseaudio", 0);
    // SDL's own stand-in for a missing sound card would need a thread that mixes for nobody.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || std::string(SDL_GetCurrentAudioDriver()) == "dummy") return;
    SDL_AudioSpec wanted{};
    wanted.freq = kMixRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    // Doubling from 256 keeps a power of two: a period of 960 frames gives 1024, and 8192 is the
    // most.
    for (wanted.samples = 256; wanted.samples < kMixRate * config.updatePeriod && wanted.samples < 8192;)
        wanted.samples *= 2;
    wanted.callback = &mixForDevice;
    // With null for the obtained format SDL converts where it has to, so the callback gets the
    // wanted one.
    kit().device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (kit().device) SDL_PauseAudioDevice(kit().device, 0);
}

void audio::update(float seconds) {
    if (kit().device || kit().suspended) return;
    kit().owed += seconds * kMixRate;
    SoundFrame nowhere[1024];
    auto lock = VoiceList::lock();
    // The fraction of a frame stays owed: 2500.5 is mixed as 1024, 1024 and 452 and leaves 0.5.
    while (kit().owed >= 1) {
        size_t count = std::min(static_cast<size_t>(kit().owed), std::size(nowhere));
        VoiceList::get().mix({nowhere, count});
        kit().owed -= static_cast<float>(count);
    }
}

void audio::suspend() {
    kit().suspended = true;
    if (kit().device) SDL_PauseAudioDevice(kit().device, 1);
}

void audio::resume() {
    kit().suspended = false;
    if (kit().device) SDL_PauseAudioDevice(kit().device, 0);
}

void audio::stop() {
    // Closed before the lock is taken: closing waits for the callback, which may itself be waiting
    // for that lock.
    if (kit().device) SDL_CloseAudioDevice(kit().device);
    kit() = {};
    auto lock = VoiceList::lock();
    VoiceList::get().clear();
}
