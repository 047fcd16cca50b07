/*
 * An otherwise empty scene that is left by a touch, through the same KeyBackClicked as the back
 * key.
 */
#include "game/app/placeholder_scene.h"

#include "engine/input/events.h"
#include "game/app/scene_manager.h"

bool CPlaceholderScene::Initialize(Ref*) {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onBegan = [](Touch*, Event*) { return true; };
    listener->onEnded = [this](Touch*, Event*) { KeyBackClicked(); };
    addListener(listener);
    return true;
}

void CPlaceholderScene::KeyBackClicked() {
    auto names = CSceneManager::CollectSceneNames();
    // The last but one name is the scene a pop would uncover. Without one, or with "glmenu" there,
    // home takes this scene's place.
    bool canGoBack = names.size() > 1 && names[names.size() - 2] != "glmenu";
    if (canGoBack)
        CSceneManager::SafePop();
    else
        CSceneManager::SafeReplace("menu_home");
}
