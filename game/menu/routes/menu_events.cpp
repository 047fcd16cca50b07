/*
 * Passes the start and end of menus, battles, purchases and requests on to the singletons that
 * keep the matching state. CMenuTemp is shared by most of it: battles and purchases memorise the
 * player's status there before they begin, while entering the menu and finishing a request clear
 * it. The game watch and the menu bars are reached through pointers that may be null, in which
 * case that step is left out.
 */
#include "game/menu/routes/menu_events.h"

#include "game/app/base/text/text.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/device/save_data.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/game_watch.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/ranking.h"
#include "game/data/user/status.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/notifications.h"
#include "game/ui/cleanup.h"

namespace CGameTool::MenuData {
namespace {

// The number under which the save data knows where the player was last; 0 for none.
int StageNumber(const tWorldParam& world, const std::string& stageId) {
    // For these four kinds the stage id is ignored and the number comes from the world alone: an
    // id "wrd012" would be parsed as "wrd01201".
    switch (world.eventType) {
        case tWorldParam::kChallenge:
        case tWorldParam::kColosseum:
        case tWorldParam::kFriendBattle:
        case tWorldParam::kTower:
            return CAppTool::ParseConvertByNum(std::string(world.id) + "01", "wrd");
    }
    // Other worlds need a known stage record; an id without one gives 0, and BattleBegin then
    // saves nothing.
    auto* stage = tStageParam::Find(stageId.c_str());
    return stage ? CAppTool::ParseConvertByNum(stage->id, "stg") : 0;
}

}  // namespace

void Begin() {
    LocalNotification::Drop();
    CMenuTemp::Instance().Clear();
    tRankingData::Instance().Clear();
    tShop::Instance().ForceUpdate();
    CleanupUnUsedAllResource();
}

void BattleBegin() {
    CleanupUnUsedAllResource();
    CMenuTemp::Instance().MemoryMyUserStatus();
    CMenuTemp::Instance().MemoryRaidBoss();

    const tQuestGameData& quest = tQuestGameData::Instance();
    auto* world = quest.FindWorld();
    int stage = world ? StageNumber(*world, quest.stageId) : 0;
    // Leaves the saved numbers as they were. It also guards the lines below, since a null world
    // gives 0 and never gets past here.
    if (stage == 0) return;
    // An event lies on no planet, and the player's ship waits on the map where it was.
    if (world->eventType == tWorldParam::kNormal) tSaveData::Instance().SetStageNum(stage);
    if (world->IsReflectHome()) tSaveData::Instance().SetHomeBgStageNum(stage);
}

void BattleEnd() { CleanupUnUsedAllResource(); }
void PurchaseBegin() { CMenuTemp::Instance().MemoryMyUserStatus(); }

void NetworkBegin(bool resend) {
    // A repeated request is not announced again, so the watch sees one begin however often it is
    // sent.
    if (!resend && CGameWatchST::mpInstance) CGameWatchST::mpInstance->NetworkBegin();
}

void NetworkError() {
    if (CGameWatchST::mpInstance) CGameWatchST::mpInstance->NetworkError();
}

void NetworkEnd() {
    if (CGameWatchST::mpInstance) CGameWatchST::mpInstance->NetworkEnd(tUserStatus::Instance().serverTime);
    // The bars are refreshed before ClearByNetwork drops its part of CMenuTemp.
    UpdateGlobalMenu(false);
    CMenuTemp::Instance().ClearByNetwork();
}

void UpdateGlobalMenu(bool flag) {
    if (auto* bars = CGlobalMenuManager::pInstance()) bars->RefreshAll(flag);
}
void UpdateGlobalTelop() { UpdateGlobalTelop(CSceneManager::CurrentSceneName()); }
void UpdateGlobalTelop(const std::string& scene) {
    if (auto* bars = CGlobalMenuManager::pInstance()) bars->UpdateTelop(scene);
}
void UpdateGlobalBadge() {
    if (auto* bars = CGlobalMenuManager::pInstance()) bars->UpdateBadge(CSceneManager::CurrentSceneName());
}

void SetEnableWebViewBackKey(bool on) { CMenuTemp::Instance().SetWebViewState(on); }

}  // namespace CGameTool::MenuData
