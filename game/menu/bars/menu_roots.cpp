/*
 * Ties each root screen to its scene name and requests a root only when another scene is current.
 */
#include "game/menu/bars/menu_roots.h"

#include "game/app/scene/scene_manager.h"
#include "game/menu/flow/pending_requests.h"

namespace nsMenu::nsGlobal {

const char* gGetRootSceneName(tRootType root) {
    // Indexed by tRootType. kRoots is the count and has no entry, so it must not be passed.
    constexpr const char* nRootScene[] = {"menu_home",     "menu_quest_top", "menu_breed_main",
                                          "menu_charatop", "menu_gacha",     "menu_shop"};
    return nRootScene[root];
}

bool gChangeCheck(tRootType root) { return !CSceneManager::IsCurrentScene(gGetRootSceneName(root)); }

bool gChangeRoot(tRootType root) {
    if (!gChangeCheck(root)) return false;
    nsCommunicationNeedsObserver::PushScene(gGetRootSceneName(root));
    return true;
}

}  // namespace nsMenu::nsGlobal
