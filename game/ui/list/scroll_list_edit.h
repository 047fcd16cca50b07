// Changing a list in place: inserting, removing, filtering.
#pragma once

#include "game/ui/list/scroll_list.h"

// An item that is to go into a list, below another one. The list stays aligned to its top.
class CScrollViewItem {
public:
    CScrollViewItem(ScrollView* view, Widget* item) : view_(view), item_(item) {}

    void AddItemByName(std::string_view name);
    void AddItemByTag(int tag);

private:
    void AddBelow(const std::function<bool(Widget*)>& fits);

    RefPtr<ScrollView> view_;
    RefPtr<Widget> item_;
};

namespace CAppUIUtil {

inline void AddScrollViewItemByName(CScrollViewItem& entry, std::string_view name) {
    entry.AddItemByName(name);
}
inline void AddScrollViewItemByTag(CScrollViewItem& entry, int tag) { entry.AddItemByTag(tag); }
// Takes an item out and closes the gap.
void DelScrollViewItem(ScrollView* view, size_t index);

// Shows, hides and sorts the items without building the list again. Call the first function once, before any
// change.
struct tListSelectInfo {
    RefPtr<ScrollView> view;
    RefPtr<Slider> slider;
    Vec2 base;
    Size inner;
};
void BeforeListSelect(Widget* root, tListSelectInfo& info, std::string_view scroll, std::string_view slider);
// For each item its place from the top, or a negative number to hide it.
void ListSelect(tListSelectInfo& info, const std::vector<int>& order);

}  // namespace CAppUIUtil
