/*
 * Checks how callbacks are tied to the widgets of a layout and which touches reach them. The
 * fixture builds one button, one checkbox and one image; callbacks append words to a shared log,
 * and the tests compare that log after simulated touches. Replacing a callback, switching touch
 * off, long presses and taps made by the program are covered.
 */
#include "game/ui/layout/bind.h"

#include "game/app/base/flow/call.h"
#include "game/ui/layout/widget_trait.h"
#include "game/ui/touch/long_tap.h"
#include "tests/ui/ui_test.h"

namespace {

using namespace CAppUIUtil;

struct Binding : UiTest {
    // The members are filled in the order they stand, so root has to come before the two that
    // search it.
    Widget* root = show(R"({"panel": "root", "children": [
        {"button": "button_3", "caption": "?", "pos": [320, 800]}, {"checkbox": "checkbox_1", "pos": [320, 600]},
        {"image": "icon", "pic": "star.png", "pos": [320, 400]}
    ]})");
    Button* button = GetButton(root, 3);
    Widget* icon = GetWidget(root, "icon");
    std::string log;
};

TEST_F(Binding, AButtonRunsWhatWasBoundLast) {
    SetButton2(root, 3, "OK", [&] { log += "old "; });
    // The tag is the base plus the number of the button, 10 + 3 = 13. A null caption leaves the
    // "OK" of the call before, while the callback is replaced.
    SetButton3(
        root, 3, nullptr, [&](int tag) { log += std::to_string(tag) + " "; }, 10);
    EXPECT_EQ(GetButtonText(button)->getString(), "OK");
    tap(button);
    button->setTag(7);
    tap(button);
    touch(TouchPhase::Began, {320, 800});
    touch(TouchPhase::Ended, {0, 0});
    EXPECT_EQ(log, "13 7 ") << "the tag at the moment of the tap; nothing when the finger slides off";

    // A base of -1 becomes the tag as it is; adding the number would give 2.
    SetButton3(
        root, 3, nullptr, [&](int) {}, -1);
    EXPECT_EQ(button->getTag(), -1);
    // Without a callback SetButton switches touch off, whereas SetButton2 switches it on again.
    // The tap at the end has to get by with no callback to run.
    SetButton(root, "button_3", nullptr, nullptr);
    EXPECT_FALSE(button->isTouchEnabled());
    SetButton2(root, "button_3", nullptr, nullptr);
    EXPECT_TRUE(button->isTouchEnabled()) << "silent, but it takes the touch";
    tap(button);
}

TEST_F(Binding, ACheckBoxTellsBothWays) {
    SetCheckBox2(
        root, 1, [&] { log += "on "; }, [&] { log += "off "; });
    tap(GetCheckBox(root, 1));
    tap(GetCheckBox(root, 1));
    EXPECT_EQ(log, "on off ");
}

TEST_F(Binding, HiddenButtonsKeepTheirState) {
    button->setVisible(false);
    // A hidden button is passed over, so it stays enabled; the same call reaches it once it is
    // visible.
    TouchEnableAllChildren(root, false);
    EXPECT_TRUE(button->isEnabled());
    button->setVisible(true);
    TouchEnableAllChildren(root, false);
    EXPECT_FALSE(button->isEnabled());
    TouchEnableAllChildren(scene.get(), false);
    EXPECT_FALSE(icon->isTouchEnabled() || button->isTouchEnabled());
}

// --- Long taps ---

TEST_F(Binding, OnePressIsATapOrALongTapWithItsRelease) {
    auto note = [&](const char* what) {
        // `what` is copied because the callback runs long after note() has returned.
        return [this, what](Widget*, TouchEvent event) {
            log += what + std::to_string(static_cast<int>(event)) + " ";
        };
    };
    CWidgetTrait::SetTapEvent(icon, note("old"), note("old"));
    // Binding again replaces the first pair: the icon keeps a single helper child, and "old"
    // doesn't turn up in the log below.
    CWidgetTrait::SetTapEvent(icon, note("tap"), note("long"), note("release"));
    EXPECT_EQ(icon->getChildrenCount(), 1u);

    struct Case {
        float held;
        TouchPhase end;
        Vec2 slide;
        const char* expected;
    };
    // The numbers are touch events, 2 for ended and 3 for cancelled. A long tap reports 2 however
    // the press ends; only its release tells the real end. The last row slides off the icon, which
    // leaves neither kind of tap.
    const Case cases[] = {
        {0.3f, TouchPhase::Ended, {}, "tap2 "},
        {0.7f, TouchPhase::Ended, {}, "long2 release2 "},
        {0.7f, TouchPhase::Cancelled, {}, "long2 release3 "},
        {0.3f, TouchPhase::Ended, {100, 0}, ""},
    };
    // A copy times its own presses.
    Widget* copy = icon->clone();
    copy->setPosition(320, 200);
    root->addChild(copy);
    for (Vec2 place : {icon->getPosition(), copy->getPosition()}) {
        for (const Case& test : cases) {
            log.clear();
            touch(TouchPhase::Began, place);
            pass(test.held);
            touch(TouchPhase::Moved, place + test.slide);
            // Waits only in the row that slides, making 0.9 s in all: time spent beside the icon
            // must not become a long tap. For the others the factor is 0.
            pass(0.6f * (test.slide.x > 0));
            touch(test.end, place + test.slide);
            EXPECT_EQ(log, test.expected);
        }
    }
    log.clear();
    Vec2 place = icon->getPosition();
    touch(TouchPhase::Began, place);
    touch(TouchPhase::Moved, place + Vec2{100, 0});
    // Leaving the icon calls the long tap off for the rest of this press, so 0.7 s still end in a
    // plain tap.
    pass(0.1f);
    touch(TouchPhase::Moved, place);
    pass(0.6f);
    touch(TouchPhase::Ended, place);
    EXPECT_EQ(log, "tap2 ") << "a finger that comes back taps, however long it stays";
}

TEST_F(Binding, ATapByProgramKeepsRealTouchesAway) {
    CAppCall calls;
    SetButton2(root, 3, nullptr, [&] { log += "tapped "; });
    // The callback runs in the third Update. Until then a second FakeTap is refused and the finger
    // goes unheard; afterwards the finger works again.
    EXPECT_TRUE(FakeTap(button));
    EXPECT_TRUE(button->isHighlighted());
    EXPECT_FALSE(FakeTap(button));
    auto tapWithFinger = [] {
        // View coordinates count from the top, so the button at height 800 is touched at 1136 -
        // 800 = 336.
        for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
            EventDispatcher::get().touchInView(phase, 0, {320, 1136 - 800});
    };
    tapWithFinger();
    CAppCall::Update();
    CAppCall::Update();
    EXPECT_EQ(log, "");
    CAppCall::Update();
    EXPECT_EQ(log, "tapped ");
    tapWithFinger();
    EXPECT_EQ(log, "tapped tapped ");
}

}  // namespace
