/*
 * Changes a finished list by moving the items it has. Inserting and deleting shift the items
 * around the changed place and fit the container's height, so that the list keeps to its top.
 * Filtering works from a saved state: BeforeListSelect notes the view, the slider, the items' x
 * and the inner size, and ListSelect can then be called again and again with a new order.
 */
#include "game/ui/list/scroll_list_edit.h"

#include <algorithm>

#include "engine/scene/engine.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/layout/find.h"

namespace {

float bottomOf(Widget* item) { return item->getPositionY() - item->getAnchorPointInPoints().y; }
float topOf(Widget* item) { return bottomOf(item) + item->getContentSize().height; }
void moveUp(Widget* item, float way) { item->setPositionY(item->getPositionY() + way); }

}  // namespace

// The search is over when the call returns, so the text behind the name needn't live longer.
void CScrollViewItem::AddItemByName(std::string_view name) {
    AddBelow([name](Widget* item) { return item->getName() == name; });
}

void CScrollViewItem::AddItemByTag(int tag) {
    AddBelow([tag](Widget* item) { return item->getTag() == tag; });
}

// Takes the first item that fits; if there is none, the list stays as it was. The item before it
// in the list must be the one right above it, since the gap between those two is repeated for the
// new item.
void CScrollViewItem::AddBelow(const std::function<bool(Widget*)>& fits) {
    if (!view_ || !item_) return;
    std::vector<Widget*> items = CAppUIUtil::GetListItems(view_.get());
    auto found = std::find_if(items.begin(), items.end(), fits);
    if (found == items.end()) return;

    Widget* above = *found;
    Size inner = view_->getInnerSize();
    float gap = (found == items.begin() ? inner.height : bottomOf(found[-1])) - topOf(above);
    float way = item_->getContentSize().height + gap;
    float bottom = bottomOf(above) - way;
    std::vector<Widget*> below(found + 1, items.end());
    // Items at the same height as the found one stay beside it.
    for (Widget* item : below) {
        if (item->getPositionY() < above->getPositionY()) moveUp(item, -way);
    }
    item_->setPosition(above->getPositionX(), bottom + item_->getAnchorPointInPoints().y);
    view_->addChild(item_.get());
    for (Widget* item : below) view_->moveAmongEquals(item, false);  // the new one takes its place in the row

    // The container grows at its top, so everything moves up by the same way. With an inner height
    // of 400 and a new item of 50 without gap, an item that ended at 400 ends at 450, again at the
    // top, and those below are back at their old heights.
    view_->setInnerSize({inner.width, inner.height + way});
    for (Widget* item : CAppUIUtil::GetListItems(view_.get())) moveUp(item, way);
}

namespace CAppUIUtil {

void DelScrollViewItem(ScrollView* view, size_t index) {
    std::vector<Widget*> items = GetListItems(view);
    if (index >= items.size()) return;
    // Keeps the item alive after removeChild, as its position is still needed below.
    RefPtr<Widget> removed = items[index];
    // Found by height and not by list order, so it also works for items that were moved.
    Widget* next = nullptr;  // the one just above
    for (Widget* item : items) {
        if (item->getPositionY() <= removed->getPositionY()) continue;
        if (!next || item->getPositionY() < next->getPositionY()) next = item;
    }
    Size inner = view->getInnerSize();
    float gap = (next ? bottomOf(next) : inner.height) - topOf(removed.get());
    float way = removed->getContentSize().height + gap;
    view->removeChild(removed.get());
    view->setInnerSize({inner.width, inner.height - way});
    // A short list can't shrink any more: then the items below come up.
    float shrunk = inner.height - view->getInnerSize().height;
    // If the container shrank by the full 100 of an item, those above come down by 100 and those
    // below stay. If it couldn't shrink, those above stay and those below come up by 100.
    for (Widget* item : items) {
        if (item == removed.get()) continue;
        moveUp(item, item->getPositionY() > removed->getPositionY() ? -shrunk : way - shrunk);
    }
}

void BeforeListSelect(Widget* root, tListSelectInfo& info, std::string_view scroll, std::string_view slider) {
    info.view = GetScrollView(root, scroll);
    info.slider = GetSlider(root, slider);
    if (!info.view) return;
    std::vector<Widget*> items = GetListItems(info.view.get());
    // ListSelect uses the x of this for all shown items. It moves hidden ones far aside, so a
    // later call here could pick up the wrong x.
    if (!items.empty()) info.base = items.back()->getPosition();
    info.inner = info.view->getInnerSize();
}

void ListSelect(tListSelectInfo& info, const std::vector<int>& order) {
    ScrollView* view = info.view.get();
    std::vector<Widget*> items = GetListItems(view);
    // Items without an entry in the order stay untouched, and surplus entries are ignored.
    items.resize(std::min(items.size(), order.size()));
    float sum = 0;
    for (size_t i = 0; i < items.size(); ++i) {
        if (order[i] >= 0) sum += items[i]->getContentSize().height;
    }
    // Can wait until here, because a null view has no items and the loops above do nothing.
    if (!view) return;
    Vec2 share = view->getPositionShare();
    view->setInnerSize({info.inner.width, std::max(sum, info.inner.height)});

    // Places from the top down, measured with the shown items in list order, so sorting expects
    // equal heights. With items of 100, a container of 300 and the order 1, -1, 0, the places are
    // at 200 and 100: the third item gets 200, the first 100, and the second is hidden. Items
    // given the same number would lie on one another.
    std::vector<Vec2> slots;
    float y = view->getInnerSize().height;
    for (size_t i = 0; i < items.size(); ++i) {
        if (order[i] < 0) continue;
        y -= items[i]->getContentSize().height;
        slots.push_back({info.base.x, y + items[i]->getAnchorPointInPoints().y});
    }
    float outside = Engine::get().getWindowSize().width * 3;
    for (size_t i = 0; i < items.size(); ++i) {
        bool shown = order[i] >= 0 && static_cast<size_t>(order[i]) < slots.size();
        items[i]->setVisible(shown);
        items[i]->setPosition(shown ? slots[order[i]] : Vec2{outside, items[i]->getPositionY()});
    }
    RestoreScrollPlace(view, share);
    // Comes after the scroll place is restored, since the percent is read from it.
    AjustmentSliderToScrollView(info.slider.get(), view);
    ViewSlider(info.slider.get(), IsNeedScroll(view));
}

}  // namespace CAppUIUtil
