/*
 * Gives the main thread its handles on sound: mixers form a tree of gains, banks hold clips read
 * from a file, and a sound wraps a voice that the mixing thread reads. Changes to voices and
 * volumes happen under VoiceList::lock(). That is a plain std::mutex, so code that holds it must
 * not call another method that takes it.
 */
#include "engine/audio/audio.h"

#include <bit>

#include "engine/audio/voice.h"
#include "engine/platform/files.h"

Mixer* Mixer::getMaster() {
    // Built by hand rather than through init(), which would ask for the master again while this
    // static is still being made.
    static RefPtr<Mixer> master = [] {
        auto mixer = RefPtr<Mixer>::adopt(new Mixer);
        mixer->gain_ = std::make_shared<Gain>();
        return mixer;
    }();
    return master.get();
}

Mixer* Mixer::create(const std::string& name, Mixer* parent) { return makeRef<Mixer>(name, parent); }

bool Mixer::init(const std::string& name, Mixer* parent) {
    name_ = name;
    gain_ = std::make_shared<Gain>();
    // Voices and child groups share the gain, not the mixer, so the chain up to the master stays
    // whole when a mixer goes.
    gain_->parent = (parent ? parent : getMaster())->gain_;
    return true;
}

void Mixer::setVolume(float volume) {
    auto lock = VoiceList::lock();
    gain_->volume = volume;
}

SoundBank* SoundBank::create(const std::string& path) { return makeRef<SoundBank>(path); }

bool SoundBank::init(const std::string& path) {
    static_assert(std::endian::native == std::endian::little);  // as the samples are
    std::vector<unsigned char> file = FileUtils::get().getDataFromFile(path);
    size_t position = 0;
    // Little-endian: the bytes 44 ac give 0xac44 = 44100. With too few bytes left it answers 0 and
    // stays put; the mark and rate checks refuse a 0.
    auto number = [&](size_t bytes) {
        uint32_t value = 0;
        if (bytes > file.size() - position) return value;
        for (size_t i = 0; i < bytes; ++i) value |= static_cast<uint32_t>(file[position++]) << (8 * i);
        return value;
    };
    constexpr uint32_t kMark = 0x4b4e4142;  // "BANK"
    if (number(4) != kMark) return false;
    for (uint32_t count = number(4); count > 0; --count) {
        auto clip = std::make_shared<Clip>();
        uint32_t nameLength = number(2);
        if (nameLength > file.size() - position) return false;
        clip->name.assign(file.begin() + position, file.begin() + position + nameLength);
        position += nameLength;
        clip->rate = static_cast<int>(number(4));
        uint32_t samples = number(4);
        // Halves what is left instead of doubling the count: 0x80000000 * 2 would wrap to 0 in 32
        // bits and pass.
        if (clip->rate < 1000 || clip->rate > 192000 || samples > (file.size() - position) / 2) return false;
        clip->samples.resize(samples);
        std::copy_n(file.data() + position, samples * 2,
                    reinterpret_cast<unsigned char*>(clip->samples.data()));
        position += samples * 2;
        clips_.push_back(std::move(clip));
    }
    return !clips_.empty();
}

const std::string& SoundBank::getSoundName(size_t index) const { return clips_.at(index)->name; }

Sound* Sound::create(SoundBank* bank, size_t index) {
    if (!bank || index >= bank->clips_.size()) return nullptr;
    return makeRef<Sound>(readClip(bank->clips_[index]));
}

Sound* Sound::createStream(const std::string& path) {
    return makeRef<Sound>(readVorbis(FileUtils::get().getDataFromFile(path)));
}

bool Sound::init(std::unique_ptr<SoundSource> source) {
    if (!source) return false;
    voice_ = std::make_shared<Voice>(std::move(source));
    voice_->gain = Mixer::getMaster()->gain_;
    return true;
}

Sound::~Sound() {
    // The list has its own hold on a playing voice, which would sound on without this. There is no
    // voice when init() refused the source.
    if (voice_) stop();
}

void Sound::setMixer(Mixer* mixer) {
    auto lock = VoiceList::lock();
    voice_->gain = (mixer ? mixer : Mixer::getMaster())->gain_;
}

void Sound::setVolume(float volume) {
    auto lock = VoiceList::lock();
    voice_->volume = volume;
}

float Sound::getVolume() const { return voice_->volume; }

void Sound::setSpeed(float speed) {
    auto lock = VoiceList::lock();
    voice_->speed = speed;
}

void Sound::setLoopCount(int count) {
    auto lock = VoiceList::lock();
    voice_->loopCount = count;
}

void Sound::setNext(Sound* next) {
    auto lock = VoiceList::lock();
    // Held weakly: two sounds may follow each other without keeping themselves alive, and a next
    // one that is gone ends the chain.
    voice_->next = next ? next->voice_ : nullptr;
}

void Sound::play() {
    auto lock = VoiceList::lock();
    // Starts again from the beginning if it already plays; when the list is full, a new one does
    // not start and isPlaying() stays false.
    VoiceList::get().add(voice_);
}

void Sound::stop() {
    auto lock = VoiceList::lock();
    VoiceList::get().remove(voice_);
}

void Sound::setPaused(bool paused) {
    auto lock = VoiceList::lock();
    voice_->paused = paused;
}

bool Sound::isPlaying() const {
    auto lock = VoiceList::lock();
    return voice_->playing;
}
