/*
 * Each frame, resources and the app delegate are updated first, then the deferred calls run, scene
 * changes among them, and sound comes last; a singleton that is null is skipped.
 */
#include "game/app/scene/root.h"

#include "game/app/base/flow/background.h"
#include "game/app/base/flow/call.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/net/resource_manager.h"

CStable* CStable::Instance() { return CSceneManager::Instance()->GetRoot(); }

void CStable::update(float time) {
    if (CResourceManager::mpInstance) CResourceManager::mpInstance->Update();
    if (CAppDelegateST::mpInstance) CAppDelegateST::mpInstance->Update();
    CAppCall::Update();
    if (CCricketSound::mpInstance) CCricketSound::mpInstance->Update(time);
}
