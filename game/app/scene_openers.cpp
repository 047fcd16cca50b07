/*
 * Replaces the screens with the title, or takes the web page off the top in a registered one-time
 * call, with a flag in the menu state barring repeats meanwhile.
 */
#include "game/app/scene_openers.h"

#include "game/app/call.h"
#include "game/app/scene_manager.h"
#include "game/data/user/menu_temp.h"

namespace CGameTool::Scene {

void ToTitle() { CSceneManager::SafePopPush("", "menu_title", nullptr, true); }

void PopWebView() {
    CMenuTemp& menu = CMenuTemp::Instance();
    if (!menu.IsWebViewState()) return;
    menu.SetWebViewState(false);  // a page may ask twice
    CAppCall::RegistOnce([] {
        CSceneManager::SafePop();
        CMenuTemp::Instance().SetWebViewState(true);
    });
}

}  // namespace CGameTool::Scene
