/*
 * Lists the login rewards for callers without a time, handing Time(0) to the inherited search.
 */
#include "game/data/master/goods/loginbonus_param.h"

void tLoginbonusRewardParam::Find(std::vector<const tLoginbonusRewardParam*>* list) { Find(Time(0), list); }
