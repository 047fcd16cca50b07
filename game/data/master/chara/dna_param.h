#pragma once

#include "game/data/master/master_record.h"

// A trait that characters carry and pass on, one record for each of its levels.
struct tDNAParam : tMasterRecord<tDNAParam> {
    const char* id;  // "dna_jp_000101": the last two digits are the level
    int8_t enable;
    RecordText name;
    RecordText text;
    unsigned rare;
    unsigned inheritanceRate;
    RecordText abilityId;  // tAbilityParam, several separated by "|"
    unsigned overlap;      // 1: the ability may stack
    int limitCount;        // how often the ability executes; 0 or less: no limit
    unsigned timing;
    int rate;      // chance of each execution, in hundredths of a percent
    int interval;  // executes on every so many-th trigger

    using tMasterRecord::Find;
    static void Find(std::vector<const tDNAParam*>* list);
    // The same trait at another level.
    static const tDNAParam* Find(const char* id, unsigned level);
    static bool IsValid(const char* id);
    static unsigned IdToNo(const char* id);
    static std::string NoToId(unsigned number);

    unsigned Level() const;
    bool IsSameType(const char* otherId) const;
    // Whether the other id is a lower level of the same trait.
    bool IsLevelUp(const char* otherId) const;
    static constexpr unsigned FixDNAMaxLevel() { return 5; }

    static bool IsEnableData(const tDNAParam* record, Time now) { return record->enable != 0; }
};
