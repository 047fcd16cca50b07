/*
 * Chooses the guide's picture: a default, replaced by one earned through cleared stages, and that
 * in turn by the first event now running. The search through the stages resumes at an index kept
 * in CMenuTemp.
 */
#include "game/app/diridi.h"

#include "game/app/event_terms.h"
#include "game/app/time.h"
#include "game/data/notice_param.h"
#include "game/data/stage_param.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/world.h"

std::string CGameTool::Diridi::GetImagePath() {
    auto pathOf = [](const char* picture) {
        return "UI/diridi/" + std::string(picture ? picture : "zmr01") + ".png";
    };
    std::string path = pathOf(nullptr);
    CMenuTemp& temp = CMenuTemp::Instance();
    std::string farthest;
    for (unsigned i = temp.GetDiridiImageProgress(); auto* record = tDiridiParam::Find(i); ++i) {
        auto* stage = tStageParam::Find(record->stageId);
        if (!stage) continue;
        std::string world;
        stage->GetWorldId(&world);
        auto progress = tWorldListData::Instance().WorldData(world);
        // World ids compare as text; a later record wins only if its id sorts after the best one
        // so far.
        if (!progress || !progress->IsClear(stage->GetInWorldNo()) || world <= farthest) continue;
        // Keeps the index of the accepted record itself, so the next call meets it again.
        temp.SetDiridiImageProgress(i);
        path = pathOf(record->picture);
        farthest = world;
    }
    for (unsigned i = 0; auto* record = tDiridiParam::Find(i); ++i) {
        if (record->eventId && *record->eventId && MenuData::IsEnableEvent(record->eventId, NowTime())) {
            return pathOf(record->picture);
        }
    }
    return path;
}
