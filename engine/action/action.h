// What happens to a node over time. The bases; the stock ones are in engine/action/actions.h.
//
// Several actions run side by side on a node, each stepped once a frame; the first step adds no time. An
// action ends when `isDone` answers true after a step, and only then: nothing else is asked.
#pragma once

#include "engine/base/ref.h"

class Node;

class Action : public Ref {
public:
    bool init() { return true; }

    // Called when the action begins on a node; overrides call the base.
    virtual void start(Node* target) {
        target_ = target;
        ++run_;
    }
    // Moves on by so many seconds.
    virtual void step(float time) {}
    // Shows the state at progress t. Interval actions always end with exactly 1, however long the frame.
    virtual void update(float t) {}
    virtual bool isDone() const { return true; }
    // Called at the end and when somebody stops the action; runs nothing that was still to come.
    virtual void stop() {
        target_ = nullptr;
        ++run_;
    }

    // A fresh copy, not started. Null where a kind has none.
    virtual Action* clone() const { return nullptr; }
    virtual Action* reverse() const { return nullptr; }

    Node* getTarget() const { return target_; }
    void setTag(int tag) { tag_ = tag; }
    int getTag() const { return tag_; }

protected:
    // Changes with every start and stop: an action that calls others finds out here that one has ended it.
    unsigned getRun() const { return run_; }

private:
    friend class Node;
    Node* target_ = nullptr;  // the node runs the action, so it lives as long
    unsigned run_ = 0;
    int tag_ = -1;
};

// Has a length. Run on a node directly, without being instant or an interval, it stands still.
class FiniteTimeAction : public Action {
public:
    float getDuration() const { return duration_; }
    void setDuration(float seconds) { duration_ = seconds; }
    bool isDone() const override { return false; }
    FiniteTimeAction* clone() const override { return nullptr; }
    FiniteTimeAction* reverse() const override { return nullptr; }

private:
    float duration_ = 0;
};

// Runs `update` with t from 0 to 1 over its duration; a duration of 0 ends in the first step, with t = 1.
class IntervalAction : public FiniteTimeAction {
public:
    // Sums of sixtieths miss a round duration by a hair; the action ends in that frame all the same.
    static constexpr double kHair = 1e-5;

    bool init(float duration);
    void start(Node* target) override;
    void step(float time) override;
    bool isDone() const override { return started_ && elapsed_ + kHair >= getDuration(); }
    float getElapsed() const { return static_cast<float>(elapsed_); }
    IntervalAction* clone() const override { return nullptr; }
    IntervalAction* reverse() const override { return nullptr; }

private:
    double elapsed_ = 0;
    bool started_ = false;  // by a first step
};

// Does its work in `update`, all at once; also when it was never started, if it needs no target.
class InstantAction : public FiniteTimeAction {
public:
    void step(float time) override { update(1); }
    bool isDone() const override { return true; }
};
