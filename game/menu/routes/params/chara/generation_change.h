// For "menu_charachangegeneration" (what Generation::CreateInitParam makes).
#pragma once

#include <cstdint>

#include "game/app/scene/scene_param.h"

struct tGenerationChange {
    uint32_t machineId = 0;
};
using CGenerationChangeParam = TSceneParam<tGenerationChange>;
