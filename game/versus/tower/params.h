// What the screens of the tower open each other with.
#pragma once

#include "game/app/scene/scene_param.h"
#include "game/versus/tower/floors.h"

namespace nsTowerChallenge {

// For "menu_towerchallenge_partyselect".
struct tPartySelect {
    const tChallengeEventParam* step = nullptr;
};
using CPartySelectParam = TSceneParam<tPartySelect>;

// For "menu_towerchallenge_reward".
struct tRewardData {
    tFloorDict floors;
    int cleared = 0;
};
using CRewardListParam = TSceneParam<tRewardData>;

}  // namespace nsTowerChallenge
