// What the player is shown after a quest, before the menus come back.
#pragma once

#include <string>
#include <vector>

#include "game/app/sdk/tapjoy_placement.h"
#include "game/data/user/quest/raid.h"
#include "game/menu/routes/params/quest/quest_end.h"

namespace nsSceneScheduler {

bool IsResult(tQuestEnd end);
bool IsTutorial(tQuestEnd end);
bool IsShopInduction();
// Prompts, now and then: to rate the game, to tweet or invite, to look at offers.
bool IsReview(tQuestEnd end);
bool IsTwitter(tQuestEnd end);
bool IsTapjoy(tQuestEnd end);

// Tweets and invitations take turns.
const char* TwitterPrompt();
std::vector<CGameTool::nTapjoyPlacementID> OffersAfter(tQuestEnd end);

// The raid boss that the quest has brought to light, or null. `known` is the one from before.
const tRaidBossData* SearchNewRaidBoss(const Records<tRaidMyStageData>& stages, unsigned known, Time now);

}  // namespace nsSceneScheduler
