/*
 * Counts down by the frame times given to Update; Initialize must come first for it to count.
 */
#include "game/app/base/time/timer.h"

void CAppTimer::Initialize(float seconds) {
    remaining_ = total_ = seconds;
    enabled_ = true;
}

void CAppTimer::Reset() {
    remaining_ = 0;
    enabled_ = false;
}

bool CAppTimer::Update(float time) {
    if (!enabled_) return true;
    remaining_ -= time;
    // At exactly 0 this is still true, though IsTime is already false.
    return remaining_ >= 0;
}

float CAppTimer::Rate() const {
    if (!enabled_ || total_ <= 0) return 1;
    return 1 - std::clamp(remaining_ / total_, 0.0f, 1.0f);
}

int CAppTimer::LimitSec(bool roundUp) const {
    if (remaining_ <= 0) return 0;
    // Rounds up from a hundredth on: 2.5 gives 349 * 0.01 and so 3.
    return static_cast<int>(roundUp ? (remaining_ * 100 + 99) * 0.01f : remaining_);
}

int CAppTimer::LimitMilliSec() const {
    return remaining_ <= 0 ? 0 : static_cast<int>(remaining_ * 1000) % 1000;
}
