// Sits at the bottom of the scene stack and builds the stack above itself, a step a frame.
#pragma once

#include <deque>

#include "engine/scene/node.h"
#include "game/app/base/class_name.h"

class CRootObserver : public Node {
public:
    // Answers true to wait until the scene is shown again.
    using Step = std::function<bool()>;

    bool init() override;
    virtual const char* GetClassName() const { return ClassNameOf(typeid(*this)); }
    void update(float time) override;
    virtual void reinit() { waiting_ = false; }

protected:
    virtual std::deque<Step> CreateSchedule() { return {}; }

private:
    std::deque<Step> steps_;
    bool waiting_ = false;
};
