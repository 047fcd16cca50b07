// The shapes that every picture can have (picture.h).
#pragma once

#include "tools/content/canvas.h"

struct Brush {
    Canvas& canvas;
    Paint top, bottom;
    size_t seed;  // from the picture's name
    float width = static_cast<float>(canvas.getWidth()), height = static_cast<float>(canvas.getHeight());
    float small = std::min(width, height);

    auto box(float inset, float corner) const {
        return [=, *this](float x, float y) {
            return toBox(x, y, inset, inset, width - inset, height - inset, corner);
        };
    }
    auto disc(float radius) const {
        return [=, *this](float x, float y) { return toDisc(x, y, width / 2, height / 2, radius); };
    }
};

struct Shape {
    const char* name;
    void (*draw)(const Brush&);  // none: the words alone, in the first colour with the second one around
};

// Null for an unknown name.
const Shape* findShape(const std::string& name);
