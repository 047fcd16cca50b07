#include "game/ui/effect/rate.h"

#include <cmath>
#include <numbers>

void CRate::Start(float speed, tMoveType curve, float progress) {
    rate_ = 0;
    progress_ = progress;
    speed_ = speed;
    curve_ = curve;
    running_ = true;
}

float CRate::Progress(float time) {
    if (rate_ >= 1) running_ = false;
    progress_ += time * speed_;
    return rate_ = Bend(progress_);
}

float CRate::Bend(float p) const {
    // Two curves, one for each half of the way.
    auto halves = [p](float (*first)(float), float (*second)(float)) {
        return p <= 0.5f ? first(2 * p) / 2 : second(2 * p - 1) / 2 + 0.5f;
    };
    auto even = [](float x) { return x; };
    switch (curve_) {
        case kAccelerate:
            return AcceleRate(p);
        case kDecelerate:
        case kDecelerateAll:
            return DeceleRate(p);
        case kSlowInTheMiddle:
            return halves(DeceleRate, AcceleRate);
        case kFastInTheMiddle:
            return halves(AcceleRate, DeceleRate);
        case kEvenThenAccelerate:
            return halves(even, AcceleRate);
        case kEvenThenDecelerate:
            return halves(even, DeceleRate);
        case kWave:
            return 0.5f * (1 - std::cos(std::numbers::pi_v<float> * p));
        case kEven:
            break;
    }
    return p;
}
