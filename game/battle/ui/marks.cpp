/*
 * Keeps a bobbing mark or picture over an actor. The shared Progress works out the place above the
 * owner and hands it to Place of the derived class, whose Show restarts the time that AutoHide
 * waits for.
 */
#include "game/battle/ui/marks.h"

#include "game/app/stage/screen.h"
#include "game/battle/actor/targetable.h"
#include "game/battle/rules/geometry.h"
#include "game/ui/layout/image_trait.h"

namespace nsBattle::nsUI {

using nsUtility::gAbsoluteLocation;

void CMarker::SetOwner(nsCharacter::CTargetable* owner) { owner_ = owner; }

void CMarker::Progress(float time) {
    constexpr float kBob = 4;
    phase_ += time;
    if (phase_ > 1) phase_ -= 1;
    Vec2 top = owner_ ? gAbsoluteLocation(GetOwner()) + Vec2{0, owner_->Size().height} : Vec2{};
    // One bob takes a unit of time and swings 4 to either side: phase 0.25 is 4 up, 0.75 is 4
    // down.
    Place(top + Vec2{0, kBob * std::sin(2 * kPi * phase_)});
    timeLeft_ = std::max(0.0f, timeLeft_ - time);
    // With AutoHide on and the time up, Hide comes again in every step, so it must bear being
    // repeated.
    if (hidesItself_ && !(timeLeft_ > 0)) Hide();
}

// --- The mark ---

bool CSelection::init() {
    root_ = CAppTool::pWidgetLayout("UI/battle_mark.json", 0);
    if (!root_) return true;
    marks_ = {CAppUIUtil::GetImage(root_, "btl_mark_ally"), CAppUIUtil::GetImage(root_, "btl_mark_enemy")};
    addChild(root_);
    return true;
}

void CSelection::Show(int kind) {
    for (int i : {kAlly, kEnemy})
        if (marks_[i]) marks_[i]->setVisible(i == kind);
    Shown();
}

void CSelection::Hide() {
    for (ImageView* mark : marks_)
        if (mark) mark->setVisible(false);
}

void CSelection::Place(Vec2 overOwner) {
    for (ImageView* mark : marks_) gAbsoluteLocation(mark, overOwner);
}

// --- The player's picture ---

bool CUserIcon::init() {
    root_ = CAppTool::pWidgetLayout("UI/battle_user_icon_2.json", 0);
    if (root_) addChild(root_);
    return true;
}

void CUserIcon::SetOwner(nsCharacter::CTargetable* owner) {
    CMarker::SetOwner(owner);
    // Clearing the owner leaves the last picture in place.
    if (owner && root_) CImageTrait::SetData(root_, "btl_user_icon", owner->ProfileData());
}

void CUserIcon::Show() {
    if (root_) root_->setVisible(true);
    Shown();
}

void CUserIcon::Hide() {
    if (root_) root_->setVisible(false);
}

void CUserIcon::Place(Vec2 overOwner) { gAbsoluteLocation(root_, overOwner + getPosition()); }

}  // namespace nsBattle::nsUI
