// The steps of a show. Each calls `Next` when it is over, at once or later.
#pragma once

#include <deque>
#include <functional>

class CLoginSteps {
public:
    using Step = std::function<void()>;

    void Add(Step step) { steps_.push_back(std::move(step)); }
    void Next() {
        if (steps_.empty()) return;
        Step step = std::move(steps_.front());
        steps_.pop_front();
        step();
    }
    Step Continuation() {
        return [this] { Next(); };
    }

private:
    std::deque<Step> steps_;
};
