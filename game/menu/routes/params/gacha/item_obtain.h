// For "itemobtain".
#pragma once

#include <functional>

#include "game/app/scene/scene_param.h"

// The item is the one that tItemList has to send.
struct tItemObtain {
    std::function<void()> onJump;  // before the player goes to a stage that drops it
};
using CItemObtainParam = TSceneParam<tItemObtain>;
