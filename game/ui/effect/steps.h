// Presentations in steps. Each goes on until it is done, however long that takes, and only then the next one
// begins:
//
//     node->runAction(CCSequenceEx::create({
//         CBCFade::create(CFade::nFade::In, 0.5f),
//         CBCSe::create("se_001_decide"),
//         CBCWaitInput::create(5, 1),
//         CCSpawnEx::create({CBCTimeFunc::create(2, [=](float t) { ... }), MoveBy::create(1, {0, 40})}),
//     }));
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/action/action.h"
#include "game/app/scene/fade.h"

// One after the other; any action will do. The next one begins in the frame after.
class CCSequenceEx : public FiniteTimeAction {
public:
    using Steps = std::vector<Action*>;

    // Null without any step.
    static CCSequenceEx* create(const Steps& steps) { return makeRef<CCSequenceEx>(steps); }
    bool init(const Steps& steps);
    void start(Node* target) override;
    void step(float time) override;
    bool isDone() const override { return current_ >= steps_.size(); }
    void stop() override;
    CCSequenceEx* clone() const override;
    CCSequenceEx* reverse() const override;

private:
    std::vector<RefPtr<Action>> steps_;
    size_t current_ = 0;
};

// All at once; done when the last one is.
class CCSpawnEx : public FiniteTimeAction {
public:
    using Steps = CCSequenceEx::Steps;

    static CCSpawnEx* create(const Steps& steps) { return makeRef<CCSpawnEx>(steps); }
    bool init(const Steps& steps);
    void start(Node* target) override;
    void step(float time) override;
    bool isDone() const override { return running_.empty(); }
    void stop() override;
    CCSpawnEx* clone() const override;
    CCSpawnEx* reverse() const override;

private:
    std::vector<RefPtr<Action>> steps_, running_;
};

// What all steps below are: a function that runs once a frame until it answers true.
class CBCStep : public FiniteTimeAction {
public:
    using Progress = std::function<bool(float time)>;

    // Each run begins with a fresh copy of the function, and with it of what that has counted.
    static CBCStep* create(Progress progress) { return makeRef<CBCStep>(std::move(progress)); }
    bool init(Progress progress);
    void start(Node* target) override;
    void step(float time) override;
    bool isDone() const override { return done_; }
    CBCStep* clone() const override { return create(model_); }
    CBCStep* reverse() const override { return clone(); }

private:
    Progress model_, progress_;
    bool done_ = false;
};

// --- Fades and sounds ---
struct CBCFade {
    // During another fade it waits for that one, and its function is dropped.
    static CBCStep* create(CFade::nFade fade, float duration = CFade::kDefaultTime,
                           std::function<void()> done = nullptr,
                           CFade::nFadeColor color = CFade::nFadeColor::Black);
};
struct CBCSe {
    static CBCStep* create(const std::string& name);
};
struct CBCBgm {
    static CBCStep* create(const std::string& name, bool loop = true);
};
struct CBCBgmStop {
    static CBCStep* create(float fadeTime);
};
// Done when no music plays any more.
struct CBCWaitBgmStop {
    static CBCStep* create();
};

// --- Functions ---
// Calls the first one, and is done when the second one answers true.
struct CBCCallFunc {
    static CBCStep* create(std::function<void()> function, std::function<bool()> condition = nullptr);
};
// Gets the share of the time that has passed; the last one may be above 1.
struct CBCTimeFunc {
    static CBCStep* create(float duration, std::function<void(float)> progress,
                           std::function<void()> end = nullptr);
};
// --- Waiting ---
struct CBCWait {
    // Each frame counts `frame` seconds, or as long as it was.
    static CBCStep* create(float duration, float frame = 0);
};
struct CBCWaitOnce {
    static CBCStep* create();
};
// Or until the player taps, but not before the least time has passed.
struct CBCWaitInput {
    static CBCStep* create(float duration, float leastTime);
};
// Until the condition has answered true once.
struct CBCBarrierFunc {
    static CBCStep* create(std::function<bool()> condition);
};
struct CDoneFunc : CBCBarrierFunc {};
// A closed one is never done.
struct CBCBarrier {
    static CBCStep* create(bool open);
};
