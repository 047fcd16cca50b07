/*
 * Links the steps of a challenge to the leagues of the colosseum. FindColosseumList picks one
 * colosseum world and gives its seasons, which the caller hands on to FindNextColosseumParam. That
 * search and IsRelationColosseum both walk the chain of next steps through StepsAhead, so a final
 * step, having no next one, counts for neither. Nothing is kept between calls.
 */
#include "game/quest/event/league.h"

#include <algorithm>

#include "game/data/master/quest/world_param.h"
#include "game/data/rules/quest/event_terms.h"

namespace nsChallenge {
namespace {

const tWorldParam* FindColosseumWorld(Time now) {
    namespace Terms = CGameTool::MenuData;
    auto distance = [now](auto* world) { return std::abs(Terms::EventStartTime(world->eventId, now) - now); };
    const tWorldParam* nearest = nullptr;
    for (auto* world : tWorldParam::Select(now)) {
        if (world->eventType != tWorldParam::kColosseum) continue;
        if (Terms::IsEnableEvent(world->eventId, now)) return world;
        // Past and coming starts count alike: with now at 100, a start at 120 beats one at 70. On
        // a tie the one found first stays.
        if (!nearest || distance(world) < distance(nearest)) nearest = world;
    }
    return nearest;
}

// The step and those after it, as long as they have a next one. A ring is walked once.
std::vector<const tChallengeEventParam*> StepsAhead(const tChallengeEventParam* step) {
    std::vector<const tChallengeEventParam*> steps;
    for (; step && step->nextId && !std::ranges::count(steps, step);
         step = tChallengeEventParam::Find(step->nextId))
        steps.push_back(step);
    return steps;
}

}  // namespace

tColosseumParam::Records FindColosseumList(Time now) {
    const tWorldParam* world = FindColosseumWorld(now);
    if (!world) return {};
    tColosseumParam::Records seasons;
    tColosseumParam::Find(now, &seasons);
    std::erase_if(seasons, [world](auto* season) { return season->worldId != world->id; });
    return seasons;
}

bool IsRelationColosseum(const tChallengeEventParam& step) {
    return std::ranges::any_of(StepsAhead(&step),
                               [](auto* each) { return !tColosseumParam::Select(each->id).empty(); });
}

tNextLeague FindNextColosseumParam(const tChallengeEventParam& step,
                                   const tColosseumParam::Records& leagues) {
    auto own = tColosseumParam::Select(leagues, step.id);
    for (auto* ahead : StepsAhead(&step)) {
        // Steps that the player's own league also covers are passed over. If it covers steps 3 and
        // 4, a player on 3 gets the league of step 5 and the wins of step 5.
        if (!own.empty() && own.back()->IsNowRank(ahead->id)) continue;
        for (auto* league : leagues)
            if (league->IsNowRank(ahead->id)) return {league, ahead->win};
    }
    return {};
}

}  // namespace nsChallenge
