#pragma once

#include "tools/content/canvas.h"

// A picture and where its middle lies; y grows upwards.
struct Placed {
    const Canvas* picture;
    Point middle;
};

// All of them as one square picture of the given size, the first ones behind the others.
Canvas drawPortrait(const std::vector<Placed>& parts, int size);
