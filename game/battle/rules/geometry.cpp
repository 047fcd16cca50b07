/*
 * Converts between a node's own coordinates and those of the world by walking its chain of
 * parents, and does the box arithmetic that goes with it.
 */
#include "game/battle/rules/geometry.h"

#include "game/app/base/dice.h"
#include "game/battle/actor/targetable.h"

namespace nsBattle::nsUtility {
namespace {

// Both ways go point by point: whole matrices would cost every actor many times in every frame.
Vec2 ToLocal(const Node* node, Vec2 world) {
    if (!node) return world;
    const float* m = node->getTransform().m;
    // The parents are undone first, from the root down, then this node's shift and at last its
    // scale and rotation. With a shift of 10 and a scale of 2, world 30 becomes 20 and then 10.
    Vec2 point = ToLocal(node->getParent(), world) - Vec2{m[12], m[13]};
    float area = m[0] * m[5] - m[4] * m[1];
    // A node scaled to nothing has no inverse; this avoids dividing by 0.
    if (area == 0) return point;
    return Vec2{m[5] * point.x - m[4] * point.y, m[0] * point.y - m[1] * point.x} / area;
}

}  // namespace

Vec2 gAbsoluteLocation(const Node* node) {
    Vec2 point;
    // From the node up to the root, each transform applied to the result of the one below.
    for (; node; node = node->getParent()) point = node->getTransform().apply(point);
    return point;
}

void gAbsoluteLocation(Node* node, Vec2 location) {
    if (node) node->setPosition(ToLocal(node->getParent(), location));
}

Vec2 gAbsoluteCenter(const nsCharacter::CTargetable* actor) {
    return actor ? gAbsoluteLocation(actor) + Vec2{0, actor->Size().height / 2} : Vec2{};
}

Rect gAbsoluteBoundingBox(const nsCharacter::CTargetable* actor) {
    return actor ? gMoved(actor->HitRect(), gAbsoluteLocation(actor)) : Rect();
}

Vec2 gRandomLocation(const Rect& rect) {
    return {rect.x + rect.width * CAppTool::Rand(), rect.y + rect.height * CAppTool::Rand()};
}

Vec2 gNearestLocation(const Rect& rect, Vec2 point) {
    // Not std::clamp: the box may be one with a size below 0.
    auto between = [](float value, float low, float high) {
        return value < low ? low : value > high ? high : value;
    };
    return {between(point.x, rect.minX(), rect.maxX()), between(point.y, rect.minY(), rect.maxY())};
}

Rect gIntersect(const Rect& a, const Rect& b) {
    float left = std::max(a.minX(), b.minX()), bottom = std::max(a.minY(), b.minY());
    // Spans 0 to 10 and 15 to 20 give a left edge of 15 and a width of -5.
    return {left, bottom, std::min(a.maxX(), b.maxX()) - left, std::min(a.maxY(), b.maxY()) - bottom};
}

}  // namespace nsBattle::nsUtility
