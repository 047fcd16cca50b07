// What the game asks after a quest.
#include <gmock/gmock.h>

#include "engine/platform/android.h"
#include "game/app/platform/java.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/user/goods/mission.h"
#include "game/menu/routes/params/social/tweet.h"
#include "game/title/offer_prompt.h"
#include "tests/support/game_test.h"

namespace {

using tapjoy::TJPlacement;

// Checks the prompts for a review, a tweet, an invitation and a video offer. openPrompt() puts
// each over a blank scene, so a prompt that has closed is recognised by the return to test_blank.
// Whether a page was opened is read from the recorded platform calls. The offers further down add
// the advertising library, whose callbacks the test calls itself.
struct Promotion : GameTest {
    void openPrompt(const char* name, RefPtr<Ref> param = nullptr) {
        open("test_blank");
        // The RefPtr has kept the parameter alive while the blank scene was opening.
        open(name, param.get());
        wait(0.5f);
    }
    static bool browserOpened() {
        auto& calls = android::getCalls();
        return std::any_of(calls.begin(), calls.end(),
                           [](auto& call) { return call.method == "startBrowser"; });
    }
};

TEST_F(Promotion, EachPromptCanBeDeclined) {
    for (const char* name :
         {"menu_promotion_review", "menu_promotion_twitter_tweet", "menu_promotion_twitter_invite"}) {
        openPrompt(name);
        picture(name);
        EXPECT_NE(text("txt_1"), "") << name;
        back();
        waitForScene("test_blank");
        EXPECT_FALSE(browserOpened());
    }
}

TEST_F(Promotion, AReviewIsAMissionOnce) {
    openPrompt("menu_promotion_review");
    tap("button_1");
    waitForScene("mission_clear_t");
    // The mission has to be reported first, so the page must wait.
    EXPECT_FALSE(browserOpened());
    CSceneManager::SafePop();
    waitForScene("menu_promotion_review");

    // With the mission done there is nothing to report: the same button opens the page at once and
    // the prompt closes.
    tUserMission::Instance().GetMissionData(0, 23)->state = 1;
    openPrompt("menu_promotion_review");
    tap("button_1");
    waitForScene("test_blank");
    EXPECT_TRUE(browserOpened());
}

TEST_F(Promotion, ATweetThatWasNotSentIsAskedForAgain) {
    // The test answers in its place; tests/social plays the real one.
    standIn({"menu_tweet_dialog"});
    openPrompt("menu_promotion_twitter_tweet");
    for (bool tweeted : {false, true}) {
        tap("button_1");
        waitForScene("menu_tweet_dialog");
        // The result of the tweet travels back with the pop. False brings the prompt up again for
        // the second round, true closes it.
        CSceneManager::SafePop(CTweetScene::CPopParam::Create(tweeted));
        waitForScene(tweeted ? "test_blank" : "menu_promotion_twitter_tweet");
    }
}

struct Offers : Promotion {
    Offers() {
        // The answer for the Java call is registered before the setup, which may already ask for
        // it.
        android::registerFunction(java::kPackage + std::string("TapjoyManager"), "getContext",
                                  "()Landroid/content/Context;",
                                  [this](auto&) { return android::Object(this); });
        CGameTool::TapjoyPlacementSetup();
    }
    void openOffer() {
        openPrompt("menu_promotion_tapjoy", COfferPromptParam::create(CGameTool::kOfferVideoQuestLose, true));
    }
};

TEST_F(Offers, ThatHaveNotArrivedGoUnseen) {
    openOffer();
    // No content was announced, so the prompt must not stay on the screen.
    EXPECT_EQ(scene(), "test_blank");
}

TEST_F(Offers, AreRewardedWhenTheyWereWatchedToTheEnd) {
    TJPlacement* video = TJPlacement::find("video_quest_lose");
    ASSERT_TRUE(video);
    // The offer has to be ready before the prompt opens, otherwise it goes unseen as in the test
    // above.
    video->getListener()->onContentReady(video, "video_quest_lose");
    openOffer();
    picture("question");
    tap("button_1");
    wait(0.5f);
    // The video is reported as complete before it is dismissed. That order stands for watching to
    // the end, and the reward message follows it.
    tapjoy::Tapjoy::getVideoListener()->onVideoComplete();
    video->getListener()->onContentDismiss(video, "video_quest_lose");
    waitFor("txt_main");
    wait(0.5f);
    picture("reward");
    EXPECT_THAT(text("txt_main"), testing::HasSubstr("reward is in"));
    tap("button_1");
    waitForScene("test_blank");
}

}  // namespace
