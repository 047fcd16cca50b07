/*
 * Builds stage records from an event step, a colosseum season or an opponent, all starting from
 * the same named stage without waves.
 */
#include "game/battle/rules/stage.h"

#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/user/profile.h"

namespace nsBattle::nsStage {
namespace {

tStageParam Named(TextOrNull name) {
    tStageParam stage{};
    stage.questName = name;
    // The first id of each wave list is set to empty text rather than left at its default.
    stage.waveId1[0] = stage.waveId2[0] = stage.waveId3[0] = "";
    return stage;
}

}  // namespace

tStageParam gCreate(const tChallengeEventParam* step) {
    if (!step) return {};
    tStageParam stage = Named(step->name);
    // Only an event step brings more than its name.
    stage.cost = step->cost;
    stage.bgNo = step->bgNo;
    stage.stageAbility = step->stageAbility;
    return stage;
}

tStageParam gCreate(const tColosseumParam* season) { return season ? Named(season->name) : tStageParam{}; }

tStageParam gCreate(const tProfileData* opponent) {
    return opponent ? Named(opponent->name.c_str()) : tStageParam{};
}

}  // namespace nsBattle::nsStage
