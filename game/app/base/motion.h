// Values that glide while their owner adds the time. Movements of nodes are actions (action_util.h).
#pragma once

#include <algorithm>
#include <cmath>

#include "engine/base/math.h"

// From a start to an end in so many seconds:
//
//     height_.Initialize(0.3f, 0, 100, 4);
//     ... setPositionY(height_.Update(CAppTool::dt()));
//
// `Curve` bends the progress. One that was never started stays zero.
template <class Value, class Curve>
class TAppMove {
public:
    void Initialize(float seconds, Value from, Value to, Curve curve = {}) {
        *this = {};
        duration_ = seconds;
        from_ = from;
        to_ = to;
        curve_ = curve;
        active_ = true;
    }
    Value Update(float time) { return UpdateDirect(elapsed_ + time); }
    Value UpdateDirect(float elapsed) {
        elapsed_ = elapsed;
        return active_ ? from_ + (to_ - from_) * curve_(Rate()) : Value{};
    }
    Value Finish() const { return to_; }
    void Reset() { elapsed_ = 0; }
    bool IsOver() const { return elapsed_ > duration_; }
    bool IsEnable() const { return elapsed_ <= duration_; }

private:
    float Rate() const { return duration_ > 0 ? std::min(elapsed_ / duration_, 1.0f) : 1; }

    Value from_{}, to_{};
    Curve curve_;
    float elapsed_ = 0, duration_ = 0;
    bool active_ = false;
};

struct tAppLine {
    float operator()(float t) const { return t; }
};
// Quick at first, then slower. Odd powers run past the end and come to rest there twice as far.
struct tAppEase {
    int power = 4;
    tAppEase(int power = 4) : power(power) {}
    float operator()(float t) const { return 1 - std::pow(t - 1, power); }
};
// There and back again.
struct tAppEaseSin : tAppEase {
    using tAppEase::tAppEase;
    float operator()(float t) const {
        return std::clamp(std::sin(kPi * tAppEase::operator()(t)), 0.0f, 1.0f);
    }
};

using CAppLineMove = TAppMove<Vec2, tAppLine>;
using CAppLineMove1 = TAppMove<float, tAppLine>;
using CAppEaseMove = TAppMove<Vec2, tAppEase>;
using CAppEaseMove1 = TAppMove<float, tAppEase>;
using CAppEaseSinMove1 = TAppMove<float, tAppEaseSin>;

// On a bow to its side; 1 bulges by half the way.
class CAppEaseCurveMove {
public:
    void Initialize(float seconds, Vec2 from, Vec2 to, float curve, int power);
    Vec2 Update(float time);

private:
    CAppEaseMove move_;
    Vec2 from_, to_;
    float curve_ = 0;
};

// With a speed, but never longer than the maximum; true when that was no limit.
class CAppMoveTo1 : public CAppLineMove1 {
public:
    bool Initialize(float speed, float from, float to, float longest) {
        float seconds = std::abs(to - from) / speed;
        CAppLineMove1::Initialize(std::min(seconds, longest), from, to);
        return seconds <= longest;
    }
};

// Swings from side to side about a point, in new directions, until it has calmed down.
class CAppShakeTo {
public:
    void Initialize(float seconds, Vec2 centre, float amplitude);
    Vec2 Update(float time);
    bool IsOver() const { return elapsed_ > duration_; }

private:
    Vec2 centre_, amplitude_;
    float elapsed_ = 0, duration_ = 60;
    bool active_ = false, side_ = false;
};
