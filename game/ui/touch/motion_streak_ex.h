// A ribbon behind a finger. When the finger lifts, its tip glides on and slows down until the ribbon is gone.
#pragma once

#include <functional>

#include "engine/render/motion_streak.h"

class CMotionStreakEx : public MotionStreak {
public:
    // Null when the picture is missing.
    static CMotionStreakEx* create(float fade, float segment, float stroke, Color3 color,
                                   const std::string& path);

    void Begin(Vec2 place);
    void Move(Vec2 place);
    // The function runs when nothing is left of it.
    void End(std::function<void()> function = nullptr);
    void Reset();
    // Seconds for which the tip glides on.
    void setFadeTimer(float seconds) { glide_ = seconds; }
    // Hidden while it isn't updated.
    void ScheduleUpdate(bool on);

    void update(float time) override;

private:
    enum class nState { Idle, Drawing, Ending } state_ = nState::Idle;
    Vec2 head_, step_;
    float glide_ = 0.15f, ending_ = 0;
    std::function<void()> end_;
};
