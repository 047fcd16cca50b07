/*
 * Applies a look or a touch handler to widgets, either to a whole tree through Recurse or to a
 * single one.
 */
#include "game/ui/layout/widget_trait.h"

#include "engine/action/actions.h"

namespace CWidgetTrait {

namespace {
constexpr float kHoldTime = 0.5f;
}

void Recurse(Widget* root, const std::function<void(Widget*)>& function) {
    CAppUIUtil::foreach(root, [&](Widget* widget, int) { function(widget); });
}

void SetEnabled(Widget* root, bool enabled) {
    Recurse(root, [enabled](Widget* widget) {
        widget->setEnabled(enabled);
        widget->setColor(enabled ? Color3::kWhite : Color3::kGray);
    });
}

CLongtapNode* SetTapEvent(Widget* widget, Function onTap, Function onLongTap, Function onRelease) {
    if (!widget) return nullptr;
    // The earlier node is found by its tag and goes first, so a widget carries one handler at a
    // time.
    if (Node* earlier = widget->getChildByTag(CLongtapNode::kTag)) earlier->removeFromParent();
    return CAppUIUtil::LongTapEvent(kHoldTime, widget, std::move(onTap), std::move(onLongTap),
                                    std::move(onRelease));
}

CLongtapNode* SetTouchEventListener(Widget* widget, Function onTap, Function onPress) {
    using Event = Widget::TouchEvent;
    // `onPress` is copied into both functions, and each passes on its own fixed event instead of
    // the one it gets.
    return SetTapEvent(
        widget, std::move(onTap), [onPress](Widget* sender, Event) { onPress(sender, Event::Began); },
        [onPress](Widget* sender, Event) { onPress(sender, Event::Ended); });
}

void Blink(Widget* widget) {
    if (!widget) return;
    auto fade = [](uint8_t opacity) { return Ease::create(kSineInOut, FadeTo::create(0.5f, opacity)); };
    // Ends other actions of the widget too, not just an earlier blink.
    widget->stopAllActions();
    widget->runAction(RepeatForever::create(Sequence::create({Wait::create(1), fade(0), fade(255)})));
}

}  // namespace CWidgetTrait
