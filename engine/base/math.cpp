/*
 * Does the longer sums behind rectangles and matrices. Row r of column c is m[c * 4 + r], and
 * points stand as columns to the right of the matrix. The builders start from the identity and set
 * just the cells they need; inverted() and decompose() go the other way, from a finished matrix
 * back to its inverse or its parts.
 */
#include "engine/base/math.h"

#include <algorithm>

Rect Rect::intersection(const Rect& r) const {
    float left = std::max(x, r.x), bottom = std::max(y, r.y);
    float right = std::min(maxX(), r.maxX()), top = std::min(maxY(), r.maxY());
    // Rectangles that lie apart give size 0, not a negative one: 0 to 10 and 15 to 20 make left
    // 15, right 10, width 0.
    return {left, bottom, std::max(0.0f, right - left), std::max(0.0f, top - bottom)};
}

Rect Rect::united(const Rect& r) const {
    float left = std::min(x, r.x), bottom = std::min(y, r.y);
    // An empty rectangle still counts with its corner: {0, 0, 0, 0} and {5, 5, 1, 1} give {0, 0,
    // 6, 6}.
    return {left, bottom, std::max(maxX(), r.maxX()) - left, std::max(maxY(), r.maxY()) - bottom};
}

Mat4 Mat4::operator*(const Mat4& b) const {
    Mat4 result;
    for (int column = 0; column < 4; ++column) {
        for (int row = 0; row < 4; ++row) {
            result.m[column * 4 + row] = m[row] * b.m[column * 4] + m[4 + row] * b.m[column * 4 + 1] +
                                         m[8 + row] * b.m[column * 4 + 2] + m[12 + row] * b.m[column * 4 + 3];
        }
    }
    return result;
}

Vec3 Mat4::apply(Vec3 p) const {
    // Takes the fourth coordinate as 1 and leaves out the bottom row, so there is no perspective
    // division.
    return {m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12], m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13],
            m[2] * p.x + m[6] * p.y + m[10] * p.z + m[14]};
}

Rect Mat4::apply(const Rect& r) const {
    // All four are needed once the matrix turns: {0, 0, 2, 1} turned by 90 degrees clockwise gives
    // {0, -2, 1, 2}.
    Vec2 corners[] = {apply(Vec2{r.minX(), r.minY()}), apply(Vec2{r.maxX(), r.minY()}),
                      apply(Vec2{r.minX(), r.maxY()}), apply(Vec2{r.maxX(), r.maxY()})};
    Vec2 low = corners[0], high = corners[0];
    for (Vec2 c : corners) {
        low = {std::min(low.x, c.x), std::min(low.y, c.y)};
        high = {std::max(high.x, c.x), std::max(high.y, c.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Mat4 Mat4::inverted() const {
    // Gauss-Jordan with the identity beside it.
    double a[4][8] = {};
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column) a[row][column] = m[column * 4 + row];
        a[row][4 + row] = 1;
    }
    for (int i = 0; i < 4; ++i) {
        int pivot = i;
        for (int row = i + 1; row < 4; ++row) {
            // The largest cell as divisor keeps rounding errors small and avoids a zero on the
            // diagonal where a row below has something better.
            if (std::abs(a[row][i]) > std::abs(a[pivot][i])) pivot = row;
        }
        if (std::abs(a[pivot][i]) < 1e-12) return {};
        std::swap(a[i], a[pivot]);
        double factor = 1 / a[i][i];
        for (double& cell : a[i]) cell *= factor;
        for (int row = 0; row < 4; ++row) {
            if (row == i) continue;
            // Copied, since the loop overwrites this cell and later columns still need it.
            double share = a[row][i];
            for (int column = 0; column < 8; ++column) a[row][column] -= share * a[i][column];
        }
    }
    Mat4 result;
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column) {
            result.m[column * 4 + row] = static_cast<float>(a[row][4 + column]);
        }
    }
    return result;
}

bool Mat4::decompose(Vec3* translation, Quaternion* rotation, Vec3* scale) const {
    if (translation) *translation = {m[12], m[13], m[14]};

    float lengths[3];
    for (int i = 0; i < 3; ++i) {
        const float* axis = m + i * 4;
        lengths[i] = std::sqrt(axis[0] * axis[0] + axis[1] * axis[1] + axis[2] * axis[2]);
    }
    float determinant = m[0] * (m[5] * m[10] - m[6] * m[9]) - m[4] * (m[1] * m[10] - m[2] * m[9]) +
                        m[8] * (m[1] * m[6] - m[2] * m[5]);
    // Mirroring in x, for example, gives scale (1, 1, -1) and a half turn about y, which together
    // make the same matrix.
    if (determinant < 0) lengths[2] = -lengths[2];  // a mirror image: put it into z, which is never seen
    if (scale) *scale = {lengths[0], lengths[1], lengths[2]};
    // Translation and scale are written by now, but no rotation: the division below needs three
    // nonzero lengths.
    if (lengths[0] == 0 || lengths[1] == 0 || lengths[2] == 0) return false;
    if (!rotation) return true;

    float r[3][3];  // r[row][column]
    for (int column = 0; column < 3; ++column) {
        for (int row = 0; row < 3; ++row) r[row][column] = m[column * 4 + row] / lengths[column];
    }
    float trace = r[0][0] + r[1][1] + r[2][2];
    // In each branch s is four times one component, and the other three are divided by it, so the
    // branch is chosen to keep s well away from 0. The identity has trace 3, which gives s = 4 and
    // w = 1.
    if (trace > 0) {
        float s = 2 * std::sqrt(trace + 1);
        *rotation = {(r[2][1] - r[1][2]) / s, (r[0][2] - r[2][0]) / s, (r[1][0] - r[0][1]) / s, s / 4};
    } else if (r[0][0] > r[1][1] && r[0][0] > r[2][2]) {
        float s = 2 * std::sqrt(1 + r[0][0] - r[1][1] - r[2][2]);
        *rotation = {s / 4, (r[0][1] + r[1][0]) / s, (r[0][2] + r[2][0]) / s, (r[2][1] - r[1][2]) / s};
    } else if (r[1][1] > r[2][2]) {
        float s = 2 * std::sqrt(1 + r[1][1] - r[0][0] - r[2][2]);
        *rotation = {(r[0][1] + r[1][0]) / s, s / 4, (r[1][2] + r[2][1]) / s, (r[0][2] - r[2][0]) / s};
    } else {
        float s = 2 * std::sqrt(1 + r[2][2] - r[0][0] - r[1][1]);
        *rotation = {(r[0][2] + r[2][0]) / s, (r[1][2] + r[2][1]) / s, s / 4, (r[1][0] - r[0][1]) / s};
    }
    return true;
}

Mat4 Mat4::translation(float x, float y, float z) {
    Mat4 result;
    result.m[12] = x;
    result.m[13] = y;
    result.m[14] = z;
    return result;
}

Mat4 Mat4::scaling(float x, float y, float z) {
    Mat4 result;
    result.m[0] = x;
    result.m[5] = y;
    result.m[10] = z;
    return result;
}

Mat4 Mat4::rotation(const Quaternion& q) {
    Mat4 result;
    // Needs a quaternion of length 1, or the result is no pure rotation; q and -q give the same
    // matrix.
    result.m[0] = 1 - 2 * (q.y * q.y + q.z * q.z);
    result.m[1] = 2 * (q.x * q.y + q.w * q.z);
    result.m[2] = 2 * (q.x * q.z - q.w * q.y);
    result.m[4] = 2 * (q.x * q.y - q.w * q.z);
    result.m[5] = 1 - 2 * (q.x * q.x + q.z * q.z);
    result.m[6] = 2 * (q.y * q.z + q.w * q.x);
    result.m[8] = 2 * (q.x * q.z + q.w * q.y);
    result.m[9] = 2 * (q.y * q.z - q.w * q.x);
    result.m[10] = 1 - 2 * (q.x * q.x + q.y * q.y);
    return result;
}

Mat4 Mat4::rotationZ(float degrees) {
    float radians = toRadians(degrees), c = std::cos(radians), s = std::sin(radians);
    Mat4 result;
    // The sines have the opposite sign to rotation(q) about z, which turns counterclockwise: here
    // 90 degrees takes (1, 0) to (0, -1).
    result.m[0] = c;
    result.m[1] = -s;
    result.m[4] = s;
    result.m[5] = c;
    return result;
}

Mat4 Mat4::orthographic(float left, float right, float bottom, float top, float near, float far) {
    // Maps the box to -1..1 on each axis: with 0 to 800, x * 0.0025 - 1 takes 0 to -1 and 800 to
    // 1. z changes sign, as the view looks along -z. Opposite edges must differ, for their
    // distance is a divisor.
    Mat4 result = scaling(2 / (right - left), 2 / (top - bottom), -2 / (far - near));
    result.m[12] = -(right + left) / (right - left);
    result.m[13] = -(top + bottom) / (top - bottom);
    result.m[14] = -(far + near) / (far - near);
    return result;
}
