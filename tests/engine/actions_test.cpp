/*
 * Checks the action system by running actions on one node and advancing the engine by hand, frame
 * by frame. The fixture puts the node into a running scene, and Call actions write to a log that
 * shows what ran and in which order. The first frame after runAction starts an action at time
 * zero, so n frames of 0.1 advance it by n - 1 tenths; the expected numbers rest on this. The last
 * test checks the easing formulas without the engine.
 */
#include <gtest/gtest.h>

#include "engine/action/actions.h"
#include "engine/action/easing.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"

namespace {

using Log = std::vector<std::string>;

struct Actions : testing::Test {
    Actions() {
        Engine::get().runScene(scene.get());
        node = Node::create();
        scene->addChild(node.get());
    }
    // The engine outlives the fixture, so the scene is taken out of it before the members go.
    ~Actions() override { Engine::get().runScene(nullptr); }

    void frames(int count, float time = 0.1f) {
        for (int i = 0; i < count; ++i) Engine::get().advance(time);
    }
    // The call holds a pointer to the fixture, so it mustn't run after the test has ended.
    Call* note(const std::string& text) {
        return Call::create([=, this] { log.push_back(text); });
    }

    RefPtr<Scene> scene = Scene::create();
    RefPtr<Node> node;
    Log log;
};

TEST_F(Actions, EveryKindEndsExactlyWhereItSays) {
    node->setPosition(0.1f, 0.7f);
    node->setRotation(350);
    RefPtr<Spawn> all =
        Spawn::create({MoveTo::create(0.3f, {33.3f, 7.7f}), ScaleTo::create(0.2f, {0.3f, -0.7f}),
                       RotateTo::create(0.1f, 10), FadeTo::create(0.3f, 77), TintTo::create(0, {1, 2, 3})});
    // Around everything each curve arrives as well.
    for (int form = 0; form <= kEaseForms; ++form) {
        SCOPED_TRACE(form);
        // Each round runs a clone, so all itself is never started and can be used again for the
        // next curve.
        node->runAction(Ease::create(form, all->clone()));
        frames(2);
        EXPECT_EQ(node->getNumberOfRunningActions(), 1u);
        // 0.1 has passed so far; 0.26 more goes beyond the longest part of 0.3. The values below
        // are compared exactly, because the last step must set the target itself and not a rounded
        // sum.
        frames(2, 0.13f);
        EXPECT_EQ(node->getPosition(), (Vec2{33.3f, 7.7f}));
        EXPECT_EQ(node->getScaleX(), 0.3f);
        EXPECT_EQ(node->getScaleY(), -0.7f);
        EXPECT_EQ(node->getRotation(), 10);
        EXPECT_EQ(node->getOpacity(), 77);
        EXPECT_EQ(node->getColor(), (Color3{1, 2, 3}));
        EXPECT_EQ(node->getNumberOfRunningActions(), 0u);
        node->setOpacity(255);
        node->setPosition(0, 0);
    }
}

TEST_F(Actions, TurningTakesTheShorterWay) {
    node->setRotation(350);
    node->runAction(RotateTo::create(0.2f, 10));
    frames(2);
    // Halfway on the short way: 350 + 10. The long way back would be at 180 here.
    EXPECT_FLOAT_EQ(node->getRotation(), 360);
}

TEST_F(Actions, MovementsSideBySideAddUp) {
    node->runAction(MoveTo::create(0.4f, {40, 0}));
    node->runAction(JumpBy::create(0.4f, {0, 0}, 10, 2));
    frames(2);
    // At 0.1 of 0.4 the move has done a quarter of 40. Each hop lasts 0.2, so the first is at its
    // top. Each action adds its own change, so neither overwrites the other.
    EXPECT_NEAR(node->getPositionX(), 10, 1e-4);
    EXPECT_NEAR(node->getPositionY(), 10, 1e-4) << "top of the first hop";
    frames(3);
    EXPECT_NEAR(node->getPositionX(), 40, 1e-4);
    EXPECT_NEAR(node->getPositionY(), 0, 1e-4);
}

TEST_F(Actions, LeftOverTimePassesThroughASequence) {
    node->runAction(
        Sequence::create({note("first"), MoveBy::create(0.1f, {10, 0}), note("moved"), Sequence::create({}),
                          nullptr, MoveBy::create(0.2f, {0, 10}), note("end")}));
    EXPECT_EQ(log, Log{});
    frames(1);
    EXPECT_EQ(log, Log{"first"});
    // 0.1 of the 0.15 finishes the first move and the other 0.05 goes into the second: 0.05 / 0.2
    // * 10 is 2.5.
    frames(1, 0.15f);
    EXPECT_EQ(log, (Log{"first", "moved"}));
    EXPECT_NEAR(node->getPositionY(), 2.5f, 1e-4);
    frames(1, 5);
    EXPECT_EQ(log, (Log{"first", "moved", "end"}));
    EXPECT_EQ(node->getPosition(), (Vec2{10, 10}));
    EXPECT_EQ(node->getNumberOfRunningActions(), 0u);
}

TEST_F(Actions, RepeatingDoesNotDrift) {
    node->runAction(Repeat::create(Sequence::create({Wait::create(0.25f), note("thrice")}), 3));
    node->runAction(RepeatForever::create(Sequence::create({Wait::create(0.25f), note("ever")})));
    // A round without duration runs once per frame; otherwise repeating it forever would never
    // leave the frame.
    node->runAction(RepeatForever::create(note("each frame")));
    frames(21);
    auto count = [&](const char* text) { return std::count(log.begin(), log.end(), text); };
    EXPECT_EQ(count("thrice"), 3);
    // 20 tenths hold 8 rounds of 0.25. If the time left over were lost, each round would take
    // three frames and there would be only 6.
    EXPECT_EQ(count("ever"), 8);
    EXPECT_EQ(count("each frame"), 21);
    frames(1, 1);
    EXPECT_EQ(count("ever"), 12) << "a long frame holds several rounds";
}

TEST_F(Actions, AStepMayEndItsOwnActionAndNothingOfItRunsOn) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"stopped", [this] { node->stopAllActions(); }},
        {"removed", [this] { node->removeFromParent(); }},
        {"replaced",
         [this] {
             // The new action is added while the old one is still being stepped, so the list of
             // actions changes under the running loop.
             node->stopAllActions();
             node->runAction(note("next"));
         }},
    };
    for (auto& [how, end] : cases) {
        SCOPED_TRACE(how);
        log.clear();
        node->runAction(
            Spawn::create({Sequence::create({Wait::create(0.1f), Call::create(end), note("never")}),
                           Sequence::create({Wait::create(1), note("never")})}));
        // Long enough for the parallel wait of 1 as well, which must stay silent along with the
        // rest of the first sequence.
        frames(20);
        EXPECT_EQ(log, how == std::string("replaced") ? Log{"next"} : Log{});
        // The removed node goes back into the scene for the next round; the fixture's own
        // reference has kept it alive.
        scene->addChild(node.get());
    }
}

// Its own test decides, not the duration.
TEST_F(Actions, AnActionGoesOnUntilItSaysThatItIsDone) {
    struct Patient : IntervalAction {
        void update(float t) override { sum += t; }
        bool isDone() const override { return sum > 5; }
        float sum = 0;
    };
    auto* patient = makeRef<Patient>(0.1f);
    node->runAction(patient);
    node->runAction(makeRef<FiniteTimeAction>());
    // update gets 0 in the first frame and 1 in each later one, as 0.1 is over by then. After six
    // frames sum is 5, not yet more than 5; the seventh ends it.
    frames(6);
    EXPECT_EQ(node->getNumberOfRunningActions(), 2u);
    frames(1);
    EXPECT_EQ(node->getNumberOfRunningActions(), 1u)
        << "what is neither instant nor an interval stands still";
}

TEST_F(Actions, ACurveThatOvershootsDoesNotEndASequenceEarly) {
    node->runAction(Ease::create(kBackOut, Sequence::create({MoveTo::create(1, {100, 0}), note("end")})));
    float farthest = 0;
    // These ten frames reach 0.9. The curve passes 1 before that and carries the node beyond 105,
    // but the sequence may end only when the real time is up.
    for (int i = 0; i < 10; ++i) {
        frames(1);
        farthest = std::max(farthest, node->getPositionX());
        EXPECT_EQ(log, Log{});
    }
    EXPECT_GT(farthest, 105);
    frames(1);
    EXPECT_EQ(log, Log{"end"});
    EXPECT_EQ(node->getPositionX(), 100);
}

TEST(Easing, OutMirrorsInAndInOutIsHalfOfEach) {
    // From 1 on, forms come in threes: in, out, in-out. So in + 1 and in + 2 belong to the same
    // family.
    for (int in = 1; in <= kEaseForms; in += 3) {
        for (float t : {0.1f, 0.3f, 0.45f}) {
            SCOPED_TRACE(testing::Message() << "form " << in << " at " << t);
            EXPECT_NEAR(ease(in + 1, t), 1 - ease(in, 1 - t), 1e-5);
            EXPECT_NEAR(ease(in + 2, t), ease(in, 2 * t) / 2, 1e-5);
            EXPECT_NEAR(ease(in + 2, 1 - t), 1 - ease(in, 2 * t) / 2, 1e-5);
        }
        EXPECT_EQ(ease(in, 0), 0);
        EXPECT_EQ(ease(in, 1), 1);
    }
    // One value of each family, worked out from its formula.
    const float halfWayIn[] = {0.292893f, 0.25f,     0.125f,     0.0625f,    0.03125f,
                               0.03125f,  0.133975f, -0.015625f, -0.087698f, 0.234375f};
    for (int family = 0; family < 10; ++family)
        EXPECT_NEAR(ease(1 + 3 * family, 0.5f), halfWayIn[family], 1e-5) << family;
    // In the second half, with power 2: 1 - (2 * 0.25)^2 / 2 = 0.875.
    EXPECT_FLOAT_EQ(easeInOut(0.75f, 2), 0.875f);
}

}  // namespace
