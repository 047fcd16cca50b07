// "x.creature": the skeleton of what figure.h reads. Makes x.json, x.atlas, x.png and, for the outline,
// x_l.png with the same places (engine/skeleton/skeleton.md). Besides the drawing the source says:
//
//     motions  alien.motions                the "animations" of the skeleton; without them there is none
//     pace     1.2                          how slowly it breathes and blinks: a crowd isn't in step
//     portrait chara/pubu01_1_icon.png 128  a picture of the whole creature, of that size
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <algorithm>
#include <stdexcept>

#include "tools/content/figure.h"
#include "tools/content/forms.h"
#include "tools/content/packer.h"

namespace {

// A list of keys begins each of them with its time.
void stretch(rapidjson::Value& value, float pace) {
    if (value.IsObject()) {
        for (auto& member : value.GetObject()) stretch(member.value, pace);
    } else if (value.IsArray() && !value.Empty() && value[0].IsNumber()) {
        value[0].SetFloat(value[0].GetFloat() * pace);
    } else if (value.IsArray()) {
        for (auto& entry : value.GetArray()) stretch(entry, pace);
    }
}

// Only the first animation, in which it waits: others are timed to fit the scripts of battles.
std::string slowDown(const std::string& motions, float pace) {
    rapidjson::Document animations;
    if (animations.Parse(motions.c_str()).HasParseError() || !animations.IsObject())
        throw std::runtime_error("its motions cannot be read");
    if (animations.MemberCount() > 0) stretch(animations.MemberBegin()->value, pace);
    rapidjson::StringBuffer text;
    rapidjson::Writer writer(text);
    animations.Accept(writer);
    return text.GetString();
}

std::string join(const std::vector<std::string>& entries) {
    std::string list;
    for (const std::string& entry : entries) list += (list.empty() ? "" : ",\n") + entry;
    return "[" + list + "]";
}

std::string toText(Point point) {
    return "[" + std::to_string(point.x) + ", " + std::to_string(point.y) + "]";
}

class Skeleton {
public:
    void add(Figure& figure, const Figure::Part& part) {
        std::string parent = part.parent.empty() ? "" : "\", \"parent\": \"" + part.parent;
        bones_.push_back("{\"name\": \"" + part.name + parent +
                         "\", \"at\": " + toText(figure.fromParent(part)) + "}");
        if (part.strokes.empty()) return;
        std::string usual = addPicture(part.name, figure.draw(part));
        std::vector<std::string> shows{"{" + usual + "}"};
        for (std::string face : {"_shut", "_glad", "_hurt"}) {
            // Motions are shared: who has not the face that they ask for keeps its own.
            std::string name = part.name + face;
            std::string look = figure.hasFace(part, face) ? addPicture(name, figure.draw(part, face)) : usual;
            shows.push_back("{\"name\": \"" + name + "\", " + look + "}");
        }
        slots_.push_back("{\"name\": \"" + part.name + "\", \"bone\": \"" + part.name +
                         "\", \"shows\": " + join(shows) + "}");
    }

    void write(Job& job, const std::string& animations) const {
        std::string stem = job.getStem(), atlas = "page " + stem.substr(stem.rfind('/') + 1) + ".png\n";
        std::vector<const Canvas*> pictures, outlines;
        for (const Canvas& picture : pictures_) pictures.push_back(&picture);
        for (const Canvas& outline : outlines_) outlines.push_back(&outline);
        std::vector<Place> places;
        job.write(stem + ".png", pack(pictures, places).toPng());
        job.write(stem + "_l.png", pack(outlines, places).toPng());
        for (size_t i = 0; i < places.size(); ++i) {
            for (int number : {places[i].x, places[i].y, pictures[i]->getWidth(), pictures[i]->getHeight()})
                atlas += std::to_string(number) + " ";
            atlas += names_[i] + "\n";
        }
        job.write(stem + ".atlas", atlas);
        job.write(stem + ".json", "{\"bones\": " + join(bones_) + ",\n\"slots\": " + join(slots_) +
                                      ",\n\"animations\": " + animations + "}\n");
    }

private:
    // Answers how an attachment names it.
    std::string addPicture(const std::string& name, Figure::Piece piece) {
        names_.push_back(name);
        outlines_.push_back(Figure::drawOutline(piece.canvas));
        pictures_.push_back(std::move(piece.canvas));
        return "\"region\": \"" + name + "\", \"at\": " + toText(piece.middle);
    }

    std::vector<std::string> bones_, slots_, names_;
    std::vector<Canvas> pictures_, outlines_;
};

}  // namespace

void makeCreature(Job& job) {
    std::string name = job.getStem().substr(job.getFolder().size()), motions;
    std::unique_ptr<Figure> figure = Figure::read(job, name);
    if (!figure) throw std::runtime_error(" it has no parts");
    float pace = 1;
    for (const Line& line : figure->getOrders()) {
        const auto& words = line.words;
        if (words[0] == "motions" && words.size() == 2) {
            motions = job.read(job.getFolder() + words[1]);
        } else if (words[0] == "pace" && words.size() == 2) {
            pace = std::stof(words[1]);
        } else if (words[0] == "portrait" && words.size() == 3) {
            int size = std::stoi(words[2]);
            Canvas canvas(size, size);
            figure->drawWhole(canvas);
            job.write(words[1], canvas.toPng());
        } else {
            fail(line, "neither a bone nor a part of a drawing: " + words[0]);
        }
    }
    if (motions.empty()) return;  // it is only seen in pictures

    Skeleton skeleton;
    for (const Figure::Part& part : figure->getParts()) skeleton.add(*figure, part);
    // Those whose motions move limbs that it has not.
    for (const char* limb : {"Head", "top", "arm_f", "arm_b", "leg_f", "leg_b", "wing_b", "tail"}) {
        if (std::ranges::find(figure->getParts(), limb, &Figure::Part::name) == figure->getParts().end())
            skeleton.add(*figure, {limb, "root", figure->getParts().front().joint, {}});
    }
    skeleton.write(job, slowDown(motions, pace));
}
