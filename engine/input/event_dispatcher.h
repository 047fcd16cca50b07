// Brings events to the listeners of the running scene. The window, the Android side and tests feed it, in
// phase a of a frame (through Engine::post) or, for made-up touches, at once.
#pragma once

#include <map>
#include <memory>

#include "engine/input/events.h"

class EventDispatcher {
public:
    static EventDispatcher& get();

    // Device pixels, y from the top, as a screen reports them.
    void touchInView(TouchPhase phase, int id, Vec2 place);
    // Design units.
    void touch(TouchPhase phase, int id, Vec2 place);
    void keyReleased(Key key);
    void accelerated(const Acceleration& sample);

    // Off: no began, moved or ended is delivered, and a claimed touch that ends meanwhile is reported as
    // cancelled.
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }
    // 0: any number of fingers; otherwise one at a time.
    void setTouchLimit(int limit) { touchLimit_ = limit; }
    int getTouchLimit() const { return touchLimit_; }

    void setAccelerometerEnabled(bool enabled) { accelerometer_ = enabled; }
    bool isAccelerometerEnabled() const { return accelerometer_; }
    void setAccelerometerInterval(float seconds) { accelerometerInterval_ = seconds; }
    float getAccelerometerInterval() const { return accelerometerInterval_; }

private:
    EventDispatcher();
    ~EventDispatcher();

    struct Running;
    std::unique_ptr<Running> running_;
    bool enabled_ = true;
    int touchLimit_ = 0;
    bool accelerometer_ = false;
    float accelerometerInterval_ = 0.0166667f;
};
