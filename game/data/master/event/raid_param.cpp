/*
 * Lists the size comparisons for callers without a time, handing Time(0) to the inherited search.
 */
#include "game/data/master/event/raid_param.h"

void tRaidBossCompSizeParam::Find(std::vector<const tRaidBossCompSizeParam*>* list) { Find(Time(0), list); }
