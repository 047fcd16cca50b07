/*
 * Holds the player's missions as shared records, each looked up by term and type, and builds a
 * mission's id from its prefix and current step.
 */
#pragma once

#include <string>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/section.h"

// One line of missions that follow each other; the player is at its step `step`.
struct tMissionData {
    using nTermType = int;
    using nType = int;

    nTermType termType = 0;
    nType type = 0;
    // Has no key in kFields, so it must be set separately before getMissionId is used.
    std::string idPrefix;
    int step = 0;
    int progress = 0;
    int state = 0;
    uint32_t limitTime = 0;

    static const Fields<tMissionData> kFields;

    // Only state 1 counts as cleared, not 0 or any other value.
    bool IsCleared() const { return state == 1; }
    static std::string makeMissionId(const std::string& prefix, int step);
    std::string getMissionId() const { return makeMissionId(idPrefix, step); }
};

struct tUserMission : UserSection<tUserMission> {
    std::string sendMissionId;
    Records<tMissionData> missions;
    int resultState = 1;
    int resultCount = 0;

    bool IsMissionClear(tMissionData::nTermType term, tMissionData::nType type) const;
    std::shared_ptr<tMissionData> GetMissionData(tMissionData::nTermType term,
                                                 tMissionData::nType type) const;
};
