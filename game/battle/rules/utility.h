// Small rules that all of the battle shares. Places and boxes are in geometry.h.
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

struct tCurveParam;
struct tEnemyParam;
struct tFriendData;
struct tRaidBossData;
struct tRivalCharaData;
struct tStageParam;
struct tWorldParam;

namespace nsBattle::nsUtility {

// --- Numbers ---
// Draws also when the answer is certain, so that a chance doesn't change the draws after it.
bool gDrawLots(float percent);
// The curve's last point for a higher index; 0 without a curve.
float gCurveValue(const tCurveParam* curve, unsigned index);
// Fire beats wood, wood water, and water fire: an nsDamage::tRelation.
int gElementRelation(int attacker, int defender);
// Cut off to whole percents. A whole below 1 counts as 1.
int gPercent(int part, int whole);
// A tuning value, which may be below 0.
int gConstant(const char* name, int otherwise);

// --- The background; nothing, and "", without both records ---
void gChangeBackground(const tWorldParam* world, const tStageParam* stage);
void gChangeBackground(const char* worldId, const char* stageId);
std::string gGetBackgroundImagePath(const tWorldParam* world, const tStageParam* stage);
std::string gGetBackgroundImagePath(const char* worldId, const char* stageId);

// The enemy as this raid boss: a lucky one has another name and costume.
std::unique_ptr<tEnemyParam> gCreateEnemyParam(const tEnemyParam* enemy, const tRaidBossData& boss);

// --- The ways to pay for going on: item and count ---
using tPayments = std::vector<std::pair<std::string, unsigned>>;
tPayments gGetPayments(const char* useItemId);
// Those that the player can afford.
tPayments gFilterPayments(tPayments payments);

// --- Whom the player meets ---
// As characters of the dex.
std::vector<std::string> gTransform(const std::vector<tRivalCharaData>& rivals);
std::vector<std::string> gTransform(const std::vector<const tFriendData*>& helpers);
std::vector<std::string> gTransform(const std::vector<const tEnemyParam*>& enemies);
// Those that the dex doesn't know yet go into the quest's report, as often as they come.
void gDiscoverCharas(const std::vector<std::string>& charaIds);
template <class T>
void gDiscover(const std::vector<T>& met) {
    gDiscoverCharas(gTransform(met));
}

}  // namespace nsBattle::nsUtility
