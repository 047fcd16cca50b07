/*
 * Reads a creature's text into bones with their strokes, and paints them one by one for a skeleton
 * or all together as an outlined picture. Reading fills the parts, colours, feet and scale that
 * painting relies on. Both ways of drawing go through paint(), which leaves room around the
 * ground, and then search for the covered pixels to crop or centre the result. The scale from the
 * text counts for single pieces and their offsets; the whole creature is fitted to its canvas
 * instead. Places in the text count downwards, offsets for the skeleton upwards.
 */
#include "tools/content/figure.h"

#include <algorithm>

namespace {

struct Box {
    int left, top, right, bottom;
};

// Right and bottom lie one past the last covered pixel. An empty canvas gives the box 0, 0, 1, 1,
// so width and height are at least 1.
Box findCovered(const Canvas& canvas) {
    Box box{canvas.getWidth(), canvas.getHeight(), 1, 1};
    for (int y = 0; y < canvas.getHeight(); ++y) {
        for (int x = 0; x < canvas.getWidth(); ++x) {
            if (canvas.coverAt(x, y) < 0.01f) continue;
            box = {std::min(box.left, x), std::min(box.top, y), std::max(box.right, x + 1), y + 1};
        }
    }
    return {std::min(box.left, box.right - 1), std::min(box.top, box.bottom - 1), box.right, box.bottom};
}

float toNumber(const Line& line, size_t word) {
    if (word >= line.words.size()) fail(line, "a number is missing");
    return std::strtof(line.words[word].c_str(), nullptr);
}

}  // namespace

// --- Reading ---

std::unique_ptr<Figure> Figure::read(Job& job, const std::string& name) {
    std::unique_ptr<Figure> figure(new Figure(job));
    figure->add(name);
    return figure->parts_.empty() ? nullptr : std::move(figure);
}

// Calls itself for "from", so the other creature's parts are there before this one's lines change
// them.
void Figure::add(const std::string& name) {
    Part* part = nullptr;
    for (const Line& line : readLines(job_.read("motion/" + name + ".creature"))) {
        const auto& words = line.words;
        if (words[0] == "from") {
            add(words.at(1));
            // Multiplies what the other creature set: 0.9 there and 1.6 here give 1.44. Its orders
            // are dropped, its parts, colours and feet stay.
            scale_ *= toNumber(line, 2);
            orders_.clear();
        } else if (words[0] == "colors") {
            setColors(Paint::parse(words.at(1)), Paint::parse(words.at(2)));
        } else if (words[0] == "feet") {
            feet_ = {toNumber(line, 1), toNumber(line, 2)};
            if (words.size() > 3) scale_ = toNumber(line, 3);
            part = &parts_.emplace_back("root", "", feet_);
        } else if (Drawings::isStroke(words[0])) {
            if (!part) fail(line, "a bone comes before what is drawn on it");
            part->strokes.push_back(line);
        } else if (words.size() == 4) {
            // Four words make a bone, whatever they say; lines of another length are kept as
            // orders. A known name is replaced where it stands, which keeps its depth among the
            // parts but drops its old strokes.
            Part fresh{words[0], words[1], {toNumber(line, 2), toNumber(line, 3)}, {}};
            auto old = std::ranges::find(parts_, fresh.name, &Part::name);
            part = &(old == parts_.end() ? parts_.emplace_back() : *old);
            *part = fresh;
        } else {
            orders_.push_back(line);
        }
    }
}

// --- Drawing ---

// What stretches beyond its ground.
constexpr float kRoom = 30;

bool Figure::hasFace(const Part& part, const std::string& face) {
    return std::ranges::any_of(part.strokes, [&](const Line& stroke) {
        return stroke.words[0] == "use" && drawings_.has(stroke.words.at(1) + face);
    });
}

Canvas Figure::paint(std::span<const Part> parts, const std::string& face, float scale) {
    // The feet are taken as the middle of the width: feet at 90 170 give 240x230 at scale 1.
    Canvas canvas(static_cast<int>((2 * feet_.x + 2 * kRoom) * scale),
                  static_cast<int>((feet_.y + 2 * kRoom) * scale));
    for (const Part& part : parts) {
        // A copy, because the names in it are exchanged for those of the face; a drawing without
        // that face keeps its usual one.
        std::vector<Line> strokes = part.strokes;
        for (Line& stroke : strokes) {
            if (stroke.words[0] != "use" || face.empty()) continue;
            std::string other = stroke.words[1] + face;
            if (drawings_.has(other)) stroke.words[1] = other;
        }
        drawings_.draw(canvas, strokes, {kRoom * scale, kRoom * scale}, scale, first_, second_);
    }
    return canvas;
}

Figure::Piece Figure::draw(const Part& part, const std::string& face) {
    Canvas whole = paint({&part, 1}, face, scale_);
    Box box = findCovered(whole);
    // The same on all sides, so the box's middle is also the piece's. An oval around 90,110 on a
    // joint at 90,150 gives the middle 0,40 at scale 1.
    int margin = static_cast<int>(std::ceil(kOutline)) + 1;
    Canvas piece(box.right - box.left + 2 * margin, box.bottom - box.top + 2 * margin);
    piece.overlay(whole, margin - box.left, margin - box.top);
    return {std::move(piece),
            {(box.left + box.right) / 2.0f - (part.joint.x + kRoom) * scale_,
             (part.joint.y + kRoom) * scale_ - (box.top + box.bottom) / 2.0f}};
}

Point Figure::fromParent(const Part& part) const {
    auto parent = std::ranges::find(parts_, part.parent, &Part::name);
    // The root, or a bone whose parent is unknown, has no offset.
    if (parent == parts_.end()) return {0, 0};
    return {(part.joint.x - parent->joint.x) * scale_, (parent->joint.y - part.joint.y) * scale_};
}

Canvas Figure::drawOutline(const Canvas& picture, float width) {
    const Paint dark{0.12f, 0.09f, 0.18f, 1};
    Canvas outline(picture.getWidth(), picture.getHeight());
    int reach = static_cast<int>(std::ceil(width));
    for (int y = 0; y < picture.getHeight(); ++y) {
        for (int x = 0; x < picture.getWidth(); ++x) {
            float cover = 0;
            for (int dy = -reach; dy <= reach; ++dy) {
                for (int dx = -reach; dx <= reach; ++dx) {
                    auto far = static_cast<float>(std::hypot(dx, dy));
                    // Full up to half a pixel less than the width, then fading over one pixel: for
                    // a width of 3, distance 2 counts 1 and distance 3 counts 0.5. The strongest
                    // neighbour wins, so the dark also fills the picture's own area and has to lie
                    // beneath it.
                    float near = std::clamp(width + 0.5f - far, 0.0f, 1.0f);
                    cover = std::max(cover, near * picture.coverAt(x + dx, y + dy));
                }
            }
            if (cover > 0) outline.set(x, y, dark.faded(cover));
        }
    }
    return outline;
}

void Figure::drawWhole(Canvas& canvas, const std::string& face) {
    constexpr float kThinnest = 1.6f;
    // Measured at scale 1 first, then painted anew at the final scale instead of enlarging pixels.
    // A box of 93x43 with its outline needs 100x50, so a 100x100 canvas gives scale 1.
    Box box = findCovered(paint(parts_, face, 1));
    float scale = std::min(canvas.getWidth() / (box.right - box.left + 2 * kOutline + 1),
                           canvas.getHeight() / (box.bottom - box.top + 2 * kOutline + 1));
    Canvas whole = paint(parts_, face, scale);
    int x = static_cast<int>(std::round((canvas.getWidth() - (box.left + box.right) * scale) / 2));
    int y = static_cast<int>(std::round((canvas.getHeight() - (box.top + box.bottom) * scale) / 2));
    // The outline shrinks with the creature, but not below kThinnest, so that small pictures keep
    // a visible edge.
    canvas.overlay(drawOutline(whole, std::max(kOutline * scale, kThinnest)), x, y);
    canvas.overlay(whole, x, y);
}
