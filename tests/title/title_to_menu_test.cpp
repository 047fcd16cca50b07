// What comes between the title and the home, by how the player's game stands.
#include "game/app/scene/scene_manager.h"
#include "game/data/device/save_data.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/goods/login_bonus.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/status.h"
#include "tests/support/game_test.h"

namespace {

// Checks which screens a player passes between the title and the home. Each case changes the user
// data with prepare, and the test then opens title_to_menu, notes every screen that stays and pops
// it so that the next can come. The names are joined into one string and compared with stops, so a
// missing, extra or misplaced screen fails the case. The data has to be prepared before
// title_to_menu opens.
const struct Case {
    const char* name;
    // A plain function pointer, so the lambdas below can't capture anything and reach the data
    // through the singletons.
    void (*prepare)();
    // The scene names in order, each followed by a space, the last one too.
    const char* stops;
} kCases[] = {
    {"nothing has come up", [] {}, "webview_notice_w menu_home "},
    {"after the story line", [] { tUserStatus::Instance().tutorialProgress = 0b1; }, "prologue "},
    {"after the prologue", [] { tUserStatus::Instance().tutorialProgress = 0b11; },
     "tutorial_homerecommend "},
    {"an egg is to hatch", [] { tUserStatus::Instance().tutorialProgress = 0b111; }, "menu_eggdetail "},
    {"the machine with the egg is missing",
     [] {
         // Three steps done makes the egg the next one, as in the case before. Without a machine
         // there is no egg to show, and the way leads home.
         tUserStatus::Instance().tutorialProgress = 0b111;
         tUserBreedMachine::Instance().clear();
     },
     "menu_home "},
    {"Twitter can't be used here",
     [] {
         // The player is linked, but there is no id to go with it: first a message, then the
         // logout, then the usual way.
         tUserStatus::Instance().snsLink = 2;
         tUserStatus::Instance().twitterId.clear();
     },
     "messagebox twitter_logout webview_notice_w menu_home "},
    {"a new day", [] { tUserLoginBonus::Instance().items.emplace_back(); },
     "menu_loginbonusscheduler webview_notice_w menu_home "},
    {"the shop has news", [] { tShop::Instance().goodsDialogs.emplace_back(); },
     "webview_notice_w menu_shop_inductiondialogtoshop menu_home "},
    {"a child waits for its parent's place",
     [] {
         tShop::Instance().goodsDialogs.emplace_back();
         // The shop's news now comes in its view-only form, and the child's dialog takes the place
         // of the home.
         tUserBreedMachine::Instance().machines[0]->status = 2;
     },
     "webview_notice_w menu_shop_inductiondialogviewonly menu_check_charachangegeneration_dialog "},
    {"a colosseum is on",
     [] {
         tColosseumData::Instance().state = 1;
         tColosseumData::Instance().colosseumId = "col_0001";
     },
     "webview_notice_w colosseum_scheduler "},
};

struct TitleToMenu : GameTest, testing::WithParamInterface<Case> {
    // Waits for the next screen that stays.
    std::string nextStop() {
        std::string last;
        // A screen counts as a stop after 60 frames in a row without a change; any change starts
        // the count again. title_to_menu itself is passed over. After 600 frames the last scene
        // seen is returned, so a flow that hangs fails the comparison instead of running on.
        for (int frame = 0, still = 0; frame < 600 && still < 60; ++frame) {
            frames(1);
            still = scene() == last && last != "title_to_menu" ? still + 1 : 0;
            last = scene();
        }
        return last;
    }
};

TEST_P(TitleToMenu, StopsWhereThePlayerIsNeeded) {
    // Only the order of the stops counts here.
    standIn({"prologue", "tutorial_homerecommend", "menu_eggdetail", "twitter_logout",
             "menu_loginbonusscheduler", "menu_shop_inductiondialogtoshop",
             "menu_shop_inductiondialogviewonly", "menu_check_charachangegeneration_dialog",
             "colosseum_scheduler"});
    // The cases are told apart by number in the test names, so the trace says which one failed.
    SCOPED_TRACE(GetParam().name);
    tSaveData::Instance().SetResourceVersion(20);
    GetParam().prepare();
    open("title_to_menu");
    std::string stops;
    // From the menus no way leads back.
    for (int i = 0; i < 6; ++i) {
        std::string stop = nextStop();
        stops += stop + " ";
        // The menus and the colosseum are the end of the way. Popping them would not bring another
        // stop.
        if (CSceneManager::SearchScene("glmenu") || stop == "colosseum_scheduler") break;
        CSceneManager::SafePop();
    }
    EXPECT_EQ(stops, GetParam().stops);
}
INSTANTIATE_TEST_SUITE_P(, TitleToMenu, testing::ValuesIn(kCases));

}  // namespace
