// For "menu_deckselect" before a match with another player. Without it the screen leads into the quest that
// the quest's data names.
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"

struct tDeckSelect {
    enum tUserType { kFriend, kRecommended };

    std::string worldId, stageId;
    unsigned cost = 0;
    std::string opponentId;
    tUserType userType = kFriend;
    unsigned opponentDeck = 0;
};
using CDeckSelectParam = TSceneParam<tDeckSelect>;
