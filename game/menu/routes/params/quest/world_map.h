// For "menu_map" (CWorldMapManager::CInitParam).
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

struct tWorldMap {
    std::string worldId;
};
using CWorldMapParam = TSceneParam<tWorldMap>;
