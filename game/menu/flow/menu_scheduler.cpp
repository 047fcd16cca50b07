/*
 * Works off a queue of steps, one each time the screen is armed. `Initialize` fills the queue and
 * arms after the entry animation, `ReInitialize` arms at each return, and the next `update` takes
 * the front step. With three steps, the third return finds the queue empty and leaves, or calls
 * the listener.
 */
#include "game/menu/flow/menu_scheduler.h"

#include "game/app/base/flow/step_queue.h"
#include "game/app/stage/modal_window.h"

CMenuScheduler::CMenuScheduler(bool withBackground) {
    if (withBackground) background_ = CColorModalWindow::create();
}

CMenuScheduler::~CMenuScheduler() { CMenuScheduler::Terminate(); }

bool CMenuScheduler::init() {
    scheduleUpdate();
    return true;
}

bool CMenuScheduler::Initialize(Ref* param) {
    Time now = CGameTool::NowTime();
    BuildBackground(this);
    InitializeEmptyLayout();
    steps_ = CreateSchedule(param);
    BuildView(GetRoot(), now);
    RebuildView(GetRoot(), now);
    // Has to follow `CreateSchedule`, because an empty queue shows no background.
    ShowBackground(background_.get());
    AnimeIn([this] { armed_ = true; });
    return true;
}

void CMenuScheduler::ReInitialize(Ref*) {
    armed_ = true;
    RebuildView(GetRoot(), CGameTool::NowTime());
    ShowBackground(background_.get());
}

void CMenuScheduler::Terminate() {
    steps_.clear();
    background_ = nullptr;
}

void CMenuScheduler::update(float) { UpdateView(GetRoot(), CGameTool::NowTime()); }

void CMenuScheduler::UpdateView(Layout*, Time now) {
    // Disarmed before the step runs; otherwise the next frame would open another dialog on top.
    if (!std::exchange(armed_, false)) return;
    // A copy is called, so the listener can replace itself while it runs.
    if (steps_.empty()) return onEmpty_ ? std::function(onEmpty_)() : PopScene();
    Step step = takeFront(steps_);
    if (step) step(now);
}

void CMenuScheduler::AnimeIn(Done done) {
    AnimeMode(nAnimeMode::Fade);
    CMenuDialogBase::AnimeIn(std::move(done));
}

void CMenuScheduler::AnimeOut(Done done) {
    AnimeMode(nAnimeMode::None);
    CMenuDialogBase::AnimeOut(std::move(done));
}

void CMenuScheduler::BuildBackground(Node* node) {
    if (!background_) return;
    background_->setName("mask");
    background_->setVisible(false);
    node->addChild(background_.get());
}

void CMenuScheduler::ShowBackground(CColorModalWindow* window) {
    if (steps_.empty() || !window) return;
    window->setVisible(true);
    // The timer belongs to the window, so it does not outlive the pointer it holds.
    window->scheduleOnce(window->getName(), [window](float) { window->setVisible(false); });
}
