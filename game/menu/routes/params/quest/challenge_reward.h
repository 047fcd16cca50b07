// For "challenge_reward_list" (nsChallengeReward::CInitParam).
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

struct tChallengeReward {
    std::string worldId;
};
using CChallengeRewardParam = TSceneParam<tChallengeReward>;
