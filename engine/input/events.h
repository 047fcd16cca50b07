// Touches, keys and accelerometer samples, and who gets them.
//
// A listener belongs to a node (Node::addListener) and follows it: silent while the node is outside the
// running scene, gone with it. Touches go to the front-most listener first: larger global z, then later in
// drawing order.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/callback.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class Node;

enum class TouchPhase { Began, Moved, Ended, Cancelled };

// One finger, from the moment it touches until it lifts. Places are in design units.
class Touch : public Ref {
public:
    int getId() const { return id_; }
    Vec2 getLocation() const { return location_; }
    Vec2 getPreviousLocation() const { return previous_; }
    Vec2 getStartLocation() const { return start_; }
    Vec2 getDelta() const { return location_ - previous_; }

private:
    friend class EventDispatcher;
    int id_ = 0;
    Vec2 location_, previous_, start_;
};

// What a listener gets beside its data.
class Event {
public:
    explicit Event(Node* target = nullptr) : target_(target) {}
    // The node whose listener is being called.
    Node* getTarget() const { return target_; }
    // Nobody behind gets this event any more.
    void stop() { stopped_ = true; }
    bool isStopped() const { return stopped_; }

private:
    Node* target_;
    bool stopped_ = false;
};

enum class Key { Back = 6, D8 = 8, D55 = 55, D58 = 58, D59 = 59, Other = 0 };

struct Acceleration {
    double x = 0, y = 0, z = 0;  // in g
    double timestamp = 0;        // nanoseconds
};

class EventListener : public Ref {
public:
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }
    // Stored and read back; it never changes the order.
    void setPriority(int priority) { priority_ = priority; }
    // Null before it is added to a node, and after that node's end.
    Node* getNode() const { return node_; }

    // Passes a touch on to the function for its phase. Answers, for "began", whether the rest of the touch
    // shall come here too.
    virtual bool hear(TouchPhase phase, Touch* touch, Event* event) { return false; }

private:
    friend class Node;
    Node* node_ = nullptr;
    bool enabled_ = true;
    int priority_ = 0;
};

// One touch at a time. Answering true to `onBegan` claims the touch: its later events come here too. When the
// listener can't hear the next one (hidden, paused, switched off or removed), `onCancelled` comes in its
// place.
class TouchListener : public EventListener {
public:
    static TouchListener* create();
    bool init() { return true; }

    Callback<bool(Touch*, Event*)> onBegan;
    Callback<void(Touch*, Event*)> onMoved, onEnded, onCancelled;

    // A claimed touch then reaches nobody behind this listener.
    void setSwallowTouches(bool swallow) { swallow_ = swallow; }
    bool isSwallowTouches() const { return swallow_; }

    bool hear(TouchPhase phase, Touch* touch, Event* event) override;

private:
    bool swallow_ = false;
};

// All touches of one event together; gets what nobody swallowed.
class TouchesListener : public EventListener {
public:
    static TouchesListener* create();
    bool init() { return true; }

    using Function = Callback<void(const std::vector<Touch*>&, Event*)>;
    Function onBegan, onMoved, onEnded, onCancelled;

    bool hear(TouchPhase phase, Touch* touch, Event* event) override;
};

class KeyListener : public EventListener {
public:
    static KeyListener* create(Callback<void(Key, Event*)> onReleased);
    bool init(Callback<void(Key, Event*)> released) {
        onReleased = std::move(released);
        return true;
    }

    Callback<void(Key, Event*)> onReleased;
};

class AccelerationListener : public EventListener {
public:
    static AccelerationListener* create(Callback<void(Acceleration*, Event*)> onSample);
    bool init(Callback<void(Acceleration*, Event*)> sample) {
        onSample = std::move(sample);
        return true;
    }

    Callback<void(Acceleration*, Event*)> onSample;
};
