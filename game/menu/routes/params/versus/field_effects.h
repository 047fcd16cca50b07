// For "menu_colosseum_fieldeffects_dialog".
#pragma once

#include <string>
#include <vector>

#include "game/app/scene/scene_param.h"

struct tColosseumParam;

// The effects in force, of a colosseum season or by their ids with "|" between them, and whom they may
// concern.
struct tFieldEffects {
    std::string effectIds;
    const tColosseumParam* season = nullptr;
    std::vector<std::string> charaIds;
};
using CFieldEffectsParam = TSceneParam<tFieldEffects>;
