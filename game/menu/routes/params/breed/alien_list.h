// For "menu_charalist_breedselect".
#pragma once

#include "game/app/scene/scene_param.h"

struct tBreedAlienList {
    bool isLesson = false;  // the guide then chooses
};
using CBreedAlienListParam = TSceneParam<tBreedAlienList>;
