/*
 * Runs window animations against a clock that the tests move by hand. A test builds a window from
 * a JSON layout, starts AnimeIn or AnimeOut and lets time pass in small steps, reading positions
 * and scales on the way. Windows with panels slide them in and out; a window without panels scales
 * its image instead. The length of an animation is measured by counting frames until its callback
 * runs.
 */
#include "game/ui/dialog/anime.h"

#include "game/ui/layout/find.h"
#include "tests/ui/ui_test.h"

namespace {

using namespace CAppUIUtil;

struct Animations : UiTest {
    // How long it takes until `done` runs, in sixtieths of a second; at most two seconds.
    int framesUntilDone(const std::function<void(Done)>& animate) {
        bool over = false;
        // Time that `animate` lets pass itself isn't counted, so a caller has to take it off the
        // expected number. A callback that doesn't come ends the loop at 120 frames instead of
        // hanging the test.
        animate([&] { over = true; });
        int frames = 0;
        while (!over && frames < 120) {
            pass(1 / 60.0f);
            ++frames;
        }
        return frames;
    }
};

TEST_F(Animations, PanelsSlideAwayOneByOneAndComeBack) {
    Widget* window = show(R"({"panel": "root", "children": [
        {"panel": "low", "pos": [10, 0], "size": [100, 50]},
        {"panel": "high", "pos": [10, 1136], "size": [100, 50]},
        {"image": "img_window"},
        {"scroll": "scroll", "pos": [0, 300], "size": [640, 500], "inner": [640, 500], "children": [
            {"panel": "item", "pos": [0, 250]}]}
    ]})");
    Widget *low = GetWidget(window, "low"), *high = GetWidget(window, "high"),
           *item = GetWidget(window, "item");
    // The highest one waits for the whole duration and then slides for 0.2 s; the first step adds no time.
    int frames = framesUntilDone([&](Done done) {
        AnimeOut(0.3f, window, done);
        // The start depends on the height: low at 0 is already moving after 0.1 s, item at 300 +
        // 250 = 550 only by 0.2 s, and high at 1136 still waits then.
        pass(0.1f);
        EXPECT_LT(low->getPositionX(), 0);
        EXPECT_EQ(item->getPositionX(), 0);
        pass(0.1f);
        EXPECT_GT(item->getPositionX(), 0) << "items leave to the right";
        EXPECT_EQ(high->getPositionX(), 10);
    });
    // 0.3 s of waiting and 0.2 s of sliding are 30 frames; 12 of them went by inside the lambda.
    EXPECT_NEAR(frames, 30 - 12, 2);
    for (Widget* widget : {low, high, item}) EXPECT_FALSE(widget->isVisible());
    EXPECT_EQ(high->getPosition(), (Vec2{10, 1136})) << "ready to come in again";

    frames = framesUntilDone([&](Done done) { AnimeIn(0.3f, window, done); });
    EXPECT_NEAR(frames, 31, 2);
    for (Widget* widget : {low, high, item}) EXPECT_TRUE(widget->isVisible());
    EXPECT_EQ(low->getPosition(), (Vec2{10, 0}));
}

TEST_F(Animations, AWindowWithoutPanelsGrowsOutOfNothing) {
    Widget* window = show(R"({"panel": "root", "children": [
        {"image": "img_window", "scale": 0.005}, {"scroll": "scroll", "size": [9, 9]}]})");
    Widget* frame = GetWidget(window, "img_window");
    int frames = framesUntilDone([&](Done done) {
        // The duration of 5 has no say without panels, or the count would run into its limit of
        // 120. Nor does the layout's scale of 0.005: the image grows to 1.
        AnimeIn(5, window, [=] {
            EXPECT_EQ(frame->getNumberOfRunningActions(), 0u) << "the animation is over for good";
            done();
        });
        EXPECT_EQ(frame->getScale(), 0);
    });
    EXPECT_NEAR(frames, 8, 1) << "a tenth of a second, and a frame";
    EXPECT_EQ(frame->getScale(), 1);
    framesUntilDone([&](Done done) { AnimeOut(5, window, done); });
    EXPECT_EQ(frame->getScale(), 0);
}

TEST_F(Animations, WhoeverIsInterruptedStillKnowsItsPlaceAndSize) {
    Widget* sliding =
        show(R"({"panel": "root", "children": [{"panel": "a", "pos": [10, 0], "size": [9, 9]}]})");
    Widget* growing = show(R"({"panel": "root", "children": [{"image": "img_window"}]})");
    // Steps of 0.05 s cut every animation short but the last. One that took the present position
    // or scale for its goal would leave the panel off 10 or the image below 1.
    for (auto animate : {AnimeIn, AnimeOut, AnimeIn, AnimeIn}) {
        animate(0, sliding, nullptr);
        animate(0, growing, nullptr);
        pass(0.05f);
    }
    pass(1);
    EXPECT_EQ(GetWidget(sliding, "a")->getPositionX(), 10);
    EXPECT_EQ(GetWidget(growing, "img_window")->getScale(), 1);
}

TEST_F(Animations, Effects) {
    Widget* root = show(R"({"panel": "root", "children": [{"image": "a", "pic": "star.png"}]})");
    Widget* widget = GetWidget(root, "a");
    BoundAnime(widget, 0.1f, 2.5f, 0.2f);
    // 0.7 s lies within the second bounce, and 0.9 s after its end at 0.8 s.
    pass(0.7f);
    EXPECT_EQ(widget->getNumberOfRunningActions(), 1u);
    pass(0.2f);
    EXPECT_EQ(widget->getNumberOfRunningActions(), 0u) << "two bounces of 0.4 s";
    EXPECT_EQ(widget->getScale(), 1);

    // The after-image is a second child of the root. It goes by itself when the last argument is
    // false, and is still there after 2 s when it is true.
    AfterImageAnime(0.2f, widget, 2, true, false);
    EXPECT_EQ(root->getChildrenCount(), 2u);
    pass(0.3f);
    EXPECT_EQ(root->getChildrenCount(), 1u);
    AfterImageAnime(0.2f, widget, 2, true, true);
    pass(2);
    EXPECT_EQ(root->getChildrenCount(), 2u);
}

}  // namespace
