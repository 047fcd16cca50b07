// "font_01.font": an outline font turned into a bitmap font.
//
//     size 32                     of the letters in pixels
//     bold 0.5                    optional: pixels that the strokes grow on every side
//     outline 2 #000000c0         optional
//     used                        the characters of all texts
//     typed                       those that players may type
//     range 0020 007e             any others
//     more font_01_typed.fnt      the font that has what this one lacks; opened when it is needed
//     parts 200                   optional: so many letters in a picture; each is opened for its own letters
#include <set>

#include "tools/content/forms.h"
#include "tools/content/letters.h"
#include "tools/content/packer.h"

namespace {

// White letters, so that a label can tint them, on a dark edge.
Canvas drawLetter(const LetterImage& letter, const LetterImage& edge, const Paint& edgePaint) {
    Canvas canvas(edge.width, edge.height);
    auto draw = [&](const LetterImage& image, const Paint& paint) {
        for (int y = 0; y < image.height; ++y) {
            for (int x = 0; x < image.width; ++x) {
                canvas.blend(image.left - edge.left + x, edge.top - image.top + y,
                             paint.faded(image.cover[y * image.width + x] / 255.0f));
            }
        }
    };
    draw(edge, edgePaint);
    draw(letter, {1, 1, 1, 1});
    return canvas;
}

struct Style {
    int size = 32;
    float bold = 0, outline = 0;
    Paint edge{1, 1, 1, 1};
    size_t parts = 0;
};

struct Letter {
    char32_t character;
    LetterImage image;
    Canvas canvas;
};

// The picture, and the lines that say where its letters lie.
std::string writeLetters(Job& job, const std::string& stem, const OutlineFont& font,
                         std::span<const Letter> letters) {
    std::vector<const Canvas*> canvases;
    for (const Letter& letter : letters) canvases.push_back(&letter.canvas);
    std::vector<Place> places;
    job.write(stem + ".png", pack(canvases, places).toPng());

    std::string text = "picture " + stem.substr(stem.rfind('/') + 1) + ".png\n";
    for (size_t i = 0; i < letters.size(); ++i) {
        const LetterImage& image = letters[i].image;
        text += "letter";
        for (int number : {static_cast<int>(letters[i].character), places[i].x, places[i].y, image.width,
                           image.height, image.left, font.getAscent() - image.top, image.advance}) {
            text += " " + std::to_string(number);
        }
        text += "\n";
    }
    return text;
}

void writeFont(Job& job, const Style& style, const std::set<char32_t>& characters, const std::string& more) {
    OutlineFont font(OutlineFont::kDefault, style.size);
    std::vector<Letter> letters;
    for (char32_t character : characters) {
        if (character < ' ' || !font.has(character)) continue;
        LetterImage letter = font.draw(character, style.bold),
                    edge = font.draw(character, style.bold + style.outline);
        letters.push_back({character, edge, drawLetter(letter, edge, style.edge)});
    }

    const std::string stem = job.getStem(), line = "line " + std::to_string(font.getHeight()) + "\n";
    std::string text = line;
    if (!more.empty()) text += "more " + more + "\n";
    if (!style.parts) text += writeLetters(job, stem, font, letters);
    for (size_t begin = 0; style.parts && begin < letters.size(); begin += style.parts) {
        std::span part = std::span(letters).subspan(begin, std::min(style.parts, letters.size() - begin));
        std::string name = stem + "_" + std::to_string(begin / style.parts + 1);
        job.write(name + ".fnt", line + writeLetters(job, name, font, part));
        text += "more " + name.substr(name.rfind('/') + 1) + ".fnt " +
                std::to_string(part.front().character) + " " + std::to_string(part.back().character) + "\n";
    }
    job.write(stem + ".fnt", text);
}

}  // namespace

void makeFont(Job& job) {
    Style style;
    std::string more;
    std::set<char32_t> characters;
    auto add = [&](const std::u32string& all) { characters.insert(all.begin(), all.end()); };
    for (const Line& line : readLines(job.getText())) {
        const auto& words = line.words;
        if (words[0] == "size" && words.size() == 2) {
            style.size = std::stoi(words[1]);
        } else if (words[0] == "bold" && words.size() == 2) {
            style.bold = std::stof(words[1]);
        } else if (words[0] == "outline" && words.size() == 3) {
            style.outline = std::stof(words[1]);
            style.edge = Paint::parse(words[2]);
        } else if (words[0] == "used") {
            add(job.getCharacters());
        } else if (words[0] == "typed") {
            add(job.getTypedCharacters());
        } else if (words[0] == "range" && words.size() == 3) {
            for (int code = std::stoi(words[1], nullptr, 16); code <= std::stoi(words[2], nullptr, 16);
                 ++code)
                characters.insert(code);
        } else if (words[0] == "more" && words.size() == 2) {
            more = words[1];
        } else if (words[0] == "parts" && words.size() == 2) {
            style.parts = std::stoul(words[1]);
        } else {
            fail(line, "size, bold, outline, used, typed, range, more or parts");
        }
    }
    writeFont(job, style, characters, more);
}
