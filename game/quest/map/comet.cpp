/*
 * Flies one effect along a path that is asked for anew each time. Play creates the effect and
 * starts the first flight, and update starts the next one as soon as the tagged action is gone.
 * The move parameters should be set before Play, since functions that are not set count as zero.
 */
#include "game/quest/map/comet.h"

#include "engine/action/actions.h"
#include "game/ui/xae/xae.h"

namespace {
constexpr int kFlight = 1;  // the action's tag
}

void CComet::Play(const std::string& name) {
    if (effect_) effect_->removeFromParent();
    auto* effect = CAppXae::create(name);
    effect_ = effect;
    addChild(effect);
    Start();
    effect->Play(0, true);
    scheduleUpdate();
}

void CComet::Start() {
    if (!effect_) return;
    Vec2 start = param_.start ? param_.start() : Vec2();
    Vec2 end = param_.end ? param_.end(start.y) : Vec2();
    float duration = param_.duration ? param_.duration() : 0, delay = param_.delay ? param_.delay() : 0;
    effect_->setPosition(start);
    // The picture points left when unrotated: a flight straight to the left gives -90 + 90 = 0
    // degrees.
    effect_->setRotation((std::atan2(end.x - start.x, end.y - start.y) + kPi / 2) * 180 / kPi);
    // The wait runs beside the flight and doesn't hold it back. With duration 2 and delay 3 the
    // comet arrives after 2 seconds and the next flight starts after 3; with delay 1 it starts
    // after 2.
    auto* flight = Spawn::create({Wait::create(delay), EaseOut::create(2, MoveTo::create(duration, end)),
                                  Ease::create(kSineOut, FadeTo::create(duration, param_.opacity))});
    flight->setTag(kFlight);
    effect_->runAction(flight);
}

// A finished action is removed from its node, so a missing tag means that the flight is over.
bool CComet::IsNeedRePlay() const { return effect_ && !effect_->getActionByTag(kFlight); }

void CComet::update(float time) {
    if (!IsNeedRePlay()) return;
    // The last flight has faded the effect, so it is made opaque again first.
    effect_->setOpacity(255);
    Start();
}
