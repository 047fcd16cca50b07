// Where things are in the world, whatever layer they hang in. Null is at the origin and has no size.
#pragma once

#include "engine/base/math.h"

class Node;

namespace nsBattle {
namespace nsCharacter {
class CTargetable;
}

namespace nsUtility {

// Of an actor that is where its feet are.
Vec2 gAbsoluteLocation(const Node* node);
void gAbsoluteLocation(Node* node, Vec2 location);
Vec2 gAbsoluteCenter(const nsCharacter::CTargetable* actor);
Rect gAbsoluteBoundingBox(const nsCharacter::CTargetable* actor);

Vec2 gRandomLocation(const Rect& rect);
// The point of the box that is nearest to this one.
Vec2 gNearestLocation(const Rect& rect, Vec2 point);
// Its size is below 0 when they don't meet.
Rect gIntersect(const Rect& a, const Rect& b);
inline Rect gFlippedX(const Rect& rect) { return {-rect.x - rect.width, rect.y, rect.width, rect.height}; }
inline Rect gMoved(const Rect& rect, Vec2 by) { return {rect.origin() + by, rect.size()}; }

}  // namespace nsUtility
}  // namespace nsBattle
