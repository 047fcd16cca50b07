// CGameTool::MenuData and its neighbours: what menus and rules ask about the player and the events.
#include "game/app/base/time/dates.h"
#include "game/app/base/time/device_clock.h"
#include "game/data/device/save_data.h"
#include "game/data/master/event/campaign_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/chara/battle_data.h"
#include "game/data/rules/home_income.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/player_points.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/status.h"
#include "game/menu/routes/menu_events.h"
#include "tests/data/user_state.h"
#include "tests/support/master_data.h"

namespace {

using namespace CGameTool;
using namespace CGameTool::MenuData;

Time at(const char* text) { return CAppTool::str2time_t(text, -1); }

// Holds "now" at 1000, the base for the sums in these tests. CMenuTemp is shared by the whole
// program, so it is cleared to keep remembered figures from reaching the next test.
class PlayerFigures : public UserState {
protected:
    PlayerFigures() {
        device_clock::stopAt(1000);
        CMenuTemp::Instance().Clear();
    }
};

TEST_F(PlayerFigures, StaminaGrowsWithTheRank) {
    MasterData data(R"({"const_list": {"recoverAP": 300, "rankMax": 150}, "curve_list": {
        "cv_user_stamina_0000": {"Curve": [0, 20.9]}, "cv_user_stamina_0001": {"Curve": [0, 60, 61]}}})");
    // Rank 0 is treated like rank 1, and 20.9 is cut to 20. Rank 102 is entry 2 of the second
    // curve.
    EXPECT_EQ(MaxAp(0), 20);
    EXPECT_EQ(MaxAp(102), 61);
    EXPECT_EQ(FixRank(999), 150);
    Reply("{'status': {'lv': '1', 'st': 10, 'stu': '0'}}");
    // 1000 seconds at 300 a point give 3 whole points, 10 + 3. The fourth comes at 1200, in 200
    // seconds. The 10 points missing from the start take 3000 seconds, of which 2000 are left.
    EXPECT_EQ(NowAp(), 13);
    EXPECT_EQ(ApRemainSec(), 200);
    EXPECT_EQ(MaxApRemainSec(), 2000);
    // Keeps the figures as they stand before the reply, 13 of 20, so that they can still be asked
    // for after the rank has risen.
    PurchaseBegin();
    Reply("{'status': {'lv': '102', 'st': 61, 'stu': '0'}}");
    EXPECT_EQ(GetBeforeUserAp(), 13);
    EXPECT_EQ(GetBeforeUserApMax(), 20);
    EXPECT_FALSE(IsRecoverableAp());
}

TEST_F(PlayerFigures, BattlePointsBeginAnewWithAnEvent) {
    MasterData data(R"({"const_list": {"recoverBP": 100, "defaultBP": 2},
        "event_list2": {"evt": {"Enable": 1, "StartTime": "1970/01/01 00:10:00"}},
        "world_list2": {"*": {"Enable": 1, "EventId": "evt"}, "colosseum": {"EventType": 7}, "other": {}}})");
    Reply("{'status': {'bp': 1, 'bpm': 9, 'bpu': '500'}}");
    // Without an event of its own the world counts from the reply: 1 point at 500 and 5 more by
    // now.
    EXPECT_EQ(NowBp(tWorldParam::Find("other")), 6);
    EXPECT_EQ(NowBp(tWorldParam::Find("colosseum")), 6);  // 2 points at 600, 4 since then
    // The event starts at 600, which sets the points to defaultBP from that moment. A second
    // earlier the stored pair still holds.
    EXPECT_EQ(ApplyBP(tWorldParam::Find("colosseum"), 1000), (std::pair<Time, int>(600, 2)));
    EXPECT_EQ(ApplyBP(tWorldParam::Find("colosseum"), 599), (std::pair<Time, int>(500, 1))) << "not sooner";
    EXPECT_EQ(BpRemainSec(static_cast<const tWorldParam*>(nullptr)), 0);
}

TEST_F(PlayerFigures, BreedEnergyAndEggs) {
    MasterData data(R"({"const_list": {"breedEnergyRecoveryTime": 10, "breedEnergyLimit": 40}})");
    Reply(R"({'status': {'en': 50, 'enm': 160, 'enu': '895'},
              'brdmcn': {'ct': 3, 'bml': [{'ht': '900'}, {'ht': '5000'}, {'ht': '1061'}]}})");
    // 105 seconds at 10 a point give 10 whole points. One breeding costs 40, so 60 is enough for
    // one, with 20 of 40, or 50 percent, towards the next. Those 20 missing points take 200
    // seconds, and 5 have already run.
    EXPECT_EQ(NowBreedEnergy(), 60);
    EXPECT_EQ(NowBreedCount(), 1);
    EXPECT_EQ(BreedCountRemainSec(), 195);
    EXPECT_EQ(BreedCountMaxRemainSec(), 1000);
    EXPECT_FLOAT_EQ(CalcNowBreedData().percent, 50);
    EXPECT_TRUE(IsExpandBreedMachine());

    // The egg due at 900 is done and doesn't count; of the two others the nearer one decides, 1061
    // - 1000.
    EXPECT_EQ(GetAllHatchRemainTime(), 61);
    EXPECT_EQ(NumHatchNeedGem(1061), 2);
    EXPECT_EQ(GetHatchRemainTime(1060), 60);
    // The minutes are left out when they are zero beside hours, but a time in the past still reads
    // as 0 mins instead of going negative.
    EXPECT_EQ(HatchRemainTimeStr(1000 + 7200), " 2 hrs");
    EXPECT_EQ(HatchRemainTimeStr(1000 + 7260), " 2 hrs 1 mins");
    EXPECT_EQ(HatchRemainTimeStr(900), " 0 mins");
}

TEST_F(PlayerFigures, ThePiggyBankFillsStepByStep) {
    MasterData data(
        R"({"const_list": {"collectableProductGoldTime": 100, "productGoldAddingDelimitedTime": 60,
                                       "calcProductGoldDurationLimit": 6000},
        "spaceshipclass_list": {"ssc_0000": {"Class": 0, "GoldTankLimit": 20}},
        "chara_list2": {"*": {"Enable": 1}, "cha0001": {"Production": 150}}})");
    Reply(R"({'status': {'apt': '1000', 'ms': 2},
              'chara': {'ct': 3, 'cl': [{'id': 'cha0001'}, {'id': 'cha0001'}, {'id': 'cha0001'}]}})");
    // Three characters make 150 each, but 'ms' gives two places, so 2 * 150.
    EXPECT_EQ(PiggyBankSavingsPace_Original(), 300) << "only as many as there are places";
    // Gold is added once every 60 seconds: 300 * 60 / 6000 = 3. So 1179 still has two steps and
    // 1180 has three. The seventh step would make 21, but the tank holds 20, which also fixes the
    // time until it is full: 420.
    const std::pair<Time, int> cases[] = {{1059, 0}, {1060, 3}, {1179, 6}, {1180, 9}, {1419, 18}, {1420, 20}};
    for (auto& [time, gold] : cases) EXPECT_EQ(PiggyBankTotal(time), gold) << time;
    EXPECT_EQ(PiggyBankRemainTime(), 420);
    // Collecting waits for its own time, 100 seconds after 1000, and not for a full tank.
    EXPECT_TRUE(!IsCollectablePiggyBank(1099) && IsCollectablePiggyBank(1100));

    Reply("{'chara': {'ct': 0}}");
    // The pace is remembered, so the emptied list shows only after NetworkEnd. Without characters
    // the pace is 1, not 0.
    EXPECT_EQ(PiggyBankSavingsPace_Original(), 300) << "kept until the request is over";
    NetworkEnd();
    EXPECT_EQ(PiggyBankSavingsPace_Original(), 1);
}

TEST_F(PlayerFigures, APiggyBankWhosePaceIsLimitedToNothingStaysEmpty) {
    MasterData data(
        R"({"const_list": {"ProductGold.SavingsPaceLimit": 0, "calcProductGoldDurationLimit": 6000},
        "chara_list2": {"cha0001": {"Enable": 1, "Production": 150}}})");
    Reply("{'status': {'apt': '1000', 'ms': 2}, 'chara': {'ct': 1, 'cl': [{'id': 'cha0001'}]}}");
    // cha0001 would bring 150 by itself; the limit of 0 takes all of it away, however long the
    // bank runs.
    EXPECT_EQ(PiggyBankTotal(9000), 0);
    EXPECT_EQ(PiggyBankTotal(at("2030/01/02")), 0) << "never full";
}

TEST_F(PlayerFigures, StarlightComesBackAndCampaignsBringMore) {
    MasterData data(R"({"const_list": {"starlightRecoveryTime": 3600},
        "event_list2": {"evt": {"Enable": 1, "StartTime": "1970/01/01 02:00:00", "EndTime": "1970/01/01 04:00:00"}},
        "campaign_list2": {"c": {"Enable": 1, "EventId": "evt", "Value": 3, "RestrictionValue": 1800}}})");
    Reply("{'status': {'sl': '1000'}}");
    using Lights = std::vector<std::pair<Time, Time>>;
    EXPECT_EQ(ExistsStarLight(4599, nullptr), Lights());
    // A light is back 3600 seconds after the last one, from 1000 to 4600. 2147483647, the largest
    // signed 32-bit number, stands for one that does not run out.
    EXPECT_EQ(ExistsStarLight(4600, nullptr), (Lights{{4600, 2147483647}}));
    EXPECT_EQ(StarLightRemainingTime(4599), 1);
    auto* campaign = tCampaignParam::Find("c");
    // The campaign's light is added to the usual one and ends with the event, at 04:00 or 14400.
    EXPECT_EQ(ExistsStarLight(9000, campaign), (Lights{{4600, 2147483647}, {9000, 14400}}));
    EXPECT_EQ(ExistsStarLight(14000, campaign).size(), 3u);
}

TEST_F(PlayerFigures, EventsAnswerByTheirId) {
    MasterData data(
        R"({"string_list": {"EventEndlessDate": {"Enable": 1, "Value": "2030/01/01"}}, "event_list2": {
        "*": {"Enable": 1},
        "term": {"StartTime": "2017/05/01", "EndTime": "2017/05/31 23:59", "BeforeTime": 60, "AfterTime": 60},
        "weekend": {"StartTime": "2017/05/01", "OpenDate": "SAT|SUN", "StartTimes": ["12:00"], "OpenTime": 30},
        "endless": {}, "off": {"Enable": 0}}})");
    // An end given without seconds lasts through that minute up to :59, which is itself already
    // outside. There the time after the event takes over, just as the 60 seconds before the start
    // belong to the time before it.
    EXPECT_TRUE(IsEnableEvent("term", at("2017/05/31 23:59:58")));
    EXPECT_FALSE(IsEnableEvent("term", at("2017/05/31 23:59:59")));
    EXPECT_TRUE(IsEnableAfterEvent("term", at("2017/05/31 23:59:59")));
    EXPECT_TRUE(IsEnableBeforeEvent("term", at("2017/04/30 23:59:00")));
    // 6 May 2017 is a Saturday. The event opens at 12:00 for 30 minutes, so 10 minutes are left at
    // 12:20. The 5th is a Friday and stays closed at the same hour.
    EXPECT_EQ(EventLimitSec("weekend", at("2017/05/06 12:20")), 600);
    EXPECT_FALSE(IsEnableEvent("weekend", at("2017/05/05 12:20")));
    EXPECT_TRUE(IsGuerillaEvent("weekend"));
    EXPECT_TRUE(IsEnableEvent("endless", at("2018/01/01"))) << "an event without an end goes on";
    // An unknown event counts as endless, yet it is not enabled, as the next check shows.
    EXPECT_TRUE(IsEndlessEvent("endless") && IsEndlessEvent("unknown") && !IsEndlessEvent("term"));
    EXPECT_FALSE(IsEnableEvent("off", at("2017/05/06")) || IsEnableEvent("unknown", at("2017/05/06")));
    // The two functions of this name differ for a null id: this one says yes, the one in CMenuTemp
    // says no.
    EXPECT_TRUE(IsEnableEvent(nullptr, 0)) << "what belongs to no event";
    EXPECT_FALSE(CMenuTemp::Instance().IsEnableEvent(nullptr, 0));
    // The server can stop an event by naming it here, although the 6th lies well within its term.
    Reply("{'emgc': {'ct': '1', 'ev': 'term'}}");
    EXPECT_FALSE(IsEnableEvent("term", at("2017/05/06")));
}

TEST_F(PlayerFigures, TermsOfRecords) {
    using namespace ResourceData;
    // "0", "-1", null and an empty text are no dates, so a record with one of them has no valid
    // term.
    EXPECT_FALSE(IsTermEnable("0", "2017/05/01") || IsTermEnable("2017/05/01", "-1") ||
                 IsTermEnable(nullptr, ""));
    // The end itself still belongs to the term, one second later does not. An end that can't be
    // read leaves the term open.
    EXPECT_TRUE(IsTermTime("2017/05/01", "2017/05/02", at("2017/05/02")));
    EXPECT_FALSE(IsTermTime("2017/05/01", "2017/05/02", at("2017/05/02 00:00:01")));
    EXPECT_TRUE(IsTermTime("2017/05/01", "for ever", at("2030/05/02")));
    EXPECT_EQ(GetLimitSec("2017/05/01 00:00:10", at("2017/05/01")), 10);
    EXPECT_EQ(GetLimitSec("2029/12/31 15:00:00", 0), 1893423600);
    // 1 May 2017 is a Monday, day 1, and the limit is the end of the named day: 12 hours. Sunday,
    // day 0, ends 6 days later.
    EXPECT_EQ(GetLimitSecByWeek(1, at("2017/05/01 12:00")), 12 * 3600);
    EXPECT_EQ(GetLimitSecByWeek(0, at("2017/05/01 12:00")), 6 * 86400 + 12 * 3600);
}

TEST_F(PlayerFigures, ABattleRemembersWhereItWas) {
    MasterData data(
        R"({"world_list2": {"*": {"Enable": 1}, "wrd010002": {}, "wrd00501": {"EventType": 7, "ReflectHome": 1},
                                                 "wrd00502": {"EventType": 7}},
                        "stage_list2": {"*": {"Enable": 1}, "stg01000203": {}}})");
    CSaveData save;
    tQuestGameData& quest = tQuestGameData::Instance();
    quest.worldId = "wrd010002";
    quest.stageId = "stg01000203";
    BattleBegin();
    // The number comes from the digits of the stage id, without the leading zero.
    EXPECT_EQ(save.Data().GetStageNum(), 1000203u);
    // The rows build on each other: wrd00502 sets the home background to 50201, and the unknown
    // world leaves it there.
    for (auto [world, home] : {std::pair{"wrd00501", 1000203u}, {"wrd00502", 50201u}, {"unknown", 50201u}}) {
        quest.worldId = world;
        BattleBegin();
        EXPECT_EQ(save.Data().GetStageNum(), 1000203u) << "the ship stays on its planet";
        EXPECT_EQ(save.Data().GetHomeBgStageNum(), home) << world;
    }

    Reply(
        R"({'chara': {'ct': 1, 'cl': [{'so': 7, 'lv': '3', 'ep': '40'}]}, 'dck': {'dl': [{'s1': -1, 's2': 7}]}})");
    // Deck 0 has no one in its first place and slot 7 in its second, so the character is kept
    // under index 1.
    SaveBtlBeforeCharaOne(0);
    EXPECT_EQ(GetBeforeCharaOne(1).slotId, 7u);
    EXPECT_EQ(GetBeforeCharaOne(1).exp, 40u);
}

TEST_F(PlayerFigures, GemsCountTogether) {
    Reply(R"({'item': {'ct': '3', 'li': [{'id': 'itm0001', 'nu': 2}, {'id': 'itm0002', 'nu': 3},
                                         {'id': 'itm0003', 'nu': 4000}]}})");
    // itm0001 and itm0002 are counted as one: 2 + 3. itm0003 stands alone, and it is also the one
    // written with a comma.
    EXPECT_EQ(NumMergedItem("itm0002"), 5);
    EXPECT_EQ(NumMergedItem("itm0003"), 4000);
    EXPECT_EQ(ItemNumStr("itm0003", 4000), "4,000");
    EXPECT_EQ(ItemNumStr("itm0002", 4000), "4000");
}

}  // namespace
