// Stages for battles that have none in the tables. Their texts belong to the source; null gives an empty one.
#pragma once

#include "game/data/master/quest/stage_param.h"

struct tChallengeEventParam;
struct tColosseumParam;
struct tProfileData;

namespace nsBattle::nsStage {

tStageParam gCreate(const tChallengeEventParam* step);
tStageParam gCreate(const tColosseumParam* season);
// Against a friend or a rival: named after that player.
tStageParam gCreate(const tProfileData* opponent);

}  // namespace nsBattle::nsStage
