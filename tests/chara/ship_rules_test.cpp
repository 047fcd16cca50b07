/*
 * Checks which spaceships the collection lists, in which order, and what it says about how to get
 * them. Each test puts the player's progress into the shared user objects and then asks the rules
 * with a fixed time, so the outcome doesn't depend on the clock. Events decide by their running
 * time and their Enable flag what is listed and named.
 */
#include "game/chara/collection/ship_rules.h"

#include "game/data/master/goods/spaceship_param.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/goods/mission.h"
#include "game/data/user/status.h"
#include "game/data/user/user_data.h"
#include "tests/support/master_data.h"

using namespace nsMenu::nsSpaceship;

namespace {

// Lies well inside the default event period and well after the end of evt00003, so a time zone
// can't change which events run.
constexpr Time kNow = 1768478400;

struct ShipRules : testing::Test {
    CUserData player;
    MasterData data{R"({
        "event_list2": {
            "*": {"Enable": 1, "StartTime": "2026/01/01 00:00:00", "EndTime": "2026/02/01 00:00:00"},
            "evt00000": {"Enable": 0}, "evt00001": {}, "evt00002": {}, "evt00003": {"Name": "Snow", "EndTime": "2026/01/02 00:00:00"}},
        "spaceship_list2": {
            "*": {"Enable": 1, "GetType": 7, "GetCondition": 9},
            "shi0000": {}, "shi0001": {}, "shi0002": {},
            "shi0003": {"GetType": 4}, "shi0004": {"GetType": 4}, "shi0005": {"GetType": 6},
            "shi0006": {"EventId": "evt00001"}, "shi0007": {"EventId": "evt00002"}, "shi0008": {"EventId": "evt00003"},
            "shi0009": {"GetType": 1, "Achievement": 500},
            "shi0010": {"GetType": 100, "EventId": "evt00003", "Achievement": 9}, "shi0011": {"GetType": 100, "EventId": "evt00000", "Achievement": 9}},
        "string_list": {"Spaceship_Get_Condition_Gem": "Buy %d", "Spaceship_Get_Achievement_Reward": "%d points"}})"};
};

TEST_F(ShipRules, ASeriesShowsItsNextShipAndRunningEventsLead) {
    // The player owns ships 0 and 5.
    tUserLibrary::Instance().shipFlags[0] = 1 | 1 << 5;
    std::vector<unsigned> numbers;
    for (auto* ship : ListAnalys(kNow)) numbers.push_back(ShipNumber(*ship));
    // Ships 7 and 6 belong to running events and lead, the higher number first. Ship 1 is the next
    // after the owned ship 0, so ship 2 stays hidden, while 3 and 4 are both shown though neither
    // is owned. Ship 8 is left out because its event is over.
    EXPECT_THAT(numbers, testing::ElementsAre(7, 6, 0, 1, 3, 4, 9));
}

TEST_F(ShipRules, ProgressStopsAtItsGoal) {
    tUserStatus::Instance().totalBuyGem = 800;
    tRequirement requirement = GetRequirement(*tSpaceshipParam::Find("shi0009"), false, kNow);
    EXPECT_EQ(requirement.text, "Buy 500");
    // The player has 800, but the progress is held at the goal so that it can't read 800 of 500.
    EXPECT_EQ(requirement.progress, std::pair(500, 500));
}

TEST_F(ShipRules, AnEventsShipOutlivesItsEvent) {
    // The event has ended but its record is enabled, so its name still heads the text. The
    // disabled event below loses that line and leaves no empty one behind.
    EXPECT_EQ(GetObtainCondition(*tSpaceshipParam::Find("shi0010"), kNow), "Snow\n-- 9 points --");
    EXPECT_EQ(GetObtainCondition(*tSpaceshipParam::Find("shi0011"), kNow), "-- 9 points --");
}

TEST_F(ShipRules, EachWayToAShipIsTold) {
    data.load(R"({
        "mission_list2": {"*": {"Enable": 1, "Type": 4}, "mis0004000": {"Description": "One"}, "mis0004001": {"Description": "Ten"}},
        "spaceship_list2": {"*": {"Enable": 1}, "shi0020": {"GetType": 7, "GetCondition": 4, "Achievement": 2}, "shi0021": {"GetType": 0}},
        "string_list": {"Spaceship_Get_BuyGem_00": "Bought"}})");
    auto mission = std::make_shared<tMissionData>();
    mission->type = kQuest;
    tUserMission::Instance().missions = {mission};
    // With Achievement 2 the flag leads to the second mission of the type. Without it the heading
    // is the first one's, as the player's mission has nothing set but its type.
    EXPECT_EQ(GetRequirement(*tSpaceshipParam::Find("shi0020"), true, kNow).heading, "Ten");
    EXPECT_EQ(GetRequirement(*tSpaceshipParam::Find("shi0020"), false, kNow).heading, "One");
    EXPECT_EQ(GetRequirement(*tSpaceshipParam::Find("shi0021"), false, kNow).heading, "Bought");
}

}  // namespace
