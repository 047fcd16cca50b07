// For "menu_charatop".
#pragma once

#include "game/app/scene/scene_param.h"

struct tCharaTop {
    // What it leads to at once.
    enum tKind { kTop, kParty, kList, kSale, kDex };

    tKind kind = kTop;
};
using CCharaTopParam = TSceneParam<tCharaTop>;
