// How a battle or story hands over to what follows it:
//
//     CSceneManager::SafeReplace("scenescheduler_questend", CQuestEndParam::create(tQuestEnd::kRaid,
//     tQuestEnd::kWon), true);
#pragma once

#include "game/app/scene/scene_param.h"

struct tQuestEnd {
    enum tType { kQuest, kColosseum, kFriendMatch, kRecommendMatch, kRaid };
    enum tRoute { kWon, kLost, kStory };

    tType type = kQuest;
    tRoute route = kWon;
};
using CQuestEndParam = TSceneParam<tQuestEnd>;
