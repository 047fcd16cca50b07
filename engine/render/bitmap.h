// Pictures in memory.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/color.h"

// Four bytes a pixel, premultiplied, first row on top.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    // Transparent.
    static Bitmap create(int width, int height);
    // PNG or JPEG bytes; empty when they are neither, broken, or too large to be meant.
    static Bitmap decode(const uint8_t* data, size_t size);
    // Only the size of such a picture, without its pixels.
    static Bitmap measure(const uint8_t* data, size_t size);
    // Writes a PNG.
    bool savePng(const std::string& path) const;

    bool empty() const { return pixels.empty(); }
    // Transparent outside.
    Color4 at(int x, int y) const;
};
