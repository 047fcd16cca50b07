// What the server makes of a quest's start and end.
#include "game/data/rules/menu_data.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/world.h"
#include "game/data/user/status.h"
#include "tests/support/online_test.h"

namespace {

// Starts and ends quests through the server and checks the cost, stars, rewards and opened stages
// that come of it. All cases share the one tQuestGameData: win() writes the stage, the loss flag
// and the time into it, and stars() and firstClearRewards() read the outcome back from it. A start
// has to come before each success, and each win replaces the outcome of the last.
constexpr int kStart = 7, kSuccess = 8, kContinue = 14;

struct QuestServer : OnlineTest {
    tQuestGameData& quest = tQuestGameData::Instance();

    void win(const char* stage, bool withoutLoss, int seconds) {
        quest.stageId = stage;
        quest.autoFlag = withoutLoss;
        quest.spCount = seconds * 1000;
        // A failed ASSERT leaves only win(), not the test that called it.
        ASSERT_EQ(request(kStart), 0);
        ASSERT_EQ(request(kSuccess), 0);
    }
    // One digit for each star: 0 is not earned, 1 earned just now, 2 earned in an earlier win.
    std::string stars() const {
        return std::to_string(quest.score1) + std::to_string(quest.score2) + std::to_string(quest.score3);
    }
    long firstClearRewards() const { return std::ranges::count(quest.rewards, 2, &tRewardData::rtValue); }
};

TEST_F(QuestServer, CostComesFromTheTablesAndTheCampaign) {
    change(R"({"status": {"st": 2, "stu": "$now"}})");
    quest.cost = 0;
    quest.stageId = "stg01000201";
    EXPECT_EQ(request(kStart), 1000);  // no stamina
    // Half of 3 is 1.5, rounded up to 2, which uses up the two points of stamina.
    quest.stageId = "stg01000106";     // 3, halved and rounded up
    EXPECT_EQ(request(kStart), 0);
    EXPECT_EQ(tUserStatus::Instance().stamina, 0);
}

TEST_F(QuestServer, FirstClearAndAllStarsAreRewardedOnceAndTheNextWorldOpens) {
    change(R"({"quest": {"ql": {"wrd010002": {"op": "62"}}}})");
    int gems = CGameTool::MenuData::NumGem();
    EXPECT_FALSE(tWorldListData::Instance().WorldData("wrd010003"));
    const unsigned cleared = tUserStatus::Instance().qscValue;
    win("stg01000205", true, 121);
    EXPECT_EQ(tUserStatus::Instance().qscValue, cleared + 1) << "the friends' ranking counts stages";
    EXPECT_EQ(stars(), "110");
    EXPECT_EQ(firstClearRewards(), 1);
    EXPECT_EQ(CGameTool::MenuData::NumGem(), gems + 1);
    EXPECT_TRUE(CGameTool::Quest::IsOpenedStage(kBegin, "stg01000301"));
    EXPECT_FALSE(CGameTool::Quest::IsOpenedStage(kBegin, "stg01000302"));

    // One second less than before earns the third star. The second star stays earned although this
    // win had a loss.
    win("stg01000205", false, 120);
    EXPECT_EQ(stars(), "221");
    EXPECT_EQ(firstClearRewards(), 0);
    win("stg01000205", true, 1);
    EXPECT_EQ(stars(), "222");
    EXPECT_EQ(CGameTool::MenuData::NumGem(), gems + 2);

    // The battle is over.
    EXPECT_NE(request(kSuccess), 0);
    // The success has closed the quest, so neither a second success nor a continue is accepted
    // without a new start.
    EXPECT_NE(request(kContinue), 0);
}

}  // namespace
