/*
 * Sends JSON replies through the fixture's Reply and checks what the shared user data holds
 * afterwards. Each section of a reply is read by the object it belongs to, which is reached
 * through its Instance(). Where a test sends several replies, their order matters: a later one may
 * replace, merge with or keep what an earlier one left. Many replies carry a count beside a list
 * that doesn't agree with it, to pin down which of the two decides.
 */
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/emergency.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/goods/login_bonus.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/quest/ranking.h"
#include "game/data/user/status.h"
#include "tests/data/user_state.h"

namespace {

using Replies = UserState;

// Some numbers arrive as text and others as JSON numbers, each field in its own way. The limits
// are sums of a base and a bonus: charaMax is 100 + 20. 'dpc' tells how many of the numbered 'dp'
// fields to read.
TEST_F(Replies, StatusFillsProfileAndPlaces) {
    Reply(
        R"({'status': {'id': '77', 'na': 'Ann', 'lv': '12', 'sx': '1', 'ms': 100, 'bms': 20, 'fm': 30, 'bfm': 0,
              'st': 7, 'stu': '1000', 'dpc': 2, 'dp0': 5, 'dp1': 6, 'lns': '2'}})");
    tUserStatus& status = tUserStatus::Instance();
    EXPECT_EQ(status.userId, "77");
    EXPECT_EQ(status.name, "Ann");
    EXPECT_EQ(status.level, 12u);
    EXPECT_EQ(status.charaMax, 120);
    EXPECT_EQ(status.friendMax, 30);
    EXPECT_EQ(status.staminaTime, 1000u);
    EXPECT_EQ(status.dpList, (std::vector{5, 6}));

    user_.Clear();
    EXPECT_EQ(status.userId, "----") << "references to a section outlive a reset";
}

// The counts claim far more than the reply holds, and the lists must end with what is really
// there: 'ct' 9 gives two characters, and 'dpc' 2000000000 gives one entry. The ranking has a type
// and a kind that are out of range and mustn't be used as places.
TEST_F(Replies, MissingAndForeignValuesTakeTheirDefaults) {
    Reply(R"({'chara': {'ct': 9, 'cl': [{'so': '5', 'lv': 12, 'id': 3, 'd1': 'a', 'd3': 'c'}, 7]},
              'lib': {'ufc': '4000000000', 'f0': '1', 'f2': '4'},
              'bg': {'ufc': '4000000000', 'f0': '3', 'f1': '1'},
              'status': {'dpc': 2000000000, 'dp0': 5},
              'rkg': {'id': 'r', 'ty': 7, 'ki': -1}})");
    auto& charas = tUserChara::Instance().charas;
    ASSERT_EQ(charas.size(), 2u);
    // A value of the wrong JSON type counts as missing: the slot is a number sent as text, the
    // level is text sent as a number, and both fall back to their defaults.
    EXPECT_EQ(charas[0]->slotId, -1);
    EXPECT_EQ(charas[0]->level, 0u);
    EXPECT_EQ(charas[0]->charaId, "");
    // The missing 'd2' leaves a gap, so "c" keeps its own place.
    EXPECT_EQ(charas[0]->dnaIds, (std::array<std::string, 5>{"a", "", "c"}));
    // The list entry 7 isn't an object but still takes a place, as a character made of defaults.
    EXPECT_EQ(charas[1]->stateValue, 1u);
    EXPECT_EQ(tUserLibrary::Instance().charaFlags[2], 4u);
    EXPECT_EQ(tUserLibrary::Instance().backgroundFlags, (std::vector<uint32_t>{3, 1}));
    EXPECT_EQ(tUserStatus::Instance().dpList, std::vector{5});
    EXPECT_EQ(tUserStatus::Instance().name, "----");
}

TEST_F(Replies, AbsurdNumbersEndNothing) {
    // 1e999 doesn't fit into a double, so the whole text is refused.
    EXPECT_FALSE(JsonText(R"({"x":1e999})").Root().IsObject());
    std::string nested;
    // The depth would exhaust the stack of a parser that calls itself for each level.
    for (int i = 0; i < 100000; ++i) nested += R"({"x":)";
    EXPECT_FALSE(JsonText(nested).Root().IsObject());
    Reply("{'status': {'ms': 2147483647, 'bms': 5, 'fm': -2147483648, 'bfm': -5}}");
    // Both sums leave the range of 32 bits and stop at its ends instead of wrapping round.
    EXPECT_EQ(tUserStatus::Instance().charaMax, INT32_MAX);
    EXPECT_EQ(tUserStatus::Instance().friendMax, INT32_MIN);
}

// The missing 'ex1' becomes 0, which keeps 7 and 9 in the second and third place.
TEST_F(Replies, AResultWithoutTheFirstExperienceKeepsTheOthers) {
    Reply("{'qurlt': {'ex2': '7', 'ex3': '9'}}");
    EXPECT_EQ(tQuestGameData::Instance().extraExp, (std::vector<uint32_t>{0, 7, 9}));
}

// Both sections carry the same fields, but only 'lgb' fills the board; 'lgi' empties it and still
// updates the days.
TEST_F(Replies, TheDaysAloneBringNoBoard) {
    const std::string section = "{'ttld': 4, 'ttlct': '1', 'ttl': [{}]}";
    Reply("{'lgb': " + section + "}");
    EXPECT_EQ(tUserLoginBonus::Instance().items.size(), 1u);
    Reply("{'lgi': " + section + "}");
    EXPECT_TRUE(tUserLoginBonus::Instance().items.empty());
    EXPECT_EQ(tUserLoginBonus::Instance().totalDays, 4);
}

// A reply makes new records instead of writing into the old ones, so a holder goes on seeing level
// 12 while a new lookup finds 13.
TEST_F(Replies, WhoKeepsARecordIsSafeFromTheNextReply) {
    Reply("{'chara': {'ct': 1, 'cl': [{'so': 5, 'lv': '12'}]}}");
    auto mine = tUserChara::Instance().GetUserCharaBySlotId(5);
    Reply("{'chara': {'ct': 1, 'cl': [{'so': 5, 'lv': '13'}]}}");
    EXPECT_EQ(mine->level, 12u);
    EXPECT_EQ(tUserChara::Instance().GetUserCharaBySlotId(5)->level, 13u);
    // The count limits the list too: with 'ct' 0 the entry for slot 5 isn't read.
    Reply("{'chara': {'ct': 0, 'cl': [{'so': 5}]}}");
    EXPECT_EQ(tUserChara::Instance().GetUserCharaBySlotId(5), nullptr);
}

TEST_F(Replies, DecksItemsAndShop) {
    Reply(R"({'dck': {'dlt': 3, 'dl': [{'s1': 5, 's2': 9, 's3': 5}, {'s1': 1}]},
              'dckext': {'li': [{'did': 1, 'sid': 5}, {'did': 2, 'sid': 7}, {'did': 1, 'sid': 3}]},
              'item': {'ct': '2', 'li': [{'id': 'itm0003', 'nu': 8, 'acq': '9'}, {'id': 'itm0003', 'nu': 1}]},
              'usl': {'ts': '100', 'ct': '1', 'li': [{'id': 'shl1', 'ct': '2', 'li': [{'id': 'b'}, {'id': 'a'}]}]},
              'exg': {'ct': '1', 'li': [{'id': 'x'}, {'id': 'y'}]}})");
    tUserDeck& deck = tUserDeck::Instance();
    EXPECT_EQ(deck.deckLimit, 3);
    // Slot 5 is in the first and the third place, and the first one is reported.
    EXPECT_EQ(deck.decks[0].IsSetSlotNo(5), 0);
    // Places that the reply leaves out hold -1, an empty slot.
    EXPECT_EQ(deck.decks[1].slotIds, (std::array{1, -1, -1}));
    // Entries with the same 'did' are gathered in the order they arrive, whatever stands between
    // them.
    EXPECT_EQ(deck.deckExt[1].slotIds, (std::vector{5, 3}));
    // Of two entries with the same id the first counts; they aren't added up to 9.
    EXPECT_EQ(tItemList::Instance().NumItem("itm0003"), 8);
    EXPECT_EQ(tShop::Instance().lineups.at(0).goodsIds, (std::set<std::string>{"a", "b"}));
    // Here the list decides and not its 'ct' of 1, so "y" is kept as well.
    EXPECT_EQ(tShop::Instance().extraGoods, (std::vector<std::string>{"x", "y"}));
}

// A player with one helper character and one on the profile.
std::string Player(const std::string& id, const std::string& onProfile = "cha1") {
    // Chara_Combat() finds the character of type 0 and Chara_FindByType(4) the one on the profile,
    // so a test can change the second alone.
    return "{'id': '" + id + "', 'clict': 2, 'cli': [{'ty': 0, 'ch': 'cha0'}, {'ty': 4, 'ch': '" + onProfile +
           "'}]}";
}

// Player 2 has no characters and is dropped, which moves player 3 up to place 1. The 'bmx' of the
// whole list is handed to every friend in it.
TEST_F(Replies, PlayersWithoutCharactersAreLeftOut) {
    Reply("{'fri': {'ct': 3, 'bmx': '100', 'li': [" + Player("1") + ", {'id': '2', 'clict': 0}, " +
          Player("3") + "]}}");
    auto& friends = tFriend::Instance().friends;
    ASSERT_EQ(friends.size(), 2u);
    EXPECT_EQ(friends[1]->userId, "3");
    EXPECT_EQ(friends[0]->bondWidth, 100u);
    EXPECT_EQ(friends[0]->Chara_Combat()->charaId, "cha0");
}

TEST_F(Replies, ANewProfileReachesEveryListThatShowsThePlayer) {
    std::string list = "{'ct': 1, 'li': [" + Player("1") + "]}";
    Reply("{'fri': " + list + ", 'crl': " + list + ", 'rkg': {'id': 'r', 'ty': 1, 'ki': 1, 'fr': " + list +
          "}, 'rdev': {'pop': {'resFri': " + list + "}, 'res': {'rrco': 1, 'fli': " + list +
          ", 'rrli': [{'common': {'uid': '1'}}, {'common': {'uid': '2'}}]}}}");
    // The reply names player 1 once, and each list that already shows the player has to follow.
    Reply("{'frpr': {'ct': 1, 'li': [" + Player("1", "cha9") + "]}}");

    auto& raid = tRaidData::Instance();
    for (auto& player :
         {tFriend::Instance().friends[0], tColosseumData::Instance().rivals[0],
          tRankingData::Instance().ListData(tRankingData::Around, tRankingData::Daily, "r")->players[0],
          raid.myStages[0]->helpers[0], raid.otherStages[0]->finder}) {
        // Still two: the new profile character takes the place of the old one of its type instead
        // of being added.
        EXPECT_EQ(player->charas.size(), 2u);
        EXPECT_EQ(player->Chara_FindByType(4)->charaId, "cha9");
        EXPECT_EQ(player->Chara_Combat()->charaId, "cha0");
    }
    EXPECT_EQ(raid.otherStages[1]->finder->userId, "") << "a finder whom the reply doesn't introduce";
}

// One quest object takes all these sections in turn, so each step also checks that nothing of the
// previous reply shows through where it shouldn't.
TEST_F(Replies, QuestFromStartToResult) {
    tQuestGameData& quest = tQuestGameData::Instance();
    Reply("{'qst': {'ro': 2, 'wact': 2, 'wa': [[0, 1], [1]], 'drct': 2, 'dr': [3, 0]}}");
    EXPECT_EQ(quest.waveDrops[0].drops, (std::vector{false, true}));
    EXPECT_EQ(quest.drops, (std::vector{3, 0}));
    // The lists are missing here, and the zero counts alone must empty what the first quest left.
    Reply("{'qst': {'ro': 1, 'wact': 0, 'drct': 0}}");
    EXPECT_TRUE(quest.waveDrops.empty());
    EXPECT_TRUE(quest.drops.empty()) << "those of the last quest";

    Reply(R"({'qurlt': {'gol': '50', 'ex1': '1', 'ex2': '2', 'ex3': '3'},
              'qrwd': {'ct': '1', 'rl': [{'ty': '1', 'id': 'itm0001', 'nu': '5', 'ne': 1, 'rt': 2}]},
              'qlr': {'ct': '2', 'li': [{'na': 'a', 'irw': 1, 'rwd': {'ct': '1', 'rl': [{'id': 'x'}]}},
                                        {'na': 'b', 'irw': 0, 'rwd': {'ct': '1', 'rl': [{'id': 'x'}]}}]},
              'bqe': {'en': 1, 'add': 3, 'total': 9, 'rwc': 1, 'rwd': [{'id': 'k'}], 'bct': 0, 'bli': [{'id': 'c'}]},
              'cqe': {'st': 0, 'ced': 'text', 'rwdct': 1, 'rwd': [{'id': 'k'}]}})");
    EXPECT_EQ(quest.gold, 50u);
    EXPECT_EQ(quest.extraExp, (std::vector<uint32_t>{1, 2, 3}));
    EXPECT_TRUE(quest.IsExistFirstClearReward());
    EXPECT_EQ(quest.luckBonuses[0].rewards.size(), 1u);
    // The second bonus lists a reward too, but its 'irw' is 0, so the reward is ignored.
    EXPECT_TRUE(quest.luckBonuses[1].rewards.empty());
    EXPECT_EQ(quest.bossEvent.rewardIds, std::vector<std::string>{"k"});
    // 'bct' is 0, which outweighs the character in 'bli'.
    EXPECT_TRUE(quest.bossEvent.bonusCharas.empty());
    EXPECT_EQ(quest.challengeEvent.endText, "text");
    // The end text is taken even with 'st' 0, but the reward isn't, although 'rwdct' is 1.
    EXPECT_TRUE(quest.challengeEvent.rewards.empty());

    Reply("{'qurlt': {'ex1': '4'}}");
    // A new result replaces all three values; the old 2 and 3 become 0.
    EXPECT_EQ(quest.extraExp, (std::vector<uint32_t>{4, 0, 0}));
    Reply("{'twcres': {'exNum': 2, 'ex1': '7', 'ex2': '8', 'ex3': '9'}, 'rdbr': {'rwc': 0, 'scod': '4'}}");
    // This section brings its own count, and 'exNum' 2 cuts off 'ex3'.
    EXPECT_EQ(quest.extraExp, (std::vector<uint32_t>{7, 8}));
    EXPECT_FALSE(quest.bossEvent.isEnd);
    quest.Clear();
    // The rate falls back to 10000 and not to 0.
    EXPECT_EQ(quest.moveRate, 10000u);
}

TEST_F(Replies, RankingsAndColosseumAreMerged) {
    Reply("{'urk': {'id': 'r', 'tm': '5', 'te': 1, 'ts': '900', 'tr': '3', 'ti': 1, 'de': 0, 'ds': '20'}}");
    Reply("{'urk': {'id': 'r', 'tm': '6', 'te': 1, 'ts': '950', 'tr': '2', 'ti': 1, 'de': 1, 'ds': '30'}}");
    auto& ranking = tRankingData::Instance();
    // The second reply has the same id, so it updates the entry instead of adding another.
    EXPECT_EQ(ranking.own[tRankingData::Total].size(), 1u);
    EXPECT_EQ(ranking.UserData(tRankingData::Total, "r")->scoreTime, 950u);
    EXPECT_EQ(ranking.UserData(tRankingData::Daily, "r")->scoreTime, 30u);
    // A kind beyond the known ones gives null and isn't used as a place.
    EXPECT_EQ(ranking.UserData(2, "r"), nullptr);

    auto& colosseum = tColosseumData::Instance();
    Reply(
        "{'cbe': {'ttl': 4, 'win': 3, 'win_v': 'w', 'live': 0, 'cb0': 1}, 'cold': {'ct': 1, 'li': [{'na': "
        "'a'}]}}");
    // 'win' and 'cb0' make a reward each, while 'live' is 0 and makes none.
    ASSERT_EQ(colosseum.rewards.size(), 2u);
    EXPECT_EQ(colosseum.rewards[0].text, "w");
    EXPECT_EQ(colosseum.rewards[1].kind, tColosseumReward::Bonus);
    Reply("{'cbel': {'loss': -2}, 'cold': {'ct': 0}}");
    // The total is set to the loss and not reckoned from the 4 before it.
    EXPECT_EQ(colosseum.total, -2);
    EXPECT_TRUE(colosseum.rewards.empty());
    EXPECT_EQ(colosseum.defenseInfo.entries.size(), 1u) << "an empty report keeps the last one";
}

TEST_F(Replies, TheEmergencyNoticeStopsTheEventsItNames) {
    Reply("{'emgc': {'ct': '1', 'ev': 'evt_0001,evt_0002'}}");
    EXPECT_TRUE(tEmergency::Instance().FindEvent("evt_0002"));
    EXPECT_FALSE(tEmergency::Instance().FindEvent("evt_0003"));
    // With the count 0 the names in 'ev' mean nothing, and those of the earlier notice are gone
    // too.
    Reply("{'emgc': {'ct': '0', 'ev': 'evt_0001'}}");
    EXPECT_FALSE(tEmergency::Instance().FindEvent("evt_0001"));
}

}  // namespace
