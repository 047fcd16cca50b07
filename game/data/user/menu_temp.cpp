/*
 * Keeps what the menus derive from master data and the player's state, in one shared instance.
 * Event questions go through EventCacheOne, which fills a cache on demand and gives null for an
 * event that must count as closed. The status, the raid boss and the quest's characters are
 * snapshots, which change only when taken again or cleared. The ship count is redone when the
 * player's ship flags change, and the piggy bank takes its tank limit from it.
 */
#include "game/data/user/menu_temp.h"

#include "game/data/master/event/event_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/emergency.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/status.h"

CMenuTemp& CMenuTemp::Instance() {
    static CMenuTemp instance;
    return instance;
}

// Only the web view state and the quest's characters survive. The event cache goes too, so
// pointers from EventCacheOne must not be kept across this call.
void CMenuTemp::Clear() {
    CMenuTemp fresh;
    fresh.webViewState = webViewState;
    fresh.questCharaData = std::move(questCharaData);
    *this = std::move(fresh);
}

// The emergency notice is asked before the cache, so a notice that arrives later also closes an
// event already cached. Unknown ids are not cached and are looked up again each time; events with
// a kind below 1 are cached but still give null. Adding further events leaves earlier pointers
// valid, as map entries do not move.
const tEventWindow* CMenuTemp::EventCacheOne(const char* id) {
    if (!id || tEmergency::Instance().FindEvent(id)) return nullptr;
    auto found = eventCache.find(id);
    if (found == eventCache.end()) {
        auto* event = tEventParam::Find(id);
        if (!event) return nullptr;
        found = eventCache.emplace(id, tEventWindow(*event)).first;
    }
    return found->second.kind < 1 ? nullptr : &found->second;
}

// The test runs only for an event that was found, so it need not handle a missing one.
bool CMenuTemp::IsEnableEvent(const std::function<bool(const tEventWindow&, Time)>& test, const char* id,
                              Time now) {
    auto* event = EventCacheOne(id);
    return event && test(*event, now);
}

bool CMenuTemp::IsEnableEvent(const char* id, Time now) {
    auto* event = EventCacheOne(id);
    return event && event->IsTermEnable(now);
}

bool CMenuTemp::IsEnableBeforeEvent(const char* id, Time now) {
    auto* event = EventCacheOne(id);
    return event && event->IsBeforeEnable(now);
}

bool CMenuTemp::IsEnableAfterEvent(const char* id, Time now) {
    auto* event = EventCacheOne(id);
    return event && event->IsAfterEnable(now);
}

bool CMenuTemp::IsGuerillaEvent(const char* id) {
    auto* event = EventCacheOne(id);
    return event && !event->openings.empty();
}

bool CMenuTemp::IsMonthlyEvent(const char* id) {
    auto* event = EventCacheOne(id);
    return event && event->monthBits != 0;
}

Time CMenuTemp::EventStartTime(const char* id, Time now) {
    auto* event = EventCacheOne(id);
    return event ? event->StartTime(now) : 0;
}

// The end is given as recorded, whether or not the event has begun or is already over.
Time CMenuTemp::EventLimitTime(const char* id) {
    auto* event = EventCacheOne(id);
    return event ? event->endTime : 0;
}

// An event ending at 1000 with an afterTime of 300 gives 1300.
Time CMenuTemp::EventLimitAfterTime(const char* id) {
    auto* event = EventCacheOne(id);
    return event ? event->endTime + event->afterTime : 0;
}

Time CMenuTemp::EventLimitSec(const char* id, Time now) {
    Time remaining = 0;
    // IsTermEnable is called for the time it writes to `remaining`; its answer is not needed.
    if (auto* event = EventCacheOne(id)) event->IsTermEnable(now, &remaining);
    return remaining;
}

void CMenuTemp::MemoryMyUserStatus() {
    const tUserStatus& status = tUserStatus::Instance();
    // Values are assigned by position, so their order must follow the members of tStatusMemory.
    statusMemory = {static_cast<int>(status.level),
                    static_cast<int>(status.exp),
                    status.stamina,
                    status.friendMax,
                    status.charaMax,
                    static_cast<int>(status.totalBuyGem),
                    status.staminaTime};
}

void CMenuTemp::MemoryRaidBoss() {
    // Emptied first, so that no matching stage leaves zeros rather than the previous boss.
    raidBoss = {};
    for (auto& stage : tRaidData::Instance().myStages) {
        // The boss's popTime serves as its number: it is matched against raidPopId and kept as
        // popNumber.
        if (stage->boss.popTime != tQuestGameData::Instance().raidPopId) continue;
        raidBoss = {static_cast<int>(stage->boss.popTime), static_cast<int>(stage->boss.hp)};
        return;
    }
}

void CMenuTemp::SetQuestCharaData(std::span<const std::shared_ptr<tUserCharaOne>> charas) {
    // Each call replaces the former party instead of adding to it.
    questCharaData.clear();
    for (auto& chara : charas)
        if (chara) questCharaData.emplace_back(*chara);
}

void CMenuTemp::SetQuestCharaData(int deck) {
    // The deck's slot ids are resolved to the player's characters, which the span overload then
    // takes over.
    SetQuestCharaData(tUserChara::Instance().GetUserCharas(tUserDeck::Instance().DeckData(deck).slotIds));
}

void CMenuTemp::SetQuestCharaData(const tDeckData& deck) {
    SetQuestCharaData(tUserChara::Instance().GetUserCharas(deck.slotIds));
}

int CMenuTemp::MySpaceShipNum() {
    const tUserLibrary& library = tUserLibrary::Instance();
    // Master data is searched only when the flags differ from the last copy. Both copy and count
    // start at zero, so a player without ship flags gets 0 with no search.
    if (shipBitsCopy != library.shipFlags) {
        shipBitsCopy = library.shipFlags;
        std::vector<const tSpaceshipParam*> ships;
        CResourceData::Instance()->Select(0, &ships,
                                          [&](auto* ship, Time) { return library.HasShip(ship->id); });
        shipCount = static_cast<int>(ships.size());
    }
    return shipCount;
}

namespace {

Time TreeInterval() { return tConstParam::Value("getTreeTime", 1); }

}  // namespace

// The first comparison keeps a clock that lies before treeTime from counting as elapsed time. The
// interval must be exceeded: with 100 and a treeTime of 1000, 1100 is too early and 1101 is
// enough.
bool CMenuTemp::IsGetFamilyTree(Time now) const { return treeTime < now && now - treeTime > TreeInterval(); }

// A true answer uses up the turn, because it starts the next interval at `now`; use
// IsGetFamilyTree merely to ask.
bool CMenuTemp::UpdateGetTreeTime(Time now) {
    if (!IsGetFamilyTree(now)) return false;
    treeTime = now;
    return true;
}

Time CMenuTemp::GetFamilyTreeLimitTime(Time now) const {
    // With interval 100 and treeTime 1000, 1040 leaves 60; later times stop at 0.
    return std::max<Time>(0, TreeInterval() + treeTime - now);
}
