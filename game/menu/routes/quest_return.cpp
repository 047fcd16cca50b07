// How the menus come back after a battle or a story.
#include "game/app/base/flow/call.h"
#include "game/app/base/text/text.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/data/device/save_data.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/routes/menu_events.h"
#include "game/menu/routes/quest_openers.h"

namespace CGameTool::Quest {
namespace {

// Pops down to "glbg", so the finished battle or story goes and the functions below push onto a
// new "glmenu".
void openMenus() { CSceneManager::SafePopPush("glbg", "glmenu", nullptr, true); }

void playHomeMusic() { gPlayBGM("bgm_002_home"); }

bool isOpen(const tWorldParam* world) { return world && IsOpenWorld(*world, NowTime()); }

void openMapOfStory() {
    Scene::PushQuestTop(false);
    CSceneManager::SafePush("menu_map");
}

// A challenge is no stage; the player comes back to its steps while the event runs.
void returnFromChallenge() {
    auto* step = tChallengeEventParam::Find(tQuestGameData::Instance().challengeId.c_str());
    if (!step) return Scene::PushQuestTop(false);
    auto* world = tWorldParam::Find(step->worldId);
    // The world may be unknown or its event may have ended meanwhile; isOpen is false for both,
    // and only the quest top opens.
    bool mayReturn = isOpen(world);
    Scene::PushQuestTop(true, nullptr, mayReturn);
    if (mayReturn) Scene::PushEventStages(world);
}

void returnFromBattle() {
    auto* stage = tQuestGameData::Instance().FindStage();
    // Without a stage the battle was a challenge, which is found by challengeId instead.
    if (!stage) return returnFromChallenge();
    // A normal stage that leads to a next world returns to the quest top, any other normal stage
    // to the map.
    if (stage->IsNormalStage()) return stage->nextWorld ? Scene::PushQuestTop(false) : openMapOfStory();
    Scene::PushQuestTop(true);
    // Asked again now, since the stage may have closed while the battle ran.
    if (IsOpenedStage(NowTime(), stage->id)) Scene::PushEventStages(stage->FindWorld());
}

void returnFromStory() {
    auto* stage = tQuestGameData::Instance().FindStage();
    if (!stage) return Scene::PushQuestTop(false);
    if (!stage->IsNormalStage()) {
        auto* world = stage->FindWorld();
        bool mayReturn = isOpen(world);
        Scene::PushQuestTop(true, nullptr, mayReturn);
        if (mayReturn) Scene::PushEventStages(world);
        return;
    }
    auto* next = tStageParam::Find(tQuestGameData::Instance().nextText.c_str());
    // A new world is announced only if the stage named by nextText belongs to nextWorld at this
    // time; otherwise the map opens as usual.
    if (!tStageParam::IsInWorld(stage->nextWorld, next, NowTime())) return openMapOfStory();
    // Moves the saved stage number to stage 1 of the new world, taken from the id that ToStageId
    // builds.
    tSaveData::Instance().SetStageNum(
        CAppTool::ParseConvertByNum(tWorldParam::ToStageId(stage->nextWorld, 1), "stg"));
    Scene::PushQuestTop(false, tWorldParam::Find(stage->nextWorld));
}

}  // namespace

void BattleQuestEnd() {
    gFadeOut([] {
        // Must precede returnFromBattle: it clears the scenes above "glbg", which would include
        // those that function pushes.
        openMenus();
        CAppCall::RegistOnce(MenuData::BattleEnd);
        returnFromBattle();
        playHomeMusic();
    });
}

void StoryQuestEnd() {
    gFadeOut([] {
        playHomeMusic();
        openMenus();
        returnFromStory();
    });
}

}  // namespace CGameTool::Quest
