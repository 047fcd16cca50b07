// The design in windows of other shapes, and the loop that shows frames.
#include "engine/platform/application.h"
#include "engine/platform/window.h"
#include "engine/render/renderer.h"
#include "engine/render/sprite.h"
#include "tests/support/screen.h"

namespace {

TEST(ViewTest, TheDesignFitsEveryPhone) {
    using enum ResolutionPolicy;
    struct Case {
        Size pixels;
        ResolutionPolicy policy;
        Size design;
        Vec2 middle;  // in the view, of the design's point (320, 568)
        Rect visible;
    };
    // The scale is the smaller ratio of pixels to design for ShowAll, the larger for NoBorder, the
    // ratio of heights for FixedHeight. 720 x 1136 shows all at scale 1 with 40 pixels left at
    // either side, so x is 320 + 40 = 360. 800 x 1136 without border scales by 1.25: of 1420
    // pixels in height 142 are cut at either end, which is 113.6 units, and 1136 / 1.25 = 908.8
    // stay visible.
    const Case cases[] = {
        {{1280, 2272}, ShowAll, {640, 1136}, {640, 1136}, {0, 0, 640, 1136}},
        {{720, 1136}, ShowAll, {640, 1136}, {360, 568}, {0, 0, 640, 1136}},
        {{800, 1136}, FixedHeight, {800, 1136}, {320, 568}, {0, 0, 800, 1136}},
        {{1440, 2840}, FixedHeight, {576, 1136}, {800, 1420}, {0, 0, 576, 1136}},
        {{800, 1136}, NoBorder, {640, 1136}, {400, 568}, {0, 113.6f, 640, 908.8f}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(testing::Message() << test.pixels.width << " x " << test.pixels.height);
        View* view = View::createWithoutContext("test", test.pixels);
        EXPECT_EQ(Engine::get().getWindowSize(), test.pixels);
        view->setDesignResolution(640, 1136, test.policy);
        EXPECT_EQ(Engine::get().getWindowSize(), test.design);
        Vec2 middle = view->toView({320, 568});
        EXPECT_LT(middle.distance(test.middle), 0.01f);
        EXPECT_LT(view->toDesign(middle).distance({320, 568}), 0.01f);
        Rect visible = view->getVisibleRect();
        EXPECT_LT(visible.origin().distance(test.visible.origin()), 0.01f);
        EXPECT_NEAR(visible.height, test.visible.height, 0.01f);
    }
    View::destroy();
}

TEST(ViewTest, TouchesHitBetweenTheBarsOfAVeryLongPhone) {
    View* view = View::createWithoutContext("test", {1080, 2400});
    // The height alone would give a scale of 2400 / 1136 = 2.11 and a width of 511 units. The
    // design stays 552 wide instead: 1080 / 552 = 1.96, so it takes about 2222 pixels of height
    // and leaves 89 above and below. In the view y counts downwards, in the design upwards.
    view->setDesignResolution(640, 1136, ResolutionPolicy::FixedHeight);
    EXPECT_NEAR(Engine::get().getWindowSize().width, 552, 1);
    EXPECT_LT(view->toDesign({0, 89}).distance({0, 1136}), 1);
    EXPECT_LT(view->toDesign({1080, 2311}).distance({552, 0}), 1);
    EXPECT_LT(view->toView({276, 568}).distance({540, 1200}), 1);
    EXPECT_EQ(view->getVisibleRect().size(), Engine::get().getWindowSize());
    View::destroy();
}

TEST(ViewTest, AMachineWithoutADisplayHasNone) {
    for (auto* name : {"DISPLAY", "WAYLAND_DISPLAY"}) unsetenv(name);
    EXPECT_FALSE(Window::hasDisplay());
}

TEST(ViewTest, NothingIsDrawnBesideTheDesign) {
    ASSERT_TRUE(View::createOffscreen("test", {100, 50}));
    View::get()->setDesignResolution(50, 50, ResolutionPolicy::ShowAll);
    RefPtr<Scene> scene = Scene::create();
    // Reaches from -50 to 150 in the design, enough for the whole window. The design itself takes
    // the pixels from 25 to 75, so 20 and 80 lie in the bars and 30 inside.
    ColorLayer* layer = ColorLayer::create({255, 0, 0, 255}, {200, 200});
    layer->setPosition(-50, -50);
    scene->addChild(layer);
    Engine::get().runScene(scene.get());
    Engine::get().advance();
    Bitmap picture = readScreen();
    EXPECT_EQ(picture.at(20, 25), Color4(0, 0, 0, 255));
    EXPECT_EQ(picture.at(30, 25), Color4(255, 0, 0, 255));
    EXPECT_EQ(picture.at(80, 25), Color4(0, 0, 0, 255));
    Engine::get().runScene(nullptr);
    View::destroy();
}

struct TestApplication : Application {
    bool launches = true, isAway = false;
    std::string seen;

    bool applicationDidFinishLaunching() override {
        View::createWithoutContext("test");
        setFrameInterval(0);
        Engine::get().runScene(Scene::create());
        return launches;
    }
    void applicationDidEnterBackground() override { isAway = true; }
    void applicationWillEnterForeground() override {}
};

TEST(ApplicationTest, FramesComeUntilTheEnd) {
    TestApplication application;
    uint64_t before = Engine::get().getFrameNumber();
    // What a posted function posts waits for the next frame, so end() comes in the second one:
    // before + 2.
    Engine::get().post([&] { Engine::get().post([&] { application.end(); }); });
    EXPECT_EQ(application.run(), 0);
    EXPECT_EQ(Engine::get().getFrameNumber(), before + 2);
    EXPECT_TRUE(application.isAway);

    application.launches = false;
    EXPECT_NE(application.run(), 0);
    // The scene is started before launching is refused, so it has to be taken down after the
    // failed run too.
    Engine::get().runScene(nullptr);
    View::destroy();
}

}  // namespace
