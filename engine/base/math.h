// Points, sizes, rectangles and matrices. The origin is the lower left corner and y grows upwards.
#pragma once

#include <cmath>

struct Vec2 {
    float x = 0, y = 0;

    Vec2 operator+(Vec2 v) const { return {x + v.x, y + v.y}; }
    Vec2 operator-(Vec2 v) const { return {x - v.x, y - v.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    Vec2 operator/(float f) const { return {x / f, y / f}; }
    Vec2& operator+=(Vec2 v) { return *this = *this + v; }
    Vec2& operator-=(Vec2 v) { return *this = *this - v; }
    Vec2& operator*=(float f) { return *this = *this * f; }
    bool operator==(const Vec2&) const = default;

    float length() const { return std::sqrt(x * x + y * y); }
    float distance(Vec2 v) const { return (*this - v).length(); }
    float dot(Vec2 v) const { return x * v.x + y * v.y; }
    // Length 1 in the same direction; a zero vector stays zero.
    Vec2 normalized() const {
        float l = length();
        return l > 0 ? *this / l : *this;
    }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;
    bool operator==(const Vec3&) const = default;
};

struct Size {
    float width = 0, height = 0;

    Size operator*(float f) const { return {width * f, height * f}; }
    bool operator==(const Size&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    Rect() = default;
    Rect(float left, float bottom, float w, float h) : x(left), y(bottom), width(w), height(h) {}
    Rect(Vec2 origin, Size size) : Rect(origin.x, origin.y, size.width, size.height) {}

    float minX() const { return x; }
    float maxX() const { return x + width; }
    float midX() const { return x + width / 2; }
    float minY() const { return y; }
    float maxY() const { return y + height; }
    float midY() const { return y + height / 2; }
    Vec2 origin() const { return {x, y}; }
    Vec2 center() const { return {midX(), midY()}; }
    Size size() const { return {width, height}; }

    // Edges count as inside.
    bool contains(Vec2 p) const { return p.x >= x && p.x <= maxX() && p.y >= y && p.y <= maxY(); }
    bool intersects(const Rect& r) const {
        return x <= r.maxX() && r.x <= maxX() && y <= r.maxY() && r.y <= maxY();
    }
    Rect intersection(const Rect& r) const;
    Rect united(const Rect& r) const;
    bool operator==(const Rect&) const = default;
};

struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;
    bool operator==(const Quaternion&) const = default;
};

// 4x4 matrix, column by column as OpenGL reads it: m[12], m[13], m[14] are the translation.
struct Mat4 {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    // (a * b) applies b first.
    Mat4 operator*(const Mat4& b) const;
    // The same, for a b that leaves z alone; every drawn node comes through here.
    Mat4 timesFlat(const Mat4& b) const;
    bool operator==(const Mat4&) const = default;

    Vec2 apply(Vec2 p) const { return {m[0] * p.x + m[4] * p.y + m[12], m[1] * p.x + m[5] * p.y + m[13]}; }
    Vec3 apply(Vec3 p) const;
    // Smallest upright rectangle around the transformed one.
    Rect apply(const Rect& r) const;
    // The identity when there is no inverse.
    Mat4 inverted() const;
    // False when the matrix has no inverse; the parts found so far are written all the same.
    bool decompose(Vec3* translation, Quaternion* rotation, Vec3* scale) const;

    static Mat4 translation(float x, float y, float z = 0);
    static Mat4 scaling(float x, float y, float z = 1);
    static Mat4 rotation(const Quaternion& q);
    // Degrees, clockwise, about the z axis.
    static Mat4 rotationZ(float degrees);
    static Mat4 orthographic(float left, float right, float bottom, float top, float near, float far);
};

inline Mat4 Mat4::timesFlat(const Mat4& b) const {
    Mat4 result;
#pragma GCC unroll 4  // then it takes a column at a time
    for (int row = 0; row < 4; ++row) {
        float x = m[row], y = m[4 + row];
        result.m[row] = x * b.m[0] + y * b.m[1];
        result.m[4 + row] = x * b.m[4] + y * b.m[5];
        result.m[8 + row] = m[8 + row];
        result.m[12 + row] = x * b.m[12] + y * b.m[13] + m[12 + row];
    }
    return result;
}

constexpr float kPi = 3.14159265358979323846f;
inline float toRadians(float degrees) { return degrees * (kPi / 180); }
inline float toDegrees(float radians) { return radians * (180 / kPi); }
