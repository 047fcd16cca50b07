// What the player may enter and has done, by the ids of stages and worlds.
#pragma once

#include <string>

#include "game/app/base/time/time.h"

class CCharaDeckUtil;
struct tStageParam;
struct tWorldParam;

namespace CGameTool::Quest {

bool IsPlay(const std::string& stageId);
bool IsClear(const std::string& stageId);
// Its event runs, and the ticket for it holds.
bool IsOpenWorld(const tWorldParam& world, Time now);
// Everything at once: the event runs, the ticket holds, the conditions are met, the server has opened it.
bool IsOpenedStage(Time now, const std::string& stageId);
// A cleared stage or a rank that the world or stage demands.
bool IsPassWorldCondition(const std::string& worldId);
bool IsPassUserCondition(const std::string& stageId);
// Whether the ticket for the world still holds.
bool IsOpenTicketArea(const std::string& worldId, Time now);
// For how long its area can still be entered; and for how long with a new ticket, which doesn't outlast the
// event.
Time TicketSecondsLeft(const tWorldParam& world, Time now);
Time NewTicketSeconds(const tWorldParam& world, Time now);
// Belongs to an event that never ends.
bool IsEndless(const std::string& worldId);
std::string GetWorldName(const std::string& stageId);
// In the challenge of that world; those in another one don't count.
unsigned ChallengeWins(const std::string& worldId);

// What the stage demands of the deck; the message is empty for an unknown demand.
bool IsPassDeckCondition(const std::string& stageId, int deck, const CCharaDeckUtil& decks);
std::string DeckConditionMessage(const tStageParam* stage);
std::string DeckConditionMessage(const std::string& stageId);

// Back to the menus, to the place that the quest was entered from. Both fade out first.
void BattleQuestEnd();
void StoryQuestEnd();

}  // namespace CGameTool::Quest
