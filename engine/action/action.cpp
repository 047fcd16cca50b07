/*
 * Turns seconds into progress: start clears the clock, each step adds to it and hands update a t
 * held between 0 and 1.
 */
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
    bool over = elapsed_ + kHair >= getDuration();
    update(over ? 1 : std::max(0.0f, static_cast<float>(elapsed_ / getDuration())));
}
