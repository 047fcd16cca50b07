// What drawables give to the renderer.
#pragma once

#include "engine/base/color.h"
#include "engine/base/math.h"

// OpenGL values: 1 is GL_ONE, 770 GL_SRC_ALPHA, 0 GL_ZERO.
struct BlendFunc {
    int source = 1, destination = 771;
    bool operator==(const BlendFunc&) const = default;

    static const BlendFunc kNormal, kAdditive, kNotPremultiplied;
};

inline constexpr BlendFunc BlendFunc::kNormal{1, 771};
inline constexpr BlendFunc BlendFunc::kAdditive{770, 1};
inline constexpr BlendFunc BlendFunc::kNotPremultiplied{770, 771};

struct Vertex {
    Vec2 position;
    Color4 color;  // premultiplied
    Vec2 texCoord;
    bool operator==(const Vertex&) const = default;
};
