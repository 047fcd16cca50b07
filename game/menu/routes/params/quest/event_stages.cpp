/*
 * Picks the stage screen by event type first and ranking second, so a challenge with a ranking id
 * still gets the challenge screen; a null world gets the simple one.
 */
#include "game/menu/routes/params/quest/event_stages.h"

#include "game/data/master/quest/world_param.h"

const char* tEventStages::GetSceneName() const {
    if (world && world->eventType == tWorldParam::kChallenge) return "menu_challengeevent_stageselect";
    if (world && world->eventType == tWorldParam::kTower) return "menu_towerchallenge_invoker";
    if (world && world->rankingId) return "menu_rankingevent_stageselect";
    return "menu_simpleevent_stageselect";
}
