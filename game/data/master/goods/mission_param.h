/*
 * Describes a mission: the count to reach, the reward for it, and the event it belongs to.
 */
#pragma once

#include "game/data/master/master_record.h"

struct tMissionParam : tMasterRecord<tMissionParam> {
    const char* id;  // "mis000001"
    RecordText eventId;
    int8_t enable;
    int missionClass;
    int type;
    RecordText description;
    int complete;  // the count that completes it
    RecordText rewardId;
    int rewardCnt;
    RecordText stageId;
    RecordText emblem;

    static bool IsValid(const char* id);
    static unsigned IdToNo(const char* id);
    // Pads to the six digits that IdToNo asks for, so 12 becomes "mis000012"; the two match up to
    // 999999.
    static std::string NoToId(unsigned number);
    // In percent.
    float CalcProgressRate(int count) const;

    static bool IsEnableData(const tMissionParam* record, Time now);
};
