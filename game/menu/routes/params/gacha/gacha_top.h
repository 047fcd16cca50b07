// For "menu_gacha".
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

struct tGachaTop {
    std::string gachaId;  // shown first
};
using CGachaTopParam = TSceneParam<tGachaTop>;
