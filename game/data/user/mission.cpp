/*
 * Ties the short keys of a mission record to its fields and answers questions about the player's
 * missions by searching the list for a term and type.
 */
#include "game/data/user/mission.h"

const Fields<tMissionData> tMissionData::kFields = {
    {"li", &tMissionData::termType}, {"ti", &tMissionData::type},  {"cl", &tMissionData::step},
    {"pr", &tMissionData::progress}, {"st", &tMissionData::state}, {"lm", &tMissionData::limitTime},
};

std::string tMissionData::makeMissionId(const std::string& prefix, int step) {
    std::string number = std::to_string(step);
    // Pads to at least three digits: step 7 ends in "007", step 1234 stays whole. The size test
    // keeps the unsigned subtraction from wrapping.
    return prefix + std::string(number.size() < 3 ? 3 - number.size() : 0, '0') + number;
}

std::shared_ptr<tMissionData> tUserMission::GetMissionData(tMissionData::nTermType term,
                                                           tMissionData::nType type) const {
    for (auto& mission : missions)
        if (mission->termType == term && mission->type == type) return mission;
    return nullptr;
}

bool tUserMission::IsMissionClear(tMissionData::nTermType term, tMissionData::nType type) const {
    auto mission = GetMissionData(term, type);
    // A mission missing from the list counts as not cleared.
    return mission && mission->IsCleared();
}
