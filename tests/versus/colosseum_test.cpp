// The colosseum and friendly matches, played from the home over the real connection.
#include <gmock/gmock.h>

#include "game/app/scene/scene_manager.h"
#include "game/chara/deck/deck_design.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/status.h"
#include "game/menu/routes/params/home/home_top.h"
#include "game/menu/routes/quest_openers.h"
#include "tests/battle/played_battle.h"

using testing::HasSubstr;

namespace {

class Colosseum : public PlayedBattle {
protected:
    Colosseum() : PlayedBattle("settled", Menus::kReal) {}

    static int medals() { return tColosseumData::Instance().medal; }
    static int battlePoints() { return tUserStatus::Instance().battlePoint; }
    // Counts the lights on the top screen that are visible and carry the picture of a point still
    // to be spent. The cast relies on each node named img_bp being an ImageView.
    long litPoints() const {
        return std::ranges::count_if(find("menu_colosseum_top")->search("//img_bp"), [](Node* light) {
            return light->isVisible() && static_cast<ImageView*>(light)->getPictureName() == "bdg_bp02.png";
        });
    }

    // Marks the help as seen; without the flag the first visit begins with help pages that have to
    // be tapped away.
    static void knowTheHelp() { CTutorialUtil::TutorialFlagOn(CTutorialUtil::kColosseum); }
    void visit() {
        knowTheHelp();
        enterHome();
        tap("button_colosseum");
        waitForScene("menu_colosseum_top");
    }
    // Finding opponents already costs the battle point, before one of them is attacked: three
    // points are two once the list is there.
    void findMatch() {
        tap("button_challenge");
        waitForScene("menu_colosseum_enemyselect");
    }
    // Takes the opponent whose panel shows x5 and confirms the question. The tests count on that
    // stake of five in their sums.
    void attack() {
        findMatch();
        tap("panel_1=x5/button_user");
        tap("button_1");
    }
    // Restarts and goes on until the notices are left; then the game brings up by itself what was
    // broken off. The help flag has to be set again after the restart.
    void startGameAgain() {
        restart();
        knowTheHelp();
        open("title_to_menu");
        waitForScene("webview_notice_w");
        tap("=Back");
    }
    // The pause gives a screen time to finish opening before its picture is taken.
    void shoot(const std::string& name) {
        wait(0.6f);
        picture(name);
    }

    // fallen names the side that falls, so kEnemies makes a victory and kParty a defeat. The fight
    // must have begun before a side can be felled, hence the wait in between.
    void decide(unsigned fallen, const char* scene = "battle_colosseum") {
        follow(scene);
        waitForFight();
        fell(fallen);
    }
    // The button comes after a while, so its place is tapped again and again until the next scene
    // is there. That scene isn't the victory screen when the season has ended meanwhile, so the
    // caller can name another.
    void passCommonResults(const std::string& next = "menu_resultcolosseumwin") {
        waitForScene("menu_resultexperience");
        constexpr Vec2 kNext{320, 192};  // where "Next" comes to be
        tapUntil(next, kNext, [&] { return scene() == next; });
    }
};

TEST_F(Colosseum, VictoryBringsMedalsThatTheLogAndTheRankingShow) {
    visit();
    shoot("top");
    EXPECT_EQ(litPoints(), 3);
    findMatch();
    shoot("opponents");
    EXPECT_EQ(count("button_user"), 3);
    EXPECT_EQ(battlePoints(), 2);
    // Kept to recognise the same opponent later, first in the question before the fight and then
    // in the log.
    const std::string name = text("panel_1=x5/txt_name_1");
    tap("panel_1=x5/button_user");
    EXPECT_THAT(text("txt_main"), HasSubstr(name));
    tap("button_1");
    decide(kEnemies);
    passCommonResults();
    shoot("victory");
    // The opponent was worth x5, so the sum is 5 + 3 + 1.
    EXPECT_EQ(text("txt_main"), "You won 9 medals!");  // the stake, three standing, and one of a bonus family
    EXPECT_TRUE(sees("=For all 3 still standing"));
    // One frame stands for each medal of the stake: the fifth is shown and the sixth isn't.
    EXPECT_TRUE(sees("panel_1=For the victory/panel_frame_5"));
    EXPECT_FALSE(sees("panel_1=For the victory/panel_frame_6"));
    tap("button_back");
    waitForScene("menu_colosseum_top");
    // The account starts with 420 medals, and the nine from above are added.
    EXPECT_EQ(medals(), 429);
    EXPECT_EQ(litPoints(), 2);

    tap("button_2");
    tap("button_myranking");
    waitFor("panel_1=429/img_window_1");
    shoot("ranking");
    tap("button_sort_2");
    waitFor("=<" + name + ">");
    shoot("log");
    EXPECT_GE(count("panel_date"), 1) << "by the days where the player is";
    // Five fights are in the log from the start, and this one is the sixth.
    EXPECT_EQ(text("txt_limit"), "1 - 6");
    // Goes to the ranking and back to the log once more. The counts at the end show that the log
    // was asked for once although it was opened twice, while the ranking was asked for again.
    tap("button_sort_1");
    tap("button_sort_2");
    tap("button_back");
    tap("button_back");
    waitForScene("menu_home");
    EXPECT_EQ(server.timesAsked("coliseumlogs"), 1);
    EXPECT_EQ(server.timesAsked("coliseumranking"), 2);
}

TEST_F(Colosseum, ALeaguesOwnArenaIsThereAgainAfterTheListOfAliens) {
    // Changes the shared table itself, and does so before the visit, since the top takes its
    // background from there.
    const_cast<tColosseumParam*>(tColosseumParam::Find("col_0001"))->background = "bg_raid01";
    visit();
    CSceneManager::SafePush("menu_charalist");  // as the details of a member open it
    waitForScene("menu_charalist");
    wait(0.5f);
    // The list lay over the top with a backdrop of its own, so the league's picture has to be
    // restored on the way back.
    back();
    waitForScene("menu_colosseum_top");
    EXPECT_THAT(static_cast<ImageView*>(find("glbg/img_background"))->getPictureName(),
                HasSubstr("bg_raid01"));
}

TEST_F(Colosseum, OpponentsWithoutAHelperShowTheLevelsOfTheirTeams) {
    visit();
    findMatch();
    // Takes the members of type 0 out of each team. The screen is then opened again so that it
    // builds its panels from the changed teams.
    for (auto& opponent : tColosseumData::Instance().rivals)
        std::erase_if(opponent->charas, [](auto& chara) { return chara.type == 0; });
    open("menu_colosseum_enemyselect");
    EXPECT_TRUE(sees("panel_1=x5/img_icon_chara_1/txt_lv"));
}

TEST_F(Colosseum, DefeatIsRetriedForAPriceAndThenCostsAMedal) {
    visit();
    attack();
    // The price may be taken from either of the two items, so their sum is compared and not one of
    // them.
    const int gems = owned("itm0001") + owned("itm0002");
    decide(kParty);
    waitForScene("battle_menu_retry");
    tap("button_1");
    decide(kParty);
    waitForScene("battle_menu_retry");
    EXPECT_LT(owned("itm0001") + owned("itm0002"), gems);
    // After the second defeat the retry is turned down, and just then is the match settled as
    // lost.
    tap("button_2");
    waitForScene("menu_resultcolosseumlose");
    shoot("defeat");
    EXPECT_EQ(text("txt_main"), "Medals lost: 1");
    tap("button_back");
    waitForScene("menu_colosseum_top");
    // One medal less than the 420 at the start. The retry was paid in gems, so the two battle
    // points that were left are untouched.
    EXPECT_EQ(medals(), 419);
    EXPECT_EQ(battlePoints(), 2);
}

TEST_F(Colosseum, BattleBrokenOffIsFoughtAgainAtTheNextStart) {
    visit();
    attack();
    waitForScene("battle_colosseum");
    // The game is restarted in the middle of the fight, with no result sent.
    startGameAgain();
    waitForScene("menu_colosseum_forcebattledialog");
    shoot("broken_off");
    EXPECT_EQ(text("txt_num_1"), "Tries left: 3 of 3");
    // The leftover stage must not be taken for the one to fight: the battle that follows has to be
    // the colosseum's.
    tQuestGameData::Instance().stageId = "stg01000105";  // a story, read before he came here
    tap("=Fight again");
    waitFor("=Try 1 begins!");
    tap("button_1");
    decide(kEnemies);
    passCommonResults();
    tap("button_back");
    waitForScene("menu_colosseum_top");
    // The same 420 + 9 as for a fight without a break, so breaking off costs no medals.
    EXPECT_EQ(medals(), 429);
    tap("button_back");
    waitForScene("menu_home");
}

TEST_F(Colosseum, WithoutTriesLeftItCanOnlyBeGivenUp) {
    visit();
    attack();
    waitForScene("battle_colosseum");
    // Three tries are used on the server, out of three. This has to be set before the restart,
    // because the start reads it from there.
    change(R"({"cstatus": {"bretry": 3}})");
    startGameAgain();
    waitFor("=Tries left: 0 of 3");
    EXPECT_FALSE(sees("button_1"));
    tap("button_3");
    waitForScene("messagebox");
    // Giving up needs a second confirmation and then costs one medal, like a defeat.
    tap("button_1");
    waitForScene("menu_colosseum_top");
    EXPECT_EQ(medals(), 419);
    tap("button_back");
    waitForScene("menu_home");
}

TEST_F(Colosseum, SameOpponentsWaitAtTheNextStartAndCanBeLeft) {
    visit();
    findMatch();
    const std::string name = text("panel_1=x5/txt_name_1");
    // Restarts while the opponents are shown and none has been chosen yet.
    startGameAgain();
    waitForScene("menu_force_colosseum_enemyselect_dialog");
    tap("button_1");
    waitForScene("menu_colosseum_enemyselect");
    wait(1);
    EXPECT_EQ(text("panel_1=x5/txt_name_1"), name);
    // The point was paid when these opponents were found, so seeing them again costs no other one.
    EXPECT_EQ(battlePoints(), 2);

    tap("panel_1=x5/button_user");
    wait(0.5f);
    back();  // closes only the question
    wait(0.5f);
    EXPECT_FALSE(sees("txt_main"));
    // With no question open, back asks whether to leave these opponents, and button_1 agrees.
    back();
    tap("button_1");
    waitForScene("menu_colosseum_top");
    // The server has to let go of the match too, or it would come up again at the next start.
    EXPECT_EQ(onServer()["cstatus"]["st"].Int(), 0);
    change(R"({"status": {"bp": 0}})");
    tap("button_challenge");
    EXPECT_THAT(text("txt_main"), HasSubstr("out of BP"));
    // The single request is for the opponents found again after the restart. The challenge without
    // points is turned down before it reaches the server.
    EXPECT_EQ(server.timesAsked("coliseummatch"), 1);  // since the start
}

TEST_F(Colosseum, DefenceIsChosenAndItsFightsAreReportedOnce) {
    visit();
    tap("button_scroll2");
    tap("button_4");
    // The choice is sent without a confirmation, so the test watches the server until it has
    // arrived.
    waitUntil("the defence", [&] { return onServer()["status"]["cod"].U32() == 1; });
    tap("button_3");
    waitForScene("menu_colosseum_fieldeffects_dialog");
    shoot("effects");
    EXPECT_EQ(count("txt_medal_bonus"), 2);
    tap("button_1");
    tap("button_back");
    waitForScene("menu_home");

    // Fights against the chosen defence happen while time passes; fifteen hours bring five of
    // them.
    skip(15 * kHour);
    tap("button_colosseum");
    waitForScene("menu_colosseum_attackedreport");
    shoot("report");
    // Three are listed by name and two are summed up as "and 2 more".
    EXPECT_EQ(count("txt_name"), 3);
    EXPECT_EQ(text("txt_etc"), "and 2 more");
    // What the fights brought has to match the change from the 420 medals at the start.
    EXPECT_EQ(text("txt_result_win_2"), "x" + std::to_string(medals() - 420));
    tap("button_1");

    // Ten battles fill a page, and the next one is empty.
    tap("button_2");
    // Five fights from before and the five just reported make the ten that fill the page.
    tap("button_sort_2");
    tap("button_next");
    waitFor("img_no_rog");
    EXPECT_FALSE(sees("button_next"));
    tap("button_prev");
    waitFor("button_next");
    tap("button_back");
    tap("button_1");
    waitForScene("colosseum_reward_list");
    shoot("rewards");
    // One group of places is marked, the one that the player's own place falls into.
    EXPECT_EQ(count("img_rankingnow"), 1);
    EXPECT_TRUE(sees("panel_1=Places 2 - 10/img_rankingnow"));

    tap("button_back");
    // The answer must be in place before the top is back and asks for news. It still names a
    // place, but one that isn't valid yet, so the list may not mark it.
    reply(R"({"urk": {"id": "rnk_colosseum", "te": 0, "tr": "3", "ti": 1}})");  // not counted yet
    waitForScene("menu_colosseum_top");
    tap("button_1");
    waitFor("=Places 2 - 10");
    EXPECT_EQ(count("img_rankingnow"), 0) << "as on the top";
}

TEST_F(Colosseum, SeasonOpensAndEndsWhileTheTopIsShown) {
    constexpr Time kSinceOpening = 5 * kDay + 7 * kHour;
    // The clock normally stands 5 days and 7 hours into the season. Going back by that and one
    // hour more puts the start an hour before the opening.
    skip(-kSinceOpening - kHour);
    change(R"({"notes": {"rankings": {"rnk_colosseum": {"total": 0}}}, "status": {"bp": 0, "bpu": "1"}})");
    enterHome();
    open("colosseum_scheduler");
    waitForScene("menu_colosseum_top");
    for (int page = 0; page < 3; ++page) {  // the first visit begins with the help
        tap("img_window");
        wait(0.5f);
    }
    waitFor("button_story");
    shoot("announced");
    EXPECT_FALSE(sees("button_challenge"));
    tap("button_1");
    waitForScene("colosseum_reward_list");
    shoot("announced_rewards");
    EXPECT_FALSE(sees("txt_ato")) << "time left of what has not begun";
    back();
    tap("button_story");
    tap("button_skip");
    waitForScene("menu_colosseum_top");
    waitFor("img_board_clear");
    // Prepared before the opening, so that the top is handed a place from the season before when
    // it asks again. That place must not be shown in the new season.
    reply(R"({"urk": {"id": "rnk_colosseum", "te": 1, "tr": "3", "ti": 1}})");  // of the last season
    skip(kHour);
    waitFor("button_challenge");
    // Nobody touches the screen here: the opening itself has to make the top ask the server, for
    // the third time.
    waitUntil("news of the season", [&] { return server.timesAsked("coliseumtop") == 3; });
    wait(0.5f);
    EXPECT_FALSE(sees("img_ranking_num"));
    findMatch();
    // There were no points an hour ago, and four are left after paying for a match, so the hour
    // brought five.
    EXPECT_EQ(battlePoints(), 4);
    tap("button_back");
    tap("button_1");
    waitForScene("menu_colosseum_top");

    // Fifteen days after the opening the season is over, and the top has to notice it while it is
    // being shown.
    skip(15 * kDay + kHour);
    waitFor("txt_no_quest");
    shoot("over");
    EXPECT_FALSE(sees("button_challenge"));
    skip(3 * kDay);
    tap("button_1");
    // The top is still open from before, so the tap reaches for rewards that are no longer there
    // and gets a message instead.
    EXPECT_THAT(text("txt_main"), HasSubstr("This season is over."));
}

TEST_F(Colosseum, MatchThatOutlastsItsSeasonLeadsHome) {
    visit();
    attack();
    follow("battle_colosseum");
    waitForFight();
    // Time runs out in mid-fight, so the victory comes too late to be counted.
    skip(20 * kDay);
    fell(kEnemies);
    passCommonResults("colosseum_scheduler");
    // The log keeps the five fights it had; this one isn't added.
    EXPECT_EQ(onServer()["notes"]["colosseum"]["log"].size(), 5u) << "tells of no medals that he didn't get";
    waitFor("txt_main");
    shoot("closed");
    EXPECT_THAT(text("txt_main"), HasSubstr("The gates are closed."));
    tap("button_1");
    waitForScene("menu_home");
}

TEST_F(Colosseum, NothingIsPaidForAMatchWhoseSeasonIsOver) {
    visit();
    attack();
    const int gems = owned("itm0001") + owned("itm0002");
    decide(kParty);
    waitForScene("battle_menu_retry");
    // The season ends while the question is open, so the button for a retry is still there to be
    // tapped. Taking it must neither cost gems nor start a new try, and the match can still be
    // given up.
    skip(10 * kDay);
    tap("button_1");  // the season has ended under his eyes
    tap("=Retry");
    tap("=Give Up");
    tap("button_2");
    waitForScene("menu_resultcolosseumlose");
    EXPECT_EQ(owned("itm0001") + owned("itm0002"), gems);
}

TEST_F(Colosseum, ARetryIsNotOfferedWhenTheSeasonIsOver) {
    visit();
    attack();
    follow("battle_colosseum");
    waitForFight();
    // Here the season ends before the defeat. The question is then left out altogether, and the
    // lost match is shown at once.
    skip(10 * kDay);
    fell(kParty);
    waitForScene("menu_resultcolosseumlose");
}

TEST_F(Colosseum, WhatWasBrokenOffLeadsHomeWhenItsSeasonEndsBeforeTheAnswer) {
    visit();
    findMatch();
    // The first round stops at the choice of opponents, the second in a battle; each has a dialog
    // of its own at the start.
    for (const char* question :
         {"menu_force_colosseum_enemyselect_dialog", "menu_colosseum_forcebattledialog"}) {
        startGameAgain();
        waitForScene(question);
        // The dialog was opened in time, and the season ends before it is answered.
        skip(10 * kDay);
        tap("button_1");
        wait(1);
        EXPECT_THAT(text("txt_main"), HasSubstr("The gates are closed.")) << question;
        tap("button_1");
        waitForScene("menu_home");
        // Puts the clock back and turns the state on the server into a started battle, so that the
        // second round meets the other dialog.
        skip(-10 * kDay);
        change(R"({"cstatus": {"st": 2}})");
    }
}

TEST_F(Colosseum, WithoutALeagueThePlayerIsSentHome) {
    enterHome();
    // No league has this id, so the button leads to the message, and the count below shows that
    // the server wasn't asked about it.
    tUserStatus::Instance().colosseumEventId = "none";
    tap("button_colosseum");
    waitFor("txt_main");
    EXPECT_THAT(text("txt_main"), HasSubstr("The gates are closed."));
    tap("button_1");
    waitForScene("menu_home");
    waitFor("button_shop");
    EXPECT_EQ(server.timesAsked("coliseumtop"), 0);
}

TEST_F(Colosseum, NewSeasonPaysThePlaceAndRaisesTheClass) {
    // Leaves the account in an older season with fifteen wins and a place in the ranking. The
    // restart then has to settle that season: the place is paid, the class goes up, and medals and
    // ranking begin anew.
    change(
        R"({"notes": {"colosseum": {"season": 1, "wins": 15}, "rankings": {"rnk_colosseum": {"at": 1}}}})");
    restart();
    EXPECT_EQ(tUserStatus::Instance().colosseumEventId, "evc01003");
    visit();
    EXPECT_EQ(text("txt_grade"), "Boulder League");
    EXPECT_EQ(medals(), 0);
    EXPECT_TRUE(sees("txt_ranking_no_data"));
    std::string subjects;
    // Place and class are rewarded by separate presents, so the subjects are joined and both are
    // looked for.
    for (Json present : onServer()["ppbl"]["li"]) subjects += present["su"].Text() + "\n";
    EXPECT_THAT(subjects, HasSubstr("Colosseum: place"));
    EXPECT_THAT(subjects, HasSubstr("Colosseum: up to Boulder"));
}

TEST_F(Colosseum, FieldEffectsNameWhomTheyConcernAndCrowdsShrink) {
    open("test_blank");
    // The middle name isn't a known effect and must be left out, so two panels remain of three
    // names. Eight members are more than fit in a row at full size.
    CGameTool::FieldEffectDialog::PushScene("fef_tailwind|unknown|fef_great",
                                            std::vector<std::string>(8, "cha0001"));
    waitFor("button_1");
    wait(0.5f);
    EXPECT_EQ(count("panel_1"), 2);
    EXPECT_EQ(count("panel_icon"), 8);
    Node* last = find("panel_icon");
    ASSERT_TRUE(last);
    // The position plus the scaled width is the icon's right edge. It has to meet the edge of the
    // row, so the icons shrink just enough for all eight.
    EXPECT_NEAR(last->getPositionX() + last->getContentSize().width * last->getScaleX(),
                last->getParent()->getContentSize().width, 0.1);
    back();
    waitForScene("test_blank");
}

TEST_F(Colosseum, MoreThanThreeEffectsOnAMemberTakeTurns) {
    open("test_blank");
    auto* place = Layout::create();
    CSceneManager::SearchScene("test_blank")->addChild(place);
    CDeckSelectDesign decks;
    decks.Init(place, place, {}, "fef_tailwind|fef_tailwind|fef_tailwind|fef_tailwind|fef_tailwind");
    // Five effects are shown three at a time: first three, then the other two, then the first
    // three again. Each turn lasts about three seconds, and the short wait keeps the count away
    // from the moment of change.
    for (size_t shown : {3, 2, 3}) {
        wait(0.1f);
        EXPECT_EQ(count("scroll_status_1/img_yaz_up"), shown);
        wait(3);
    }
    place->removeFromParent();
}

TEST_F(Colosseum, FriendsWithEqualScoresShareTheLowestPlace) {
    // The player and two friends have 900 each, so three share the top. They get the third place
    // and not the first, and all three carry its crown.
    change(
        R"({"status": {"lt": "900", "hc": "0"}, "fri": {"li": {"100000013": {"lt": "900"}, "100000012": {"lt": "900"}}}})");
    open("menu_rankingtop");
    shoot("friends");
    EXPECT_EQ(count("panel_1=900/img_icon_crown"), 3);
    auto* crown = dynamic_cast<ImageView*>(find("panel_1=Ada/img_icon_crown"));
    ASSERT_TRUE(crown);
    EXPECT_EQ(crown->getPictureName(), "bdg_rnk03.png");
    tap("button_sort_3");
    // With a score of 0 in the other ranking the player comes last, behind all friends, so the
    // place is the number of friends plus one.
    const std::string last = std::to_string(tFriend::Instance().GetFriendNum() + 1);
    EXPECT_EQ(text("panel_1=" + tUserStatus::Instance().name + "/txt_ranking_num"), last);
    hold("panel_1=Bo");
    waitForScene("profile_detail");
}

TEST_F(Colosseum, MatchWithAFriendEndsAtTheProfile) {
    enterHome();
    tap("menu_home/button_friend");
    tap("button_1");
    tap("panel_1=Mira");
    waitForScene("profile_detail");
    shoot("friend");
    tap("=Battle");
    waitForScene("menu_deckselect");
    tap("button");
    // A friendly match has no result screens to pass: the profile from which it was started comes
    // straight after the fight.
    decide(kEnemies, "battle_friendmatch");
    waitForScene("profile_detail");
    waitFor("=Mira");
}

TEST_F(Colosseum, LostMatchWithAVisitorEndsAtTheProfile) {
    enterHome();
    ASSERT_FALSE(tFriend::Instance().visitors.empty());
    // A copy and not a reference, because the list may be filled anew during the match while the
    // name is still needed at the end.
    const tFriendData visitor = *tFriend::Instance().visitors.front();
    // Opens the home with the wish to show this user's profile, as the visitor is not reached
    // through the list of friends.
    CSceneManager::SafePopPush("glmenu", "menu_home",
                               CHomeParam::Create(CHomeParam::kProfile, visitor.userId));
    tap("=Battle");
    waitForScene("menu_deckselect");
    tap("button");
    // After a defeat here neither a retry nor a loss screen comes in between; the way leads back
    // to the profile.
    decide(kParty, "battle_recommendmatch");
    waitForScene("profile_detail");
    waitFor("=" + visitor.name);
}

}  // namespace
