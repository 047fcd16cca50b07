/*
 * Plays scripted strokes on a listening layer and compares the gestures it reports with the
 * expected words. move() clears the log, sends the touches, lets time run on and returns what the
 * callbacks of Told wrote meanwhile, so both the kind and the order of the gestures are checked.
 */
#include "game/ui/touch/gesture_layer.h"

#include "tests/ui/ui_test.h"

namespace {

struct Told : XTLayer {
    static Told* create() { return makeRef<Told>(); }
    void xtFlickGesture(Vec2, Vec2, float) override { log += "flick "; }
    void xtSwipeGesture(XTTouchDirection direction, float distance, float speed) override {
        // The direction is the index into these letters, so 0 to 3 must mean right, left, down and
        // up.
        log += "swipe " + std::string(1, "RLDU"[static_cast<int>(direction)]) + " ";
        EXPECT_GT(distance, 190);
        EXPECT_GT(speed, 0.3f);
    }
    void xtLongTapGesture(Vec2) override { log += "long "; }
    void xtTapGesture(Vec2) override { log += "tap "; }
    void xtDoubleTapGesture(Vec2) override { log += "double "; }
    std::string log;
};

struct Gestures : UiTest {
    Told* layer = Told::create();
    Gestures() {
        scene->addChild(layer);
        layer->setTouchEnabled(true);
    }
    std::string move(float seconds, Vec2 way, int times = 1) {
        layer->log.clear();
        for (int i = 0; i < times; ++i) {
            touch(TouchPhase::Began, {320, 560});
            pass(seconds);
            // A stroke of zero length sends no Moved at all; one of a single unit does and is no
            // longer a tap.
            if (way != Vec2{}) touch(TouchPhase::Moved, Vec2{320, 560} + way);
            touch(TouchPhase::Ended, Vec2{320, 560} + way);
        }
        // Two taps log "double " with no "tap " before it, so a single tap is told late and the
        // log must be read after this wait.
        pass(0.3f);
        return layer->log;
    }
};

TEST_F(Gestures, AreToldApartByTimeAndDistance) {
    EXPECT_EQ(move(0.3f, {250, 10}), "flick swipe R ");
    EXPECT_EQ(move(0.3f, {-250, 10}), "flick swipe L ");
    EXPECT_EQ(move(0.3f, {10, 400}), "flick swipe U ");
    EXPECT_EQ(move(0.3f, {10, -400}), "flick swipe D ");
    EXPECT_EQ(move(1 / 60.0f, {250, 0}), "swipe R ") << "too short for a flick";
    EXPECT_EQ(move(0.3f, {250, 250}), "flick ") << "neither way";
    EXPECT_EQ(move(0.6f, {250, 0}), "") << "too slow";
    EXPECT_EQ(move(2.1f, {}), "long ");
    EXPECT_EQ(move(0.05f, {}), "tap ");
    EXPECT_EQ(move(0.05f, {1, 0}), "") << "a tap stands still";
    EXPECT_EQ(move(0.05f, {}, 2), "double ");
    EXPECT_EQ(move(0.05f, {}, 3), "");
}

TEST_F(Gestures, BelongToTheViewArea) {
    for (auto mode : {Layer::TouchMode::AllAtOnce, Layer::TouchMode::OneByOne}) {
        layer->setTouchMode(mode);
        // The touch at y 560 lies above this area, which ends at 500, and inside the next one,
        // which reaches from 500 to 1000.
        layer->setViewArea({0, 0, 640, 500});
        EXPECT_EQ(move(0.05f, {}), "");
        layer->setViewArea({0, 500, 640, 500});
        EXPECT_EQ(move(0.05f, {}), "tap ");
    }
}

}  // namespace
