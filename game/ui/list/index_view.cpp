/*
 * Lays equally sized pages side by side in a scroll view and brings it to rest on one of them.
 * Initialize sets the sizes first, then AddIndex puts in the pages, and entering the scene leads
 * to the initial one. Move sets `current_` and `destination_` for a change of page, and FixMove
 * waits for the end of the scroll before Settle puts the view exactly there. In a looping view
 * UpdateFixPosition carries pages to the places around the one in view, and HandleScroll jumps
 * from a repeat to the real page.
 */
#include "game/ui/list/index_view.h"

#include <algorithm>

#include "engine/scene/engine.h"
#include "game/ui/layout/find.h"
#include "game/ui/layout/look.h"
#include "game/ui/list/scroll_list.h"

// In a looping view of n pages they carry the tags 1 to n and rest on the places 1 to n; the places 0 and n +
// 1 show the last and the first page again. Who arrives there is put, unseen, on the real page.

namespace {
constexpr float kMoveTime = 0.25f, kFlickTime = 0.5f, kShortestFlick = 10;
}

bool UIIndexView::init() {
    if (!ScrollView::init()) return false;
    setBounceEnabled(true);
    setScrollFunction([this](ScrollView*, Event event) { HandleScroll(event); });
    CAppUIUtil::ScrollForcus(this, true, 20);
    return true;
}

// --- Building ---

void UIIndexView::Initialize(bool loop, unsigned count, Direction direction, Size page, Size view,
                             Size margin) {
    loop_ = loop;
    expected_ = static_cast<int>(count);
    // Three looping pages of width 100 side by side get 6 places, 600 in all: 0 to 4 for the pages
    // and their repeats, and a spare one at the end.
    float places = static_cast<float>(loop && count > 1 ? count + 3 : count);
    bool horizontal = direction == Direction::Horizontal;
    setDirection(Direction::Horizontal);
    SetViewSize(horizontal ? Size{places * page.width, page.height} : Size{page.width, places * page.height},
                page, view, margin);
}

void UIIndexView::SetViewSize(Size inner, Size page, Size view, Size margin) {
    page_ = page;
    margin_ = margin;
    setContentSize(view);
    setInnerSize({inner.width + 2 * margin.width, inner.height + 2 * margin.height});
}

Vec2 UIIndexView::GetPagePlace(int page) const {
    return origin_ + Vec2{page * page_.width + margin_.width, margin_.height};
}

int UIIndexView::AddIndex(Widget* widget) {
    // The loop begins with the second page: the first one moves from place 0 to 1, and its tag
    // with it. From here on `count_` is two more than the pages, so after each page it is 1, 4, 5.
    if (loop_ && count_ == 1) {
        origin_ = widget->getPosition();
        count_ = 3;
        Node* first = getChildByTag(0);
        MovePosition(0, 1);
        if (first) first->setTag(1);
        setBounceEnabled(false);
    }
    int page = loop_ && count_ > 0 ? count_ - 1 : count_;
    int index = loop_ && count_ > 0 ? count_ - 2 : count_;
    widget->setPosition(widget->getPosition() + GetPagePlace(page) - origin_);
    widget->setTag(page);
    widget->setVisible(count_ == 0);
    ++count_;
    addChild(widget);
    setPositionShare({0, 0});
    lastInnerX_ = getInnerPosition().x;
    // With more pages announced, a third is still to come and no doubles are needed.
    if (loop_ && NumItems() == 2 && expected_ == 2) CopyTwoPages();
    return index;
}

// Two pages are too few to stand on both sides of themselves, so they get doubles.
void UIIndexView::CopyTwoPages() {
    for (int tag : {1, 2}) {
        auto* page = dynamic_cast<Widget*>(getChildByTag(tag));
        if (!page) continue;
        Widget* copy = page->clone();
        CAppUIUtil::foreach(copy, [](Widget* widget, int) { CAppUIUtil::ResetColorAndOpacity(widget); });
        copy->setTag(-tag);
        addChild(copy);
        // Place -2 is out of the way until FixPosition fetches the double. MovePosition shows what
        // it moves, so the hiding comes after it.
        MovePosition(-tag, -2);
        copy->setVisible(false);
    }
}

void UIIndexView::ForEachPage(const std::function<void(Widget*, int)>& function) {
    for (auto& child : getChildren()) {
        // Tags start at 1 in a loop and at 0 otherwise. A double has the negative tag of its page
        // and gets the same index, so `function` runs for both.
        int index = std::abs(child->getTag()) - (NumItems() < count_ ? 1 : 0);
        if (auto* page = dynamic_cast<Widget*>(child.get())) function(page, index);
    }
}

// --- Asking ---

int UIIndexView::NumItems() const { return loop_ && count_ > 1 ? count_ - 2 : count_; }

int UIIndexView::GetCurrentIndex() const {
    int items = NumItems();
    // On a repeat `current_` lies outside the items: with three of them, -1 gives 2 and 3 gives 0.
    return items > 0 ? (current_ + items) % items : 0;
}

float UIIndexView::DistanceOf(const Node* page) const {
    if (page_.width <= 0 || NumItems() < 2) return 0;
    // Until its first move the view has not gone to the first page yet.
    float scrolled = getInnerPosition().x == 0 ? page_.width : std::abs(getInnerPosition().x);
    return std::min(std::abs(page->getPositionX() - origin_.x - scrolled) / page_.width, 1.0f);
}

int UIIndexView::AdjustedIndex(int index) const {
    // From index to place: with three looping pages index 2 is place 3, and -1, the repeat of the
    // last page, is place 0.
    return (count_ > 0 ? index % count_ : 0) + (loop_ && count_ > 1 ? 1 : 0);
}

int UIIndexView::GetPageInView(float innerX) const {
    // Half a page is added, so the nearer place wins: at width 100, -149 gives place 1 and -150
    // place 2.
    return page_.width > 0 ? static_cast<int>((page_.width * 0.5f - innerX) / page_.width) : 0;
}

// --- Moving ---

void UIIndexView::MoveToIndex(int index, bool animated, bool fire) {
    Move(std::clamp(index, FirstItemIndex(), LastItemIndex()), animated, fire);
}

void UIIndexView::Move(int index, bool animated, bool fire) {
    // In a loop -1 is allowed, so that a step back from the first page can scroll on to the
    // repeat.
    current_ = std::max(std::min(index, count_ - 1), -AdjustedIndex(0));
    destination_ = {-page_.width * AdjustedIndex(current_), getInnerPosition().y};
    stopAutoScroll();
    stopBouncing();
    if (animated) {
        scrollToPosition(destination_, kMoveTime, true);
    } else {
        setInnerPosition(destination_);
        UpdateFixPosition();
        Culling();
    }
    if (!fire) return;
    onMove_(this);
    if (states_.Current() != &UIIndexView::FixMove) states_.Push(&UIIndexView::FixMove);
}

void UIIndexView::MoveToFlick() { MoveToOffset(flickedBack_ ? -1 : 1, /*animated=*/true, /*fire=*/true); }

void UIIndexView::MoveToIndexPos() {
    if (page_.width <= 0) return;
    int place = static_cast<int>(std::abs((getInnerPosition().x - margin_.width) / page_.width) + 0.5f);
    Move(place - AdjustedIndex(0), /*animated=*/true, /*fire=*/true);
}

void UIIndexView::StopAutoScroll() {
    stopAutoScroll();
    // With the scroll stopped, FixMove goes through at once and also leaves its state, so the next
    // move can push it anew.
    if (states_.Current() == &UIIndexView::FixMove)
        FixMove();
    else
        Settle();
}

// --- From frame to frame ---

void UIIndexView::onEnter() {
    ScrollView::onEnter();
    // Each entry leads to `initialIndex_` again, and the move listener is not told.
    states_.Clear();
    states_.Push(&UIIndexView::InitialMove);
}

void UIIndexView::update(float time) {
    states_.Update(*this);
    ScrollView::update(trueTime_ ? Engine::get().getTrueFrameTime() : time);
}

void UIIndexView::InitialMove() {
    states_.Pop();
    MoveToIndex(initialIndex_, false, false);
}

void UIIndexView::FixMove() {
    if (isAutoScrolling()) return;
    states_.Pop();
    Settle();
}

void UIIndexView::Settle() {
    setInnerPosition(destination_);
    // Passing the event by hand swaps a repeat for its page: with three looping pages of width
    // 100, a turn past the last one ends at -400, and the view jumps to -100.
    HandleScroll(Event::Scrolling);
    Culling();
}

// --- The finger ---

void UIIndexView::fingerMoved(Touch* touch) {
    ScrollView::fingerMoved(touch);
    float step = touch->getDelta().x;
    // Tiny steps keep the last direction, so a finger that stops before lifting does not change
    // it. To the right means back.
    if (std::abs(step) >= 0.1f) flickedBack_ = step > 0;
    moved_ = true;
}

void UIIndexView::fingerReleased(Touch* touch) {
    // A finger that trembles, or goes up or down, turns no page.
    Vec2 way = touch->getLocation() - touch->getStartLocation();
    bool sideways = std::abs(way.x) > std::max(std::abs(way.y), kShortestFlick);
    // The exchange stands first so that `moved_` is cleared for the next touch whatever else
    // decides.
    bool flicked = std::exchange(moved_, false) && sideways && getDragTime() <= kFlickTime;
    ScrollView::fingerReleased(touch);
    if (flicked && !freeScroll_)
        MoveToFlick();
    else if (!flicked || !isAutoScrolling())  // a free view glides on, unless the finger left no speed
        MoveToIndexPos();
}

void UIIndexView::HandleScroll(Event event) {
    if (count_ == 0 || page_.width <= 0) return;
    if (loop_ && count_ > 1) {
        float x = getInnerPosition().x;
        if (x >= 0 && x < page_.width)
            return MoveToIndex(LastItemIndex(), /*animated=*/false, /*fire=*/false);
        if (static_cast<int>(-x / page_.width) == count_ - 1)
            return MoveToIndex(FirstItemIndex(), /*animated=*/false, /*fire=*/false);
        UpdateFixPosition();
    }
    if (event == Event::AutoScrollEnded) {
        // Coming to rest on a page is such a scroll too, and must not start the next one.
        if (freeScroll_ && getInnerPosition() != destination_) MoveToIndexPos();
        return;
    }
    if (event != Event::Scrolling && freeScroll_) MoveToIndexPos();
    Culling();
}

// --- The pages ---

void UIIndexView::SetCulling(bool culls) {
    culls_ = culls;
    for (auto& child : getChildren()) child->setVisible(true);
}

void UIIndexView::Culling() {
    if (!culls_ || page_.width <= 0) return;
    int inView = GetPageInView(getInnerPosition().x);
    for (auto& child : getChildren()) {
        // The place in view and one on either side stay visible, so at place 2 those are 1 to 3.
        float place = (child->getPositionX() - origin_.x - margin_.width) / page_.width;
        child->setVisible(std::abs(std::lround(place) - inView) <= 1);
    }
}

void UIIndexView::MovePosition(int tag, int page) {
    Node* child = getChildByTag(tag);
    if (!child) return;
    child->setPosition(GetPagePlace(page));
    child->setVisible(true);
}

void UIIndexView::UpdateFixPosition() {
    if (!loop_ || count_ <= 1) return;
    float x = getInnerPosition().x;
    int page = GetPageInView(x);
    // Pages are moved only when another place comes into view; `lastInnerX_` is renewed in any
    // case.
    if (page != GetPageInView(std::exchange(lastInnerX_, x))) FixPosition(page);
}

void UIIndexView::FixPosition(int first) {
    int items = NumItems();
    if (items == 2) {
        // By the page in view: the tag to put on each place from -1 on; 0 leaves it.
        constexpr int kTags[4][6] = {
            {-1, 2, 1, -2, 0, 0}, {0, -2, 1, 2, -1, 0}, {0, -2, 1, 2, -1, 0}, {0, 0, -1, 2, 1, -2}};
        if (first < 0 || first > 3) return;
        // Row 1 leaves pages 1 and 2 on their own places and puts their doubles on 3 and 0, so
        // that the page in view has neighbours on both sides; in row 3 page 1 itself goes to place
        // 3.
        for (int i = 0; i < 6; ++i) {
            if (kTags[first][i]) MovePosition(kTags[first][i], i - 1);
        }
        return;
    }
    for (int page = first - 1; page <= first + 1; ++page) {
        // Taken modulo twice since C++ keeps the sign: with three pages, place 0 gives -1, then 2,
        // and so tag 3; place 4 gives tag 1.
        int tag = ((page - 1) % items + items) % items + 1;
        MovePosition(tag, page);
    }
}

// --- Factories ---

namespace CGameTool::IndexView {

UIIndexView* CreateByScrollView(ScrollView* view, std::string_view name, int count, const Fill& fill,
                                bool loop) {
    Layout* panel = CAppUIUtil::GetLayout(view, name);
    if (!panel) return nullptr;
    auto* pages = UIIndexView::create();
    pages->Initialize(loop, count, view->getDirection(), panel->getContentSize(), view->getContentSize(), {});
    for (int i = 0; i < count; ++i) {
        auto* page = static_cast<Layout*>(panel->clone());
        if (fill) fill(page, i);
        pages->AddIndex(page);
    }
    pages->setPosition(view->getPosition());
    pages->setBounceEnabled(view->isBounceEnabled());
    pages->setClippingEnabled(view->isClippingEnabled());
    pages->setRotation(view->getRotation());
    if (Node* parent = view->getParent()) {
        // Keeps the old view alive past its removal, for the last line of this block.
        RefPtr<Node> held(view);
        parent->removeChild(view);
        parent->addChild(pages, view->getLocalZOrder());
        view->setPosition(0, 0);
    }
    return pages;
}

UIIndexView* CreateByPanel(Layout* panel, int count, const Fill& fill, bool loop,
                           ScrollView::Direction direction) {
    if (!panel) return nullptr;
    RefPtr<Layout> held(panel);
    // A scroll view made just for this call: CreateByScrollView takes its frame, finds the panel
    // in it by name and puts the pages in its stead.
    ScrollView* view = ScrollView::create();
    view->setPosition(panel->getPosition());
    view->setContentSize(panel->getContentSize());
    view->setDirection(direction);
    view->setBounceEnabled(true);
    view->setClippingEnabled(false);
    if (Node* parent = panel->getParent()) parent->addChild(view, panel->getLocalZOrder());
    // The clones take over this position and AddIndex adds it to their place, so it must be zero
    // for the pages to begin at the view's corner.
    panel->setPosition(0, 0);
    view->addChild(panel);
    return CreateByScrollView(view, panel->getName(), count, fill, loop);
}

}  // namespace CGameTool::IndexView
