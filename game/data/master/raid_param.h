/*
 * Declares the records of raid bosses and of the things that their size is compared with. A boss
 * has a lower and an upper figure for its size and its various points, and names its growth curve,
 * stage, world and size list by id.
 */
#pragma once

#include "game/data/master/master_record.h"

struct tRaidBossParam : tMasterRecord<tRaidBossParam> {
    struct tDrop {
        const char* id;
        int num;
        int probability;
    };

    const char* id;
    uint8_t enable;
    int timeLimit;
    int minSize, maxSize;
    int minHitPoint, maxHitPoint;
    int minAttackPoint, maxAttackPoint;
    int minBattlePoint, maxBattlePoint;
    int minBonusPoint, maxBonusPoint;
    int sizeUp;
    int maxLevel;
    int needLevelUpDestroy;  // defeats for a level
    const char* growthCurveId;
    const char* luckyName;
    int luckyCostume;
    const char* stageName;
    const char* worldId;
    const char* stageId;
    const char* compSizeListId;
    tDrop addDropItem[12];
    tDrop rescueBonusItem[6];  // for those who come to the rescue

    // Reads the record without a null test, unlike the stage and world versions, so callers must
    // pass a record. The time plays no part.
    static bool IsEnableData(const tRaidBossParam* record, Time now) { return record->enable != 0; }
};

// What a boss's size is like, for comparison.
struct tRaidBossCompSizeParam : tMasterRecord<tRaidBossCompSizeParam> {
    const char* id;
    const char* resource;
    const char* name;
    int size;

    using tMasterRecord::Find;
    // Without the using declaration above, this overload would hide the lookups of the base.
    static void Find(std::vector<const tRaidBossCompSizeParam*>* list);
};
