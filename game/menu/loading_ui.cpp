/*
 * Shows one shared animated sign while at least one reason bit is set. Instance finds the sign
 * among CStable's children by the name that init gives it, and makes a new one when there is none.
 */
#include "game/menu/loading_ui.h"

#include "game/app/scene/root.h"
#include "game/app/scene/z_orders.h"
#include "game/app/stage/screen.h"

namespace {
constexpr const char* kName = "_load_bar";
}

CLoadingUI* CLoadingUI::Instance() {
    if (auto* found = dynamic_cast<CLoadingUI*>(CStable::Instance()->getChildByName(kName))) return found;
    auto* made = makeRef<CLoadingUI>();
    CStable::Instance()->addChild(made, nsZOrder::kLoading);
    return made;
}

bool CLoadingUI::init() {
    CMenuDialogBase::Initialize(this, "UI/template.json");
    setName(kName);
    sign_ = CAppXae::create("lf001_001");
    sign_->setPosition(CAppTool::WidgetResolutionOffsetVecForX(1));
    addChild(sign_.get());
    CMenuDialogBase::Show(false);
    return true;
}

void CLoadingUI::Show(bool on, nBusyBit reason) {
    bool before = reasons_ != 0;
    reasons_ = on ? reasons_ | reason : reasons_ & ~reason;
    // Only a change between no reason and some reason goes further, so asking twice for
    // kConnecting doesn't restart the animation.
    if ((reasons_ != 0) == before) return;
    CMenuDialogBase::Show(!before);
    before ? sign_->pUnit()->Stop() : sign_->Play(0, true);
}
