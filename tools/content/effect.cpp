// "x.effect": an effect animation, drawn in this order:
//
//     rate 30                            frames a second of the animations below it; 60 unless told
//     animation burst 640x1136 90        its name, size and number of frames
//     label loop 20
//     layer glow  soft.png  at=320,568 scale=0:0~12:2>40:2.4 opacity=0:100>40:0 color=#ffe070 blend=light
//     layer spark star.png  at=320,568 anchor=0:0,0~30:0,-200 repeat=12 every=1 marker=5:se:se_003_tap
//
// The game plays animations by their number; one that begins with "part" instead can only be shown by layers.
// A layer shows a picture of the folder's sheets or picture files, several (with commas between them), an
// earlier animation, a colour (with size=WxH) or nothing ("-": others hang on it with parent=NAME).
//
// Values are one for all frames, or keys: "0:1>10:2" goes straight from one to the next, "0:1~10:2" softly.
//     at, anchor   place in the parent, and the picture's point that lies there (its middle is 0,0)
//     scale        one factor or two
//     turn         degrees, clockwise
//     opacity      percent
//     time         which frame of what it shows
// Others: from, to (frames), color, blend (light, darken, multiply), marker=FRAME:TEXT, and repeat=N for N
// layers in a circle, each `every` frames later.
//
// "also OTHER_NAME ..." makes the same effect under more names.
#include <cmath>
#include <cstdio>

#include "engine/base/math.h"
#include "tools/content/forms.h"
#include "tools/content/packer.h"
#include "tools/content/picture.h"
#include "tools/content/xae_writer.h"

namespace {

using nsXAE::tImage;
using nsXAE::tItem;
using nsXAE::tKeyFrame;
using nsXAE::tLayer;
using nsXAE::tTexture;

// Goes to a layer whose source is another animation, unless its line names a blend.
constexpr int kOwnBlendModes = 3;  // of the layers inside an animation

struct Key {
    // Counts from the animation's start, with the shift of a repeated layer already added.
    int frame;
    float x, y;
    bool soft;  // on the way here
};

// The sign before a key decides whether the way to it is soft, so the first key never is. `shift`
// moves only keys that name a frame: with a shift of 2, "0:1~10:2" gives frames 2 and 12, while a
// plain "5" stays at frame 0.
std::vector<Key> parseKeys(const Line& line, const std::string& text, int shift) {
    std::vector<Key> keys;
    for (size_t begin = 0, end; begin < text.size(); begin = end + 1) {
        end = std::min(text.find_first_of(">~", begin), text.size());
        std::string word = text.substr(begin, end - begin);
        size_t colon = word.find(':');
        Key key{0, 0, 0, begin > 0 && text[begin - 1] == '~'};
        if (colon != std::string::npos) key.frame = std::stoi(word) + shift;
        int count =
            std::sscanf(word.c_str() + (colon == std::string::npos ? 0 : colon + 1), "%f,%f", &key.x, &key.y);
        // Tracks store frames as unsigned 16-bit numbers, so a negative one would wrap to a late
        // frame.
        if (count < 1 || key.frame < 0) fail(line, "not a value: " + word);
        // One number serves both axes: scale=2 means 2,2 and at=5 means 5,5.
        if (count == 1) key.y = key.x;
        keys.push_back(key);
    }
    return keys;
}

// The file knows only straight ways, so a soft one becomes several.
template <class Value>
void addKeys(tKeyFrame<Value>& track, const std::vector<Key>& keys, float Key::*part, float factor = 1,
             float offset = 0) {
    // Frames between the keys put into a soft way. "0:0~12:2" is written as 0, 0.3125, 1, 1.6875
    // and 2 at frames 0, 3, 6, 9 and 12.
    constexpr int kStep = 3;
    auto add = [&](int frame, float value) {
        track.keys.push_back({static_cast<uint16_t>(frame), static_cast<Value>(value * factor + offset)});
    };
    // The first value also holds from frame 0 on, so that a copy delayed by `every` has a value
    // before its first key.
    if (keys[0].frame > 0) add(0, keys[0].*part);
    for (size_t i = 0; i < keys.size(); ++i) {
        const Key& key = keys[i];
        // A key that is not soft starts at its own frame, so the loop is skipped. Looking back at
        // keys[i - 1] relies on parseKeys never making the first key soft. The key itself is added
        // after the loop, so its exact value is kept even when the distance is no multiple of
        // kStep.
        for (int frame = key.soft ? keys[i - 1].frame + kStep : key.frame; frame < key.frame;
             frame += kStep) {
            float way = static_cast<float>(frame - keys[i - 1].frame) / (key.frame - keys[i - 1].frame);
            // Smoothstep: slow at both ends and fastest in the middle. A quarter of the way gives
            // 0.15625, half of it 0.5.
            way = way * way * (3 - 2 * way);
            add(frame, keys[i - 1].*part + (key.*part - keys[i - 1].*part) * way);
        }
        add(key.frame, key.*part);
    }
}

// Builds one image from the effect's text. The constructor gathers the pictures that layers may
// name, with their sizes and places; make() then goes through the lines in order and writes the
// result. Lines depend on those before them: a layer belongs to the animation begun last, and can
// show only earlier animations and hang only on names already known there. Items point at each
// other inside image_.items, so that vector must not reallocate once the first item exists.
class EffectMaker {
public:
    explicit EffectMaker(Job& job) : job_(job) {
        // Sheets come first, so a listed picture file replaces a sheet's picture of the same name
        // in pictures_.
        for (const std::string& sheet : job.find(".sheet"))
            if (sheet.starts_with(job.getFolder())) readSheet(sheet);
        // Those of a list above the folder may lie in it, too.
        for (const std::string& list : job.find(".pictures"))
            if (job.getFolder().starts_with(list.substr(0, list.rfind('/') + 1))) readFiles(list);
    }

    void make() {
        auto lines = readLines(job_.getText());
        image_.items.reserve(lines.size());  // layers point at them; a line makes one at most
        std::vector<std::string> names{job_.getStem()};
        for (const Line& line : lines) {
            if (line.words[0] == "also") {
                for (size_t i = 1; i < line.words.size(); ++i)
                    names.push_back(job_.getFolder() + line.words[i]);
                continue;
            }
            // Counts for the animations that begin after it. This and "also" come before the check
            // for three words, since they may be shorter. A missing or extra word gives 0, which
            // is refused.
            if (line.words[0] == "rate") {
                rate_ = line.words.size() == 2 ? std::stoi(line.words[1]) : 0;
                if (rate_ < 1 || rate_ > 240) fail(line, "not a frame rate");
                continue;
            }
            if (line.words.size() < 3) fail(line, "too short");
            if (line.words[0] == "animation" || line.words[0] == "part")
                beginAnimation(line);
            else if (line.words[0] == "label")
                current(line).labels.push_back(
                    {line.words[1], static_cast<uint32_t>(std::stoi(line.words[2]))});
            else if (line.words[0] == "layer")
                addLayers(line);
            else
                fail(line, "neither animation, part, label nor layer: " + line.words[0]);
        }
        // The topmost comes first in the file.
        for (tItem& item : image_.items) {
            // Until here layers stand in the order of their lines, and parents are indexes into
            // that order. Turning the list round moves index p to size - 1 - p: among 5 layers,
            // parent 0 becomes 4. This has to wait for the last line, because addLayers keeps
            // handing out indexes of the unturned order.
            std::reverse(item.layers.begin(), item.layers.end());
            for (tLayer& layer : item.layers)
                if (layer.parent >= 0) layer.parent = static_cast<int>(item.layers.size()) - 1 - layer.parent;
        }
        // One image serves the effect's own name and those of the "also" lines.
        for (const std::string& name : names) job_.write(name + ".xae", writeXae(image_));
    }

private:
    // The sheet's maker puts the pictures at the same places.
    void readSheet(const std::string& name) {
        // The list is read here instead of the finished picture. arrange() must get the same sizes
        // in the same order as when the sheet is made, or the places will not match its pixels.
        std::vector<Line> lines = ::readPictures(job_.read(name));
        std::vector<Extent> sizes;
        for (const Line& line : lines) sizes.push_back(parseSize(line, line.words.at(1)));
        auto [whole, places] = arrange(sizes);
        std::string file = name.substr(job_.getFolder().size());
        file.replace(file.rfind('.'), std::string::npos, ".png");
        auto width = static_cast<float>(whole.width), height = static_cast<float>(whole.height);
        for (size_t i = 0; i < lines.size(); ++i) {
            tTexture picture = makePicture(file, sizes[i]);
            // Edges are fractions of the whole sheet: a picture 32 wide at x 64 of a 256 wide
            // sheet goes from 0.25 to 0.375. Its width and height stay in pixels.
            picture.left = places[i].x / width;
            picture.top = places[i].y / height;
            picture.right = (places[i].x + sizes[i].width) / width;
            picture.bottom = (places[i].y + sizes[i].height) / height;
            pictures_[lines[i].words[0]] = picture;
        }
    }

    void readFiles(const std::string& list) {
        // Names in a list count from the list's folder, those in an effect from the effect's. With
        // a list in "UI/" and an effect in "UI/fx/", "fx/a.png" becomes "a.png", and "b.png" is
        // left out.
        const std::string &folder = job_.getFolder(), listFolder = list.substr(0, list.rfind('/') + 1);
        for (const Line& line : ::readPictures(job_.read(list))) {
            std::string name = listFolder + line.words[0];
            if (!name.starts_with(folder)) continue;
            name.erase(0, folder.size());
            pictures_[name] = makePicture(name, parseSize(line, line.words.at(1)));
        }
    }

    static tTexture makePicture(const std::string& file, Extent size) {
        return {file, true, static_cast<uint16_t>(size.width), static_cast<uint16_t>(size.height)};
    }

    static Extent parseSize(const Line& line, const std::string& text) {
        Extent size{};
        if (std::sscanf(text.c_str(), "%dx%d", &size.width, &size.height) != 2)
            fail(line, "not a size: " + text);
        return size;
    }

    // The item's index goes into `roots` only for an "animation"; a "part" is left out there but
    // can still be found by findSource. The rate is copied now, so a later "rate" line does not
    // change it.
    void beginAnimation(const Line& line) {
        tItem& item = image_.items.emplace_back();
        item.kind = tItem::kComposition;
        item.name = line.words[1];
        Extent size = parseSize(line, line.words[2]);
        item.width = static_cast<uint16_t>(size.width);
        item.height = static_cast<uint16_t>(size.height);
        item.numFrames = static_cast<uint16_t>(std::stoi(line.words.at(3)));
        item.frameRate = static_cast<uint16_t>(rate_);
        // Stays valid while more items are added only because make() reserved room for them.
        current_ = &item;
        // Names of layers count within one animation, so parent= cannot reach into the one before.
        layers_.clear();
        if (line.words[0] == "animation")
            image_.roots.push_back(static_cast<uint16_t>(image_.items.size() - 1));
    }

    tItem& current(const Line& line) {
        if (!current_) fail(line, "there is no animation yet");
        return *current_;
    }

    // Each picture once: screens exchange it by its name, for all layers at a time.
    uint16_t addTexture(const tTexture& texture) {
        // Returns the index of an equal texture if there is one, otherwise appends it; indexes
        // given out earlier stay right because nothing is inserted before the end.
        auto place = std::find(image_.textures.begin(), image_.textures.end(), texture);
        if (place == image_.textures.end()) place = image_.textures.insert(place, texture);
        return static_cast<uint16_t>(place - image_.textures.begin());
    }

    // Looks for an animation of that name first, so it hides a picture called the same. The
    // current animation is passed over, as it would contain itself. Otherwise the line gets an
    // item of its own, even if another layer shows the same picture; only the textures are shared.
    const tItem* findSource(const Line& line, const std::string& size) {
        const std::string& source = line.words[2];
        for (const tItem& item : image_.items)
            if (item.kind == tItem::kComposition && item.name == source && &item != current_) return &item;
        tItem& item = image_.items.emplace_back();
        item.name = line.words[1];
        if (source == "-" || source[0] == '#') {
            // The colour is kept in the item and not in the texture, so solids of one size can
            // share an entry.
            tTexture solid = makePicture("", parseSize(line, size));
            solid.isPicture = false;
            item.kind = tItem::kSolid;
            item.textures = {addTexture(solid)};
            if (source[0] == '#') item.color = parseColor(source);
            return &item;
        }
        item.kind = tItem::kPictures;
        // Pictures keep the order in which the line names them, separated by commas; one unknown
        // name stops the whole effect.
        for (size_t begin = 0, end; begin < source.size(); begin = end + 1) {
            end = std::min(source.find(',', begin), source.size());
            std::string name = source.substr(begin, end - begin);
            auto picture = pictures_.find(name);
            if (picture == pictures_.end()) fail(line, "no such picture or animation: " + name);
            item.textures.push_back(addTexture(picture->second));
        }
        return &item;
    }

    // Drops the alpha of the colour; how translucent a layer is comes from its opacity track.
    static Color3 parseColor(const std::string& text) {
        Paint paint = Paint::parse(text);
        auto part = [](float value) { return static_cast<uint8_t>(std::lround(value * 255)); };
        return {part(paint.r), part(paint.g), part(paint.b)};
    }

    void addLayers(const Line& line) {
        tItem& animation = current(line);
        // Defaults that the line's own words overwrite; of a value given twice, the last one
        // counts. "-" has the size 0x0, so its anchor of 0 stays at 0 instead of moving to the
        // middle of a square.
        std::map<std::string, std::string> values{{"size", line.words[2] == "-" ? "0x0" : "100x100"},
                                                  {"repeat", "1"},
                                                  {"every", "0"},
                                                  {"from", "0"}};
        std::vector<std::string> markers;
        for (size_t i = 3; i < line.words.size(); ++i) {
            const std::string& word = line.words[i];
            size_t equals = word.find('=');
            if (equals == std::string::npos) fail(line, "no value: " + word);
            std::string name = word.substr(0, equals), value = word.substr(equals + 1);
            // Kept apart from the other values because a layer may have several.
            if (name == "marker")
                markers.push_back(value);
            else
                values[name] = value;
        }
        // May append to image_.items while `animation` refers into it, which again relies on the
        // reserved room.
        const tItem* source = findSource(line, values["size"]);
        int count = std::stoi(values["repeat"]), every = std::stoi(values["every"]);
        // With repeat, the name stands for the first copy, whose index this is. emplace keeps the
        // earlier layer if a name comes twice.
        layers_.emplace(line.words[1], animation.layers.size());
        for (int i = 0; i < count; ++i) {
            tLayer layer;
            layer.source = source;
            layer.isUpdated = true;
            layer.isDrawn = line.words[2] != "-";
            layer.blendMode = source->kind == tItem::kComposition ? kOwnBlendModes : 0;
            // Each copy is later and turned further: with repeat=12 and every=1, the third one has
            // a shift of 2 frames and a turn of 60 degrees.
            setValues(line, values, i * every, i * 360.0f / count, animation.numFrames, layer);
            // Markers sit on the first copy alone, so they are not multiplied by repeat.
            // "5:se:se_003_tap" is cut at its first colon into frame 5 and the text
            // "se:se_003_tap".
            if (i == 0) {
                for (const std::string& marker : markers)
                    layer.markers.push_back(
                        {marker.substr(marker.find(':') + 1), static_cast<uint32_t>(std::stoi(marker))});
            }
            animation.layers.push_back(std::move(layer));
        }
    }

    // Fills the tracks of one copy. Needs layer.source to be set, since the anchor depends on its
    // size. `shift` is in frames, `turn` in degrees.
    void setValues(const Line& line, const std::map<std::string, std::string>& values, int shift, float turn,
                   int numFrames, tLayer& layer) {
        auto keys = [&](const char* name, const char* otherwise) {
            auto found = values.find(name);
            return parseKeys(line, found == values.end() ? otherwise : found->second, shift);
        };
        const tItem& source = *layer.source;
        Size size{static_cast<float>(source.width), static_cast<float>(source.height)};
        // An animation has its own size; pictures and solids take that of their first texture, so
        // several pictures in one layer share the anchor of the first.
        if (!source.textures.empty()) {
            const tTexture& texture = image_.textures[source.textures[0]];
            size = {static_cast<float>(texture.width), static_cast<float>(texture.height)};
        }
        auto anchor = keys("anchor", "0"), place = keys("at", "0"), scale = keys("scale", "1");
        // The text counts the anchor from the picture's middle, the track from its corner: for a
        // 40x40 picture, "0" becomes 20,20.
        addKeys(layer.anchorX, anchor, &Key::x, 1, size.width / 2);
        addKeys(layer.anchorY, anchor, &Key::y, 1, size.height / 2);
        addKeys(layer.positionX, place, &Key::x);
        addKeys(layer.positionY, place, &Key::y);
        addKeys(layer.scaleX, scale, &Key::x);
        addKeys(layer.scaleY, scale, &Key::y);
        // Degrees become radians, and the copy's place in the circle is added to each key: turn=90
        // on a copy at 60 degrees gives 150.
        addKeys(layer.rotation, keys("turn", "0"), &Key::x, kPi / 180, turn * kPi / 180);
        addKeys(layer.opacity, keys("opacity", "100"), &Key::x);
        // Without time= the track stays empty rather than getting a key that would hold one frame.
        if (values.contains("time")) addKeys(layer.timeRemap, keys("time", ""), &Key::x);

        for (auto& [name, value] : values) {
            if (name == "color") {
                layer.color = parseColor(value);
            } else if (name == "blend") {
                // 0 marks a word that is none of the three, and the next line refuses it.
                layer.blendMode = value == "light" ? 1 : value == "darken" ? 5 : value == "multiply" ? 6 : 0;
                if (layer.blendMode == 0) fail(line, "no such way to blend: " + value);
            } else if (name == "parent") {
                auto parent = layers_.find(value);
                if (parent == layers_.end()) fail(line, "no such layer yet: " + value);
                // An index in the order of the lines; make() adapts it when it turns the layers
                // round.
                layer.parent = parent->second;
            }
        }
        int from = std::stoi(values.at("from")) + shift;
        // A given end moves with the copy, while the default stays at the animation's end.
        int to = values.contains("to") ? std::stoi(values.at("to")) + shift : numFrames;
        layer.startFrame = static_cast<float>(from);
        if (from > 0) layer.activity.keys.push_back({0, 0});
        // `to` is the first frame without the layer. The extra key just before it keeps the layer
        // shown until then: from=10 to=20 gives 0 at frame 0, 1 at 10 and 19, and 0 at 20.
        for (auto [frame, shown] : {std::pair(from, 1), {to - 1, 1}, {to, 0}})
            layer.activity.keys.push_back({static_cast<uint16_t>(frame), static_cast<uint8_t>(shown)});
    }

    Job& job_;
    std::map<std::string, tTexture> pictures_;
    tImage image_;
    tItem* current_ = nullptr;
    int rate_ = 60;
    std::map<std::string, int> layers_;  // the current animation's, by name
};

}  // namespace

// A new maker for each effect, as its state is not reset after make().
void makeEffect(Job& job) { EffectMaker(job).make(); }
