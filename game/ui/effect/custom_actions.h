// Actions of the game's own, beside those of engine/action/actions.h.
#pragma once

#include "engine/action/action.h"
#include "engine/base/math.h"

// Throws the node from side to side about its place, ever less. Swings come whenever the progress of the
// frames since the last one adds up to the interval, so they become quicker.
class CCShakeTo : public IntervalAction {
public:
    static CCShakeTo* create(float seconds, Vec2 amplitude, float interval) {
        return makeRef<CCShakeTo>(seconds, amplitude, interval);
    }
    bool init(float seconds, Vec2 amplitude, float interval);
    void start(Node* target) override;
    void update(float t) override;
    CCShakeTo* clone() const override { return create(getDuration(), first_, interval_); }
    CCShakeTo* reverse() const override { return create(getDuration(), -first_, interval_); }

protected:
    virtual void SwungBack(Vec2& amplitude) {}

    Vec2 first_;
    float interval_ = 0;

private:
    Vec2 rest_, amplitude_;
    float waited_ = 0;
    bool positive_ = true;
};

// Looks for another direction after each swing to and fro.
class CCShakeRandTo : public CCShakeTo {
public:
    enum class nDirection { Any, Horizontal, Vertical };

    static CCShakeRandTo* create(float seconds, Vec2 amplitude, float interval, nDirection direction) {
        return makeRef<CCShakeRandTo>(seconds, amplitude, interval, direction);
    }
    bool init(float seconds, Vec2 amplitude, float interval, nDirection direction) {
        direction_ = direction;
        return CCShakeTo::init(seconds, amplitude, interval);
    }
    CCShakeRandTo* clone() const override { return create(getDuration(), first_, interval_, direction_); }
    CCShakeRandTo* reverse() const override { return create(getDuration(), -first_, interval_, direction_); }

protected:
    void SwungBack(Vec2& amplitude) override;

private:
    nDirection direction_ = nDirection::Any;
};

// Bounces like jelly.
class CCBoundTo : public IntervalAction {
public:
    static CCBoundTo* create(float seconds, float frequency, float amplitude) {
        return makeRef<CCBoundTo>(seconds, frequency, amplitude);
    }
    bool init(float seconds, float frequency, float amplitude);
    void update(float t) override;
    CCBoundTo* clone() const override { return create(getDuration(), frequency_, amplitude_); }
    CCBoundTo* reverse() const override { return clone(); }

private:
    float frequency_ = 0, amplitude_ = 0;
};

// Stands beside its place for a while.
class CCSlipTo : public IntervalAction {
public:
    static CCSlipTo* create(float seconds, Vec2 offset) { return makeRef<CCSlipTo>(seconds, offset); }
    bool init(float seconds, Vec2 offset);
    void start(Node* target) override;
    void update(float t) override;
    CCSlipTo* clone() const override { return create(getDuration(), offset_); }
    CCSlipTo* reverse() const override { return create(getDuration(), -offset_); }

private:
    Vec2 from_, offset_;
    bool slipped_ = false;
};

// From one opacity to another, whatever the node's own was.
class CCFadeLoopTo : public IntervalAction {
public:
    static CCFadeLoopTo* create(float seconds, uint8_t from, uint8_t to) {
        return makeRef<CCFadeLoopTo>(seconds, from, to);
    }
    bool init(float seconds, uint8_t from, uint8_t to);
    void update(float t) override;
    CCFadeLoopTo* clone() const override { return create(getDuration(), from_, to_); }
    CCFadeLoopTo* reverse() const override { return clone(); }

private:
    uint8_t from_ = 0, to_ = 0;
};

// Counts a text up to the number.
class CCCountUpTo : public IntervalAction {
public:
    static CCCountUpTo* create(float seconds, int target) { return makeRef<CCCountUpTo>(seconds, target); }
    bool init(float seconds, int target);
    void start(Node* target) override;
    void update(float t) override;
    CCCountUpTo* clone() const override { return create(getDuration(), number_); }
    CCCountUpTo* reverse() const override { return clone(); }

private:
    void setNumber(int number);
    int number_ = 0;
};

// Turns like a coin. 360 counts radians here, so it is a good 57 turns.
class CScaleRotateX : public IntervalAction {
public:
    static CScaleRotateX* create(float seconds) { return makeRef<CScaleRotateX>(seconds); }
    void update(float t) override;
    CScaleRotateX* clone() const override { return create(getDuration()); }
    CScaleRotateX* reverse() const override { return clone(); }
};

// As transparent as another node, for as long as it runs.
class CInheritInfinityOpacity : public IntervalAction {
public:
    static CInheritInfinityOpacity* create(Node* source) { return makeRef<CInheritInfinityOpacity>(source); }
    bool init(Node* source);
    void update(float t) override;
    bool isDone() const override { return false; }
    CInheritInfinityOpacity* clone() const override { return create(source_.get()); }
    CInheritInfinityOpacity* reverse() const override { return clone(); }

private:
    RefPtr<Node> source_;
};

class CContentSizeTo : public IntervalAction {
public:
    static CContentSizeTo* create(float seconds, Size size) { return makeRef<CContentSizeTo>(seconds, size); }
    bool init(float seconds, Size size);
    void start(Node* target) override;
    void update(float t) override;
    CContentSizeTo* clone() const override { return create(getDuration(), to_); }

private:
    Size from_, to_;
};

// Keeps another action running in true time while the game is paused, slow or fast. It stays on its node
// until somebody stops it.
class CNoPauseAction : public IntervalAction {
public:
    static CNoPauseAction* create(IntervalAction* inner) { return makeRef<CNoPauseAction>(inner); }
    bool init(IntervalAction* inner);
    void start(Node* target) override;
    void step(float time) override;
    bool isDone() const override { return false; }
    void stop() override;
    IntervalAction* getInnerAction() const { return inner_.get(); }

private:
    RefPtr<IntervalAction> inner_;
};
