/*
 * Looks up how many items a feeding needs and which present a bond level brings.
 */
#include "game/data/master/chara/feeding_param.h"

#include "game/data/master/curve_param.h"

int tFeedingParam::NeedItemValue(const char* curveId, unsigned level) {
    // The curve holds floats; the conversion to int drops any fraction.
    return tCurveParam::Find(curveId, level);
}

const tBondBonusParam* tBondBonusParam::Find(unsigned level) {
    // Levels 10 and 20 give record "10", level 11 gives "1"; 0 also gives "10".
    return Find(std::to_string(level % 10 ? level % 10 : 10).c_str());
}
