/*
 * Drives a list whose panels are filled one record at a time. CreateProductView finds the scroll
 * view and hands the model panel to the base list once. A refresh then marks records in outdated_,
 * and the overrides IsNeedSetting and PanelSetting_Unique tell which panels need filling, fill
 * them and clear the marks. focus_ keeps the wanted record even while the list isn't bound yet.
 */
#include "game/menu/list/unit_selection.h"

#include "game/app/stage/screen.h"
#include "game/ui/layout/widget_trait.h"
#include "game/ui/touch/long_tap.h"

void CUnitSelection::Initialize(Widget* region) {
    if (layout_) layout_->removeFromParent();
    const char* path = GetJsonPath(kList);
    layout_ = path ? CAppTool::pWidgetLayout(path, 0) : nullptr;
    if (layout_) region->addChild(layout_.get());
    blinking_.Initialize(layout_.get());
    swelling_.Initialize(layout_.get());
}

void CUnitSelection::Terminate() {
    numbers_.Terminate();
    adjusters_.Terminate();
    blinking_.Terminate();
    swelling_.Terminate();
    outdated_.clear();
    if (RefPtr<Layout> layout = std::exchange(layout_, nullptr)) layout->removeFromParent();
    view_ = nullptr;
    focus_ = 0;
    built_ = false;
}

ScrollView* CUnitSelection::CreateProductView(Layout* layout, unsigned count) {
    view_ = CAppUIUtil::GetScrollView(layout, "scroll");
    if (!view_) return nullptr;
    view_->setVisible(count > 0);
    if (count == 0) {
        if (built_) RefreshProductPanel(0, focus_);  // or the next refresh would ask for the old rows
        if (Widget* bar = CAppUIUtil::FindWidget(layout, "img_scrollbar")) bar->setVisible(false);
        return view_.get();
    }
    if (!built_) built_ = Bind(layout);
    // A focus set before the list was bound takes effect here: FocusProductPanel(7) only stores 7
    // then, and this call scrolls to it.
    if (built_) RefreshProductPanel(count, focus_);
    return view_.get();
}

bool CUnitSelection::Bind(Layout* layout) {
    const char* path = GetJsonPath(kPanel);
    Widget* place = path ? static_cast<Widget*>(CAppTool::pWidgetLayout(path, 1)) : view_.get();
    RefPtr<Layout> model = CAppUIUtil::GetLayout(place, "panel_1");
    if (!model) return false;
    model->removeFromParent();
    // As -1 matches no record's index, a panel that still has the model's tag counts as not yet
    // built.
    model->setTag(-1);
    PresetProductPanel(model.get());
    auto* slider = CAppUIUtil::GetOrNull<Slider>(layout, "slider_1");
    CScrollPaneListMenu::Initialize(view_.get(), model.get(), slider);
    return true;
}

void CUnitSelection::RefreshProductPanel(unsigned count, unsigned focus) {
    if (built_) {
        // Sized before RefreshList, since IsNeedSetting reads it with at(), which throws for an
        // index past the end.
        outdated_.assign(count, true);
        RefreshList(count);
    }
    FocusProductPanel(focus);
}

void CUnitSelection::RefreshProductPanel() {
    outdated_.assign(outdated_.size(), true);
    RefreshOnly();
}

void CUnitSelection::FocusProductPanel(unsigned index) {
    if (built_) ScrollToPanel(index, 0);
    focus_ = index;
}

void CUnitSelection::StopProductPanel() {
    constexpr float kLongerThanAnyScroll = 1000;
    if (view_) view_->update(kLongerThanAnyScroll);
}

bool CUnitSelection::IsNeedSetting(unsigned index, Layout* panel) const {
    // A panel that moves from record 3 to record 9 still has tag 3, so it is filled even when 9
    // isn't marked.
    return outdated_.at(index) || IsBuiltProductPanel(panel, index);
}

void CUnitSelection::PanelSetting_Unique(unsigned index, Layout* panel) {
    panel->setTag(static_cast<int>(index));
    outdated_[index] = false;
    BuildProductPanel(panel, index);
}

void CUnitSelection::SetTapEvent(Widget* widget, tTapHandler onTap, tTapHandler onLongTap) {
    auto touchFunction = [](tTapHandler& handler) -> CLongtapNode::Function {
        // An empty handler has to stay an empty function; wrapped in the lambda it would look set
        // and throw when called.
        if (!handler.function) return nullptr;
        return [function = std::move(handler.function)](Widget* sender, Widget::TouchEvent) {
            function(sender);
        };
    };
    CWidgetTrait::SetTapEvent(widget, touchFunction(onTap), touchFunction(onLongTap));
}
