/*
 * Builds endless movements from short sequences of timed actions. The public functions choose
 * steps and values; two helpers start them, one beside the actions the node already runs, the
 * other after stopping those.
 */
#include "game/app/stage/action_util.h"

#include <cmath>
#include <numbers>

#include "engine/action/actions.h"

namespace CAppActionUtil {

namespace {

IntervalAction* in(float rate, IntervalAction* action) {
    return Ease::create([rate](float t) { return easeIn(t, rate); }, action);
}

IntervalAction* out(float rate, IntervalAction* action) {
    return Ease::create([rate](float t) { return easeOut(t, rate); }, action);
}

void repeat(Node* node, const Sequence::Steps& steps) {
    if (node) node->runAction(RepeatForever::create(Sequence::create(steps)));
}

void repeatOnly(Node* node, const Sequence::Steps& steps) {
    if (node) node->stopAllActions();
    repeat(node, steps);
}

void nudge(Node* node, Vec2 way) {
    // The second step undoes the first, so the node is back at its start after each second and
    // does not drift.
    repeatOnly(node, {in(2, MoveBy::create(0.5f, way)), out(2, MoveBy::create(0.5f, -way))});
}

void blink(Node* node, uint8_t low, uint8_t high) {
    // One round lasts 2.5 seconds, the last half second resting at the high value.
    repeatOnly(node, {FadeTo::create(1, low), FadeTo::create(1, high), Wait::create(0.5f)});
}

}  // namespace

void NewBadgeBlink(Node* node) { blink(node, 100, 255); }

void CardConvBlink(Node* node) { blink(node, 30, 192); }

void BlinkByTint(Node* node, float period, Color3 a, Color3 b) {
    repeat(node, {out(3, TintTo::create(period / 2, a)), in(3, TintTo::create(period / 2, b))});
}

void BlinkByFade(Node* node, float period, uint8_t a, uint8_t b) {
    repeat(node, {out(3, FadeTo::create(period / 2, a)), in(3, FadeTo::create(period / 2, b))});
}

void CursorLRMove(Node* node, bool left) { nudge(node, {left ? -10.0f : 10.0f, 0}); }

void CursorUDMove(Node* node) { nudge(node, {0, 10}); }

void CursorDirMove(Node* node, float angle, float seconds, float distance) {
    // cos and sin take radians: 90 degrees with a distance of 10 give a way of about (0, 10).
    float radians = angle / 180 * std::numbers::pi_v<float>;
    Vec2 way{distance * std::cos(radians), distance * std::sin(radians)};
    repeatOnly(node, {out(2, MoveBy::create(seconds, way)), in(2, MoveBy::create(seconds, -way))});
}

void BalloonScaling(Node* node, float period, float scale) {
    // A period of 2 swells for 0.6 seconds and shrinks for 1.4, ending at scale 1.
    repeatOnly(node, {Ease::create(kSineIn, ScaleTo::create(0.3f * period, scale)),
                      Ease::create(kSineOut, ScaleTo::create(0.7f * period, 1))});
}

}  // namespace CAppActionUtil
