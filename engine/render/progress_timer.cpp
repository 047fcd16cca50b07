/*
 * Draws a share of a sprite's picture as a bar or as a fan of triangles, built anew at each draw.
 * Both shapes take their vertices from one function that maps a point of the unit square to
 * position and texture coordinates together, so the picture is cut off and not squeezed.
 */
#include "engine/render/progress_timer.h"

#include <cmath>

#include "engine/render/renderer.h"

ProgressTimer* ProgressTimer::create(Sprite* picture) {
    if (!picture || !picture->getTexture()) return nullptr;
    auto* timer = makeRef<ProgressTimer>();
    timer->initWithTexture(picture->getTexture(), picture->getTextureRect(), picture->isTextureRectRotated());
    timer->setFlippedX(picture->isFlippedX());
    timer->setFlippedY(picture->isFlippedY());
    timer->setBlendFunc(picture->getBlendFunc());
    timer->setColor(picture->getColor());
    timer->setOpacity(picture->getOpacity());
    return timer;
}

// A point of the picture, both shares counted from its lower left corner.
Vertex ProgressTimer::at(const Mat4& transform, float x, float y) const {
    Vec2 low = texCoords_[0] * (1 - x) + texCoords_[1] * x;
    Vec2 high = texCoords_[2] * (1 - x) + texCoords_[3] * x;
    Size size = getContentSize();
    return {transform.apply(Vec2{x * size.width, y * size.height}), vertexColor_, low * (1 - y) + high * y};
}

void ProgressTimer::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    float share = percentage_ / 100;
    if (share == 0 || !getTexture()) return;
    Material material{getTexture(), getProgramState(), getBlendFunc()};
    if (type_ == Type::Horizontal) {
        Vertex quad[] = {at(transform, 0, 0), at(transform, share, 0), at(transform, 0, 1),
                         at(transform, share, 1)};
        return renderer->drawQuads(getGlobalZOrder(), material, quad);
    }

    // A fan around the centre: the top, the corners that the hand has passed, the hand.
    std::vector<Vertex> vertices{at(transform, 0.5f, 0.5f)};
    std::vector<uint16_t> indices;
    auto rim = [&](float turn) {
        float x = std::sin(turn * 2 * kPi), y = std::cos(turn * 2 * kPi);
        // Stretches the direction until its longer part is 0.5, the border of the square. At an
        // eighth of a turn both parts are 0.707, so reach is 0.707 and the point is the corner (1,
        // 1).
        float reach = 0.5f / std::max(std::abs(x), std::abs(y));
        vertices.push_back(at(transform, 0.5f + x * reach, 0.5f + y * reach));
        auto last = static_cast<uint16_t>(vertices.size() - 1);
        if (last > 1) indices.insert(indices.end(), {0, static_cast<uint16_t>(last - 1), last});
    };
    rim(0);
    // Corners lie at 0.125, 0.375, 0.625 and 0.875 of a turn. For a share of 0.5 two are passed,
    // which gives three triangles.
    for (float corner = 0.125f; corner < share; corner += 0.25f) rim(corner);
    rim(share);
    renderer->drawTriangles(getGlobalZOrder(), material, vertices, indices);
}
