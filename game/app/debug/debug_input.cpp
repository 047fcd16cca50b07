/*
 * Holds two tools for testing on a phone: a layer that remembers the last strong movement, shown
 * in a scene named "acceleration", and a clock that starts over every tenth of a second.
 */
#include "game/app/debug/debug_input.h"

#include <cmath>

#include "game/app/debug/debug_menu.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_factory.h"

void AccelerationLayer::onAcceleration(Acceleration* sample, Event*) {
    constexpr double kSecond = 1e9;
    // Timestamps count nanoseconds. Both the wait and the comparison start from the last sample
    // kept, so slow movement adds up.
    if (sample->timestamp - last_.timestamp < kSecond) return;
    auto moved = [](double a, double b) { return std::abs(a - b) > 1; };
    if (moved(sample->x, last_.x) || moved(sample->y, last_.y) || moved(sample->z, last_.z)) last_ = *sample;
}

void CDebugRandomTouch::update(float time) {
    if (CDebugMenuManager::IsShow()) return;
    timer_ += time;
    // Subtracting keeps the surplus: 0.12 goes on from 0.02.
    if (timer_ >= 0.1f) timer_ -= 0.1f;
}

namespace {

class CAcceleration : public CSceneBase {
public:
    bool Initialize(Ref*) override {
        addChild(AccelerationLayer::create());
        return true;
    }
    // The home stays in reach below it, and a profile opened there leaves behind a fade.
    void ReInitialize(Ref*) override { gFadeIn(); }
};

const CSceneFactoryMethod kScene("acceleration", ISceneFactoryMethod<CAcceleration>);

}  // namespace
