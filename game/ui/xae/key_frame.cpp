/*
 * Finds the value of a track at a frame. Empty tracks, single keys and frames at or beyond the
 * ends go to AtEdge; for the others Next finds the pair of keys around the frame.
 */
#include <algorithm>

#include "game/ui/xae/image.h"

namespace nsXAE {

template <class Value>
Value tKeyFrame<Value>::AtEdge(float frame) const {
    if (keys.empty()) return 0;
    return frame > 0 ? keys.back().value : keys.front().value;
}

// The key behind the frame; never the first one.
template <class Value>
size_t tKeyFrame<Value>::Next(float frame) const {
    // Needs at least two keys, which IsAtEdge has made sure of.
    auto place = std::partition_point(keys.begin() + 1, keys.end() - 1,
                                      [&](const Key& key) { return frame >= key.frame; });
    return place - keys.begin();
}

template <class Value>
Value tKeyFrame<Value>::Linear(float frame) const {
    if (IsAtEdge(frame)) return AtEdge(frame);
    size_t next = Next(frame);
    const Key &a = keys[next - 1], &b = keys[next];
    // Two keys on one frame would divide by zero.
    if (a.frame == b.frame) return a.value;
    // Keys of 0 at frame 10 and 100 at 20 give 50 at 15, and -50 at 5, which for bytes is held at
    // 0.
    float value = a.value + (b.value - a.value) * (frame - a.frame) / (b.frame - a.frame);
    if constexpr (std::is_integral_v<Value>) value = std::clamp(value, 0.0f, 255.0f);
    return static_cast<Value>(value);
}

template <class Value>
Value tKeyFrame<Value>::Constant(float frame) const {
    return IsAtEdge(frame) ? AtEdge(frame) : keys[Next(frame) - 1].value;
}

// The bodies are visible only here, so each Value in use needs its line.
template struct tKeyFrame<float>;
template struct tKeyFrame<uint8_t>;

}  // namespace nsXAE
