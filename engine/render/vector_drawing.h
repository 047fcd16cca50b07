// Plain coloured shapes.
#pragma once

#include <span>
#include <vector>

#include "engine/render/vertex.h"
#include "engine/scene/node.h"

class VectorDrawing : public Node {
public:
    static VectorDrawing* create();

    void clear();
    // The corners in order around a convex shape; the border lies half inside, half outside, and its edges
    // are soft.
    void drawPolygon(std::span<const Vec2> corners, Color4F fill, float borderWidth, Color4F border);

    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    struct Corner {
        Vec2 place;
        Color4F color;
    };
    std::vector<Corner> corners_;
    std::vector<uint16_t> indices_;
    std::vector<Vertex> vertices_;
};
