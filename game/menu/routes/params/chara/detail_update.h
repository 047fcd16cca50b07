// What the detail of an alien gets back from a screen above it (nsCharaParts::CUpdatePartsParam).
#pragma once

#include "game/app/scene/scene_param.h"

struct tDetailUpdate {
    bool isAwakened = false;
};
using CUpdatePartsParam = TSceneParam<tDetailUpdate>;
