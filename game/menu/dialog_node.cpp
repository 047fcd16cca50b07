/*
 * Runs the life of a menu screen and its back key. A dialog screen puts an empty layout up first,
 * asks the derived class for a unit and a setup function, and runs that setup before each showing.
 * The back key is off while the unit opens or closes and comes on once it is open. A choice closes
 * the unit first and only then leads on. The last class does a simpler form of this for a dialog
 * it owns.
 */
#include "game/menu/dialog_node.h"

#include "game/app/base/text/texts.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/root.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

// --- A screen with a layout ---

void CMenuDialogBaseNode::AutoReleaseCheck() {
    if (autoRelease_) DelayRelease();
}

void CMenuDialogBaseNode::DelayRelease() {
    // Left to the scheduler, because the caller may still be at work inside this node, which the
    // removal can destroy.
    scheduleOnce("DelayRelease", [this](float) { removeFromParent(); });
}

void CMenuDialogBaseNode::OnBack(std::function<void()> function, Se sound) {
    CAppUIUtil::OnTap(CAppUIUtil::FindWidget(GetRoot(), "button_back"), sound, function);
    OnBackKey(std::move(function), sound);
}

void CMenuDialogBaseNode::OnBackKey(std::function<void()> function, Se sound) {
    Keyback(WithSound(sound, std::move(function)));
    // Set last, as `Keyback` has just cleared it.
    keybackStays_ = true;
}

void CMenuDialogBaseNode::Keyback(std::function<void()> function) {
    keyback_ = std::move(function);
    keybackStays_ = false;
    keybackEnabled_ = static_cast<bool>(keyback_);
}

void CMenuDialogBaseNode::KeybackClicked() {
    if (!keybackEnabled_ || !IsShow() || IsTouchMask()) return;
    // A function for one press leaves the member before it runs, so it can set its successor. A
    // lasting one runs from a copy, so it can be replaced meanwhile too.
    std::function<void()> function = keybackStays_ ? keyback_ : std::exchange(keyback_, nullptr);
    callOnce(function);
}

void CMenuDialogBaseNode::InitializeEmptyLayout() {
    CMenuDialogBase::Initialize(this, "UI/template.json");
    Show(true);
}

CCommonDialog* CMenuDialogBaseNode::CreateCommonDialog(const std::string& layoutPath, unsigned flags) {
    return CCommonDialog::create(layoutPath, flags);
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

// `shown` runs when the dialog has opened. Though it points to a member of this class, the call
// reaches the override of a derived one.
void CMenuDialog::ShowUnit(void (CMenuDialog::*shown)()) {
    if (!unit_) return;
    if (setup_) setup_(unit_.get());
    AnimeIn(unit_.get(), [this, shown] { (this->*shown)(); });
}

void CMenuDialog::Terminate() {
    setup_ = nullptr;
    // The member is emptied before the removal, so a second call, such as the destructor's after
    // an explicit one, finds nothing to do.
    if (RefPtr<CCommonDialog> unit = std::exchange(unit_, nullptr)) unit->removeFromParent();
}

void CMenuDialog::AnimeIn(Done done) {
    // Set at every entry, since the list and scale animations change the mode for good.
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
    // `Keyback` has just switched the key on, even if `function` is empty, because the wrapper
    // around it never is.
    EnableKeyback(false);
}

void CMenuDialog::AnimeIn(CCommonDialog* unit, Done done) {
    EnableKeyback(false);
    unit->AnimeIn([this, done] {
        if (done) done();
        // Comes after `done`, so a key that `OnStart` or `OnResume` sets through `BackKeyCloses`,
        // which leaves it off, works from here on.
        EnableKeyback(true);
    });
}

void CMenuDialog::AnimeOut(CCommonDialog* unit, Done done) {
    EnableKeyback(false);
    unit->AnimeOut(std::move(done));
}

Layout* CMenuDialog::GetDialogRoot() const { return unit_ ? unit_->GetRoot() : nullptr; }

void CMenuDialog::Text(CAppUIUtil::Key key, const std::string& markup) {
    TextBMFont* text = CAppUIUtil::GetText(GetDialogRoot(), key);
    CAppUIUtil::Show(text, true);
    CStringTrait::SetValue(text, CStringTrait::Escape(markup));
}

void CMenuDialog::Choice(int number, const std::string& caption, Se sound, Done then) {
    Button* button = CAppUIUtil::GetButton(GetDialogRoot(), number);
    // A layout without this button simply does not offer the choice.
    if (!button) return;
    button->setVisible(true);
    // In some layouts the caption lies beside its button; in others a "txt_1" there is the message.
    if (!CAppUIUtil::SetButtonText(button, caption)) Text(number, caption);
    CAppUIUtil::OnTap(button, sound, [this, then] { Close(then); });
}

void CMenuDialog::YesNo(Done yes, Done no) {
    // Button 2 and the back key share this function, so both ways of saying no end alike.
    if (!no) no = [this] { Dismiss(); };
    Choice(1, gCommonText_Yes, Se::Decide, std::move(yes));
    Choice(2, gCommonText_No, Se::Cancel, no);
    CAppUIUtil::Show(CAppUIUtil::FindWidget(GetDialogRoot(), "button_3"), false);
    BackKeyCloses(no);
}

void CMenuDialog::BackKeyCloses(Done then, Se sound) {
    OnBackKey([this, then] { Close(then); }, sound);
    EnableKeyback(false);  // until the dialog has opened
}

void CMenuDialog::Close(Done then) {
    TouchMask(true);
    AnimeOut(GetUnit(), [this, then] {
        // Taken off before `then`, so that the screen takes touches again if `then` stays here or
        // the player comes back to it.
        TouchMask(false);
        if (then) then();
    });
}

void CMenuDialog::Dismiss() { PopScene(false, makeRef<Node>()); }

CMenuDialog::Unit CMenuDialog::DismissAtOnce() {
    // `Initialize` is still at work when `CreateDialogUnit` calls this, so the pop has to wait.
    // The empty unit makes `ShowUnit` do nothing in the meantime.
    scheduleOnce("Dismiss", [this](float) { Dismiss(); });
    return {};
}

// --- A node beside its dialog ---

void CMenuDialogBaseImpNode::AnimeIn() { callOnce(entry_); }

void CMenuDialogBaseImpNode::AnimeOut(std::function<void()> done) {
    // Without a dialog there is no animation, and `done` does not run.
    if (imp_) imp_->AnimeOut(std::move(done));
}

void CMenuDialogBaseImpNode::Keyback(std::function<void()> function) {
    keyback_ = std::move(function);
    keybackEnabled_ = static_cast<bool>(keyback_);
}

void CMenuDialogBaseImpNode::KeybackClicked() {
    if (keybackEnabled_ && IsShow()) callOnce(keyback_);
}
