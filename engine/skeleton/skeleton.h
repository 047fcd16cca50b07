// A skeleton in a pose.
#pragma once

#include <string_view>
#include <vector>

#include "engine/render/vertex.h"
#include "engine/skeleton/skeleton_data.h"

struct Bone {
    const BoneData* data;
    Bone* parent;
    // The pose, in the parent's space.
    Vec2 position, scale;
    float turn;
    // From the bone's space to the skeleton's: x' = a x + b y + worldX, y' = c x + d y + worldY.
    float a, b, c, d, worldX, worldY;
    Vec2 worldScale;

    Vec2 toSkeleton(Vec2 p) const { return {a * p.x + b * p.y + worldX, c * p.x + d * p.y + worldY}; }
};

struct Slot {
    SlotData* data;
    int shown;  // index of the attachment, -1 none
    Color4F color;

    Attachment* getAttachment() const { return shown < 0 ? nullptr : &data->attachments[shown]; }
};

class Skeleton {
public:
    explicit Skeleton(SkeletonData* data);

    SkeletonData& getData() const { return *data_; }
    Bone* findBone(std::string_view name);
    std::vector<Slot>& getSlots() { return slots_; }

    void setBonesToRest();
    void setSlotsToRest();
    // Adds a share of what the animation changes at that moment. Attachments follow only the `leading` one.
    void add(const Animation& animation, float time, float share, bool leading);
    // After the pose has changed.
    void updateWorld();

    Vec2 place(const Attachment::Corner& corner) const;
    // Around all that is seen; empty for nothing.
    Rect getBox() const;

private:
    RefPtr<SkeletonData> data_;
    std::vector<Bone> bones_;  // never grows: bones are pointed at
    std::vector<Slot> slots_;  // in drawing order
};
