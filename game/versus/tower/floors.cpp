/*
 * Extends the tower's steps into a map from thresholds to steps, then finds the step in force and
 * the next threshold above the cleared floors.
 */
#include "game/versus/tower/floors.h"

#include <algorithm>
#include <climits>

namespace nsTowerChallenge {

tFloorDict CreateDict(const std::vector<const tChallengeEventParam*>& steps, int cleared) {
    tFloorDict dict;
    for (auto* step : steps)
        if (step->nextId) dict.emplace(step->win, step);

    // The map runs downwards, so lower_bound gives the highest threshold that is not above the
    // cleared floors.
    auto base = dict.lower_bound(cleared);
    if (base == dict.end()) return dict;
    auto next = std::ranges::find_if(steps, [&](auto* step) { return base->second->nextId == step->id; });
    if (next == steps.end() || (*next)->win <= base->first) return dict;

    // With thresholds 50 and 60, the last, and 75 floors cleared, the period is 10 and the loop
    // adds 60, 70 and 80. 64 bits keep the key from overflowing near INT_MAX.
    int64_t period = int64_t{(*next)->win} - base->first;
    for (int64_t key = (*next)->win; key - period <= cleared && key <= INT_MAX; key += period)
        dict.emplace(static_cast<int>(key), *next);
    return dict;
}

tFloors::tFloors(const std::vector<const tChallengeEventParam*>& steps, int cleared, int floorsBelow)
    : dict(CreateDict(steps, cleared)), current(cleared + 1), lowest(std::max(current - floorsBelow, 1)) {
    auto reached = dict.lower_bound(cleared);
    if (reached != dict.end()) currentStep = reached->second;
    // The entry before it in this order is the nearest threshold still ahead.
    if (reached != dict.begin()) std::tie(top, topStep) = *std::prev(reached);
}

}  // namespace nsTowerChallenge
