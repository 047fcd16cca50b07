// Which step of the tower counts on which floor. A step begins when so many floors are cleared ("Win"), and
// pays its rewards then; the last one comes again and again, at the distance that it has from the one before.
#pragma once

#include <map>
#include <vector>

#include "game/data/master/event/event_param.h"

namespace nsTowerChallenge {

// By their thresholds, the highest first.
using tFloorDict = std::map<int, const tChallengeEventParam*, std::greater<>>;
// Reaches just above the cleared floors at least, if the steps go on.
tFloorDict CreateDict(const std::vector<const tChallengeEventParam*>& steps, int cleared);

// Where the player stands.
struct tFloors {
    tFloors() = default;
    tFloors(const std::vector<const tChallengeEventParam*>& steps, int cleared, int floorsBelow);

    // How many the list shows: from the next threshold down to a few that are cleared.
    int Count() const { return std::max(top - lowest + 1, 0); }

    tFloorDict dict;
    int current = 1, lowest = 1;
    int top = 0;                                        // the next threshold; 0 without one
    const tChallengeEventParam* currentStep = nullptr;  // under which the current floor is fought
    const tChallengeEventParam* topStep = nullptr;
};

}  // namespace nsTowerChallenge
