// A bank of short sounds, one a line: its name, then instrument, seconds and pitches of the notes that follow
// each other. "220>880" glides; "+" adds another voice from the beginning.
//
//     se_001_decide   bell 0.06 1320 1760
//     se_113_throw    noise 0.25 400>3000  +  flute 0.25 300>900
//
// engine/audio/sound_bank.md tells what a bank looks like.
#include "tools/content/forms.h"
#include "tools/content/synth.h"

namespace {

void playVoice(Track& track, const Line& line, size_t& word) {
    auto next = [&] {
        if (word >= line.words.size()) fail(line, "a voice needs an instrument, seconds and pitches");
        return line.words[word++];
    };
    Tone tone{next()};
    if (!isInstrument(tone.instrument)) fail(line, "no instrument " + tone.instrument);
    tone.seconds = std::stof(next());
    float moment = 0;
    do {
        std::string pitch = next();
        tone.from = std::stof(pitch);
        size_t glide = pitch.find('>');
        tone.to = glide == std::string::npos ? tone.from : std::stof(pitch.substr(glide + 1));
        play(track, moment, tone);
        moment += tone.seconds;
    } while (word < line.words.size() && line.words[word] != "+");
}

}  // namespace

void makeSounds(Job& job) {
    std::vector<Line> lines = readLines(job.getText());
    std::string bank = "BANK";
    auto number = [&](size_t value, int bytes) {
        for (; bytes > 0; --bytes, value >>= 8) bank += static_cast<char>(value);
    };
    number(lines.size(), 4);
    for (const Line& line : lines) {
        Track track;
        for (size_t word = 1; word < line.words.size(); ++word) playVoice(track, line, word);
        balance({&track, 1}, 0.09f);
        number(line.words[0].size(), 2);
        bank += line.words[0];
        number(kSoundRate, 4);
        number(track.size(), 4);
        for (float sample : track) number(static_cast<size_t>(static_cast<int>(sample * 32767)), 2);
    }
    job.write(job.getStem() + ".ckb", bank);
}
