// A banner may name any scene, and opens it over the home without a parameter.
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/routes/scene_openers.h"
#include "tests/flow/wanderer.h"

namespace {

// The names are dealt out to so many games, which run side by side.
constexpr size_t kGames = 8;
// The background, the bars, the home, and what has opened them.
constexpr size_t kScenesAtHome = 4;

struct ABanner : Wanderer, testing::WithParamInterface<size_t> {};

TEST_P(ABanner, LeadsIntoNoTrap) {
    mayMiss("frame: hme_scr01.png");  // the home goes on below "reload_resources", which takes its pictures
    const std::vector<const char*> names = CSceneFactory::Names();
    for (size_t i = GetParam(); i < names.size(); i += kGames) {
        std::cout << names[i] << std::endl;  // for when it crashes
        CGameTool::Scene::ToSceneForBanner(names[i]);
        wait(0.3f);
        if (scene() != "menu_home") touchTopScene();
        ASSERT_TRUE(findHome(200)) << names[i] << " leads to\n" << CSceneManager::PrintS();
        if (CSceneManager::CollectSceneNames().size() <= kScenesAtHome) continue;
        CSceneManager::_PopRepeatStable("", nullptr, false);  // a second home, over the first
        enterHome();
    }
}

TEST_F(Wanderer, AProfileOverASceneThatShowsNothingLeavesNoDarkScreen) {
    for (const char* name : {"acceleration", "glbg", "glmenu"}) {
        CGameTool::Scene::ToSceneForBanner(name);
        wait(0.3f);
        nsProfileDetail::PushSceneOwner(nullptr, tProfileView::kOwn);
        tap("profile_detail/button_back");
        wait(1);
        ASSERT_TRUE(findHome(20)) << name << " leads to\n" << CSceneManager::PrintS();
    }
}

INSTANTIATE_TEST_SUITE_P(ToAnyScene, ABanner, testing::Range<size_t>(0, kGames));

}  // namespace
