// Missions are fulfilled by playing, and claimed.
#include "engine/platform/android.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/user/status.h"
#include "game/title/mission/mission_trait.h"
#include "tests/support/online_test.h"

namespace {

struct Missions : OnlineTest {
    static std::string listed(unsigned tab) {
        std::string ids;
        // The ids keep the order of the list and each is followed by a space, so an expected
        // string has to end with a space too.
        for (auto& entry : CMissionTrait::MakeMissionDataList(tab, CGameTool::NowTime()))
            ids += entry.step->id + std::string(" ");
        return ids;
    }
    void choose(const std::string& description) {
        tap("panel_1=" + description + "/button_mission");
        waitForScene("mission_dialog");
    }
};

TEST_F(Missions, CollectingAtHomeBringsGoldAndAnEmblem) {
    enterHome();
    for (const char* thing : {"img_rent_pop", "img_spaceship", "panel_starlight_region"}) {
        tap(thing);
        // The result scenes have different names with the same ending. Home has to be back before
        // the next thing can be tapped.
        waitUntil("the reward", [&] { return scene().ends_with("result"); });
        waitForScene("menu_home");
    }
    // Read after the three collections, so that whatever they bring doesn't count towards the 1000
    // gold of the mission.
    const int gold = owned("itm0003");
    tap("button_mission");
    choose("Collect 3 things at home");
    picture("dialog");
    tap("button_1");
    waitForScene("menu_mission_emblem_get_dialog");
    EXPECT_EQ(text("txt_item_name"), "Housekeeper");
    wait(0.5f);
    picture("emblem");
    tap("button_1");
    waitForScene("menu_mission");
    EXPECT_EQ(owned("itm0003"), gold + 1000);
    EXPECT_THAT(tUserStatus::Instance().emblems, testing::Contains("emb0022"));
    EXPECT_THAT(listed(CMissionTrait::kLasting), testing::HasSubstr("mis0016001"));
}

TEST_F(Missions, TheSeventhDayBringsASpaceship) {
    constexpr int kLogin = 1;
    // The body runs twice, a day skipped before each login, so the test relies on five login days
    // in the player's game.
    for (int day = 6; day <= 7; ++day) {
        skip(kDay);
        request(kLogin);
    }
    open("menu_mission");
    choose("Log in on 7 days");
    tap("button_1");
    waitFor("txt_ship_name");
    EXPECT_EQ(text("txt_ship_name"), "Cuckoo Clock");
}

TEST_F(Missions, WhatIsNotDoneCannotBeClaimed) {
    open("menu_mission");
    choose("Breed 5 times");
    EXPECT_FALSE(sees("button_1"));
    tap("button_3");
    waitForScene("menu_mission");
    constexpr int kClaim = 66, kReport = 67;
    // The dialog has no claim button here, so the test sends the requests itself. They need the id
    // of the mission beforehand; any result but 0 counts as a refusal.
    tUserMission::Instance().sendMissionId = "mis0002000";
    EXPECT_NE(request(kClaim), 0);
    EXPECT_NE(request(kReport), 0);
}

TEST_F(Missions, AFailedClaimLeadsBackToTheList) {
    server.refuse("mission");
    open("menu_mission");
    choose("Clear 50 quests");
    tap("button_1");
    waitFor("txt_main");
    tap("button_1");
    waitForScene("menu_mission");
    choose("Clear 50 quests");
    EXPECT_TRUE(sees("=Claim"));

    // This overwrites the replies/mission.json that refuse() wrote, so the error is gone without a
    // call of mend().
    server.reply("mission", R"({"mir": {"st": -1}})");  // there was no room
    tap("button_1");
    waitForScene("menu_mission");
}

TEST_F(Missions, AnAlienForWhomThereWasNoRoomCanBeClaimedLater) {
    server.reply("mission", R"({"mir": {"st": -1}})");
    // Makes the mission claimable before the list is opened.
    tUserMission::Instance().GetMissionData(0, 10)->state = 1;
    open("menu_mission");
    choose("Let an alien evolve");
    tap("button_1");
    waitForScene("menu_excesschara");
    wait(0.5f);
    picture("no room");
    tap("menu_excesschara/button_3");
    waitForScene("mission_dialog");
    wait(0.5f);
    picture("again");
    tap("button_1");
    // The scripted answer is still -1, so a second success can't be seen. The count can: the first
    // claim was request one, and a new one makes two.
    waitUntil("the second claim", [&] { return server.timesAsked("mission") == 2; });
}

TEST_F(Missions, AClaimedDailyOneGoesLastAndIsBackTheNextDay) {
    open("menu_mission");
    tap("button_sort_2");
    EXPECT_EQ(listed(CMissionTrait::kDaily), "mis1012000 mis1004000 mis1016000 ");
    choose("Feed an alien today");
    tap("button_1");
    waitForScene("menu_mission");
    // The claimed mis1012000 moves from the first place to the last, and the other two keep their
    // order.
    EXPECT_EQ(listed(CMissionTrait::kDaily), "mis1004000 mis1016000 mis1012000 ");
    EXPECT_TRUE(sees("panel_1[2]/img_icon_sumi"));
    EXPECT_FALSE(sees("img_frmnum_2"));
    picture("claimed");
    // State 1 is what a claimable mission has, yet the number on the tab must not come back for
    // one that was claimed.
    tUserMission::Instance().GetMissionData(1, 12)->state = 1;  // some servers leave it so
    tap("button_sort_1");
    EXPECT_FALSE(sees("img_frmnum_2"));

    skip(kDay);
    restart();
    EXPECT_EQ(listed(CMissionTrait::kDaily), "mis1004000 mis1012000 mis1016000 ");
}

TEST_F(Missions, TheTimeLeftRunsOnTheOpenList) {
    open("menu_mission");
    tap("button_sort_2");
    EXPECT_EQ(text("txt_5"), "17 hrs left");
    skip(kHour);
    frames(2);
    EXPECT_EQ(text("txt_5"), "16 hrs left");

    // A limit of 0 stands for no limit, so the line must show no time at all. It is set before the
    // tab is opened.
    tUserMission::Instance().GetMissionData(2, 8)->limitTime = 0;
    tap("button_sort_3");
    EXPECT_FALSE(sees("panel_1=Beat a giant/txt_5"));
}

TEST_F(Missions, ALineIsNewOnlyOnce) {
    // The first opening shows the mark, and having been shown is enough to lose it by the second.
    for (bool isNew : {true, false}) {
        open("menu_mission");
        wait(0.5f);
        EXPECT_EQ(sees("panel_1=Breed 5 times/img_bord_2"), isNew);
        back();
        wait(0.2f);
    }
}

TEST_F(Missions, ALineTellsTheShipsThatItStillHolds) {
    auto ships = [](int type) {
        // The mission is looked up at each call, so the check after the reply sees the changed
        // data.
        return CMissionTrait::SelectUnacquiredSpaceship(kBegin,
                                                        *tUserMission::Instance().GetMissionData(0, type));
    };
    EXPECT_THAT(ships(9), testing::Contains(tSpaceshipParam::Find("shi0004")));
    EXPECT_THAT(ships(4), testing::Not(testing::Contains(tSpaceshipParam::Find("shi0002"))));
    reply(
        R"({"shp": {"ufc": "1", "f0": "16"}})");  // the last one is his, and its line stays at its last step
    EXPECT_THAT(ships(9), testing::IsEmpty());
}

TEST_F(Missions, TheOfficialSiteIsReportedOnceAndOpensEachTime) {
    open("menutop");
    tap("button_officialsite");
    for (int visits : {1, 2}) {
        tap("button_1");
        waitUntil("the browser", [&] {
            // The recorded calls add up over both rounds: one start after the first tap, two after
            // the second.
            return std::ranges::count(android::getCalls(), "startBrowser",
                                      [](auto& call) { return call.method; }) == visits;
        });
    }
    // Two visits, one report: the second finds the mission cleared and goes straight to the
    // browser.
    EXPECT_EQ(server.timesAsked("mission/clear"), 1u);
    EXPECT_TRUE(tUserMission::Instance().IsMissionClear(0, 24));
}

}  // namespace
