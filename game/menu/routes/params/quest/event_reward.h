// For "event_reward_list" and "raid_reward_list".
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

// One reward id serves both lists; the scene name tells them apart.
struct tEventReward {
    std::string rewardId;
};
using CEventRewardParam = TSceneParam<tEventReward>;
