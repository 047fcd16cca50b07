/*
 * Gathers the turning data of planets: init hands the object to a script, which calls
 * SetRotateData, and succeeds even without a script runner.
 */
#include "game/data/master/quest/planet_param.h"

CPlanetParam* CPlanetParam::create() { return makeRef<CPlanetParam>(); }

bool CPlanetParam::init() {
    if (RunScript) RunScript("lua/planet/planetrotate.lua", this);
    return true;
}

void CPlanetParam::SetRotateData(const char* part, unsigned reverse, unsigned period) {
    if (part) parts_[part] = {reverse, period};
}
