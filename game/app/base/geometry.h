// Directions, distances and colours.
#pragma once

#include "engine/base/color.h"
#include "engine/base/math.h"

class Node;

namespace CAppTool {

enum eFlick { kFlickUp, kFlickDown, kFlickLeft, kFlickRight, kFlickNone };
// Where a finger has swept. One axis is asked first; the other decides only when that one gives nothing.
eFlick CalcFlickVec(Vec2 move, float threshold, bool horizontalFirst);

Color4F lerpColor(const Color4F& a, const Color4F& b, float t);
Color4F addColor(const Color4F& a, const Color4F& b);
Color4F subColor(const Color4F& a, const Color4F& b);
Color4F mulColor(const Color4F& color, float factor);

// --- Turning; positive angles turn clockwise ---
Vec2 Rotate(Vec2 vector, float degrees);
Vec2 RotateD(Vec2 vector, float radians);
// Turned counter-clockwise, with length 1 or with its own.
Vec2 RotateVectorNormal(Vec2 vector, float degrees);
Vec2 RotateVector(Vec2 vector, float degrees);
float VectorAngle(Vec2 vector);
float VecBetweenAngle(Vec2 a, Vec2 b);

// --- Lines ---
inline float Dot(Vec2 a, Vec2 b) { return a.dot(b); }
inline float Cross(Vec2 a, Vec2 b) { return a.x * b.y - b.x * a.y; }
inline Vec2 Normalize(Vec2 vector) { return vector.normalized(); }
inline float Distance(Vec2 a, Vec2 b) { return a.distance(b); }
Vec2 Reflect(Vec2 vector, Vec2 normal);
// To the line through a and b, and to the part between them.
float Distance_DotAndLine(Vec2 point, Vec2 a, Vec2 b);
float DistanceLsP(Vec2 a, Vec2 b, Vec2 point);
// `hit` gets the point of the line that lies nearest to the centre.
bool IsHitCircleByLine(Vec2 a, Vec2 b, Vec2 centre, float radius, Vec2* hit = nullptr);

// --- Boxes ---
// `outside` gets how far the point lies beyond the nearest edges.
bool Collide(Vec2 point, const Rect& rect, Vec2* outside = nullptr);
// In a box of the node's size with the node's position in its middle.
bool Collide(Vec2 point, const Node* node);
void RectMerge(Rect& a, const Rect& b);
inline Vec2 RectCenter(const Rect& rect) { return rect.center(); }
inline Vec2 RectDir(const Rect& a, const Rect& b) { return (b.center() - a.center()).normalized(); }
inline Size Scale(Size size, float factor) { return size * factor; }

}  // namespace CAppTool
