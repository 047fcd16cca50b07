// Brings events to the listeners of the running scene. The window, the Android side and tests feed it, in
// phase a of a frame (through Engine::post) or, for made-up touches, at once.
#pragma once

#include <memory>

#include "engine/input/events.h"

class EventDispatcher {
public:
    static EventDispatcher& get();

    // A finger, as a screen reports it: device pixels, y from the top.
    void touchInView(TouchPhase phase, int id, Vec2 place);
    // A made-up touch, in design units. It never mixes with the fingers, whatever its id, and the touch limit
    // doesn't count it.
    void touch(TouchPhase phase, int id, Vec2 place);
    // The rest of a running touch comes to this listener too, before those who have claimed it so far.
    void follow(Touch* touch, TouchListener* listener);

    void keyReleased(Key key);
    void accelerated(const Acceleration& sample);

    // Off: no began, moved or ended is delivered, and a claimed touch that ends meanwhile is reported as
    // cancelled.
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }
    // 0: any number of fingers; otherwise one at a time, and the others are ignored until they lift.
    void setTouchLimit(int limit) { touchLimit_ = limit; }
    int getTouchLimit() const { return touchLimit_; }

    void setAccelerometerEnabled(bool enabled) { accelerometer_ = enabled; }
    bool isAccelerometerEnabled() const { return accelerometer_; }
    void setAccelerometerInterval(float seconds) { accelerometerInterval_ = seconds; }
    float getAccelerometerInterval() const { return accelerometerInterval_; }

private:
    // A touch that has begun, with those who hear the rest of it, front-most first.
    struct Pressed {
        RefPtr<Touch> touch;
        bool finger;
        std::vector<RefPtr<EventListener>> followers;
    };

    using Listeners = std::vector<RefPtr<EventListener>>;

    // The tree of the running scene is the only register of listeners. Front-most first.
    static Listeners findListeners(bool onlyVisible);
    static void addListenersOf(const Node& node, bool onlyVisible, Listeners& found);
    template <class Listener, class Data>
    static void tellAll(Callback<void(Data, Event*)> Listener::*function, Data data);

    void dispatch(TouchPhase phase, bool finger, int id, Vec2 place);
    static void begin(Pressed& pressed);
    static void goOn(Pressed& pressed, TouchPhase phase);

    std::vector<std::shared_ptr<Pressed>> pressed_;
    bool enabled_ = true;
    int touchLimit_ = 0;
    bool accelerometer_ = false;
    float accelerometerInterval_ = 0.0166667f;
};
