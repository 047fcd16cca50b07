// Rules about raid bosses.
#pragma once

#include <memory>

#include "game/app/base/time/time.h"
#include "game/data/master/event/raid_param.h"
#include "game/data/master/goods/item_ids.h"

struct tRaidBattlePoint;
struct tRaidBossData;
struct tRaidData;
struct tRaidMyStageData;
struct tRaidOtherStageData;
struct tRaidStartUpData;
struct tStageParam;
struct tWorldParam;

namespace CRaidTrait {

// The world of the event that the server names; null without one.
const tWorldParam* WorldParam(const tRaidData& raid, Time now);
// Announced, open or just over.
bool IsRaidEventEnabled(const tRaidStartUpData& raid, Time now);
// What the raid's button on the home tells.
enum eButtonStatus { kNoRaid, kIdle, kDiscovery, kRequest, kReward, kEnd };
eButtonStatus ToButtonStatus(const tRaidStartUpData& raid, Time now);
// Can be fought.
bool IsRaidBoss(const tRaidBossData& boss, Time now);
// Grows with the times the boss was defeated; 0 for an unknown boss.
int AttackPoint(const tRaidBossData& boss);
// How far it has grown, from 0 to 1.
float CalcCorrectionValue(const tRaidBossData& boss, const tRaidBossParam& record);
// Both are null for an unknown boss.
const tRaidBossParam* Find(const tRaidBossData& boss);
const tStageParam* FindStage(const tRaidBossData& boss);
// A call for rescue that the player has not answered yet.
bool IsAvailable(const tRaidOtherStageData& request);

// --- Sizes ---
// As it is told: the larger, the rounder.
unsigned RoundBossSize(unsigned size);
// The everyday thing beside which a boss is shown, and how large both are drawn.
struct tComparison {
    std::string picture;  // empty when there is nothing to compare with
    float pictureScale = 1, bossScale = 1;
};
// The things come by ascending size.
tComparison CompareSize(const std::vector<tRaidBossCompSizeParam>& things, unsigned size);
tComparison CompareSize(const tRaidBossData& boss);

// --- The player's SP ---
int Now(const tRaidBattlePoint& points);
// Until the next point; 0 when none is missing.
Time RemainSec(const tRaidBattlePoint& points, Time now);
enum eSPItem { kOneSP, kAllSP };
constexpr const char* SPRecoveryItemId(eSPItem kind) { return kind == kOneSP ? "itm0021" : "itm0022"; }
constexpr const char* UseSPRecoveryId(eSPItem kind) {
    return kind == kOneSP ? nsUseItemId::kOneSP : nsUseItemId::kAllSP;
}

using tAddDropItem = tRaidBossParam::tDrop;
// Appends all that the boss may drop besides, empty slots too.
void Transform(const tRaidBossParam* boss, std::vector<tAddDropItem>* drops);
// The ids that the raid's world lists: its bosses, each of which is met on a planet. Without any the list
// stays.
void Transform(const tWorldParam* world, std::vector<std::string>* ids);

// The player's own bosses, by the number of their appearance.
namespace BossData {
std::shared_ptr<tRaidMyStageData> Find(unsigned popNumber);
// As a battle has left it, which its report then says.
void SetNowHitPoint(unsigned popNumber, unsigned hitPoint);
}  // namespace BossData

}  // namespace CRaidTrait

namespace nsBossStatus {

int CalcLevel(int defeats, int defeatsForLevel);
// The point of a growth curve of `length` points that belongs to a level.
unsigned CalcOneLevelReferenceIndex(unsigned level, unsigned length, int maxLevel);
// `growth` is the share of the way from the minimum to the maximum.
int CalcParam(float minimum, float maximum, float growth, bool isLucky);
// From 0 to 100, and 0 for a boss without any.
float HitPointPercent(double hitPoints, double maximum);

}  // namespace nsBossStatus
