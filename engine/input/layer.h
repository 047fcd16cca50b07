// A node as large as the window that hears touches and the accelerometer through functions of its own.
#pragma once

#include "engine/input/events.h"
#include "engine/scene/node.h"

class Layer : public Node {
public:
    enum class TouchMode { AllAtOnce, OneByOne };

    static Layer* create();
    bool init() override;

    void setTouchEnabled(bool enabled);
    bool isTouchEnabled() const { return static_cast<bool>(touches_); }
    void setTouchMode(TouchMode mode);
    // Counts one by one only.
    void setSwallowTouches(bool swallow);
    bool isSwallowTouches() const { return swallowTouches_; }
    // Switches the sensor along.
    void setAccelerometerEnabled(bool enabled);
    bool isAccelerometerEnabled() const { return static_cast<bool>(samples_); }

    // One by one; true claims the touch.
    virtual bool onTouchBegan(Touch* touch, Event* event) { return true; }
    virtual void onTouchMoved(Touch* touch, Event* event) {}
    virtual void onTouchEnded(Touch* touch, Event* event) {}
    virtual void onTouchCancelled(Touch* touch, Event* event) {}
    // All at once.
    virtual void onTouchesBegan(const std::vector<Touch*>& touches, Event* event) {}
    virtual void onTouchesMoved(const std::vector<Touch*>& touches, Event* event) {}
    virtual void onTouchesEnded(const std::vector<Touch*>& touches, Event* event) {}
    virtual void onTouchesCancelled(const std::vector<Touch*>& touches, Event* event) {}

    virtual void onAcceleration(Acceleration* sample, Event* event) {}

private:
    RefPtr<EventListener> touches_, samples_;
    TouchMode touchMode_ = TouchMode::AllAtOnce;
    bool swallowTouches_ = true;
};
