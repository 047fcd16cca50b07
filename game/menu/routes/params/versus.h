// What the screens of colosseum, raid and tower are opened with.
#pragma once

#include <string>
#include <vector>

#include "game/app/scene/scene_param.h"

struct tColosseumParam;

// Every screen of the colosseum gets the season.
struct tColosseumInit {
    const tColosseumParam* season = nullptr;
};
using CColosseumInitParam = TSceneParam<tColosseumInit>;

// The effects in force, of a colosseum season or by their ids with "|" between them, and whom they may
// concern.
struct tFieldEffects {
    std::string effectIds;
    const tColosseumParam* season = nullptr;
    std::vector<std::string> charaIds;
};
using CFieldEffectsParam = TSceneParam<tFieldEffects>;
