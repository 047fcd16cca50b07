// For "menu_loginbonusscheduler".
#pragma once

#include "game/app/scene/scene_param.h"

// Two separate flags; by default it is neither tutorial nor preview.
struct tLoginBonusSchedule {
    bool isTutorial = false;
    bool isPreview = false;
};
using CLoginBonusScheduleParam = TSceneParam<tLoginBonusSchedule>;
