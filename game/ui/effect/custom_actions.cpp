#include "game/ui/effect/custom_actions.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/widgets.h"
#include "game/app/base/dice.h"
#include "game/app/base/numbers.h"
#include "game/app/base/time/speed.h"
#include "game/app/stage/screen.h"

// --- Shakes ---

bool CCShakeTo::init(float seconds, Vec2 amplitude, float interval) {
    first_ = amplitude;
    interval_ = interval;
    return IntervalAction::init(seconds);
}

void CCShakeTo::start(Node* target) {
    IntervalAction::start(target);
    rest_ = target->getPosition();
    amplitude_ = first_;
    waited_ = interval_;  // the first frame swings
    positive_ = true;
}

void CCShakeTo::update(float t) {
    if (CAppSpeed::IsSpeedZero()) return;
    waited_ += t;
    if (waited_ < interval_) return;
    waited_ = 0;
    getTarget()->setPosition(rest_ + amplitude_ * (std::max(1 - t, 0.0f) * (positive_ ? 1 : -1)));
    positive_ = !positive_;
    if (positive_) SwungBack(amplitude_);
}

void CCShakeRandTo::SwungBack(Vec2& amplitude) {
    float angle = CAppTool::RandArea(0, 2 * kPi), length = amplitude.length();
    amplitude = {direction_ == nDirection::Vertical ? 0 : length * std::cos(angle),
                 direction_ == nDirection::Horizontal ? 0 : length * std::sin(angle)};
}

// --- Shapes ---

bool CCBoundTo::init(float seconds, float frequency, float amplitude) {
    frequency_ = frequency;
    amplitude_ = amplitude;
    return IntervalAction::init(seconds);
}

void CCBoundTo::update(float t) {
    float scale = 1 + amplitude_ * std::max(1 - t, 0.0f) * std::sin(frequency_ * kPi * t);
    getTarget()->setScale(scale, 1 / scale);
}

void CScaleRotateX::update(float t) { getTarget()->setScaleX(std::cos(360 * t)); }

bool CContentSizeTo::init(float seconds, Size size) {
    to_ = size;
    return IntervalAction::init(seconds);
}

void CContentSizeTo::start(Node* target) {
    IntervalAction::start(target);
    from_ = target->getContentSize();
}

void CContentSizeTo::update(float t) {
    getTarget()->setContentSize(
        {from_.width + (to_.width - from_.width) * t, from_.height + (to_.height - from_.height) * t});
}

bool CCSlipTo::init(float seconds, Vec2 offset) {
    offset_ = offset;
    return IntervalAction::init(seconds);
}

void CCSlipTo::start(Node* target) {
    IntervalAction::start(target);
    from_ = target->getPosition();
    slipped_ = false;
}

void CCSlipTo::update(float) {
    if (!std::exchange(slipped_, true)) getTarget()->setPosition(from_ + offset_);
}

// --- Opacity ---

bool CCFadeLoopTo::init(float seconds, uint8_t from, uint8_t to) {
    from_ = from;
    to_ = to;
    return IntervalAction::init(seconds);
}

void CCFadeLoopTo::update(float t) {
    getTarget()->setOpacity(static_cast<uint8_t>(from_ + (to_ - from_) * std::clamp(t, 0.0f, 1.0f)));
}

bool CInheritInfinityOpacity::init(Node* source) {
    source_ = source;
    return source && IntervalAction::init(0);
}

void CInheritInfinityOpacity::update(float) { getTarget()->setOpacity(source_->getOpacity()); }

// --- Numbers ---

bool CCCountUpTo::init(float seconds, int target) {
    number_ = target;
    return IntervalAction::init(seconds);
}

void CCCountUpTo::start(Node* target) {
    IntervalAction::start(target);
    setNumber(0);
}

void CCCountUpTo::update(float t) {
    setNumber(t < 1 ? static_cast<int>(static_cast<double>(t) * number_) : number_);
}

void CCCountUpTo::setNumber(int number) {
    number = std::clamp(number, 0, std::max(number_, 0));
    if (auto* text = dynamic_cast<TextBMFont*>(getTarget())) text->setString(CAppTool::Num2Str(number, true));
}

// --- True time ---

bool CNoPauseAction::init(IntervalAction* inner) {
    inner_ = inner;
    return inner && IntervalAction::init(inner->getDuration());
}

void CNoPauseAction::start(Node* target) {
    IntervalAction::start(target);
    inner_->start(target);
}

void CNoPauseAction::step(float) {
    if (!inner_->isDone()) inner_->step(CAppTool::dtTrue());
}

void CNoPauseAction::stop() {
    inner_->stop();
    IntervalAction::stop();
}
