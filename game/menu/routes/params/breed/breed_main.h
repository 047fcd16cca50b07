// For "menu_breed_main".
#pragma once

#include <memory>

#include "game/app/scene/scene_param.h"

struct tFriendData;

struct tBreedMain {
    std::shared_ptr<tFriendData> partner;  // whose alien the player has chosen to breed with
};
using CBreedMainParam = TSceneParam<tBreedMain>;
