#include "game/app/scene_openers.h"

#include "game/app/scene_manager.h"

void CGameTool::Scene::ToTitle() { CSceneManager::SafePopPush("", "menu_title", nullptr, true); }
