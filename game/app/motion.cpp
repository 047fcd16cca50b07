/*
 * Computes positions for curved moves and fading shakes, and starts endless actions on nodes. The
 * two calculators are prepared by Initialize and asked through Update; placing something there is
 * left to the caller. The action helpers ignore a null node, and all but the two BlinkBy ones
 * first stop what the node is doing.
 */
#include "game/app/motion.h"

#include "engine/action/actions.h"
#include "engine/action/easing.h"
#include "game/app/dice.h"

void CAppEaseCurveMove::Initialize(float seconds, Vec2 from, Vec2 to, float curve, int power) {
    move_.Initialize(seconds, from, to, power);
    from_ = from;
    to_ = to;
    curve_ = curve;
}

Vec2 CAppEaseCurveMove::Update(float time) {
    Vec2 place = move_.Update(time), way = to_ - from_;
    // Without a distance to cover, the division below would be by zero.
    if (way == Vec2()) return place;
    // Measured by the distance covered, not by time, so the bend keeps step with the easing of
    // move_. The cap holds it at 1 if the move overshoots.
    float share = std::min(place.distance(from_) / way.length(), 1.0f);
    // The sine vanishes at both ends and peaks half way, at curve / 2 of the distance: a way of
    // 100 with curve 0.5 is displaced by 25.
    return place + Vec2{way.y, way.x} * (curve_ / 2 * std::sin(kPi * share));
}

void CAppShakeTo::Initialize(float seconds, Vec2 centre, float amplitude) {
    *this = {};
    duration_ = seconds;
    centre_ = centre;
    amplitude_ = {amplitude, 0};
    active_ = true;
}

Vec2 CAppShakeTo::Update(float time) {
    elapsed_ += time;
    if (!active_) return {};
    // A duration of 0 counts as finished at once. After the end calm stays 1, so the answer stays
    // at the centre. With 2 seconds and amplitude 10, the swing after 0.5 seconds is 7.5.
    float calm = duration_ > 0 ? std::clamp(elapsed_ / duration_, 0.0f, 1.0f) : 1;
    Vec2 place = centre_ + amplitude_ * ((1 - calm) * (side_ ? 1 : -1));
    side_ = !side_;
    // A new angle comes only when side_ has just turned true, so a drawn direction serves one
    // swing each way. Only the angle changes; the fading is left to calm.
    if (side_) {
        float angle = CAppTool::RandArea(0, 2 * kPi);
        amplitude_ = Vec2{std::cos(angle), std::sin(angle)} * amplitude_.length();
    }
    return place;
}

namespace CAppActionUtil {
namespace {

void RunForever(Node* node, const Sequence::Steps& steps) {
    node->runAction(RepeatForever::create(Sequence::create(steps)));
}

void RunAlone(Node* node, const Sequence::Steps& steps) {
    // Otherwise a second call would leave two loops working on the same node. Actions started
    // elsewhere end too.
    node->stopAllActions();
    RunForever(node, steps);
}

void Blink(Node* widget, uint8_t low, uint8_t high) {
    if (widget) RunAlone(widget, {FadeTo::create(1, low), FadeTo::create(1, high), Wait::create(0.5f)});
}

void Swing(Node* widget, Vec2 way) {
    if (!widget) return;
    RunAlone(widget,
             {EaseIn::create(2, MoveBy::create(0.5f, way)), EaseOut::create(2, MoveBy::create(0.5f, -way))});
}

}  // namespace

void NewBadgeBlink(Node* widget) { Blink(widget, 100, 255); }
void CardConvBlink(Node* widget) { Blink(widget, 30, 192); }
void CursorLRMove(Node* widget, bool left) { Swing(widget, {left ? -10.0f : 10.0f, 0}); }
void CursorUDMove(Node* widget) { Swing(widget, {0, 10}); }

void CursorDirMove(Node* widget, float degrees, float seconds, float distance) {
    if (!widget) return;
    Vec2 way = Vec2{std::cos(toRadians(degrees)), std::sin(toRadians(degrees))} * distance;
    RunAlone(widget, {EaseOut::create(2, MoveBy::create(seconds, way)),
                      EaseIn::create(2, MoveBy::create(seconds, -way))});
}

void BlinkByTint(Node* node, float period, Color3 a, Color3 b) {
    if (!node) return;
    RunForever(node, {EaseOut::create(3, TintTo::create(period / 2, a)),
                      EaseIn::create(3, TintTo::create(period / 2, b))});
}

void BlinkByFade(Node* node, float period, uint8_t a, uint8_t b) {
    if (!node) return;
    RunForever(node, {EaseOut::create(3, FadeTo::create(period / 2, a)),
                      EaseIn::create(3, FadeTo::create(period / 2, b))});
}

void BalloonScaling(Node* widget, float period, float scale) {
    if (!widget) return;
    // Grows in three tenths of the period and shrinks in the rest: 0.6 and 1.4 seconds for a
    // period of 2. It returns to scale 1, whatever the scale was before.
    RunAlone(widget, {Ease::create(kSineIn, ScaleTo::create(0.3f * period, scale)),
                      Ease::create(kSineOut, ScaleTo::create(0.7f * period, 1))});
}

}  // namespace CAppActionUtil
