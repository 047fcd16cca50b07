// The colour of a vertex that belongs to a node: its own, under the node's displayed colour and opacity.
#pragma once

#include "engine/base/color.h"
#include "engine/scene/node.h"

inline Color4 tinted(const Color4F& color, const Node& node) {
    Color3 light = node.getDisplayedColor();
    float alpha = color.a * node.getDisplayedOpacity() / 255;
    auto part = [&](float own, uint8_t shown) { return static_cast<uint8_t>(own * alpha * shown + 0.5f); };
    return {part(color.r, light.r), part(color.g, light.g), part(color.b, light.b),
            static_cast<uint8_t>(alpha * 255 + 0.5f)};
}
