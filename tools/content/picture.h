// One line of a ".pictures" or ".sheet" source is one placeholder picture:
//
//     name         size     shape   colours (top, bottom)   words
//     btn01.png    200x60   button  #3a7bd5 #2050a0         "OK"
//
// The shapes are listed in picture.cpp. A second colour makes a gradient. A tile without words shows its own
// name. "num[01-10].png" is ten pictures; a * in their words is the last digit of each one's number.
#pragma once

#include "tools/content/canvas.h"
#include "tools/content/job.h"

struct Picture {
    std::string name;
    Canvas canvas;
};

// One line a picture.
std::vector<Line> readPictures(const std::string& source);
std::vector<Picture> drawPictures(const std::string& source);
