/*
 * Checks where nodes end up and which sounds keep playing. The places are worked out from
 * CAppTool::WinSize(), so they hold for other screen sizes too. The scrolling checks build on each
 * other: each Target starts from where the last one left the world, so their order matters.
 */
#include <gtest/gtest.h>

#include "game/app/sound/audio_engine.h"
#include "game/app/stage/auto_scroll_node.h"
#include "game/app/stage/position_util.h"
#include "game/app/stage/screen.h"

namespace {

using namespace CAppPosUtil;

TEST(Placing, ByTheEdgesOfTheScreen) {
    RefPtr node = Node::create();
    node->setContentSize({50, 20});
    node->setScale(2);
    auto [width, height] = CAppTool::WinSize();
    const struct {
        unsigned edges, content;
        Vec2 place;
    } cases[] = {
        {kLeft | kBottom, 0, {10, 5}},
        {kRight | kTop, 0, {width - 10, height - 5}},
        {kCenterX | kCenterY, kCenterX | kCenterY, {width / 2 + 10, height / 2 + 5}},
        {kRight | kTop, kLeft | kBottom, {width - 110, height - 45}},
        {kRight | kTop, kCenterX | kCenterY, {width - 60, height - 25}},
        {kLeft | kBottom, kRight | kTop, {110, 45}},
    };
    // The node measures 50x20 at scale 2, so 100x40. Offsets run inwards from the chosen edge: at
    // the right with the content's left edge, x is width - 10 - 100 = width - 110.
    for (auto& [edges, content, place] : cases) {
        Pos(node.get(), {10, 5}, edges, content);
        EXPECT_EQ(node->getPosition(), place) << edges << " " << content;
    }
    RefPtr other = Node::create();
    Pos(other.get(), {1, 2}, node.get());
    // The last case left the node at {110, 45}, and the offset is added to that.
    EXPECT_EQ(other->getPosition(), (Vec2{111, 47}));
    // 100 / 50 gives scale 2; a size of 0 leaves that axis at 1.
    Scl(node.get(), {100, 0});
    EXPECT_EQ(Vec2(node->getScaleX(), node->getScaleY()), (Vec2{2, 1}));
}

TEST(Placing, AWorldThatFollowsItsHero) {
    RefPtr world = CAppAutoScrollNode::create();
    world->Setup({320, 568}, true);
    world->Target({100, 0});
    EXPECT_EQ(world->getPosition(), (Vec2{220, 568}));
    world->ScrollArea(30);
    world->Target({120, 0});
    EXPECT_EQ(world->getPosition(), (Vec2{220, 568})) << "still in the circle";
    world->Target({150, 0});
    // The target is 50 away from the centre at 100 and the circle reaches 30, so the world moves
    // by the other 20.
    EXPECT_EQ(world->getPosition(), (Vec2{200, 568}));
    world->ScrollArea(0);
    world->ScrollLimit({200, 0});
    world->Target({900, 50});
    EXPECT_EQ(world->getPosition(), (Vec2{120, 568}));

    Node* hero = Node::create();
    hero->setPosition(903, 54);
    world->addChild(hero);
    // Measured from the target as given, {900, 50}, not from the limited one: 3 and 4 give 5.
    EXPECT_EQ(world->DistanceForCenter(hero), 5);
}

TEST(Placing, EffectsStopWithoutTheMusic) {
    const std::string music = "sound/cricket/stream/bgm_002_home.ogg";
    CAppAudioEngineEx::playBGM(music, true);
    int effect = CAppAudioEngineEx::playSE(music, false);
    ASSERT_NE(effect, audio_player::kNone);
    EXPECT_EQ(audio_player::getPlaying().size(), 2u);
    CAppAudioEngineEx::stopAllSE();
    EXPECT_EQ(audio_player::getPlaying().size(), 1u);
    CAppAudioEngineEx::stopBGM();
    EXPECT_TRUE(audio_player::getPlaying().empty());
}

}  // namespace
