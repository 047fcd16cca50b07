// What a list of aliens gets back from a screen above it (CMenuCharaListBase::CUpdateListParam).
#pragma once

#include "game/app/scene/scene_param.h"

struct tListUpdate {
    bool isChanged = false;  // the player's aliens are no longer those of the list
};
using CUpdateListParam = TSceneParam<tListUpdate>;
