/*
 * Follows the player's lines of missions by joining the state from replies with the master records
 * of each step. A line is found by term and type; its master steps are selected for a time, and
 * one is then picked by its number. The number comes from the end of the master id, which ties the
 * two sides together.
 */
#include "game/data/user/goods/mission.h"

#include <cstdlib>

#include "game/data/master/goods/mission_param.h"
#include "game/data/master/goods/spaceship_param.h"

const Fields<tMissionData> tMissionData::kFields = {
    {"li", &tMissionData::termType}, {"ti", &tMissionData::type},  {"cl", &tMissionData::step},
    {"pr", &tMissionData::progress}, {"st", &tMissionData::state}, {"lm", &tMissionData::limitTime},
};

// Pads the step to three digits: 7 becomes "007", while 1234 stays as it is. The size test keeps
// the unsigned subtraction from wrapping on longer numbers.
std::string tMissionData::makeMissionId(const std::string& prefix, int step) {
    std::string number = std::to_string(step);
    return prefix + std::string(number.size() < 3 ? 3 - number.size() : 0, '0') + number;
}

tMissionData::tSteps tMissionData::SelectMissionParam(Time time) const {
    auto isStep = [&](const tMissionParam* mission, Time now) {
        return mission->missionClass == termType && mission->type == type &&
               tMissionParam::IsEnableData(mission, now);
    };
    tSteps steps;
    // Without a resource store the list stays empty, which FindMissionParam turns into null.
    if (auto* store = CResourceData::mpInstance)
        store->Select(time ? time : CGameTool::NowTime(), &steps, isStep);
    return steps;
}

namespace {

// The number of a step, which an id such as "mis0290007" ends in.
int StepNumber(const tMissionParam& mission) {
    // Skipping 7 characters of "mis0290007" leaves "007", so the step is 7; an id with nothing
    // after them counts as step 0.
    constexpr size_t kLineIdLength = 7;
    return std::strlen(mission.id) > kLineIdLength ? std::atoi(mission.id + kLineIdLength) : 0;
}

}  // namespace

// The index must equal the step's number, so steps are expected from 0 without gaps. With steps 0,
// 1, 2, n = 5 gives step 2; with only 0 and 2, n = 1 finds number 2 and gives null.
const tMissionParam* tMissionData::FindMissionParam(const tSteps& steps, int n) {
    if (steps.empty() || n < 0) return nullptr;
    if (static_cast<size_t>(n) >= steps.size()) return steps.back();
    return StepNumber(*steps[n]) == n ? steps[n] : nullptr;
}

// Achievement 1 belongs to step 0; the clamp sends 0 there as well.
const tMissionParam* tMissionData::FindMissionParam(Time time, const tSpaceshipParam& ship) const {
    return FindMissionParam(SelectMissionParam(time), std::max(0, ship.achievement - 1));
}

// A step counts as received once the player is past it: step 7 needs `step` to be 8 or more.
bool tMissionData::IsRecived(const tMissionParam* mission) const {
    return mission && StepNumber(*mission) < step;
}

std::shared_ptr<tMissionData> tUserMission::GetMissionData(tMissionData::nTermType term,
                                                           tMissionData::nType type) const {
    for (auto& mission : missions)
        if (mission->termType == term && mission->type == type) return mission;
    return nullptr;
}

bool tUserMission::IsMissionClear(tMissionData::nTermType term, tMissionData::nType type) const {
    auto mission = GetMissionData(term, type);
    return mission && mission->IsCleared();
}
