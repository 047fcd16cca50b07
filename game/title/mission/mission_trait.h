// Which missions a tab lists, in what order, and which spaceships a line of missions still holds.
#pragma once

#include "game/data/master/goods/mission_param.h"
#include "game/data/user/goods/mission.h"

// A line of missions at the step that is shown.
struct tMissionOne {
    std::shared_ptr<tMissionData> progress;
    const tMissionParam* step = nullptr;

    bool IsReceived() const { return progress->IsRecived(step); }
    float ProgressRate() const { return step ? step->CalcProgressRate(progress->progress) : 0; }
    // What can be claimed comes first, what has been last.
    bool operator<(const tMissionOne& other) const;
};

namespace CMissionTrait {

enum eTab : unsigned { kLasting, kDaily, kEvents, kTabs };

std::vector<tMissionOne> MakeMissionDataList(unsigned tab, Time now);
// In the order in which they will be won.
std::vector<const tSpaceshipParam*> SelectUnacquiredSpaceship(Time now, const tMissionData& line);

}  // namespace CMissionTrait
