// Walks the player through a series of screens: decides what comes next, opens it, waits until the player is
// back, decides again.
//
// Each decision runs in a frame of its own. It may queue main steps, normally scene changes; they run one a
// frame, and then the schedule waits for `ReInitialize`. Nothing moves while the screen fades.
#pragma once

#include <deque>

#include "engine/scene/node.h"
#include "game/app/base/class_name.h"
#include "game/app/base/flow/state_machine.h"

class CSceneScheduler : public Node {
public:
    using Step = std::function<void()>;

    ~CSceneScheduler() override;
    bool init() override;
    virtual const char* GetClassName() const { return ClassNameOf(typeid(*this)); }
    void update(float time) override;

    // The player has come back.
    virtual void ReInitialize();
    // Takes the next decision, whatever the schedule waits for.
    void CheckNext();
    // Runs once, when no decision is left.
    void SetFinishedListener(Step function) { onFinished_ = std::move(function); }
    void Terminate();

protected:
    virtual void InitializeMainState();
    virtual void InitializeCheckState() = 0;

    void AddCheck(Step step) { checks_.push_back(std::move(step)); }
    void AddMain(Step step) { main_.push_back(std::move(step)); }
    void PushPushGlmenu(bool hidden);  // background and menu bar
    void PushFade(bool out);

private:
    enum class eMainState { Check, Run, Wait, Finish };

    std::deque<Step> main_, checks_;
    CAppStateMachine<eMainState> states_;
    Step onFinished_;
};
