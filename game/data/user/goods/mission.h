#pragma once

#include <string>
#include <vector>

#include "game/app/base/time/time.h"
#include "game/data/user/fields.h"
#include "game/data/user/section.h"

struct tMissionParam;
struct tSpaceshipParam;

// One line of missions that follow each other; the player is at its step `step`.
struct tMissionData {
    using tSteps = std::vector<const tMissionParam*>;
    using nTermType = int;
    using nType = int;

    nTermType termType = 0;
    nType type = 0;
    std::string idPrefix;
    int step = 0;
    int progress = 0;
    int state = 0;
    uint32_t limitTime = 0;

    static const Fields<tMissionData> kFields;

    bool IsCleared() const { return state == 1; }
    static std::string makeMissionId(const std::string& prefix, int step);
    std::string getMissionId() const { return makeMissionId(idPrefix, step); }

    // The steps of the line that are in force at a time; 0 is now.
    tSteps SelectMissionParam(Time time) const;
    // The step that the player is at, or the last one after that.
    const tMissionParam* FindMissionParam(Time time) const {
        return FindMissionParam(SelectMissionParam(time), step);
    }
    static const tMissionParam* FindMissionParam(const tSteps& steps, int n);
    // The step that brings a spaceship.
    const tMissionParam* FindMissionParam(Time time, const tSpaceshipParam& ship) const;
    // Whether the player has got the reward of a step.
    bool IsRecived(const tMissionParam* mission) const;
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
