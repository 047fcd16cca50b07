/*
 * Draws a ribbon that follows the given places and fades after the last one. Begin clears and
 * shows it, Move leads the tip and notes the latest step, and after End each update carries the
 * tip on by a shrinking part of that step.
 */
#include "game/ui/touch/motion_streak_ex.h"

#include <cmath>

CMotionStreakEx* CMotionStreakEx::create(float fade, float segment, float stroke, Color3 color,
                                         const std::string& path) {
    auto* streak = makeRef<CMotionStreakEx>(fade, segment, stroke, color, path);
    if (streak) streak->ScheduleUpdate(false);
    return streak;
}

void CMotionStreakEx::ScheduleUpdate(bool on) {
    on ? scheduleUpdate() : unscheduleUpdate();
    setVisible(on);
}

void CMotionStreakEx::Begin(Vec2 place) {
    Reset();
    state_ = nState::Drawing;
    ScheduleUpdate(true);
    // Set before Move, so the first step is zero and not a jump from the old place.
    head_ = place;
    Move(place);
}

void CMotionStreakEx::Move(Vec2 place) {
    step_ = place - head_;
    head_ = place;
    setPosition(place);
}

void CMotionStreakEx::End(std::function<void()> function) {
    ending_ = 0;
    state_ = nState::Ending;
    end_ = std::move(function);
}

void CMotionStreakEx::Reset() {
    reset();
    ScheduleUpdate(false);
    state_ = nState::Idle;
    ending_ = 0;
    head_ = step_ = {};
    end_ = nullptr;
}

void CMotionStreakEx::update(float time) {
    if (state_ == nState::Ending) {
        ending_ += time;
        // With a glide of 0.15 seconds the tip still takes 82% of the step at 0.075 and none from
        // 0.15 on.
        float speed = 1 - std::pow(ending_ / glide_, 2.5f);
        if (speed > 0) {
            head_ += step_ * speed;
            setPosition(head_);
        }
        if (getPointCount() < 2) {
            // Before the function, which may begin anew.
            auto function = std::move(end_);
            Reset();
            if (function) function();
        }
    }
    MotionStreak::update(time);
}
