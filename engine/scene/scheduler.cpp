/*
 * Keeps three queues: per-frame updates sorted by priority and then order number, keyed timers,
 * and nodes with actions. What a node asked for lives in its own Schedule; attach and detach only
 * link that to the update and timer queues, so requests outlast a node's time outside them.
 */
#include "engine/scene/scheduler.h"

#include "engine/scene/engine.h"
#include "engine/scene/node.h"

void Scheduler::runUpdates(float time) {
    uint64_t frame = Engine::get().getFrameNumber();
    updates_.walk([&](Node* node) {
        Schedule& schedule = *node->schedule_;
        if (schedule.servedFrame == frame) return;  // stopped and started again inside this phase
        schedule.servedFrame = frame;
        // The update may drop the last other reference to its node; this one keeps it alive until
        // the call returns.
        RefPtr<Node> held(node);
        node->update(time);
    });
}

void Scheduler::runKeyed(float time) {
    timers_.walk([&](const std::shared_ptr<Timer>& timer) { run(timer, time); });
}

void Scheduler::stepActions(float time) {
    acting_.walk([&](Node* node) { node->stepActions(time); });
}

void Scheduler::run(const std::shared_ptr<Timer>& timer, float time) {
    if (timer->sinceFrame >= Engine::get().getFrameNumber()) return;
    // Sums of sixtieths miss a round interval by a hair.
    constexpr double kHair = 1e-5;
    timer->elapsed += time;
    if (timer->elapsed + kHair < (timer->delayed ? timer->delay : timer->interval)) return;

    auto sinceLastRun = static_cast<float>(timer->elapsed);
    // The surplus is not carried over: with an interval of 0.5 and 0.6 elapsed, the function gets
    // 0.6 and counting starts again at 0.
    timer->elapsed = 0;
    timer->delayed = false;
    RefPtr<Node> held(timer->node);
    // A finished one leaves first: its function may use the key again.
    if (timer->times != kForever && --timer->times == 0) timer->node->unschedule(timer->key);
    timer->function(sinceLastRun);
}

void Scheduler::attach(Node& node) {
    if (node.schedule_) {
        if (node.schedule_->updates) attachUpdate(node);
        for (auto& timer : node.schedule_->timers) attachTimer(timer);
    }
}

void Scheduler::detach(Node& node) {
    if (node.schedule_) {
        if (node.schedule_->updates) detachUpdate(node);
        for (auto& timer : node.schedule_->timers) detachTimer(*timer);
    }
}

void Scheduler::attachUpdate(Node& node) {
    updates_.insert({node.schedule_->priority, node.schedule_->order}, &node);
}

void Scheduler::detachUpdate(Node& node) {
    // The key is rebuilt from the Schedule, so priority and order must not change while the update
    // is attached.
    updates_.erase({node.schedule_->priority, node.schedule_->order});
}

void Scheduler::attachTimer(const std::shared_ptr<Timer>& timer) {
    // Elapsed time is left alone here, so a timer detached at 0.3 of 0.5 seconds needs only 0.2
    // more.
    timer->sinceFrame = Engine::get().getFrameNumber();
    timers_.insert(timer->order, timer);
}

void Scheduler::detachTimer(Timer& timer) { timers_.erase(timer.order); }
