/*
 * Actions that are made of steps and go by isDone, not by a fixed duration. CCSequenceEx and
 * CCSpawnEx pass start, step and stop on to the actions they hold, while CBCStep asks a function
 * on each frame whether it is done. The small factories below wrap fades, sounds, calls and waits
 * in such functions, with their counters captured inside. Since a step may stop or restart its
 * owner, each step method compares getRun before and after the call and leaves its state alone
 * when it has changed.
 */
#include "game/ui/effect/steps.h"

#include "game/app/sound/sound.h"
#include "game/ui/touch/mouse_tap.h"

namespace {

// Null steps are left out, so a list of nothing but nulls counts as empty and init refuses it.
std::vector<RefPtr<Action>> hold(const CCSequenceEx::Steps& steps) {
    std::vector<RefPtr<Action>> held;
    for (Action* step : steps) {
        if (step) held.push_back(step);
    }
    return held;
}

using Copy = Action* (Action::*)() const;

CCSequenceEx::Steps copies(const std::vector<RefPtr<Action>>& steps, Copy copy) {
    CCSequenceEx::Steps result;
    for (auto& step : steps) result.push_back((step.get()->*copy)());
    return result;
}

// Done on its first call, so it takes one frame; an empty function makes it a plain pause of that
// length.
CBCStep* once(std::function<void()> function) {
    return CBCStep::create([function = std::move(function)](float) {
        if (function) function();
        return true;
    });
}

}  // namespace

// --- One after the other ---

bool CCSequenceEx::init(const Steps& steps) {
    steps_ = hold(steps);
    return !steps_.empty();
}

void CCSequenceEx::start(Node* target) {
    FiniteTimeAction::start(target);
    current_ = 0;
    // Index 0 exists because init refuses an empty list.
    steps_[0]->start(target);
}

void CCSequenceEx::step(float time) {
    if (isDone()) return;
    unsigned run = getRun();
    RefPtr<Action> step = steps_[current_];
    step->step(time);
    if (run != getRun() || !step->isDone()) return;
    step->stop();
    // Time left over isn't handed on: if a step of 0.5 seconds ends at 0.52, the next one starts
    // from zero and gets its first time in the following frame.
    if (++current_ < steps_.size()) steps_[current_]->start(getTarget());
}

void CCSequenceEx::stop() {
    // After the last step current_ equals the size, so without this check the index would be out
    // of range.
    if (!isDone()) steps_[current_]->stop();
    FiniteTimeAction::stop();
}

CCSequenceEx* CCSequenceEx::clone() const { return create(copies(steps_, &Action::clone)); }

// Turns round both the steps and their order: A, B, C becomes C, B, A, each reversed.
CCSequenceEx* CCSequenceEx::reverse() const {
    Steps reversed = copies(steps_, &Action::reverse);
    return create({reversed.rbegin(), reversed.rend()});
}

// --- All at once ---

bool CCSpawnEx::init(const Steps& steps) {
    steps_ = hold(steps);
    return !steps_.empty();
}

void CCSpawnEx::start(Node* target) {
    FiniteTimeAction::start(target);
    // A copy, so that steps_ stays whole for clone and for the next start while finished steps
    // leave running_.
    running_ = steps_;
    for (auto& step : running_) step->start(target);
}

void CCSpawnEx::step(float time) {
    unsigned run = getRun();
    // Walks another copy, since erasing from running_ would invalidate the loop.
    for (auto& step : std::vector(running_)) {
        step->step(time);
        if (run != getRun()) return;
        if (!step->isDone()) continue;
        step->stop();
        std::erase(running_, step);
    }
}

void CCSpawnEx::stop() {
    for (auto& step : std::exchange(running_, {})) step->stop();
    FiniteTimeAction::stop();
}

CCSpawnEx* CCSpawnEx::clone() const { return create(copies(steps_, &Action::clone)); }

CCSpawnEx* CCSpawnEx::reverse() const { return create(copies(steps_, &Action::reverse)); }

// --- One step ---

bool CBCStep::init(Progress progress) {
    model_ = std::move(progress);
    return true;
}

void CBCStep::start(Node* target) {
    FiniteTimeAction::start(target);
    // model_ itself is never called, so what the function counts in one run doesn't reach the
    // next.
    progress_ = model_;
    done_ = false;
}

void CBCStep::step(float time) {
    if (done_) return;
    unsigned run = getRun();
    // Kept in a local while it runs: a restart from inside assigns progress_, which would
    // otherwise destroy the function in the middle of its own call. After a restart the local one
    // is dropped, not put back.
    Progress progress = std::move(progress_);  // it may end this step
    bool done = progress(time);
    if (run != getRun()) return;
    done_ = done;
    progress_ = std::move(progress);
}

CBCStep* CBCFade::create(CFade::nFade fade, float duration, std::function<void()> done,
                         CFade::nFadeColor color) {
    return CBCStep::create([=, begun = false](float) mutable {
        if (!std::exchange(begun, true)) CFadeST::mpInstance->Fade(color, fade, duration, done);
        return !CFadeST::mpInstance->IsBusy();
    });
}

CBCStep* CBCSe::create(const std::string& name) {
    return once([name] { gPlaySE(name); });
}

CBCStep* CBCBgm::create(const std::string& name, bool loop) {
    return once([=] { gPlayBGM(name, loop); });
}

CBCStep* CBCBgmStop::create(float fadeTime) {
    return once([=] { gStopBGM(fadeTime); });
}

CBCStep* CBCWaitBgmStop::create() {
    return CBCStep::create([](float) {
        auto* sound = CCricketSound::mpInstance;
        return !sound || !sound->IsPlayBGM();
    });
}

// The condition is asked in the same frame as the call, so the step can be done at once; without a
// condition it is.
CBCStep* CBCCallFunc::create(std::function<void()> function, std::function<bool()> condition) {
    return CBCStep::create([function = std::move(function), condition = std::move(condition)](float) mutable {
        callOnce(function);
        return !condition || condition();
    });
}

CBCStep* CBCTimeFunc::create(float duration, std::function<void(float)> progress, std::function<void()> end) {
    return CBCStep::create([=, elapsed = 0.0f](float time) mutable {
        if (!progress) return true;
        elapsed += time;
        // With a duration of 2 and frames of 0.75 it passes 0.375, 0.75 and 1.125, and the third
        // ends it. A duration of 0 passes 1 at once, which also avoids dividing by zero.
        progress(duration > 0 ? elapsed / duration : 1);
        bool done = elapsed >= duration;
        if (done && end) end();
        return done;
    });
}

CBCStep* CBCWait::create(float duration, float frame) {
    constexpr float kShortestFrame = 0.01f;
    return CBCStep::create([=, elapsed = 0.0f](float time) mutable {
        // The time must exceed the duration: 1 second in frames of 0.5 takes three frames, not
        // two. A `frame` of 0.01 or less means real time.
        elapsed += frame > kShortestFrame ? frame : time;
        return elapsed > duration;
    });
}

// With a duration of 5, a least time of 1 and frames of 0.5, taps count from 1.5 seconds on, and
// without one it ends at 5.5. The duration also ends it when the least time is the longer one.
CBCStep* CBCWaitInput::create(float duration, float leastTime) {
    return CBCStep::create([=, elapsed = 0.0f, listens = false](float time) mutable {
        elapsed += time;
        CMouseTap* taps = CMouseTapST::mpInstance;
        if (taps && elapsed > leastTime) {
            if (!std::exchange(listens, true)) taps->ResetTapped();  // earlier ones don't count
            if (taps->Tapped()) return true;
        }
        return elapsed > duration;
    });
}

CBCStep* CBCWaitOnce::create() { return once(nullptr); }

CBCStep* CBCBarrierFunc::create(std::function<bool()> condition) {
    return CBCCallFunc::create(nullptr, std::move(condition));
}

CBCStep* CBCBarrier::create(bool open) {
    return CBCStep::create([open](float) { return open; });
}
