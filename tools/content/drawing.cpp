/*
 * Turns text descriptions of drawings into pixels on a Canvas. find() reads sources one by one
 * until a name turns up, and the lines of that drawing are drawn in order, later ones over earlier
 * ones. Words hands out a line from left to right, so the order of the reading calls is the order
 * of the format. A shape becomes outlines in the drawing's own units, Pen::place() moves them to
 * the canvas, and Field measures the distances by which they are painted.
 */
#include "tools/content/drawing.h"

#include <cstdio>
#include <numbers>

namespace {

using Outline = std::vector<Point>;
using Outlines = std::vector<Outline>;

constexpr float kTurn = 2 * std::numbers::pi_v<float>;
// Drawings may use each other, even in a circle; a ninth level of use fails instead of going on
// forever.
constexpr int kDeepestUse = 8;

// The words of a line, one after the other.
struct Words {
    const Line& line;
    size_t next = 1;

    bool more() const { return next < line.words.size(); }
    bool atColor() const { return more() && (line.words[next][0] == '#' || line.words[next][0] == '$'); }
    const std::string& take() {
        if (!more()) fail(line, "something is missing at the end of this " + line.words[0]);
        return line.words[next++];
    }
    // A command letter may stick to its number: "M10" gives 10. A word without a number there
    // gives 0.
    float number() {
        const std::string& word = take();
        return std::strtof(word.c_str() + (std::isalpha(word[0]) ? 1 : 0), nullptr);
    }
    float number(float otherwise) { return more() ? number() : otherwise; }
    // Braces fix the order: x is taken before y, which the arguments of a plain call would not
    // promise.
    Point point() { return {number(), number()}; }
};

// --- Outlines ---

Point between(Point a, Point b, float share) {
    return {a.x + (b.x - a.x) * share, a.y + (b.y - a.y) * share};
}

// De Casteljau's way: neighbouring handles are replaced by points between them until one is left.
// Halfway, x 0, 10, 10 becomes 5, 10 and then 7.5. The first handle already ends the outline, so
// steps begin at 1.
void addCurve(Outline& outline, const Outline& handles) {
    constexpr int kSteps = 24;
    for (int step = 1; step <= kSteps; ++step) {
        Outline points = handles;
        for (size_t count = points.size() - 1; count > 0; --count) {
            for (size_t i = 0; i < count; ++i)
                points[i] = between(points[i], points[i + 1], static_cast<float>(step) / kSteps);
        }
        outline.push_back(points[0]);
    }
}

Outlines readPath(Words& words) {
    Outlines outlines;
    while (words.more()) {
        char command = words.line.words[words.next][0];
        // M only opens an outline; its point is added by the last branch, like that of any word
        // but Z, Q and C. So "L30 40" and "30 40" both add a corner.
        if (command == 'M') outlines.emplace_back();
        if (outlines.empty()) fail(words.line, "a path begins with M");
        Outline& outline = outlines.back();
        if (command == 'Z') {
            words.take();
            outline.push_back(Point(outline.front()));
        } else if (command == 'Q') {
            addCurve(outline, {outline.back(), words.point(), words.point()});
        } else if (command == 'C') {
            addCurve(outline, {outline.back(), words.point(), words.point(), words.point()});
        } else {
            outline.push_back(words.point());
        }
    }
    return outlines;
}

void addArc(Outline& outline, Point middle, Point radius, float fromTurn, float turns) {
    // Both ends are included: a full turn gives 81 points, the last upon the first, a quarter 21.
    // As y grows downwards, the angles run clockwise on the canvas.
    int steps = static_cast<int>(80 * turns);
    for (int i = 0; i <= steps; ++i) {
        float angle = (fromTurn + turns * i / steps) * kTurn;
        outline.push_back({middle.x + radius.x * std::cos(angle), middle.y + radius.y * std::sin(angle)});
    }
}

Outlines readShape(Words& words) {
    const std::string& kind = words.line.words[0];
    if (kind == "path" || kind == "line") return readPath(words);
    Outline outline;
    Point at = words.point();
    if (kind == "oval") {
        float radius = words.number();
        addArc(outline, at, {radius, words.number(radius)}, 0, 1);
    } else if (kind == "box") {
        Point size = words.point();
        float r = words.number(0), right = at.x + size.x - r, bottom = at.y + size.y - r;
        // The middles of the roundings, in the order of the arcs. A box at 10 10 of size 80 40
        // with r 5 begins at 85, 45; with r 0 each arc shrinks to its corner.
        const Point corners[] = {
            {right, bottom}, {at.x + r, bottom}, {at.x + r, at.y + r}, {right, at.y + r}};
        for (int i = 0; i < 4; ++i) addArc(outline, corners[i], {r, r}, i / 4.0f, 0.25f);
    } else if (kind == "star") {
        const float radii[] = {words.number(), words.number()};
        int corners = 2 * static_cast<int>(words.number(5));
        for (int i = 0; i < corners; ++i) {
            float angle = kTurn * i / corners;
            outline.push_back({at.x + radii[i % 2] * std::sin(angle), at.y - radii[i % 2] * std::cos(angle)});
        }
    } else {
        fail(words.line, "no such part of a drawing: " + kind);
    }
    return {outline};
}

// --- Pixels ---

void blendGlow(Canvas& canvas, Point middle, Point radius, const Paint& paint) {
    auto least = [](float place) { return std::max(0, static_cast<int>(place)); };
    int right = std::min(canvas.getWidth(), least(middle.x + radius.x + 1));
    int bottom = std::min(canvas.getHeight(), least(middle.y + radius.y + 1));
    for (int y = least(middle.y - radius.y); y < bottom; ++y) {
        for (int x = least(middle.x - radius.x); x < right; ++x) {
            float far = std::hypot((x + 0.5f - middle.x) / radius.x, (y + 0.5f - middle.y) / radius.y);
            if (far < 1) canvas.blend(x, y, paint.faded((1 - far) * (1 - far)));
        }
    }
}

// For the pixels around some outlines, how far they are from them; exact only within `reach`.
class Field {
public:
    Field(const Canvas& canvas, const Outlines& outlines, float reach) : reach_(reach) {
        Point least{1e9f, 1e9f}, most{-1e9f, -1e9f};
        for (const Outline& outline : outlines) {
            for (Point p : outline) {
                least = {std::min(least.x, p.x), std::min(least.y, p.y)};
                most = {std::max(most.x, p.x), std::max(most.y, p.y)};
            }
        }
        left_ = toPixel(least.x - reach, 0, canvas.getWidth());
        right_ = toPixel(most.x + reach + 1, left_, canvas.getWidth());
        top_ = toPixel(least.y - reach, 0, canvas.getHeight());
        bottom_ = toPixel(most.y + reach + 1, top_, canvas.getHeight());
        // Pixels that no stroke comes near keep `reach`, so it must be at least half a pixel more
        // than the `within` of paint(), or they would be painted too.
        distances_.assign(static_cast<size_t>(right_ - left_) * (bottom_ - top_), reach);
        for (const Outline& outline : outlines) {
            for (size_t i = 1; i < outline.size(); ++i) addStroke(outline[i - 1], outline[i]);
        }
    }

    // What the outlines enclose gets a distance below 0; an outline inside another one is a hole.
    void fillInside(const Outlines& outlines) {
        for (int y = top_; y < bottom_; ++y) {
            std::vector<float> crossings;
            float level = y + 0.5f;
            for (const Outline& outline : outlines) {
                for (size_t i = 1; i < outline.size(); ++i) {
                    Point a = outline[i - 1], b = outline[i];
                    // A corner exactly on the level counts as below it for both its sides, so an
                    // outline passing through is crossed once. Level sides, which would divide by
                    // zero, are left out. Outlines must be closed for the crossings to pair up.
                    if ((a.y < level) != (b.y < level))
                        crossings.push_back(between(a, b, (level - a.y) / (b.y - a.y)).x + 0.5f);
                }
            }
            std::sort(crossings.begin(), crossings.end());
            for (size_t i = 1; i < crossings.size(); i += 2) {
                int end = toPixel(crossings[i], left_, right_);
                // The half added above makes the centre of a pixel decide: crossings at 2.3 and
                // 5.6 become ends 2 and 6, which turns pixels 2 to 5 negative.
                for (int x = toPixel(crossings[i - 1], left_, right_); x < end; ++x) at(x, y) *= -1;
            }
        }
    }

    // All that is nearer than `within`.
    void paint(Canvas& canvas, float within, const Paint& top, const Paint& bottom) {
        for (int y = top_; y < bottom_; ++y) {
            Paint paint = top.mixed(bottom, (y + 0.5f - top_) / (bottom_ - top_));
            for (int x = left_; x < right_; ++x) {
                // The rim is one pixel soft: with `within` 3, a distance of 3.2 leaves a cover of
                // 0.3.
                float cover = within + 0.5f - at(x, y);
                if (cover > 0) canvas.blend(x, y, cover < 1 ? paint.faded(cover) : paint);
            }
        }
    }

private:
    static int toPixel(float place, int least, int most) {
        return static_cast<int>(std::clamp<float>(place, least, most));
    }
    float& at(int x, int y) {
        return distances_[static_cast<size_t>(y - top_) * (right_ - left_) + x - left_];
    }

    void addStroke(Point a, Point b) {
        // The tiny addend keeps a stroke of no length, such as a repeated point, from dividing by
        // zero.
        float dx = b.x - a.x, dy = b.y - a.y, square = dx * dx + dy * dy + 1e-6f;
        int left = toPixel(std::min(a.x, b.x) - reach_, left_, right_);
        int right = toPixel(std::max(a.x, b.x) + reach_ + 1, left_, right_);
        int bottom = toPixel(std::max(a.y, b.y) + reach_ + 1, top_, bottom_);
        for (int y = toPixel(std::min(a.y, b.y) - reach_, top_, bottom_); y < bottom; ++y) {
            for (int x = left; x < right; ++x) {
                float px = x + 0.5f - a.x, py = y + 0.5f - a.y, along = (px * dx + py * dy) / square;
                // Beyond an end of the stroke that end is the nearest place, which makes the ends
                // of lines round.
                along = along < 0 ? 0 : along > 1 ? 1 : along;
                float distance = hypotf(px - dx * along, py - dy * along), &known = at(x, y);
                if (distance < known) known = distance;
            }
        }
    }

    float reach_;
    int left_, right_, top_, bottom_;
    std::vector<float> distances_;
};

}  // namespace

// Where a drawing lies on the canvas, and its two colours.
struct Drawings::Pen {
    Canvas& canvas;
    Paint first, second;
    Point middle;
    float scale, angle = 0;
    int depth = 0;
    float side = 1;  // -1: mirrored

    // Puts the middle of the drawing on `middle`; points are scaled and mirrored first, then
    // turned. In a 100x100 drawing at scale 2 and angle 0, the point 75, 50 lands 50 to the right
    // of it, mirrored 50 to the left.
    Point place(Point p, Point size) const {
        float x = (p.x - size.x / 2) * scale * side, y = (p.y - size.y / 2) * scale;
        float cos = std::cos(angle), sin = std::sin(angle);
        return {middle.x + x * cos - y * sin, middle.y + x * sin + y * cos};
    }
    Paint color(const std::string& word) const {
        if (word[0] != '$' || word.size() < 2) return Paint::parse(word);
        // "$1+20" is the first colour a fifth of the way to white, "$2-30" the second one 30%
        // towards black.
        return (word[1] == '1' ? first : second).lighter(std::strtof(word.c_str() + 2, nullptr) / 100);
    }
    std::pair<Paint, Paint> readColors(Words& words) const {
        Paint top = color(words.take());
        return {top, words.atColor() ? color(words.take()) : top};
    }

    void drawGlow(Words& words, Point size) const {
        const Paint paint = readColors(words).first;
        Point at = place(words.point(), size);
        float radius = words.number() * scale;
        blendGlow(canvas, at, {radius, words.number(radius / scale) * scale}, paint);
    }
    // `edge` is the width of the dark line around it.
    void drawShape(Words& words, Point size, float edge) const {
        auto [top, bottom] = readColors(words);
        bool isLine = words.line.words[0] == "line";
        // Must come before readShape(), since a line gives its width ahead of its path. A
        // translucent shape gets no edge: the dark paint also lies under the filling and would
        // show through.
        float spread = isLine ? words.number() * scale / 2 : top.a < 1 ? 0 : edge;
        Outlines outlines = readShape(words);
        for (Outline& outline : outlines) {
            // Closes the shape for fillInside() and gives its last side a stroke. A line stays
            // open.
            if (!isLine && !outline.empty()) outline.push_back(Point(outline.front()));
            for (Point& point : outline) point = place(point, size);
        }
        Field field(canvas, outlines, spread + 1);
        if (!isLine) field.fillInside(outlines);
        Paint dark = bottom.mixed({0.08f, 0.05f, 0.18f, 1}, 0.65f);
        // The dark shape is painted larger and the filling over it, so the edge shows only
        // outside.
        if (!isLine && spread > 0) field.paint(canvas, spread, dark, dark);
        field.paint(canvas, isLine ? spread : 0, top, bottom);
    }
};

bool Drawings::draw(Canvas& canvas, const std::string& name, const Paint& first, const Paint& second) {
    const Drawing* drawing = find(name);
    if (!drawing) return false;
    auto width = static_cast<float>(canvas.getWidth()), height = static_cast<float>(canvas.getHeight());
    // The smaller factor lets the whole drawing fit: 100x50 on 128x128 is scaled by 1.28, which
    // leaves 32 rows above and below.
    float scale = std::min(width / drawing->size.x, height / drawing->size.y);
    draw(*drawing, {canvas, first, second, {width / 2, height / 2}, scale});
    return true;
}

bool Drawings::isStroke(const std::string& word) {
    constexpr std::string_view kStrokes[] = {"path", "oval", "box",  "star",   "line",
                                             "use",  "edge", "glow", "scatter"};
    return std::ranges::count(kStrokes, word) > 0;
}

void Drawings::draw(Canvas& canvas, const std::vector<Line>& strokes, Point corner, float scale,
                    const Paint& first, const Paint& second) {
    // With a size of 0x0, Pen::place() subtracts nothing, so points count from `corner`.
    draw(Drawing{{0, 0}, strokes}, {canvas, first, second, corner, scale});
}

void Drawings::draw(const Drawing& drawing, Pen pen) {
    // An "edge" line changes this for the shapes after it; a used drawing begins again with 3 of
    // its own units.
    float edge = 3 * pen.scale;
    for (const Line& line : drawing.lines) {
        Words words{line};
        const std::string& kind = line.words[0];
        if (kind == "edge")
            edge = words.number() * pen.scale;
        else if (kind == "use" || kind == "scatter")
            drawOther(drawing, line, pen);
        else if (kind == "glow")
            pen.drawGlow(words, drawing.size);
        else
            pen.drawShape(words, drawing.size, edge);
    }
}

void Drawings::drawOther(const Drawing& drawing, const Line& line, const Pen& pen) {
    Words words{line};
    const Drawing* other = find(words.take());
    if (!other || pen.depth == kDeepestUse) fail(line, "cannot use the drawing " + line.words[1]);
    // Resolved with the current pen, so "$2" here can become the first colour of the other
    // drawing.
    auto [first, second] = pen.readColors(words);
    auto place = [&](Point at, float scale, float degrees) {
        // A negative scale mirrors, and mirroring twice cancels out. Within a mirrored drawing
        // turns run the other way, hence the factor `side`.
        draw(*other,
             {pen.canvas, first, second, pen.place(at, drawing.size), pen.scale * std::abs(scale),
              pen.angle + pen.side * degrees / 360 * kTurn, pen.depth + 1, scale < 0 ? -pen.side : pen.side});
    };
    if (line.words[0] == "use") {
        Point at = words.point();
        float scale = words.number(1);
        return place(at, scale, words.number(0));
    }
    auto count = static_cast<int>(words.number());
    Point corner = words.point(), area = words.point();
    float far = words.number(), near = words.number();
    for (int i = 0; i < count; ++i) {
        // The nearer ones later, over the others. Multiples of such numbers never come near each other.
        auto pick = [&](float number) { return std::fmod(0.3f + i * number, 1.0f); };
        // From 0, far and at the top, to 1, near and at the bottom, shifted by -1 to 2 places: for
        // i 5 of 10 the pick is 0.0745 and `way` 0.42. The picks are computed, so a source gives
        // the same picture each time.
        float way = std::clamp((i + 3 * pick(0.7549f) - 1) / count, 0.0f, 1.0f);
        float scale = (far + (near - far) * way) * (0.75f + 0.5f * pick(0.5698f));
        place({corner.x + area.x * pick(0.618034f), corner.y + area.y * way}, i % 2 ? -scale : scale, 0);
    }
}

// A source is read only when it is needed, so that a change to the shared one makes few pictures anew.
const Drawings::Drawing* Drawings::find(const std::string& name) {
    while (!known_.contains(name) && !sources_.empty()) {
        // read() gets a reference into the list, so the entry is erased only afterwards.
        read(sources_.front());
        sources_.erase(sources_.begin());
    }
    return known_.contains(name) ? &known_[name] : nullptr;
}

void Drawings::read(const std::string& source) {
    std::map<std::string, Drawing> found;
    Drawing* drawing = nullptr;
    for (const Line& line : readLines(job_.read(source))) {
        Point size{};
        // Only a second word like 100x50 begins a drawing; "edge 4" yields a single number and
        // stays a stroke.
        if (line.words.size() == 2 && std::sscanf(line.words[1].c_str(), "%fx%f", &size.x, &size.y) == 2) {
            drawing = &(found[line.words[0]] = {size, {}});
        } else if (drawing) {
            drawing->lines.push_back(line);
        }
        if (!drawing || drawing->size.x < 1 || drawing->size.y < 1)
            fail(line, source + ": a drawing begins with its name and a size such as 100x100");
    }
    // merge() keeps names already known, so earlier sources win, and pointers to drawings stay
    // valid, which draw() needs while nested uses read more sources. Coming last, it adds nothing
    // from a source that fails.
    known_.merge(found);
}
