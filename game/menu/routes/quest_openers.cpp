/*
 * Turns a world, a stage or a banner link into menu scenes stacked on "glmenu", so that the quest
 * top lies below the map or stage list opened from it. The chosen world and stage are also written
 * to the shared tQuestGameData, which the return from a battle or story reads later.
 * DirectStageSceneChange builds on DirectWorldSceneChange, and PushQuestScene falls back on it
 * when the link names no tab. Stories instead fade out first and then take the place of whatever
 * is above "glmenu".
 */
#include "game/menu/routes/quest_openers.h"

#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/data/rules/quest/quest_campaigns.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/rules/quest/quest_worlds.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/params/quest/challenge_reward.h"
#include "game/menu/routes/params/quest/event_reward.h"
#include "game/menu/routes/params/quest/event_stages.h"
#include "game/menu/routes/params/quest/quest_top.h"
#include "game/menu/routes/params/quest/stage_detail.h"
#include "game/menu/routes/params/quest/story.h"
#include "game/menu/routes/params/quest/world_map.h"
#include "game/menu/routes/params/versus/field_effects.h"
#include "game/ui/layout/string_trait.h"

namespace CGameTool {
namespace Scene {
namespace {

constexpr const char* kMenus = "glmenu";

CQuestTopParam::eTabs tab(bool onEvents) {
    return onEvents ? CQuestTopParam::kEvent : CQuestTopParam::kNormal;
}

}  // namespace

void PushQuestTop(bool onEvents, const tWorldParam* unlocked, bool isCovered) {
    CSceneManager::SafePush("menu_quest_top", CQuestTopParam::create(tab(onEvents), unlocked, isCovered));
}

// The parameter is built first because it names its own scene from the world's event type.
void PushEventStages(const tWorldParam* world) {
    auto* param = CEventStagesParam::create(world);
    CSceneManager::SafePush(param->GetSceneName(), param);
}

// The lookup comes before any change, so an unknown id returns false with the scenes and
// tQuestGameData untouched. True means that the world exists, not that its stages were opened: an
// event that may not be entered ends on the quest top.
bool DirectWorldSceneChange(const std::string& worldId) {
    auto* world = tWorldParam::Find(worldId.c_str());
    if (!world) return false;
    CSceneManager::SafePopRepeat(kMenus);
    tQuestGameData::Instance().worldId = worldId;

    if (world->eventType == tWorldParam::kNormal) {
        PushQuestTop(false);
        CSceneManager::SafePush("menu_map", CWorldMapParam::create(worldId));
        return true;
    }
    // The ticket for an area is asked for on the quest top.
    bool mayEnter = Quest::IsPassWorldCondition(worldId) &&
                    gGetEventPanelState(world, NowTime()) != nEventPanelState::TicketClosed;
    // Captures by value, since with a fade this runs after the function has returned. mayEnter is
    // passed on as isCovered because the stage list then follows on top of the quest top at once.
    auto open = [world, mayEnter] {
        PushQuestTop(true, nullptr, mayEnter);
        if (mayEnter) PushEventStages(world);
    };
    // Only a tower that may be entered waits for the fade; a closed one shows the quest top
    // directly.
    if (world->eventType == tWorldParam::kTower && mayEnter)
        gFadeOut(open);
    else
        open();
    return true;
}

bool DirectStageSceneChange(const std::string& stageId, Time now) {
    auto* stage = tStageParam::Find(stageId.c_str());
    if (!stage) return false;
    const std::string worldId = stage->GetWorldId();
    // This has to come first, as it pops down to "glmenu" and would take the stage screen with it.
    // Its success also proves that the world exists, so the lookup below needs no null check.
    if (!DirectWorldSceneChange(worldId)) return false;
    // The tower opens after a fade, and has floors in place of stages.
    if (tWorldParam::Find(worldId.c_str())->eventType == tWorldParam::kTower) return true;

    tQuestGameData& quest = tQuestGameData::Instance();
    quest.worldId = worldId;
    quest.stageId = stageId;
    // returnFromStory reads nextText as the id of a next stage, so one left over from an earlier
    // quest must not stay.
    quest.nextText.clear();
    quest.cost = CQuestTrait::GetCost(now, *stage);
    CSceneManager::SafePush("menu_questsolomultiselect", CStageDetailParam::create(Quest::IsClear(stageId)));
    return true;
}

// "quest::event" splits into "quest" and "event" and opens the events tab, whatever worldId says.
// Plain "quest" has an empty target, so worldId decides. If that is null or unknown, the quest top
// opens with a null parameter.
void PushQuestScene(const std::string& link, const char* worldId) {
    if (!link.starts_with("quest")) return;
    auto pieces = CStringTrait::Split(link, CStringTrait::Pattern{"::"});
    std::string target = pieces.size() > 1 ? pieces[1] : "";
    Ref* param = nullptr;
    if (target == "normal" || target == "event")
        param = CQuestTopParam::create(tab(target == "event"));
    else if (worldId && DirectWorldSceneChange(worldId))
        return;
    CSceneManager::SafePopPush(kMenus, "menu_quest_top", param, true);
}

// --- Stories ---

void PopPushStory(const std::string& worldId, const std::string& stageId, const char* scene) {
    // Set before the story starts, because returnFromStory finds the stage through this shared
    // data when it ends.
    tQuestGameData::Instance().worldId = worldId;
    tQuestGameData::Instance().stageId = stageId;
    gStopBGM();
    // The stage id and scene name are copied: the lambda runs after the fade, when the caller's
    // string and char pointer may be gone.
    gFadeOut([stageId, scene = std::string(scene)] {
        if (auto* bars = CGlobalMenuManager::pInstance())
            bars->RequestVisible(/*show=*/false, /*animate=*/false);
        // The stage id doubles as the name of the story's script. No listener is given, so the
        // usual one applies.
        CSceneManager::SafePopPush(kMenus, scene, CStoryParam::create(stageId), true);
    });
}

void PopPushStoryQuest(const std::string& worldId, const std::string& stageId) {
    PopPushStory(worldId, stageId, "story");
}
void PopPushStoryColosseum(const std::string& worldId, const std::string& stageId) {
    PopPushStory(worldId, stageId, "story_colosseum");
}
void PopPushStoryRaid(const std::string& worldId, const std::string& stageId) {
    PopPushStory(worldId, stageId, "story_raid");
}

// --- Lists of rewards ---

void PushEventReward(const std::string& rewardId) {
    CSceneManager::SafePush("event_reward_list", CEventRewardParam::create(rewardId));
}
void PushRaidReward(const std::string& rewardId) {
    CSceneManager::SafePush("raid_reward_list", CEventRewardParam::create(rewardId));
}
void PushChallengeReward(const std::string& worldId) {
    CSceneManager::SafePush("challenge_reward_list", CChallengeRewardParam::create(worldId));
}

}  // namespace Scene

namespace FieldEffectDialog {
namespace {

// Both overloads end here with one source filled in. The other keeps its default, an empty string
// for the ids or null for the season.
void open(tFieldEffects effects) {
    CSceneManager::SafePush("menu_colosseum_fieldeffects_dialog",
                            CFieldEffectsParam::create(std::move(effects)));
}

}  // namespace

void PushScene(const std::string& effectIds, const std::vector<std::string>& charaIds) {
    open({.effectIds = effectIds, .charaIds = charaIds});
}

void PushScene(const tColosseumParam* season, const std::vector<std::string>& charaIds) {
    open({.season = season, .charaIds = charaIds});
}

}  // namespace FieldEffectDialog
}  // namespace CGameTool
