// What a skeleton file says: bones, what hangs on them, and how they move. Shared by all skeletons made of
// it.
#pragma once

#include <string>
#include <vector>

#include "engine/base/color.h"
#include "engine/skeleton/atlas.h"

// Something that an animation tells at a moment, such as "hit".
struct spEvent {
    std::string name;
    float time = 0;
};

struct BoneData {
    std::string name;
    int parent = -1;  // stands before its children
    Vec2 position;
    float turn = 0;  // degrees, counter-clockwise
    Vec2 scale{1, 1};
};

// A picture on bones. Each corner hangs on one bone or on several by weight, so that a plain picture, a mesh
// and a mesh that bends with its bones are one and the same.
struct Attachment {
    struct Weight {
        int bone;
        Vec2 position;  // in the bone's space
        float weight;
    };
    struct Corner {
        Vec2 texCoord;  // share of the region, y from the top
        std::vector<Weight> weights;
    };
    std::string name;
    RefPtr<AtlasRegion> region;  // may be exchanged; none: nothing is seen
    std::vector<Corner> corners;
    std::vector<uint16_t> triangles;
};

// A place in the drawing order, which shows one of its attachments or none.
struct SlotData {
    std::string name;
    std::vector<Attachment> attachments;
    int first = 0;  // the one shown at rest; -1 none
};

struct Animation {
    enum class Ease { Smooth, Even, Hold };
    struct Key {
        float time;
        Color4F value;  // as many parts as the line needs
        Ease ease;      // on the way to the next key
    };
    // One property of a bone or slot over time. All but `Show` are changes to the pose at rest.
    struct Line {
        enum class Kind { Turn, Move, Scale, Color, Show } kind;
        int target;
        std::vector<Key> keys;  // at least one

        Color4F at(float time) const;
    };
    std::string name;
    float length = 0;
    std::vector<Line> lines;
    std::vector<spEvent> events;  // in order of time
};

class SkeletonData : public Ref {
public:
    // Null when the file cannot be read. Without an atlas nothing is seen, but all moves.
    static SkeletonData* create(const std::string& path, Atlas* atlas, float scale = 1);
    bool init(const std::string& path, Atlas* atlas, float scale);

    const std::vector<BoneData>& getBones() const { return bones_; }
    std::vector<SlotData>& getSlots() { return slots_; }
    // In the order of the file.
    const std::vector<Animation>& getAnimations() const { return animations_; }
    const Animation* findAnimation(std::string_view name) const;
    Atlas* getAtlas() const { return atlas_.get(); }

private:
    friend class SkeletonReader;
    std::vector<BoneData> bones_;
    std::vector<SlotData> slots_;
    std::vector<Animation> animations_;
    RefPtr<Atlas> atlas_;
};
