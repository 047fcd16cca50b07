// Colours of vertices, premultiplied, as a node displays them now.
#pragma once

#include "engine/base/color.h"
#include "engine/scene/node.h"

// Of a node's picture. A node whose opacity doesn't modify its colour keeps it bright while it fades.
inline Color4 getVertexColor(const Node& node) {
    Color3 color = node.getDisplayedColor();
    int opacity = node.getDisplayedOpacity();
    if (opacity < 255 && node.isOpacityModifyRGB()) {
        auto dimmed = [&](int part) { return static_cast<uint8_t>((part * opacity + 127) / 255); };
        color = {dimmed(color.r), dimmed(color.g), dimmed(color.b)};
    }
    return {color.r, color.g, color.b, static_cast<uint8_t>(opacity)};
}

// Of a part with a colour of its own.
inline Color4 tinted(const Color4F& color, const Node& node) {
    Color3 light = node.getDisplayedColor();
    float alpha = color.a * node.getDisplayedOpacity() / 255;
    auto part = [&](float own, uint8_t shown) { return static_cast<uint8_t>(own * alpha * shown + 0.5f); };
    return {part(color.r, light.r), part(color.g, light.g), part(color.b, light.b),
            static_cast<uint8_t>(alpha * 255 + 0.5f)};
}
