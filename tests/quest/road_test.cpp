// The main road, by real taps and over a real connection: from the home into a battle, and back on the map.
#include <gmock/gmock.h>

#include "engine/scene/engine.h"
#include "game/app/base/numbers.h"
#include "game/app/scene/scene_manager.h"
#include "game/battle/mode/scene.h"
#include "game/data/rules/player_points.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/world.h"
#include "game/data/user/status.h"
#include "game/menu/routes/quest_openers.h"
#include "tests/quest/quest_test.h"

namespace {

using Names = std::vector<std::string>;

// Plays whole rounds, from the home through planet, stage and party into a battle, and through the
// results back to the menus. toBattle() walks the way in, decide() fells one side, and
// readResults() taps on and tells which screens it met. Between these the tests compare stamina,
// gold, open stages and the ship's place. Values to compare with are read before the battle, since
// it changes them. The last two tests follow the guided steps of a beginner instead.
struct Road : QuestTest {
    Road() { patience = 40; }

    void toBattle(const std::string& planet, int stage) {
        // The home is entered only if its button is not in sight, so a test may come from there or
        // from another menu.
        if (!sees("button_quest")) enterHome();
        tap("button_quest");
        tap("panel_1=" + planet + "/panel_touch");
        waitForScene("menu_map");
        wait(0.3f);
        tapStage(stage);
        tap("button_2");
        tap("menu_deckselect/button");
        waitForScene("battle");
    }

    // Taps on until the menus are back, and answers the screens on the way.
    Names readResults() {
        Names seen;
        // It may be on its way out already.
        auto touch = [this](const char* button) {
            // A button that is already gone gives a tap at the origin, not a null pointer
            // followed.
            tapAt(find(button) ? find(button)->getWorldBox().center() : Vec2());
        };
        waitUntil("the menus", [&] {
            // Each screen is noted once, at its first sight. This comes before the check for the
            // end, so the menu that is reached is in the answer as well.
            if (scene().starts_with("menu_") && !std::ranges::count(seen, scene())) seen.push_back(scene());
            if (scene() == "menu_map" || scene() == "menu_quest_top") return true;
            // The scene is asked for anew at every step, because the tap before may have changed
            // it. The rank screen gets two taps in a round, its button's and the general one.
            if (scene() == "menu_friendrequest") tap("menu_friendrequest/button_back");
            if (scene() == "menu_promotion_review") touch("=Not now");
            if (scene() == "menu_resultrankup") touch("button_1");
            if (scene().starts_with("menu_result")) tapAt({320, 200});
            return false;
        });
        return seen;
    }
};

TEST_F(Road, AnEditedPartyFights) {
    enterHome();
    // The order is the way through the menus: the ship, its parties, a place in the party, and the
    // alien for it.
    for (const char* widget : {"button_spaceship", "=Parties", "panel_character_20", "chara_6"}) tap(widget);
    waitForScene("menu_spaceship_deck");
    toBattle("Chirpia", 3);
    auto* host = static_cast<nsBattle::CBattleScene*>(CSceneManager::SearchScene("battle"));
    ASSERT_TRUE(host);
    Names party;
    waitUntil("three fighters", [&] {
        // The list is made anew on each look, as the fighters need not all be there at once.
        // Others may stand on the player's side too, so the names are compared as a subset.
        party.clear();
        for (auto* fighter : host->Battle()->ListingCharacters(CRoster::kActive | CRoster::kPlayerSide))
            party.push_back(fighter->Name());
        return party.size() >= 3;
    });
    EXPECT_THAT(party, testing::IsSupersetOf({"Pubulon", "Captain Zogg", "Boltina"}));
}

TEST_F(Road, AVictoryOpensTheNextStageAndShowsInTheBar) {
    // One point short of the 7812 that rank 24 takes, so whatever experience the battle gives
    // brings the new rank and its screen.
    change(R"({"status": {"exp": "7811"}, "lib": {"f0": "0"}})");
    int gold = owned("itm0003"), stamina = CGameTool::MenuData::NowAp();
    toBattle("Chirpia", 3);
    // The stage's 4 stamina are gone as soon as the battle is up, before it is decided.
    EXPECT_EQ(CGameTool::MenuData::NowAp(), stamina - 4);
    decide(CRoster::kEnemySide);
    EXPECT_THAT(readResults(),
                testing::IsSupersetOf({"menu_resultspecialreward", "menu_resultexperience",
                                       "menu_resultrankup", "menu_resultreward", "menu_resultappear"}));
    waitFor("txt_plt");
    wait(0.5f);
    EXPECT_EQ(find("own_ship")->getPosition(), find("img_map_ico_1_4")->getPosition());
    EXPECT_TRUE(CGameTool::Quest::IsOpenedStage(CGameTool::NowTime(), "stg01000204"));
    EXPECT_GT(owned("itm0003"), gold);
    // The bar is compared with the user's data as they are now, so it must have been refreshed
    // after the battle and not show the old 7811.
    EXPECT_TRUE(sees("glmenu/=" + std::to_string(tUserStatus::Instance().exp) + "/8300")) << "of rank 25";
    EXPECT_TRUE(sees("glmenu/=" + CAppTool::StringConvertByComma(owned("itm0003"))));
    picture("back");
    back();
    waitForScene("menu_quest_top");
    EXPECT_TRUE(sees("txt_planet"));
}

TEST_F(Road, TheLastStageOfAPlanetLeadsToTheListWithTheNextOne) {
    change(R"({"quest": {"ql": {"wrd010002": {"op": "62", "cl": "30"}}}})");
    toBattle("Chirpia", 5);
    decide(CRoster::kEnemySide);
    // After the last stage the way back passes a question that readResults() declines, and ends at
    // the list of planets instead of the map.
    EXPECT_THAT(readResults(), testing::Contains("menu_promotion_review"));
    waitFor("panel_1=Chirpia/img_clear");
    // Seeing the next planet is not enough: its first stage has to lead into a battle as well.
    tap("panel_1=Scrapyard Seven/panel_touch");
    waitForScene("menu_map");
    wait(0.3f);
    tapStage(1);
    tap("button_2");
    tap("menu_deckselect/button");
    waitForScene("battle");
}

TEST_F(Road, ADefeatCostsTheStaminaAndLeadsBackToTheSameStage) {
    int stamina = CGameTool::MenuData::NowAp();
    tQuestGameData::Instance().nextText = "stg02000102";  // a victory in an event leads to no map
    enterHome();
    // Goes to the stage without passing the map, so the map at the end cannot be one that was left
    // open underneath.
    CGameTool::Scene::DirectStageSceneChange("stg01000203", CGameTool::NowTime());
    tap("button_2");
    tap("menu_deckselect/button");
    waitForScene("battle");
    // Felling the player's own side ends at the offer to continue, where decide() stops. Going
    // back from there asks whether to give up, and the button confirms it.
    decide(CRoster::kPlayerSide);
    wait(0.5f);
    back();
    waitForScene("battle_menu_giveup");
    tap("button_1");
    // A defeat skips the first screen of the results altogether.
    EXPECT_THAT(readResults(), testing::Not(testing::Contains("menu_resulttop")));
    waitFor("txt_plt");
    EXPECT_EQ(find("own_ship")->getPosition(), find("img_map_ico_1_3")->getPosition());
    EXPECT_TRUE(sees("cursor"));
    EXPECT_FALSE(CGameTool::Quest::IsOpenedStage(CGameTool::NowTime(), "stg01000204"));
    // Giving up returns nothing of the 4 stamina, and the ship stays at stage 3 with the fourth
    // still closed.
    EXPECT_EQ(CGameTool::MenuData::NowAp(), stamina - 4);
}

TEST_F(Road, TheFirstBattleIsLedThroughStepByStep) {
    change(R"({"quest": {"ql": {"wrd010001": {"op": "2", "cl": "0"}}}})");
    auto follow = [this](const std::string& from, const std::string& widget) {
        waitForScene(from);
        wait(1.5f);
        picture(from);
        // Taps again and again until the scene changes, because a single tap may meet the guide
        // while it is still speaking. The widget is sought only while its own screen is on top,
        // and a round without it simply passes.
        waitUntil("the way on from " + from, [&] {
            if (Node* target = scene() == from ? find(widget) : nullptr)
                tapAt(target->getWorldBox().center());
            return scene() != from;
        });
    };
    // The second lesson, too, when the first battle was won in an event.
    for (const char* lesson : {R"({"status": {"tui": "31"}})", R"({"status": {"tui": "255"}})"}) {
        change(lesson);
        // With a single planet left in the list, "panel_touch" needs no planet's name to be the
        // right one.
        tWorldListData::Instance().worlds.resize(1);
        enterHome();
        follow("menu_home", "button_quest");
        follow("menu_quest_top", "panel_touch");
        follow("menu_map", "img_map_ico_1_1");
        follow("menu_questsolomultiselect", "button_2");
        follow("menu_deckselect", "button");
        waitForScene("battle_tutorial");
        // The second lesson has to start from a fresh game, not from within the first one's
        // battle.
        restart();
    }
}

TEST_F(Road, AfterTheSecondBattleTheMapLeadsHome) {
    change(R"({"status": {"tui": "511"}, "brdmcn": {"bml": {"1": {"psid": 5}}}})");
    // The screens are stacked directly, without the waits of show(), so the tapping starts while
    // the map is still new.
    for (auto* name : {"glbg", "glmenu", "menu_quest_top", "menu_map"}) open(name);
    waitUntil("the home", [this] {
        if (Node* home = find("button_home")) tapAt(home->getWorldBox().center());
        return scene() == "menu_home";
    });
    // The taps begin at once. A home reached within the first 60 frames would mean that they had
    // cut the guide short.
    EXPECT_GT(Engine::get().getFrameNumber(), 60u) << "not before the guide has spoken";
}

}  // namespace
