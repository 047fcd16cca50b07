// For "menu_quest_top".
#pragma once

#include "game/app/scene/scene_param.h"

struct tWorldParam;

struct tQuestTop {
    enum eTabs { kNormal, kEvent };

    eTabs tab = kNormal;
    const tWorldParam* world = nullptr;  // just unlocked, which the screen tells
    bool isCovered = false;              // another screen opens on top at once
};
using CQuestTopParam = TSceneParam<tQuestTop>;
