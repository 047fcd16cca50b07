#include "game/menu/dialog_node.h"

#include "game/app/scene/root.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/dialog/fade.h"

namespace {

// Out of its place first: it may store the next one.
void runOnce(std::function<void()>& slot) {
    if (auto function = std::exchange(slot, nullptr)) function();
}

}  // namespace

// --- A screen with a layout ---

void CMenuDialogBaseNode::AutoReleaseCheck() {
    if (autoRelease_) DelayRelease();
}

void CMenuDialogBaseNode::DelayRelease() {
    scheduleOnce("DelayRelease", [this](float) { removeFromParent(); });
}

void CMenuDialogBaseNode::Keyback(std::function<void()> function) {
    keyback_ = std::move(function);
    keybackEnabled_ = static_cast<bool>(keyback_);
}

void CMenuDialogBaseNode::KeybackClicked() {
    if (keybackEnabled_ && IsShow() && !IsTouchMask()) runOnce(keyback_);
}

void CMenuDialogBaseNode::InitializeEmptyLayout() {
    CMenuDialogBase::Initialize(this, "UI/template.json");
    Show(true);
}

CCommonDialog* CMenuDialogBaseNode::CreateCommonDialog(const std::string& layoutPath, bool show,
                                                       bool autoRelease, bool animate, bool attach) {
    CCommonDialog* dialog = CCommonDialog::create();
    if (!dialog) return nullptr;
    dialog->Initialize(layoutPath);
    if (attach) CStable::Instance()->addChild(dialog, 9500);
    if (animate) dialog->AnimeIn();
    dialog->AutoRelease(autoRelease);
    // Opening shows it already, and keeps its buttons off until it is open.
    if (!animate || !show) dialog->Show(show);
    return dialog;
}

// --- A screen that is a dialog ---

CMenuDialog::CMenuDialog(nAnimeMode in, nAnimeMode out) : in_(in), out_(out) {}

CMenuDialog::~CMenuDialog() { CMenuDialog::Terminate(); }

bool CMenuDialog::Initialize(Ref* param) {
    InitializeEmptyLayout();
    auto [unit, setup] = CreateDialogUnit(param);
    unit_ = unit;
    setup_ = std::move(setup);
    ShowUnit(&CMenuDialog::OnStart);
    if (unit_) addChild(unit_.get());
    AnimeIn();
    return true;
}

void CMenuDialog::ReInitialize(Ref*) {
    ShowUnit(&CMenuDialog::OnResume);
    AnimeIn();
}

void CMenuDialog::ShowUnit(void (CMenuDialog::*shown)()) {
    if (!unit_) return;
    if (setup_) setup_(unit_.get());
    AnimeIn(unit_.get(), [this, shown] { (this->*shown)(); });
}

void CMenuDialog::Terminate() {
    setup_ = nullptr;
    if (RefPtr<CCommonDialog> unit = std::exchange(unit_, nullptr)) unit->removeFromParent();
}

void CMenuDialog::AnimeIn(Done done) {
    AnimeMode(in_);
    CMenuDialogBase::AnimeIn([done] {
        if (done) done();
        gFadeIn();
    });
}

void CMenuDialog::AnimeOut(Done done) {
    AnimeMode(out_);
    CMenuDialogBase::AnimeOut(std::move(done));
}

void CMenuDialog::SetBackKeyEvent(std::function<void(Ref*)> function) {
    Keyback([function] {
        if (function) function(nullptr);
    });
    EnableKeyback(false);
}

void CMenuDialog::AnimeIn(CCommonDialog* unit, Done done) {
    EnableKeyback(false);
    unit->AnimeIn([this, done] {
        if (done) done();
        EnableKeyback(true);
    });
}

void CMenuDialog::AnimeOut(CCommonDialog* unit, Done done) {
    EnableKeyback(false);
    unit->AnimeOut(std::move(done));
}

// --- A node beside its dialog ---

void CMenuDialogBaseImpNode::AnimeIn() { runOnce(entry_); }

void CMenuDialogBaseImpNode::AnimeOut(std::function<void()> done) {
    if (imp_) imp_->AnimeOut(std::move(done));
}

void CMenuDialogBaseImpNode::Keyback(std::function<void()> function) {
    keyback_ = std::move(function);
    keybackEnabled_ = static_cast<bool>(keyback_);
}

void CMenuDialogBaseImpNode::KeybackClicked() {
    if (keybackEnabled_ && IsShow()) runOnce(keyback_);
}
