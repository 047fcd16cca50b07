/*
 * Turns lines of text into pictures and writes them as PNG files. readPictures() first rewrites
 * the source until each Line stands for one picture, with its layers' words appended;
 * drawPicture() then draws the first shape on the canvas and lays the others over it in order.
 * Both the picture and its layers go through drawShape(), each layer on a small canvas of its own.
 * A mistake is reported through fail() with the number of the picture's line.
 */
#include "tools/content/picture.h"

#include <cstdio>
#include <span>
#include <sstream>

#include "tools/content/drawing.h"
#include "tools/content/figure.h"
#include "tools/content/forms.h"
#include "tools/content/shapes.h"

namespace {

// Stands between the words of a picture's own line and those of each "+" line under it.
const std::string kNextLayer = "\n";
constexpr int kLargest = 4096;

// What a picture's source has at hand.
struct Shelf {
    Job& job;
    // Built from `job`, so it has to stay declared after it.
    Drawings drawings{job};
};

// `words`: a creature, with a face as in "pubu01:glad", then two colours if it is not to have its own. False
// for any other shape.
bool drawCreature(Canvas& canvas, std::span<const std::string> words, Job& job) {
    // "pubu01:glad" reads the figure "pubu01" and draws it with "_glad"; without a colon the
    // ending is just "_". The std::min calls keep substr from starting past the end, where it
    // would throw.
    size_t colon = std::min(words[0].find(':'), words[0].size());
    std::unique_ptr<Figure> figure = Figure::read(job, words[0].substr(0, colon));
    if (!figure) return false;
    if (words.size() > 2) figure->setColors(Paint::parse(words[1]), Paint::parse(words[2]));
    figure->drawWhole(canvas, "_" + words[0].substr(std::min(colon + 1, words[0].size())));
    return true;
}

// `words`: a shape, one colour or two, and what is written on it.
void drawShape(Canvas& canvas, std::span<const std::string> words, const Line& line, Shelf& shelf) {
    if (words.empty()) fail(line, "a shape is missing");
    const Shape* shape = findShape(words[0]);
    // Listed shapes come first, then drawings, then creatures. Creatures are tried before the
    // check for a colour because they can do without one.
    if (!shape && !shelf.drawings.has(words[0]) && drawCreature(canvas, words, shelf.job)) return;
    if (words.size() < 2 && words[0] != "none") fail(line, "a shape needs a colour");
    // "none" without a colour leaves the canvas as it is, for a picture made of its layers alone.
    if (words.size() < 2) return;
    // A third word that starts with # is taken as the second colour, even if it was quoted as
    // text. The text is the word after the colours: the fourth with a gradient, otherwise the
    // third.
    bool gradient = words.size() > 2 && words[2].starts_with('#');
    Paint top = Paint::parse(words[1]), bottom = gradient ? Paint::parse(words[2]) : top;
    std::string text = words.size() > 2u + gradient ? words[2 + gradient] : "";
    auto height = static_cast<float>(canvas.getHeight());

    if (!shape) {
        if (!shelf.drawings.draw(canvas, words[0], top, bottom)) fail(line, "no such shape: " + words[0]);
    } else if (shape->draw) {
        // The hash comes from the picture's name, so all layers of one picture get the same
        // number.
        shape->draw({canvas, top, bottom, std::hash<std::string>()(line.words[0])});
    } else {
        // A listed shape without a draw function is the text itself, in the given colours and
        // nearly as high as the canvas. On other shapes the text takes 0.6 of the height, up to
        // 48: 36 on a button 60 high.
        return canvas.write(text, top, bottom, height * 0.85f);
    }
    canvas.write(text, {1, 1, 1, 1}, {0, 0, 0.05f, 0.35f}, std::min(height * 0.6f, 48.0f));
}

// `words`: its place, then as for any shape.
void drawLayer(Canvas& canvas, std::span<const std::string> words, const Line& line, Shelf& shelf) {
    float x, y, width, height;
    if (words.empty() || std::sscanf(words[0].c_str(), "%f,%f,%f,%f", &x, &y, &width, &height) != 4)
        fail(line, "a + line begins with left,top,width,height in percent");
    // Percent of the whole, rounded and held in range. On a 200x60 picture "5,20,18,60" is a layer
    // of 36x36 at 10,12. Sizes are at least 1, while places may be negative, so a layer can begin
    // outside the picture.
    auto pixels = [](float percent, int whole, float least) {
        return static_cast<int>(std::clamp<float>(std::round(percent * whole / 100), least, kLargest));
    };
    Canvas layer(pixels(std::abs(width), canvas.getWidth(), 1), pixels(height, canvas.getHeight(), 1));
    drawShape(layer, words.subspan(1), line, shelf);
    // Mirrored after drawing, so text on the layer is turned round too. The left edge stays where
    // the line puts it.
    if (width < 0) layer.mirror();
    canvas.overlay(layer, pixels(x, canvas.getWidth(), -kLargest), pixels(y, canvas.getHeight(), -kLargest));
}

Picture drawPicture(const Line& line, Shelf& shelf) {
    const auto& words = line.words;
    int width = 0, height = 0;
    if (words.size() < 3 || std::sscanf(words[1].c_str(), "%dx%d", &width, &height) != 2 || width < 1 ||
        height < 1 || width > kLargest || height > kLargest) {
        fail(line, "a picture needs a name, a size such as 64x64, a shape and a colour");
    }
    Picture picture{words[0], Canvas(width, height)};
    auto end = std::find(words.begin() + 2, words.end(), kNextLayer);
    drawShape(picture.canvas, {words.begin() + 2, end}, line, shelf);
    while (end != words.end()) {
        auto begin = end + 1;
        end = std::find(begin, words.end(), kNextLayer);
        drawLayer(picture.canvas, {begin, end}, line, shelf);
    }
    return picture;
}

// Appended words keep the number of the picture's line, which is the one that errors in a layer
// name. A "+" line with no picture above it stays a line of its own.
std::vector<Line> joinLayers(const std::vector<Line>& lines) {
    std::vector<Line> joined;
    for (Line line : lines) {
        if (line.words[0] == "+" && !joined.empty()) {
            // readLines splits at line breaks, so no word of the source can be mistaken for this
            // marker, not even a quoted "+".
            line.words[0] = kNextLayer;
            joined.back().words.insert(joined.back().words.end(), line.words.begin(), line.words.end());
        } else {
            joined.push_back(line);
        }
    }
    return joined;
}

// "a.png,a_s.png 96x96,48x48" stands for two pictures; the last size is that of all names that are left.
std::vector<Line> splitNames(const Line& line) {
    if (line.words.size() < 2) return {line};
    std::istringstream names(line.words[0]), sizes(line.words[1]);
    std::vector<Line> lines;
    // `one` keeps its words from round to round, which is how the last size carries on: three
    // names with "96x96,48x48" get 96x96, 48x48 and 48x48.
    for (Line one = line; std::getline(names, one.words[0], ',');) {
        if (std::string size; std::getline(sizes, size, ',')) one.words[1] = size;
        lines.push_back(one);
    }
    return lines;
}

// "num[01-10].png" stands for num01.png to num10.png.
std::vector<Line> expand(const Line& line) {
    const std::string& name = line.words[0];
    size_t open = name.find('['), middle = name.find('-', open), close = name.find(']', open);
    if (open == std::string::npos) return {line};
    // A missing "-" gives npos, which is greater than any position, so the first test catches it
    // as well.
    if (middle > close || close == std::string::npos) fail(line, "a family is written as num[01-10].png");
    std::string first = name.substr(open + 1, middle - open - 1);
    std::vector<Line> lines;
    for (int number = std::stoi(first); number <= std::stoi(name.substr(middle + 1)); ++number) {
        std::string digits = std::to_string(number);
        // Padded to the length of the first number: [01-10] gives 01 to 10, [1-10] gives 1 to 10.
        if (digits.size() < first.size()) digits.insert(0, first.size() - digits.size(), '0');
        Line one = line;
        one.words[0] = name.substr(0, open) + digits + name.substr(close + 1);
        // Starts after the name and reaches the words of the layers too. For num10.png a * becomes
        // 0.
        for (size_t i = 1; i < one.words.size(); ++i) std::ranges::replace(one.words[i], '*', digits.back());
        lines.push_back(one);
    }
    return lines;
}

}  // namespace

// Layers are joined first, so that every name and number made from a line gets them all. Names are
// split before families are expanded: "a[1-2].png,b.png 96x96,48x48" makes a1 and a2 at 96x96 and
// b at 48x48.
std::vector<Line> readPictures(const std::string& source) {
    std::vector<Line> pictures;
    for (const Line& line : joinLayers(readLines(source))) {
        for (const Line& named : splitNames(line)) {
            for (const Line& one : expand(named)) pictures.push_back(one);
        }
    }
    return pictures;
}

std::vector<Picture> drawPictures(Job& job) {
    Shelf shelf{job};
    std::vector<Picture> pictures;
    for (const Line& line : readPictures(job.getText())) pictures.push_back(drawPicture(line, shelf));
    return pictures;
}

void makePictures(Job& job) {
    for (const Picture& picture : drawPictures(job))
        job.write(job.getFolder() + picture.name, picture.canvas.toPng());
}
