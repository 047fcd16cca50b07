// Drawings: shapes of one's own for pictures, made of outlines. A ".drawings" source holds any number:
//
//     gem 100x100                          its name, and the size that its places count in (y downwards)
//       path  $1 $2      M50 5 L90 40 Q70 80 50 95 L10 40 Z    M, L, Q, C and Z as in SVG, with blanks
//       oval  #ffffff80  40 30 12 6        middle, and one radius or two
//       box   $1+30 $1   10 10 80 20 5     left, top, width, height, corner
//       star  #ffe27a    50 50 20 9 5      middle, outer and inner radius, points
//       line  $2-40      4 M10 40 L90 40   width and path
//       glow  #fff0a080  40 30 30 12       middle and radii of a light that fades outwards
//       use   leaf $1 $2 70 20 0.3 45      another drawing: colours, middle, scale (-0.3 mirrors it),
//                                          degrees clockwise
//       scatter leaf $1 $2 20  0 40 100 60 0.1 0.4   twenty of them: left, top, width, height of where they
//                                          stand, and their scale at its top and, nearer, at its bottom
//       edge  0                            how broad the dark edge of the shapes that follow is; 3 at first
//
// Two colours run from the top of a shape to its bottom. $1 and $2 are those that the picture names, $1+30 is
// lighter by 30 percent, $2-30 darker. Lines and translucent shapes have no edge.
#pragma once

#include <optional>

#include "tools/content/canvas.h"
#include "tools/content/job.h"

class Drawings {
public:
    // Those that a source can name: the ones in the ".drawings" of the same name, then "UI/shared.drawings".
    explicit Drawings(Job& job) : Drawings(job, {job.getStem() + ".drawings", "UI/shared.drawings"}) {}
    Drawings(Job& job, std::vector<std::string> sources) : job_(job), sources_(std::move(sources)) {}

    bool has(const std::string& name) { return find(name); }
    // As large as fits, in the middle of the canvas. False when there is none of that name.
    bool draw(Canvas& canvas, const std::string& name, const Paint& first, const Paint& second);

    // Lines of another source that say what a drawing is made of; `corner` is where their place 0 0 lies.
    static bool isStroke(const std::string& word);
    void draw(Canvas& canvas, const std::vector<Line>& strokes, Point corner, float scale, const Paint& first,
              const Paint& second);

private:
    struct Drawing {
        Point size;
        std::vector<Line> lines;
    };
    struct Pen;

    const Drawing* find(const std::string& name);
    void read(const std::string& source);
    void draw(const Drawing& drawing, Pen pen);
    // The other drawings that a line "use" or "scatter" names.
    void drawOther(const Drawing& drawing, const Line& line, const Pen& pen);

    Job& job_;
    std::vector<std::string> sources_;  // still to be read
    std::map<std::string, Drawing> known_;
};
