// For the colosseum.
#pragma once

#include "game/app/scene/scene_param.h"

struct tColosseumParam;

// Every screen of the colosseum gets the season.
struct tColosseumInit {
    const tColosseumParam* season = nullptr;
};
using CColosseumInitParam = TSceneParam<tColosseumInit>;
