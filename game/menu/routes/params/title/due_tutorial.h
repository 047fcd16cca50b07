// For "menu_root_scheduler_questend_tutorial".
#pragma once

#include <cstdint>

#include "game/app/scene/scene_param.h"

// One tutorial after a quest.
struct tDueTutorial {
    uint32_t number = 0;  // CTutorialUtil::eTutorialNo
};
using CDueTutorialParam = TSceneParam<tDueTutorial>;
