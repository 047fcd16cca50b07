// For "menutop".
#pragma once

#include "game/app/scene/scene_param.h"

struct tMenuTop {
    // What it leads to at once.
    enum tKind {
        kTop = 0,
        kShips,
        kItems,
        kProfile,
        kSettings,
        kHowToPlay,
        kOfficialSite,
        kOfficialCommunity,
    };

    tKind kind = kTop;
};
using CMenuTopParam = TSceneParam<tMenuTop>;
