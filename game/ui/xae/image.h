// An effect animation as its file holds it: pictures, and compositions of layers that move over the frames.
// Nothing here changes while it plays; any number of players share one.
//
// content/README.md says how such a file is made from a text.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/base/color.h"

namespace nsXAE {

// A value over the frames of a composition.
template <class Value>
struct tKeyFrame {
    struct Key {
        uint16_t frame;
        Value value;
    };
    std::vector<Key> keys;  // ascending

    bool empty() const { return keys.empty(); }
    // Along the line between two keys; before the first key that line goes on.
    Value Linear(float frame) const;
    // The last key's value until the next one comes.
    Value Constant(float frame) const;

private:
    bool IsAtEdge(float frame) const { return keys.size() < 2 || !(frame > 0) || frame >= keys.back().frame; }
    Value AtEdge(float frame) const;
    size_t Next(float frame) const;
};

// A named frame, of a composition (a label) or of a layer.
struct tMarker {
    std::string comment;
    uint32_t frame = 0;
};

struct tTexture {
    std::string name;
    bool isPicture = false;  // others only tell the size of a plain colour
    uint16_t width = 0, height = 0;
    float left = 0, top = 0, right = 1, bottom = 1;  // shares of the texture, from its upper left corner

    bool operator==(const tTexture&) const = default;
};

struct tItem;

struct tLayer {
    const tItem* source = nullptr;
    int parent = -1;  // place among the composition's layers
    bool isUpdated = false, isDrawn = false;
    bool updatesWhileInactive = false;
    float startFrame = 0;
    std::vector<tMarker> markers;
    tKeyFrame<uint8_t> activity, opacity;  // opacity in percent
    tKeyFrame<float> anchorX, anchorY, positionX, positionY, scaleX, scaleY;
    tKeyFrame<float> rotation;   // clockwise, in radians
    tKeyFrame<float> timeRemap;  // the source's frame to show, in place of the running one
    Color3 color;
    int blendMode = 0;
};

struct tItem {
    enum Kind : uint32_t { kNothing = 0, kComposition = 1, kPictures = 2, kSolid = 3 };

    std::string name;
    Kind kind = kNothing;

    std::vector<uint16_t> textures;  // the frames of a picture, or the one that tells a solid's size
    Color3 color;                    // of a solid

    // Of a composition
    std::vector<tMarker> labels;
    std::vector<tLayer> layers;  // the topmost first
    uint16_t firstFrame = 0;     // labels count from here
    uint16_t numFrames = 0;
    uint16_t width = 0, height = 0;
    uint16_t frameRate = 60;
};

struct tImage {
    std::vector<tTexture> textures;
    std::vector<tItem> items;
    std::vector<uint16_t> roots;  // items that can be played, by index

    // Null for what is no such file, or a broken one.
    static std::shared_ptr<const tImage> Read(std::span<const unsigned char> file);
    // Without pictures or compositions, for those whose file is missing.
    static std::shared_ptr<const tImage> Empty();

    // -1 for none of that name.
    int TextureIndex(const std::string& name) const;
    int ItemIndex(const std::string& name) const;
};

}  // namespace nsXAE
