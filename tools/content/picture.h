// One line of a ".pictures" or ".sheet" source is one picture; "+" lines under it lay more shapes over it:
//
//     name         size     shape   colours (top, bottom)   words
//     btn01.png    200x60   button  #3a7bd5 #2050a0         "OK"
//       + 5,20,18,60        star    #fff08a #ffb020                  left,top,width,height in percent;
//                                                                   a width below 0 mirrors it
//
// The shapes are those listed in shapes.cpp, and drawings (drawing.h). A second colour makes a gradient.
// "num[01-10].png" is ten pictures; a * in their words is the last digit of each one's number.
// "gem.png,gem_s.png 192x192,48x48" is one picture in two sizes.
#pragma once

#include "tools/content/canvas.h"
#include "tools/content/job.h"

struct Picture {
    std::string name;
    Canvas canvas;
};

// One line a picture.
std::vector<Line> readPictures(const std::string& source);
std::vector<Picture> drawPictures(Job& job);
