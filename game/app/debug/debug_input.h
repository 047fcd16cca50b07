// For developers: what the accelerometer says, and the clock of a tester that touches at random.
#pragma once

#include "engine/input/layer.h"
#include "game/app/base/singleton.h"

// Keeps a sample when the phone was moved by more than 1 g on any axis; one a second at most.
class AccelerationLayer : public Layer {
public:
    static AccelerationLayer* create() { return makeRef<AccelerationLayer>(); }
    void onEnter() override { setAccelerometerEnabled(true); }
    void onAcceleration(Acceleration* sample, Event* event) override;
    const Acceleration& GetLast() const { return last_; }

private:
    Acceleration last_;
};

class CDebugRandomTouch : public Node, public TSingleton<CDebugRandomTouch> {
public:
    static CDebugRandomTouch* create() { return makeRef<CDebugRandomTouch>(); }
    bool init() override {
        scheduleUpdate();
        return true;
    }
    // Ten times a second there could be a touch. The clock stands while the debug menu is open.
    void update(float time) override;
    float GetTimer() const { return timer_; }

private:
    float timer_ = 0;
};
