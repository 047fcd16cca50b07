/*
 * Gathers the lines of a story as they are said and builds widgets for them only on request. Add
 * just queues an entry; Create copies the parts of a template panel for each queued entry and
 * empties the queue, so the list grows by what is new. Ready has to come first, since it takes
 * that template out of the layout.
 */
#include "game/quest/story/story_log.h"

#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"

using namespace CAppUIUtil;

void CStoryLog::Ready(const std::string& layout) {
    CUIBase::Initialize(this, layout, 0);
    AddSubTitle("");
    model_ = GetWidget("log_base_panel");
    // The RefPtr keeps the template alive once it has left the tree.
    if (model_) model_->removeFromParent();
    OnTap("button_1", Se::Tap, [this] { Show(false); });
    Show(false);
}

void CStoryLog::Add(const std::string& name, const std::string& text) {
    waiting_.emplace_back(name, name.empty() ? "[" + text + "$c{FFFFFF}]" : text);
}

void CStoryLog::AddSubTitle(const std::string& text) {
    SetTextTag(CAppUIUtil::GetText(GetRoot(), "txt_title"), text);
}

void CStoryLog::Create() {
    ScrollView* list = GetScroll("scroll_1");
    // On this return the queue stays whole for a later call.
    if (!list || !model_ || waiting_.empty()) return;
    auto append = [&](const char* part) {
        Widget* model = CAppUIUtil::GetWidget(model_.get(), part);
        Widget* copy = model ? model->clone() : nullptr;
        if (copy) list->addChild(copy);
        return copy;
    };
    for (auto& [name, text] : std::exchange(waiting_, {})) {
        if (!name.empty()) SetTextTag(CAppUIUtil::GetText(append("panel_top"), "txt_name_1"), name);
        SetTextTag(CAppUIUtil::GetText(append("txt_message"), "txt_message"), text);
        append("panel_buttom");
    }
    Slider* slider = GetSlider("slider_1");
    Ajustment(list);
    AttachSlider(list, slider);
    list->jumpToPercentVertical(100);
    AjustmentSliderToScrollView(slider, list);
}
