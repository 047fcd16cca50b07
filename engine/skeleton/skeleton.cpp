/*
 * Holds the pose of one skeleton and turns it into places in the skeleton's space. A pose is built
 * in a fixed order: set bones and slots to rest, add each animation's share, then call
 * updateWorld. Corners and the box are computed from the matrices of the last updateWorld, so they
 * lag behind the pose until it runs.
 */
#include "engine/skeleton/skeleton.h"

Skeleton::Skeleton(SkeletonData* data) : data_(data) {
    // Reserved in full, since a reallocation would leave the parent pointers dangling. Parents
    // stand before their children, so the bone pointed at already exists.
    bones_.reserve(data->getBones().size());
    for (const BoneData& bone : data->getBones())
        bones_.push_back({&bone, bone.parent < 0 ? nullptr : &bones_[bone.parent]});
    for (SlotData& slot : data->getSlots()) slots_.push_back({&slot});
    setBonesToRest();
    setSlotsToRest();
    updateWorld();
}

Bone* Skeleton::findBone(std::string_view name) {
    for (Bone& bone : bones_)
        if (bone.data->name == name) return &bone;
    return nullptr;
}

void Skeleton::setBonesToRest() {
    for (Bone& bone : bones_) {
        bone.position = bone.data->position;
        bone.scale = bone.data->scale;
        bone.turn = bone.data->turn;
    }
}

void Skeleton::setSlotsToRest() {
    for (Slot& slot : slots_) {
        slot.shown = slot.data->first;
        slot.color = {};
    }
}

void Skeleton::add(const Animation& animation, float time, float share, bool leading) {
    // Fades a multiplier towards 1, which changes nothing: a scale of 2 at share 0.25 gives 1.25,
    // at share 0 it gives 1.
    auto factor = [share](float value) { return 1 + (value - 1) * share; };
    for (const Animation::Line& line : animation.lines) {
        Color4F value = line.at(time);
        switch (line.kind) {
            case Animation::Line::Kind::Turn:
                // Turns and moves are summed while scales and colours are multiplied, so several
                // animations can be added one after another onto the same rest pose.
                bones_[line.target].turn += value.r * share;
                break;
            case Animation::Line::Kind::Move:
                bones_[line.target].position += Vec2{value.r, value.g} * share;
                break;
            case Animation::Line::Kind::Scale:
                bones_[line.target].scale.x *= factor(value.r);
                bones_[line.target].scale.y *= factor(value.g);
                break;
            case Animation::Line::Kind::Color: {
                Color4F& color = slots_[line.target].color;
                color = {color.r * factor(value.r), color.g * factor(value.g), color.b * factor(value.b),
                         color.a * factor(value.a)};
                break;
            }
            case Animation::Line::Kind::Show:
                if (leading) slots_[line.target].shown = static_cast<int>(value.r);
                break;
        }
    }
}

void Skeleton::updateWorld() {
    // One pass is enough because a parent comes before its children and its matrix is already new.
    for (Bone& bone : bones_) {
        float angle = toRadians(bone.turn), cosine = std::cos(angle), sine = std::sin(angle);
        // Scale first, then rotation: a turn of 90 degrees with scale (2, 1) gives a = 0, b = -1,
        // c = 2, d = 0, so the point (1, 0) lands on (0, 2).
        float a = cosine * bone.scale.x, b = -sine * bone.scale.y;
        float c = sine * bone.scale.x, d = cosine * bone.scale.y;
        const Bone* up = bone.parent;
        Vec2 origin = up ? up->toSkeleton(bone.position) : bone.position;
        bone.worldX = origin.x;
        bone.worldY = origin.y;
        bone.worldScale = bone.scale;
        if (up) {
            // The plain product of scales up the chain, with no regard to rotation.
            bone.worldScale = {up->worldScale.x * bone.scale.x, up->worldScale.y * bone.scale.y};
            bone.a = up->a * a + up->b * c;
            bone.b = up->a * b + up->b * d;
            bone.c = up->c * a + up->d * c;
            bone.d = up->c * b + up->d * d;
        } else {
            bone.a = a, bone.b = b, bone.c = c, bone.d = d;
        }
    }
}

// The weights are used as they are, so they have to sum to 1 for a corner to follow its bones
// exactly.
Vec2 Skeleton::place(const Attachment::Corner& corner) const {
    Vec2 result;
    for (const Attachment::Weight& weight : corner.weights)
        result += bones_[weight.bone].toSkeleton(weight.position) * weight.weight;
    return result;
}

Rect Skeleton::getBox() const {
    Vec2 low, high;
    bool any = false;
    for (const Slot& slot : slots_) {
        const Attachment* shown = slot.getAttachment();
        if (!shown) continue;
        for (const Attachment::Corner& corner : shown->corners) {
            Vec2 p = place(corner);
            // The first corner sets both ends; otherwise the starting values would be drawn into
            // the box.
            low = any ? Vec2{std::min(low.x, p.x), std::min(low.y, p.y)} : p;
            high = any ? Vec2{std::max(high.x, p.x), std::max(high.y, p.y)} : p;
            any = true;
        }
    }
    return {low, Size{high.x - low.x, high.y - low.y}};
}
