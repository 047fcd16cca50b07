// What the screens of quests share (CQuestTrait): which worlds are new to the player, and whether there is
// stamina for something. Its plain rules are in game/data/rules: quest_worlds.h, quest_campaigns.h.
#pragma once

#include <functional>

#include "game/data/rules/quest/quest_campaigns.h"
#include "game/data/rules/quest/quest_worlds.h"

class CMenuDialogBaseNode;

namespace CQuestTrait {

// --- Worlds that were seen. Before the tutorials are finished nothing is new. ---
inline constexpr const char* mIdentifier = "quest";
int ToUniqueNumber(const tWorldParam* world);
bool IsNewItem(const tWorldParam* world);
bool HasNewItem(Time now);
void Memorize(const tWorldParam* world);
void Memorize(const std::vector<const tWorldParam*>& worlds);
void Save();

// --- Stamina ---
// What the stage that the quest's data names costs under the campaigns of this moment, or the challenge, for
// which there are none. The data takes it over.
int UpdateCost();
// Runs the action if the player can pay for it, and answers whether. Otherwise stamina is offered, or the
// player is told that even all of it would be too little.
bool TryExecute(int cost, int current, int maximum, CMenuDialogBaseNode* screen,
                const std::function<void()>& action);
void OfferStamina(CMenuDialogBaseNode* screen, int missing);

}  // namespace CQuestTrait
