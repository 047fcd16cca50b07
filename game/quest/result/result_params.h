// What the screens after a quest are opened with.
#pragma once

#include <functional>

#include "game/app/scene/scene_param.h"
#include "game/data/rules/quest/event_rules.h"
#include "game/menu/menu_dialog.h"

// For "menu_resultappear".
struct tResultAppear {
    int slotId = 0;
    std::function<void()> onTapStart, onEnd;
};
using CResultAppearParam = TSceneParam<tResultAppear>;

// For the dialogs that tell the rewards of an event: what they were given for, and what they are.
using tEventRewardEntity = std::pair<std::string, CEventTrait::tRewardItems>;
using CEventRewardResultParam = TMenuDialog<tEventRewardEntity>::CInitParam;

struct tChallengeEventQuest;
// Of a challenge or the tower (CResultChallengeReward::CreateEntity).
tEventRewardEntity CreateEntity(const tChallengeEventQuest& event);
