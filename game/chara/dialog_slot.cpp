/*
 * Keeps at most one dialog and lets it be closed once. isOpen_ is true only from the end of the
 * opening movement to the start of the closing one, so taps and the back key change nothing in
 * between. dialog_ lasts longer, until the closing movement has ended.
 */
#include "game/chara/dialog_slot.h"

#include "game/app/base/text/texts.h"
#include "game/ui/layout/text.h"

CCommonDialog* CDialogSlot::Open(const std::string& layoutPath) {
    // A dialog that is still there goes at once, without its closing movement and without running
    // its function.
    Drop();
    dialog_ = CCommonDialog::create(layoutPath, CCommonDialog::kAttach | CCommonDialog::kAutoRelease);
    dialog_->AnimeIn([this] { isOpen_ = true; });
    return dialog_.get();
}

void CDialogSlot::Tell(const std::string& markup) {
    CCommonDialog* dialog = Open("UI/dialog_common_single.json");
    CAppUIUtil::SetText(dialog->GetRoot(), "txt_main", markup, true);
    dialog->ButtonText(CCommonDialog::nButton::First, gCommonText_OK);
    Choice(1, Se::Decide);
}

void CDialogSlot::Choice(CAppUIUtil::Key button, Se sound, Done then) {
    dialog_->OnTap(button, sound, [this, then] { Close(then); });
}

void CDialogSlot::Close(Done then) {
    if (!std::exchange(isOpen_, false)) return;
    dialog_->AnimeOut([this, then] {
        // The slot is emptied before the function runs, so that the function may open the next
        // dialog in it.
        dialog_ = nullptr;  // it leaves by itself
        if (then) then();
    });
}

bool CDialogSlot::KeyBack() {
    if (isOpen_) gPlaySE(Se::Cancel);
    Close();
    // Still true while the dialog moves out, so the key doesn't reach the screen behind it.
    return IsShow();
}

void CDialogSlot::Drop() {
    isOpen_ = false;
    if (RefPtr<CCommonDialog> dialog = std::exchange(dialog_, nullptr)) dialog->removeFromParent();
}
