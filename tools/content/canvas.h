// Draws pictures: soft-edged shapes, gradients and words. Places count in pixels from the upper left corner.
#pragma once

#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

struct Paint {
    float r = 1, g = 1, b = 1, a = 1;

    // "#rrggbb" or "#rrggbbaa".
    static Paint parse(const std::string& text);
    Paint lighter(float amount) const;  // below 0: darker
    Paint faded(float factor) const { return {r, g, b, a * factor}; }
    Paint mixed(const Paint& other, float share) const;
};

class Canvas {
public:
    Canvas(int width, int height)
        : width_(width), height_(height), pixels_(size_t{1} * width * height, {0, 0, 0, 0}) {}

    int getWidth() const { return width_; }
    int getHeight() const { return height_; }

    // `distance` tells how far a place lies outside the shape (below 0: inside). The paint runs from `top` at
    // the upper edge of the canvas to `bottom` at the lower one.
    template <class Distance>
    void fill(Distance distance, const Paint& top, const Paint& bottom) {
        for (int y = 0; y < height_; ++y) {
            Paint paint = top.mixed(bottom, height_ > 1 ? static_cast<float>(y) / (height_ - 1) : 0);
            for (int x = 0; x < width_; ++x) {
                float far = distance(x + 0.5f, y + 0.5f);
                if (far < 0.5f) blend(x, y, far > -0.5f ? paint.faded(0.5f - far) : paint);
                // Nothing of the shape is near. Half of the way, since some distances are only rough.
                if (far > 2) x += static_cast<int>(far < width_ ? far / 2 : width_ / 2) - 1;
            }
        }
    }
    template <class Distance>
    void fill(Distance distance, const Paint& paint) {
        fill(distance, paint, paint);
    }

    float coverAt(int x, int y) const {
        return x < 0 || y < 0 || x >= width_ || y >= height_ ? 0 : pixels_[size_t{1} * y * width_ + x].a;
    }
    Paint at(int x, int y) const {
        const Paint& pixel = pixels_[size_t{1} * y * width_ + x];
        if (pixel.a == 0) return {0, 0, 0, 0};
        return {pixel.r / pixel.a, pixel.g / pixel.a, pixel.b / pixel.a, pixel.a};
    }
    // Over what is there, or in its place.
    void blend(int x, int y, const Paint& paint);
    void set(int x, int y, const Paint& paint);
    // Repeats the edges once around it, so that the picture can be stretched without showing its neighbours.
    void draw(const Canvas& picture, int left, int top);
    // Over what is there.
    void overlay(const Canvas& picture, int left, int top);
    void mirror();  // left becomes right
    // In the middle of the canvas, smaller than `height` when they don't fit beside each other.
    void write(const std::string& words, const Paint& paint, const Paint& edge, float height);

    std::string toPng() const;

private:
    int width_, height_;
    std::vector<Paint> pixels_;  // premultiplied
};

struct Point {
    float x, y;
};

// Distances to shapes.
inline float toDisc(float x, float y, float centerX, float centerY, float radius) {
    return std::hypot(x - centerX, y - centerY) - radius;
}
inline float toBox(float x, float y, float left, float top, float right, float bottom, float corner) {
    float dx = std::max(left + corner - x, x - right + corner),
          dy = std::max(top + corner - y, y - bottom + corner);
    return std::hypot(std::max(dx, 0.0f), std::max(dy, 0.0f)) + std::min(std::max(dx, dy), 0.0f) - corner;
}
