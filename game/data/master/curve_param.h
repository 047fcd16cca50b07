#pragma once

#include "game/data/master/master_record.h"

// A value for each of many levels. A curve of more than 101 points goes on in the records behind it.
struct tCurveParam : tMasterRecord<tCurveParam> {
    const char* id;
    float curve[101];

    using tMasterRecord::Find;
    // 0 for an unknown curve and past the end of the table.
    static float Find(const char* id, unsigned index);
};
