// For the stage lists of events.
#pragma once

#include "game/app/scene/scene_param.h"

struct tWorldParam;

// The stages of an event. Events of different kinds have different screens.
struct tEventStages {
    const tWorldParam* world = nullptr;

    const char* GetSceneName() const;
};
using CEventStagesParam = TSceneParam<tEventStages>;
