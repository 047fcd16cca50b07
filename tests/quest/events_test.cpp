// Each kind of event, by real taps and over a real connection.
#include "game/app/base/text/text_format.h"
#include "game/data/master/event/campaign_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/ranking.h"
#include "game/data/user/status.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/tutorial/tutorial_widget.h"
#include "game/quest/event/league.h"
#include "tests/quest/event_test.h"
#include "tests/support/master_data.h"

namespace {

// Plays the event screens from the list to the results, using taps, a movable clock and changes to
// the player on the server. A test usually prepares master data or player, enters by toEvent() or
// show(), fights with fight() and reads the dialogs with readResults(). Many tests then skip time
// while a screen is open and expect it to follow. Changes to the master data are written into the
// loaded records through const_cast, before the screen that reads them is opened.
struct PlayedEvent : EventTest {
    // The last argument names the side that loses, so by default the player wins. The start button
    // and the battle scene differ for challenges.
    void fight(const std::string& entry, const char* start = "button_2", const std::string& battle = "battle",
               unsigned losers = CRoster::kEnemySide) {
        tap("panel_1=" + entry + "/button_quest");
        tap(std::string("menu_questsolomultiselect/") + start);
        tap("menu_deckselect/button");
        waitForScene(battle);
        decide(losers, battle);
    }
    // Towards the fight, when the event has ended meanwhile.
    void goOnTooLate(const std::string& button) {
        // Expects the notice in place of whatever the button normally opens, and the home after it
        // is confirmed.
        tap(button);
        wait(0.5f);
        picture("over");
        EXPECT_THAT(text("txt_main"), testing::HasSubstr("This event is over."));
        tap("=OK");
        waitForScene("menu_home");
    }
    // Answers how many pages it had.
    int readHelp() {
        int pages = 0;
        // Stops after five pages, so that a help that doesn't close ends as a wrong count and not
        // as an endless loop.
        for (wait(0.5f); CTutorialWidget::sInstanceCounter > 0 && pages < 5; wait(1)) {
            picture("help" + std::to_string(++pages));
            tapAt({320, 568});
        }
        return pages;
    }
};

TEST_F(PlayedEvent, AVictoryUnlocksTheStoryOfASimpleEvent) {
    toEvent("wrd020001");
    waitFor("panel_1[0]/txt_lock");
    wait(0.5f);
    picture("stages");
    EXPECT_EQ(text("panel_1[0]/txt_story_num"), "The last bun");
    EXPECT_TRUE(sees("panel_1=Bun storm/img_board_new"));
    fight("Bun storm");
    // A simple event has no points or rewards of its own, so no dialog has anything to say.
    EXPECT_EQ(readResults("menu_simpleevent_stageselect"), Texts{});
    EXPECT_TRUE(sees("panel_1=Bun storm/img_board_clear"));
    EXPECT_FALSE(sees("panel_lock"));
    tap("button_story");
    waitForScene("story");
    wait(1);
    // Who has begun it may read it to its end.
    skip(CGameTool::MenuData::EventLimitSec(tWorldParam::Find("wrd020001")->eventId, CGameTool::NowTime()) +
         5 * 60);
    // The event has ended while the story was running, so the way out is the event list and no
    // longer the choice of stages.
    tap("button_skip");
    waitForScene("menu_quest_top");
}

TEST_F(PlayedEvent, TheListFollowsTheClock) {
    change(R"({"status": {"st": 2, "stu": "$now"}})");
    const_cast<tCampaignParam*>(tCampaignParam::Find("cmp_half"))->targetArea = "wrd020001";
    // The campaign lowers the price from 5 to 3 and ends within the hour that is skipped below.
    const_cast<tEventParam*>(tEventParam::Find("evt_campaign"))->endTime = "2026/01/15 12:30:00";
    toEvent("wrd020001");
    waitFor("panel_1=Bun storm/txt_consumer_num_2=3");
    skip(kHour);
    frames(3);
    EXPECT_TRUE(sees("panel_1=Bun storm/txt_consumer_num_1"));
    EXPECT_FALSE(sees("img_no_quest"));
    tap("panel_1=Bun storm/button_quest");
    waitFor("menu_questsolomultiselect/txt_stm_num=5");  // the campaign is over
    wait(0.5f);
    back();
    waitForScene("menu_simpleevent_stageselect");

    // The screen stays open over the end of the event and has to change by itself within a few
    // frames.
    skip(10 * kDay);
    frames(3);
    EXPECT_EQ(text("txt_ato"), "This event is over.");
    EXPECT_TRUE(sees("img_no_quest"));
    EXPECT_FALSE(sees("panel_1/button_quest"));
}

TEST_F(PlayedEvent, ACampaignThatEndsOnTheWayRaisesTheCostThere) {
    const_cast<tCampaignParam*>(tCampaignParam::Find("cmp_half"))->targetArea = "wrd020001";
    const_cast<tEventParam*>(tEventParam::Find("evt_campaign"))->endTime = "2026/01/15 12:30:00";
    toEvent("wrd020001");
    tap("panel_1=Bun storm/button_quest");
    waitFor("menu_questsolomultiselect/txt_stm_num=3");
    EXPECT_TRUE(sees("menu_questsolomultiselect/img_pop_start"));
    tap("menu_questsolomultiselect/button_2");
    waitFor("menu_deckselect/txt_stm_num=3");
    wait(0.5f);
    skip(kHour);
    // Sets the stamina after the skip, so that the hour can't refill it. 3 would have been enough
    // at the campaign's price but not for the 5 that are due now, which is why the tap below leads
    // to the shop.
    change(R"({"status": {"st": 3, "stu": "$now"}})");
    waitFor("menu_deckselect/txt_stm_num=5");
    tap("menu_deckselect/button");
    waitForScene("menu_shopstaminaconfirm");
    wait(0.5f);
    picture("offer");
    tap("menu_shopstaminaconfirm/button_2");
    waitForScene("menu_deckselect");
    wait(0.5f);
    picture("back");
    back();
    // The details were opened at 3, so they too have to take up the new price on the way back, and
    // lose the campaign's mark.
    waitFor("menu_questsolomultiselect/txt_stm_num=5");
    EXPECT_FALSE(sees("menu_questsolomultiselect/img_pop_start"));
    wait(0.5f);
    picture("details");
}

TEST_F(PlayedEvent, OneThatClosesWhileThePartyIsChosenLeadsHome) {
    toEvent("wrd020001");
    tap("panel_1=Bun storm/button_quest");
    tap("menu_questsolomultiselect/button_2");
    waitFor("menu_deckselect/button");
    wait(0.5f);
    // The end falls between choosing the stage and starting the battle, so the start itself has to
    // check the time again.
    skip(10 * kDay);
    goOnTooLate("menu_deckselect/button");
}

TEST_F(PlayedEvent, NobodyIsSoldStaminaForOneThatHasClosed) {
    toEvent("wrd020001");
    tap("panel_1=Bun storm/button_quest");
    waitFor("menu_questsolomultiselect/button_2");
    wait(0.5f);
    skip(10 * kDay);
    // 2 stamina are too few for this stage, so the tap could also lead to the shop. The notice
    // about the end has to win.
    change(R"({"status": {"st": 2, "stu": "$now"}})");
    goOnTooLate("menu_questsolomultiselect/button_2");
}

TEST_F(PlayedEvent, AnAnnouncedOneSaysWhenItBeginsAndOpensThen) {
    enterHome();
    CGameTool::Scene::DirectWorldSceneChange("wrd020011");  // as a banner does
    waitForScene("menu_simpleevent_stageselect");
    wait(1);
    EXPECT_THAT(text("txt_ato"), testing::StartsWith("Begins 01/17/2026"));
    EXPECT_TRUE(sees("img_no_quest"));
    picture("announced");
    // From January 15 to the 17th, the day named on the screen, which is not opened anew.
    skip(2 * kDay);
    frames(3);
    EXPECT_FALSE(sees("img_no_quest"));
    EXPECT_TRUE(sees("panel_1=The first lantern"));
}

TEST_F(PlayedEvent, ATicketOpensItsAreaForAWhile) {
    // Also one that isn't bound to an event.
    const_cast<tWorldParam*>(tWorldParam::Find("wrd020005"))->eventId = nullptr;
    toEvent("wrd020005");
    // Declining leaves the player in the list, and the server must not have been asked to open
    // anything.
    tap("menu_event_unlockdialog/button_2");
    waitForScene("menu_quest_top");
    EXPECT_EQ(server.timesAsked("openmap"), 0);
    tap("panel_1=Tickets/img_banner");
    wait(0.5f);
    picture("question");
    tap("menu_event_unlockdialog/button_1");
    waitForScene("menu_simpleevent_stageselect");
    EXPECT_TRUE(sees("txt_ato"));
    EXPECT_EQ(owned("itm0031"), 0);
    // The question must not remain below the stages, or going back would lead to it.
    EXPECT_FALSE(CSceneManager::SearchScene("menu_event_unlockdialog"));
    fight("First class");
    readResults("menu_simpleevent_stageselect");
    // The battle hasn't used up the opened area; it is time that closes it, as the next lines
    // show.
    EXPECT_TRUE(sees("panel_1/button_quest"));
    skip(kHour);
    waitFor("img_no_quest");
    back();
    waitFor("button_sort_2");
}

TEST_F(PlayedEvent, ATicketsAreaClosesWithItsEvent) {
    // The event ends before the ticket's time would, and both the question and the countdown have
    // to give the 4 minutes that remain.
    const_cast<tEventParam*>(tEventParam::Find("evt_ticket"))->endTime = "2026/01/15 12:04:00";
    toEvent("wrd020005");
    wait(0.5f);
    picture("question");
    EXPECT_TRUE(sees("=Use a Comet Ticket\nto open this area\nfor 4 minutes?"));
    tap("menu_event_unlockdialog/button_1");
    waitForScene("menu_simpleevent_stageselect");
    wait(0.5f);
    EXPECT_EQ(text("txt_ato"), "4 mins left");
    // One minute past the end, with the stages still open.
    skip(5 * 60);
    waitFor("img_no_quest");
    back();
    waitForScene("menu_quest_top");
    wait(0.5f);
    picture("over");
    EXPECT_EQ(count("txt_ato=This event is over."), 2u) << "as that of another one";
}

TEST_F(PlayedEvent, NoTicketIsAskedForWhereNobodyMayEnter) {
    const std::pair<const char*, void (*)()> kReasons[] = {
        {"announced",
         [] {
             const_cast<tEventParam*>(tEventParam::Find("evt_ticket"))->startTime = "2026/01/17 05:00:00";
         }},
        {"rank",
         [] {
             auto* world = const_cast<tWorldParam*>(tWorldParam::Find("wrd020005"));
             world->userCondition = 2;
             world->userConditionValue = "99";
         }},
    };
    for (auto [reason, apply] : kReasons) {
        // The reason is put into the loaded records before the list is entered.
        apply();
        toEvent("wrd020005");
        wait(0.5f);
        picture(reason);
        // The banner has been tapped, and the list must still be the top scene with no question
        // above it.
        EXPECT_EQ(scene(), "menu_quest_top") << reason;
        restart();
    }
}

TEST_F(PlayedEvent, ARefusedTicketLeadsBackToItsQuestion) {
    toEvent("wrd020005");
    waitFor("menu_event_unlockdialog/button_1");
    // The ticket vanishes while the question is open, so the answer that follows is refused. The
    // question has to be there again afterwards and can still be declined.
    setItem("itm0031", 0);
    tap("menu_event_unlockdialog/button_1");
    giveUp();
    tap("menu_event_unlockdialog/button_2");
    waitForScene("menu_quest_top");
}

TEST_F(PlayedEvent, PointsBringRewardsAndABetterPlace) {
    int gems = owned("itm0001");
    // 10 points short of the goal at 1000, so that a single victory reaches it.
    change(R"({"notes": {"rankings": {"rnk_boss": {"total": 990}}}})");
    toEvent("wrd020002");
    waitFor("txt_get_num=990");
    wait(0.5f);
    picture("stages");
    EXPECT_EQ(text("txt_rank_all_num"), "11");

    fight("Atchoo!");  // 30 points, and 1.5 and 1.25 times as many for two of the party
    // The shares are added, not multiplied: 30 + 45 + 37.5 = 112.5, cut to 112. With the 990 from
    // before that makes 1102, which passes 1000 and moves the player from place 11 to 10.
    EXPECT_EQ(readResults("menu_rankingevent_stageselect"),
              (Texts{"You have earned 112 pts!", "1000 pts reached!"}));
    EXPECT_GT(owned("itm0001"), gems);
    EXPECT_EQ(text("txt_get_num"), "1102");
    EXPECT_EQ(text("txt_rank_all_num"), "10");

    tap("button_1");
    waitFor("panel_1=1000 pts/img_bord_get");
    EXPECT_FALSE(sees("panel_1=10000 pts/img_bord_get"));
    EXPECT_FALSE(sees("img_icon_crown"));
    wait(0.5f);
    picture("goals");
    tap("button_sort_1");
    EXPECT_TRUE(sees("panel_1=Places 2 - 10/img_rankingnow"));
    // The player is in one row of places only, here the one from 2 to 10.
    EXPECT_EQ(count("img_rankingnow"), 1u);
    picture("places");
    back();

    tap("menu_rankingevent_stageselect/button_2");
    waitFor("panel_1[0]/img_icon_crown");
    // Rows count from 0 and places from 1.
    EXPECT_EQ(text("panel_1[3]/txt_ranking_num"), "4");
    wait(0.5f);
    picture("ranking");
    tap("panel_1[1]/txt_name_1");
    waitForScene("profile_detail");
    tap("profile_detail/button_back");
    tap("menu_eventranking/panel_1[1]/img_icon_1");
    waitForScene("menu_charadetail_custom");
}

TEST_F(PlayedEvent, TheResultNamesTheRatesOfBonusAliens) {
    tBossEventQuest& result = tQuestGameData::Instance().bossEvent;
    // The result is written straight into the quest data, so the dialog can be shown without a
    // battle.
    result.added = 300;
    show("menu_resultbosspoint");
    EXPECT_EQ(text("txt_main"), "You have earned 300 pts!");
    picture("plain");
    tap("button_1");
    waitForScene("glmenu");

    // The rates are percentages: 200 is shown as 2, 150 as 1.5 and 105 as 1.05, without zeros at
    // the end.
    result.bonusCharas = {{"cha0020", 200}, {"cha0046", 150}, {"cha0001", 105}};
    show("menu_resultbosspoint");
    EXPECT_EQ(text("panel_txt_1/txt_num"), "+2 x");
    EXPECT_EQ(text("panel_txt_2/txt_num"), "+1.5 x");
    EXPECT_EQ(text("panel_txt_3/txt_num"), "+1.05 x");
}

TEST_F(PlayedEvent, AScoreHasItsPlaceAndEqualOnesShareIt) {
    // Gives the player a score, opens the event and answers the place shown there. The score takes
    // a long long because the last case, 2147483648, no longer fits a signed 32-bit number.
    auto placeFor = [this](long long score) {
        change(R"({"notes": {"rankings": {"rnk_boss": {"total": )" + std::to_string(score) + "}}}}");
        show("menu_rankingevent_stageselect", "wrd020002");
        EXPECT_EQ(text("txt_get_num"), std::to_string(score));
        std::string place = text("txt_rank_all_num");
        back();
        skip(2 * 60);  // the places are old by then
        return place;
    };
    show("menu_rankingevent_stageselect", "wrd020002");
    tap("button_2");
    waitFor("panel_1[2]/txt_score_num");
    // Taken from the screen, so that the cases fit whatever scores the other players have.
    const int second = std::stoi(text("panel_1[1]/txt_score_num"));
    const int third = std::stoi(text("panel_1[2]/txt_score_num"));
    // Leaves room for second - 1 to lie above the third score and still below the second.
    ASSERT_GT(second, third + 1);
    skip(2 * 60);

    // A place is one more than the number of better scores. The third score itself shares place 3,
    // second - 1 has two above it and is also 3, and the second score shares place 2. 99 is below
    // the start of the ranking and has no place.
    const std::pair<long long, const char*> cases[] = {
        {99, "------------"}, {third, "3"},      {second - 1, "3"},
        {second, "2"},        {2147483647, "1"}, {2147483648, "1"},
    };
    for (auto [score, place] : cases) EXPECT_EQ(placeFor(score), place) << score;
}

TEST_F(PlayedEvent, RewardsAreMarkedFromTheirFirstPlaceOrPointToTheLast) {
    const struct {
        // Each pair of cases sits on both sides of a border: 999 and 1000 points have reached 1
        // and 2 goals, places 101 and 100 lie outside and inside the last row, places 11 and 10
        // are in neighbouring rows. Place 0 stands for being outside the ranking.
        unsigned score, place;
        size_t goals;      // at 100, 1000 and 10000 points; the ranking begins at 100
        std::string held;  // the row of the total ranking
    } cases[] = {
        {99, 0, 0, ""},
        {100, 101, 1, ""},
        {999, 100, 1, "Places 11"},
        {1000, 11, 2, "Places 11"},
        {9999, 10, 2, "Places 2"},
        {2147483647, 2, 3, "Places 2"},
        {2147483648, 1, 3, "Place 1"},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(test.score);
        reply(FormatText(R"({"urk": {"id": "rnk_boss", "te": 1, "ti": %d, "ts": "%u", "tr": "%u"}})",
                         test.place > 0, test.score, test.place));
        show("event_reward_list", "rnk_boss");
        EXPECT_EQ(count("img_bord_get"), test.goals);
        tap("button_sort_1");
        // Place 0 shows the notice instead of the rows, while place 101 shows the rows but marks
        // none of them.
        EXPECT_EQ(sees("img_no_quest"), test.place == 0);
        if (test.place == 0) picture("outside");
        Node* mark = find("img_rankingnow");
        EXPECT_EQ(count("img_rankingnow"), test.held.empty() ? 0u : 1u);
        if (mark) {
            // The tag of the marked panel is its row, which leads to the text beside the mark.
            EXPECT_THAT(text("panel_1[" + std::to_string(mark->getParent()->getTag()) + "]/txt_achieve"),
                        testing::StartsWith(test.held));
        }
        back();
        wait(0.2f);
    }
    // Place 10 would be in the row from 2 to 10, but with te at 0 no row may be marked.
    reply(R"({"urk": {"id": "rnk_boss", "te": 0, "ti": 1, "ts": "9999", "tr": "10"}})");
    show("event_reward_list", "rnk_boss");
    tap("button_sort_1");
    EXPECT_EQ(count("img_rankingnow"), 0u) << "not counted yet";
}

TEST_F(PlayedEvent, ARankingIsAskedForOnceWhileItIsGood) {
    show("menu_rankingevent_stageselect", "wrd020002");
    tap("button_2");
    wait(0.5f);
    for (auto* tab : {"button_myranking", "button_top10", "button_myranking"}) {
        tap(tab);
        wait(0.5f);
    }
    // Four views, counting the one on opening, but only two different lists, so two requests.
    EXPECT_EQ(server.timesAsked("bossevent/ranking"), 2);
    EXPECT_TRUE(sees("panel_1=Captain/img_window_1"));
    picture("around");

    skip(kDay);  // on which the player has no points yet
    EXPECT_EQ(request(84), 0);
    tap("button_sort_2");
    waitFor("txt_no_quest");
    EXPECT_THAT(text("txt_no_quest"), testing::HasSubstr("Earn 10 pts"));
    EXPECT_FALSE(sees("txt_name_1"));
    picture("nobody");

    // The time in this reply lies far in the past, so the list is out of date as soon as it
    // arrives. The screen must show its notice and not ask again and again.
    server.reply("bossevent/ranking", R"({"rkg": {"id": "rnk_boss", "ty": 0, "ki": 1, "ts": "1", "en": 0}})");
    tap("button_sort_1");
    waitFor("txt_no_quest=Calculating results...");
    wait(0.5f);
    EXPECT_EQ(scene(), "menu_eventranking") << "a list that arrives expired is not asked for again";
}

TEST_F(PlayedEvent, PlacesArePaidOnceWhenTheyAreFinal) {
    auto paid = [this](const std::string& subject) {
        int presents = 0;
        for (Json present : onServer()["ppbl"]["li"]) presents += present["su"].Text().starts_with(subject);
        return presents;
    };
    skip(kDay);
    // The second login must not pay the same places again.
    for (int i = 0; i < 2; ++i) logIn();
    int ofTheDay = paid("The Big Sneeze");
    EXPECT_EQ(ofTheDay, 1);
    skip(10 * kDay);
    for (int i = 0; i < 2; ++i) logIn();
    // Compared with the earlier count, because the presents of the day are still in the box.
    EXPECT_EQ(paid("The Big Sneeze"), ofTheDay + 2) << "gems and an alien for places 11 to 100";
    show("menu_rankingevent_stageselect", "wrd020002");
    EXPECT_EQ(text("txt_rank_all_num"), "12") << "the place is still shown";
    tap("button_2");
    waitFor("txt_name_1");
    // The ranking of the day is empty, although the total one is still shown.
    tap("button_sort_2");
    waitFor("txt_no_quest");
}

TEST_F(PlayedEvent, AChallengeLeadsToItsNextStepAndThatIntoALeague) {
    // One victory short of the fifth, which is where the next step begins.
    change(R"({"status": {"wct": "4"}})");
    int gold = owned("itm0003");
    toEvent("wrd020006");
    waitFor("txt_ranking=Third pebble");
    EXPECT_EQ(readHelp(), 2);
    EXPECT_THAT(text("txt_battle_grade"), testing::StartsWith("Boulder League! Wins to go: 1"));
    picture("step");
    fight("Third pebble", "button_1", "battle_challenge");
    EXPECT_EQ(readResults("menu_challengeevent_stageselect"),
              (Texts{"Wins so far: 5", "Fifth pebble reached!"}));
    EXPECT_GT(owned("itm0003"), gold + 2000);
    EXPECT_EQ(text("txt_difficulty"), "Fifth pebble");
    // Pages that have been read don't come by themselves again, so only the new one appears. The
    // question button below brings all three.
    EXPECT_EQ(readHelp(), 1) << "the page about leagues";
    EXPECT_FALSE(sees("img_battle_grade"));
    tap("button_question");
    EXPECT_EQ(readHelp(), 3);

    tap("button_1");
    waitFor("panel_1[0]=Tenth pebble");
    EXPECT_EQ(count("txt_pvp_win"), 3u);
    // The steps at 3 and 5 wins are reached, the one at 10 is not.
    EXPECT_EQ(count("img_bord_get"), 2u);
    wait(0.5f);
    picture("rewards");

    change(R"({"notes": {"colosseum": {"season": 1}}})");  // which is over
    logIn();
    EXPECT_EQ(tUserStatus::Instance().colosseumEventId, "evc01003");
}

TEST_F(PlayedEvent, ALostChallengeCostsNoWins) {
    toEvent("wrd020006");
    waitFor("txt_win_num=3");
    readHelp();
    // The player's side loses this time; no dialog appears and the wins stay at 3.
    fight("Third pebble", "button_1", "battle_challenge", CRoster::kPlayerSide);
    EXPECT_EQ(readResults("menu_challengeevent_stageselect"), Texts{});
    EXPECT_EQ(text("txt_win_num"), "3");
}

TEST_F(PlayedEvent, AChallengeCostsWhatItsListSaysDuringACampaignToo) {
    // The same campaign takes the simple event from 5 to 3. Here both the list and the details
    // must stay at 5.
    const_cast<tCampaignParam*>(tCampaignParam::Find("cmp_half"))->targetArea = "wrd020006";
    show("menu_challengeevent_stageselect", "wrd020006");
    readHelp();
    EXPECT_EQ(text("txt_consumer_num_1"), "5");
    tap("panel_1=Third pebble/button_quest");
    waitFor("menu_questsolomultiselect/txt_stm_num=5");
}

TEST_F(PlayedEvent, TheLastStepHasNoMatchAndAnotherChallengeBeginsAnew) {
    change(R"({"status": {"wct": "10"}})");
    show("menu_challengeevent_stageselect", "wrd020006");
    EXPECT_TRUE(sees("img_no_quest"));
    back();
    // The 10 wins now belong to another event, so this one starts at its first step, while the
    // stored number stays as it is.
    change(R"({"status": {"evi": "evt_other"}})");
    show("menu_challengeevent_stageselect", "wrd020006");
    EXPECT_EQ(text("txt_difficulty"), "First pebble");
    EXPECT_EQ(tUserStatus::Instance().challengeWins, 10u) << "in the other";
}

TEST(Leagues, TheNextOneIsTheFirstOtherOnTheWay) {
    // The steps run from a to e; b and c belong to the low league, d and e to the high one. ring
    // leads to itself, so the search has to notice that it gets nowhere.
    MasterData data(R"({
        "challengeevent_list2": {
            "a": {"NextId": "b"}, "b": {"NextId": "c", "Win": 3}, "c": {"NextId": "d", "Win": 5}, "d": {"NextId": "e", "Win": 9},
            "e": {"Win": 20}, "ring": {"NextId": "ring"},
        },
        "colosseum_list3": {"*": {"Enable": 1}, "low": {"ChallengeId": "b|c"}, "high": {"ChallengeId": "d|e"}},
    })");
    const tColosseumParam::Records leagues{tColosseumParam::Find("low"), tColosseumParam::Find("high")};
    // From a the next league starts at b with 3 wins. From b the step c is passed over, being in
    // the same league, and d gives 9. From d only its own league follows, so 0, yet d still counts
    // as related, unlike the last step e.
    for (auto [id, wins, isRelated] :
         {std::tuple{"a", 3, true}, {"b", 9, true}, {"d", 0, true}, {"e", 0, false}, {"ring", 0, false}}) {
        auto& step = *tChallengeEventParam::Find(id);
        EXPECT_EQ(nsChallenge::FindNextColosseumParam(step, leagues).wins, wins) << id;
        EXPECT_EQ(nsChallenge::IsRelationColosseum(step), isRelated) << id;
    }
}

}  // namespace
