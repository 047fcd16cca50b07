// For "menu_check_charachangegeneration_dialog".
#pragma once

#include <functional>

#include "game/app/scene/scene_param.h"

struct tGenerationCheck {
    // Empty unless set, and an empty one must not be called.
    std::function<void()> onOk;
};
using CGenerationCheckParam = TSceneParam<tGenerationCheck>;
