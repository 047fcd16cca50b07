/*
 * Works out which worlds the player is offered, how each event stands and which enemy closes a
 * stage. SelectRecords gathers candidates from the player's progress and the world table;
 * gListedEventWorlds narrows them to events worth showing and sorts them by what
 * gGetEventPanelState returns. The panel state rests on the event's terms, the world's condition
 * and the ticket area, the board state on the player's own progress. States are worked out afresh
 * at each call, so one pass should use one time throughout.
 */
#include "game/data/rules/quest/quest_worlds.h"

#include <algorithm>

#include "game/data/master/event/event_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/quest/world.h"
#include "game/data/user/status.h"

using namespace CGameTool::MenuData;

namespace {

bool isOutOfReach(const tWorldParam& world, Time now) {
    return world.eventType == tWorldParam::kTicket && !CGameTool::Quest::IsOpenTicketArea(world.id, now) &&
           tItemList::Instance().NumItem(world.mapItem) <= 0;
}

// Locked and TicketClosed end up at 1000, the bottom of the list. Only the order of the four
// numbers matters.
int priorityOf(nEventPanelState state) {
    using enum nEventPanelState;
    if (state == TicketOpen || state == OpenUrgent) return 4000;
    if (state == Always || state == Open) return 3000;
    return state == Before || state == After ? 2000 : 1000;
}

}  // namespace

std::vector<const tWorldParam*> CQuestTrait::SelectRecords(Time now) {
    std::vector<const tWorldParam*> worlds;
    for (auto& progress : tWorldListData::Instance().worlds) {
        // Progress may name a world that the table doesn't have; it is left out, so the list holds
        // no null from here.
        auto* world = tWorldParam::Find(progress->worldId.c_str());
        if (world && world->eventType == tWorldParam::kNormal) worlds.push_back(world);
    }
    for (auto* world : tWorldParam::Select(now))
        if (world->eventType != tWorldParam::kNormal && !isOutOfReach(*world, now)) worlds.push_back(world);
    return worlds;
}

const tEnemyParam* CQuestTrait::FindBossEnemyParam(const tStageParam* stage) {
    // Waves count from 0: of 5 waves, number 4 is the last.
    auto* wave = stage ? tEnemyWaveParam::Find(stage->EnemyWaveId(stage->WaveNum() - 1)) : nullptr;
    return wave ? tEnemyParam::Find(wave->sets[0].enemyId) : nullptr;
}

const tEnemyParam* CQuestTrait::FindBossEnemyParam(const char* stageId) {
    return FindBossEnemyParam(tStageParam::Find(stageId));
}

nEventPanelState gGetEventPanelState(const tWorldParam* world, Time now) {
    using enum nEventPanelState;
    if (!world) return Closed;
    const bool isTicket = world->eventType == tWorldParam::kTicket;  // which runs out also without an event
    // Time is checked ahead of the player's condition, so an event still to come shows Before even
    // to a player who couldn't enter it.
    if (world->eventId && IsEnableBeforeEvent(world->eventId, now)) return Before;
    if (!IsEnableEvent(world->eventId, now)) return IsEnableAfterEvent(world->eventId, now) ? After : Closed;
    if (!isTicket && IsEndlessEvent(world->eventId)) return Always;
    // This stands above the ticket check, so an open ticket area whose condition isn't met is
    // Locked.
    if (!CGameTool::Quest::IsPassWorldCondition(world->id)) return Locked;
    if (isTicket) return CGameTool::Quest::IsOpenTicketArea(world->id, now) ? TicketOpen : TicketClosed;
    return world->eventType == tWorldParam::kUrgent ? OpenUrgent : Open;
}

nEventBoardState gGetEventBoardState(const tWorldParam* world) {
    using enum nEventBoardState;
    if (!world) return None;
    if (world->eventType == tWorldParam::kTower) return New;
    // A world with progress is settled here and never reaches the rule for challenges below.
    if (auto progress = tWorldListData::Instance().WorldData(world->id))
        return progress->IsAllClear() ? Cleared : progress->IsNew() ? New : Begun;
    const tUserStatus& player = tUserStatus::Instance();
    bool isAtTop = world->eventType == tWorldParam::kChallenge && world->eventId == player.challengeEventId &&
                   int64_t{player.challengeWins} >= tChallengeEventParam::MaxWins(world->id);
    return isAtTop ? Cleared : New;
}

std::vector<const tWorldParam*> gListedEventWorlds(Time now) {
    std::vector<const tWorldParam*> worlds = CQuestTrait::SelectRecords(now);
    std::erase_if(worlds, [now](const tWorldParam* world) {
        return world->eventType == tWorldParam::kNormal || !world->IsListing() ||
               gGetEventPanelState(world, now) == nEventPanelState::Closed;
    });
    // Pairs compare by priority, then by tag, and the sort is descending: (3000, 7) comes before
    // (3000, 5), and both before (2000, 9).
    auto rank = [now](const tWorldParam* world) {
        return std::pair(priorityOf(gGetEventPanelState(world, now)), tWorldParam::IdToTag(world->id));
    };
    std::ranges::stable_sort(worlds, [&](auto* a, auto* b) { return rank(a) > rank(b); });
    return worlds;
}
