#pragma once

#include "game/data/master/master_record.h"

class CCharaParamUnion;

// What a stage does to the characters that meet all of its conditions.
struct tFieldEffectParam : tMasterRecord<tFieldEffectParam> {
    struct tCondition {
        int type;     // compared with the character's value; -1: no condition
        int compare;  // 0 at least, 1 at most, 2 more, 3 less, 4 equal, 5 not equal; anything else never
                      // holds
    };

    const char* id;
    RecordText content;
    RecordText simple;
    RecordText dna;        // what the effect grants
    RecordText character;  // ids separated by "|"; null: every character
    int type;
    tCondition element;
    tCondition assign;
    tCondition attackType;
    tCondition attackRange;
    tCondition rare;

    // Enemies have rarity and assign value 0.
    bool IsTarget(const CCharaParamUnion& chara) const;
};
