// "font_01.font": an outline font turned into a bitmap font.
//
//     size 32                     of the letters in pixels
//     bold 0.5                    optional: pixels that the strokes grow on every side
//     outline 2 #000000c0         optional
//     used                        the characters of all texts
//     typed                       those that players may type
//     range 0020 007e             any others
//     more font_01_typed.fnt      the font that has what this one lacks; opened when it is needed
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
};

void writeFont(Job& job, const Style& style, const std::set<char32_t>& characters, const std::string& more) {
    struct Entry {
        char32_t character;
        LetterImage image;
        Canvas canvas;
    };
    OutlineFont font(OutlineFont::kDefault, style.size);
    std::vector<Entry> letters;
    for (char32_t character : characters) {
        if (character < ' ' || !font.has(character)) continue;
        LetterImage letter = font.draw(character, style.bold),
                    edge = font.draw(character, style.bold + style.outline);
        letters.push_back({character, edge, drawLetter(letter, edge, style.edge)});
    }
    std::vector<const Canvas*> canvases;
    for (const Entry& letter : letters) canvases.push_back(&letter.canvas);
    std::vector<Place> places;
    Canvas picture = pack(canvases, places);

    std::string stem = job.getStem(), text = "picture " + stem.substr(stem.rfind('/') + 1) + ".png\nline " +
                                             std::to_string(font.getHeight()) + "\n";
    if (!more.empty()) text += "more " + more + "\n";
    for (size_t i = 0; i < letters.size(); ++i) {
        const LetterImage& image = letters[i].image;
        text += "letter";
        for (int number : {static_cast<int>(letters[i].character), places[i].x, places[i].y, image.width,
                           image.height, image.left, font.getAscent() - image.top, image.advance}) {
            text += " " + std::to_string(number);
        }
        text += "\n";
    }
    job.write(stem + ".fnt", text);
    job.write(stem + ".png", picture.toPng());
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
        } else {
            fail(line, "size, bold, outline, used, typed, range or more");
        }
    }
    writeFont(job, style, characters, more);
}
