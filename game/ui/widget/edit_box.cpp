/*
 * Swaps a layout's text field for an edit box and filters what is typed. CreateEditBox copies the
 * field's looks to the box and gives it a delegate. When editing ends, the delegate writes the
 * fixed text back and then calls the screen's function, if there is one.
 */
#include "game/ui/widget/edit_box.h"

#include "game/app/base/text/font_checker.h"
#include "game/app/base/text/text.h"
#include "game/app/stage/nodes.h"
#include "game/ui/layout/find.h"

void CAppEditBoxDelegate::editBoxReturn(EditBox* box) {
    box->setText(CAppFontChecker::Fix(box->getText().c_str()));
}

CAppEditBoxDelegateClass* CAppEditBoxDelegateClass::create(Function onBegan, Function onReturn) {
    auto* node = makeRef<CAppEditBoxDelegateClass>();
    node->onBegan_ = std::move(onBegan);
    node->onReturn_ = std::move(onReturn);
    return node;
}

void CAppEditBoxDelegateClass::editBoxEditingDidBegin(EditBox* box) {
    if (onBegan_) onBegan_(box);
}

void CAppEditBoxDelegateClass::editBoxReturn(EditBox* box) {
    CAppEditBoxDelegate::editBoxReturn(box);
    if (onReturn_) onReturn_(box);
}

namespace CAppUIUtil {

EditBox* CreateEditBox(Widget* root, std::string_view name, const std::string& text, int maxLength,
                       CAppEditBoxDelegateClass::Function onBegan,
                       CAppEditBoxDelegateClass::Function onReturn) {
    RefPtr<TextField> field = Get<TextField>(root, name);
    Node* frame = field ? field->getParent() : nullptr;
    if (!frame) return nullptr;

    EditBox* box = EditBox::create(frame->getContentSize());
    box->setName(field->getName());
    box->setPosition(field->getPosition());
    box->setAnchorPoint(field->getAnchorPoint());
    box->setScale(field->getScaleX(), field->getScaleY());
    box->setFont(field->getFontName(), field->getFontSize());
    box->setMaxLength(maxLength > 0 ? maxLength : field->getMaxLength());
    box->setTextPosition(1);
    box->setText(text);
    if (onBegan || onReturn) {
        auto* delegate = CAppEditBoxDelegateClass::create(std::move(onBegan), std::move(onReturn));
        box->addChild(delegate);
        box->setDelegate(delegate);
    } else {
        // It has no state of its own, so one object serves all boxes without functions.
        static CAppEditBoxDelegate shared;
        box->setDelegate(&shared);
    }
    // The field's order is read before it goes, so the box lies in the same layer among its
    // siblings.
    frame->addChild(box, field->getLocalZOrder());
    field->removeFromParent();
    return box;
}

EditBox* GetEditBox(Node* root, std::string_view name) {
    // Name and type are tested together, so another kind of node with the same name is not taken
    // for the box.
    return dynamic_cast<EditBox*>(CAppTool::find(
        root, [name](Node* node) { return node->getName() == name && dynamic_cast<EditBox*>(node); }));
}

void EditBoxFinishCallback(EditBox* box) {
    if (!box) return;
    std::string text = CAppFontChecker::Fix(box->getText().c_str());
    // Cut after fixing, so the limit applies to the text that stays. A limit of 0 means no cut.
    if (box->getMaxLength() > 0) text = CAppTool::StringClamp(text, box->getMaxLength());
    box->setText(text);
}

}  // namespace CAppUIUtil
