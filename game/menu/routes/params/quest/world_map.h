// For "menu_map".
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

// Names the world to map; the return from a story opens the scene without it.
struct tWorldMap {
    std::string worldId;
};
using CWorldMapParam = TSceneParam<tWorldMap>;
