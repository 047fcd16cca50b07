/*
 * Chooses and orders the missions of a tab, and finds the spaceships that a line of missions can
 * still bring. Each line is paired with its step at the given time, filtered by isListed and
 * sorted by rankOf through operator<. The filter has to come first, because the ranking reads the
 * step without a check for null.
 */
#include "game/title/mission/mission_trait.h"

#include "game/data/master/goods/spaceship_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/chara/library.h"

namespace {

constexpr int kOfEvent = 3, kUntilLimit = 4;  // classes beside those of the three tabs
constexpr int kWonByMission = 7;              // a ship's way of being got

bool isListed(unsigned tab, const tMissionOne& entry, Time now) {
    if (!entry.step || !CGameTool::MenuData::IsEnableEvent(entry.step->eventId, now)) return false;
    switch (entry.step->missionClass) {
        case kOfEvent:
            return tab == CMissionTrait::kEvents;
        // Leaves the list at the very moment of the limit, as now must be smaller than limitTime.
        case kUntilLimit:
            return tab == CMissionTrait::kEvents && now < entry.progress->limitTime;
        default:
            // The remaining classes are numbered like the tabs: 0 lasting, 1 daily, 2 events.
            return entry.step->missionClass == static_cast<int>(tab);
    }
}

std::pair<int, long> rankOf(const tMissionOne& entry) {
    const char* id = entry.step->id;
    // The first value is 0 for claimable, 1 for open and 2 for received; the second is the first
    // run of digits in the id. A cleared "ab012" gives {0, 12} and so precedes an open "ab003"
    // with {1, 3}. An id without digits counts as 0.
    return {entry.IsReceived() ? 2 : !entry.progress->IsCleared(),
            std::atol(id + std::strcspn(id, "0123456789"))};
}

}  // namespace

bool tMissionOne::operator<(const tMissionOne& other) const { return rankOf(*this) < rankOf(other); }

std::vector<tMissionOne> CMissionTrait::MakeMissionDataList(unsigned tab, Time now) {
    std::vector<tMissionOne> entries;
    for (const auto& line : tUserMission::Instance().missions)
        if (tMissionOne entry{line, line->FindMissionParam(now)}; isListed(tab, entry, now))
            entries.push_back(entry);
    // Entries of equal rank keep the order they have in tUserMission.
    std::stable_sort(entries.begin(), entries.end());
    return entries;
}

std::vector<const tSpaceshipParam*> CMissionTrait::SelectUnacquiredSpaceship(Time now,
                                                                             const tMissionData& line) {
    const tMissionParam* step = line.FindMissionParam(now);
    if (!step) return {};
    std::vector<const tSpaceshipParam*> ships = tSpaceshipParam::Select(now);
    std::erase_if(ships, [&](const tSpaceshipParam* ship) {
        // Ships below the current step's target are dropped as passed, while one exactly at the
        // target stays.
        return ship->getType != kWonByMission || ship->getCondition != line.type ||
               ship->achievement < step->complete || tUserLibrary::Instance().HasShip(ship->id);
    });
    // The id decides between ships of equal achievement, which keeps the order fixed.
    std::ranges::sort(ships, {},
                      [](auto* ship) { return std::pair(ship->achievement, std::string_view(ship->id)); });
    return ships;
}
