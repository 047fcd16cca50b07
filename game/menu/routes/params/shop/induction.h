// For the shop's advertisements.
#pragma once

#include <functional>

#include "game/app/scene/scene_param.h"

struct tShopInduction {
    std::function<void()> onToShop;  // when the player follows the advertisement
};
using CShopInductionParam = TSceneParam<tShopInduction>;
