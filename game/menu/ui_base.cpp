/*
 * Loads one layout under a parent and reaches its widgets by name. Initialize creates the root on
 * which the other methods work, and Terminate takes it away. Widgets are looked up anew at each
 * call and not kept here, so callers shouldn't hold on to them past Terminate.
 */
#include "game/menu/ui_base.h"

#include "engine/ui/edit_box.h"
#include "game/app/stage/screen.h"
#include "game/ui/list/scroll_list.h"

void CUIBase::Initialize(Node* parent, const std::string& layoutPath, int zOrder) {
    // A second call would leave the earlier layout on its parent, so Terminate has to come
    // between.
    root_ = CAppTool::pWidgetLayout(layoutPath, 1);
    if (root_) parent->addChild(root_.get(), zOrder);
}

void CUIBase::Terminate() {
    // The member is empty before the removal starts, so code that runs during it, or a second
    // call, finds nothing to do.
    if (RefPtr<Layout> root = std::exchange(root_, nullptr)) root->removeFromParent();
}

void CUIBase::Show(bool show) {
    Visible(show);
    if (root_) root_->setEnabled(show);
}

// Leaves the enabled state alone: after Show(false), Visible(true) gives a layout that is seen but
// disabled.
void CUIBase::Visible(bool visible) {
    if (root_) root_->setVisible(visible);
}

void CUIBase::SetText(CAppUIUtil::Key text, const std::string& string) {
    if (TextBMFont* found = CAppUIUtil::GetText(GetRoot(), text)) found->setString(string);
}

std::string CUIBase::GetText(CAppUIUtil::Key text) const {
    TextBMFont* found = CAppUIUtil::GetText(GetRoot(), text);
    return found ? found->getString() : "";
}

void CUIBase::SetBackButtonFunc(std::function<void()> function) {
    CAppUIUtil::SetButton2(GetRoot(), "button_back", nullptr, std::move(function));
}

Widget* CUIBase::GetWidget(const char* name) const {
    return name ? CAppUIUtil::GetWidget(GetRoot(), name) : nullptr;
}

void CUIBase::ShowWidget(const char* name, bool visible) {
    if (Widget* widget = GetWidget(name)) widget->setVisible(visible);
}

EditBox* CUIBase::GetEditBox(const std::string& name) const {
    return dynamic_cast<EditBox*>(CAppUIUtil::GetWidget(GetRoot(), name));
}

ScrollView* CUIBase::GetScroll(const std::string& name) const {
    return CAppUIUtil::GetScrollView(GetRoot(), name);
}

Slider* CUIBase::GetSlider(const std::string& name) const { return CAppUIUtil::GetSlider(GetRoot(), name); }

LoadingBar* CUIBase::GetLoadingBar(const std::string& name) const {
    return CAppUIUtil::GetLoadingBar(GetRoot(), name);
}

std::vector<Widget*> CUIBase::CreateList(int count, const std::string& panel, const std::string& slider) {
    ScrollView* scroll = GetScroll();
    // The panel is searched inside the scroll view, but the slider from the root, so it may stand
    // beside the list.
    return CAppUIUtil::CreateList(scroll, CAppUIUtil::GetLayout(scroll, panel), count, GetSlider(slider));
}

std::vector<Widget*> CUIBase::CreateList2(int count, const std::string& panel, const std::string& slider) {
    ScrollView* scroll = GetScroll();
    return CAppUIUtil::CreateList2(scroll, CAppUIUtil::GetLayout(scroll, panel), count, GetSlider(slider));
}

Label* CUIBase::AutoLF(Widget* widget, const std::string& text, const std::string& font) {
    TextBMFont* old = CAppUIUtil::GetText(widget, text);
    if (!old || !old->getParent()) return nullptr;
    Label* label = Label::create(font);
    // Name and tag carry over, so that later look-ups by them can reach the label.
    label->setName(old->getName());
    label->setTag(old->getTag());
    label->setAnchorPoint(old->getAnchorPoint());
    label->setPosition(old->getPosition());
    label->setRotation(old->getRotation());
    label->setScale(old->getScaleX(), old->getScaleY());
    label->setColor(old->getColor());
    label->setContentSize(old->getContentSize());
    // The width that the old text takes up in its parent: 200 at scale 0.5 gives 100.
    label->setLineWidth(old->getContentSize().width * old->getScaleX(), true);
    old->getParent()->addChild(label, old->getLocalZOrder());
    // Comes last, since it may destroy the old text that the lines above read; pointers to it are
    // not to be used afterwards.
    old->removeFromParent();
    return label;
}
