// For "spaceship_select_dialog".
#pragma once

#include "game/app/scene/scene_param.h"

struct tSpaceshipParam;

struct tShipDialog {
    // Counts from 1, so a zero matches none of the kinds.
    enum eSelectType { kOwned = 1, kInUse, kNotOwned, kOnlyShown };

    // A plain pointer that keeps nothing alive; null by default.
    const tSpaceshipParam* ship = nullptr;
    eSelectType type = kOnlyShown;
    bool isFromDex = false;
};
using CShipDialogParam = TSceneParam<tShipDialog>;
