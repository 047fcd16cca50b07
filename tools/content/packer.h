// Finds places for many small pictures on a large one.
#pragma once

#include "tools/content/canvas.h"

struct Place {
    int x, y;
};

struct Extent {
    int width, height;
};
struct Arrangement {
    Extent whole;
    std::vector<Place> places;  // in the order of the pictures
};
Arrangement arrange(const std::vector<Extent>& pictures);

// Joins the pictures into one, some pixels apart. The places come in the order of the pictures.
Canvas pack(const std::vector<const Canvas*>& pictures, std::vector<Place>& places);
