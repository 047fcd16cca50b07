/*
 * Collects small helpers for the battle: chances and percentages, backgrounds, payments, and the
 * ids of characters that the player meets. Most take records or ids straight from the tables, and
 * a missing one leads to an empty or unchanged result. Chances are given in percent and drawn in
 * hundredths of a percent, so 12.5 wins below 1250 of 10000.
 */
#include "game/battle/rules/utility.h"

#include <algorithm>

#include "game/app/base/dice.h"
#include "game/battle/rules/damage.h"
#include "game/battle/rules/params.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/curve_param.h"
#include "game/data/master/event/raid_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/raid.h"
#include "game/menu/bars/background.h"

namespace nsBattle::nsUtility {

// --- Numbers ---

bool gDrawLots(float percent) { return static_cast<float>(CAppTool::RandU(10000)) < percent * 100; }

// The curve needs at least 101 points, one for each percent from 0 to 100. A higher index reads
// the last one, so a blow of 250 percent counts like one of 100.
float gCurveValue(const tCurveParam* curve, unsigned index) {
    return curve ? curve->curve[std::min(index, 100u)] : 0;
}

// Seen from the attacker. The three pairs form a circle: beast beats insect, insect beats machine,
// machine beats beast. Equal elements and those outside the circle have no relation.
int gElementRelation(int attacker, int defender) {
    for (auto [strong, weak] : {std::pair{kElementBeast, kElementInsect},
                                {kElementInsect, kElementMachine},
                                {kElementMachine, kElementBeast}}) {
        if (attacker == strong && defender == weak) return nsDamage::kAdvantage;
        if (attacker == weak && defender == strong) return nsDamage::kDisadvantage;
    }
    return nsDamage::kNoRelation;
}

// Multiplies in 64 bits so that large hit points don't overflow, then gSum limits the result. 30
// of 200 is 15; a whole of 0 or less counts as 1.
int gPercent(int part, int whole) { return gSum(int64_t(part) * 100 / std::max(whole, 1), 0); }

int gConstant(const char* name, int otherwise) {
    return static_cast<int>(tConstParam::Value(name, otherwise));
}

// --- The background ---

void gChangeBackground(const tWorldParam* world, const tStageParam* stage) {
    CGlobalBgManager* background = CGlobalBgManager::pInstance();
    // Does nothing unless both records and the background manager exist.
    if (world && stage && background) background->ChangeBattleBg(world->type, stage->bgNo);
}

void gChangeBackground(const char* worldId, const char* stageId) {
    gChangeBackground(tWorldParam::Find(worldId), tStageParam::Find(stageId));
}

std::string gGetBackgroundImagePath(const tWorldParam* world, const tStageParam* stage) {
    return world && stage ? CGlobalBgManager::GetPlanetBgPath(world->type, stage->bgNo) : "";
}

std::string gGetBackgroundImagePath(const char* worldId, const char* stageId) {
    return gGetBackgroundImagePath(tWorldParam::Find(worldId), tStageParam::Find(stageId));
}

// The caller owns the copy, so the shared record from the tables stays as it is. Without an enemy
// the copy starts from default values.
std::unique_ptr<tEnemyParam> gCreateEnemyParam(const tEnemyParam* enemy, const tRaidBossData& boss) {
    auto copy = std::make_unique<tEnemyParam>(enemy ? *enemy : tEnemyParam{});
    bool isLucky = boss.rt == 1;
    if (const tRaidBossParam* record = isLucky ? tRaidBossParam::Find(boss.bossId.c_str()) : nullptr) {
        // A missing lucky name keeps the enemy's own, but the costume is always replaced once the
        // record is found.
        if (record->luckyName) copy->name = record->luckyName;
        copy->costume = record->luckyCostume;
    }
    return copy;
}

// --- Payments ---

tPayments gGetPayments(const char* useItemId) {
    tPayments payments;
    // An unknown id gives no payments, and entries without an item are left out.
    if (const tUseItemParam* record = tUseItemParam::Find(useItemId))
        for (auto& [item, count] : record->GetPaymentList())
            if (item) payments.emplace_back(std::string(item), count);
    return payments;
}

// Keeps the payments that the player can afford, each judged alone: holding 3 of an item drops a
// price of 5 and keeps one of 3. Two that remain may still draw on the same stock.
tPayments gFilterPayments(tPayments payments) {
    std::erase_if(payments, [](auto& payment) {
        return int64_t(CGameTool::MenuData::NumMergedItem(payment.first)) < payment.second;
    });
    return payments;
}

// --- Whom the player meets ---

std::vector<std::string> gTransform(const std::vector<tRivalCharaData>& rivals) {
    std::vector<std::string> ids;
    for (auto& rival : rivals) ids.push_back(rival.charaId);
    return ids;
}

std::vector<std::string> gTransform(const std::vector<const tFriendData*>& helpers) {
    std::vector<std::string> ids;
    // Helpers that are null or have no combat character are skipped, so the ids may be fewer than
    // the helpers and their positions needn't match.
    for (auto* helper : helpers)
        if (auto chara = helper ? helper->Chara_Combat() : nullptr) ids.push_back(chara->charaId);
    return ids;
}

// Enemies without a library character give no id.
std::vector<std::string> gTransform(const std::vector<const tEnemyParam*>& enemies) {
    std::vector<std::string> ids;
    for (auto* enemy : enemies)
        if (enemy && enemy->libraryChara) ids.push_back(enemy->libraryChara.str());
    return ids;
}

// Only notes the new ids in the quest's found list; the library itself isn't written here. The
// list isn't searched for ids it already holds.
void gDiscoverCharas(const std::vector<std::string>& charaIds) {
    for (auto& id : charaIds)
        if (!tUserLibrary::Instance().IsDiscoveredChara(id))
            tQuestGameData::Instance().foundList.push_back(id);
}

}  // namespace nsBattle::nsUtility
