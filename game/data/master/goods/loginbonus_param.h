#pragma once

#include "game/data/master/master_record.h"

struct tLoginbonusRewardParam : tMasterRecord<tLoginbonusRewardParam> {
    const char* id;
    RecordText loginBonusId;
    int type;
    RecordText rewardId;  // an item or a spaceship
    int count;
    int day;
    int interval;  // comes again after so many days; 0: never

    using tMasterRecord::Find;
    static void Find(std::vector<const tLoginbonusRewardParam*>* list);

    static bool IsEnableData(const tLoginbonusRewardParam* record, Time now) { return record != nullptr; }
};
