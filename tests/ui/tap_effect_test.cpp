// The light under the finger, and the actions that it runs on.
#include "engine/action/actions.h"
#include "game/app/stage/particle.h"
#include "game/ui/effect/custom_actions.h"
#include "game/ui/touch/motion_streak_ex.h"
#include "game/ui/touch/mouse_tap.h"
#include "game/ui/xae/xae_trait.h"
#include "tests/ui/ui_test.h"

namespace {

struct Actions : UiTest {
    Actions() { scene->addChild(node.get()); }
    RefPtr<Node> node = Node::create();
};

TEST_F(Actions, ATapShowsItsLightAndStillReachesTheButton) {
    CAppParticle::SetFixNameFunc([](const std::string& name) { return "particl/" + name + ".plist"; });
    Widget* button = show(R"({"button": "below", "pos": [100, 100], "size": [50, 50]})");
    int clicks = 0;
    button->setClickFunction([&](Widget*) { ++clicks; });
    auto* taps = makeRef<CMouseTap>();
    taps->Initialize(scene.get());
    Node* light = taps->getChildByName("UI/marker.png");
    ASSERT_TRUE(light);
    EXPECT_FALSE(light->isVisible());

    // At speed 0 game time stands still, so the light has to grow and shrink on time of its own.
    Engine::get().setSpeed(0);  // the light doesn't care
    touch(TouchPhase::Began, {100, 100});
    pass(0.1f);
    EXPECT_TRUE(light->isVisible());
    EXPECT_EQ(light->getPosition(), (Vec2{100, 100}));
    EXPECT_GT(light->getScale(), 0.5f);
    touch(TouchPhase::Ended, {100, 100});
    pass(0.2f);
    EXPECT_EQ(light->getScale(), 0);
    // The click proves that listening for taps doesn't swallow the touch.
    EXPECT_EQ(clicks, 1);
    EXPECT_TRUE(taps->Tapped());
    EXPECT_EQ(taps->LastTapped(), (Vec2{100, 100}));

    // Switching off the light doesn't stop the tracking: the place is recorded as soon as the
    // finger comes down.
    taps->Show(false);
    touch(TouchPhase::Began, {300, 300});
    EXPECT_EQ(taps->LastTapped(), (Vec2{300, 300}));
    EXPECT_FALSE(light->isVisible());
    // The engine is shared, so its speed is put back for whatever runs next.
    Engine::get().setSpeed(1);
}

TEST_F(Actions, ShakesReturnToTheirPlace) {
    node->setPosition(50, 50);
    // The shake swings out by the full 10 in its first frame, then almost as far to the other
    // side, and has to end exactly where it began.
    node->runAction(CCShakeTo::create(1, {10, 0}, 0));
    Engine::get().advance();
    EXPECT_EQ(node->getPosition(), (Vec2{60, 50}));
    Engine::get().advance();
    EXPECT_LT(node->getPositionX(), 41);
    pass(1);
    EXPECT_EQ(node->getPosition(), (Vec2{50, 50}));

    node->runAction(CCBoundTo::create(1, 4, 0.2f));
    pass(0.1f);
    EXPECT_GT(node->getScaleX(), 1.1f);
    // Width and height change against each other so that the area stays the same: 1.25 wide goes
    // with 0.8 high.
    EXPECT_NEAR(node->getScaleX() * node->getScaleY(), 1, 1e-5);
    pass(1);
    EXPECT_EQ(node->getScaleX(), 1);
}

TEST_F(Actions, NumbersCountUp) {
    auto* text = dynamic_cast<TextBMFont*>(show(R"({"text": "money", "pos": [100, 100]})"));
    ASSERT_TRUE(text);
    text->runAction(CCCountUpTo::create(1, 12345));
    // The count shows its start before a single frame has passed; the final value gets a thousands
    // separator.
    EXPECT_EQ(text->getString(), "0");
    pass(1.1f);
    EXPECT_EQ(text->getString(), "12,345");
}

TEST_F(Actions, ARibbonGlidesOutAndTells) {
    RefPtr streak = CMotionStreakEx::create(0.2f, 1, 10, Color3::kWhite, "UI/w4.png");
    scene->addChild(streak.get());
    EXPECT_FALSE(streak->isVisible());
    bool over = false;
    streak->Begin({0, 0});
    for (int i = 1; i <= 10; ++i) {
        streak->Move({i * 10.0f, 0});
        Engine::get().advance();
    }
    streak->End([&] {
        over = true;
        // Beginning anew inside the end callback must win over the ending of the old ribbon, or
        // the position would not stay at 7, 7.
        streak->Begin({7, 7});
    });
    Engine::get().advance();
    // The ribbon stood at 100 and moved 10 a frame. One frame after End() it has glided on by more
    // than 5 without another Move().
    EXPECT_GT(streak->getPositionX(), 105);
    EXPECT_FALSE(over);
    pass(1);
    EXPECT_TRUE(over);
    EXPECT_EQ(streak->getPosition(), (Vec2{7, 7})) << "it may begin anew at once";
}

TEST_F(Actions, EffectsOfLayoutsAreReplacedAndToldOnce) {
    auto* image = Node::create();
    image->setName("spark");
    node->addChild(image);
    RefPtr first = CXaeTrait::Create("no_such_effect", "glow"),
           second = CXaeTrait::Create("no_such_effect", "glow");
    CXaeTrait::Replace(node.get(), first.get());
    CXaeTrait::Replace(node.get(), second.get());
    // An effect replaces an effect of the same name, as second did with first under glow. The
    // plain node called spark is no effect and stays, so that node, second and the new spark make
    // three children.
    CXaeTrait::Replace(node.get(), CXaeTrait::Create("spark"));
    EXPECT_FALSE(first->isVisible());
    EXPECT_EQ(first->getParent(), node.get()) << "until the next frame";
    Engine::get().advance();
    EXPECT_FALSE(first->getParent());
    EXPECT_EQ(node->getChildrenCount(), 3u) << "the image of the same name stays";

    int again = 0, once = 0;
    // A handler returns whether it is finished: false keeps it for the next marker, true takes it
    // off. The call itself tells whether a handler was found, so "once" gives true and then false.
    auto markers = CXaeTrait::CreateMarkerEvent({{"again", [&](auto...) { return ++again, false; }},
                                                 {"once", [&](auto...) { return ++once, true; }}});
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(markers(node.get(), "again", {}));
        EXPECT_EQ(markers(node.get(), "once", {}), i == 0);
        EXPECT_FALSE(markers(node.get(), "other", {}));
    }
    EXPECT_EQ(again, 2);
    EXPECT_EQ(once, 1);
}

}  // namespace
