#include "engine/action/action.h"

#include <algorithm>

bool IntervalAction::init(float duration) {
    setDuration(std::max(0.0f, duration));
    return true;
}

void IntervalAction::start(Node* target) {
    FiniteTimeAction::start(target);
    elapsed_ = 0;
    started_ = false;
}

void IntervalAction::step(float time) {
    started_ = true;
    elapsed_ += time;
    update(getDuration() > 0 ? std::clamp(elapsed_ / getDuration(), 0.0f, 1.0f) : 1.0f);
}
