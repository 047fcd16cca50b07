/*
 * Drives a scroll view by code, by finger and by time, and checks where its list stands and what
 * it tells. The fixture puts the view into the running scene; touches go through the dispatcher,
 * and time passes by Engine::advance() or directly by the view's update(). Both listeners write
 * into one log, the view's events as digits and the item's touch events as the letters a to d, so
 * the log also shows the order between the two. The list's y runs from -600, where its top is
 * visible, to 0, where its bottom is. Tests that compare the log clear it first when earlier steps
 * have written to it.
 */
#include <gtest/gtest.h>

#include "engine/input/event_dispatcher.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/ui/scroll_view.h"

namespace {

// A view of 100 by 300 over a list of 900, with one item at the top.
struct Scrolling : testing::Test {
    Scrolling() {
        Engine::get().runScene(scene.get());
        view = ScrollView::create();
        view->setContentSize({100, 300});
        // The width of 0 is raised to the view's 100, since the list is never smaller than the
        // view.
        view->setInnerSize({0, 900});
        view->setScrollFunction(
            [this](ScrollView*, ScrollView::Event event) { log += std::to_string(static_cast<int>(event)); });
        scene->addChild(view);
        item = Layout::create();
        item->setContentSize({100, 100});
        item->setPosition(0, 800);
        item->setTouchEnabled(true);
        item->setTouchFunction(
            [this](Widget*, Widget::TouchEvent event) { log += "abcd"[static_cast<int>(event)]; });
        view->addChild(item.get());
        // Setting up may already have moved the list, and those events belong to no test.
        log.clear();
    }
    ~Scrolling() override {
        // A test may end with the finger down, and the dispatcher is shared. The press is
        // cancelled while scene, listeners and log still exist.
        touch(TouchPhase::Cancelled, 0);
        Engine::get().runScene(nullptr);
    }

    float y() const { return view->getInnerPosition().y; }
    void touch(TouchPhase phase, float height) { EventDispatcher::get().touch(phase, 0, {50, height}); }
    // Upwards in steps of a frame each.
    void drag(float from, float way, int frames) {
        // The finger stays down at the end, so the caller decides how the press ends. drag(250,
        // 19, 2) moves to 259.5 and then to 269, with a frame after each.
        touch(TouchPhase::Began, from);
        for (int i = 1; i <= frames; ++i) {
            touch(TouchPhase::Moved, from + way * i / frames);
            Engine::get().advance();
        }
    }

    RefPtr<Scene> scene = Scene::create();
    ScrollView* view = nullptr;
    // Held here as well, because a test takes the item out of the list in the middle of a drag.
    RefPtr<Layout> item;
    std::string log;
};

TEST_F(Scrolling, PercentsRunFromTheTopAndSizesKeepTheTop) {
    EXPECT_EQ(y(), -600) << "a new list shows its top";
    EXPECT_EQ(view->getInnerSize(), (Size{100, 900}));
    view->jumpToPercentVertical(25);
    // 600 points can be scrolled, and 25 percent of them are 150: -600 + 150 = -450.
    EXPECT_EQ(y(), -450);
    EXPECT_EQ(view->getPercentVertical(), 25);
    // The share counts in sizes of the view: -450 / 300 = -1.5.
    EXPECT_EQ(view->getPositionShare(), (Vec2{0, -1.5f}));
    EXPECT_EQ(log, "4");

    view->setInnerSize({100, 1000});
    // The list grows at its lower end: 100 points more put its lower edge 100 lower, from -450 to
    // -550, and the top stays where it was.
    EXPECT_EQ(y(), -550) << "what was visible still is";
    // An empty size is raised to that of the view. Nothing is left to scroll, so 0 is the only
    // position.
    view->setInnerSize({});
    EXPECT_EQ(y(), 0);
    EXPECT_EQ(view->getInnerSize(), (Size{100, 300}));
    EXPECT_EQ(log, "444");

    view->setInnerSize({100, 900});
    log.clear();
    view->setInnerPosition({0, -100});
    view->setPositionShare({0, -1});
    EXPECT_EQ(y(), -300);
    EXPECT_EQ(log, "") << "code that writes the position knows that it does";
}

TEST_F(Scrolling, ATapReachesTheItemAndADragTakesItsTouchOver) {
    // 19 points are still a tap and the 21 below are a drag. Here the item gets its two moves and
    // its end, and the list stands still.
    drag(250, 19, 2);
    touch(TouchPhase::Ended, 269);
    EXPECT_EQ(log, "abbc") << "close enough for a tap";
    EXPECT_EQ(y(), -600);

    log.clear();
    drag(250, 21, 1);
    EXPECT_EQ(log, "ad4") << "cancelled, then the list moves";
    // Lists take items away while they scroll; the finger goes on.
    item->removeFromParent(false);
    touch(TouchPhase::Moved, 290);
    // The list follows the whole way since the press, 290 - 250 = 40, including the first points
    // that could still have been a tap.
    EXPECT_EQ(y(), -600 + 40);
    EXPECT_GT(view->getDragTime(), 0);
    touch(TouchPhase::Ended, 290);
    EXPECT_EQ(view->getDragTime(), 0);
    EXPECT_EQ(log, "ad44");
}

TEST_F(Scrolling, AFlickGlidesAndATouchHoldsTheList) {
    drag(10, 90, 6);  // 900 points a second
    touch(TouchPhase::Ended, 100);
    float released = y();
    EXPECT_TRUE(view->isAutoScrolling());
    Engine::get().advance();
    // The glide starts with the finger's speed, 15 points a frame. The tolerance leaves room for
    // the slowing down.
    EXPECT_NEAR(y() - released, 15, 1);

    touch(TouchPhase::Began, 250);
    EXPECT_FALSE(view->isAutoScrolling());
    // The finger did not move, so its release starts no new glide and the next frame tells
    // nothing.
    touch(TouchPhase::Ended, 250);
    log.clear();
    Engine::get().advance();
    EXPECT_EQ(log, "");
}

TEST_F(Scrolling, ALongTimeEndsAnyScrollAtOnce) {
    drag(10, 90, 6);
    touch(TouchPhase::Ended, 100);
    float released = y();
    // One huge step must end where many small ones would. The glide starts near -510 and covers
    // about 405, so no edge cuts it short.
    view->update(1000);
    EXPECT_NEAR(y() - released, 900 * 900 / 2000, 30) << "speed squared through twice the deceleration";
    EXPECT_FALSE(view->isAutoScrolling());
    // The end is told last, after the final move.
    EXPECT_EQ(log.back(), '9');

    log.clear();
    view->scrollToPercentVertical(100, 0.5f, false);
    view->update(1000);
    EXPECT_EQ(y(), 0);
    EXPECT_EQ(log, "4") << "only attenuated scrolls tell their end";
}

TEST_F(Scrolling, BeyondAnEdgeItBouncesBackIfItMay) {
    // Pulled down from the top without bouncing, the list does not follow at all.
    drag(250, -50, 5);
    EXPECT_EQ(y(), -600);
    touch(TouchPhase::Ended, 200);
    view->setBounceEnabled(true);
    drag(250, -50, 5);
    EXPECT_LT(y(), -600);
    log.clear();
    touch(TouchPhase::Ended, 200);
    EXPECT_EQ(log, "5");
    for (int i = 0; i < 60; ++i) Engine::get().advance();
    EXPECT_EQ(y(), -600);

    // Fast against the other end: over it and back.
    view->jumpToPercentVertical(90);
    // At 90 percent the list is at -60, so a drag of 90 already passes the end before the flick is
    // released.
    drag(10, 90, 6);
    touch(TouchPhase::Ended, 100);
    float farthest = 0;
    for (int i = 0; i < 90; ++i) {
        Engine::get().advance();
        // Measured after the release only, so the glide itself has to be beyond the edge.
        farthest = std::max(farthest, y());
    }
    EXPECT_GT(farthest, 5);
    EXPECT_EQ(y(), 0);
}

// A carousel answers the end of its scroll with the next move.
TEST_F(Scrolling, AListenerMayStopAndStartScrolls) {
    view->setScrollFunction([this](ScrollView* sender, ScrollView::Event event) {
        // At -100 the second scroll has ended. Without this test its end would start the same
        // scroll again and again.
        if (event != ScrollView::Event::AutoScrollEnded || y() == -100) return;
        sender->stopAutoScroll();
        sender->scrollToPosition({0, -100}, 0.1f, true);
    });
    view->scrollToPosition({0, -300}, 0.1f, true);
    // 0.1 seconds are six frames, and the seventh is to spare. By then the first scroll has ended
    // and its listener has started the second, which needs the next seven.
    for (int i = 0; i < 7; ++i) Engine::get().advance();
    EXPECT_TRUE(view->isAutoScrolling());
    for (int i = 0; i < 7; ++i) Engine::get().advance();
    EXPECT_EQ(y(), -100);
    EXPECT_FALSE(view->isAutoScrolling());
}

TEST_F(Scrolling, ACopyScrollsTheSameItems) {
    view->jumpToPercentVertical(50);
    view->setBounceEnabled(true);
    auto* copy = dynamic_cast<ScrollView*>(view->clone());
    ASSERT_TRUE(copy);
    EXPECT_EQ(copy->getInnerSize(), view->getInnerSize());
    EXPECT_EQ(copy->getPercentVertical(), 50);
    EXPECT_TRUE(copy->isBounceEnabled());
    // The next line takes the first child, so the test stops here if there is none.
    ASSERT_EQ(copy->getChildrenCount(), 1u);
    EXPECT_EQ(copy->getChildren()[0]->getPosition(), item->getPosition());
}

}  // namespace
