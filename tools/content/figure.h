// A creature as its ".creature" source draws it, once for its skeleton and for all pictures that show it:
//
//     colors #ffb0c8 #d85a88          what $1 and $2 stand for
//     feet   90 170 0.9               where it stands, and how large it is on the skeleton; 1 without that
//     body   root 90 150              a bone: its name, the one that it hangs on, the joint that it turns on
//       oval $1 $2 90 110 48 46       what is drawn on it, as in drawing.h
//
// Places count from the upper left corner of the whole drawing. "motion/parts.drawings" has what many use; a
// drawing "eye_shut" there gives all who use "eye" another face.
// "from pubu03 1.6" begins with what another creature has, larger; a bone that is named again is drawn anew.
#pragma once

#include <memory>
#include <span>

#include "tools/content/drawing.h"

class Figure {
public:
    struct Part {
        std::string name, parent;
        Point joint;
        std::vector<Line> strokes;
    };
    struct Piece {
        Canvas canvas;  // with room for an outline
        Point middle;   // from the part's joint, y upwards
    };

    // "pubu01" names "motion/pubu01.creature". Null when there is none.
    static std::unique_ptr<Figure> read(Job& job, const std::string& name);
    void setColors(const Paint& first, const Paint& second) { first_ = first, second_ = second; }

    const std::vector<Part>& getParts() const { return parts_; }  // the first ones behind the others
    // The lines that say nothing of the drawing.
    const std::vector<Line>& getOrders() const { return orders_; }

    // For the skeleton. A face is the end of a drawing's name: "_glad".
    Piece draw(const Part& part, const std::string& face = "");
    bool hasFace(const Part& part, const std::string& face);
    Point fromParent(const Part& part) const;  // y upwards
    static Canvas drawOutline(const Canvas& picture, float width = kOutline);

    // The whole creature with its outline, as large as fits.
    void drawWhole(Canvas& canvas, const std::string& face = "");

private:
    static constexpr float kOutline = 3;

    explicit Figure(Job& job) : job_(job), drawings_(job, {"motion/parts.drawings", "UI/shared.drawings"}) {}
    void add(const std::string& name);
    Canvas paint(std::span<const Part> parts, const std::string& face, float scale);

    Job& job_;
    Drawings drawings_;
    Paint first_, second_;
    Point feet_{};
    float scale_ = 1;
    std::vector<Part> parts_;
    std::vector<Line> orders_;
};
