#pragma once

#include "game/data/master/master_record.h"

// What a character eats. Its appetite grows in three steps.
struct tFeedingParam : tMasterRecord<tFeedingParam> {
    const char* id;          // a growth record's feeding id, "_" and the element
    RecordText items[3][3];  // ordinary food, by kind and step
    RecordText unused[3];
    unsigned steps[3];  // where each step begins
    RecordText curve;   // how many items a feeding needs
    RecordText specialItems[3];
    unsigned specialSteps[3];
    RecordText specialCurve;

    static int NeedItemValue(const char* curveId, unsigned level);
};

// The present that comes with a bond level of 1 to 10.
struct tBondBonusParam : tMasterRecord<tBondBonusParam> {
    const char* id;  // the level
    RecordText itemId;
    int count;

    using tMasterRecord::Find;
    // After the tenth level the presents start again.
    static const tBondBonusParam* Find(unsigned level);
};
