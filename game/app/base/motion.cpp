/*
 * Bends an eased move into a bow and shakes a point about a centre, both driven by the time their
 * owner passes in.
 */
#include "game/app/base/motion.h"

#include "game/app/base/dice.h"

void CAppEaseCurveMove::Initialize(float seconds, Vec2 from, Vec2 to, float curve, int power) {
    move_.Initialize(seconds, from, to, power);
    from_ = from;
    to_ = to;
    curve_ = curve;
}

Vec2 CAppEaseCurveMove::Update(float time) {
    Vec2 place = move_.Update(time), way = to_ - from_;
    if (way == Vec2()) return place;
    // Odd powers glide past the end; without the cap the sine would turn negative there.
    float share = std::min(place.distance(from_) / way.length(), 1.0f);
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
    // Runs on even when nothing was started, so IsOver turns true after the default 60.
    elapsed_ += time;
    if (!active_) return {};
    float calm = duration_ > 0 ? std::clamp(elapsed_ / duration_, 0.0f, 1.0f) : 1;
    // The side changes with each call, not with time. Amplitude 10 over 2 seconds, in steps of
    // 0.5, gives swings of 7.5, 5, 2.5 and 0.
    Vec2 place = centre_ + amplitude_ * ((1 - calm) * (side_ ? 1 : -1));
    side_ = !side_;
    if (side_) {
        float angle = CAppTool::RandArea(0, 2 * kPi);
        amplitude_ = Vec2{std::cos(angle), std::sin(angle)} * amplitude_.length();
    }
    return place;
}
