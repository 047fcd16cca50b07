/*
 * Shows a long vertical list with just enough panels to cover the view, and uses them again as the
 * player scrolls. Panels wander between shown_, which is keyed by item index, and pool_, where
 * they wait for their next item. ResizeView sets the count and the height of the inner area, then
 * a forced Culling works out the items in view and has the owner fill their panels through
 * PanelSetting. Later scroll events call Culling unforced, which acts only when the first item
 * changes.
 */
#include "game/ui/list/panel_list.h"

#include <algorithm>
#include <cmath>

#include "game/ui/layout/find.h"

void CScrollListPanelManager::SetScrollView(ScrollView* view, Slider* slider) {
    view_ = view;
    slider_ = slider;
    if (!view) return;
    // The function holds a bare pointer to the manager, and the view may outlive it. The weak
    // pointer to alive_ tells whether the manager is still there.
    view->setScrollFunction(
        [this, alive = std::weak_ptr(alive_)](ScrollView* sender, ScrollView::Event event) {
            // An owner that answers true has dealt with the event itself: neither the panels nor
            // the slider follow it then.
            if (alive.expired() || owner_->CallbackScrollViewEvent(sender, event)) return;
            Culling(false);
            CAppUIUtil::AjustmentSliderToScrollView(slider_.get(), sender);
        });
    CAppUIUtil::ScrollForcus(view, true);
    CAppUIUtil::AutoScrollSpeed(view, 2000, -1000);
    CAppUIUtil::FollowSlider(view, slider);
}

// GetColumns, ResizeView and Culling divide by the panel's size, so a check of this kind has to
// come before them.
bool CScrollListPanelManager::IsReady() const {
    if (!view_ || !model_ || view_->getDirection() != ScrollView::Direction::Vertical) return false;
    Size panel = model_->getContentSize();
    return panel.width > 0 && panel.height > 0;
}

unsigned CScrollListPanelManager::GetColumns() const {
    float columns = view_->getContentSize().width / model_->getContentSize().width;
    // A view 640 wide holds 3 panels of 200. A panel wider than the view would give 0, and the
    // count is used as a divisor, hence at least 1.
    return std::max(static_cast<unsigned>(columns), 1u);
}

// Sends the panels back to the pool and starts at the top. It shows nothing itself: Culling(true)
// has to follow.
void CScrollListPanelManager::ResizeView(unsigned count) {
    while (!shown_.empty()) TakeAway(shown_.begin());
    count_ = 0;  // the view tells of every step below, and nothing is to be shown yet
    if (IsReady()) {
        // Rounds up, so 10 items in 3 columns get (10 + 2) / 3 = 4 rows.
        unsigned rows = (count + GetColumns() - 1) / GetColumns();
        view_->setInnerSize({view_->getContentSize().width, rows * model_->getContentSize().height});
        CAppUIUtil::MakeRoomForRows(view_.get(), rows * model_->getContentSize().height);
        view_->jumpToTop();
        if (slider_) {
            bool scrolls = CAppUIUtil::IsNeedScroll(view_.get());
            CAppUIUtil::ViewSlider(slider_.get(), scrolls);
            slider_->setTouchEnabled(scrolls);
            CAppUIUtil::matchSliderWithScrollviewSize(view_.get(), slider_.get());
            slider_->setPercent(0);
        }
    }
    count_ = count;
}

void CScrollListPanelManager::Culling(bool force) {
    if (!IsReady()) return;
    float height = view_->getContentSize().height, row = model_->getContentSize().height;
    // A row that is cut off at both ends of the view needs one panel more, unless it is cut off by a trifle.
    float whole = std::floor(height / row);
    // A view of 500 with rows of 120 holds 4.17 rows, and can touch 4 + 2 = 6 of them. At 480 it
    // holds exactly 4, and 5 are enough.
    unsigned rows = static_cast<unsigned>(whole) + (height / row - whole < 0.1f ? 1 : 2);
    // Never more than count_, which also keeps the unsigned subtraction below from wrapping round.
    unsigned alive = std::min(GetColumns() * rows, count_);

    // The distance scrolled from the top. With an inner height of 1200, a view of 500 and a
    // position of -450 it is 250, so 2 rows of 120 have passed and 3 columns make item 6 the
    // first. Pulled beyond the top it is negative and counts as 0.
    float above = view_->getInnerSize().height - height + view_->getInnerPosition().y;
    auto passed = static_cast<unsigned>(std::max(above, 0.0f) / row);
    unsigned first = std::min(passed * GetColumns(), count_ - alive);
    // The same first item means the same range. A refresh forces its way past this, since the
    // contents may differ all the same.
    if (first == first_ && !force) return;
    first_ = first;

    for (auto panel = shown_.begin(); panel != shown_.end();) {
        // Taken beforehand, because TakeAway erases the entry that the iterator stands on.
        auto next = std::next(panel);
        if (panel->first < first || panel->first >= first + alive) TakeAway(panel);
        panel = next;
    }
    // Comes after the removal, so that the panels just freed are used before new ones are cloned.
    // Panels that stayed in view are handed to the owner again too.
    for (unsigned i = first; i < first + alive; ++i) ShowPanel(i);
}

void CScrollListPanelManager::TakeAway(std::map<unsigned, RefPtr<Layout>>::iterator panel) {
    panel->second->removeFromParent(false);
    // The pool takes its reference before shown_ drops its own, so the panel is never without a
    // holder.
    pool_.push_back(panel->second);
    shown_.erase(panel);
}

void CScrollListPanelManager::ShowPanel(unsigned index) {
    if (Layout* panel = FindPanel(index)) return owner_->PanelSetting(index, panel);
    if (pool_.empty()) pool_.push_back(static_cast<Layout*>(model_->clone()));
    // The first one: when the list is refreshed, most panels show the same pictures as before.
    RefPtr<Layout> panel = pool_.front();
    pool_.erase(pool_.begin());
    // Entered before the owner is called, so FindPanel already knows the panel during
    // PanelSetting.
    shown_[index] = panel;
    owner_->PanelSetting(index, panel.get());
    view_->addChild(panel.get());
    panel->setPosition(CalcPanelPosition(index, false));

    for (int tag : updatedTags_) {
        if (Node* widget = panel->findByTag(tag)) widget->scheduleUpdate();
    }
    for (auto& name : updatedNames_) {
        if (Widget* widget = CAppUIUtil::FindWidget(panel.get(), name)) widget->scheduleUpdate();
    }
    // A frame that is tinted on the template is tinted on every panel.
    for (auto* name : {"img_textframe", "img_textframe_2"}) {
        auto* from = CAppUIUtil::GetOrNull<ImageView>(model_.get(), name);
        auto* to = CAppUIUtil::GetOrNull<ImageView>(panel.get(), name);
        if (from && to) to->setColor(from->getColor());
    }
}

// ShowPanel leaves a panel that is already shown where it is, so this is what moves it when the
// height of the inner area has changed.
void CScrollListPanelManager::ResetPanelPos() {
    for (auto& [index, panel] : shown_) panel->setPosition(CalcPanelPosition(index, false));
}

void CScrollListPanelManager::ScrollToPanel(unsigned index, float seconds) {
    if (!IsReady()) return;
    // The place follows from the index alone, so the item needs no panel at the moment.
    float percent = CAppUIUtil::CalcScrollPercent(view_.get(), CalcPanelPosition(index, true), 0.5f);
    view_->scrollToPercentVertical(percent, seconds, false);
}

Vec2 CScrollListPanelManager::CalcPanelPosition(unsigned index, bool centred) const {
    if (!IsReady()) return {};
    auto [width, height] = model_->getContentSize();
    unsigned row = index / GetColumns(), column = index % GetColumns();
    // Rows count from the top, but y grows from the bottom. With panels of 200 by 120, 3 columns
    // and an inner height of 1200, item 7 is in row 2, column 1: its corner is at (200, 840), its
    // middle at (300, 900).
    Vec2 corner{column * width, view_->getInnerSize().height - (row + 1) * height};
    return centred ? corner + Vec2{width / 2, height / 2} : corner;
}

Layout* CScrollListPanelManager::FindPanel(unsigned index) const {
    auto found = shown_.find(index);
    return found != shown_.end() ? found->second.get() : nullptr;
}

// Searches only the panels in use, so an item out of view gives null even if its panel once had
// this tag.
Layout* CScrollListPanelManager::FindPanelByTag(int tag) const {
    for (auto& [index, panel] : shown_) {
        if (panel->getTag() == tag) return panel.get();
    }
    return nullptr;
}

// --- The owner ---

void CScrollPaneListMenu::Initialize(ScrollView* view, Layout* panel, Slider* slider) {
    panels_.SetScrollView(view, slider);
    panels_.SetBasePanel(panel);
}

void CScrollPaneListMenu::RefreshList(unsigned count) {
    ++refreshes_;
    panels_.ResizeView(count);
    // Forced, because after ResizeView the first item is often 0 as before, and an unforced call
    // would leave the list empty.
    panels_.Culling(true);
}

// For changed contents with the same count: the scroll position stays, while RefreshList goes back
// to the top.
void CScrollPaneListMenu::RefreshOnly() {
    ++refreshes_;
    panels_.Culling(true);
    panels_.ResetPanelPos();
}

void CScrollPaneListMenu::PanelSetting(unsigned index, Layout* panel) {
    // Culling hands over the whole range whenever it moves by a row, so this question spares
    // panels that need no new contents.
    if (IsNeedSetting(index, panel)) PanelSetting_Unique(index, panel);
}
