/*
 * Finds animations by name and computes the value of an animated property between its keys.
 */
#include "engine/skeleton/skeleton_data.h"

SkeletonData* SkeletonData::create(const std::string& path, Atlas* atlas, float scale) {
    return makeRef<SkeletonData>(path, atlas, scale);
}

const Animation* SkeletonData::findAnimation(std::string_view name) const {
    for (const Animation& animation : animations_)
        if (animation.name == name) return &animation;
    return nullptr;
}

Color4F Animation::Line::at(float time) const {
    // Finds the first key later than the time, so keys must be sorted. Before the first key its
    // value holds, after the last key that one's.
    auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                 [](float moment, const Key& key) { return moment < key.time; });
    if (next == keys.begin()) return keys.front().value;
    const Key& from = next[-1];
    if (next == keys.end() || from.ease == Ease::Hold) return from.value;
    float t = (time - from.time) / (next->time - from.time);
    // Slow at both ends: t = 0.25 becomes 0.0625 * 2.5 = 0.156, while 0.5 stays 0.5.
    if (from.ease == Ease::Smooth) t *= t * (3 - 2 * t);
    auto part = [t](float a, float b) { return a + (b - a) * t; };
    const Color4F &a = from.value, &b = next->value;
    return {part(a.r, b.r), part(a.g, b.g), part(a.b, b.b), part(a.a, b.a)};
}
