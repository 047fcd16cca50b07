/*
 * Puts the parts of a figure together into one square picture of a given size. drawPortrait()
 * finds the box around all parts, blends them in the order of the list onto a square canvas at
 * full size, with the box in its middle, and leaves it to shrink() to bring that to the size asked
 * for.
 */
#include "tools/content/portrait.h"

namespace {

// Averages the block of source pixels behind each target pixel. The width serves for both
// directions, so `picture` has to be square.
Canvas shrink(const Canvas& picture, int size) {
    Canvas small(size, size);
    auto place = [&](int target) { return target * picture.getWidth() / size; };
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            Paint sum{0, 0, 0, 0};
            // At least one source pixel each way, so that a picture smaller than `size` works too.
            int right = std::max(place(x + 1), place(x) + 1), bottom = std::max(place(y + 1), place(y) + 1);
            for (int sy = place(y); sy < bottom; ++sy) {
                for (int sx = place(x); sx < right; ++sx) {
                    Paint paint = picture.at(sx, sy);
                    // Colours are weighted by their alpha, or clear pixels would tint the edges.
                    // Alpha itself is averaged over the whole block.
                    sum.r += paint.r * paint.a;
                    sum.g += paint.g * paint.a;
                    sum.b += paint.b * paint.a;
                    sum.a += paint.a;
                }
            }
            auto count = static_cast<float>((right - place(x)) * (bottom - place(y)));
            if (sum.a > 0) small.set(x, y, {sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, sum.a / count});
        }
    }
    return small;
}

}  // namespace

Canvas drawPortrait(const std::vector<Placed>& parts, int size) {
    float left = 1e9f, right = -1e9f, bottom = 1e9f, top = -1e9f;
    for (auto& [picture, middle] : parts) {
        float halfWidth = picture->getWidth() / 2.0f, halfHeight = picture->getHeight() / 2.0f;
        left = std::min(left, middle.x - halfWidth), right = std::max(right, middle.x + halfWidth);
        bottom = std::min(bottom, middle.y - halfHeight), top = std::max(top, middle.y + halfHeight);
    }
    // With no parts the differences are negative, and the 1 still gives a canvas of one pixel.
    int whole = static_cast<int>(std::ceil(std::max({right - left, top - bottom, 1.0f})));
    Canvas canvas(whole, whole);
    for (auto& [picture, middle] : parts) {
        // Places count upwards from the middle of a part, canvas rows downwards from its top,
        // hence the opposite signs. A single 100x50 part at 0,0 gives a canvas of 100x100 and
        // lands at 0,25.
        auto x = static_cast<int>(middle.x - (left + right - whole + picture->getWidth()) / 2);
        auto y = static_cast<int>((bottom + top + whole - picture->getHeight()) / 2 - middle.y);
        for (int py = 0; py < picture->getHeight(); ++py)
            for (int px = 0; px < picture->getWidth(); ++px)
                canvas.blend(x + px, y + py, picture->at(px, py));
    }
    return shrink(canvas, size);
}
