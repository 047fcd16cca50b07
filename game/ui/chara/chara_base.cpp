/*
 * Holds what bodies of every kind share: the action and look state machines, the requests that
 * change them, the guard effect, pending damage, energy and the attached controller. A request is
 * checked in RequestAction and passed to SetAction; what an action then does is registered by the
 * derived class. Update drives both machines once per call.
 */
#include "game/ui/chara/chara_base.h"

#include "engine/action/actions.h"
#include "game/app/stage/nodes.h"
#include "game/ui/xae/xae.h"

CCharaBase::CCharaBase() = default;

CCharaBase::~CCharaBase() = default;

bool CCharaBase::init() {
    // Owners put names and states there.
    for (size_t i = 0; i < panels_.size(); ++i) {
        panels_[i] = Layout::create();
        if (i < 2) panels_[i]->setAnchorPoint({0.5f, 0});
        addChild(panels_[i].get());
    }
    panels_[2]->setFlippedX(true);
    scheduleUpdate();
    return Widget::init();
}

void CCharaBase::Update(float time) {
    // Stored before the machines run, because their update functions take no argument and read the
    // time from here.
    frameTime_ = time;
    actions_.Update();
    looks_.Update();
}

// --- Actions ---

bool CCharaBase::RequestAction(eAction action, bool force) {
    bool guards = GetAction() == eAction::Guard || GetAction() == eAction::GuardEnd;
    if (action == eAction::ToggleGuard) {
        // A toggle becomes a real action before anything is stored and skips the refusals below.
        // While GuardEnd is still running it gives GuardEnd again, not a new guard.
        action = guards ? eAction::GuardEnd : eAction::Guard;
    } else if (!force) {
        if (guards && (action == eAction::Damage || action == eAction::Guard)) return false;
        if (action == eAction::GuardEnd && GetAction() != eAction::Guard) return false;
    }
    // Overwritten by each accepted request, so a mark left by an earlier forced one does not reach
    // this one.
    noMix_ = force;
    SetAction(action);
    return true;
}

bool CCharaBase::RequestMoveTo(Vec2 position, float seconds, int ease, bool force) {
    if (!RequestAction(eAction::Run, force)) return false;
    // Comes after the request, so a refused move leaves the running one alone.
    stopAllActions();
    runAction(Sequence::create({CAppTool::CreateEaseAction(ease, MoveTo::create(seconds, position)),
                                Call::create([this] { RequestAction(eAction::Idle); })}));
    return true;
}

void CCharaBase::Guard() {
    if (!guard_) {
        // Created at the first guard and only hidden afterwards, so later guards reuse it. Order
        // 11 puts it just in front of the skeleton.
        guard_ = CAppXae::create("ef03_0020");
        guard_->setPosition(0, hitSize.height / 2);
        addChild(guard_.get(), 11);
    }
    guard_->setVisible(true);
    guard_->Play(0, true);
}

void CCharaBase::PurgeGuard() {
    if (guard_) guard_->setVisible(false);
}

void CCharaBase::Dead() {
    if (controller_) controller_->setEnabled(false);
    // Has to be asked before DeadUnique, which changes the action.
    if (GetAction() == eAction::Guard || GetAction() == eAction::GuardEnd) PurgeGuard();
    DeadUnique();
}

void CCharaBase::Reborn() {
    if (RequestAction(eAction::Reborn) && controller_) controller_->setEnabled(true);
}

size_t CCharaBase::AddTap(const std::vector<Vec2>& places) {
    eAction action = GetAction();
    if (action == eAction::Dead || action == eAction::Guard || action == eAction::GuardEnd) return 0;
    for (Vec2 place : places) {
        AttackUnique();
        AttackExec(kByCharas, place);
    }
    return places.size();
}

// --- Damage and energy ---

void CCharaBase::AddDamage(int amount, bool critical) {
    damage_ += amount;
    // One critical hit marks the whole pending damage until Damage clears it.
    critical_ |= critical;
}

void CCharaBase::Defense() {
    if (GetAction() != eAction::Dead) AddDamage();
}

bool CCharaBase::AddMpEnergy(float amount) {
    if (GetAction() == eAction::Dead || GetAction() == eAction::SpAttack) return false;
    energy_ += amount;
    if (energy_ < energyLimit_) return false;
    // The surplus is kept: with a limit of 1, 0.8 plus 0.5 answers true and leaves 0.3. One call
    // takes off one limit at most.
    energy_ -= energyLimit_;
    return true;
}

void CCharaBase::ResetParame() {
    damage_ = 0;
    energy_ = 0;
    energyLimit_ = 1;
}

// --- Looks and places ---

void CCharaBase::SetShader(eShaderState state, bool force) {
    if (force || state != looks_.State()) looks_.State(state);
}

void CCharaBase::PanelVisble(bool visible) {
    for (auto& panel : panels_) panel->setVisible(visible);
}

Rect CCharaBase::HitRect() const {
    Vec2 place = CAppTool::toWorld(this);
    return {place.x - hitSize.width / 2, place.y, hitSize.width * GetNodeScale(),
            hitSize.height * GetNodeScale()};
}

void CCharaBase::AttachController(Layout* controller) {
    if (!controller) return;
    DetachController();
    controller_ = controller;
    controller->setAnchorPoint({0.5f, 0});
    controller->setContentSize(hitSize);
    addChild(controller, 20);
}

void CCharaBase::DetachController() {
    // The member is emptied first, while the local reference keeps the controller alive until it
    // has left its parent.
    if (RefPtr<Layout> controller = std::exchange(controller_, nullptr)) controller->removeFromParent();
}
