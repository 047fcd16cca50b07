// Opening quests, events and stories (CGameTool::Scene).
#pragma once

#include <string>
#include <vector>

#include "game/app/base/time/time.h"

struct tColosseumParam;
struct tWorldParam;

namespace CGameTool::Scene {

// --- Straight to a world or a stage, as if the player had gone there. False for an unknown one. ---
bool DirectWorldSceneChange(const std::string& worldId);
bool DirectStageSceneChange(const std::string& stageId, Time now);
// A link of a banner: "quest::normal", "quest::event", or "quest" with a world. Others do nothing.
void PushQuestScene(const std::string& link, const char* worldId);

// The pieces of the above: the top of the quests, and the stages of an event on it.
void PushQuestTop(bool onEvents, const tWorldParam* unlocked = nullptr, bool isCovered = false);
void PushEventStages(const tWorldParam* world);

// --- Stories. The scene is the player of its kind of quest. ---
void PopPushStory(const std::string& worldId, const std::string& stageId, const char* scene);
void PopPushStoryQuest(const std::string& worldId, const std::string& stageId);
void PopPushStoryColosseum(const std::string& worldId, const std::string& stageId);
void PopPushStoryRaid(const std::string& worldId, const std::string& stageId);

// --- Lists of rewards ---
void PushEventReward(const std::string& rewardId);
void PushRaidReward(const std::string& rewardId);
void PushChallengeReward(const std::string& worldId);

}  // namespace CGameTool::Scene

// The field effects in force, and whom of the deck they concern.
namespace CGameTool::FieldEffectDialog {

void PushScene(const std::string& effectIds, const std::vector<std::string>& charaIds);
void PushScene(const tColosseumParam* season, const std::vector<std::string>& charaIds);

}  // namespace CGameTool::FieldEffectDialog
