// Runs another action in true time, also while the game stands still. When that has ended it stays on its
// node until somebody stops it.
#pragma once

#include "engine/action/action.h"
#include "engine/scene/engine.h"

class CNoPauseAction : public IntervalAction {
public:
    static CNoPauseAction* create(IntervalAction* inner) { return makeRef<CNoPauseAction>(inner); }
    bool init(IntervalAction* inner) {
        inner_ = inner;
        return IntervalAction::init(inner->getDuration());
    }
    IntervalAction* getInnerAction() const { return inner_.get(); }

    void start(Node* target) override {
        IntervalAction::start(target);
        inner_->start(target);
    }
    void step(float) override {
        if (!inner_->isDone()) inner_->step(Engine::get().getTrueFrameTime());
    }
    bool isDone() const override { return false; }
    void stop() override {
        inner_->stop();
        IntervalAction::stop();
    }

private:
    RefPtr<IntervalAction> inner_;
};
