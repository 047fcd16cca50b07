// Which worlds the player is offered, how an event stands, and who waits at the end of a stage.
#pragma once

#include <vector>

#include "game/app/base/time/time.h"

struct tEnemyParam;
struct tStageParam;
struct tWorldParam;

namespace CQuestTrait {

// The planets that the player has reached, then the worlds of all events, running or not. A ticket area is
// among them only while it is open or the player has a ticket.
std::vector<const tWorldParam*> SelectRecords(Time now);

// The first enemy of the last wave; null when a record on the way is missing.
const tEnemyParam* FindBossEnemyParam(const tStageParam* stage);
const tEnemyParam* FindBossEnemyParam(const char* stageId);

}  // namespace CQuestTrait

enum class nEventPanelState {
    Closed,
    Always,
    TicketOpen,
    TicketClosed,
    OpenUrgent,
    Locked,  // the player doesn't meet its condition
    Before,
    Open,
    After,
};
nEventPanelState gGetEventPanelState(const tWorldParam* world, Time now);

enum class nEventBoardState { None, New, Begun, Cleared };
nEventBoardState gGetEventBoardState(const tWorldParam* world);

// The events that the list shows, the most urgent first.
std::vector<const tWorldParam*> gListedEventWorlds(Time now);
