/*
 * Steps through time and compares positions and rates with values worked out by hand. Routes are
 * queued as single moves that a node plays one after the other, a layer sends nodes from its
 * points out of the screen, and CRate bends an even progress into a curve.
 */
#include "game/ui/effect/point_route.h"
#include "game/ui/effect/rate.h"
#include "tests/ui/ui_test.h"

namespace {

using tMove = CPointRouteNode::tMoveParam;

struct Motions : UiTest {};

TEST_F(Motions, ANodeFollowsItsRoute) {
    // The reference keeps the node alive after it has left the scene, so it can still be asked
    // whether it has finished.
    RefPtr<CPointRouteNode> node = CPointRouteNode::create();
    scene->addChild(node.get());
    node->AddMoveParam({tMove::kLine, {0, 0}, {100, 0}, {}, {}, 1, tMove::kAccelerate});
    node->AddMoveParam({tMove::kLine, {0, 0}, {500, 500}, {}, {}, 0});
    node->AddMoveParam({tMove::kQuadraticCurve, {100, 0}, {300, 0}, {200, 200}, {}, 1});
    node->Start(true);
    pass(0.5f);
    // Half the time cubed is 0.125, so the accelerating node has gone 12.5 of 100.
    EXPECT_NEAR(node->getPositionX(), 12.5f, 0.5f);
    pass(0.5f);
    EXPECT_NEAR(node->getPositionX(), 100, 0.5f) << "a move without duration is left out";
    pass(0.5f + 2 / 60.0f);
    // The middle of the curve from 100 to 300 with its control point at (200, 200): x is 25 + 100
    // + 75 = 200 and y is half of 200.
    EXPECT_NEAR(node->getPositionX(), 200, 5);
    EXPECT_NEAR(node->getPositionY(), 100, 1);
    pass(0.6f);
    EXPECT_TRUE(node->IsFinish());
    // Start(true) has the node leave its parent at the end.
    EXPECT_EQ(node->getParent(), nullptr);
}

TEST_F(Motions, JourneysEndOffTheScreen) {
    RefPtr<CPointRouteLayer> layer = CPointRouteLayer::create();
    scene->addChild(layer.get());
    RefPtr<CPointRouteNode> node = CPointRouteNode::create();
    layer->AddMoveNode(node.get(), {3, 0.1f, 0.2f});
    // Without a point the layer doesn't take the node.
    EXPECT_EQ(node->getParent(), nullptr) << "nowhere to go";
    layer->AddPoint({100, 50}, 2, 4);
    layer->AddMoveNode(node.get(), {3, 0.1f, 0.2f});
    pass(1);
    EXPECT_GT(node->getPosition().length(), 1000);
    EXPECT_EQ(layer->getChildrenCount(), 0u);
}

TEST_F(Motions, RatesAreBentByTheirCurves) {
    const std::pair<CRate::tMoveType, std::pair<float, float>> curves[] = {
        {CRate::kEven, {0.25f, 0.75f}},
        {CRate::kAccelerate, {0.0625f, 0.5625f}},
        {CRate::kDecelerate, {0.578125f, 0.984375f}},
        {CRate::kSlowInTheMiddle, {0.4375f, 0.625f}},
        {CRate::kFastInTheMiddle, {0.125f, 0.9375f}},
        {CRate::kEvenThenAccelerate, {0.25f, 0.625f}},
        {CRate::kEvenThenDecelerate, {0.25f, 0.9375f}},
        {CRate::kWave, {0.146447f, 0.853553f}},
    };
    for (auto& [curve, expected] : curves) {
        CRate rate;
        // The first argument is the speed per second: 0.5 gives even shares of 0.25, 0.75 and 1
        // after the three steps. Accelerating squares them, so 0.25 becomes 0.0625.
        rate.Start(0.5f, curve);
        EXPECT_NEAR(rate.Progress(0.5f), expected.first, 1e-5) << curve;
        EXPECT_NEAR(rate.Progress(1), expected.second, 1e-5) << curve;
        EXPECT_FLOAT_EQ(rate.Progress(0.5f), 1) << curve;
        // The step that reaches 1 still counts as running, so the end value can be used once; the
        // next call stops it, even with no time passed.
        EXPECT_TRUE(rate.IsRunning());
        rate.Progress(0);
        EXPECT_FALSE(rate.IsRunning());
    }
}

}  // namespace
