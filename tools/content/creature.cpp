// "x.creature": a skeleton of soft shapes, one part a line, drawn in this order:
//
//     motions alien.motions
//     root   -     0 0
//     body   root  0 30    egg   120x110  #7fd96b #2f8f4a   0 50
//
// Name, the part that it hangs on, where; then, if it is to be seen, shape, size, colours and where the
// middle of the picture lies from there. Makes x.json, x.atlas, x.png and, for the outline, x_l.png with the
// same places. engine/skeleton/skeleton.md tells more; a file of motions is the "animations" of a skeleton.
//
// "portrait chara/pubu01_1_icon.png 128" also makes a picture of the whole creature, of that size.
#include <cstdio>

#include "tools/content/canvas.h"
#include "tools/content/forms.h"
#include "tools/content/packer.h"
#include "tools/content/portrait.h"

namespace {

constexpr int kMargin = 5;  // around each shape, for its outline
constexpr float kOutline = 3.5f;

struct Brush {
    Canvas& canvas;
    Paint top, bottom;
    float width = static_cast<float>(canvas.getWidth() - 2 * kMargin);
    float height = static_cast<float>(canvas.getHeight() - 2 * kMargin);

    // An ellipse; places and radii as shares of the shape's size, from its middle.
    auto ellipse(float x, float y, float radiusX, float radiusY) const {
        float rx = radiusX * width, ry = radiusY * height;
        float cx = canvas.getWidth() / 2.0f + x * width, cy = canvas.getHeight() / 2.0f + y * height;
        return [=](float px, float py) {
            return (std::hypot((px - cx) / rx, (py - cy) / ry) - 1) * std::min(rx, ry);
        };
    }
    void ball(float x, float y, float radiusX, float radiusY) const {
        canvas.fill(ellipse(x, y, radiusX, radiusY), bottom.lighter(-0.35f));
        auto inside = ellipse(x, y, radiusX, radiusY);
        canvas.fill([&](float px, float py) { return inside(px, py) + 2.5f; }, top.lighter(0.1f), bottom);
    }
};

const Paint kDark{0.12f, 0.09f, 0.18f, 1}, kWhite{1, 1, 1, 1};

void drawEgg(const Brush& b) {
    b.ball(0, 0, 0.5f, 0.5f);
    b.canvas.fill(b.ellipse(-0.08f, 0.2f, 0.3f, 0.24f), b.top.lighter(0.45f).faded(0.7f));
    b.canvas.fill(b.ellipse(-0.18f, -0.32f, 0.12f, 0.06f), kWhite.faded(0.5f));
}

void drawBall(const Brush& b) { b.ball(0, 0, 0.5f, 0.5f); }

void drawLimb(const Brush& b) {
    auto bar = [&](float inset) {
        float edge = kMargin + inset, corner = std::min(b.width, b.height) / 2 - inset;
        return [=, &b](float x, float y) {
            return toBox(x, y, edge, edge, b.canvas.getWidth() - edge, b.canvas.getHeight() - edge, corner);
        };
    };
    b.canvas.fill(bar(0), b.bottom.lighter(-0.35f));
    b.canvas.fill(bar(2.5f), b.top, b.bottom);
}

// Balls that run into each other: first all their rims, then all their insides.
template <class Size>
void drawChain(const Brush& b, int count, Size size) {
    for (float inset : {0.0f, 2.5f}) {
        for (int step = 0; step < count; ++step) {
            auto [x, y, radius] = size(static_cast<float>(step) / (count - 1));
            auto ball = b.ellipse(x, y, radius, radius * b.width / b.height);
            auto inside = [&](float px, float py) { return ball(px, py) + inset; };
            inset == 0 ? b.canvas.fill(inside, b.bottom.lighter(-0.35f))
                       : b.canvas.fill(inside, b.top, b.bottom);
        }
    }
}

struct Link {
    float x, y, radius;
};

// Grows thinner upwards, and bends a little.
void drawHorn(const Brush& b) {
    drawChain(b, 30, [&](float up) {
        float radius = 0.5f - 0.38f * up;
        return Link{0.15f * up * up, 0.5f - radius * b.width / b.height - up * 0.74f, radius};
    });
}

void drawFeeler(const Brush& b) {
    drawChain(b, 30, [&](float up) { return Link{0, 0.42f - up * 0.7f, 0.2f}; });
    b.ball(0, -0.5f + 0.5f * b.width / b.height, 0.5f, 0.5f * b.width / b.height);
}

// Looking to the left, where the others stand.
template <int count, bool open>
void drawEyes(const Brush& b) {
    for (int i = 0; i < count; ++i) {
        float radius = 0.5f / count, x = (i + 0.5f) / count - 0.5f, high = radius * b.width / b.height;
        if (open) {
            b.canvas.fill(b.ellipse(x, 0, radius, high), kDark);
            b.canvas.fill(b.ellipse(x, 0, radius * 0.88f, high * 0.88f), kWhite);
            b.canvas.fill(b.ellipse(x - radius * 0.28f, high * 0.05f, radius * 0.5f, high * 0.55f), b.top);
            b.canvas.fill(b.ellipse(x - radius * 0.3f, high * 0.08f, radius * 0.3f, high * 0.36f), kDark);
            b.canvas.fill(b.ellipse(x - radius * 0.1f, -high * 0.2f, radius * 0.16f, high * 0.16f), kWhite);
        } else {
            auto lid = b.ellipse(x, -0.1f, radius * 0.7f, high * 0.5f);
            float middle = b.canvas.getHeight() / 2.0f;
            b.canvas.fill(
                [&](float px, float py) { return std::max(std::abs(lid(px, py)) - 2, middle - py); }, kDark);
        }
    }
}

void drawSmile(const Brush& b) {
    auto arc = b.ellipse(0, -0.3f, 0.5f, 0.75f);
    float top = kMargin + b.height * 0.1f;
    b.canvas.fill([&](float x, float y) { return std::max(arc(x, y), top - y); }, kDark);
    auto tongue = b.ellipse(0, 0.35f, 0.25f, 0.3f);
    b.canvas.fill([&](float x, float y) { return std::max(arc(x, y) + 2, tongue(x, y)); },
                  {0.95f, 0.4f, 0.45f, 1});
}

void drawFangs(const Brush& b) {
    drawSmile(b);
    for (float x : {-0.3f, -0.1f, 0.1f, 0.3f}) b.canvas.fill(b.ellipse(x, -0.38f, 0.07f, 0.22f), kWhite);
}

struct Shape {
    const char* name;
    void (*draw)(const Brush&);
    void (*drawShut)(const Brush&) = nullptr;  // a second picture of the same part
};

const Shape kShapes[] = {
    {"egg", drawEgg},
    {"ball", drawBall},
    {"limb", drawLimb},
    {"horn", drawHorn},
    {"feeler", drawFeeler},
    {"smile", drawSmile},
    {"fangs", drawFangs},
    {"eye", drawEyes<1, true>, drawEyes<1, false>},
    {"eyes", drawEyes<2, true>, drawEyes<2, false>},
    {"eyes3", drawEyes<3, true>, drawEyes<3, false>},
};

// The shape as a dark spot that is a little larger.
Canvas drawOutline(const Canvas& picture) {
    Canvas outline(picture.getWidth(), picture.getHeight());
    int reach = static_cast<int>(std::ceil(kOutline));
    for (int y = 0; y < picture.getHeight(); ++y) {
        for (int x = 0; x < picture.getWidth(); ++x) {
            float cover = 0;
            for (int dy = -reach; dy <= reach; ++dy) {
                for (int dx = -reach; dx <= reach; ++dx) {
                    auto far = static_cast<float>(std::hypot(dx, dy));
                    float near = std::clamp(kOutline + 0.5f - far, 0.0f, 1.0f);
                    cover = std::max(cover, near * picture.coverAt(x + dx, y + dy));
                }
            }
            if (cover > 0) outline.set(x, y, kDark.faded(cover));
        }
    }
    return outline;
}

struct Piece {
    std::string name;
    Canvas canvas;
    Point middle;  // at rest
};

struct Creature {
    std::string bones, slots;
    std::map<std::string, Point> places;  // of the bones at rest
    std::vector<Piece> pieces;

    void add(const Line& line) {
        const auto& words = line.words;
        if (words.size() != 4 && words.size() != 10)
            fail(line,
                 "a part needs name, parent and place, and to be seen also shape, size, colours and middle");
        std::string parent = words[1] == "-" ? "" : ", \"parent\": \"" + words[1] + "\"";
        bones += (bones.empty() ? "" : ",\n") + ("{\"name\": \"" + words[0]) + "\"" + parent + ", \"at\": [" +
                 words[2] + ", " + words[3] + "]}";
        Point parentPlace = places[words[1]];
        places[words[0]] = {parentPlace.x + std::stof(words[2]), parentPlace.y + std::stof(words[3])};
        if (words.size() == 10) addPicture(line);
    }

    void addPicture(const Line& line) {
        const auto& words = line.words;
        auto shape =
            std::find_if(std::begin(kShapes), std::end(kShapes), [&](auto& s) { return s.name == words[4]; });
        int width = 0, height = 0;
        if (shape == std::end(kShapes) || std::sscanf(words[5].c_str(), "%dx%d", &width, &height) != 2)
            fail(line, "no such shape or size: " + words[4] + " " + words[5]);
        std::string shows;
        auto draw = [&](const std::string& name, auto drawShape) {
            Canvas canvas(width + 2 * kMargin, height + 2 * kMargin);
            drawShape({canvas, Paint::parse(words[6]), Paint::parse(words[7])});
            Point bone = places[words[0]];
            Point middle = {bone.x + std::stof(words[8]), bone.y + std::stof(words[9])};
            pieces.push_back({name, std::move(canvas), middle});
            shows += (shows.empty() ? "" : ", ") + ("{\"region\": \"" + name) + "\", \"at\": [" + words[8] +
                     ", " + words[9] + "]}";
        };
        draw(words[0], shape->draw);
        if (shape->drawShut) draw(words[0] + "_shut", shape->drawShut);
        slots += (slots.empty() ? "" : ",\n") + ("{\"name\": \"" + words[0]) + "\", \"bone\": \"" + words[0] +
                 "\", \"shows\": [" + shows + "]}";
    }
};

}  // namespace

void makeCreature(Job& job) {
    Creature creature;
    std::string motions = "{}";
    std::vector<Line> portraits;
    for (const Line& line : readLines(job.getText())) {
        if (line.words[0] == "motions")
            motions = job.read(job.getFolder() + line.words.at(1));
        else if (line.words[0] == "portrait")
            portraits.push_back(line);
        else
            creature.add(line);
    }
    // Motions are shared, also by creatures without these limbs: they move a bone with nothing on it.
    for (const char* limb : {"arm_f", "arm_b", "leg_f", "leg_b", "top", "tail"}) {
        if (!creature.places.contains(limb) && creature.places.contains("root"))
            creature.add(readLines(limb + std::string(" root 0 0")).front());
    }
    std::vector<Placed> parts;
    for (const Piece& piece : creature.pieces)
        if (!piece.name.ends_with("_shut")) parts.push_back({&piece.canvas, piece.middle});
    for (const Line& portrait : portraits)
        job.write(portrait.words.at(1), drawPortrait(parts, std::stoi(portrait.words.at(2))).toPng());
    std::vector<Canvas> outlines;
    for (const Piece& piece : creature.pieces) outlines.push_back(drawOutline(piece.canvas));
    std::vector<const Canvas*> pictures, outlinePictures;
    for (const Piece& piece : creature.pieces) pictures.push_back(&piece.canvas);
    for (const Canvas& outline : outlines) outlinePictures.push_back(&outline);

    std::string stem = job.getStem();
    std::vector<Place> places;
    job.write(stem + ".png", pack(pictures, places).toPng());
    job.write(stem + "_l.png", pack(outlinePictures, places).toPng());
    std::string atlas = "page " + stem.substr(stem.rfind('/') + 1) + ".png\n";
    for (size_t i = 0; i < places.size(); ++i) {
        const Piece& piece = creature.pieces[i];
        for (int number : {places[i].x, places[i].y, piece.canvas.getWidth(), piece.canvas.getHeight()})
            atlas += std::to_string(number) + " ";
        atlas += piece.name + "\n";
    }
    job.write(stem + ".atlas", atlas);
    job.write(stem + ".json", "{\"bones\": [\n" + creature.bones + "],\n\"slots\": [\n" + creature.slots +
                                  "],\n\"animations\": " + motions + "}\n");
}
