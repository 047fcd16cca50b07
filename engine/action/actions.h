// The stock actions. They read and write their node through its virtual getters and setters.
//
//     node->runAction(Sequence::create({
//         Ease::create(kBackOut, ScaleTo::create(0.2f, 1.1f)),
//         Spawn::create({FadeOut::create(0.1f), MoveBy::create(0.1f, {0, 40})}),
//         Call::create([=] { ... }),
//     }));
#pragma once

#include <functional>
#include <vector>

#include "engine/action/action.h"
#include "engine/action/easing.h"
#include "engine/base/color.h"
#include "engine/base/math.h"
#include "engine/scene/node.h"

// --- Place. Movements that run side by side add up. ---

class Movement : public IntervalAction {
public:
    void start(Node* target) override;
    void update(float t) override;

protected:
    virtual Vec2 placeAt(float t, Vec2 from) const = 0;

private:
    Vec2 from_, last_, byOthers_;
};

class MoveTo : public Movement {
public:
    static MoveTo* create(float seconds, Vec2 to);
    bool init(float seconds, Vec2 to);
    MoveTo* clone() const override { return create(getDuration(), to_); }

protected:
    Vec2 placeAt(float t, Vec2 from) const override;

private:
    Vec2 to_;
};

// A way from where the node is, straight or in hops.
class MoveBy : public Movement {
public:
    static MoveBy* create(float seconds, Vec2 way, float height = 0, int hops = 0);
    bool init(float seconds, Vec2 way, float height, int hops);
    MoveBy* clone() const override { return create(getDuration(), way_, height_, hops_); }
    MoveBy* reverse() const override { return create(getDuration(), -way_, height_, hops_); }

protected:
    Vec2 placeAt(float t, Vec2 from) const override;

private:
    Vec2 way_;
    float height_ = 0;
    int hops_ = 0;
};

struct JumpBy {
    static MoveBy* create(float seconds, Vec2 way, float height, int hops) {
        return MoveBy::create(seconds, way, height, hops);
    }
};

class BezierTo : public Movement {
public:
    static BezierTo* create(float seconds, Vec2 control1, Vec2 control2, Vec2 to);
    bool init(float seconds, Vec2 control1, Vec2 control2, Vec2 to);
    BezierTo* clone() const override { return create(getDuration(), control1_, control2_, to_); }

protected:
    Vec2 placeAt(float t, Vec2 from) const override;

private:
    Vec2 control1_, control2_, to_;
};

// --- Looks: from what the node shows at the start to the given value ---

template <class Property>
class ChangeTo : public IntervalAction {
public:
    using Value = typename Property::Value;
    static ChangeTo* create(float seconds, Value to) { return makeRef<ChangeTo>(seconds, to); }
    bool init(float seconds, Value to) {
        to_ = to;
        return IntervalAction::init(seconds);
    }
    void start(Node* target) override {
        IntervalAction::start(target);
        if (target) from_ = Property::get(*target);
    }
    void update(float t) override {
        if (getTarget()) Property::set(*getTarget(), t == 1 ? to_ : Property::between(from_, to_, t));
    }
    ChangeTo* clone() const override { return create(getDuration(), to_); }

private:
    Value from_{}, to_{};
};

namespace property {

struct Scale {
    struct Value {
        Value(float both = 1) : Value(both, both) {}
        Value(float x, float y) : x(x), y(y) {}
        float x, y;
    };
    static Value get(const Node& node) { return {node.getScaleX(), node.getScaleY()}; }
    static void set(Node& node, Value value) { node.setScale(value.x, value.y); }
    static Value between(Value from, Value to, float t);
};

struct Rotation {
    using Value = float;
    static Value get(const Node& node) { return node.getRotation(); }
    static void set(Node& node, Value degrees) { node.setRotation(degrees); }
    static Value between(Value from, Value to, float t);  // the shorter way round
};

struct Opacity {
    using Value = uint8_t;
    static Value get(const Node& node) { return node.getOpacity(); }
    static void set(Node& node, Value value) { node.setOpacity(value); }
    static Value between(Value from, Value to, float t);
};

struct Color {
    using Value = Color3;
    static Value get(const Node& node) { return node.getColor(); }
    static void set(Node& node, Value value) { node.setColor(value); }
    static Value between(Value from, Value to, float t);
};

}  // namespace property

using ScaleTo = ChangeTo<property::Scale>;  // one factor, or {x, y}
using RotateTo = ChangeTo<property::Rotation>;
using FadeTo = ChangeTo<property::Opacity>;
using TintTo = ChangeTo<property::Color>;

struct FadeIn {
    static FadeTo* create(float seconds) { return FadeTo::create(seconds, 255); }
};
struct FadeOut {
    static FadeTo* create(float seconds) { return FadeTo::create(seconds, 0); }
};

class RotateBy : public IntervalAction {
public:
    static RotateBy* create(float seconds, float degrees);
    bool init(float seconds, float degrees);
    void start(Node* target) override;
    void update(float t) override;
    RotateBy* clone() const override { return create(getDuration(), degrees_); }
    RotateBy* reverse() const override { return create(getDuration(), -degrees_); }

private:
    float from_ = 0, degrees_ = 0;
};

// --- At once ---

class Call : public InstantAction {
public:
    static Call* create(std::function<void()> function);
    // The function gets the node, and is not called without one.
    static Call* createForNode(std::function<void(Node&)> function);
    bool init(std::function<void(Node*)> function);
    void update(float t) override;
    Call* clone() const override { return makeRef<Call>(function_); }
    Call* reverse() const override { return clone(); }

private:
    std::function<void(Node*)> function_;
};

struct Place {
    static Call* create(Vec2 position);
};
struct Show {
    static Call* create();
};
struct Hide {
    static Call* create();
};
// With clean-up.
struct RemoveSelf {
    static Call* create();
};

// --- Control. What is in a sequence or group may be null and is then left out. ---

class Wait : public IntervalAction {
public:
    static Wait* create(float seconds) { return makeRef<Wait>(seconds); }
    Wait* clone() const override { return create(getDuration()); }
    Wait* reverse() const override { return clone(); }
};

// One after the other. Left-over time passes to the next step, and steps without duration run in the frame in
// which the one before them ends.
class Sequence : public IntervalAction {
public:
    using Steps = std::vector<FiniteTimeAction*>;

    static Sequence* create(const Steps& steps) { return makeRef<Sequence>(steps); }
    bool init(const Steps& steps, unsigned rounds = 1);
    void start(Node* target) override;
    void update(float t) override;
    void stop() override;
    Sequence* clone() const override;
    Sequence* reverse() const override;  // null when a step has no reverse

private:
    std::vector<RefPtr<FiniteTimeAction>> steps_;
    unsigned rounds_ = 1;
    size_t current_ = 0;  // counts on through the rounds
    bool currentStarted_ = false;
    double currentBegin_ = 0;
};

struct Repeat {
    static Sequence* create(FiniteTimeAction* action, unsigned times) {
        return makeRef<Sequence>(Sequence::Steps{action}, times);
    }
};

// Without drift: left-over time goes into the next round. Something without duration runs once a frame. It
// has no end, so it goes on a node by itself, not into a sequence.
class RepeatForever : public IntervalAction {
public:
    static RepeatForever* create(FiniteTimeAction* action) { return makeRef<RepeatForever>(action); }
    bool init(FiniteTimeAction* action);
    void start(Node* target) override;
    void step(float time) override;
    bool isDone() const override { return false; }
    void stop() override;
    RepeatForever* clone() const override;
    RepeatForever* reverse() const override;

private:
    RefPtr<FiniteTimeAction> action_;
};

// All at once; ends with the longest.
class Spawn : public IntervalAction {
public:
    static Spawn* create(const Sequence::Steps& actions) { return makeRef<Spawn>(actions); }
    bool init(const Sequence::Steps& actions);
    void start(Node* target) override;
    void update(float t) override;
    void stop() override;
    Spawn* clone() const override;
    Spawn* reverse() const override;

private:
    std::vector<RefPtr<FiniteTimeAction>> actions_;
    std::vector<bool> over_;
};

// Bends the time of another action.
class Ease : public IntervalAction {
public:
    using Curve = std::function<float(float)>;

    static Ease* create(int form, IntervalAction* action);
    static Ease* create(Curve curve, IntervalAction* action) { return makeRef<Ease>(curve, action); }
    bool init(Curve curve, IntervalAction* action);
    void start(Node* target) override;
    void update(float t) override;
    void stop() override;
    Ease* clone() const override;
    Ease* reverse() const override;

private:
    Curve curve_;
    RefPtr<IntervalAction> action_;
};

struct EaseIn {
    static Ease* create(float rate, IntervalAction* action);
};
struct EaseOut {
    static Ease* create(float rate, IntervalAction* action);
};
struct EaseInOut {
    static Ease* create(float rate, IntervalAction* action);
};
