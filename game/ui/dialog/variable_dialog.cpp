#include "game/ui/dialog/variable_dialog.h"

#include "game/app/stage/screen.h"
#include "game/ui/layout/text.h"

bool CVariableDialog::init(const std::string& layout) {
    root_ = CAppTool::pWidgetLayout(layout, 1);
    if (!root_) return false;
    addChild(root_.get());
    return Node::init();
}

void CVariableDialog::SetText(const std::string& string, std::string_view textName,
                              std::string_view frameName) {
    auto* text = Find<TextBMFont>(textName);
    if (!text) return;
    float grown = -text->getContentSize().height;
    CAppUIUtil::SetTextTag(text, string);
    grown += text->getContentSize().height;
    if (auto* frame = Find<ImageView>(frameName)) {
        auto [width, height] = frame->getContentSize();
        frame->setContentSize({width, height + grown});
    }
    text->setPositionY(text->getPositionY() + grown / 2);
}
