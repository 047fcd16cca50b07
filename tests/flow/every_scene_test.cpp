// A banner may name any scene, and opens it over the home without a parameter.
#include "engine/base/missing.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/menu/routes/scene_openers.h"
#include "tests/flow/wanderer.h"
#include "game/app/stage/nodes.h" //TMP
#include "engine/ui/widget.h" //TMP

namespace {

// The names are dealt out to so many games, which run side by side.
constexpr int kGames = 6;

struct ABanner : Wanderer, testing::WithParamInterface<int> {};

TEST_P(ABanner, LeadsIntoNoTrap) {
    const std::vector<const char*> names = CSceneFactory::Names();
    for (size_t i = GetParam(); i < names.size(); i += kGames) {
        if (getenv("FROM") && std::string(names[i]) <= getenv("FROM")) continue; //TMP
        if (getenv("ONLY") && !strstr(getenv("ONLY"), (" " + std::string(names[i]) + " ").c_str())) continue; //TMP
        std::cout << "opening " << names[i] << std::endl;  // for when it crashes
        SCOPED_TRACE(names[i]);
        CGameTool::Scene::ToSceneForBanner(names[i]);
        wait(0.3f);
        if (scene() == names[i]) { wait(0.7f); int n = 0; CAppTool::foreach(CSceneManager::SearchScene(names[i]), [&](Node* x, int) { n += x->isVisibleInTree() && !x->getListeners().empty() && dynamic_cast<Widget*>(x); }); if (scene() == names[i] && n == 0) std::cout << "BLANK " << names[i] << " key " << CSceneManager::IsEnableKeyback() << std::endl; } //TMP
        if (scene() != "menu_home") wander();
        if (!findHome(100)) { //TMP
            std::cout << "TRAP " << names[i] << " :"; for (auto& n : CSceneManager::CollectSceneNames()) std::cout << " " << n; std::cout << std::endl; _exit(3); //TMP
        } //TMP
        for (auto& m : missing::list()) std::cout << "MISS " << names[i] << " " << m << std::endl; //TMP
        missing::clear(); //TMP
        if (CSceneManager::CollectSceneNames().size() > 4) { std::cout << "DEEP " << names[i] << std::endl; CSceneManager::_PopRepeatStable("", nullptr, false); enterHome(); } //TMP
    }
}

INSTANTIATE_TEST_SUITE_P(ToAnyScene, ABanner, testing::Range(0, kGames));

}  // namespace
