// For "menu_eggdetail".
#pragma once

#include <memory>

#include "game/app/scene/scene_param.h"
#include "game/menu/routes/params/chara/alien_screen.h"

struct tUserBreedMachineData;

struct tEggDetail {
    tAlienScreen screen;
    // Shared, so the machine's data stays alive as long as this holds it; null until set.
    std::shared_ptr<tUserBreedMachineData> machine;
};
using CEggDetailParam = TSceneParam<tEggDetail>;
