#include "tools/content/shapes.h"

namespace {

void drawPlain(const Brush& b) {
    b.canvas.fill([](float, float) { return -1.0f; }, b.top, b.bottom);
}

void drawTile(const Brush& b) {
    float corner = b.small * 0.12f, rim = std::max(1.0f, b.small * 0.03f);
    b.canvas.fill(b.box(0, corner), b.top.lighter(0.4f), b.bottom.lighter(-0.3f));
    b.canvas.fill(b.box(rim, corner - rim), b.top, b.bottom.lighter(-0.12f));
}

void drawButton(const Brush& b) {
    float corner = std::min(b.small / 2, 18.0f);
    b.canvas.fill(b.box(0, corner), b.bottom.lighter(-0.45f));
    b.canvas.fill([&](float x, float y) { return toBox(x, y, 1, 1, b.width - 1, b.height - 4, corner - 1); },
                  b.top.lighter(0.45f), b.bottom);
    b.canvas.fill([&](float x, float y) { return toBox(x, y, 3, 3, b.width - 3, b.height - 6, corner - 3); },
                  b.top.lighter(0.12f), b.bottom);
}

// The first colour is the inside, the second one the border.
void drawFrame(const Brush& b) {
    float corner = std::min(b.small * 0.2f, 20.0f), border = std::clamp(b.small * 0.04f, 2.0f, 4.0f);
    b.canvas.fill(b.box(0, corner), b.bottom);
    auto inside = b.box(border, corner - border);
    // Replaces the border's colour, so that a translucent inside shows what lies behind the frame.
    for (int y = 0; y < b.canvas.getHeight(); ++y) {
        for (int x = 0; x < b.canvas.getWidth(); ++x) {
            float cover = std::clamp(0.5f - inside(x + 0.5f, y + 0.5f), 0.0f, 1.0f);
            if (cover > 0) b.canvas.set(x, y, b.bottom.mixed(b.top, cover));
        }
    }
}

// A pixel stays free around it, else its edge would be hard where it touches that of the picture.
void drawRound(const Brush& b) {
    float radius = b.small / 2 - 1;
    b.canvas.fill(b.disc(radius), b.top.lighter(0.4f), b.bottom.lighter(-0.3f));
    b.canvas.fill(b.disc(radius * 0.93f), b.top.lighter(0.1f), b.bottom);
}

void drawRing(const Brush& b) {
    float radius = b.small / 2 - 1, half = radius * 0.12f;
    b.canvas.fill([&](float x, float y) { return std::abs(b.disc(radius - half)(x, y)) - half; }, b.top,
                  b.bottom);
}

// A spot that fades outwards, for particles and lights.
void drawSoft(const Brush& b) {
    for (int y = 0; y < b.canvas.getHeight(); ++y) {
        for (int x = 0; x < b.canvas.getWidth(); ++x) {
            float far = std::hypot((x + 0.5f) / b.width - 0.5f, (y + 0.5f) / b.height - 0.5f) * 2;
            float light = std::clamp(1 - far, 0.0f, 1.0f);
            b.canvas.set(x, y, b.bottom.mixed(b.top, light).faded(light * light));
        }
    }
}

// Twelve beams round the middle, which fade outwards. Effects enlarge them many times, so their edges are
// soft.
void drawRays(const Brush& b) {
    for (int y = 0; y < b.canvas.getHeight(); ++y) {
        for (int x = 0; x < b.canvas.getWidth(); ++x) {
            float dx = (x + 0.5f) / b.width * 2 - 1, dy = (y + 0.5f) / b.height * 2 - 1;
            float far = std::hypot(dx, dy), beam = std::cos(12 * std::atan2(dx, -dy));
            float edge = std::clamp(beam * (0.5f + 2 * far) + 0.5f, 0.0f, 1.0f);
            float light = edge * edge * (3 - 2 * edge) * std::clamp(1 - far, 0.0f, 1.0f);
            b.canvas.set(x, y, b.top.mixed(b.bottom, far).faded(light));
        }
    }
}

void drawStar(const Brush& b) {
    constexpr float kTurn = 6.2831853f;
    b.canvas.fill(
        [&](float x, float y) {
            float dx = x - b.width / 2, dy = y - b.height / 2, radius = b.small / 2;
            float angle = std::remainder(std::atan2(dx, -dy), kTurn / 5);
            // The line from a point of the star to the notch beside it.
            Point tip{0, radius},
                notch{std::sin(kTurn / 10) * radius * 0.45f, std::cos(kTurn / 10) * radius * 0.45f};
            float far = std::hypot(dx, dy);
            Point at{std::sin(std::abs(angle)) * far, std::cos(angle) * far};
            Point along{notch.x - tip.x, notch.y - tip.y};
            return ((at.y - tip.y) * along.x - (at.x - tip.x) * along.y) / std::hypot(along.x, along.y);
        },
        b.top, b.bottom);
}

void drawHeart(const Brush& b) {
    b.canvas.fill(
        [&](float x, float y) {
            // Two discs on top of a corner; one half serves for both.
            float side = std::abs(x - b.width / 2) / b.small, up = 0.5f - y / b.small;
            float lobe = toDisc(side, up, 0.22f, 0.2f, 0.26f);
            float corner = std::max((side - up) * 0.7071f - 0.274f, up - 0.065f);
            return std::min(lobe, std::max(corner, -side - 0.01f)) * b.small;
        },
        b.top, b.bottom);
}

// Points right; the others are turned.
template <int quarterTurns>
void drawArrow(const Brush& b) {
    b.canvas.fill(
        [&](float x, float y) {
            float dx = (x - b.width / 2) / b.width, dy = (y - b.height / 2) / b.height;
            for (int i = 0; i < quarterTurns; ++i) std::tie(dx, dy) = std::pair(dy, -dx);
            return std::max(0.1f - 0.5f - dx, (dx / 2 + std::abs(dy) - 0.22f) * 0.9f) * b.small;
        },
        b.top.lighter(0.2f), b.bottom);
}

// Points to a corner: 0 upper left, 1 upper right, 2 lower left, 3 lower right.
template <int corner>
void drawHand(const Brush& b) {
    // A stroke with round ends, in parts of the picture's side: `along` from the corner, `beside` that line.
    struct Limb {
        float from, to, beside, radius;
    };
    constexpr Limb kLimbs[] = {
        {0.66f, 0.8f, 0.28f, 0.07f},  // the three bent fingers
        {0.6f, 0.8f, 0.17f, 0.075f},  {0.55f, 0.8f, 0.05f, 0.08f},
        {0.84f, 0.9f, 0.05f, 0.26f},   // the back of the hand
        {0.2f, 0.7f, -0.08f, 0.085f},  // the finger that points
        {0.7f, 0.88f, -0.22f, 0.08f},  // the thumb
    };
    auto toLimb = [&](const Limb& limb, float x, float y) {
        float left = (corner & 1 ? b.width - x : x) / b.width,
              up = (corner & 2 ? b.height - y : y) / b.height;
        float along = (left + up) / std::sqrt(2.0f), beside = (left - up) / std::sqrt(2.0f);
        return toDisc(along, beside, std::clamp(along, limb.from, limb.to), limb.beside, limb.radius) *
               b.small;
    };
    const float line = b.small * 0.025f;
    const Paint dark = b.bottom.lighter(-0.6f);
    for (const Limb& limb : kLimbs) b.canvas.fill([&](float x, float y) { return toLimb(limb, x, y); }, dark);
    // What the narrower strokes leave uncovered is the outline, and the lines between the fingers.
    auto skin = [&](float x, float y) {
        float nearest = b.small;
        for (const Limb& limb : kLimbs) nearest = std::min(nearest, toLimb(limb, x, y));
        return nearest + line;
    };
    b.canvas.fill(skin, b.top, b.bottom);
}

const Shape kShapes[] = {
    {"none", [](const Brush&) {}},
    {"plain", drawPlain},
    {"tile", drawTile},
    {"button", drawButton},
    {"frame", drawFrame},
    {"round", drawRound},
    {"ring", drawRing},
    {"soft", drawSoft},
    {"rays", drawRays},
    {"star", drawStar},
    {"arrow_right", drawArrow<0>},
    {"arrow_down", drawArrow<1>},
    {"arrow_left", drawArrow<2>},
    {"arrow_up", drawArrow<3>},
    {"heart", drawHeart},
    {"text", nullptr},
    {"hand_nw", drawHand<0>},
    {"hand_ne", drawHand<1>},
    {"hand_sw", drawHand<2>},
    {"hand_se", drawHand<3>},
};

}  // namespace

const Shape* findShape(const std::string& name) {
    auto shape = std::ranges::find(kShapes, name, &Shape::name);
    return shape == std::end(kShapes) ? nullptr : shape;
}
