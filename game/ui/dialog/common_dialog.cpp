/*
 * Builds a modal dialog out of a layout, finds its texts and buttons by numbered names, and opens
 * and closes it. A factory loads the layout and applies the flags, and the owner then binds the
 * buttons. AnimeIn and AnimeOut scale the layout's frame and keep the buttons off meanwhile;
 * without a root they do nothing. With auto release, closing ends in a scheduled update that takes
 * the dialog off its parent.
 */
#include "game/ui/dialog/common_dialog.h"

#include "game/app/scene/root.h"
#include "game/app/scene/z_orders.h"
#include "game/app/stage/screen.h"
#include "game/ui/dialog/anime.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/find.h"

namespace {

constexpr float kSeconds = 0.2f;

// Indexed by nType, so the order must follow it. NoButton borrows the single layout, whose buttons
// create() then hides.
constexpr const char* kLayouts[] = {"UI/dialog_common_single.json", "UI/dialog_common_double.json",
                                    "UI/dialog_common_single.json"};

std::string numbered(const char* name, CCommonDialog::nButton button) {
    // The enum counts from 0, the names in the layouts from 1: First gives "button_1".
    return name + std::to_string(static_cast<int>(button) + 1);
}

}  // namespace

CCommonDialog* CCommonDialog::create() { return makeRef<CCommonDialog>(); }

CCommonDialog* CCommonDialog::create(nType type, unsigned flags, nSize) {
    CCommonDialog* dialog = create(kLayouts[static_cast<int>(type)], flags);
    if (dialog && type == nType::NoButton) dialog->VisibleButton(false);
    return dialog;
}

CCommonDialog* CCommonDialog::create(const std::string& layoutPath, unsigned flags) {
    CCommonDialog* dialog = create();
    if (!dialog) return nullptr;
    // The layout has to come first, since Show and AnimeIn work on its root. AnimeIn shows the
    // dialog by itself, so kAnimeIn needs no kShown.
    dialog->Initialize(layoutPath);
    dialog->AutoRelease(flags & kAutoRelease);
    if (flags & kAttach) CStable::Instance()->addChild(dialog, nsZOrder::kAboveTheBars);
    dialog->Show(flags & kShown);
    if (flags & kAnimeIn) dialog->AnimeIn();
    return dialog;
}

CCommonDialog* CCommonDialog::Message(const std::string& text, const std::string& caption, unsigned flags) {
    CCommonDialog* dialog = create(nType::Single, flags);
    dialog->BodyText(text);
    dialog->ButtonText(nButton::First, caption);
    return dialog;
}

CCommonDialog* CCommonDialog::Question(const std::string& text, const std::string& yes, const std::string& no,
                                       unsigned flags) {
    CCommonDialog* dialog = create(nType::Double, flags);
    dialog->BodyText(text);
    dialog->ButtonText(nButton::First, yes);
    dialog->ButtonText(nButton::Second, no);
    return dialog;
}

// --- Building ---

void CCommonDialog::Initialize(const std::string& layoutPath) {
    root_ = CAppTool::pWidgetLayout(layoutPath, 1);
    if (root_) addChild(root_.get());
}

TextBMFont* CCommonDialog::Name(const std::string& widget, const std::string& text) {
    TextBMFont* found = CAppUIUtil::GetText(root_.get(), widget);
    if (found) found->setString(text);
    return found;
}

void CCommonDialog::ButtonText(nButton button, const std::string& text) {
    Name(numbered("txt_", button), text);
}

Widget* CCommonDialog::Enable(const std::string& widget, bool enabled) {
    Widget* found = CAppUIUtil::GetWidget(root_.get(), widget);
    if (found) found->setEnabled(enabled);
    return found;
}

Widget* CCommonDialog::Visible(const std::string& widget, bool visible) {
    Widget* found = CAppUIUtil::FindWidget(root_.get(), widget);
    if (found) found->setVisible(visible);
    return found;
}

void CCommonDialog::EnableButton(nButton button, bool enabled) {
    Enable(numbered("button_", button), enabled);
}

void CCommonDialog::EnableButton(bool enabled) {
    CAppUIUtil::foreach(root_.get(), [&](Widget* widget, int) {
        // Asks for touch, not for enabled, so that widgets switched off here are found again when
        // they are switched on. That reaches all of them, so switch a single button off only after
        // the dialog has opened.
        if (widget->isTouchEnabled()) widget->setEnabled(enabled);
    });
}

void CCommonDialog::VisibleButton(bool visible) {
    for (int i = 0; i < 4; ++i) Visible(numbered("button_", nButton(i)), visible);
}

Button* CCommonDialog::ButtonEvent(const std::string& button, std::function<void(Widget*)> function) {
    return CAppUIUtil::SetButtonEvent4(CAppUIUtil::GetButton(root_.get(), button), std::move(function));
}

Button* CCommonDialog::ButtonEvent2(const std::string& button, std::function<void()> function) {
    return CAppUIUtil::SetButtonEvent2(CAppUIUtil::GetButton(root_.get(), button), std::move(function));
}

Button* CCommonDialog::ButtonEvent3(const std::string& button, std::function<void(int)> function, int tag) {
    return CAppUIUtil::SetButtonEvent3(CAppUIUtil::GetButton(root_.get(), button), std::move(function), tag);
}

void CCommonDialog::SetButton(nButton button, const std::string& caption,
                              std::function<void(Widget*)> function) {
    // Caption and event go by the same number: Second means "txt_2" and "button_2".
    ButtonText(button, caption);
    ButtonEvent(numbered("button_", button), std::move(function));
}

void CCommonDialog::SetButton2(nButton button, const std::string& caption, std::function<void()> function) {
    ButtonText(button, caption);
    ButtonEvent2(numbered("button_", button), std::move(function));
}

void CCommonDialog::SetButton3(nButton button, const std::string& caption, std::function<void(int)> function,
                               int tag) {
    ButtonText(button, caption);
    ButtonEvent3(numbered("button_", button), std::move(function), tag);
}

// --- Showing ---

void CCommonDialog::Show(bool show) {
    // These go together, so that a hidden dialog neither takes touches nor leaves a button
    // working.
    setVisible(show);
    if (root_) root_->setEnabled(show);
    IsTouch(show);
    EnableButton(show);
}

void CCommonDialog::AnimeIn(Done done) {
    if (!root_) return;
    Show(true);
    // Has to follow Show(true), which switches the buttons on. They come back before `done` runs,
    // so `done` may switch some off.
    EnableButton(false);
    CAppUIUtil::ScaleAnimeIn(kSeconds, root_.get(), [this, done] {
        EnableButton(true);
        if (done) done();
    });
}

void CCommonDialog::AnimeOut(Done done) {
    if (!root_) return;
    // Off at once, so a second tap can't start the closing again.
    EnableButton(false);
    CAppUIUtil::ScaleAnimeOut(kSeconds, root_.get(), [this, done] {
        RefPtr<CCommonDialog> held(this);  // the owner may drop the dialog
        Show(false);
        if (done) done();
        // Read after `done`, which may thus still call AutoRelease(false) and keep the dialog. The
        // removal itself waits for update(), outside this callback.
        if (autoRelease_) scheduleUpdate();
    });
}

void CCommonDialog::update(float) {
    if (!autoRelease_) return;
    // Unscheduled before the removal, as that may free the dialog; no member may be touched
    // afterwards.
    unscheduleUpdate();
    removeFromParent();
}
