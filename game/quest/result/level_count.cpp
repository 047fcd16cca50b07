/*
 * Moves gained experience into a level bar frame by frame: Advance takes a share from left_ and
 * opens the next level at zero once the bar is full, while Finish works out the end afresh from
 * the starting values.
 */
#include "game/quest/result/level_count.h"

#include <algorithm>

namespace {
constexpr double kLevelsASecond = 0.6;
}

CLevelCount::CLevelCount(unsigned level, unsigned exp, unsigned gain, unsigned maxLevel, Need need)
    : firstLevel_(level),
      maxLevel_(maxLevel),
      total_(double(exp) + gain),
      need_(std::move(need)),
      level_(level),
      exp_(exp),
      left_(gain) {}

void CLevelCount::Advance(float seconds) {
    if (IsOver()) return;
    double needed = Needed(), step = std::min(needed * seconds * kLevelsASecond, left_);
    if (exp_ + step < needed) {
        exp_ += step;
        left_ -= step;
        return;
    }
    // The step is cut to what the level lacks: at 95 of 100 with a step of 10, 5 are taken and the
    // other 5 stay in left_.
    left_ -= needed - exp_;
    exp_ = 0;
    ++level_;
}

void CLevelCount::Finish() {
    level_ = firstLevel_;
    exp_ = total_;
    left_ = 0;
    while (!IsMax() && exp_ > 0 && exp_ >= Needed()) {
        exp_ -= Needed();
        ++level_;
    }
}

float CLevelCount::Percent() const { return IsMax() || Needed() == 0 ? 100 : exp_ * 100 / Needed(); }
