/*
 * Tells short taps from long ones with a hidden child that sits on the pressed widget. Touch
 * events reach OnTouch through the widget's touch function, and frame updates add up the time.
 * Both share press_, which decides at the end of a touch whether the tap function, the release
 * function or neither runs. LongTapEvent2 and LongTapEvent3 wrap simpler functions and end in
 * LongTapEvent. FakeTap stands apart and sends a touch through the dispatcher.
 */
#include "game/ui/touch/long_tap.h"

#include "engine/input/event_dispatcher.h"
#include "game/app/base/flow/call.h"

CLongtapNode* CLongtapNode::create() {
    auto* node = makeRef<CLongtapNode>();
    node->setVisible(false);
    node->setTag(kTag);
    node->scheduleUpdate();
    return node;
}

void CLongtapNode::Set(float seconds, Function onTap, Function onLongTap, Function onRelease) {
    threshold_ = seconds;
    onTap_ = std::move(onTap);
    onLongTap_ = std::move(onLongTap);
    onRelease_ = std::move(onRelease);
}

void CLongtapNode::OnTouch(Widget* sender, TouchEvent event) {
    // The functions called below may remove the widget, and this helper with it, so it holds on to
    // itself until the return.
    RefPtr<Node> held(this);
    if (event == TouchEvent::Moved) return;
    elapsed_ = 0;
    // The state changes before a function runs, so that function already finds the press over.
    // Timed and Untimed both end as a tap; a cancelled touch runs only the release of a long one.
    Press press = std::exchange(press_, event == TouchEvent::Began ? Press::Timed : Press::None);
    if (event == TouchEvent::Began) return;
    if (press == Press::Long) return onRelease_(sender, event);
    if (press != Press::None && event == TouchEvent::Ended) onTap_(sender, event);
}

void CLongtapNode::update(float time) {
    auto* target = dynamic_cast<Widget*>(getParent());
    if (press_ != Press::Timed || !target) return;
    if (!target->isHighlighted()) {
        press_ = Press::Untimed;
        return;
    }
    elapsed_ += time;
    // The time must pass the threshold: with 0.5 seconds and frames of 0.2 it fires on the third,
    // at 0.6. Without a long function the press stays Timed and still ends as a tap.
    if (elapsed_ <= threshold_ || !onLongTap_) return;
    press_ = Press::Long;
    onLongTap_(target, TouchEvent::Ended);
}

Widget* CLongtapNode::createCloneInstance() { return CLongtapNode::create(); }

void CLongtapNode::copySpecialProperties(Widget* model) {
    auto* other = static_cast<CLongtapNode*>(model);
    Set(other->threshold_, other->onTap_, other->onLongTap_, other->onRelease_);
}

namespace CAppUIUtil {

CLongtapNode* LongTapEvent(float seconds, Widget* widget, CLongtapNode::Function onTap,
                           CLongtapNode::Function onLongTap, CLongtapNode::Function onRelease) {
    if (!widget) return nullptr;
    auto* helper = CLongtapNode::create();
    helper->Set(seconds, std::move(onTap), std::move(onLongTap), std::move(onRelease));
    widget->addChild(helper);
    // A copy of the widget gets this function too, and then finds its own helper.
    widget->setTouchFunction([](Widget* sender, Widget::TouchEvent event) {
        if (auto* own = dynamic_cast<CLongtapNode*>(sender->getChildByTag(CLongtapNode::kTag)))
            own->OnTouch(sender, event);
    });
    widget->setTouchEnabled(true);
    return helper;
}

CLongtapNode* LongTapEvent2(float seconds, Widget* widget, std::function<void()> onTap,
                            std::function<void()> onLongTap, std::function<void()> onRelease) {
    auto plain = [](std::function<void()> function) -> CLongtapNode::Function {
        // An empty function must stay empty; wrapped, it would get past the test for a missing
        // long tap in update and throw when called.
        if (!function) return nullptr;
        return [function = std::move(function)](Widget*, Widget::TouchEvent) { function(); };
    };
    return LongTapEvent(seconds, widget, plain(onTap), plain(onLongTap), plain(onRelease));
}

CLongtapNode* LongTapEvent3(float seconds, Widget* widget, std::function<void(int)> onTap,
                            std::function<void(int)> onLongTap, std::function<void(int)> onRelease,
                            int value) {
    auto with = [value](std::function<void(int)> function) -> std::function<void()> {
        if (!function) return nullptr;
        return [function = std::move(function), value] { function(value); };
    };
    return LongTapEvent2(seconds, widget, with(onTap), with(onLongTap), with(onRelease));
}

bool FakeTap(Widget* widget, Vec2 point) {
    EventDispatcher& dispatcher = EventDispatcher::get();
    if (!widget || !dispatcher.isEnabled()) return false;
    auto [width, height] = widget->getContentSize();
    Vec2 place = widget->toWorld({width * point.x, height * point.y});
    // The press has to go out while touches are still on; lift turns them on again before it sends
    // the end.
    dispatcher.touch(TouchPhase::Began, 0, place);
    dispatcher.setEnabled(false);

    struct Tap {
        CAppCall::Handle handle = 0;
        int frames = 0;
    };
    auto tap = std::make_shared<Tap>();
    auto lift = [=] {
        // The first two calls only count and the third lifts. Counter and handle are shared
        // through a pointer because the callback is made before its handle is known.
        if (++tap->frames < 3) return;
        CAppCall::UnRegistUpdate(tap->handle);
        EventDispatcher::get().setEnabled(true);
        EventDispatcher::get().touch(TouchPhase::Ended, 0, place);
    };
    tap->handle = CAppCall::RegistUpdate(lift);
    // Without the registry nobody would ever lift the finger.
    while (!tap->handle && tap->frames < 3) lift();
    return true;
}

}  // namespace CAppUIUtil
