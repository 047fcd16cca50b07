// Which events are listed and in which order, who has a bonus in them, and what they have earned.
#include "game/data/rules/quest/event_rules.h"

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/rules/quest/quest_worlds.h"
#include "game/data/user/quest/quest.h"
#include "tests/data/user_state.h"
#include "tests/support/game_test.h"
#include "tests/support/master_data.h"

namespace {

using Bonuses = CEventTrait::tBonusMap<float>;

// Checks the event rules without any screens: the bonus text of a world, the order of the event
// list, and the rewards a quest has reached. The bonus tests load a tiny set of master data with
// one world and then ask CEventTrait. The Events tests send replies into the user data, move the
// clock and read the list again, so each of their steps builds on the state left by the one
// before.
struct BonusCharacters : UserState {
    // 1 becomes 2 becomes 3; 8 and 9 become each other.
    Bonuses bonusesOf(const std::string& text, int enable = 1) {
        data.load(
            R"({"chara_list2": {"*": {"Enable": 1}, "cha0001": {"EvoId": "cha0002"}, "cha0002": {"EvoId": "cha0003"},
                      "cha0003": {}, "cha0008": {"EvoId": "cha0009"}, "cha0009": {"EvoId": "cha0008"}},
                      "world_list2": {"wrd020001": {"EventBonusChara": ")" +
            text + R"(", "Enable": )" + std::to_string(enable) + "}}}");
        return CEventTrait::GetBonusChara<float>(0, "wrd020001");
    }
    MasterData data{"{}"};
};

TEST_F(BonusCharacters, AreReadFromTheWorldsList) {
    // A star in front adds the earlier stages of the character, a star behind it the later ones.
    // Entries are split by a bar and values by a comma; the values are read from the last part.
    // Two entries for one character are merged, so 1 and 0,3 give 1,3. What isn't a number counts
    // as 0, an unknown character stands for itself, and the pair that evolves in a circle must not
    // loop for ever.
    const std::pair<const char*, Bonuses> cases[] = {
        {"cha0002:1.5", {{"cha0002", {1.5f}}}},
        {"*cha0002:2", {{"cha0001", {2}}, {"cha0002", {2}}}},
        {"cha0001*:2", {{"cha0001", {2}}, {"cha0002", {2}}, {"cha0003", {2}}}},
        {"cha0002:1|cha0002:unread:0,3", {{"cha0002", {1, 3}}}},
        {"*cha0777*:x,4", {{"cha0777", {0, 4}}}},
        {"*cha0008*:1", {{"cha0008", {1}}, {"cha0009", {1}}}},
        {"", {}},
    };
    for (auto& [text, expected] : cases) EXPECT_EQ(bonusesOf(text), expected) << text;
    EXPECT_EQ(bonusesOf("cha0002:1", /*enable=*/0), Bonuses());
}

TEST_F(BonusCharacters, HaveAValueForEachAwakeningThatIsListed) {
    // The values are indexed by the number of awakenings: 0 gives 1.5 and 1 gives 2.5. Two
    // awakenings are past the end and give 0 and false, as does a character that isn't listed.
    Bonuses bonuses = bonusesOf("cha0002:1.5,2.5");
    auto valueOf = [&](const char* id, unsigned awakenings) {
        return CEventTrait::GetBonusValue(
            bonuses, CCharaOriginalStatus(tUserCharaOne{.charaId = id, .smValue = awakenings}));
    };
    EXPECT_EQ(valueOf("cha0002", 1), std::pair(2.5f, true));
    EXPECT_EQ(valueOf("cha0002", 2), std::pair(0.0f, false));
    EXPECT_EQ(valueOf("cha0001", 0), std::pair(0.0f, false));
}

struct Events : GameTest {
    static std::string listed() {
        std::string numbers;
        for (auto* world : gListedEventWorlds(CGameTool::NowTime()))
            numbers += std::string(world->id).substr(7) + " ";
        return numbers;
    }
};

TEST_F(Events, AreListedByUrgencyAndATicketAreaOnlyWithinReach) {
    reply(R"({"item": {"ct": "1", "li": [{"id": "itm0031", "nu": 0}]}})");
    EXPECT_EQ(listed(), "10 06 02 01 12 11 ");
    reply(R"({"item": {"ct": "1", "li": [{"id": "itm0031", "nu": 1}]}})");
    EXPECT_EQ(listed(), "10 06 02 01 12 11 05 ");
    // Once opened, the area has a minute left and moves from the end of the list to its front.
    reply(R"({"quest": {"ct": 1, "ql": [{"wld": "wrd020005", "op": "2", "tl": "$now+60"}]}})");
    EXPECT_EQ(listed(), "05 10 06 02 01 12 11 ");
    skip(3 * 86400);  // one has begun, the other is long over
    // 11 moves to the front, 12 is gone, and 05 is back at the end, since its minute has passed
    // but a ticket is still there.
    EXPECT_EQ(listed(), "11 10 06 02 01 05 ");
}

TEST_F(Events, ReachedGoalsComeLastFirstWithTheirRewards) {
    tQuestGameData quest;
    quest.worldId = "wrd020002";
    quest.bossEvent.rewardIds = {"a", "b"};
    EXPECT_TRUE(CEventTrait::MakeAchievement(quest).rewardIds.empty())
        << "the server has not ended the quest";
    quest.bossEvent.isEnd = true;
    auto [ranking, reached] = CEventTrait::MakeAchievement(quest);
    EXPECT_THAT(reached, testing::ElementsAre("b", "a"));
    EXPECT_EQ(CEventTrait::MakeRewardItems(ranking, "b"),
              (CEventTrait::tRewardItems{{"itm0001", 1}, {"itm0003", 1000}}));
    EXPECT_TRUE(CEventTrait::MakeRewardItems(ranking, "z").empty());
}

}  // namespace
