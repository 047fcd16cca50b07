// For the dialog of an accomplished mission.
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

struct tMissionDialog {
    std::string missionId;
};
using CMissionDialogParam = TSceneParam<tMissionDialog>;
