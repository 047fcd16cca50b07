// For "itemdetail".
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

struct tItemDetail {
    // The numbers have gaps: an entry added after kDetail without one becomes 9.
    enum eType { kDetail = 8, kObtain = 10, kSell = 15 };

    std::string itemId;
    eType type = kDetail;
};
using CItemDetailParam = TSceneParam<tItemDetail>;
