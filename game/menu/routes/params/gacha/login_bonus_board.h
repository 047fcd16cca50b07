// For "menu_loginbonus".
#pragma once

#include "game/app/scene/scene_param.h"

// Both flags start false, so a default one requests neither.
struct tLoginBonusBoard {
    bool isPreview = false;
    bool isNormal = false;
};
using CLoginBonusBoardParam = TSceneParam<tLoginBonusBoard>;
