/*
 * Keeps convex shapes as corners in the node's own coordinates with 16-bit indices, and sends them
 * to the renderer as triangles. Shapes pile up in the same two lists until they are cleared, while
 * places and tints are worked out afresh at each draw.
 */
#include "engine/render/vector_drawing.h"

#include "engine/render/renderer.h"
#include "engine/render/tint.h"

VectorDrawing* VectorDrawing::create() { return makeRef<VectorDrawing>(); }

void VectorDrawing::clear() {
    corners_.clear();
    indices_.clear();
}

void VectorDrawing::drawPolygon(std::span<const Vec2> corners, Color4F fill, float borderWidth,
                                Color4F border) {
    size_t count = corners.size();
    // A shape takes one corner per point for the fill and four for the border, so 100 points may
    // take 500. The room for a border is asked for even when there is none, and a shape that
    // doesn't fit is left out whole.
    if (count < 3 || corners_.size() + count * 5 > UINT16_MAX) return;
    size_t first = corners_.size();
    // Holds first by reference: once first moves on to the border's corners, the same function
    // numbers those.
    auto triangle = [&](size_t a, size_t b, size_t c) {
        for (size_t corner : {a, b, c}) indices_.push_back(static_cast<uint16_t>(first + corner));
    };
    for (Vec2 corner : corners) corners_.push_back({corner, fill});
    for (size_t i = 2; i < count; ++i) triangle(0, i - 1, i);
    if (borderWidth <= 0) return;

    // Rings of corners, pushed in and out along the bisector of their edges. The border fades over its last
    // point on both sides, which makes slanted edges smooth.
    constexpr float kFade = 0.5f;
    constexpr size_t kRings = 4;
    // A width of 4 gives 1.5 and 2.5; a width of 1 gives 0 and 1.
    const float solid = std::max(borderWidth / 2 - kFade, 0.0f), end = borderWidth / 2 + kFade;
    const Color4F clear{border.r, border.g, border.b, 0};
    first = corners_.size();
    for (size_t i = 0; i < count; ++i) {
        Vec2 corner = corners[i];
        Vec2 before = (corner - corners[(i + count - 1) % count]).normalized();
        Vec2 after = (corners[(i + 1) % count] - corner).normalized();
        Vec2 bisector{-before.y - after.y, before.x + after.x};
        // At a right angle the reach is √2 long, which keeps the border's width even. The floor of
        // 0.1 limits the spike where the outline nearly turns back.
        Vec2 reach = bisector * (1 / std::max(1 + before.dot(after), 0.1f));
        corners_.push_back({corner - reach * end, clear});
        corners_.push_back({corner - reach * solid, border});
        corners_.push_back({corner + reach * solid, border});
        corners_.push_back({corner + reach * end, clear});
    }
    for (size_t i = 0; i < count; ++i) {
        size_t here = i * kRings, next = (i + 1) % count * kRings;
        for (size_t ring = 0; ring + 1 < kRings; ++ring) {
            triangle(here + ring, here + ring + 1, next + ring);
            triangle(next + ring, here + ring + 1, next + ring + 1);
        }
    }
}

void VectorDrawing::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    if (indices_.empty()) return;
    vertices_.clear();
    for (const Corner& corner : corners_)
        vertices_.push_back({transform.apply(corner.place), tinted(corner.color, *this), {}});
    renderer->drawTriangles(getGlobalZOrder(), {nullptr, getProgramState(), {}}, vertices_, indices_);
}
