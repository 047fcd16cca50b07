/*
 * Shifts the node until a chosen inner point shows at its origin, with slack and limits.
 */
#include "game/app/stage/auto_scroll_node.h"

#include <algorithm>

#include "game/app/stage/nodes.h"

void CAppAutoScrollNode::Setup(Vec2 origin, bool moveNow) {
    origin_ = origin;
    if (moveNow) setPosition(origin);
}

void CAppAutoScrollNode::ScrollLimit(Size margin) {
    limit_ = {origin_.x - margin.width, origin_.y - margin.height, 2 * margin.width, 2 * margin.height};
}

void CAppAutoScrollNode::Target(const Node* node) { Target(CAppTool::toNode(node, this)); }

void CAppAutoScrollNode::Target(Vec2 point) {
    target_ = point;
    // With origin 100, point 30 and scale 2 the node goes to 40, as 40 + 60 is 100.
    Vec2 place = origin_ - Vec2{point.x * getScaleX(), point.y * getScaleY()};
    if (radius_ > 0) {
        Vec2 way = place - getPosition();
        // Stops at the circle's edge: radius 50 and a way of 80 move it 30, a way of 30 not at
        // all.
        place = getPosition() + way.normalized() * std::max(way.length() - radius_, 0.0f);
    }
    setPosition(std::clamp(place.x, limit_.minX(), limit_.maxX()),
                std::clamp(place.y, limit_.minY(), limit_.maxY()));
}

float CAppAutoScrollNode::DistanceForCenter(const Node* node) const {
    return target_.distance(CAppTool::toNode(node, this));
}
