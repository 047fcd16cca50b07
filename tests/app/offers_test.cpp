// Offers that are fetched ahead, and the events that are counted.
#include <gtest/gtest.h>

#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "game/app/base/flow/call.h"
#include "game/app/base/time/device_clock.h"
#include "game/app/platform/java.h"
#include "game/app/platform/sdk_utils.h"
#include "game/app/sdk/tapjoy_placement.h"
#include "game/app/sdk/tapjoy_scene.h"
#include "game/app/sdk/twitter_time.h"
#include "tests/support/test_folder.h"

namespace {

using tapjoy::TJPlacement;

// Puts both placement nodes into a running scene. The callbacks append words to log, and the tests
// compare that log.
struct Placements : testing::Test {
    Placements() {
        android::registerFunction(java::kPackage + std::string("TapjoyManager"), "getContext",
                                  "()Landroid/content/Context;",
                                  [this](auto&) { return android::Object(this); });
        CTapjoyPlacementNode::RegistMove("shop_gold", [this] { log += "shop "; });
        CTapjoyPlacementNodeEx::mpNode = CTapjoyPlacementNode::create();
        CTapjoyPlacementNodeEx::mpVideoNode = CTapjoyPlacementVideoNode::create();
        engine.runScene(scene.get());
        scene->addChild(CTapjoyPlacementNodeEx::mpNode.get());
        scene->addChild(CTapjoyPlacementNodeEx::mpVideoNode.get());
    }
    // The engine and the two static node pointers outlive the fixture, while the callbacks hold
    // its this pointer. So the scene is taken out of the engine first, and then the nodes are let
    // go.
    ~Placements() override {
        engine.runScene(nullptr);
        CTapjoyPlacementNodeEx::mpNode = nullptr;
        CTapjoyPlacementNodeEx::mpVideoNode = nullptr;
    }
    // Runs some frames; answers what has happened.
    std::string frames(int count = 2) {
        for (int i = 0; i < count; ++i) {
            engine.advance();
            CAppCall::Update();
        }
        // Emptying the log here means that an answer holds just what was added since the last
        // call, including words added before the first frame.
        return std::exchange(log, "");
    }
    // The closed callback is set anew before each try, even when Show then answers false.
    bool show(int id) {
        CTapjoyPlacementNodeEx::setClosedCallback([this] { log += "closed "; });
        return CTapjoyPlacementNodeEx::mpNode->Show(id);
    }
    // Plays the part of the service by calling the placement's own listener. The placement must
    // still exist, since find answers nullptr for one that is gone.
    void arrive(const std::string& name) {
        TJPlacement* placement = TJPlacement::find(name);
        placement->getListener()->onContentReady(placement, name);
    }

    Engine& engine = Engine::get();
    RefPtr<Scene> scene = Scene::create();
    CAppCall calls;
    std::string log;
};

TEST_F(Placements, AnOfferIsShownOnceWhenItHasArrived) {
    // The offer is known but has not arrived, while 99 is no offer at all; both are refused in the
    // same way.
    EXPECT_FALSE(show(CGameTool::kOfferShop));
    EXPECT_FALSE(show(99));
    arrive("shop");
    EXPECT_TRUE(show(CGameTool::kOfferShop));
    TJPlacement* shop = TJPlacement::find("shop");
    shop->getListener()->onContentDismiss(shop, "shop");
    // The closing is told once. A dismissed offer is used up: its placement is dropped, so it
    // can't be shown a second time.
    EXPECT_EQ(frames(), "closed ");
    EXPECT_EQ(frames(), "");
    EXPECT_FALSE(show(CGameTool::kOfferShop));
    EXPECT_EQ(TJPlacement::find("shop"), nullptr);
}

TEST_F(Placements, AnItemLeadsToItsScreenInsteadOfBack) {
    arrive("home");
    arrive("quest");
    // "shop_gold" was registered with RegistMove, so its action runs in place of the closed
    // callback. Nobody registered "?", so that round falls back to the usual closing.
    for (auto [id, name, item, happens] : {std::tuple{CGameTool::kOfferHome, "home", "shop_gold", "shop "},
                                           {CGameTool::kOfferQuest, "quest", "?", "closed "}}) {
        EXPECT_TRUE(show(id));
        TJPlacement* placement = TJPlacement::find(name);
        // The request comes while the offer is still open and the dismissal follows; the one word
        // in the log shows that the two together lead to a single action.
        placement->getListener()->onRewardRequest(placement, name, item);
        placement->getListener()->onContentDismiss(placement, name);
        EXPECT_EQ(frames(), happens) << item;
    }
}

TEST_F(Placements, WhatNeverArrivesIsGivenUpAfterAMinute) {
    arrive("gacha");
    // At 60 frames a second this is 61 seconds, just past the limit. "home" never arrived and is
    // dropped, but "gacha" arrived beforehand and can still be shown.
    frames(60 * 61);
    EXPECT_EQ(TJPlacement::find("home"), nullptr);
    EXPECT_TRUE(show(CGameTool::kOfferGacha));
}

TEST_F(Placements, AWatchedVideoIsRewardedOnTheNextFrame) {
    CTapjoyPlacementNodeEx::mpVideoNode->setCompleteCallback([this] { log += "reward "; });
    arrive("video_quest_lose");
    EXPECT_TRUE(CTapjoyPlacementNodeEx::mpVideoNode->Show(CGameTool::kOfferVideoQuestLose));
    tapjoy::Tapjoy::getVideoListener()->onVideoComplete();
    // The listener itself doesn't run the callback. The reward is only noted and handed out by the
    // frames that follow.
    EXPECT_EQ(log, "");
    EXPECT_EQ(frames(), "reward ");
}

TEST_F(Placements, TheOfferWallGoesWhenItsContentDoesNotCome) {
    RefPtr<Node> wall = Orul10n::TapjoyScene::create();
    scene->addChild(wall.get());
    // Creating the wall has already requested this placement, so it can be found by name. The
    // failure takes the wall off the scene at once, without a frame, and the RefPtr keeps the node
    // alive for the question below.
    TJPlacement* placement = TJPlacement::find("OpenOfferWall");
    placement->getListener()->onRequestFailure(placement, "OpenOfferWall");
    EXPECT_EQ(wall->getParent(), nullptr);
}

TEST(Events, ReachTheServicesThatCountThem) {
    android::clearCalls();
    // One rank goes to three services: Tapjoy gets it inside the event's name, the other two get
    // the player and the number. The call after it names kFacebook and so reaches that service
    // alone.
    Orul10n::SDKUtils::trackEventRank("p1", 12);
    Orul10n::SDKUtils::trackEvent("x", "p1", Orul10n::SDKUtils::kFacebook);
    std::string log;
    for (auto& call : android::getCalls()) log += call.text() + "\n";
    EXPECT_EQ(
        log,
        "tapjoy.trackEvent \"event\" \"achieved_level_12\" 1\n"
        "vexa/bridge/vexa.orul10nAppsFlyerTrackEventAchievedLevel(Ljava/lang/String;I)V \"p1\" 12\n"
        "vexa/bridge/vexa.orul10nFacebookTrackEventAchievedLevel(Ljava/lang/String;I)V \"p1\" 12\n"
        "vexa/bridge/vexa.orul10nFacebookTrackEvent(Ljava/lang/String;Ljava/lang/String;)V \"x\" \"p1\"\n");
}

TEST(TweetTimes, AreKeptOnTheDevice) {
    TestFolder folder;
    device_clock::stopAt(1000);
    orul10n::TwitterTime times;
    EXPECT_TRUE(times.isEnabledTweet());
    EXPECT_TRUE(times.isEnabledSSTweet("a"));
    times.setTweetTime();
    times.setSSTweet("a");
    // A second object knows nothing of the first one's memory, so its answers have to come from
    // what was stored. "b" was never tweeted and stays free, which shows that the times are kept
    // for each key.
    orul10n::TwitterTime later;
    EXPECT_FALSE(later.isEnabledTweet());
    EXPECT_FALSE(later.isEnabledSSTweet("a"));
    EXPECT_TRUE(later.isEnabledSSTweet("b"));
    // A tweet blocks the next one only within the same second; one second later both kinds are
    // free again.
    device_clock::stopAt(1001);
    EXPECT_TRUE(later.isEnabledTweet());
    EXPECT_TRUE(later.isEnabledSSTweet("a"));
}

}  // namespace
