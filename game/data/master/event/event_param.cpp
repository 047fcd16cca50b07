/*
 * Answers questions about events and about the steps of a challenge event. The step queries all
 * start from Select, which gathers the steps of one world, and Find, GetName and MaxWins then work
 * on that list. It is gathered anew with each call.
 */
#include "game/data/master/event/event_param.h"

#include "game/app/base/text/text_format.h"
#include "game/app/base/time/dates.h"
#include "game/data/ids.h"
#include "game/data/rules/quest/event_terms.h"

Time tEventParam::StartTime() const { return CAppTool::str2time_t(startTime, 0); }
Time tEventParam::EndTime() const {
    return CAppTool::str2time_t(endTime, CGameTool::ResourceData::OverTime());
}

// The term is checked first, so the remaining seconds are worked out only while the event is
// running.
Time tEventParam::CalcLimit(Time now) const {
    if (!CGameTool::ResourceData::IsTermTime(startTime, endTime, now)) return 0;
    return CGameTool::ResourceData::GetLimitSec(endTime, now);
}

bool tChallengeEventParam::IsValid(const char* id) { return HasPrefix(id, "evc"); }
unsigned tChallengeEventParam::IdToNo(const char* id) { return LastDigits(id, 5); }
// Pads to five digits, so 12 becomes "evc00012". The way back through IdToNo asks for five digits,
// so the two match up to 99999.
std::string tChallengeEventParam::NoToId(unsigned number) { return FormatText("evc%05u", number); }

std::vector<const tChallengeEventParam*> tChallengeEventParam::Select(const char* worldId) {
    // Time(0) is spelled out because a bare 0 could also be read as a null worldId. A null
    // worldId, or a step without a world, matches nothing.
    std::vector<const tChallengeEventParam*> steps = Select(Time(0));
    std::erase_if(steps,
                  [&](auto* step) { return !worldId || !step->worldId || strcmp(step->worldId, worldId); });
    return steps;
}

// Moves on from the first step to the highest one whose win count is reached: with steps at 0, 3
// and 7, five wins give the step at 3. It relies on the first step having the lowest count, and
// returns that step even when wins is below it. Null means that the world has no steps.
const tChallengeEventParam* tChallengeEventParam::Find(const char* worldId, int wins) {
    auto steps = Select(worldId);
    const tChallengeEventParam* reached = steps.empty() ? nullptr : steps.front();
    for (auto* step : steps)
        if (step->win <= wins && step->win > reached->win) reached = step;
    return reached;
}

std::string tChallengeEventParam::GetName(const char* worldId, int wins) {
    auto* step = Find(worldId, wins);
    return step && step->name ? step->name : "";
}

// The wins needed for the last step; 0 when the world has no steps.
int tChallengeEventParam::MaxWins(const char* worldId) {
    int most = 0;
    for (auto* step : Select(worldId)) most = std::max(most, step->win);
    return most;
}

// Empty places are skipped, so a position in the result need not be the index in rewardId.
std::vector<std::pair<std::string, int>> tChallengeEventParam::CollectRewards() const {
    std::vector<std::pair<std::string, int>> rewards;
    for (int i = 0; i < 3; ++i)
        if (rewardId[i] && rewardNum[i] > 0) rewards.emplace_back(rewardId[i], rewardNum[i]);
    return rewards;
}
