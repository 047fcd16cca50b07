// The one dialog that a part of a screen may have open, above all menus. It goes with its owner.
//
//     CCommonDialog* dialog = slot_.Open("UI/dialog_common_double.json");
//     slot_.Choice(1, Se::Decide, [this] { Erase(); });
//     slot_.Choice(2, Se::Cancel);
#pragma once

#include "game/ui/dialog/common_dialog.h"

class CDialogSlot {
public:
    using Done = std::function<void()>;

    CDialogSlot() = default;
    CDialogSlot(const CDialogSlot&) = delete;
    ~CDialogSlot() { Drop(); }

    CCommonDialog* Open(const std::string& layoutPath);
    // A text with colour tags, and "OK".
    void Tell(const std::string& markup);
    // A tap plays the sound and closes the dialog; then the function runs.
    void Choice(CAppUIUtil::Key button, Se sound, Done then = nullptr);
    // Only the first call counts.
    void Close(Done then = nullptr);
    bool IsShow() const { return dialog_ != nullptr; }
    // Closes it, and answers whether there was one to take the back key.
    bool KeyBack();

private:
    void Drop();

    RefPtr<CCommonDialog> dialog_;
    bool isOpen_ = false;  // neither opening nor closing
};
