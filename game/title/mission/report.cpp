/*
 * Runs the given function at once when there is no open mission to report, and otherwise only from
 * the callback of the request scene.
 */
#include "game/title/mission/report.h"

#include "game/app/base/flow/call.h"
#include "game/data/master/goods/mission_param.h"
#include "game/data/user/goods/mission.h"
#include "game/menu/dialog_node.h"
#include "game/net/net_param.h"

void ReportMissionThen(CMenuDialogBaseNode* from, int term, int type, std::function<void()> act) {
    const auto mission = tUserMission::Instance().GetMissionData(term, type);
    if (!mission || mission->IsCleared()) return act();
    const tMissionParam* step = mission->FindMissionParam(0);
    if (!step) return;
    // Has to be set before the push, since the scene's parameter carries no mission id.
    tUserMission::Instance().sendMissionId = step->id;
    from->PushScene("mission_clear_t", false,
                    CNetParam::create(nullptr, [act] { CAppCall::RegistOnce(act); }));
}
