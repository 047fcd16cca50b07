// For "menu_familytree". The ancestors are those of tUserTree.
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

struct tFamilyTree {
    enum eKind { kEgg, kChara };

    std::string id;  // of the alien's or the egg's record
    eKind kind = kChara;
};
using CFamilyTreeParam = TSceneParam<tFamilyTree>;
