// The dex, the library and the spaceships.
#include <gmock/gmock.h>

#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/status.h"
#include "game/menu/routes/scene_openers.h"
#include "game/social/ranking_row.h"
#include "tests/chara/chara_test.h"

namespace {

using Collection = CharaTest;

// A group takes the place of its last member: the two 90s stand second and third, so both get 3,
// and 80 follows with 4.
TEST(DexRanks, EqualValuesShareTheLastPlaceOfTheirGroup) {
    EXPECT_THAT(PlacesOf({100, 90, 90, 80}), testing::ElementsAre(1, 3, 3, 4));
}

// Walks through the three tabs in one visit, so each part starts from the state that the one
// before has left.
TEST_F(Collection, TheDexShowsWhatWasOwnedAndLeadsBack) {
    enterMenu();
    tap("button_4");
    waitFor("cha0001/img_new");
    wait(0.5f);
    picture("aliens");
    EXPECT_FALSE(sees("cha0021/img_icn_star")) << "only seen";
    EXPECT_EQ(text("txt_description"), "1 more kind for this ship");
    tap("cha0001");
    waitForScene(kDetail);
    EXPECT_EQ(text("txt_lv"), "Lv.10/10");
    tap("button_back");
    tap("button_sort_2");
    EXPECT_FALSE(sees("cha0019"));
    // The mark for new was there before the visit to the detail screen; coming back must show the
    // alien without it.
    EXPECT_TRUE(sees("cha0001") && !sees("cha0001/img_new"));

    tap("button_tab_2");
    wait(0.2f);
    picture("ships");
    tap("shi0003");
    // A ship that isn't known yet shows question marks for its name.
    waitFor("=????");
    EXPECT_FALSE(sees("button_1")) << "the dex doesn't lead to the shop";
    tap("button_3");

    tap("button_tab_3");
    tap("button_sort_4");
    EXPECT_TRUE(sees("panel_1=Captain/img_window_1"));
    wait(0.2f);
    picture("ranking");
    tap("button_back");
    waitForScene("menu_charatop");
}

// Takes the screen away from outside instead of through its back button. The fade is shared by all
// scenes, so one left dark would cover whatever comes next.
TEST_F(Collection, ADexThatIsTakenAwayLeavesNoDarkScreen) {
    enterMenu("menu_dextop");
    wait(0.6f);
    CSceneManager::SafePop(nullptr, /*endFirst=*/true);
    wait(1);
    EXPECT_NE(scene(), "menu_dextop");
    EXPECT_FALSE(CFadeST::mpInstance->IsFadeOut());
}

TEST_F(Collection, TheLibraryListsTheUnknownOnlyByNumber) {
    enterMenu("menu_charalibrary");
    wait(0.6f);
    EXPECT_EQ(text("txt_top_2"), "10/11");
    EXPECT_EQ(count("panel_touch"), 11u);
    picture("library");
    tap("button_sort2");
    tap("button_hp");
    wait(0.4f);
    // With this choice one panel fewer is listed, which leaves the 10 that the "10/11" at the top
    // counts.
    EXPECT_EQ(count("panel_touch"), 10u);
    tap("panel_touch[0]");
    waitForScene(kDetail);
    EXPECT_EQ(text("txt_name"), "Wild Wisp");
}

// Tries a ship the player lacks first, then one he owns; only the second dialog leads to a change.
TEST_F(Collection, AnotherShipIsBoardedAndKept) {
    enterMenu("menu_spaceship_list");
    tap("button_htn");
    wait(0.3f);
    picture("hint");
    tap("button_1");
    tap("shi0004/img_icon");
    wait(0.3f);
    picture("lacking");
    tap("button_3");
    tap("shi0002/img_icon");
    wait(0.3f);
    picture("owned");
    tap("button_1");
    waitForScene("menu_spaceship_list");
    // The scene is checked again after a pause, so that a further change of scene right after the
    // return would be noticed.
    wait(0.5f);
    EXPECT_EQ(scene(), "menu_spaceship_list");
    EXPECT_EQ(text("txt_shipname"), "Mossy Saucer");
    picture("list");
    // After the restart the ship comes from what the server has stored, not from the memory of the
    // running game.
    restart();
    EXPECT_EQ(tUserStatus::Instance().spaceshipId, "shi0002");
}

// The first button_1 asks for the ship, the second closes the error. The list must stay open and
// still name the old ship.
TEST_F(Collection, ARefusedShipClosesOnlyItsDialog) {
    enterMenu("menu_spaceship_list");
    server.refuse("status/update");
    tap("shi0002/img_icon");
    tap("button_1");
    waitFor("txt_main");
    tap("button_1");
    wait(1);
    EXPECT_EQ(scene(), "menu_spaceship_list");
    EXPECT_EQ(text("txt_shipname"), "Tin Saucer");
}

// Two ships in one reply give two dialogs in a row. Their figures form a chain: the first ends at
// 10,000, where the second begins before it goes on to 15,000.
TEST_F(Collection, EachNewShipRaisesTheClassByOne) {
    enterMenu("test_blank");
    reply(
        R"({"shp": {"ufc": "1", "f0": "30"}, "shpcls": {"ct": "2", "li": [{"id": "shi0004"}, {"id": "shi0003"}]}})");
    CGameTool::Scene::PushGetSpaceShipDialog();
    for (auto [ship, figures] : {std::pair{"=Teapot", "5,000 10,000"}, {"=Cuckoo Clock", "10,000 15,000"}}) {
        waitFor(ship);
        EXPECT_EQ(text("txt_shipinfo_2_num_1") + " " + text("txt_shipinfo_2_num_next1"), figures);
        wait(0.3f);
        picture("class_up");
        tap("button_1");
    }
    waitForScene("test_blank");
    // Once both dialogs are confirmed nothing may be left to announce, or they would be due again.
    EXPECT_FALSE(tUserLibrary::Instance().IsNewGetSpaceShip());
}

// At the top the figures before and after are equal, so the dialog still comes but shows 30,000
// twice.
TEST_F(Collection, AShipBeyondTheTopClassChangesNoFigure) {
    enterMenu("test_blank");
    reply(R"({"shp": {"ufc": "1", "f0": "254"}, "shpcls": {"ct": "1", "li": [{"id": "shi0007"}]}})");
    CGameTool::Scene::PushGetSpaceShipDialog();
    waitFor("=Flying Museum");
    EXPECT_EQ(text("txt_shipinfo_2_num_1") + " " + text("txt_shipinfo_2_num_next1"), "30,000 30,000");
}

}  // namespace
