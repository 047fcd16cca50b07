/*
 * Describes raid bosses and the things that their size is compared with. A boss record gives its
 * values as pairs of a lower and an upper bound, and its drops in arrays of fixed length.
 */
#pragma once

#include "game/data/master/master_record.h"

struct tRaidBossParam : tMasterRecord<tRaidBossParam> {
    struct tDrop {
        RecordText id;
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
    RecordText growthCurveId;
    RecordText luckyName;
    int luckyCostume;
    RecordText stageName;
    RecordText worldId;
    RecordText stageId;
    RecordText compSizeListId;
    tDrop addDropItem[12];
    tDrop rescueBonusItem[6];  // for those who come to the rescue

    // Reads the record at once, so unlike the test of tColosseumParam it must not be given null.
    static bool IsEnableData(const tRaidBossParam* record, Time now) { return record->enable != 0; }
};

// What a boss's size is like, for comparison.
struct tRaidBossCompSizeParam : tMasterRecord<tRaidBossCompSizeParam> {
    const char* id;
    RecordText resource;
    RecordText name;
    int size;

    using tMasterRecord::Find;
    // A Find declared here would hide the inherited ones; the using line above keeps them
    // callable.
    static void Find(std::vector<const tRaidBossCompSizeParam*>* list);
};
