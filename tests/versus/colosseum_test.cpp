// The colosseum and friendly matches, played from the home over the real connection.
#include <gmock/gmock.h>

#include "game/app/scene/scene_manager.h"
#include "game/battle/mode/scene.h"
#include "game/data/user/colosseum.h"
#include "game/data/user/friend.h"
#include "game/data/user/status.h"
#include "game/menu/routes/params/home/home_top.h"
#include "game/menu/routes/quest_openers.h"
#include "tests/support/online_test.h"

using testing::HasSubstr;

namespace {

class Colosseum : public OnlineTest {
protected:
    using CRoster = nsBattle::nsScene::CRoster;

    Colosseum() { patience = 20; }

    static int medals() { return tColosseumData::Instance().medal; }
    static int battlePoints() { return tUserStatus::Instance().battlePoint; }

    void enter() {
        enterHome();
        tap("button_colosseum");
        waitForScene("menu_colosseum_top");
    }
    void findMatch() {
        tap("button_challenge");
        waitForScene("menu_colosseum_enemyselect");
    }
    void attack() {
        findMatch();
        tap("panel_1=x5/button_user");
        tap("button_1");
    }
    void startGameAgain() {
        restart();
        open("title_to_menu");
    }
    void shoot(const std::string& name) {
        wait(0.6f);
        picture(name);
    }

    nsBattle::nsScene::CMain* waitForFight(const char* name = "battle_colosseum") {
        nsBattle::nsScene::CMain* battle = nullptr;
        waitUntil("the fight", [&] {
            auto* scene = static_cast<nsBattle::CBattleScene*>(CSceneManager::SearchScene(name));
            battle = scene && CSceneManager::IsCurrentScene(name) ? scene->Battle() : nullptr;
            return battle && battle->Wave() && battle->Wave()->State() == nsBattle::nsScript::CWave::kFight;
        });
        return battle;
    }
    void fell(unsigned side, const char* name = "battle_colosseum") {
        auto* battle = waitForFight(name);
        ASSERT_TRUE(battle);
        for (auto* fighter : battle->ListingCharacters(CRoster::kActive | side)) {
            nsBattle::nsDamage::tData blow;
            blow.final = fighter->HitPoint();
            fighter->Defend(blow);
        }
        frames(2);
    }
    // Through the screens that wait for a touch.
    void tapOnTo(const std::string& wanted) {
        for (int taps = 0; taps < 80 && scene() != wanted; ++taps) {
            tapAt({320, 1120});
            wait(0.3f);
        }
        waitForScene(wanted);
    }
};

TEST_F(Colosseum, VictoryBringsMedalsThatTheLogAndTheRankingShow) {
    enter();
    shoot("top");
    findMatch();
    shoot("opponents");
    EXPECT_EQ(count("button_user"), 3);
    EXPECT_EQ(battlePoints(), 2);
    const std::string name = text("panel_1=x5/txt_name_1");
    tap("panel_1=x5/button_user");
    EXPECT_THAT(text("txt_main"), HasSubstr(name));
    tap("button_1");
    fell(CRoster::kEnemySide);
    tapOnTo("menu_resultcolosseumwin");
    shoot("victory");
    EXPECT_EQ(text("txt_main"), "You won 9 medals!");  // the stake, three standing, and one of a bonus family
    EXPECT_TRUE(sees("=For all 3 still standing"));
    EXPECT_TRUE(sees("panel_1=For the victory/panel_frame_5"));
    EXPECT_FALSE(sees("panel_1=For the victory/panel_frame_6"));
    tap("button_back");
    waitForScene("menu_colosseum_top");
    EXPECT_EQ(medals(), 429);

    tap("button_2");
    tap("button_myranking");
    waitFor("panel_1=429/img_window_1");
    shoot("ranking");
    tap("button_sort_2");
    waitFor("=<" + name + ">");
    shoot("log");
    EXPECT_EQ(count("panel_date"), 2);
    EXPECT_EQ(text("txt_limit"), "1~6");
    tap("button_sort_1");
    tap("button_sort_2");
    tap("button_back");
    tap("button_back");
    waitForScene("menu_home");
    EXPECT_EQ(server.timesAsked("coliseumlogs"), 1);
    EXPECT_EQ(server.timesAsked("coliseumranking"), 2);
}

TEST_F(Colosseum, DefeatIsRetriedForAPriceAndThenCostsAMedal) {
    enter();
    attack();
    const int gems = owned("itm0001") + owned("itm0002");
    fell(CRoster::kPlayerSide);
    waitForScene("battle_menu_retry");
    tap("button_1");
    fell(CRoster::kPlayerSide);
    waitForScene("battle_menu_retry");
    EXPECT_LT(owned("itm0001") + owned("itm0002"), gems);
    tap("button_2");
    waitForScene("menu_resultcolosseumlose");
    shoot("defeat");
    EXPECT_EQ(text("txt_main"), "Medals lost: 1");
    tap("button_back");
    waitForScene("menu_colosseum_top");
    EXPECT_EQ(medals(), 419);
    EXPECT_EQ(battlePoints(), 2);
}

TEST_F(Colosseum, BattleBrokenOffIsFoughtAgainAtTheNextStart) {
    enter();
    attack();
    waitForScene("battle_colosseum");
    startGameAgain();
    waitForScene("menu_colosseum_forcebattledialog");
    shoot("broken_off");
    EXPECT_EQ(text("txt_num_1"), "Tries left: 3 of 3");
    tap("=Fight again");
    waitFor("=Try 1 begins!");
    tap("button_1");
    fell(CRoster::kEnemySide);
    shoot("again");
    tapOnTo("menu_resultcolosseumwin");
    tap("button_back");
    waitForScene("menu_colosseum_top");
    EXPECT_EQ(medals(), 429);
    tap("button_back");
    waitForScene("menu_home");
}

TEST_F(Colosseum, WithoutTriesLeftItCanOnlyBeGivenUp) {
    enter();
    attack();
    waitForScene("battle_colosseum");
    change(R"({"cstatus": {"bretry": 3}})");
    startGameAgain();
    waitFor("=Tries left: 0 of 3");
    EXPECT_FALSE(sees("button_1"));
    tap("button_3");
    waitForScene("messagebox");
    tap("button_1");
    waitForScene("menu_colosseum_top");
    EXPECT_EQ(medals(), 419);
    tap("button_back");
    waitForScene("menu_home");
}

TEST_F(Colosseum, SameOpponentsWaitAtTheNextStartAndCanBeLeft) {
    enter();
    findMatch();
    const std::string name = text("panel_1=x5/txt_name_1");
    startGameAgain();
    waitForScene("menu_force_colosseum_enemyselect_dialog");
    tap("button_1");
    waitForScene("menu_colosseum_enemyselect");
    wait(1);
    EXPECT_EQ(text("panel_1=x5/txt_name_1"), name);
    EXPECT_EQ(battlePoints(), 2);

    tap("panel_1=x5/button_user");
    wait(0.5f);
    back();  // closes only the question
    wait(0.5f);
    EXPECT_FALSE(sees("txt_main"));
    back();
    tap("button_1");
    waitForScene("menu_colosseum_top");
    EXPECT_EQ(onServer()["cstatus"]["st"].Int(), 0);
    change(R"({"status": {"bp": 0}})");
    tap("button_challenge");
    EXPECT_THAT(text("txt_main"), HasSubstr("out of BP"));
    EXPECT_EQ(server.timesAsked("coliseummatch"), 1);  // since the start
}

TEST_F(Colosseum, DefenceIsChosenAndItsFightsAreReportedOnce) {
    enter();
    tap("button_scroll2");
    tap("button_4");
    waitUntil("the defence", [&] { return onServer()["status"]["cod"].U32() == 1; });
    tap("button_3");
    waitForScene("menu_colosseum_fieldeffects_dialog");
    shoot("effects");
    EXPECT_EQ(count("img_medal"), 2);
    tap("button_1");
    tap("button_back");
    waitForScene("menu_home");

    skip(15 * kHour);
    open("colosseum_scheduler");
    waitForScene("menu_colosseum_attackedreport");
    shoot("report");
    EXPECT_EQ(count("txt_name"), 3);
    EXPECT_EQ(text("txt_etc"), "and 2 more");
    EXPECT_EQ(text("txt_result_win_2"), "x" + std::to_string(medals() - 420));
    tap("button_1");

    // Ten battles fill a page, and the next one is empty.
    tap("button_2");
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
    EXPECT_EQ(count("img_rankingnow"), 1);
    EXPECT_TRUE(sees("panel_1=Places 2~10/img_rankingnow"));
}

TEST_F(Colosseum, SeasonOpensAndEndsWhileTheTopIsShown) {
    constexpr Time kSinceOpening = 5 * kDay + 7 * kHour;
    skip(-kSinceOpening - kHour);
    change(R"({"notes": {"rankings": {"rnk_colosseum": {"total": 0}}}, "status": {"bp": 0, "bpu": "1"}})");
    open("colosseum_scheduler");
    waitFor("button_story");
    shoot("announced");
    EXPECT_FALSE(sees("button_challenge"));
    skip(kHour);
    waitFor("button_challenge");
    waitUntil("news of the season", [&] { return server.timesAsked("coliseumtop") == 2; });
    findMatch();
    EXPECT_EQ(battlePoints(), 4);
    tap("button_back");
    tap("button_1");
    waitForScene("menu_colosseum_top");

    skip(15 * kDay);
    waitFor("txt_no_quest");
    shoot("over");
    EXPECT_FALSE(sees("button_challenge"));
    skip(3 * kDay);
    tap("button_1");
    EXPECT_THAT(text("txt_main"), HasSubstr("This season is over."));
}

TEST_F(Colosseum, NewSeasonPaysThePlaceAndRaisesTheClass) {
    change(R"({"notes": {"colosseum": {"season": 1, "wins": 15}, "rankings": {"rnk_colosseum": {"at": 1}}}})");
    restart();
    EXPECT_EQ(tUserStatus::Instance().colosseumEventId, "evc01003");
    enter();
    EXPECT_EQ(text("txt_grade"), "Boulder League");
    EXPECT_EQ(medals(), 0);
    EXPECT_TRUE(sees("txt_ranking_no_data"));
    std::string subjects;
    for (Json present : onServer()["ppbl"]["li"]) subjects += present["su"].Text() + "\n";
    EXPECT_THAT(subjects, HasSubstr("Colosseum: place"));
    EXPECT_THAT(subjects, HasSubstr("Colosseum: up to Boulder"));
}

TEST_F(Colosseum, FieldEffectsNameWhomTheyConcernAndCrowdsShrink) {
    open("test_blank");
    CGameTool::FieldEffectDialog::PushScene("fef_tailwind|unknown|fef_great", std::vector<std::string>(8, "cha0001"));
    waitFor("button_1");
    wait(0.5f);
    EXPECT_EQ(count("panel_1"), 2);
    EXPECT_EQ(count("panel_icon"), 8);
    Node* last = find("panel_icon");
    ASSERT_TRUE(last);
    EXPECT_NEAR(last->getPositionX() + last->getContentSize().width * last->getScaleX(),
                last->getParent()->getContentSize().width, 0.1);
    back();
    waitForScene("test_blank");
}

TEST_F(Colosseum, FriendsWithEqualScoresShareTheLowestPlace) {
    change(R"({"status": {"lt": "900", "hc": "0"}, "fri": {"li": {"100000011": {"lt": "900"}, "100000012": {"lt": "900"}}}})");
    enterHome();
    open("menu_rankingtop");
    shoot("friends");
    EXPECT_EQ(count("panel_1=900/img_icon_crown"), 3);
    auto* crown = dynamic_cast<ImageView*>(find("panel_1=Mira/img_icon_crown"));
    ASSERT_TRUE(crown);
    EXPECT_EQ(crown->getPictureName(), "bdg_rnk03.png");
    tap("button_sort_3");
    const std::string last = std::to_string(tFriend::Instance().GetFriendNum() + 1);
    EXPECT_EQ(text("panel_1=" + tUserStatus::Instance().name + "/txt_ranking_num"), last);
    hold("panel_1=Bo");
    waitForScene("profile_detail");
}

TEST_F(Colosseum, MatchWithAFriendEndsAtTheProfile) {
    enterHome();
    tap("button_friendlist");
    tap("button_1");
    tap("panel_1=Mira");
    waitForScene("profile_detail");
    shoot("friend");
    tap("=Battle");
    waitForScene("menu_deckselect");
    tap("button");
    fell(CRoster::kEnemySide, "battle_friendmatch");
    waitForScene("profile_detail");
    waitFor("=Mira");
}

TEST_F(Colosseum, LostMatchWithAVisitorEndsAtTheProfile) {
    enterHome();
    ASSERT_FALSE(tFriend::Instance().visitors.empty());
    const tFriendData visitor = *tFriend::Instance().visitors.front();
    CSceneManager::SafePopPush("glmenu", "menu_home", CHomeParam::Create(CHomeParam::kProfile, visitor.userId));
    tap("=Battle");
    waitForScene("menu_deckselect");
    tap("button");
    fell(CRoster::kPlayerSide, "battle_recommendmatch");
    waitForScene("profile_detail");
    waitFor("=" + visitor.name);
}

}  // namespace
