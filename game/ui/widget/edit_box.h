// Text entry: edit boxes in the place of a layout's text fields. What the player types is cleaned of
// characters that the game's font can't show.
#pragma once

#include <functional>

#include "engine/ui/edit_box.h"

// Cleans the text when the player is done.
class CAppEditBoxDelegate : public EditBoxDelegate {
public:
    void editBoxReturn(EditBox* box) override;
};

// Calls a screen's functions as well. It hangs on its box and goes with it.
class CAppEditBoxDelegateClass : public Node, public CAppEditBoxDelegate {
public:
    using Function = std::function<void(EditBox*)>;

    static CAppEditBoxDelegateClass* create(Function onBegan, Function onReturn);

    void editBoxEditingDidBegin(EditBox* box) override;
    void editBoxReturn(EditBox* box) override;

private:
    Function onBegan_, onReturn_;
};

namespace CAppUIUtil {

// Puts an edit box where the text field of that name stands, as large as the frame around it. Null without
// such a field. A maximum length of 0 takes the field's own. `onReturn` finds the cleaned text in the box.
EditBox* CreateEditBox(Widget* root, std::string_view field, const std::string& text = "", int maxLength = 0,
                       CAppEditBoxDelegateClass::Function onBegan = nullptr,
                       CAppEditBoxDelegateClass::Function onReturn = nullptr);
EditBox* GetEditBox(Node* root, std::string_view name);

// Cleans the text and cuts it to the box's maximum length.
void EditBoxFinishCallback(EditBox* box);

}  // namespace CAppUIUtil
