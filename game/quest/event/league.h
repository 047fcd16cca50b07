// The steps of a challenge may be the ranks that the leagues of the colosseum are for.
#pragma once

#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/event/event_param.h"

namespace nsChallenge {

// The seasons of the colosseum that is open, or else of the one whose beginning is nearest.
tColosseumParam::Records FindColosseumList(Time now);

// Whether a league is for this step or for a later one that can still be fought.
bool IsRelationColosseum(const tChallengeEventParam& step);

struct tNextLeague {
    const tColosseumParam* league = nullptr;  // null: there is none
    int wins = 0;                             // that lead there
};
tNextLeague FindNextColosseumParam(const tChallengeEventParam& step, const tColosseumParam::Records& leagues);

}  // namespace nsChallenge
