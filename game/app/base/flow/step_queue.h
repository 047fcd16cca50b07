// What a screen does one after the other. The screen says when it is time for the next step; steps that take
// their time by themselves, as actions of a node, are in game/ui/effect/steps.h.
#pragma once

#include <deque>
#include <functional>

// A step leaves its queue before it runs: it may add others, or end the queue's owner.
template <class Step>
Step takeFront(std::deque<Step>& steps) {
    Step step = std::move(steps.front());
    steps.pop_front();
    return step;
}

class CStepQueue {
public:
    using Step = std::function<void()>;

    CStepQueue() = default;
    CStepQueue(std::deque<Step> steps) : steps_(std::move(steps)) {}

    void Add(Step step) { steps_.push_back(std::move(step)); }
    void Clear() { steps_.clear(); }
    bool IsEmpty() const { return steps_.empty(); }

    // Runs the first step, if there is one.
    void Next() {
        if (!steps_.empty()) takeFront(steps_)();
    }
    // For a step to hand to whatever it waits for.
    Step Continuation() {
        return [this] { Next(); };
    }

private:
    std::deque<Step> steps_;
};
