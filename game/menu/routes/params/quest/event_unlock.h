// For the dialog that unlocks an event.
#pragma once

#include "game/app/scene/scene_param.h"

struct tWorldParam;

struct tEventUnlock {
    const tWorldParam* world = nullptr;
};
using CEventUnlockParam = TSceneParam<tEventUnlock>;
