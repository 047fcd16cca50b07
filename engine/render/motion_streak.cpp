/*
 * Remembers where the node has been and draws a strip of quads through these places. Each update
 * ages the points, drops those as old as the fade time and adds the present position if it is far
 * enough from the last one. Drawing needs at least two points and makes two vertices for each.
 */
#include "engine/render/motion_streak.h"

#include "engine/render/renderer.h"
#include "engine/render/tint.h"

namespace {
constexpr size_t kMostPoints = 500;  // while time stands still none is forgotten
}

MotionStreak* MotionStreak::create(float fade, float segment, float stroke, Color3 color,
                                   const std::string& path) {
    return makeRef<MotionStreak>(fade, segment, stroke, color, path);
}

bool MotionStreak::init(float fade, float segment, float stroke, Color3 color, const std::string& path) {
    fade_ = fade;
    segment_ = segment;
    stroke_ = stroke;
    texture_ = TextureCache::get().load(path);
    if (!Node::init() || !texture_) return false;
    setColor(color);
    scheduleUpdate();
    return true;
}

void MotionStreak::update(float time) {
    for (Point& point : points_) point.age += time;
    std::erase_if(points_, [this](const Point& point) { return point.age >= fade_; });
    Vec2 head = getPosition();
    // The lower bound keeps a resting node from adding points when the segment is 0.
    if (!points_.empty() && points_.back().place.distance(head) < std::max(segment_, 0.001f)) return;
    if (points_.size() == kMostPoints) points_.erase(points_.begin());
    points_.push_back({head, 0});
}

void MotionStreak::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    if (points_.size() < 2) return;
    // The points are in the parent's space, so the node's own transform is taken off again.
    Mat4 parent = transform * getTransform().inverted();
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;
    for (size_t i = 0; i < points_.size(); ++i) {
        // The first and last point have one neighbour and stand in for the other themselves.
        Vec2 before = points_[i ? i - 1 : 0].place,
             after = points_[std::min(i + 1, points_.size() - 1)].place;
        Vec2 along = (after - before).normalized();
        Vec2 side = Vec2{-along.y, along.x} * (stroke_ / 2);
        Color4 color = tinted({1, 1, 1, 1 - points_[i].age / fade_}, *this);
        float u = static_cast<float>(i) / (points_.size() - 1);
        vertices.push_back({parent.apply(points_[i].place + side), color, {u, 0}});
        vertices.push_back({parent.apply(points_[i].place - side), color, {u, 1}});
        if (i == 0) continue;
        auto last = static_cast<uint16_t>(vertices.size() - 1);
        // Two triangles between this pair and the one before: with last = 3 they are 0, 1, 2 and
        // 2, 1, 3.
        for (int back : {3, 2, 1, 1, 2, 0}) indices.push_back(last - back);
    }
    renderer->drawTriangles(getGlobalZOrder(), {texture_.get(), getProgramState(), {}}, vertices, indices);
}
