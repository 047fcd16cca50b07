// For "challenge_reward_list".
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

// Carries the id of the world whose challenge rewards are listed.
struct tChallengeReward {
    std::string worldId;
};
using CChallengeRewardParam = TSceneParam<tChallengeReward>;
