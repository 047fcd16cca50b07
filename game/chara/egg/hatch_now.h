// "menu_hatchrightnowconfirm": asks whether the egg is to hatch at once for gems, and lets it.
#pragma once

#include <cstdint>
#include <functional>

#include "game/app/scene/scene_param.h"

// CHatchRightNowConfirm::CInitParam
struct tHatchNow {
    uint32_t machineId = 0;
    std::function<void()> onHatched;
};
using CHatchNowParam = TSceneParam<tHatchNow>;
