/*
 * Wires the sex buttons and the text fields that the profile forms share, and hands every choice
 * to the caller's callback, storing nothing itself.
 */
#include "game/social/profile/fields.h"

#include "game/ui/layout/tap.h"
#include "game/ui/widget/edit_box.h"
#include "game/ui/widget/tab_row.h"

namespace {

constexpr eSex kSexes = 3;

void markSex(Widget* panel, eSex chosen) {
    // Buttons count from 1 and sexes from 0, so sex 2 sits on button 3.
    for (eSex sex = 0; sex < kSexes; ++sex)
        CTabRow::Mark(CAppUIUtil::GetButton(panel, sex + 1), sex == chosen);
}

}  // namespace

void SetUpSexButtons(Widget* root, eSex chosen, std::function<void(eSex)> onChosen) {
    Widget* panel = CAppUIUtil::GetWidget(root, "img_frmdlg6_2");
    for (eSex sex = 0; sex < kSexes; ++sex) {
        CAppUIUtil::OnTap(panel, sex + 1, Se::Tap, [=] {
            markSex(panel, sex);
            onChosen(sex);
        });
    }
    markSex(panel, chosen);
}

EditBox* CreateProfileField(Widget* root, const char* field, const std::string& text,
                            std::function<void(const std::string&)> onEdited) {
    EditBox* box = CAppUIUtil::CreateEditBox(root, field, text, 0, nullptr, [onEdited](EditBox* edited) {
        // This has to run before the text is read, as it may still change what the box holds.
        CAppUIUtil::EditBoxFinishCallback(edited);
        onEdited(edited->getText());
    });
    if (box) box->setInputMode(EditBox::InputMode::Free);
    return box;
}
