// What the battle executes: abilities, buffs and special attacks.
#pragma once

#include "game/data/master/master_record.h"

struct tAbilityParam : tMasterRecord<tAbilityParam> {
    const char* id;
    RecordText script;     // computes the amount when there is one
    unsigned kind;         // 1 changes a parameter, 6 heals or cures, 10 grants buffs
    unsigned targetParam;  // the parameter that changes; 24 with kind 6: cures
    unsigned healBasis;    // of a rate: 1 the target's hit points, else its strength
    unsigned isRate;       // the amount is a share in ten-thousandths
    int amount;
    unsigned effectRow;  // which of the parameter's values; for a heal, who is healed
    unsigned damageCase;
    unsigned condition;       // 0 none, 1 element count, 2 hit points, 3 total offense, 4 total defense
    unsigned conditionRange;  // whom the condition looks at
    unsigned conditionRow;    // whom it counts
    int conditionThreshold;
    unsigned comparison;  // 0 at least, 1 at most, 2 more, 3 less; anything else never holds
    unsigned effectRange;
    unsigned hasPlusAbility;
    RecordText plusAbility;  // ids separated by "|"; they execute after this one
    RecordText plusBuff;

    // Whether the two do the same thing, so that one replaces the other.
    bool IsSame(const tAbilityParam* other) const;
    // The records named in plusAbility and plusBuff, without those that don't exist; or the one at a place in
    // the text, null when there is none.
    void AnalyzePlusAbility(std::vector<const tAbilityParam*>* list) const;
    const tAbilityParam* AnalyzePlusAbility(int position) const;
    void AnalyzePlusBuff(std::vector<const tBuffParam*>* list) const;
    const tBuffParam* AnalyzePlusBuff(int position) const;
};

struct tBuffParam : tMasterRecord<tBuffParam> {
    const char* id;
    RecordText name;
    RecordText script;  // a buff without one can't start
    int type;
    RecordText abilityId;
    int time;      // in milliseconds
    int interval;  // between the ticks, in milliseconds; negative: no ticks
    // The buff is only added when enough characters fit.
    int condition;  // 0 none, 1 the one below; anything else never holds
    int conditionRange;
    int conditionRow;
    int conditionThreshold;
    int comparison;
    int unused[3];

    const tAbilityParam* FindAbility() const;
};

struct tSpAttackParam : tMasterRecord<tSpAttackParam> {
    const char* id;
    RecordText name;
    RecordText text;
    RecordText script;   // an attack without one can't start
    RecordText buffIds;  // separated by "|"
    uint8_t subject;     // flags that say whom it strikes
    int trigger;         // 0 damage, 1 recovery, 2 neither
    int cure;            // bit 0 stun, bit 1 poison
    int stunPoint;       // of each hit
    int poisonPoint;
    int count;
    int amount;          // used from 1 on
    int strengthRate;    // in ten-thousandths
    int absorptionRate;  // of the damage dealt, in ten-thousandths

    static void FindAll(std::vector<const tSpAttackParam*>* list);
};
