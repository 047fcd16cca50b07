// What the player sees after a quest, and where it ends.
#include "game/app/base/time/device_clock.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/status.h"
#include "game/menu/flow/quest_end_rules.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/home/home_top.h"
#include "tests/support/master_data.h"
#include "tests/support/opened_scenes.h"

namespace {

using namespace nsSceneScheduler;

// Runs the scheduler that opens the screens after a quest and writes down what it shows. The clock
// stands at 1000, so the end times in the tests can be just before or just after the present.
struct QuestEnd : OpenedScenes {
    QuestEnd() : OpenedScenes({"scenescheduler_questend", "dummyscene"}) {
        device_clock::stopAt(1000);
        // 4294967295 is 32 set bits, the same as ~0u below, so the server's answer does not bring
        // the tutorials back.
        Reply("{'status': {'tut': '4294967295'}}");
        tUserStatus::Instance().tutorialProgress = ~0u;
    }
    // The screens that open one after the other, each closed at once, and where the player arrives.
    std::string walk(tQuestEnd end) {
        open({});
        CSceneManager::SafePush("scenescheduler_questend", CQuestEndParam::create(end));
        std::string seen;
        // Twelve rounds are the limit for a scheduler that does not end. The walk is over when its
        // name has left the stack, and what remains is where the player arrives.
        for (int i = 0; i < 12; ++i) {
            std::string now = stack();
            std::string top = CSceneManager::CurrentSceneName();
            if (now.find("questend") == std::string::npos) return seen + "> " + now;
            // The scheduler itself is on top between two screens. It must not be popped, so the
            // round is spent waiting for its next step.
            if (top == "scenescheduler_questend") continue;
            seen += top + " ";
            if (onOpen) onOpen();
            CSceneManager::SafePop();
        }
        return seen + "for ever";
    }
    std::function<void()> onOpen;  // what happens while one of them is open
    MasterData data{
        R"({"event_list2": {"raid": {"Enable": 1}}, "world_list2": {"wrd020009": {"Enable": 1, "EventId": "raid", "EventType": 9}},
        "stage_list2": {"stg01000101": {"Enable": 1}}, "string_list": {"PromotionReviewStage": "stg01000102;stg01000101"},
        "const_list": {"TwitterPromotionInterval": 3, "isEnabledPromotion_Review": 1, "ReviewPromotionInterval_MissionCompleted": 5}})"};
};

TEST_F(QuestEnd, LeadsBackToWhereTheQuestBegan) {
    // One cleared quest matches neither interval of the promotions, 3 and 5, so no prompt mixes
    // with the screens.
    tUserStatus::Instance().questClearCount = 1;
    tFriend::Instance().sendUserId = "77";
    EXPECT_EQ(walk({tQuestEnd::kQuest, tQuestEnd::kLost}), "> glmenu menu_quest_top");
    EXPECT_EQ(walk({tQuestEnd::kQuest, tQuestEnd::kStory}), "> glmenu menu_quest_top");
    EXPECT_EQ(walk({tQuestEnd::kColosseum, tQuestEnd::kLost}), "menu_resulttop > glmenu colosseum_scheduler");
    EXPECT_EQ(walk({tQuestEnd::kRaid, tQuestEnd::kWon}), "menu_resulttop > glmenu menu_raid_invoker");
    EXPECT_EQ(walk({tQuestEnd::kFriendMatch, tQuestEnd::kWon}), "> glmenu menu_home");
    // After a friend match the home is told to open the friend list, together with the user the
    // match was sent to.
    EXPECT_EQ(param<CHomeParam>()->Entity(), std::pair(CHomeParam::kFriendList, std::string("77")));
}

TEST_F(QuestEnd, ForgetsTheMedalsWonButNotAMatchThatWaits) {
    tColosseumData& colosseum = tColosseumData::Instance();
    colosseum.total = 5;
    colosseum.state = 1;
    walk({tQuestEnd::kQuest, tQuestEnd::kLost});
    // The points won are cleared even after a lost quest, while the state of a waiting match
    // survives.
    EXPECT_EQ(colosseum.total, 0);
    EXPECT_EQ(colosseum.state, 1);
}

TEST_F(QuestEnd, ANewRaidBossComesBeforeEverythingElse) {
    Reply("{'ldi': {'ct': 1, 'li': [{'ti': 'New'}]}}");
    auto stage = std::make_shared<tRaidMyStageData>();
    // The boss ends at 1001, one second after the stopped clock, so it is still there. It comes
    // before the new shop goods and leads to the raid instead of the home.
    stage->boss = {.bossId = "b", .popTime = 4, .hp = 9, .endTime = 1001};
    tRaidData::Instance().myStages = {stage};
    tRaidData::Instance().startUp.eventId = "raid";
    tQuestGameData::Instance().rewards = {{.rtValue = tRewardData::kFirstClear}};
    // The rewards must last while the screens are open and be gone afterwards, or the next story
    // would show a result for them.
    onOpen = [] { EXPECT_FALSE(tQuestGameData::Instance().rewards.empty()); };
    EXPECT_EQ(walk({tQuestEnd::kFriendMatch, tQuestEnd::kWon}),
              "menu_raid_bossappearance > glmenu menu_raid_invoker");
    EXPECT_FALSE(IsResult({tQuestEnd::kQuest, tQuestEnd::kStory})) << "the next story has no part in them";
    onOpen = nullptr;
    // An end time equal to the present counts as over. Without the boss the shop goods get their
    // turn.
    stage->boss.endTime = 1000;
    EXPECT_EQ(walk({tQuestEnd::kFriendMatch, tQuestEnd::kWon}),
              "menu_shop_inductiondialogtoshop > glmenu menu_home");
}

TEST_F(QuestEnd, GoodsThatAreOverByTheEndOfTheResultsDoNotHoldThePlayer) {
    Reply("{'ldi': {'ct': 1, 'li': [{'ti': 'New'}]}}");
    tUserStatus::Instance().questClearCount = 1;
    // The goods disappear while the results are open, so the scheduler has to look at them after
    // the results have closed and not in advance.
    onOpen = [] { Reply("{'ldi': {'ct': 0}}"); };
    EXPECT_EQ(walk({tQuestEnd::kRaid, tQuestEnd::kWon}), "menu_resulttop > glmenu menu_raid_invoker");
}

TEST_F(QuestEnd, PromptsComeNowAndThen) {
    // Returns the screens before the arrival, cut off at " >", for a given number of cleared
    // quests.
    auto prompts = [&](unsigned cleared) {
        tUserStatus::Instance().questClearCount = cleared;
        std::string seen = walk({tQuestEnd::kRaid, tQuestEnd::kWon});
        return seen.substr(0, seen.find(" >"));
    };
    EXPECT_EQ(prompts(3), "menu_resulttop") << "not without Twitter";
    tUserStatus::Instance().twitterId = "1";
    // Every third quest brings a Twitter prompt and the fifth a review. Tweet and invitation take
    // turns: 3 gives a tweet, 6 an invitation and 9 a tweet again.
    EXPECT_EQ(prompts(3), "menu_resulttop menu_promotion_twitter_tweet");
    EXPECT_EQ(prompts(4), "menu_resulttop");
    EXPECT_EQ(prompts(5), "menu_resulttop menu_promotion_review");
    EXPECT_EQ(prompts(6), "menu_resulttop menu_promotion_twitter_invite");
    EXPECT_EQ(prompts(9), "menu_resulttop menu_promotion_twitter_tweet");

    // This stage is one of the two in PromotionReviewStage. Together with a first clear it asks
    // for a review whatever the count, but a lost quest brings neither review nor result, even
    // with rewards present.
    tQuestGameData::Instance().stageId = "stg01000101";
    tQuestGameData::Instance().rewards = {{.rtValue = tRewardData::kFirstClear}};
    EXPECT_TRUE(IsReview({tQuestEnd::kQuest, tQuestEnd::kStory})) << "the first clear of a memorable stage";
    EXPECT_FALSE(IsReview({tQuestEnd::kQuest, tQuestEnd::kLost}));
    EXPECT_TRUE(IsResult({tQuestEnd::kQuest, tQuestEnd::kStory}));
    EXPECT_FALSE(IsResult({tQuestEnd::kQuest, tQuestEnd::kLost}));
}

}  // namespace
