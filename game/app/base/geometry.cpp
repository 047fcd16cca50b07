/*
 * Works out swipes, colour mixes, turns, distances and hits from its arguments alone, without any
 * state. The functions that measure against a piece of a line share NearestOnSegment. Turning
 * comes in two senses, so Rotate and RotateVector with the same angle go opposite ways.
 */
#include "game/app/base/geometry.h"

#include "engine/scene/node.h"

namespace CAppTool {
namespace {

template <class Function>
Color4F EachChannel(const Color4F& a, const Color4F& b, Function function) {
    return {function(a.r, b.r), function(a.g, b.g), function(a.b, b.b), function(a.a, b.a)};
}

// Projects the point onto the line and clamps the share to the segment. From (0,0) to (10,0), the
// point (4,3) has share 0.4 and gives (4,0); (15,3) has 1.5, cut to 1, and gives (10,0). A segment
// without length would divide by zero, hence the early return.
Vec2 NearestOnSegment(Vec2 a, Vec2 b, Vec2 point) {
    Vec2 line = b - a;
    float length2 = line.dot(line);
    if (length2 == 0) return a;
    return a + line * std::clamp((point - a).dot(line) / length2, 0.0f, 1.0f);
}

float Beyond(float value, float low, float high) {
    return value < low ? low - value : value > high ? value - high : 0;
}

}  // namespace

// The preferred axis wins even when the other moved further: (30,-50) with threshold 20 is right
// when horizontal comes first, otherwise down. After the swap, `vertical` holds whichever axis is
// asked first.
eFlick CalcFlickVec(Vec2 move, float threshold, bool horizontalFirst) {
    eFlick vertical = move.y >= threshold ? kFlickUp : move.y <= -threshold ? kFlickDown : kFlickNone;
    eFlick horizontal = move.x <= -threshold ? kFlickLeft : move.x >= threshold ? kFlickRight : kFlickNone;
    if (horizontalFirst) std::swap(vertical, horizontal);
    return vertical != kFlickNone ? vertical : horizontal;
}

// Neither t nor the channels are clamped, so a t above 1 runs past b.
Color4F lerpColor(const Color4F& a, const Color4F& b, float t) {
    return EachChannel(a, b, [t](float from, float to) { return from + (to - from) * t; });
}
Color4F addColor(const Color4F& a, const Color4F& b) { return EachChannel(a, b, std::plus<float>()); }
Color4F subColor(const Color4F& a, const Color4F& b) { return EachChannel(a, b, std::minus<float>()); }
Color4F mulColor(const Color4F& color, float factor) {
    return {color.r * factor, color.g * factor, color.b * factor, color.a * factor};
}

Vec2 Rotate(Vec2 vector, float degrees) { return RotateD(vector, toRadians(degrees)); }

Vec2 RotateD(Vec2 vector, float radians) {
    float c = std::cos(radians), s = std::sin(radians);
    return {vector.x * c + vector.y * s, -vector.x * s + vector.y * c};
}

// A zero vector counts as pointing along x, so it still gives a vector of length 1 here, while
// RotateVector scales it back to zero.
Vec2 RotateVectorNormal(Vec2 vector, float degrees) {
    float angle = std::atan2(vector.y, vector.x) + toRadians(degrees);
    return {std::cos(angle), std::sin(angle)};
}

Vec2 RotateVector(Vec2 vector, float degrees) {
    return RotateVectorNormal(vector, degrees) * vector.length();
}

float VectorAngle(Vec2 vector) { return -toDegrees(std::atan2(vector.y, vector.x)); }

float VecBetweenAngle(Vec2 a, Vec2 b) {
    // Rounding can push the product just past 1, where acos gives no number. The result is 0 to
    // 180 and doesn't tell the side.
    return toDegrees(std::acos(std::clamp(a.normalized().dot(b.normalized()), -1.0f, 1.0f)));
}

// The result has length 1, whatever the vector's was: (1,-1) against the normal (0,1) gives about
// (0.71,0.71).
Vec2 Reflect(Vec2 vector, Vec2 normal) {
    Vec2 n = vector.normalized(), m = normal.normalized();
    return n + m * (2 * (-n).dot(m));
}

float Distance_DotAndLine(Vec2 point, Vec2 a, Vec2 b) {
    float length = a.distance(b);
    // The cross product is the area of a parallelogram over a-b; divided by that base it leaves
    // the height.
    return length == 0 ? point.distance(a) : std::abs(Cross(b - a, point - a)) / length;
}

float DistanceLsP(Vec2 a, Vec2 b, Vec2 point) { return NearestOnSegment(a, b, point).distance(point); }

bool IsHitCircleByLine(Vec2 a, Vec2 b, Vec2 centre, float radius, Vec2* hit) {
    Vec2 nearest = NearestOnSegment(a, b, centre);
    // Written on a miss too, so only the return value tells a hit.
    if (hit) *hit = nearest;
    return nearest.distance(centre) <= radius;
}

bool Collide(Vec2 point, const Rect& rect, Vec2* outside) {
    if (outside)
        *outside = {Beyond(point.x, rect.minX(), rect.maxX()), Beyond(point.y, rect.minY(), rect.maxY())};
    return rect.contains(point);
}

bool Collide(Vec2 point, const Node* node) {
    Size size = node->getContentSize();
    return Rect(node->getPosition() - Vec2{size.width, size.height} / 2, size).contains(point);
}

void RectMerge(Rect& a, const Rect& b) { a = a.united(b); }

}  // namespace CAppTool
