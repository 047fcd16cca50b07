// What a battle knows of its stage and its player, and what it makes of their records.
#include "game/battle/rules/field_effect.h"
#include "game/battle/rules/stage.h"
#include "game/battle/rules/status.h"
#include "game/battle/rules/utility.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/raid.h"
#include "tests/support/game_test.h"
#include "tests/support/master_data.h"

namespace {

using namespace nsBattle;
using testing::ElementsAre;

using BattleContext = GameTest;

// Checks what a battle keeps about its stage and result, and how it reads the user's data and the
// master records. The status is reached through static calls, but it holds values only while a
// CStatus object lives. The tests on the user's data run in a whole game with a server's reply,
// while those on records bring a few lines of master data of their own.
TEST_F(BattleContext, MenusLeaveTheirResultOnlyWhileThereIsABattle) {
    RefPtr<CStatus> status = CStatus::create("wrd010001", "unknown");
    EXPECT_EQ(CStatus::CWorld::Id(), "wrd010001");
    EXPECT_EQ(CStatus::CStage::Id() + CStatus::CStage::Name(), "");
    tChallengeEventParam step{};
    step.name = "Two[BR]lines";
    step.cost = 7;
    tStageParam stage = nsStage::gCreate(&step);
    EXPECT_EQ(stage.cost, 7u);
    CStatus::CStage::Set(&stage);
    // Id and name are joined, so the one comparison also shows that a stage made from a challenge
    // step has no id.
    EXPECT_EQ(CStatus::CStage::Id() + CStatus::CStage::Name(), "Two\nlines");
    CStatus::Wave(1, 2);
    CStatus::Revive();
    EXPECT_TRUE(CStatus::Revived() && !CStatus::Retired());
    status = nullptr;
    // Objects from create() usually stay in the autorelease pool until the frame ends, so dropping
    // the pointer alone doesn't end the status.
    frames(1);
    CStatus::Revive();
    EXPECT_FALSE(CStatus::Revived());
    // The wave set earlier went with the status.
    EXPECT_EQ(CStatus::Wave(), std::pair(0, 0));
}

TEST_F(BattleContext, ThePlayerCanPayWithExactlyWhatTheyHave) {
    reply(R"({"item": {"ct": "1", "li": [{"id": "itm0003", "nu": 500}]}})");
    // Each price is held against the stock by itself: 501 is more than the 500 owned, 500 just
    // fits, and an item that isn't owned pays for nothing.
    EXPECT_THAT(nsUtility::gFilterPayments({{"itm0003", 501}, {"itm0003", 500}, {"itm9999", 1}}),
                ElementsAre(std::pair<std::string, unsigned>("itm0003", 500)));
    EXPECT_TRUE(nsUtility::gGetPayments("unknown").empty());
}

TEST_F(BattleContext, StrangersAreReportedAsOftenAsTheyAreMet) {
    nsUtility::gDiscover(std::vector<tRivalCharaData>{{"cha0001"}, {"cha0999"}, {"cha0999"}});
    EXPECT_THAT(tQuestGameData::Instance().foundList, ElementsAre("cha0999", "cha0999"));
}

TEST(BattleRecords, OnlyALuckyRaidBossIsAnotherOne) {
    MasterData data(R"({"enemy_list2": {"ene_boss": {"Name": "Plain", "Costume": 1}},
                        "raidboss_list": {"boss": {"LuckyName": "Golden", "LuckyCostume": 2}}})");
    for (auto [lucky, name, costume] : {std::tuple{0, "Plain", 1}, {1, "Golden", 2}}) {
        auto record =
            nsUtility::gCreateEnemyParam(tEnemyParam::Find("ene_boss"), {.bossId = "boss", .rt = lucky});
        // The raid boss's record is found by bossId, and its lucky name and costume replace the
        // enemy's own only when rt is 1.
        EXPECT_EQ(record->name.str(), name);
        EXPECT_EQ(record->costume, costume);
    }
}

TEST(BattleRecords, FieldEffectsAreThoseThatConcernTheCharacter) {
    MasterData data(R"({"chara_list2": {"cha0001": {"Rare": 4}},
        "fieldeffect_list": {"all": {}, "rare": {"Rare": {"Type": 4, "Compare": 0}}, "unsaid": {"Rare": {"Type": 4}},
                             "named": {"Character": "cha0002|cha0001"}, "alike": {"Character": "cha000"}}})");
    auto effects = nsFieldEffect::gTransform({"named", "unknown", "alike", "unsaid", "rare", "all"});
    // The unknown id is dropped, which moves the later ones up: 0 named, 1 alike, 2 unsaid, 3
    // rare, 4 all.
    ASSERT_EQ(effects.size(), 5u);
    // "alike" is only the beginning of an id and doesn't match, and a rarity without Compare
    // doesn't match either. An effect without conditions concerns everybody.
    EXPECT_THAT(nsFieldEffect::gSelect(effects, tCharaParam::Find("cha0001")),
                ElementsAre(effects[0], effects[3], effects[4]));
}

}  // namespace
