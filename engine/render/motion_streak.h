// A ribbon that the node draws behind itself while it moves. It lies in the parent's space.
#pragma once

#include <string>
#include <vector>

#include "engine/render/texture.h"
#include "engine/render/vertex.h"
#include "engine/scene/node.h"

class MotionStreak : public Node {
public:
    // `fade`: seconds until a place is forgotten; `segment`: the least step between two places. Null when the
    // picture is missing.
    static MotionStreak* create(float fade, float segment, float stroke, Color3 color,
                                const std::string& path);
    bool init(float fade, float segment, float stroke, Color3 color, const std::string& path);
    using Node::init;

    void reset() { points_.clear(); }
    size_t getPointCount() const { return points_.size(); }

    void update(float time) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    struct Point {
        Vec2 place;
        float age;
    };
    std::vector<Point> points_;  // the oldest first
    RefPtr<Texture2D> texture_;
    float fade_ = 0, segment_ = 0, stroke_ = 0;
};
