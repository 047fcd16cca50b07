/*
 * A panel that moves a larger container, inner_, behind its clipped view; children go into the
 * container. A finger moves it directly, and after the release, or by a call, a Motion takes over,
 * which update advances: a timed scroll, a glide or a bounce. Drags, jumps and motions all go
 * through moveInner, which tells the listeners, and a listener may start another motion from
 * within. There is one motion at a time, and a press or a new scroll ends it.
 */
#include "engine/ui/scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/action/easing.h"
#include "engine/input/event_dispatcher.h"

// What moves the container while no finger does.
struct ScrollView::Motion {
    // From one place to another; with the speed that the finger left; from beyond an edge back to it.
    enum Kind { Timed, Gliding, Bouncing } kind;
    // A timed scroll uses `from` and `to` as places. For a bounce `to` is the edge and `from` the
    // distance beyond it. A glide uses only `speed`.
    Vec2 from, to, speed;
    float seconds = 0;
    // Also decides whether a timed scroll reports its end; a glide keeps the default and does.
    bool attenuated = true;
    float elapsed = 0;
};

namespace {

constexpr float kSlowestGlide = 10;  // points a second

// Bit 2 of the direction lets x through, bit 1 lets y through.
Vec2 along(ScrollView::Direction direction, Vec2 way) {
    int axes = static_cast<int>(direction);
    return {axes & 2 ? way.x : 0, axes & 1 ? way.y : 0};
}

}  // namespace

ScrollView* ScrollView::create() { return makeRef<ScrollView>(); }

ScrollView::ScrollView() = default;

ScrollView::~ScrollView() = default;

bool ScrollView::init() {
    // The container comes before Layout::init, because overrides such as getChildren use inner_
    // without a test.
    inner_ = Layout::create();
    addInner(inner_.get());
    setClippingEnabled(true);
    setTouchEnabled(true);
    scheduleUpdate();
    return Layout::init();
}

void ScrollView::send(Event event) { onScroll_(this, event); }

// --- The container ---

Vec2 ScrollView::getFarEnd() const {
    // For a view 200 high and a container of 500 this is -300: at that y the top is seen, at 0 the
    // bottom.
    Size view = getContentSize(), inner = getInnerSize();
    return {view.width - inner.width, view.height - inner.height};
}

Vec2 ScrollView::withinEdges(Vec2 place) const {
    Vec2 far = getFarEnd();
    // std::clamp needs a lower bound that isn't above 0, which holds while the container is no
    // smaller than the view; fitInner sees to that.
    return {std::clamp(place.x, far.x, 0.0f), std::clamp(place.y, far.y, 0.0f)};
}

void ScrollView::setInnerSize(Size size) { fitInner(size, 0); }

void ScrollView::setContentSize(Size size) {
    // Taken before the base class changes the size.
    float grown = size.height - getContentSize().height;
    Layout::setContentSize(size);
    if (inner_) fitInner(getInnerSize(), grown);
}

// What is at the top stays there.
void ScrollView::fitInner(Size size, float lift) {
    // Positions count from the bottom, so y falls by what the container grows and rises by what
    // the view grows. From -300, a container going from 500 to 600 moves to -400, and a view going
    // from 200 to 260 moves it to -240.
    Size view = getContentSize(), before = getInnerSize();
    size = {std::max(size.width, view.width), std::max(size.height, view.height)};
    inner_->setContentSize(size);
    moveInner(withinEdges(getInnerPosition() + Vec2{0, lift + before.height - size.height}));
}

// Sets the place as given, without the edges and without the Scrolling event that moveInner sends.
void ScrollView::setInnerPosition(Vec2 position) { inner_->setPosition(position); }

Vec2 ScrollView::getPositionShare() const {
    Size view = getContentSize();
    Vec2 place = getInnerPosition();
    return {view.width > 0 ? place.x / view.width : 0, view.height > 0 ? place.y / view.height : 0};
}

void ScrollView::setPositionShare(Vec2 share) {
    setInnerPosition({share.x * getContentSize().width, share.y * getContentSize().height});
}

void ScrollView::moveInner(Vec2 place) {
    if (place == getInnerPosition()) return;
    inner_->setPosition(place);
    send(Event::Scrolling);
}

void ScrollView::addChild(Node* child, int zOrder) { inner_->addChild(child, zOrder); }

void ScrollView::removeChild(Node* child, bool cleanup) {
    // The container itself is a child of the panel; other children are looked for in the
    // container.
    if (child == inner_.get()) return Layout::removeChild(child, cleanup);
    inner_->removeChild(child, cleanup);
}

void ScrollView::removeAllChildren(bool cleanup) { inner_->removeAllChildren(cleanup); }

const Node::Children& ScrollView::getChildren() const { return inner_->getChildren(); }

void ScrollView::moveAmongEquals(Node* child, bool first) { inner_->moveAmongEquals(child, first); }

void ScrollView::setCascadeColorEnabled(bool enabled) {
    Layout::setCascadeColorEnabled(enabled);
    // The container stands between the panel and the children, so it has to pass the color on too.
    inner_->setCascadeColorEnabled(enabled);
}

void ScrollView::setCascadeOpacityEnabled(bool enabled) {
    Layout::setCascadeOpacityEnabled(enabled);
    inner_->setCascadeOpacityEnabled(enabled);
}

// --- By code ---

float ScrollView::getPercentVertical() const {
    float far = getFarEnd().y;
    // Percents count from the top: with a far end of -300, a y of -225 gives 25, and
    // placeOfPercent turns 25 back into -225. Nothing to scroll gives 0 and avoids dividing by 0.
    return far < 0 ? 100 - getInnerPosition().y / far * 100 : 0;
}

Vec2 ScrollView::placeOfPercent(float percent, Direction direction) const {
    float share = std::clamp(percent, 0.0f, 100.0f) / 100;
    Vec2 far = getFarEnd(), place = getInnerPosition();
    if (direction == Direction::Vertical) return {place.x, far.y * (1 - share)};
    return {far.x * share, place.y};
}

void ScrollView::jumpToTop() { jumpToPercentVertical(0); }

void ScrollView::jumpToPercentVertical(float percent) {
    scrollToPosition(placeOfPercent(percent, Direction::Vertical), 0, false);
}

void ScrollView::jumpToPercentHorizontal(float percent) {
    scrollToPosition(placeOfPercent(percent, Direction::Horizontal), 0, false);
}

void ScrollView::scrollToPercentVertical(float percent, float seconds, bool attenuated) {
    scrollToPosition(placeOfPercent(percent, Direction::Vertical), seconds, attenuated);
}

void ScrollView::scrollToPercentHorizontal(float percent, float seconds, bool attenuated) {
    scrollToPosition(placeOfPercent(percent, Direction::Horizontal), seconds, attenuated);
}

void ScrollView::scrollToPosition(Vec2 place, float seconds, bool attenuated) {
    motion_ = nullptr;
    // A time of 0 or less moves at once and so never reaches goOn, which divides by it. The place
    // isn't held to the edges.
    if (seconds <= 0) return moveInner(place);
    motion_ =
        std::make_unique<Motion>(Motion{Motion::Timed, getInnerPosition(), place, {}, seconds, attenuated});
}

bool ScrollView::isAutoScrolling() const { return motion_ && motion_->kind != Motion::Bouncing; }

void ScrollView::stopAutoScroll() {
    if (isAutoScrolling()) motion_ = nullptr;
}

void ScrollView::stopBouncing() {
    if (!isAutoScrolling()) motion_ = nullptr;
}

// --- By itself ---

void ScrollView::update(float time) {
    // Motions wait while a finger is down, and its speed is averaged: 10 points in 0.02 seconds
    // are 500 a second, so from rest the speed becomes 250, and 375 after another such frame.
    if (finger_) {
        dragTime_ += time;
        // Half of it is the last frame's, so a finger that rests before it lifts leaves no speed.
        if (time > 0) fingerSpeed_ = fingerSpeed_ * 0.5f + dragged_ * (0.5f / time);
        dragged_ = {};
        return;
    }
    while (motion_ && time > 0) time = goOn(time);
}

// Answers the time that is left when the motion has ended.
float ScrollView::goOn(float time) {
    Motion& motion = *motion_;
    Vec2 place, push;
    // Not above 0 while the motion goes on, which ends the loop in `update`. Time left over goes
    // to a motion that a listener has started meanwhile.
    float left = 0;
    bool over = false;
    motion.elapsed += time;
    switch (motion.kind) {
        case Motion::Timed: {
            float t = motion.elapsed / motion.seconds;
            over = t >= 1;
            left = motion.elapsed - motion.seconds;
            if (motion.attenuated) t = easeOut(t, 5);
            place = over ? motion.to : motion.from + (motion.to - motion.from) * t;
            break;
        }
        case Motion::Gliding: {
            // At least 1, so that the glide comes to an end and the division below has no 0, even
            // if deceleration_ is 0.
            float speed = motion.speed.length(), slowing = std::max(1.0f, std::abs(deceleration_));
            float gliding = std::min(time, speed / slowing);
            Vec2 direction = motion.speed.normalized();
            // A speed of 1000 slowed by 500 covers 97.5 points in 0.1 seconds and is then 950.
            place = getInnerPosition() + direction * (speed * gliding - slowing * gliding * gliding / 2);
            motion.speed = direction * (speed - slowing * gliding);
            left = time - gliding;
            // Whatever hits an edge stops there, or goes on as a bounce.
            Vec2 inside = withinEdges(place);
            if (inside.x != place.x) push.x = std::exchange(motion.speed.x, 0);
            if (inside.y != place.y) push.y = std::exchange(motion.speed.y, 0);
            place = inside;
            // Without bouncing, a slanting glide that hits one edge goes on along the other axis.
            over = left > 0 || motion.speed == Vec2{} || (bounces_ && push != Vec2{});
            break;
        }
        case Motion::Bouncing: {
            // A damped spring that never swings through.
            constexpr float kStiffness = 12;
            // After the 0.8 seconds that `bounce` gives, 100 points beyond the edge, let go at
            // rest, have shrunk to less than 0.1, so the last step onto the edge doesn't show.
            over = motion.elapsed >= motion.seconds;
            float t = std::min(motion.elapsed, motion.seconds);
            Vec2 beyond =
                (motion.from + (motion.speed + motion.from * kStiffness) * t) * std::exp(-kStiffness * t);
            place = over ? motion.to : motion.to + beyond;
            break;
        }
    }
    // Worked out now, as `motion` is gone after the next line.
    bool endsByItself = over && motion.attenuated && motion.kind != Motion::Bouncing;
    if (over) motion_ = nullptr;  // before anybody hears of it: the answer may be the next motion
    moveInner(place);
    if (bounces_ && push != Vec2{}) {
        // A listener may have started a motion during the move, and that one stays.
        if (!motion_) bounce(push);
    } else if (endsByItself) {
        send(Event::AutoScrollEnded);
    }
    return left;
}

// Back to the edges from beyond them, or from an edge on with some speed.
void ScrollView::bounce(Vec2 speed) {
    Vec2 edge = withinEdges(getInnerPosition()), beyond = getInnerPosition() - edge;
    // Set before the events, so that a listener can replace it.
    motion_ = std::make_unique<Motion>(Motion{Motion::Bouncing, beyond, edge, speed, 0.8f});
    // Adds place and speed because one of them is zero: a release beyond the edge passes no speed,
    // and a glide stops right at the edge. A negative y means a gap at the top.
    Vec2 side = beyond + speed;
    if (side.y < 0) send(Event::BounceTop);
    if (side.y > 0) send(Event::BounceBottom);
    if (side.x > 0) send(Event::BounceLeft);
    if (side.x < 0) send(Event::BounceRight);
}

// --- By a finger ---

bool ScrollView::touchBegan(Touch* touch) {
    if (!Layout::touchBegan(touch)) return false;
    // A further finger is accepted but doesn't drag while the first is down.
    if (!finger_) press(touch, nullptr);
    return true;
}

// Starts a drag with a touch that pressed a child. The child stays pressed until the finger has
// gone further than childFocusDistance_.
void ScrollView::childPressed(Widget* child, Touch* touch) {
    if (!isTouchEnabled() || areListenersPaused() || finger_) return;
    // On its own account: the child may leave the list while the finger still drags it.
    EventDispatcher::get().follow(touch, listener_.get());
    press(touch, child);
}

void ScrollView::press(Touch* touch, Widget* child) {
    finger_ = touch;
    pressedChild_ = child;
    dragTime_ = 0;
    dragged_ = fingerSpeed_ = {};
    fingerPressed(touch);
}

void ScrollView::touchMoved(Touch* touch) {
    Layout::touchMoved(touch);
    if (finger_ != touch) return;
    // Disabled during a drag, the view ends it like a release, with a bounce or a glide.
    if (!isEnabledInTree()) return letGo(touch);
    if (pressedChild_) {
        if (touch->getLocation().distance(touch->getStartLocation()) <= childFocusDistance_) return;
        // The member is cleared before the call, and the reference keeps the child alive through
        // it.
        RefPtr<Widget> child = std::exchange(pressedChild_, nullptr);
        child->cancelPress();
    }
    // Only the step since the previous event counts, so the list doesn't jump by the distance
    // passed while the child was pressed.
    fingerMoved(touch);
}

void ScrollView::touchEnded(Touch* touch) {
    Layout::touchEnded(touch);
    letGo(touch);
}

void ScrollView::touchCancelled(Touch* touch) {
    Layout::touchCancelled(touch);
    letGo(touch);
}

void ScrollView::letGo(Touch* touch) {
    if (finger_ == touch) fingerReleased(touch);
}

// A press holds the list where it is, even in the middle of a bounce.
void ScrollView::fingerPressed(Touch* touch) { motion_ = nullptr; }

void ScrollView::fingerMoved(Touch* touch) {
    // Both points are turned into the view's own space, so a scaled view still keeps up with the
    // finger.
    Vec2 way = along(direction_, toLocal(touch->getLocation()) - toLocal(touch->getPreviousLocation()));
    // Takes the way before the edges shorten it, because it measures the finger's speed, not the
    // container's.
    dragged_ += way;
    Vec2 from = getInnerPosition(), inside = withinEdges(from);
    if (!bounces_) return moveInner(withinEdges(from + way));
    constexpr float kBeyondEdges = 0.5f;
    // Only an axis that is already beyond its edge is slowed: 10 points of the finger move the
    // list by 5.
    if (from.x != inside.x) way.x *= kBeyondEdges;
    if (from.y != inside.y) way.y *= kBeyondEdges;
    moveInner(from + way);
}

void ScrollView::fingerReleased(Touch* touch) {
    finger_ = nullptr;
    pressedChild_ = nullptr;
    dragTime_ = 0;
    // Beyond an edge the list goes back, however fast the finger was.
    if (withinEdges(getInnerPosition()) != getInnerPosition()) return bounce({});
    float speed = fingerSpeed_.length();
    if (speed < kSlowestGlide) return;
    // The test above rules out dividing by 0. A speed of 3000 with a limit of 1000 becomes 1000 in
    // the same direction.
    Vec2 limited = fingerSpeed_ * (std::min(speed, maxSpeed_) / speed);
    motion_ = std::make_unique<Motion>(Motion{Motion::Gliding, {}, {}, limited});
}

// --- Copies ---

Widget* ScrollView::createCloneInstance() { return ScrollView::create(); }

void ScrollView::copySpecialProperties(Widget* model) {
    Layout::copySpecialProperties(model);
    auto* view = static_cast<ScrollView*>(model);
    // The order matters: setInnerSize measures against the view, and both size calls may shift the
    // container, so its place comes last. A motion or a drag under way isn't copied.
    setContentSize(view->getContentSize());
    setInnerSize(view->getInnerSize());
    setInnerPosition(view->getInnerPosition());
    direction_ = view->direction_;
    maxSpeed_ = view->maxSpeed_;
    deceleration_ = view->deceleration_;
    childFocusDistance_ = view->childFocusDistance_;
    bounces_ = view->bounces_;
    playArea_ = view->playArea_;
}

PageView* PageView::create() { return makeRef<PageView>(); }

// Without this override, a clone of a page view would be a plain ScrollView.
Widget* PageView::createCloneInstance() { return PageView::create(); }
