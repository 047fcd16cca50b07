// For "menu_dex_invoker", which hands it to "menu_dextop".
#pragma once

#include "game/app/scene/scene_param.h"

struct tDexTop {
    // The first tab, and with it where the way back leads.
    enum tKind { kFromHome, kFromCharaTop, kShips, kRanking };

    tKind kind = kFromHome;
};
using CDexTopParam = TSceneParam<tDexTop>;
