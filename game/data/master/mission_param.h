/*
 * Describes one mission: the count that completes it, and the item and amount it gives.
 */
#pragma once

#include "game/data/master/master_record.h"

struct tMissionParam : tMasterRecord<tMissionParam> {
    const char* id;  // "mis000001"
    const char* eventId;
    int8_t enable;
    int missionClass;
    int type;
    const char* description;
    int complete;  // the count that completes it
    const char* rewardId;
    int rewardCnt;
    const char* stageId;
    const char* emblem;

    static bool IsValid(const char* id);
    static unsigned IdToNo(const char* id);
    static std::string NoToId(unsigned number);
    // In percent.
    float CalcProgressRate(int count) const;

    // Hides the base's rule, which lets every record pass, so that this type decides which
    // missions are in force.
    static bool IsEnableData(const tMissionParam* record, Time now);
};
