// What a widget makes of a finger: presses, clicks, and who gets them when widgets lie over each other.
#include <gtest/gtest.h>

#include "engine/input/event_dispatcher.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/ui/widgets.h"

namespace {

// Logs a touch as the widget's name and the event's number: 0 when the finger comes down, 1 when
// it moves, 2 when it lifts on the widget, 3 when the press ends in another way.
struct WidgetTouches : testing::Test {
    WidgetTouches() { Engine::get().runScene(scene.get()); }
    ~WidgetTouches() override {
        // The dispatcher is shared between tests, so a finger that is still down is taken away
        // while log exists.
        touch(TouchPhase::Cancelled, {});
        Engine::get().runScene(nullptr);
    }

    // A square of 100 by 100 whose lower left corner is at `place`.
    Layout* add(const std::string& name, Vec2 place, Node* parent = nullptr) {
        Layout* widget = Layout::create();
        widget->setPosition(place);
        widget->setContentSize({100, 100});
        widget->setTouchEnabled(true);
        widget->setTouchFunction([this, name](Widget*, Widget::TouchEvent event) {
            log += name + std::to_string(static_cast<int>(event)) + " ";
        });
        widget->setClickFunction([this, name](Widget*) { log += name + ":click "; });
        (parent ? parent : scene.get())->addChild(widget, 0, name);
        return widget;
    }
    std::string touch(TouchPhase phase, Vec2 place) {
        log.clear();
        EventDispatcher::get().touch(phase, 0, place);
        return log;
    }
    std::string tap(Vec2 place) {
        // Copied before the second touch clears the log. In one expression the two calls could run
        // in either order.
        std::string began = touch(TouchPhase::Began, place);
        return began + touch(TouchPhase::Ended, place);
    }

    RefPtr<Scene> scene = Scene::create();
    std::string log;
};

TEST_F(WidgetTouches, APressEndsWithAClickOnlyWhereTheFingerLiftsOnIt) {
    Widget* button = add("a", {0, 0});
    EXPECT_EQ(touch(TouchPhase::Began, {100, 100}), "a0 ") << "the edge belongs to it";
    EXPECT_TRUE(button->isHighlighted());
    // The pressed widget goes on getting moves from outside itself but loses its highlight;
    // lifting there gives 3 and no click.
    EXPECT_EQ(touch(TouchPhase::Moved, {150, 50}), "a1 ");
    EXPECT_FALSE(button->isHighlighted());
    EXPECT_EQ(touch(TouchPhase::Ended, {160, 50}), "a3 ");
    EXPECT_EQ(button->getTouchEndPosition(), (Vec2{160, 50}));

    EXPECT_EQ(tap({50, 50}), "a0 a2 a:click ");
    EXPECT_EQ(tap({101, 50}), "");
}

TEST_F(WidgetTouches, WhoGetsATap) {
    Widget* back = add("back", {0, 0});
    Widget* front = add("front", {0, 0});
    Layout* frame = Layout::create();
    front->addChild(frame);
    Widget* inner = add("inner", {50, 50}, frame);
    const std::string kBack = "back0 back2 back:click ", kFront = "front0 front2 front:click ",
                      kInner = "inner0 inner2 inner:click ";
    EXPECT_EQ(tap({60, 60}), kInner);
    EXPECT_EQ(tap({10, 10}), kFront) << "also an empty panel swallows";

    // inner covers 50 to 150 and is hit at 60 until the frame clips it at 55.
    frame->setContentSize({55, 55});
    frame->setClippingEnabled(true);
    EXPECT_EQ(tap({60, 60}), kFront) << "what is cut off can't be touched";
    frame->setClippingEnabled(false);

    inner->setScale(0);
    EXPECT_EQ(tap({60, 60}), kFront);
    inner->setScale(1);

    // front now lets the touch through to back, and hears of it first in both phases. inner is
    // switched off, as it would swallow the touch.
    front->setSwallowTouches(false);
    inner->setTouchEnabled(false);
    EXPECT_EQ(tap({60, 60}), "front0 back0 front2 front:click back2 back:click ");
    inner->setTouchEnabled(true);
    // inner is touchable again, so it is the disabled parent that keeps it silent.
    front->setEnabled(false);
    EXPECT_EQ(tap({60, 60}), kBack) << "nothing below a disabled widget answers";
    back->setTouchEnabled(false);
    EXPECT_EQ(tap({60, 60}), "");
}

TEST_F(WidgetTouches, APressIsCancelledWhenTheWidgetGoesOrIsSwitchedOff) {
    Widget* parent = add("parent", {0, 0});
    const std::function<void(Widget*)> waysToGo[] = {
        [](Widget* widget) { widget->setTouchEnabled(false); },
        [](Widget* widget) { widget->setVisible(false); },
        [&](Widget*) { parent->setEnabled(false); },
        [](Widget* widget) { widget->removeFromParent(); },
    };
    for (auto& goAway : waysToGo) {
        // Held here, since one of the ways takes it from its parent, and it is still asked for its
        // highlight afterwards.
        RefPtr<Widget> button = add("a", {0, 0}, parent);
        touch(TouchPhase::Began, {50, 50});
        goAway(button.get());
        // touch() clears the log first, so the 3 has to come with this event and not at the moment
        // the widget went. Neither a 2 nor a click follows.
        EXPECT_EQ(touch(TouchPhase::Ended, {50, 50}), "a3 ");
        EXPECT_FALSE(button->isHighlighted());
        parent->setEnabled(true);
        button->removeFromParent();
    }
}

TEST_F(WidgetTouches, AFunctionMayReplaceItselfAndDestroyItsWidget) {
    Widget* button = add("a", {0, 0});
    std::string witness = "still here";
    // witness is a copy inside the function. Reading it after the function is replaced and the
    // widget removed works only if the caller keeps the function until it returns. The click that
    // still follows adds the "!".
    button->setTouchFunction([&, witness](Widget* sender, Widget::TouchEvent event) {
        if (event != Widget::TouchEvent::Ended) return;
        sender->setTouchFunction(nullptr);
        sender->removeFromParent();
        log = witness;
    });
    button->setClickFunction([&](Widget*) { log += "!"; });
    touch(TouchPhase::Began, {50, 50});
    EXPECT_EQ(touch(TouchPhase::Ended, {50, 50}), "still here!");
}

}  // namespace
