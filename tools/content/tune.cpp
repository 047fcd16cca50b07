// Music as a grid of notes: an instrument a line, and two columns a beat.
//
//     tempo 120                      # beats a minute
//     volume 0.5                     # beside other tunes; 1 unless told
//     part intro                     # makes x_intro.ogg; without parts the tune is x.ogg
//     flute 0.5  c5 - e5 . g4+c5:4   # volume, then the columns: "-" holds a note, "." is silent,
//                                    # ":4" makes it four columns long
//     drum  0.8  x . . x             # a short line repeats until the longest ends
//     part loop
//     play calm storm calm           # a part may also be several themes, one after the other
//     theme calm
//     flute 0.5  c5 - e5 .
//
// Notes that still sound at the end sound on at the beginning, so that a part can be played round and round.
#include <cmath>

#include "tools/content/forms.h"
#include "tools/content/synth.h"

namespace {

struct Voice {
    const Line* line;
    std::vector<std::string> columns;
    const std::string& at(size_t column) const { return columns[column % columns.size()]; }
};

using Theme = std::vector<Voice>;

struct Part {
    std::string name;
    Theme own;                    // when it is a single one
    const Line* order = nullptr;  // names the others
};

struct Tune {
    float columnSeconds = 0.25f, volume = 1;
    std::vector<Part> parts;
    std::map<std::string, Theme> themes;
};

Voice readVoice(const Line& line) {
    if (!isInstrument(line.words[0]) || line.words.size() < 3)
        fail(line, "no instrument with notes: " + line.words[0]);
    Voice voice{&line, {}};
    for (size_t i = 2; i < line.words.size(); ++i) {
        const std::string& word = line.words[i];
        size_t colon = word.find(':');
        int length = colon == std::string::npos ? 1 : std::stoi(word.substr(colon + 1));
        voice.columns.push_back(word.substr(0, colon));
        for (; length > 1; --length) voice.columns.push_back("-");
    }
    return voice;
}

Tune readTune(const std::vector<Line>& lines) {
    Tune tune;
    Theme* open = nullptr;
    for (const Line& line : lines) {
        const std::string& kind = line.words[0];
        if (line.words.size() < 2) fail(line, "too short");
        if (kind == "tempo") {
            tune.columnSeconds = 60 / std::stof(line.words[1]) / 2;
        } else if (kind == "volume") {
            tune.volume = std::stof(line.words[1]);
        } else if (kind == "part") {
            open = &tune.parts.emplace_back(Part{line.words[1]}).own;
        } else if (kind == "theme") {
            open = &tune.themes[line.words[1]];
        } else if (kind == "play") {
            if (tune.parts.empty()) tune.parts.emplace_back();
            tune.parts.back().order = &line;
        } else {
            if (!open) open = &tune.parts.emplace_back().own;
            open->push_back(readVoice(line));
        }
    }
    return tune;
}

float pitchOf(const Line& line, const std::string& note) {
    if (note == "x") return line.words[0] == "drum" ? 110 : 9000;
    static const std::string kNames = "c d ef g a b";
    size_t step = kNames.find(note[0]);
    size_t octave = note.find_first_of("0123456789");
    if (step == std::string::npos || octave == std::string::npos) fail(line, "no note " + note);
    float half = static_cast<float>(step) + (note[1] == '#') + 12 * (std::stof(note.substr(octave)) - 4);
    return 440 * std::pow(2.0f, (half - 9) / 12);
}

void playColumn(Track& track, float moment, const Voice& voice, size_t column, size_t columns,
                float seconds) {
    const std::string& notes = voice.at(column);
    if (notes == "-" || notes == ".") return;
    size_t length = 1;
    while (column + length < columns && voice.at(column + length) == "-") ++length;
    for (size_t begin = 0; begin < notes.size();) {
        size_t end = std::min(notes.find('+', begin), notes.size());
        float pitch = pitchOf(*voice.line, notes.substr(begin, end - begin));
        float low = voice.line->words[0] == "drum" ? pitch / 2 : pitch;
        play(track, moment + column * seconds, {voice.line->words[0], pitch, low, length * seconds * 0.95f},
             std::stof(voice.line->words[1]));
        begin = end + 1;
    }
}

// Answers when it ends.
float playTheme(Track& track, float moment, const Theme& theme, float seconds) {
    size_t columns = 0;
    for (const Voice& voice : theme) columns = std::max(columns, voice.columns.size());
    for (const Voice& voice : theme)
        for (size_t column = 0; column < columns; ++column)
            playColumn(track, moment, voice, column, columns, seconds);
    return moment + static_cast<float>(columns) * seconds;
}

Track playPart(const Part& part, const Tune& tune) {
    Track track;
    float end = playTheme(track, 0, part.own, tune.columnSeconds);
    for (size_t i = 1; part.order && i < part.order->words.size(); ++i) {
        auto theme = tune.themes.find(part.order->words[i]);
        if (theme == tune.themes.end()) fail(*part.order, "no theme " + part.order->words[i]);
        end = playTheme(track, end, theme->second, tune.columnSeconds);
    }
    auto length = static_cast<size_t>(end * kSoundRate);
    for (size_t i = length; i < track.size() && part.name != "intro"; ++i) track[i % length] += track[i];
    track.resize(length);
    return track;
}

// A loop's beginning goes on from its own end, so an intro has to end like that, too.
void leadInto(Track& intro, const Track& loop) {
    size_t count = std::min({intro.size(), loop.size(), static_cast<size_t>(kSoundRate / 25)});
    for (size_t i = 0; i < count; ++i) {
        float share = static_cast<float>(i + 1) / static_cast<float>(count);
        float& sample = intro[intro.size() - count + i];
        sample += (loop[loop.size() - count + i] - sample) * share;
    }
}

}  // namespace

void makeTune(Job& job) {
    const std::vector<Line> lines = readLines(job.getText());
    const Tune tune = readTune(lines);
    std::vector<Track> tracks;
    for (const Part& part : tune.parts) tracks.push_back(playPart(part, tune));
    if (tracks.size() == 2 && tune.parts[0].name == "intro") leadInto(tracks[0], tracks[1]);
    balance(tracks, 0.06f * tune.volume);
    for (size_t i = 0; i < tracks.size(); ++i) {
        const std::string& name = tune.parts[i].name;
        job.write(job.getStem() + (name.empty() ? "" : "_" + name) + ".ogg", toVorbis(tracks[i]));
    }
}
