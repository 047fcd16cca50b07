/*
 * Drives two queues with a small state machine: a decision from `checks_` may fill `main_`, whose
 * steps run until it is empty, and then the schedule waits. `ReInitialize` leads from waiting back
 * to the decisions, and when none are left the finish listener runs.
 */
#include "game/menu/flow/scene_scheduler.h"

#include "game/app/base/flow/step_queue.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/menu/routes/params/title/global_menu.h"

namespace {

void runFront(std::deque<CSceneScheduler::Step>& steps) {
    // Taken out of the queue before it runs, so a step may add steps or clear the queue.
    CSceneScheduler::Step step = takeFront(steps);
    if (step) step();
}

}  // namespace

CSceneScheduler::~CSceneScheduler() { Terminate(); }

bool CSceneScheduler::init() {
    InitializeMainState();
    InitializeCheckState();
    scheduleUpdate();
    return true;
}

void CSceneScheduler::InitializeMainState() {
    states_.Regist(eMainState::Check, {.update = [this] {
                       if (checks_.empty()) return states_.State(eMainState::Finish);
                       runFront(checks_);
                       // A decision that queued nothing leaves the state at Check, and the next
                       // one follows without a wait.
                       if (!main_.empty()) states_.State(eMainState::Run);
                   }});
    states_.Regist(eMainState::Run, {.update = [this] {
                       if (!main_.empty()) runFront(main_);
                       if (main_.empty()) states_.State(eMainState::Wait);
                   }});
    states_.Regist(eMainState::Finish, {.begin = [this] {
                       // Runs a copy, so the function stays alive even if it sets another
                       // listener.
                       if (Step function = onFinished_) function();
                   }});
    states_.State(eMainState::Check);
}

void CSceneScheduler::update(float) {
    if (!CFadeST::mpInstance || !CFadeST::mpInstance->IsBusy()) states_.Update();
}

void CSceneScheduler::ReInitialize() {
    // Ignored outside Wait, so a call amid the main steps cannot start the next decision early.
    if (states_.State() == eMainState::Wait) CheckNext();
}

void CSceneScheduler::CheckNext() { states_.State(eMainState::Check); }

void CSceneScheduler::Terminate() {
    main_.clear();
    checks_.clear();
}

void CSceneScheduler::PushPushGlmenu(bool hidden) {
    AddMain([] { CSceneManager::SafePush("glbg"); });
    AddMain([hidden] { CSceneManager::SafePush("glmenu", CGlobalMenuParam::create(hidden)); });
}

void CSceneScheduler::PushFade(bool out) {
    AddMain([out] { out ? gFadeOut() : gFadeIn(); });
}
