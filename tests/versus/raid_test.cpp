// The raid as it is played, over the real connection.
#include <gmock/gmock.h>

#include "game/app/base/text/text.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/quest/raid.h"
#include "game/menu/routes/params/chara/deck_select.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/tutorial/tutorial_widget.h"
#include "tests/battle/played_battle.h"

namespace {

using testing::HasSubstr;

// Each test sets the server's data with change(), walks the menus by tapping, and moves the clock
// with skip(). The raid's tutorial counts as seen from the start, so that its help does not cover
// the top; the test of that help therefore builds on OnlineTest instead.
class Raid : public PlayedBattle {
protected:
    Raid() : PlayedBattle("settled", Menus::kReal) { CTutorialUtil::TutorialFlagOn(CTutorialUtil::kRaid); }

    // It has an hour from now.
    void giveBoss(unsigned hitPoints = 20000, unsigned maximum = 20000, const char* kind = "rbs_dozy") {
        // The end is reckoned from the game's clock at the time of the call, so a later skip(kHour
        // + 1) outlasts the boss. The size of 149 is fixed because tests look for it, rounded or
        // exact.
        change(FormatText(
            R"({"notes": {"raid": {"appearances": 1, "boss": {"rdb": "%s", "pop": "1", "hp": "%u",
                              "hpm": "%u", "sz": "149", "dc": "0", "end": "%d"}}}})",
            kind, hitPoints, maximum, CGameTool::NowTime() + kHour));
    }
    void setSP(int points) {
        change(FormatText(R"({"rdhm": {"sp": %d, "spu": "%d"}})", points, CGameTool::NowTime()));
    }

    // What a test gives before this call is there when the raid opens. It ends only when the top
    // has come to rest, so dialogs that need an answer must not be due.
    void enterRaid() {
        enterHome();
        tap("button_raid");
        waitForTop();
    }
    // Until it has told all its news.
    void waitForTop() {
        int calm = 0;
        // The top must be the current scene in more than 30 looks on end. A dialog that opens
        // after 12 of them sets the count back to 0, so a short glimpse of the top between two
        // pieces of news does not pass for the end.
        waitUntil("the raid's top", [&] { return (calm = scene() == "menu_raid_top" ? calm + 1 : 0) > 30; });
    }
    void winQuest(const std::string& world, const std::string& stage) {
        open("menu_deckselect", CDeckSelectParam::create(world, stage));
        tap("=Battle!");
        follow("battle");
        waitForFight();
        hurry();
        // The enemies are felled anew at each look until the battle is gone, so those who enter
        // later fall too.
        waitUntil("the victory", [&] {
            fell(kEnemies);
            return !battle();
        });
    }
    // Needs a boss at the raid's top and SP to spend. It returns with the fight running, so the
    // caller decides how it ends.
    void fight() {
        tap("button_party_select");
        waitForScene("menu_raid_partyselect");
        wait(0.5f);
        EXPECT_NE(text("txt_totalpower_num"), "0");
        picture("party");
        tap("button_battle");
        follow("battle_raid");
        waitForFight();
    }
    void lose() {
        hurry();
        // This returns while the battle still stands, as soon as the wave counts as lost. Callers
        // wait for the result screen themselves.
        waitUntil("the defeat", [&] {
            fell(kParty);
            return battle()->Wave()->State() == CWave::kLose;
        });
    }
    // Through results and dialogs, by whatever leads on. Answers the screens on the way.
    std::vector<std::string> tapOnTo(const std::string& goal) {
        // Scenes are noted as they change: one that stays for several taps is listed once, one
        // that comes back is listed again. The goal itself is left out, since the loop ends on
        // reaching it. Tests use the list to tell which screens came, and which did not.
        std::vector<std::string> seen;
        // The limit of 80 rounds turns a screen that leads nowhere into a failed check below
        // instead of a test without end.
        for (int i = 0; i < 80 && scene() != goal && !HasFailure(); ++i) {
            if (seen.empty() || seen.back() != scene()) seen.push_back(scene());
            const bool isList = scene() == "menu_friendrequest";
            isList ? tap("button_back") : sees("=OK") ? tap("=OK") : tapAt({320, 192});
            // The screen gets up to 20 frames to answer a tap. The wait ends at once when the goal
            // appears, so that no further tap lands on it.
            for (int frame = 0; frame < 20 && scene() != goal; ++frame) frames(1);
        }
        EXPECT_EQ(scene(), goal);
        return seen;
    }
    // Needs the list of calls on the screen. The last scene comes for bad news as well as good, so
    // the caller has to read its text to know what became of the call.
    void answerCallOf(const std::string& name) {
        tap("panel_1=" + name + "/panel_touch");
        waitForScene("menu_raid_rescuerequestconfirm");
        wait(0.3f);
        picture("question");
        tap("=Yes");
        waitForScene("menu_raid_rescuerequestsuccess");
    }
};

TEST_F(Raid, BossAppearsKeepsItsWoundsAndFallsWithTheHelpOfFriends) {
    // The last raid's defeats make no giant of this one's first boss.
    change(R"({"notes": {"raid": {"tracks": 2, "begin": 1, "defeats": {"rbs_dozy": 30}}}})");
    enterHome();
    winQuest("wrd010002", "stg01000201");
    tapOnTo("menu_raid_bossappearance");
    tap("panel_touch");
    wait(0.5f);
    EXPECT_EQ(scene(), "menu_raid_bossappearance") << "the first tap only hurries";
    picture("appearance");
    tap("panel_touch");
    waitForTop();
    EXPECT_EQ(text("txt_hp2"), "20000");
    picture("found");

    fight();
    wound(fighters(kEnemies).at(0), 8000);
    lose();
    waitForScene("menu_resultraidbosspoint");
    const unsigned left = tRaidData::Instance().myStages.at(0)->boss.hp;
    // The wound alone leaves 12000, and the party's own blows may take more. Over 6000 must
    // remain, or Mira's 6000 further down would finish the boss before the second fight.
    EXPECT_THAT(left, testing::AllOf(testing::Gt(6000), testing::Le(12000)));
    waitFor("panel_score_damage");
    wait(1);
    EXPECT_EQ(text("txt_hp2"), std::to_string(left));
    EXPECT_FALSE(sees("panel_score_destroy"));
    picture("lost");
    tapOnTo("menu_raid_top");
    waitForTop();
    EXPECT_EQ(text("txt_hp2"), std::to_string(left));

    tap("button_rescure");
    waitFor("panel_after_send");
    // The helpers' deeds are told on entering, so the raid is left and entered again.
    tap("button_back");
    tap("button_raid");
    waitFor("=Mira joined in: 10 pts");
    EXPECT_EQ(text("txt_point_total"), "30 pts in all");
    wait(0.3f);
    picture("rescued");
    tap("=OK");
    waitForTop();
    EXPECT_EQ(text("txt_hp2"), std::to_string(left - 6000));
    picture("helpers");

    // Counted before the winning fight, to be compared after the restart.
    const int gold = owned("itm0003"), buns = owned("itm0201");
    fight();
    // The second fight takes up the boss where the server has it, with both the first wound and
    // Mira's blow counted.
    EXPECT_EQ(fighters(kEnemies).at(0)->HitPoint(), left - 6000);
    EXPECT_EQ(fighters(kParty | CRoster::kWaiting).size(), 6) << "the party and its rescuers";
    fell(kEnemies);
    waitFor("panel_score_destroy");
    wait(0.9f);
    picture("won");
    EXPECT_THAT(tapOnTo("menu_raid_top"),
                testing::IsSupersetOf({"menu_resultbossreward", "menu_resultreward", "menu_friendbond"}));
    waitForTop();
    EXPECT_FALSE(sees("button_party_select"));
    EXPECT_EQ(text("txt_maxsize"), "120");
    picture("planets");

    tap("button_story");
    tap("button_skip");
    EXPECT_THAT(tapOnTo("menu_raid_top"), testing::Not(testing::Contains("menu_friendbond")))
        << "the bonds of the battle have been shown";

    // The game starts afresh, so the rewards are checked as they were kept and not merely as the
    // result screens showed them.
    restart();
    EXPECT_EQ(owned("itm0003"), gold + 1000);
    EXPECT_GE(owned("itm0201"), buns + 3) << "for 100 points";
    EXPECT_EQ(CRaidTrait::Now(tRaidData::Instance().battlePoint), 1);
}

// Only one boss is there at a time: a quest won while it waits leads back to the map without the
// scene of an appearance.
TEST_F(Raid, WaitingBossDoesNotAppearAgain) {
    giveBoss();
    enterRaid();
    tap("button_back");
    waitForScene("menu_home");
    winQuest("wrd010001", "stg01000101");
    EXPECT_THAT(tapOnTo("menu_map"), testing::Not(testing::Contains("menu_raid_bossappearance")));
}

TEST_F(Raid, ABannerLeadsThereToo) {
    enterHome();
    CGameTool::Scene::ToSceneForBanner("menu_raid_invoker");
    waitForTop();
}

TEST_F(Raid, HomeCountsTheTimeOfABossAndOnlyThat) {
    enterHome();
    EXPECT_FALSE(sees("button_raid/txt_time"));
    // The boss is given when home is already open, and the visit to the raid's top lets the game
    // learn of it.
    giveBoss();
    tap("button_raid");
    waitForTop();
    tap("button_back");
    waitFor("button_raid/txt_time");
    skip(kHour + 1);
    // Two frames must do: home takes the time away by itself, without being entered again.
    frames(2);
    EXPECT_FALSE(sees("button_raid/txt_time"));
}

TEST_F(Raid, PartySeesTheFieldAndMayLoseWithoutABlow) {
    giveBoss(20000, 20000, "rbs_pubu");
    enterRaid();
    // These are the steps of fight(), spelled out because the field's effects are looked at
    // between them.
    tap("button_party_select");
    tap("button_fieldeffect");
    waitFor("=Light feet: everybody moves faster");
    wait(0.3f);
    picture("field");
    EXPECT_EQ(count("panel_icon"), 3);
    tap("=OK");
    tap("button_battle");
    follow("battle_raid");
    waitForFight();
    lose();
    waitForScene("menu_resultraidbosspoint");
    wait(2);
    picture("unhurt");
    EXPECT_EQ(text("txt_hp2"), "20000");
    // Nobody touched the boss, so the result has no damage to show, unlike after the wound in the
    // first test.
    EXPECT_FALSE(sees("panel_score_damage"));
    tapOnTo("menu_raid_top");
}

TEST_F(Raid, ResultOfAGiantIsSkippedToItsTrueNumbers) {
    giveBoss(2'147'483'000, 2'147'483'647);
    enterRaid();
    EXPECT_EQ(text("txt_hp1"), "2147483647");
    fight();
    // 2147483000 - 1073000000 leaves 1074483000, which is 50.03 percent of the whole. The
    // tolerance of 0.1 below is about two million hit points and leaves room for the party's own
    // blows.
    wound(fighters(kEnemies).at(0), 1'073'000'000);
    lose();
    waitForScene("menu_resultraidbosspoint");
    // The count begins at the old hit points, and the tap must bring the final ones at once.
    // Floats of this size lie 128 apart, so a number that passed through one would miss the exact
    // text.
    EXPECT_EQ(text("txt_hp2"), "2147483000");
    tap("panel_touch_skip");
    frames(3);
    EXPECT_EQ(text("txt_hp2"), std::to_string(tRaidData::Instance().myStages.at(0)->boss.hp));
    EXPECT_NEAR(static_cast<LoadingBar*>(find("bar_hp"))->getPercent(), 50, 0.1);
    EXPECT_EQ(tRaidData::Instance().battleResult.scodValue, 50);
    tap("panel_touch_skip");
    tap("panel_window_area");
    waitForTop();
}

TEST_F(Raid, PlayerRescuesForAFlareAndIsThanked) {
    setItem("itm0020", 1);
    enterRaid();
    tap("button_sos");
    waitForScene("menu_raidrescuerequest");
    EXPECT_EQ(count("panel_touch"), 3);

    skip(kHour / 2 + 60);  // Ada's boss has half an hour
    answerCallOf("Ada");
    EXPECT_THAT(text("txt_main"), HasSubstr("Too late"));
    tap("=OK");
    waitFor("panel_1=Ada/=Gone");
    // The only flare is still there, since the call that came too late did not use it up. After
    // Mira's the count is zero, and Bo's call brings a message instead of the question.
    answerCallOf("Mira");
    EXPECT_THAT(text("txt_main"), HasSubstr("Mira"));
    tap("=OK");
    waitFor("panel_1=Mira/=Helped");
    EXPECT_EQ(text("panel_ticket/txt_kake_nun"), "x0");
    wait(0.3f);
    picture("calls");
    tap("panel_1=Bo/panel_touch");
    waitForScene("messagebox");
    tap("=OK");

    const int gold = owned("itm0003");
    tap("button_back");
    waitForTop();
    tap("button_back");
    // The thanks are given on entering the raid, so the player goes home and comes back.
    tap("button_raid");
    waitForScene("menu_raidrescuerewardconfirm");
    waitFor("=x500");
    wait(0.3f);
    picture("thanks");
    tap("=OK");
    waitForTop();
    EXPECT_EQ(owned("itm0003"), gold + 500);
}

TEST_F(Raid, CallStaysOpenUnlessTheServerSaysWhatBecameOfIt) {
    enterRaid();
    tap("button_sos");
    // The game has no words for this answer, so the text stays empty. That Mira's call can be
    // tapped a second time shows that it was left open; only the 3 closes it as defeated.
    server.reply("raidevent/rescueapproval", R"({"rdra": {"ars": 9}})");
    answerCallOf("Mira");
    EXPECT_EQ(text("txt_main"), "");
    tap("=OK");
    server.reply("raidevent/rescueapproval", R"({"rdra": {"ars": 3}})");
    answerCallOf("Mira");
    tap("=OK");
    waitFor("panel_1=Mira/=" + std::string(tStringParam::Value("Raid.Rescue.Request.Status.Defeated")));
    // Holding the picture opens the profile, where a tap on the panel would ask about the rescue.
    hold("panel_1=Bo/img_icon_2");
    waitForScene("profile_detail");
    wait(0.5f);
    back();
    waitFor("panel_1=Bo/panel_touch");
}

TEST_F(Raid, RescueAfterTheEventLeadsHomeAndOneBeforeIsStillThanked) {
    enterRaid();
    tap("button_sos");
    waitForScene("menu_raidrescuerequest");
    wait(0.5f);
    EXPECT_FALSE(sees("button_sos")) << "the top shines through";
    answerCallOf("Mira");
    tap("=OK");
    waitFor("panel_1=Mira/=Helped");
    skip(10 * kDay);
    change(R"({"status": {"li": "$now"}})");  // or home would begin with the day's bonus
    // The list was opened while the raid ran, so Bo's call can still be tapped. The answer finds
    // the raid over, and the next tap on the raid's button is made at home.
    answerCallOf("Bo");
    tap("=OK");
    EXPECT_EQ(owned("itm0020"), 1);
    tap("button_raid");
    waitForScene("menu_raidrescuerewardconfirm");
    waitFor("=x500");
    tap("=OK");
    waitFor("panel_after");
    waitForTop();
    EXPECT_FALSE(sees("button_sos"));
}

TEST_F(Raid, NoDrinkIsSpentOnARaidThatHasJustEnded) {
    // A minute is left, so skipping 61 seconds steps just past the end and skipping them back
    // allows a second try.
    skip(CGameTool::MenuData::EventLimitSec("evt_raid", CGameTool::NowTime()) - 60);
    change(R"({"status": {"li": "$now"}})");
    giveBoss();
    setSP(0);
    setItem("itm0021", 1);
    enterRaid();
    skip(61);
    // With no SP and one drink in hand this tap would offer the drink, but the end of the raid
    // goes first.
    tap("button_party_select");
    wait(0.5f);
    EXPECT_THAT(text("txt_main"), HasSubstr("This event is over."));
    tap("=OK");
    waitForScene("menu_home");

    skip(-61);
    tap("button_raid");
    waitForTop();
    tap("button_party_select");
    waitForScene("menu_shopspconfirm");
    // Now the offer was opened in time and the raid ends while it waits for an answer. Yes must
    // not use up the drink.
    skip(61);
    tap("=Yes");
    tap("=OK");
    waitFor("panel_after");
    EXPECT_EQ(owned("itm0021"), 1);
}

TEST_F(Raid, AFightThatOutlastsTheRaidPromisesNoPoints) {
    giveBoss();
    enterRaid();
    fight();
    // The raid ends in the middle of the fight. The boss is wounded as in the first test, yet no
    // panel of damage may come, and the long wait would catch one that comes late.
    skip(10 * kDay);
    wound(fighters(kEnemies).at(0), 8000);
    lose();
    waitForScene("menu_resultraidbosspoint");
    wait(3);
    EXPECT_EQ(text("txt_hp2"), std::to_string(tRaidData::Instance().myStages.at(0)->boss.hp));
    EXPECT_FALSE(sees("panel_score_damage"));
}

TEST_F(Raid, AnAnnouncedRaidSaysWhenItBeginsAndDoes) {
    skip(-7 * kDay);
    change(R"({"rdhm": {"eve": "evt_raid"}, "status": {"li": "$now"}})");
    enterRaid();
    picture("announced");
    EXPECT_FALSE(sees("panel_after"));
    EXPECT_THAT(text("txt_ato"), HasSubstr("Begins"));

    // The top stays open while the raid begins and has to change by itself.
    skip(7 * kDay);
    waitFor("panel_worldselect");
    EXPECT_THAT(text("txt_ato"), HasSubstr("days left"));
}

TEST_F(Raid, WithoutSPADrinkIsOfferedOrTheShop) {
    giveBoss();
    setSP(0);
    setItem("itm0021", 0);
    enterRaid();
    tap("button_party_select");
    waitForScene("menu_callvariety_dialog");
    wait(0.3f);
    picture("no_drink");
    tap("=To the shop");
    waitForScene("menu_shopvariety");
    wait(0.5f);
    picture("shop");
    EXPECT_FALSE(sees("button_party_select"));
    back();
    waitForTop();

    // With both drinks in hand only the first is used up, and the SP it gives open the choice of a
    // party.
    setItem("itm0021", 1);
    setItem("itm0022", 1);
    tap("button_party_select");
    tap("=Yes");
    waitForTop();
    EXPECT_EQ(std::pair(owned("itm0021"), owned("itm0022")), std::pair(0, 1));
    tap("button_party_select");
    waitForScene("menu_raid_partyselect");

    // The screen was opened with SP to spend, so the refusal comes only when the battle is to
    // start, and it leads back to the top.
    setSP(0);  // as another device may have spent it
    tap("button_battle");
    waitFor("=You are out of SP.");
    tap("=OK");
    waitForTop();
}

TEST_F(Raid, StartThatFailsIsTriedAgainAndCostsOneSP) {
    giveBoss();
    setSP(2);
    enterRaid();
    tap("button_party_select");
    // The first start fails and the second succeeds. From 2 SP one must remain; a charge for both
    // tries would leave none.
    server.breakDown("queststart/start");
    tap("button_battle");
    waitFor("=Retry");
    server.mend("queststart/start");
    tap("=Retry");
    waitForScene("battle_raid");
    EXPECT_EQ(CRaidTrait::Now(tRaidData::Instance().battlePoint), 1);
}

TEST_F(Raid, BossWandersOffAndThatIsToldOnce) {
    // The dialog takes the words of its button from the string table, and the tap below finds it
    // only by the changed entry.
    const_cast<tStringParam*>(tStringParam::Find("gCommonText_OK"))->value = "Good riddance";
    giveBoss();
    // 90 seconds off the hour leave 58:30, so entering the raid may take up to half a minute
    // before the text stops beginning with 58.
    skip(90);
    enterRaid();
    EXPECT_THAT(text("txt_remain"), testing::StartsWith("58:"));
    skip(kHour + 1);
    tap("button_rescure");  // as the button for the fight does
    waitForScene("menu_raid_bossdisappearance");
    // The farewell tells the rounded size, 150 for 149, whereas the ranking shows it exactly.
    EXPECT_THAT(text("txt_main"), HasSubstr("150 m"));
    tap("=Good riddance");
    waitFor("scroll_star");
    tap("button_back");
    tap("button_raid");
    // A second farewell would keep the top from coming to rest, as nothing here taps it away.
    waitForTop();
    EXPECT_FALSE(sees("button_party_select"));
}

TEST_F(Raid, BossThatLeavesWhileThePartyIsChosenCostsNoSP) {
    giveBoss();
    setSP(5);
    enterRaid();
    tap("button_party_select");
    waitForScene("menu_raid_partyselect");
    // The party's screen was opened while the boss was there, and it leaves before the battle is
    // asked for. All 5 SP must remain.
    skip(kHour + 1);
    tap("button_battle");
    waitForScene("menu_raid_timeout_dialog");
    tapOnTo("menu_raid_bossdisappearance");
    tap("=OK");
    waitForTop();
    EXPECT_EQ(tRaidData::Instance().battlePoint.raidPoint, 5);
}

TEST_F(Raid, FriendsMayStrikeTheLastBlowAndItCountsInBothRankings) {
    giveBoss(3000);
    enterRaid();
    tap("button_rescure");
    tap("button_party_select");
    waitForScene("menu_raid_partyselect");
    wait(0.5f);
    // The news of the helpers comes on the way back from the choice of a party, too. The 55 for
    // the last blow are part of the 65 that the ranking repeats below.
    back();
    waitFor("=Bo struck the last blow: 55 pts");
    EXPECT_EQ(text("txt_rescue_total"), "Helpers: 2");
    EXPECT_EQ(text("txt_point_total"), "65 pts in all") << "as the ranking counts";
    tapOnTo("menu_raid_top");
    waitForTop();
    EXPECT_FALSE(sees("button_party_select"));

    tap("=Ranking");
    tap("button_myranking");
    waitFor("panel_1=Captain");
    EXPECT_THAT(text("panel_1=Captain/txt_score_num"), testing::StartsWith("65"));
    EXPECT_TRUE(sees("panel_1=Captain/panel_ranking_num"));
    wait(0.3f);
    picture("ranking");
    tap("button_sort_2");
    waitFor("panel_1=Captain/=149 m");
    back();
    waitForTop();
    tap("=Rewards");
    waitForScene("raid_reward_list");
    tap("button_sort_1");
    wait(0.3f);
    picture("rewards");
    back();
    waitForTop();
}

TEST_F(Raid, PlanetsLeadToTheirMapsOnceReached) {
    enterRaid();
    EXPECT_EQ(text("panel_1=Pubulord/txt_1"), "Opens after planet 2");
    tap("wrd010002");
    waitForScene("menu_map");
    wait(1);
    EXPECT_TRUE(sees("button_shop")) << "the bars are back";
}

TEST_F(OnlineTest, RaidIsExplainedAtTheFirstVisit) {
    enterHome();
    tap("button_raid");
    waitUntil("the help", [] { return CTutorialWidget::sInstanceCounter == 1; });
    // Each tap turns one page, and the help is still there before the third. After it the buttons
    // beneath can be reached, and the second visit goes straight to them.
    for (int page = 0; page < 3; ++page) {
        wait(1.5f);
        EXPECT_EQ(CTutorialWidget::sInstanceCounter, 1) << page;
        tapAt({320, 568});
    }
    tap("button_back");
    tap("button_raid");
    tap("button_sos");
    waitForScene("menu_raidrescuerequest");
}

TEST_F(Raid, StoryIsToldAndLeadsBack) {
    enterRaid();
    tap("button_story");
    tap("button_skip");
    tapOnTo("menu_raid_top");
    waitForTop();
    EXPECT_TRUE(sees("img_board_clear"));
    EXPECT_EQ(owned("itm0020"), 4);
}

TEST_F(GameTest, TheRaidsButtonTellsWhatIsMostUrgent) {
    using enum CRaidTrait::eButtonStatus;
    // The cases fix an order. Without an event nothing else counts, and an event that is over
    // outweighs a boss. While it runs, a boss goes before a call for rescue, and a call before a
    // reward.
    const std::pair<tRaidStartUpData, CRaidTrait::eButtonStatus> kCases[] = {
        {{.isPop = true}, kNoRaid},
        {{.eventId = "evt_raid"}, kIdle},
        {{.eventId = "evt_soon"}, kIdle},
        {{.eventId = "evt_raid", .isPop = true, .isRescue = true, .isRescueList = true}, kDiscovery},
        {{.eventId = "evt_raid", .isRescue = true, .isRescueList = true}, kRequest},
        {{.eventId = "evt_raid", .isRescueList = true}, kReward},
        {{.eventId = "evt_over", .isPop = true}, kEnd},
    };
    for (auto& one : kCases)
        EXPECT_EQ(CRaidTrait::ToButtonStatus(one.first, kBegin), one.second) << &one - kCases;
}

}  // namespace
