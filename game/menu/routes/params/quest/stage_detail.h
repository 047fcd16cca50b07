// For "menu_questsolomultiselect".
#pragma once

#include "game/app/scene/scene_param.h"

// Holds only the cleared flag; the stage itself travels in tQuestGameData.
struct tStageDetail {
    bool isCleared = false;
};
using CStageDetailParam = TSceneParam<tStageDetail>;
