// Lists: a scroll view filled with copies of one panel, and the slider beside it.
//
//     std::vector<Widget*> rows = CAppUIUtil::CreateList(scroll, panel, count, slider);
//
// For hundreds of rows see game/ui/list/panel_list.h, which makes only the panels in view; to change a list
// in place game/ui/list/scroll_list_edit.h.
#pragma once

#include "engine/ui/scroll_view.h"

namespace CAppUIUtil {

// --- Building ---
// The first item is the template itself; with 0 items it leaves the layout. The list is laid out in one
// column (or row, by the view's direction), the second form in a grid, and gets its slider.
std::vector<Widget*> CreateList(ScrollView* view, Widget* model, int count, Slider* slider = nullptr);
std::vector<Widget*> CreateList2(ScrollView* view, Widget* model, int count, Slider* slider = nullptr);

// Lays the items out anew, one touching the other, and sizes the view's inner container to them. The list
// stays scrolled as it was, as far as it still reaches.
void Ajustment(ScrollView* view);
void AjustmentVertical(ScrollView* view);
void AjustmentHorizontal(ScrollView* view);
// In as many columns as fit, with the first item's margin. Answers (rows, columns).
std::pair<int, int> AjustmentParagraph(ScrollView* view);
// One row of all children but the first, which is the hidden template; they overlap when there is no room.
void AjustmentPile(Widget* widget);
// The container grows to hold all items.
void RecalcInnerContainerHeight(ScrollView* view);

// --- Scrolling ---
bool IsNeedScroll(ScrollView* view);
// Shows the top, and lets the list scroll only if there is more than fits.
void FixList(ScrollView* view, Slider* slider);
// Aliens may stand below a short list, as "img_company" beside the view. They go when its rows need the
// place.
void MakeRoomForRows(ScrollView* view, float height);
// Further than this the finger drags the list instead of pressing an item; not enabled: never.
void ScrollForcus(ScrollView* view, bool enabled, float distance = 20);
void AutoScrollSpeed(ScrollView* view, float maxSpeed, float deceleration);
// The percent that brings a point of the inner container to this share of the view's height, from below.
float CalcScrollPercent(ScrollView* view, Vec2 point, float ratio);

// --- The slider as scroll bar ---
// Each follows the other from now on. The slider hides when there is nothing to scroll.
void AttachSlider(ScrollView* view, Slider* slider);
// Only the list follows; the slider grows broader under the finger.
void FollowSlider(ScrollView* view, Slider* slider);
// With the frame around it, if that is an image.
void ViewSlider(Slider* slider, bool visible);
void AjustmentSliderToScrollView(Slider* slider, ScrollView* view);
void AjustmentScrollViewToSlider(ScrollView* view, Slider* slider, bool jump);
// The shorter the list, the longer the ball.
void matchSliderWithScrollviewSize(ScrollView* view, Slider* slider);

// --- Helpers ---
std::vector<Widget*> GetListItems(ScrollView* view);
// Puts the list back to where it was scrolled (ScrollView::getPositionShare), but not past its end.
void RestoreScrollPlace(ScrollView* view, Vec2 share);

}  // namespace CAppUIUtil

// Holds a list and its slider together.
class CAppScrollViewSlider : public Node {
public:
    static CAppScrollViewSlider* create(Slider* slider, ScrollView* view);

    // Sets the slider from the list.
    void Ajustment();
    void AddEventListenerScrollView(Callback<void(ScrollView*, ScrollView::Event)> function);

private:
    RefPtr<Slider> slider_;
    RefPtr<ScrollView> view_;
};
