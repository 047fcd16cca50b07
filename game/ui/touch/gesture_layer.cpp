/*
 * Measures a touch from its beginning to its end and tells the derived class which gestures it
 * made. Single touches are passed on to the functions for several, so both ways share one state,
 * and the first finger of an event is the one that counts. Swipes, flicks and long taps are told
 * at once when the finger lifts; taps are counted and told by a timer.
 */
#include "game/ui/touch/gesture_layer.h"

#include <cmath>

#include "engine/scene/engine.h"

namespace {

// Times are in milliseconds, except the wait for a second tap, and the distance is in points.
constexpr float kFlickShortest = 50, kFlickLongest = 500, kFlickDistance = 30;
constexpr float kSwipeLongest = 500, kSwipeShare = 0.3f;  // of the window
constexpr float kLongTap = 2000;
constexpr float kDoubleTapSeconds = 0.25f;

}  // namespace

bool XTLayer::init() {
    area_ = {{}, Engine::get().getWindowSize()};
    scheduleUpdate();
    return Layer::init();
}

// Runs between touches too, and starts from 0 when one begins.
void XTLayer::update(float) { milliseconds_ += Engine::get().getTrueFrameTime() * 1000; }

bool XTLayer::onTouchBegan(Touch* touch, Event* event) {
    if (!isVisible() || !area_.contains(toLocal(touch->getLocation())) || !xtTouchBegan(touch, event))
        return false;
    onTouchesBegan({touch}, event);
    return true;
}

void XTLayer::onTouchesBegan(const std::vector<Touch*>& touches, Event*) {
    Vec2 point = toLocal(touches[0]->getLocation());
    if (!isVisible() || !area_.contains(point)) return;
    pressed_ = true;
    moved_ = false;
    milliseconds_ = 0;
    start_ = point;
    xtTouchesBegan(point);
}

void XTLayer::onTouchesMoved(const std::vector<Touch*>& touches, Event*) {
    if (!pressed_) return;
    // However small the move, it rules out a single tap, but not a double one.
    moved_ = true;
    xtTouchesMoved(toLocal(touches[0]->getLocation()));
}

void XTLayer::onTouchesEnded(const std::vector<Touch*>& touches, Event*) {
    // Ends whose beginning didn't count, or that were cancelled, stop here.
    if (!std::exchange(pressed_, false)) return;
    Vec2 end = toLocal(touches[0]->getLocation());
    Judge(end);
    xtTouchesEnded(end);
}

void XTLayer::Judge(Vec2 end) {
    Vec2 way = end - start_;
    // At least 1, as a touch may begin and end within one frame and the speeds divide by it.
    float time = std::max(milliseconds_, 1.0f), distance = way.length();
    if (time >= kFlickShortest && time < kFlickLongest && distance >= kFlickDistance)
        xtFlickGesture(start_, end, distance / time);

    float across = std::abs(way.x), upright = std::abs(way.y);
    Size window = Engine::get().getWindowSize();
    // In a window 900 wide, 300 points to the right in 200 ms pass the 270 needed and give a swipe
    // at 1.5, after a flick at the same speed if the way was level. An exact diagonal is no swipe.
    if (time < kSwipeLongest && across > upright && across > window.width * kSwipeShare)
        return xtSwipeGesture(way.x > 0 ? XTTouchDirection::Right : XTTouchDirection::Left, across,
                              across / time);
    if (time < kSwipeLongest && upright > across && upright > window.height * kSwipeShare)
        return xtSwipeGesture(way.y > 0 ? XTTouchDirection::Up : XTTouchDirection::Down, upright,
                              upright / time);
    if (time >= kLongTap) return xtLongTapGesture(end);
    CountTap(end);
}

void XTLayer::CountTap(Vec2 point) {
    tap_ = point;
    // The first tap starts the timer; later ones are counted and move the point.
    if (++taps_ == 1)
        scheduleOnce(
            "tapHandler", [this](float) { TellTaps(); }, kDoubleTapSeconds);
}

void XTLayer::TellTaps() {
    // Set back before the callbacks run, so the next tap starts a new count. Three or more taps
    // tell nothing.
    int taps = std::exchange(taps_, 0);
    if (taps == 1 && !moved_) xtTapGesture(tap_);
    if (taps == 2) xtDoubleTapGesture(tap_);
}
