#include "game/ui/effect/arc_strip.h"

#include <cmath>
#include <numbers>

#include "engine/render/renderer.h"
#include "engine/scene/engine.h"

namespace {

Vec2 directionOf(float angle) { return {std::cos(angle), std::sin(angle)}; }

// Which way the arc swings out; the way from left to right swings upwards.
Vec2 bulge(Vec2 start, Vec2 end) {
    constexpr float kHalfTurn = std::numbers::pi_v<float>;
    float angle = std::atan2(end.x - start.x, end.y - start.y) + kHalfTurn / 2;
    if (angle == kHalfTurn) return {0, 1};
    return directionOf(angle) * (std::abs(angle) > kHalfTurn ? -1.0f : 1.0f);
}

}  // namespace

bool CTextureLay::init(Vec2 start, Vec2 end, unsigned segments, const std::string& texture) {
    texture_ = segments > 3 ? TextureCache::get().load(texture) : nullptr;
    if (!texture_) return false;
    Size window = Engine::get().getWindowSize();
    Vec2 centre{window.width / 2, window.height / 2};
    Vec2 middle = (start + end) * 0.5f, control = middle + bulge(start, end) * (start.distance(end) / 2);
    float height = texture_->getContentSize().height;
    for (unsigned i = 0; i <= segments; ++i) {
        float t = static_cast<float>(i) / segments, rest = 1 - t;
        Vec2 place = start * (rest * rest) + control * (2 * rest * t) + end * (t * t);
        Vec2 outwards = (place - middle).normalized();
        for (float side : {0.5f, 1.5f})
            band_.push_back(
                {place - centre + outwards * (height * side), Color4(255, 255, 255, 255), {t, side - 0.5f}});
    }
    scheduleUpdate();
    return Node::init();
}

void CTextureLay::Terminate() {
    band_.clear();
    if (texture_) TextureCache::get().remove(texture_.get());
    texture_ = nullptr;
}

void CTextureLay::update(float) {
    constexpr size_t kPointsAFrame = 6;
    shown_ = std::min(shown_ + kPointsAFrame, band_.size() / 2);
}

void CTextureLay::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    if (!texture_ || shown_ < 2) return;
    std::vector<Vertex> vertices(band_.begin(), band_.begin() + shown_ * 2);
    for (Vertex& vertex : vertices) vertex.position = transform.apply(vertex.position);
    std::vector<uint16_t> indices;
    for (uint16_t i = 2; i < vertices.size(); ++i)
        indices.insert(indices.end(), {static_cast<uint16_t>(i - 2), static_cast<uint16_t>(i - 1), i});
    renderer->drawTriangles(getGlobalZOrder(), {texture_.get(), getProgramState(), BlendFunc::kNormal},
                            vertices, indices);
}
