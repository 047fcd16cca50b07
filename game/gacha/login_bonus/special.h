// The cards of login events, which fill one slot on each day that counts.
#pragma once

#include <functional>

#include "game/app/scene/scene_param.h"

// For "menu_loginbonusspecial".
struct tLoginBonusSpecial {
    std::function<void()> onFinished;
    bool isPreview = false;
};
using CLoginBonusSpecialParam = TSceneParam<tLoginBonusSpecial>;
