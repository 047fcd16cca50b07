// Music as a grid of notes.
//
//     tempo 120                       # beats a minute; two columns a beat
//     part intro                      # makes x_intro.ogg; without parts the tune is x.ogg
//     flute 0.5  c5 - e5 . g4+c5 -    # instrument, volume, then a column each: a note, "-" holds it, "." is
//     silent drum  0.8  x . . x              # a short line repeats until the longest ends
//
// Notes that still sound at the end sound on at the beginning, so that a part can be played round and round.
#include <cmath>

#include "tools/content/forms.h"
#include "tools/content/synth.h"

namespace {

struct Voice {
    const Line* line;
    size_t columns() const { return line->words.size() - 2; }
    const std::string& at(size_t column) const { return line->words[2 + column % columns()]; }
};

float pitchOf(const Line& line, const std::string& note) {
    if (note == "x") return line.words[0] == "drum" ? 110 : 9000;
    static const std::string kNames = "c d ef g a b";
    size_t step = kNames.find(note[0]);
    size_t octave = note.find_first_of("0123456789");
    if (step == std::string::npos || octave == std::string::npos) fail(line, "no note " + note);
    float half = static_cast<float>(step) + (note[1] == '#') + 12 * (std::stof(note.substr(octave)) - 4);
    return 440 * std::pow(2.0f, (half - 9) / 12);
}

void playColumn(Track& track, const Voice& voice, size_t column, size_t columns, float seconds) {
    const std::string& notes = voice.at(column);
    if (notes == "-" || notes == ".") return;
    size_t length = 1;
    while (column + length < columns && voice.at(column + length) == "-") ++length;
    for (size_t begin = 0; begin < notes.size();) {
        size_t end = std::min(notes.find('+', begin), notes.size());
        float pitch = pitchOf(*voice.line, notes.substr(begin, end - begin));
        float low = voice.line->words[0] == "drum" ? pitch / 2 : pitch;
        play(track, column * seconds,
             {voice.line->words[0], pitch, low, length * seconds * 0.95f, std::stof(voice.line->words[1])});
        begin = end + 1;
    }
}

Track playPart(const std::string& name, const std::vector<Voice>& voices, float tempo) {
    float seconds = 60 / tempo / 2;
    size_t columns = 0;
    for (const Voice& voice : voices) columns = std::max(columns, voice.columns());
    Track track;
    for (const Voice& voice : voices)
        for (size_t column = 0; column < columns; ++column)
            playColumn(track, voice, column, columns, seconds);
    auto length = static_cast<size_t>(columns * seconds * kSoundRate);
    for (size_t i = length; i < track.size() && name != "intro"; ++i) track[i % length] += track[i];
    track.resize(length);
    return track;
}

}  // namespace

void makeTune(Job& job) {
    std::vector<Line> lines = readLines(job.getText());
    std::vector<std::pair<std::string, std::vector<Voice>>> parts;
    float tempo = 120;
    for (const Line& line : lines) {
        if (line.words.size() < 2) fail(line, "too short");
        if (line.words[0] == "tempo") {
            tempo = std::stof(line.words[1]);
        } else if (line.words[0] == "part") {
            parts.push_back({line.words[1], {}});
        } else if (isInstrument(line.words[0]) && line.words.size() > 2) {
            if (parts.empty()) parts.push_back({});
            parts.back().second.push_back({&line});
        } else {
            fail(line, "no instrument with notes: " + line.words[0]);
        }
    }
    // One loudness for all parts, since they follow each other.
    Track whole;
    std::vector<size_t> ends;
    for (auto& [name, voices] : parts) {
        Track track = playPart(name, voices, tempo);
        whole.insert(whole.end(), track.begin(), track.end());
        ends.push_back(whole.size());
    }
    normalize(whole, 0.45f);
    for (size_t i = 0, begin = 0; i < parts.size(); begin = ends[i++]) {
        const std::string& name = parts[i].first;
        job.write(job.getStem() + (name.empty() ? "" : "_" + name) + ".ogg",
                  toVorbis({whole.begin() + begin, whole.begin() + ends[i]}));
    }
}
