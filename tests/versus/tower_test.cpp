/*
 * Checks the climb of the tower, first the bare reckoning of floors from a small table, then the
 * play through the menus. A played test sets the server's data, enters the event, picks a party
 * and fights a floor, and each fight ends back at the tower's top, ready for the next. The party
 * is kept between floors, so it is picked only when it should change. Skipping time brings the end
 * of the event or the next change of rivals. Results are read from the screens as well as from the
 * shared tower and deck data.
 */
#include "game/data/user/quest/tower.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/chara/deck.h"
#include "game/menu/routes/quest_openers.h"
#include "game/versus/tower/floors.h"
#include "tests/quest/event_test.h"
#include "tests/support/master_data.h"

namespace {

TEST(TowerFloors, TheLastStepComesAgainAndAgain) {
    // A step begins at its Win, which is 0 if left out. D names a follower that does not exist,
    // and E and F begin at the same floor, so neither world has a length by which to go on.
    MasterData data(R"({"challengeevent_list2": {
        "A": {"WorldId": "tower", "NextId": "B"}, "B": {"WorldId": "tower", "NextId": "C", "Win": 5}, "C": {"WorldId": "tower", "Win": 10},
        "D": {"WorldId": "broken", "NextId": "nothing"},
        "E": {"WorldId": "flat", "NextId": "F"}, "F": {"WorldId": "flat"},
    }})");
    const struct {
        const char* world;
        int cleared, lowest, top;
        std::string current, next;
    } cases[] = {
        {"tower", 0, 1, 5, "A", "B"},  {"tower", 4, 2, 5, "A", "B"},    {"tower", 5, 3, 10, "B", "C"},
        {"tower", 7, 5, 10, "B", "C"}, {"tower", 12, 10, 15, "C", "C"}, {"tower", 15, 13, 20, "C", "C"},
        {"broken", 1, 1, 0, "D", ""},  {"flat", 1, 1, 0, "E", ""},      {"none", 1, 1, 0, "", ""},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(test.world + std::to_string(test.cleared));
        nsTowerChallenge::tFloors floors(tChallengeEventParam::Select(test.world), test.cleared, 3);
        EXPECT_EQ(floors.lowest, test.lowest);
        EXPECT_EQ(floors.top, test.top);
        // Where there is no step the pointer is null, which the table writes as an empty id.
        EXPECT_EQ(floors.currentStep ? floors.currentStep->id : "", test.current);
        EXPECT_EQ(floors.topStep ? floors.topStep->id : "", test.next);
    }
}

struct Tower : EventTest {
    // Needs the screen of a floor and comes back to it. The taps add to the party that is already
    // there.
    void pick(std::initializer_list<const char*> aliens) {
        tap("panel_partyselect");
        for (auto* alien : aliens) tap(alien);
        tap("panel_total/button_1");
        waitFor("button_ok");
    }
    // Returns the texts of the results on the way back to the top. A lost fight has none, so its
    // list is empty.
    Texts fight(unsigned losers = CRoster::kEnemySide) {
        waitForScene("battle_towerchallenge");
        decide(losers, "battle_towerchallenge");
        return readResults("menu_towerchallenge_top");
    }
    static std::vector<int> party() { return tUserDeck::Instance().deckExt[0].slotIds; }
};

TEST_F(Tower, ThreeFloorsAreClimbed) {
    toEvent("wrd020010");
    waitFor("panel_equal");
    wait(1);
    picture("top");
    EXPECT_EQ(count("panel_lower"), 2u);
    EXPECT_TRUE(sees("panel_higher/panel_reward_node"));

    // Taken before the fight, to show that a floor costs 3.
    int stamina = CGameTool::MenuData::NowAp();
    tap("panel_equal/button_quest");
    waitFor("button_ok");
    EXPECT_FALSE(static_cast<Widget*>(find("button_ok"))->isEnabled()) << "without a party";
    EXPECT_FALSE(sees("button_fieldeffect"));
    pick({"chara_5", "chara_6", "chara_1"});
    tap("button_ok");
    EXPECT_EQ(fight(), Texts{"Floor 3 is cleared!"});
    EXPECT_EQ(CGameTool::MenuData::NowAp(), stamina - 3);

    // No party is picked this time: the one from floor 3 is still in place.
    tap("panel_equal/button_quest");
    tap("button_ok");
    EXPECT_EQ(fight(), (Texts{"Floor 4 is cleared!", "For floor 4"}));
    EXPECT_EQ(owned("itm0213"), 1);
    picture("fifth");
    tap("button_1");
    wait(0.5f);
    EXPECT_TRUE(sees("panel_1[1]/img_bord_get"));
    EXPECT_FALSE(sees("panel_1[0]/img_bord_get"));
    picture("rewards");
    back();

    // From here on there is room for five.
    tap("panel_equal/button_quest");
    // One more joins the three from before and goes to the end of the row. Four in a party for
    // five bring up the question below, and Yes lets them fight all the same.
    pick({"chara_2"});
    EXPECT_EQ(party(), (std::vector{5, 6, 1, 2}));
    wait(0.5f);
    picture("party");
    EXPECT_EQ(count("panel_yaz_node"), 1u);
    tap("button_fieldeffect");
    waitForScene("menu_colosseum_fieldeffects_dialog");
    wait(0.5f);
    picture("effects");
    back();
    tap("button_ok");
    waitFor("txt_main");
    EXPECT_THAT(text("txt_main"), testing::HasSubstr("room for 5 aliens"));
    wait(0.3f);
    picture("fewer");
    tap("=Yes");
    EXPECT_EQ(fight(), Texts{"Floor 5 is cleared!"});
    EXPECT_EQ(tTowerData::Instance().CurrentFloor(), 6);
    back();
    waitFor("button_sort_2");
}

TEST_F(Tower, HighUpSixFightAndTheLastRewardComesAgain) {
    // With 11 wins floor 12 comes next. It brings no reward but floor 13 does, so the gems are
    // counted between the two fights.
    change(R"({"notes": {"tower": {"wins": 11, "at": "$now"}}})");
    toEvent("wrd020010");
    tap("panel_equal/button_quest");
    pick({"chara_1", "chara_2", "chara_3", "chara_4", "chara_5", "chara_6"});
    wait(0.5f);
    picture("party");
    EXPECT_EQ(party().size(), 6u);
    tap("button_ok");
    EXPECT_EQ(fight(), Texts{"Floor 12 is cleared!"});

    int gems = owned("itm0001");
    tap("panel_equal/button_quest");
    tap("button_ok");
    EXPECT_EQ(fight(), (Texts{"Floor 13 is cleared!", "For floor 13"}));
    EXPECT_EQ(owned("itm0001"), gems + 5);
    picture("top");
}

TEST_F(Tower, TooLittleStaminaKeepsThePlayerAtTheFloors) {
    // A floor costs 3, so 2 are not enough. The cost is shown by one text when the stamina falls
    // short and by another when it suffices, which tells the two states apart below.
    change(R"({"status": {"st": 2, "stu": "$now"}})");
    toEvent("wrd020010");
    waitFor("panel_equal/txt_consumer_num_2");
    tap("panel_equal/button_quest");
    waitForScene("menu_shopstaminaconfirm");
    wait(0.5f);
    picture("offer");
    tap("=Yes");
    tap("menu_shopstaminaresult/button_1");
    // The drink leads back to the floors and not on into the fight, so the floor has to be chosen
    // again.
    waitForScene("menu_towerchallenge_top");
    waitFor("panel_equal/txt_consumer_num_1");
    tap("panel_equal/button_quest");
    waitFor("button_ok");
}

TEST_F(Tower, ALostFloorStaysAndItsRivalsAreChangedOnceAnHour) {
    change(
        R"({"dckext": {"li": [{"did": 0, "sid": 99}, {"did": 0, "sid": 4}, {"did": 0, "sid": 3}, {"did": 0, "sid": 2}, {"did": 0, "sid": 1}]}})");
    enterHome();
    // Goes straight to a stage of the tower, which must open the tower's own top and leave no
    // ordinary choice of stages behind.
    CGameTool::Scene::DirectStageSceneChange("stg02001001", CGameTool::NowTime());
    waitForScene("menu_towerchallenge_top");
    EXPECT_FALSE(CSceneManager::SearchScene("menu_questsolomultiselect"));
    tap("panel_equal/button_quest");
    waitFor("button_ok");
    EXPECT_EQ(party(), (std::vector{4, 3, 2})) << "one has left, and one finds no room";

    tap("button_change");
    tap("=No");
    // No closes the question without a word to the server.
    EXPECT_EQ(server.timesAsked("towerchallenge/change"), 0);
    server.refuse("towerchallenge/change");
    tap("button_change");
    tap("=Yes");
    giveUp();
    server.mend("towerchallenge/change");
    tap("button_change");
    tap("=Yes");
    wait(1);
    // The refused change went out twice before it was given up, and the one that succeeded makes
    // three.
    EXPECT_EQ(server.timesAsked("towerchallenge/change"), 3) << "refused twice";
    EXPECT_FALSE(static_cast<Widget*>(find("button_change"))->isEnabled());
    picture("waiting");
    // The button is locked after a change and comes back by itself when the hour is over.
    skip(kHour);
    waitFor("button_change=Other rivals");

    tap("button_ok");
    EXPECT_EQ(fight(CRoster::kPlayerSide), Texts{});
    EXPECT_EQ(tTowerData::Instance().CurrentFloor(), 3);

    tap("panel_equal/button_quest");
    waitFor("button_ok");
    // The event ends while the floor's screen is open. The fight does not begin, and the message
    // leads home.
    skip(9 * kDay);
    tap("button_ok");
    waitFor("txt_main");
    picture("over");
    EXPECT_THAT(text("txt_main"), testing::HasSubstr("This event is over."));
    tap("button_1");
    waitForScene("menu_home");
}

TEST_F(Tower, NoOtherRivalsAreLookedForWhenItIsOver) {
    toEvent("wrd020010");
    tap("panel_equal/button_quest");
    waitFor("button_change=Other rivals");
    // The screen was opened in time, but Yes comes after the end. The game notices that by itself,
    // so the server is not asked at all.
    skip(9 * kDay);
    tap("button_change");
    tap("=Yes");
    waitFor("=OK");
    EXPECT_THAT(text("txt_main"), testing::HasSubstr("This event is over."));
    EXPECT_EQ(server.timesAsked("towerchallenge/change"), 0);
}

// It is listed for two more days.
TEST_F(Tower, OneThatIsOverSaysSoAndStillShowsTheRewards) {
    skip(9 * kDay);
    change(R"({"status": {"li": "$now"}})");  // or home would begin with the day's bonus
    toEvent("wrd020010");
    waitForScene("menu_towerchallenge_top");
    waitFor("txt_ato=This event is over.");
    // No floor can be chosen any more, but the list of rewards still opens and still marks what
    // was won.
    EXPECT_FALSE(sees("panel_equal"));
    tap("button_1");
    waitFor("panel_1/img_bord_get");
}

}  // namespace
