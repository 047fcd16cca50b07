/*
 * Fills a scroll view with copies of one panel, places them from the top or the left, and couples
 * the view with a slider. CreateList and CreateList2 go the whole way: copy, place, then FixList,
 * which jumps to the top and settles whether the view scrolls. Placing has to come first, because
 * that question is answered from the inner container's size, which placing sets. Heights count
 * from the bottom of the container, so a new height means new positions for the items. The order
 * of the view's children is the order of the list.
 */
#include "game/ui/list/scroll_list.h"

#include <algorithm>

#include "engine/scene/engine.h"
#include "game/ui/layout/find.h"

namespace CAppUIUtil {

namespace {

bool isHorizontal(ScrollView* view) { return view->getDirection() == ScrollView::Direction::Horizontal; }

void setInnerHeight(ScrollView* view, float height) {
    view->setInnerSize({view->getInnerSize().width, height});
}

// The model has to be in the view already: it becomes the first item without being added, and
// count - 1 clones follow it. With a count of 0 or less it is taken from its parent and the result
// is empty.
std::vector<Widget*> createItems(ScrollView* view, Widget* model, int count) {
    if (!view || !model) return {};
    if (count <= 0) {
        model->removeFromParent();
        return {};
    }
    std::vector<Widget*> items = {model};
    for (int i = 1; i < count; ++i) {
        items.push_back(model->clone());
        view->addChild(items.back());
    }
    return items;
}

// A position is that of the anchor point, so the anchor's offset is taken off to get the lower
// edge. Scaling isn't considered.
float bottomOf(const Widget* widget) { return widget->getPositionY() - widget->getAnchorPointInPoints().y; }

void setBallScale(ScrollView* view, Slider* slider, float across) {
    if (isHorizontal(view))
        slider->setBallScale(1, across);
    else
        slider->setBallScale(across, 1);
}

}  // namespace

// Children that aren't widgets are skipped. A null view gives an empty result, on which
// RecalcInnerContainerHeight relies instead of checking the view itself.
std::vector<Widget*> GetListItems(ScrollView* view) {
    std::vector<Widget*> items;
    if (!view) return items;
    for (auto& child : view->getChildren()) {
        if (auto* widget = dynamic_cast<Widget*>(child.get())) items.push_back(widget);
    }
    return items;
}

// The share is the container's offset divided by the view's size, and it runs below zero. An inner
// height of 1000 in a view of 400 allows down to -600 / 400 = -1.5; once the container has shrunk
// to 600, a saved -1.5 is raised to -0.5. A side of 0 is passed over, as it can't be divided by.
void RestoreScrollPlace(ScrollView* view, Vec2 share) {
    Size inner = view->getInnerSize(), size = view->getContentSize();
    if (size.height > 0) share.y = std::max(share.y, -(inner.height - size.height) / size.height);
    if (size.width > 0) share.x = std::max(share.x, -(inner.width - size.width) / size.width);
    view->setPositionShare(share);
}

// --- Building ---

std::vector<Widget*> CreateList(ScrollView* view, Widget* model, int count, Slider* slider) {
    std::vector<Widget*> items = createItems(view, model, count);
    Ajustment(view);
    FixList(view, slider);
    return items;
}

std::vector<Widget*> CreateList2(ScrollView* view, Widget* model, int count, Slider* slider) {
    std::vector<Widget*> items = createItems(view, model, count);
    AjustmentParagraph(view);
    FixList(view, slider);
    return items;
}

void Ajustment(ScrollView* view) {
    if (!view) return;
    if (view->getDirection() == ScrollView::Direction::Vertical) AjustmentVertical(view);
    if (view->getDirection() == ScrollView::Direction::Horizontal) AjustmentHorizontal(view);
}

void AjustmentVertical(ScrollView* view) {
    if (!view) return;
    std::vector<Widget*> items = GetListItems(view);
    // Taken before the container changes its size, and put back when the items have their new
    // places.
    Vec2 share = view->getPositionShare();
    Size size = view->getContentSize();
    float sum = 0;
    for (Widget* item : items) sum += item->getContentSize().height;
    // At least as high as the view, so that a short list hangs from the top: three items of 100 in
    // a view of 400 get lower edges of 300, 200 and 100.
    view->setInnerSize({size.width, std::max(sum, size.height)});

    float y = view->getInnerSize().height;
    for (Widget* item : items) {
        y -= item->getContentSize().height;
        item->setPositionY(y + item->getAnchorPointInPoints().y);
    }
    RestoreScrollPlace(view, share);
}

void AjustmentHorizontal(ScrollView* view) {
    if (!view) return;
    std::vector<Widget*> items = GetListItems(view);
    Vec2 share = view->getPositionShare();
    Size size = view->getContentSize();
    float x = 0;
    for (Widget* item : items) {
        item->setPositionX(x + item->getAnchorPointInPoints().x);
        x += item->getContentSize().width;
    }
    // The width can come last, since positions counted from the left don't depend on it, unlike
    // the heights in AjustmentVertical.
    view->setInnerSize({std::max(x, size.width), size.height});
    RestoreScrollPlace(view, share);
}

std::pair<int, int> AjustmentParagraph(ScrollView* view) {
    if (!view) return {0, 0};
    std::vector<Widget*> items = GetListItems(view);
    if (items.empty()) {
        setInnerHeight(view, 0);  // nothing to scroll through
        return {0, 0};
    }
    auto [width, height] = items[0]->getContentSize();
    float anchor = items[0]->getAnchorPoint().x;
    // The left edge of the first item is the margin, and its size counts for all items. The layout
    // puts that item back on the same edge, so a repeated call finds the same margin.
    float margin = items[0]->getPositionX() - width * anchor;
    float room = view->getInnerSize().width - margin;
    // Columns are rounded down, but to no fewer than one, and rows are rounded up. With an inner
    // width of 640, a margin of 20 and items 200 wide, 620 / 200 gives 3 columns, and 7 items need
    // (7 + 2) / 3 = 3 rows.
    int columns = width > 0 ? std::max(static_cast<int>(room / width), 1) : 1;
    int count = static_cast<int>(items.size());
    int rows = (count + columns - 1) / columns;

    setInnerHeight(view, height * rows + margin);
    float top = view->getInnerSize().height - height;
    for (int i = 0; i < count; ++i) {
        int column = i % columns, row = i / columns;
        items[i]->setPosition(margin + column * width * (1 - anchor) + width * anchor, top - row * height);
    }
    return {rows, columns};
}

void AjustmentPile(Widget* widget) {
    if (!widget || widget->getChildren().empty()) return;
    Node::Children children = widget->getChildren();
    Node& model = *children[0];
    model.setVisible(false);
    float width = model.getContentSize().width;
    float margin = model.getPositionX() - model.getAnchorPointInPoints().x;
    float step = width + margin, room = widget->getContentSize().width - margin;
    int count = static_cast<int>(children.size()) - 1;
    // Negative when the children have to overlap, else 0; a single child would mean dividing by 0.
    // With a width of 100, a margin of 10 and 430 to fill, five children need 550 but have 420, so
    // the spacing is -130 / 4 = -32.5. The last one then starts at 320 and ends at 420, which
    // leaves the margin on the right too.
    float spacing = count > 1 && count * step > room ? (room - count * step) / (count - 1) : 0;
    for (int i = 1; i <= count; ++i) {
        Node& child = *children[i];
        child.setPositionX((i - 1) * (step + spacing) + margin + child.getAnchorPointInPoints().x);
        if (TextBMFont* order = GetTextOrNull(dynamic_cast<Widget*>(&child), "text_order"))
            order->setString(std::to_string(i));
    }
}

void RecalcInnerContainerHeight(ScrollView* view) {
    std::vector<Widget*> items = GetListItems(view);
    if (items.empty()) return;
    // Both start from the container as it is, so it can grow but not shrink. If the lowest item
    // begins at -150, all move up by 150, and one that ended at 400 now asks for a height of 550.
    float bottom = 0, top = view->getInnerSize().height;
    for (Widget* item : items) bottom = std::min(bottom, bottomOf(item));
    for (Widget* item : items) {
        item->setPositionY(item->getPositionY() - bottom);
        top = std::max(top, bottomOf(item) + item->getContentSize().height);
    }
    setInnerHeight(view, top);
}

// --- Scrolling ---

bool IsNeedScroll(ScrollView* view) {
    if (!view) return false;
    Size inner = view->getInnerSize(), size = view->getContentSize();
    return isHorizontal(view) ? inner.width > size.width : inner.height > size.height;
}

void FixList(ScrollView* view, Slider* slider) {
    if (!view) return;
    // The lowest edge of the items. An empty list keeps the container's top here, so its rows
    // count as 0 high.
    float bottom = view->getInnerSize().height;
    for (Widget* item : GetListItems(view)) bottom = std::min(bottom, bottomOf(item));
    MakeRoomForRows(view, view->getInnerSize().height - bottom);
    view->jumpToTop();
    AttachSlider(view, slider);
    bool scrolls = IsNeedScroll(view);
    // A list that fits neither bounces nor takes touches. The rest, the ball's length and the
    // speed, matters only to one that scrolls.
    view->setBounceEnabled(scrolls);
    view->setTouchEnabled(scrolls);
    ScrollForcus(view, scrolls);
    if (!scrolls) return;
    matchSliderWithScrollviewSize(view, slider);
    AutoScrollSpeed(view, 2000, -1000);
}

// Works in the space of the view's parent, and the view must not be null. With the view's lower
// edge at 100 and a height of 600, rows of 250 end at 450: a picture whose top is at 430 stays,
// but goes when the rows reach 300 and end at 400.
void MakeRoomForRows(ScrollView* view, float height) {
    Node* parent = view->getParent();
    auto* company = parent ? dynamic_cast<Widget*>(parent->getChildByName("img_company")) : nullptr;
    if (!company) return;
    float rowsEnd = bottomOf(view) + view->getContentSize().height - height;
    company->setVisible(bottomOf(company) + company->getContentSize().height <= rowsEnd);
}

// When not enabled, the given distance is ignored for one that a finger won't cover.
void ScrollForcus(ScrollView* view, bool enabled, float distance) {
    constexpr float kNever = 10000;
    if (view) view->setChildFocusDistance(enabled ? distance : kNever);
}

void AutoScrollSpeed(ScrollView* view, float maxSpeed, float deceleration) {
    if (!view) return;
    view->setAutoScrollMaxSpeed(maxSpeed);
    view->setAutoScrollDeceleration(deceleration);
}

float CalcScrollPercent(ScrollView* view, Vec2 point, float ratio) {
    if (!view || view->getDirection() != ScrollView::Direction::Vertical) return 0;
    float height = view->getContentSize().height, way = view->getInnerSize().height - height;
    if (way <= 0) return 0;
    // Where the point should stand above the view's lower edge. With an inner height of 1000, a
    // view of 400, the point at 500 and a ratio of 0.5, this is 200, and (600 - 500 + 200) / 600
    // gives 50 percent. Points too near either end are held at 0 or 100.
    float below = std::clamp(ratio, 0.0f, 1.0f) * height;
    if (point.y > below && point.y >= way + height - below) return 0;
    return std::clamp((way - point.y + below) / way * 100, 0.0f, 100.0f);
}

// --- The slider as scroll bar ---

void AttachSlider(ScrollView* view, Slider* slider) {
    if (!view || !slider) return;
    // Depends on the inner size, so the items must be laid out before. For a list that fits, the
    // slider is hidden and callbacks set earlier stay as they are.
    bool scrolls = IsNeedScroll(view);
    ViewSlider(slider, scrolls);
    if (!scrolls) return;

    // Either may be removed before the other.
    view->setScrollFunction([slider = WeakPtr(slider)](ScrollView* sender, ScrollView::Event event) {
        if (event == ScrollView::Event::Scrolling) AjustmentSliderToScrollView(slider.get(), sender);
    });
    FollowSlider(view, slider);
}

void FollowSlider(ScrollView* view, Slider* slider) {
    if (!view || !slider) return;
    slider->setSlideFunction([view = WeakPtr(view)](Slider* sender, Slider::Event event) {
        // Letting go of the ball neither moves the list nor broadens the ball again. Pressing it
        // makes the list jump, while other events let it glide there.
        if (!view || event == Slider::Event::BallReleased) return;
        AjustmentScrollViewToSlider(view.get(), sender, event == Slider::Event::BallPressed);
        setBallScale(view.get(), sender, 1.5f);
    });
    // The ball gets its plain size back here, also when the touch is cancelled.
    slider->setTouchFunction([](Widget* sender, Widget::TouchEvent event) {
        if (event == Widget::TouchEvent::Ended || event == Widget::TouchEvent::Cancelled)
            static_cast<Slider*>(sender)->setBallScale(1, 1);
    });
}

void ViewSlider(Slider* slider, bool visible) {
    if (!slider) return;
    slider->setVisible(visible);
    if (auto* frame = dynamic_cast<ImageView*>(slider->getParent())) frame->setVisible(visible);
}

void AjustmentSliderToScrollView(Slider* slider, ScrollView* view) {
    if (!slider || !view) return;
    Size inner = view->getInnerSize(), size = view->getContentSize();
    Vec2 place = view->getInnerPosition();
    bool horizontal = isHorizontal(view);
    // Negative as long as there is something to scroll, and the early return also keeps 0 out of
    // the division. In a vertical list of 1000 in a view of 400 this is -600: the top, at -600,
    // gives 0 percent, -450 gives 25 and the bottom, at 0, gives 100.
    float way = horizontal ? size.width - inner.width : size.height - inner.height;
    if (way >= 0) return;  // nothing to scroll
    slider->setPercent(static_cast<int>(100 - (horizontal ? place.x : place.y) / way * 100));
}

void AjustmentScrollViewToSlider(ScrollView* view, Slider* slider, bool jump) {
    if (!view || !slider) return;
    auto percent = static_cast<float>(slider->getPercent());
    constexpr float kSeconds = 0.1f;
    if (isHorizontal(view)) {
        if (jump)
            view->jumpToPercentHorizontal(percent);
        else
            view->scrollToPercentHorizontal(percent, kSeconds, false);
    } else {
        if (jump)
            view->jumpToPercentVertical(percent);
        else
            view->scrollToPercentVertical(percent, kSeconds, false);
    }
}

void matchSliderWithScrollviewSize(ScrollView* view, Slider* slider) {
    if (!view || !slider) return;
    float ball = slider->getBallWidth();
    if (ball <= 0) return;
    // What an earlier stretch has taken from the bar comes back first.
    auto [width, height] = slider->getContentSize();
    width += ball * (slider->getBallLength() - 1);
    float whole = ball + width;  // the ball stands out by half of itself at both ends
    float length = isHorizontal(view) ? view->getInnerSize().width : view->getInnerSize().height;
    // The ball's part of the bar is the bar's part of the list, but it gets no shorter than one
    // ball. With a ball of 40 and a width of 360, the whole is 400; a list of 1000 gives 10 * 0.4
    // = 4 balls, or 160. The width then drops by 120 to 240, so that both still make 400, and the
    // next call adds the 120 again before it measures.
    float stretch = length > whole ? std::max(whole / ball * (whole / length), 1.0f) : 1;
    slider->setBallLength(stretch);
    slider->setContentSize({width - ball * (stretch - 1), height});
}

}  // namespace CAppUIUtil

// Sets the slider once. No callback is installed here, so later scrolling doesn't move the slider
// through this node by itself.
CAppScrollViewSlider* CAppScrollViewSlider::create(Slider* slider, ScrollView* view) {
    auto* node = makeRef<CAppScrollViewSlider>();
    node->slider_ = slider;
    node->view_ = view;
    node->Ajustment();
    return node;
}

void CAppScrollViewSlider::Ajustment() {
    CAppUIUtil::AjustmentSliderToScrollView(slider_.get(), view_.get());
}

// The function goes to the view as it is. If the slider is to follow, the function has to call
// Ajustment.
void CAppScrollViewSlider::AddEventListenerScrollView(
    Callback<void(ScrollView*, ScrollView::Event)> function) {
    if (view_) view_->setScrollFunction(std::move(function));
}
