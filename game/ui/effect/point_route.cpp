#include "game/ui/effect/point_route.h"

#include <cmath>
#include <numbers>

#include "engine/scene/engine.h"
#include "game/app/base/dice.h"

Vec2 gBezier(Vec2 p0, Vec2 p1, Vec2 p2, Vec2 p3, float t) {
    float rest = 1 - t;
    return p0 * (rest * rest * rest) + p1 * (3 * rest * rest * t) + p2 * (3 * rest * t * t) +
           p3 * (t * t * t);
}

// --- One node ---

void CPointRouteNode::Start(bool removeWhenDone) {
    removesItself_ = removeWhenDone;
    state_ = eState::Moving;
    time_ = 0;
    scheduleUpdate();
}

void CPointRouteNode::update(float time) {
    if (state_ == eState::Finished && removesItself_) return removeFromParent();
    if (state_ != eState::Moving) return;
    time_ += time;
    if (current_ < moves_.size()) {
        if (moves_[current_].duration > 0) Place(moves_[current_]);
        if (moves_[current_].duration > time_) return;
        ++current_;
        time_ = 0;
    }
    if (current_ >= moves_.size()) state_ = eState::Finished;
}

void CPointRouteNode::Place(const tMoveParam& move) {
    float t = std::min(time_ / move.duration, 1.0f);
    if (move.easing == tMoveParam::kAccelerate) t = t * t * t;
    if (move.easing == tMoveParam::kDecelerate) t = 1 - std::pow(1 - t, 3.0f);
    if (move.easing == tMoveParam::kBoth) t = 0.5f * (1 - std::cos(std::numbers::pi_v<float> * t));
    Vec2 control1 = move.control1, control2 = move.control2;
    switch (move.kind) {
        case tMoveParam::kLine:
            return setPosition(move.start + (move.end - move.start) * t);
        case tMoveParam::kQuadraticCurve:  // as a cubic one
            control2 = move.end + (control1 - move.end) * (2 / 3.0f);
            control1 = move.start + (control1 - move.start) * (2 / 3.0f);
            [[fallthrough]];
        case tMoveParam::kCubicCurve:
            return setPosition(gBezier(move.start, control1, control2, move.end, t));
    }
}

// --- Many of them ---

void CPointRouteLayer::AddPoint(Size size, unsigned rows, unsigned columns) {
    for (unsigned row = 0; row < rows; ++row) {
        for (unsigned column = 0; column < columns; ++column)
            points_.push_back(
                {size.width * column / columns - size.width / 2, size.height * row / rows - size.height / 2});
    }
}

void CPointRouteLayer::AddMoveNode(CPointRouteNode* node, const tParam& param) {
    if (!node || node->getParent() || points_.empty()) return;
    addChild(node);
    auto anyPoint = [this] { return points_[CAppTool::RandAreaI(0, static_cast<int>(points_.size()) - 1)]; };
    Vec2 place = node->getPosition();
    for (int i = 0; i < param.moves; ++i) {
        Vec2 end = anyPoint();
        if (i == param.moves - 1) {
            if (end == Vec2{}) end = {0, 1};
            end = end.normalized() * Engine::get().getWindowSize().height;
        }
        float duration = CAppTool::RandArea(param.shortest, param.longest);
        node->AddMoveParam({CPointRouteNode::tMoveParam::kCubicCurve, place, end, anyPoint(), anyPoint(),
                            duration, CPointRouteNode::tMoveParam::kBoth});
        place = end;
    }
    node->Start(true);
}
