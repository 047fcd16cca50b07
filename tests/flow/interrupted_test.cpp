// Ordinary errands of somebody who is interrupted all the time: before each touch he looks at another app,
// and the server's answers are lost at first. All are done in the end, and paid once.
//
//     VEXA_ERRAND="a meal" VEXA_PAUSE=86400 VEXA_STEP=2 ./test flow 'Interrupted.*'
//
// lets a day pass before the second touch of that errand instead. It may come to nothing then, but costs no
// more.
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/goods/item.h"
#include "game/menu/routes/quest_openers.h"
#include "tests/flow/wanderer.h"

namespace {

constexpr const char *kGem = "itm0001", *kGold = "itm0003", *kBun = "itm0201";
// Which come back by themselves.
constexpr const char *kStamina = "AP", *kColosseumPoints = "BP", *kRaidPoints = "SP";

struct Errand {
    const char* name;
    // "a>b" is dragged there.
    std::vector<std::string> touches;
    // What becomes of his belongings; all others stay or grow.
    std::map<std::string, int> change;
    const char* world = nullptr;  // where it begins, if not at home
};

const Errand kErrands[] = {
    {"a sale",
     {"button_spaceship", "button_3", "chara_9", "chara_10", "button_1", "menu_sellcheck/button_1"},
     {{kGold, 180}}},
    {"a purchase", {"button_shop", "button_2", "button_1=A handful", "=Yes"}, {{kGem, -1}, {kGold, 2000}}},
    {"stamina", {"button_shop", "button_6", "=Yes"}, {{kGem, -1}, {kStamina, 43}}},
    {"guests", {"button_replace", "button_1"}, {{kGold, -300}}},
    {"the piggy bank", {"img_alchemy_frame"}, {}},
    {"the rent", {"img_rent_pop"}, {{kGold, 400}}},
    {"starlight", {"panel_starlight_region"}, {{kGem, 1}}},
    {"a shared gift", {"img_spaceship"}, {{kBun, 3}}},
    {"a touched egg", {"panel_touch_1"}, {}},
    {"a hurried egg", {"panel_touch_1", "=Hurry up", "button_5", "img_window_1/button_1"}, {{kGem, -2}}},
    {"a mission",
     {"button_mission", "panel_1=Clear 50 quests/button_mission", "mission_dialog/button_1"},
     {{kGem, 3}}},
    {"gifts", {"button_present", "button_receive"}, {{kGold, 500}, {kBun, 5}}},
    {"a meal",
     {"button_spaceship", "=My Aliens", "chara_7", "panel_grow_food/img_icon_1>panel_food", "button_back"},
     {{kBun, -1}}},
    {"breeding",
     {"button_friend", "panel_chara_1", "chara_8", "button_3", "panel_1=Bo", "button_egg", "=OK"},
     {{kGold, -240}}},
    {"hatching",
     {"panel_touch_2", "=Hatch", "img_window_1/button_1", "menu_charachangegeneration/button_1",
      "img_window/button_1"},
     {}},
    {"a draw", {"button_gacha", "button_gacha_1", "menu_gachaconfirm/button_1"}, {{kGem, -5}}},
    {"a battle",
     {"button_quest", "panel_1=Chirpia/panel_touch", "img_map_ico_1_1", "button_2", "menu_deckselect/button"},
     {{kStamina, -4}}},
    {"a match",
     {"button_colosseum", "button_challenge", "panel_1=x5/button_user", "button_1"},
     {{kColosseumPoints, -1}}},
    {"a raid", {"button_raid", "button_party_select", "button_battle"}, {{kRaidPoints, -1}}},
    {"a floor",
     {"panel_equal/button_quest", "panel_partyselect", "chara_5", "panel_total/button_1", "button_ok",
      "=Yes"},
     {{kStamina, -3}},
     "wrd020010"},
};

struct Interrupted : Wanderer {
    // Only by hand: so many seconds pass before that step.
    static int setting(const char* name) {
        const char* given = std::getenv(name);
        return given ? std::atoi(given) : 0;
    }
    const int pause = setting("VEXA_PAUSE"), pausedStep = setting("VEXA_STEP");
    void beginStep() {
        if (++step_ != pausedStep) return;
        wait(2);
        skip(pause);
        wait(2);
    }

    std::map<std::string, int> belongings() {
        const Json player = onServer();
        std::map<std::string, int> all = {{kStamina, player["status"]["st"].Int()},
                                          {kColosseumPoints, player["status"]["bp"].Int()},
                                          {kRaidPoints, player["rdhm"]["sp"].Int()}};
        for (Json item : player["item"]["li"]) all[item["id"].Text()] = item["nu"].Int();
        return all;
    }

    void askAgain() {
        lookElsewhere();
        server.loseAnswers(false);
        // An event that is over meanwhile is refused again and again.
        tap(pause && sees("=Game Title") ? "=Game Title" : "=Retry");
        wait(0.5f);
        waitUntil("the answer", [this] { return !sees("=Retry") || pause; });
        server.loseAnswers(!pause);
    }

    // False when there is nothing to touch.
    bool touch(const std::string& widgets) {
        const size_t arrow = widgets.find('>');
        const std::string widget = widgets.substr(0, arrow);
        // Once nothing is asked any more.
        for (int i = 0, calm = 0; i < 600 && calm < 10; ++i) {
            calm = sees(widget) && !scene().ends_with("_t") ? calm + 1 : 0;
            if (sees("=Retry")) askAgain();
            if (i % 20 == 19 && calm == 0) tapAt({20, 200});  // which hurries what comes before it
            frames(1);
        }
        picture(std::to_string(100 + step_));
        beginStep();
        lookElsewhere();
        if (pause && !sees(widget)) return false;
        if (arrow != widgets.npos)
            drag(middleOf(widget), middleOf(widgets.substr(arrow + 1)));
        else if (pause && step_ >= pausedStep)
            tapAt(middleOf(widget));
        else
            tap(widget);
        for (int i = 0; i < 60; ++i) {
            if (sees("=Retry")) askAgain();
            frames(1);
        }
        return true;
    }
    Vec2 middleOf(const std::string& widget) const { return find(widget)->getWorldBox().center(); }

    // Also through a battle and its results.
    bool goHome() {
        constexpr int kLongestWay = 400;
        for (int i = 0; i < kLongestWay && !HasFailure(); ++i) {
            if (sees("=Retry")) askAgain();
            if (findHome(1)) return true;
        }
        return false;
    }

    void expectPaidOnce(const Errand& errand, const std::map<std::string, int>& before) {
        for (auto [id, count] : belongings()) {
            const int change = count - (before.contains(id) ? before.at(id) : 0);
            const bool isPoint = id.size() == 2;
            if (!isPoint) EXPECT_EQ(owned(id), count) << id << " in the game";
            if (pause)
                EXPECT_GE(change, errand.change.contains(id) ? std::min(errand.change.at(id), 0) : 0) << id;
            else if (!errand.change.contains(id))
                EXPECT_GE(change, 0) << id;
            else if (isPoint)
                EXPECT_NEAR(change, errand.change.at(id), 1) << id;
            else
                EXPECT_EQ(change, errand.change.at(id)) << id;
        }
    }

private:
    int step_ = 0;
};

TEST_F(Interrupted, ErrandsAreAllDoneAndPaidOnce) {
    for (auto help : {CTutorialUtil::kColosseum, CTutorialUtil::kRaid}) CTutorialUtil::TutorialFlagOn(help);
    change(R"({"status": {"st": 32, "stu": "$now", "bp": 3, "bpu": "$now"}, "rdhm": {"sp": 3, "spu": "$now"},
        "notes": {"raid": {"appearances": 1, "boss": {"rdb": "rbs_dozy", "pop": "1", "hp": "20000",
            "hpm": "20000", "sz": "149", "dc": "0", "end": "$now+7200"}}}})");
    const char* only = std::getenv("VEXA_ERRAND");
    for (const Errand& errand : kErrands) {
        if (only && errand.name != std::string_view(only)) continue;
        SCOPED_TRACE(errand.name);
        const auto before = belongings();
        if (errand.world) CGameTool::Scene::DirectWorldSceneChange(errand.world);
        server.loseAnswers(!pause);
        for (const std::string& widgets : errand.touches)
            if (!touch(widgets)) break;
        beginStep();  // such as the battle to which it has led
        ASSERT_TRUE(goHome()) << names();
        server.loseAnswers(false);
        expectPaidOnce(errand, before);
    }
    if (!pause) EXPECT_THAT(server.refusals(), testing::IsEmpty());
}

}  // namespace
