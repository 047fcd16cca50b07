// What the sections of the player's state answer.
#include "game/app/base/time/device_clock.h"
#include "game/data/device/save_data.h"
#include "game/data/master/goods/mission_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/goods/mission.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/tower.h"
#include "game/data/user/quest/world.h"
#include "game/data/user/response.h"
#include "game/data/user/status.h"
#include "tests/data/user_state.h"
#include "tests/support/master_data.h"

namespace {

constexpr Time kNow = 1500000000;  // 2017/07/14 02:40

// Each test starts with a fresh player state and a clock standing at kNow, so answers that depend
// on the time don't change with the hour of the run.
class UserRules : public UserState {
protected:
    UserRules() { device_clock::stopAt(kNow); }
};

TEST_F(UserRules, StatusBeforeAndAfterTheFirstReply) {
    MasterData data(R"({"const_list": {"SlotExtendLimit": 50, "friendFramePurchaseMax": 10},
                        "useitem_list": {"itu0006": {"Value": 5}}})");
    tUserStatus& status = tUserStatus::Instance();
    // 3 holds until a reply brings a value. After that the interval is kept from 1 to 5: 9 becomes
    // 5, and 0 becomes 1.
    EXPECT_EQ(status.NetworkInterval(), 3);
    EXPECT_FALSE(status.IsSNSLink());
    // Numbers may come as text or as numbers. With a limit of 50, 51 slots are too many and 50 are
    // not. The friend list can grow while a step of 5 still fits into 10: 5 + 5 does, 6 + 5 below
    // doesn't.
    Reply("{'abi': {'ivb': 9}, 'status': {'lns': '2', 'us': 51, 'bfm': 5}}");
    EXPECT_EQ(status.NetworkInterval(), 5);
    EXPECT_TRUE(status.IsSNSLink_Twitter() && !status.IsSNSLink_Facebook());
    EXPECT_TRUE(status.IsExcessCardExtendLimit());
    EXPECT_TRUE(tFriend::Instance().IsExtension());
    Reply("{'abi': {'ivb': 0}, 'status': {'us': 50, 'bfm': 6}}");
    EXPECT_EQ(status.NetworkInterval(), 1);
    EXPECT_FALSE(status.IsExcessCardExtendLimit());
    EXPECT_FALSE(tFriend::Instance().IsExtension());
}

TEST_F(UserRules, CharactersSellAndMature) {
    MasterData data(R"({
        "rare_list2": {"r": {"Enable": 1, "SellPrice": 30, "SellAlienPrice": 1000, "DnaFrameCnt": 1}},
        "chara_list2": {"*": {"Enable": 1}, "cha0001": {"MaxAwakeEvoId": "cha0002"}, "cha0002": {"SpType": 1}}
    })");
    tUserCharaOne chara;
    chara.charaId = "cha0001";
    chara.level = 12;
    chara.bonusLevel = 3;
    EXPECT_EQ(chara.NowLevel(), 15u);
    // The price uses the level without the bonus: 12 * 30 is 360, where NowLevel() would give 450.
    EXPECT_EQ(chara.GetSellValue(), 360u);
    chara.smValue = 1;
    EXPECT_FALSE(tUserChara::CheckAwakeMax(chara));
    chara.smValue = 2;
    // With smValue at 2 the record decides: cha0001 names a MaxAwakeEvoId and passes, while
    // cha0002, which names none, and cha0003, which has no record, do not.
    EXPECT_TRUE(tUserChara::CheckMiracleMutation(chara));
    chara.charaId = "cha0002";
    // A character of SpType 1 brings the fixed SellAlienPrice, whatever its level.
    EXPECT_EQ(chara.GetSellValue(), 1000u);
    EXPECT_TRUE(tUserChara::CheckAwakeMax(chara));
    EXPECT_FALSE(tUserChara::CheckMiracleMutation(chara));
    chara.charaId = "cha0003";
    EXPECT_EQ(chara.GetSellValue(), 0u);
    EXPECT_FALSE(tUserChara::CheckMiracleMutation(chara));
}

TEST_F(UserRules, PlannedItemsAreNoLongerFree) {
    Reply("{'item': {'ct': '1', 'li': [{'id': 'itm0006', 'nu': 3}]}}");
    tUserChara& charas = tUserChara::Instance();
    EXPECT_EQ(charas.CalcUseItemValue("itm0006"), 3);
    charas.SetSendParam_UseItem("itm0006", 2);
    EXPECT_EQ(charas.CalcUseItemValue("itm0006"), 1);
    // Plans add up: 2 + 2 is more than the 3 held, and the rest stops at 0 instead of going to -1.
    // The items themselves aren't touched, so clearing the plan gives all 3 back.
    charas.SetSendParam_UseItem("itm0006", 2);
    EXPECT_EQ(charas.CalcUseItemValue("itm0006"), 0);
    charas.ClearSendingParam();
    EXPECT_EQ(charas.CalcUseItemValue("itm0006"), 3);
}

TEST_F(UserRules, TheLibraryIsAskedByNumberAndId) {
    // Flags come as 32-bit words f0, f1 and so on, with ufc telling how many there are. 256 in f1
    // is bit 8 of the second word, so number 32 + 8 = 40; 1 in f3 is number 96.
    Reply(
        R"({'lib': {'ufc': '2', 'f1': '256'}, 'shp': {'ufc': '4', 'f3': '1'}, 'bg': {'ufc': '2', 'f0': '0', 'f1': '1'},
              'shpcls': {'ct': '2', 'li': [{'id': 'shi0010'}, {'id': 'shi0002'}]}})");
    tUserLibrary& library = tUserLibrary::Instance();
    EXPECT_TRUE(library.HasChara("cha0040"));
    EXPECT_FALSE(library.HasChara("cha0039"));
    EXPECT_TRUE(library.IsFlagOnByShip(96) && library.IsFlagOnByBackGround(32));
    EXPECT_FALSE(library.IsFlagOnByShip(128) || library.IsFlagOnByBackGround(64)) << "beyond the last word";
    library.background_clear();
    // After the clearing there are no words left, so even number 0 must be answered without
    // reading one.
    EXPECT_FALSE(library.IsFlagOnByBackGround(0));
    library.SpaceshipListIdSort();
    EXPECT_EQ(library.classUps[0].classId, "shi0002");
}

TEST_F(UserRules, BondsGrowOnceADay) {
    tFriendData player;
    player.bondWidth = 100;
    player.bondPoint = 250;
    // 250 points at 100 a level are two full levels and a half: level 3, gauge at 0.5.
    EXPECT_EQ(player.GetBondLevel(), 3u);
    EXPECT_FLOAT_EQ(player.GetGaguePercent(), 0.5f);
    // A bond made a minute ago, on the same day, shows a full gauge whatever the points are.
    player.bondDayTime = kNow - 60;
    EXPECT_FLOAT_EQ(player.GetGaguePercent(), 1);
    // The rate is measured within the level of the old points: 280 is 0.8 of the way from 200 to
    // 300. 900 lies beyond that level and stops at 1, and 10, less than before, leaves the rate at
    // 0.5.
    EXPECT_FLOAT_EQ(tAddBondData::GetNextLevelRate(250, 280, 100), 0.8f);
    EXPECT_FLOAT_EQ(tAddBondData::GetNextLevelRate(250, 900, 100), 1);
    EXPECT_FLOAT_EQ(tAddBondData::GetNextLevelRate(250, 10, 100), 0.5f);
    // A new record with no points must not divide by a missing width; it stands at level 1.
    EXPECT_EQ(tFriendData().GetBondLevel(), 1u);
}

TEST_F(UserRules, TheOwnRecordShowsTheLeader) {
    Reply(R"({'status': {'id': '7', 'na': 'Ann', 'slt': '4', 'ls': '5'},
              'chara': {'ct': 1, 'cl': [{'so': 5, 'id': 'cha0001'}]}})");
    tFriendData own;
    own.MyDataConv();
    EXPECT_EQ(own.name + own.userId, "Ann7");
    EXPECT_EQ(own.spValue, 4u);
    // The leader is the character whose slot (so) equals the leader slot (ls), here 5.
    EXPECT_EQ(own.Chara_Combat()->charaId, "cha0001");
    // No character has slot 99, so callers of Chara_Combat must be ready for a null pointer.
    tUserStatus::Instance().leaderSlotId = 99;
    tFriendData alone;
    alone.MyDataConv();
    EXPECT_EQ(alone.Chara_Combat(), nullptr);
}

TEST_F(UserRules, RelationsToOtherPlayers) {
    auto list = [](const std::string& id) {
        return "{'ct': 1, 'li': [{'id': '" + id + "', 'clict': 1, 'cli': [{}]}]}";
    };
    // Player 3 is in several lists at once, which tests the order of the checks: being a real
    // friend comes before a request, and being the player comes before any list.
    Reply("{'status': {'id': '1'}, 'fri': " + list("1") + ", 'rfri': " + list("3") +
          ", 'frrq': " + list("3") + ", 'frsd': " + list("4") + ", 'frsh': " + list("3") + "}");
    tFriend& friends = tFriend::Instance();
    EXPECT_EQ(friends.GetFriendType("1"), tFriend::Me) << "even when listed as a friend";
    EXPECT_EQ(friends.GetFriendType("3"), tFriend::Real);
    EXPECT_EQ(friends.GetFriendType("9"), tFriend::Guest);
    // 3 is a friend already and 4 stands in frsd, so neither can be asked; 9 is in no list.
    EXPECT_FALSE(friends.IsEnableRequest("3") || friends.IsEnableRequest("4"));
    EXPECT_TRUE(friends.IsEnableRequest("9"));
    EXPECT_EQ(friends.SearchResult().second, tFriend::IsRealFriend) << "before the request";

    EXPECT_TRUE(friends.CheckNewComer());
    // Notes the present friends as known. Until then, friends that haven't been noted count as
    // newcomers.
    friends.UpdateSaveFriendId();
    EXPECT_FALSE(friends.CheckNewComer());
    friends.clear();
    EXPECT_EQ(friends.SearchResult().second, tFriend::NoResult);
}

TEST_F(UserRules, MissionsGoOnStepByStep) {
    MasterData data(R"({
        "mission_list2": {"*": {"Enable": 1, "Class": 1, "Type": 29}, "mis0290000": {}, "mis0290001": {},
                          "mis0290002": {}, "mis0300100": {"Type": 30}},
        "spaceship_list2": {"shi0001": {"Achievement": 2}}
    })");
    Reply("{'mis': {'ct': 1, 'li': [{'li': 1, 'ti': 29, 'cl': 1, 'st': 1}]}}");
    auto mission = tUserMission::Instance().GetMissionData(1, 29);
    EXPECT_TRUE(mission->IsCleared());
    // The id is built from the type in three digits and the step in four: 29 and 1 give
    // mis0290001.
    EXPECT_EQ(mission->getMissionId(), "mis0290001");
    EXPECT_STREQ(mission->FindMissionParam(0)->id, "mis0290001");
    EXPECT_STREQ(mission->FindMissionParam(0, *tSpaceshipParam::Find("shi0001"))->id, "mis0290001");
    // Steps before the current one count as received: with step at 1 that is mis0290000, but not
    // yet mis0290001.
    EXPECT_TRUE(mission->IsRecived(tMissionParam::Find("mis0290000")));
    EXPECT_FALSE(mission->IsRecived(tMissionParam::Find("mis0290001")));
    mission->step = 5;
    EXPECT_STREQ(mission->FindMissionParam(0)->id, "mis0290002") << "the last one when all are done";
    // No mission has type 31, so there is no last step to fall back on and the result is null.
    mission->type = 31;
    EXPECT_EQ(mission->FindMissionParam(0), nullptr);
    const tMissionParam* hundredth = tMissionParam::Find("mis0300100");
    // 101 entries make 100 a valid index, so a step of three digits is found too.
    EXPECT_EQ(tMissionData::FindMissionParam(tMissionData::tSteps(101, hundredth), 100), hundredth);
}

TEST_F(UserRules, WorldsAreClearedStageByStage) {
    MasterData data(R"({"world_list2": {"*": {"Enable": 1, "StageMax": 3}, "wrd010001": {},
                                        "wrd010002": {"Enable": 0}}})");
    // Stage n is bit n. cl 14 has bits 1 to 3, all the stages of StageMax 3, but 6 lacks bit 3. A
    // complete clear needs the bit in c0, c1 and c2: 6, 2 and 14 share bit 1, while bit 2 is
    // missing from the 2.
    Reply(
        R"({'quest': {'ct': 4, 'ql': [{'wld': 'wrd010001', 'op': '4294967295', 'cl': '14', 'c0': '6', 'c1': '2', 'c2': '14'},
                                        {'wld': 'wrd010002', 'cl': '6'}, {'wld': 'wrd010003'}, {'wld': 'wrd020001'}]}})");
    auto world = tWorldListData::Instance().WorldData("wrd010001");
    // All 32 bits are set, yet stage 32 has no bit. It must be turned down before the shift, as
    // shifting a 32-bit word by 32 is undefined.
    EXPECT_TRUE(world->IsOpen(31) && !world->IsOpen(32));
    EXPECT_TRUE(world->IsAllClear());
    EXPECT_TRUE(world->IsCompleteClear(1) && !world->IsCompleteClear(2));
    EXPECT_FALSE(tWorldListData::Instance().WorldData("wrd010002")->IsAllClear());
    Records<tWorldData> map;
    tWorldListData::NormalQuestMap(&map);
    // Of the three wrd01 worlds only wrd010001 has an enabled record.
    EXPECT_EQ(map.size(), 1u);
    // The map still holds the normal world when it is passed in again; its first entry must now be
    // the event world.
    tWorldListData::EventQuestMap(&map);
    EXPECT_EQ(map.at(0)->worldId, "wrd020001");
}

TEST_F(UserRules, LineupsHoldForTheirTime) {
    tShop& shop = tShop::Instance();
    // Without a lineup there is always something to fetch.
    EXPECT_TRUE(shop.ShouldUpdate(150));
    Reply("{'usl': {'ts': '100'}, 'svr': {'be': '90', 'ne': '200'}}");
    EXPECT_FALSE(shop.ShouldUpdate(150));
    // The end of the span is no longer part of it: at 200 the lineup from 100 is out of date, at
    // 150 it still holds.
    EXPECT_TRUE(shop.ShouldUpdate(200));
    shop.ForceUpdate();
    EXPECT_TRUE(shop.ShouldUpdate(150));
}

TEST_F(UserRules, BreedMachines) {
    tUserBreedMachine& machines = tUserBreedMachine::Instance();
    EXPECT_TRUE(machines.IsFull()) << "nowhere to breed without a machine";
    EXPECT_EQ(machines.getMachineId(), 0u);
    // Machine 2 is at work with parent 7 and machine 3 is idle, so one place is left.
    Reply("{'brdmcn': {'ct': 2, 'bml': [{'mid': '2', 'st': '2', 'psid': 7}, {'mid': '3', 'st': '0'}]}}");
    EXPECT_FALSE(machines.IsFull());
    EXPECT_TRUE(machines.IsParent(7));
    EXPECT_EQ(machines.FindStatusGeneration()->machineId, 2u);
    EXPECT_EQ(tUserBreedMachine::ToMachine(4), 3);
    // 1 and 6 belong to no machine and give 0.
    EXPECT_EQ(tUserBreedMachine::ToMachine(1) + tUserBreedMachine::ToMachine(6), 0);
}

TEST_F(UserRules, TheTowerStartsOnItsFirstFloor) {
    EXPECT_EQ(tTowerData::Instance().CurrentFloor(), 1);
    // The current floor is the one after the last win: 4 + 1. With no reply there are no wins,
    // hence floor 1.
    Reply("{'twctop': {'win': '4'}}");
    EXPECT_EQ(tTowerData::Instance().CurrentFloor(), 5);
}

TEST_F(UserRules, ServerErrorsBecomeMessages) {
    MasterData data(R"({"string_list": {"*": {"Enable": 1},
        "gNetworkText_Error_Server_Text_And_Code": "Error[BR]%d", "gNetworkText_Error_APFull": "Full"}})");
    struct {
        int code;
        // Three ways to a message: the general text with the code, a text of its own for the code
        // as for 1001, or the server's words. The server's [BR] becomes a line break for 1012 and
        // -5 but stays as it is for 1031. 0 and 1014 end with no message at all.
        const char* message;
    } cases[] = {{0, ""},      {-1, "Error\n-1"}, {-10, "Error\n-10"},   {1001, "Full"}, {1012, "a\nb"},
                 {-5, "a\nb"}, {1031, "a[BR]b"},  {1035, "Error\n1035"}, {1014, ""}};
    tResponseData& response = tResponseData::Instance();
    for (auto& [code, message] : cases) {
        response.code = code;
        // CreateErrorMessage overwrites the message, so the server's words are put back for each
        // round.
        response.message = "a[BR]b";
        response.CreateErrorMessage();
        EXPECT_EQ(response.message, message) << code;
    }
    response.code = -4;
    EXPECT_TRUE(response.IsCriticalError() && response.IsResourceUpdate());
}

}  // namespace
