// A picture of which only a share is shown: a dial that runs clockwise from the top, or a bar from the left.
#pragma once

#include "engine/render/sprite.h"

class ProgressTimer : public Sprite {
public:
    enum class Type { Radial = 0, Horizontal = 1 };

    // Takes the picture from the sprite. Null without one.
    static ProgressTimer* create(Sprite* picture);

    void setType(Type type) { type_ = type; }
    // 0 to 100.
    void setPercentage(float percentage) { percentage_ = std::clamp(percentage, 0.0f, 100.0f); }

    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    Vertex at(const Mat4& transform, float x, float y) const;

    Type type_ = Type::Radial;
    float percentage_ = 0;
};
