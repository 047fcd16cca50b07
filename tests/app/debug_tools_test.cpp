/*
 * Plays a user at the debug tools: touches go through the event dispatcher at a button's place on
 * the screen, while key releases and acceleration samples are handed in directly. The menu test is
 * one long session, so each step builds on the menus, the label and the speed that the steps
 * before it left behind. The shake test needs no screen content and feeds one layer a series of
 * timed samples.
 */
#include "game/app/debug/debug_tools.h"
#include "engine/input/event_dispatcher.h"
#include "game/app/base/time/speed.h"
#include "game/app/debug/debug_input.h"
#include "game/app/debug/debug_menu.h"
#include "tests/support/screen.h"

namespace {

struct DebugTools : ScreenTest {
    void press(Widget* button) {
        Vec2 place = button->getWorldBox().center();
        EventDispatcher::get().touch(TouchPhase::Began, 0, place);
        EventDispatcher::get().touch(TouchPhase::Ended, 0, place);
    }
    Widget* button(CDebugMenuBase* menu, const char* name) {
        return static_cast<Widget*>(menu->GetView()->getChildByName(name));
    }
};

TEST_F(DebugTools, MenusOpenEachOtherAndComeBack) {
    EXPECT_FALSE(CDebugMenuManager::IsShow());
    scene->addChild(CDebugMenuManager::Create());
    CDebugMenuBase* top = CDebugMenuBase::create(nullptr);
    RefPtr<CDebugMenuBase> child;
    top->RegistButton("more and more of it", [&] { child = CDebugMenuBase::create(top); });
    for (int i = 0; i < 9; ++i) top->RegistButton(std::to_string(i), nullptr);
    showFrame();
    press(button(top, "more and more of it"));
    ASSERT_TRUE(child);
    EXPECT_TRUE(child->IsShow() && !top->IsShow());
    showFrame();
    press(button(child.get(), "[BACK]"));
    EXPECT_TRUE(top->IsShow() && !child->IsShow());
    new CAppGlobalLabel;
    // Text set before the label is registered leaves no trace. Later texts are added as lines, so
    // "stage 7" and "won" stand together.
    CAppGlobalLabel::mpInstance->SetText("too early");
    CAppGlobalLabel::mpInstance->Regist(scene.get());
    CAppGlobalLabel::mpInstance->SetText("stage %d", 7);
    CAppGlobalLabel::mpInstance->SetText("won");
    EXPECT_EQ(CAppGlobalLabel::mpInstance->GetText(), "stage 7\nwon");
    showFrame();
    // Only the test's own pointer is left: the closed menu is held by nobody else.
    EXPECT_EQ(child->getReferenceCount(), 1u);

    scene->addChild(CAppKeyHook::create());
    showFrame();
    EventDispatcher::get().keyReleased(Key::D55);
    EXPECT_FALSE(CDebugMenuManager::IsShow() || CAppGlobalLabel::IsShow());
    EventDispatcher::get().keyReleased(Key::D8);
    EXPECT_EQ(CAppSpeed::Speed(), 5);
    EventDispatcher::get().keyReleased(Key::D8);
    EXPECT_EQ(CAppSpeed::Speed(), 1);
    delete CAppGlobalLabel::mpInstance;
}

TEST_F(DebugTools, OnlyAShakeCounts) {
    RefPtr<AccelerationLayer> layer = AccelerationLayer::create();
    // Timestamps are in nanoseconds. The result is the last sample that counted, not the one just
    // given.
    auto take = [&](double seconds, double x) {
        Acceleration sample{x, 0, 0, seconds * 1e9};
        layer->onAcceleration(&sample, nullptr);
        return layer->GetLast().x;
    };
    EXPECT_EQ(take(0.5, 3), 0) << "too soon";
    EXPECT_EQ(take(1, 1.1), 1.1);
    EXPECT_EQ(take(3, 2), 1.1) << "too little";
    // The sample refused at 3 seconds must not restart the wait, as this one has the same time and
    // counts.
    EXPECT_EQ(take(3, -2), -2);
}

}  // namespace
