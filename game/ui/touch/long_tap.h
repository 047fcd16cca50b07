// Short and long taps on one widget, and taps by program.
#pragma once

#include <functional>

#include "engine/ui/widget.h"

// Hangs on a widget, never seen, and times its press. One touch gives a tap, or a long tap and its release,
// or nothing when the finger slides off. Copies of the widget time their own presses.
class CLongtapNode : public Widget {
public:
    static constexpr int kTag = 39030;
    using Function = Widget::TouchFunction;

    static CLongtapNode* create();

    void Set(float seconds, Function onTap, Function onLongTap, Function onRelease);
    // What the widget's touch function passes on.
    void OnTouch(Widget* sender, TouchEvent event);
    void update(float time) override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;

private:
    Function onTap_, onLongTap_, onRelease_;
    float threshold_ = 0, elapsed_ = 0;
    // A helper that takes another one's place during a press hears only its end, which is no tap then. A
    // finger that slid off and came back still taps, but is no longer timed.
    enum class Press { None, Timed, Untimed, Long } press_ = Press::None;
};

namespace CAppUIUtil {

// Replaces the widget's touch function. `onLongTap` runs while the finger still lies there, after so many
// seconds, and `onRelease` when it lifts after that.
CLongtapNode* LongTapEvent(float seconds, Widget* widget, CLongtapNode::Function onTap,
                           CLongtapNode::Function onLongTap, CLongtapNode::Function onRelease = nullptr);
CLongtapNode* LongTapEvent2(float seconds, Widget* widget, std::function<void()> onTap,
                            std::function<void()> onLongTap, std::function<void()> onRelease = nullptr);
// Each function gets the value.
CLongtapNode* LongTapEvent3(float seconds, Widget* widget, std::function<void(int)> onTap,
                            std::function<void(int)> onLongTap, std::function<void(int)> onRelease,
                            int value);

// Presses the widget as a finger would and lifts two frames later; meanwhile nobody gets real touches. The
// point is a share of the widget's size. False when touches are off, as during another such tap.
bool FakeTap(Widget* widget, Vec2 point = {0.5f, 0.5f});

}  // namespace CAppUIUtil
