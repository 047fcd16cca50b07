/*
 * Works out costs and limits, and writes the chosen change into the player's state and the
 * request. The caller first gets a tMeal or a tStep, shows it, and hands it back to the function
 * that carries it out. These hold numbers from the moment they were made, so after each change
 * they have to be made anew. All the changes here pass through beginChange, which names the alien
 * and hands it out for writing.
 */
#include "game/chara/growth/care_rules.h"

#include "game/chara/helper.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/feeding_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/chara.h"

namespace {

// Makes the request pending. Null when the alien has left the player meanwhile.
std::shared_ptr<tUserCharaOne> beginChange(int slotId) {
    tUserChara& section = tUserChara::Instance();
    // One slot id serves the whole request, so changes gathered in it have to concern the same
    // alien.
    section.sendSlotId = slotId;
    section.isSendPending = true;
    return section.GetUserCharaBySlotId(slotId);
}

}  // namespace

namespace nsCCharaFeeds {

unsigned GetPercent(unsigned part, unsigned whole) {
    // The comparison comes first and so also keeps 0 of 0 from being divided. Fractions are cut
    // off: 1 of 3 gives 33.
    return part >= whole ? 100 : static_cast<unsigned>(float(part) / float(whole) * 100);
}

unsigned GetFeedStep(unsigned meal, const unsigned (&thresholds)[3]) {
    // A threshold belongs to the step it opens. With {1, 10, 20}, meal 9 gives 0, meal 10 gives 1
    // and meal 20 gives 2. Numbers below the first threshold give 0 as well.
    if (thresholds[0] <= meal && meal < thresholds[1]) return 0;
    if (thresholds[1] <= meal && meal < thresholds[2]) return 1;
    return meal >= thresholds[2] ? 2 : 0;
}

std::string GetFeedingID(const std::string& base, unsigned element) {
    return base + "_" + std::to_string(element);
}

const tFeedingParam* FindFeeding(const tCharaParam* record) {
    auto* growth = record ? record->FindGrowthParam() : nullptr;
    auto* base = record ? record->FindBaseParam() : nullptr;
    // Both records are needed for the key, such as "x_3" for base "x" and element 3. The callers
    // take null as a meal without items.
    return growth && base ? tFeedingParam::Find(GetFeedingID(growth->feedingId, base->element).c_str())
                          : nullptr;
}

tMeal NextPersonalityMeal(const CCharaOriginalStatus& status) {
    tMeal meal{.left = status.PersonalityFoodEatNum()};
    // The difference is stored unsigned, so left must not exceed the limit.
    meal.eaten = status.Personality().FoodLimit() - meal.left;
    auto* feeding = FindFeeding(status.Param().CharaParam());
    if (!feeding) return meal;
    // Food and cost are those of the meal to come, not of the last one. With a limit of 50 and 41
    // left, 9 are eaten and the tenth meal is looked up.
    for (auto& items : feeding->items)
        meal.items.push_back(items[GetFeedStep(meal.eaten + 1, feeding->steps)].str());
    // With no meal left the cost stays 0, though the items are filled in.
    if (meal.left) meal.needed = tFeedingParam::NeedItemValue(feeding->curve, meal.eaten + 1);
    return meal;
}

tMeal NextLevelMeal(const CCharaOriginalStatus& status) {
    tMeal meal{.eaten = status.AddedLevel(), .left = status.Level_BoostFoodEatNum()};
    auto* feeding = FindFeeding(status.Param().CharaParam());
    if (!feeding) return meal;
    // A single item, which FeedLevel therefore takes at index 0.
    meal.items = {feeding->specialItems[GetFeedStep(meal.eaten + 1, feeding->specialSteps)].str()};
    if (meal.left) meal.needed = tFeedingParam::NeedItemValue(feeding->specialCurve, meal.eaten + 1);
    return meal;
}

void FeedPersonality(int slotId, const tMeal& meal, unsigned kind) {
    // kind indexes this table, the items of the meal and sendValues alike, so the three must keep
    // the same order.
    constexpr int tUserCharaOne::*kEaten[] = {&tUserCharaOne::siValue, &tUserCharaOne::moValue,
                                              &tUserCharaOne::mvValue};
    tUserChara& section = tUserChara::Instance();
    // at() throws for a meal without items, before anything has been changed.
    section.SetSendParam_UseItem(meal.items.at(kind), meal.needed);
    if (auto chara = beginChange(slotId)) {
        // The request gets the new total, not the difference.
        section.sendValues[kind] = ++(*chara.*kEaten[kind]);
        section.sendFeedList.push_back(kind);
    }
}

void FeedLevel(int slotId, const tMeal& meal, unsigned) {
    tUserChara& section = tUserChara::Instance();
    section.SetSendParam_UseItem(meal.items.at(0), meal.needed);
    // The last place of sendValues belongs to the added levels and also takes a total.
    section.sendValues.back() = meal.eaten + 1;
    if (auto chara = beginChange(slotId)) chara->bonusLevel = meal.eaten + 1;
}

}  // namespace nsCCharaFeeds

CLevelUpStatus::CLevelUpStatus(const tUserCharaOne& chara)
    : record(chara.FindParam()),
      slotId(chara.slotId),
      level(chara.level),
      exp(std::min<unsigned>(chara.exp, INT32_MAX)) {
    // Subtracted in 64 bits and held at 0, so that pending costs above the known gold do not give
    // a negative amount.
    gold = std::max<int64_t>(0, int64_t{CGameTool::MenuData::NumGold()} - tUserChara::Instance().sendGold);
    auto* rarity = record ? record->FindRareParam() : nullptr;
    // levelLimit then stays 0, so IsAtLimit() holds and the loop in CalcLvUpParams does not touch
    // the record.
    if (!rarity) return;
    levelLimit = rarity->levelLimit;
    nextExp = record->GetNextExp(level + 1);
}

CLevelUpStatus::tStep CLevelUpStatus::CalcLvUpParams() const {
    // The first level is taken without a test of limit or gold; callers ask IsAtLimit and
    // IsGoldShortage before.
    tStep step = NextLevel();
    while (step.level < levelLimit) {
        int need = record->GetNextExp(step.level + 1);
        // A level that would use up the last coin is not taken. With 100 gold, 20 remaining to the
        // next level and 40 for each one after it, 80 and then 40 are left, and the loop stops two
        // levels up.
        if (step.goldLeft <= need) break;
        step = {step.level + 1, step.goldLeft - need};
    }
    return step;
}

void CLevelUpStatus::Take(tStep step) const {
    // Only the cost of this step is added, as gold already lacks the earlier ones. This object
    // keeps its old numbers, so a further step needs a new one.
    tUserChara::Instance().sendGold += gold - step.goldLeft;
    if (auto chara = beginChange(slotId)) {
        chara->level = step.level;
        chara->exp = 0;
    }
}

namespace nsChara::DNA {

bool IsReleasePending(unsigned slot) {
    auto& flags = tUserChara::Instance().sendDnaFlags;
    // For slot 0 the unsigned subtraction wraps to a huge number, so the one comparison turns away
    // the first slot as well as those past the end.
    return slot - 1 < flags.size() && flags[slot - 1];
}

void ReserveRelease(int slotId, unsigned slot) {
    // at() throws for a slot outside 1 to 4 before the item is reserved.
    tUserChara::Instance().sendDnaFlags.at(slot - 1) = true;
    tUserChara::Instance().SetSendParam_UseItem(kReleaseItem, 1);
    beginChange(slotId);
}

tUserCharaOne WithoutPendingReleases(tUserCharaOne chara) {
    const auto before = chara.dnaIds;
    // The first trait stays and the others are cleared, then those not pending close up behind it.
    // A, B, C, D, E with slot 2 pending becomes A, B, D, E and an empty one. The work is done on a
    // copy, so the player's state keeps its slots.
    chara.dnaIds = {before[0]};
    for (size_t slot = 1, place = 1; slot < before.size(); ++slot)
        if (!IsReleasePending(slot)) chara.dnaIds[place++] = before[slot];
    return chara;
}

}  // namespace nsChara::DNA

namespace nsChara {

void ToggleLock(int slotId) {
    if (auto chara = beginChange(slotId))
        tUserChara::Instance().sendLock = chara->lockValue = chara->lockValue != 1;
}

bool IsAwakeMaterial(const tUserCharaOne& material, const tCharaParam& target) {
    auto* base = target.FindBaseParam();
    // The wild kind can be tested only with a base record; the same alien counts without one.
    return material.charaId == target.id ||
           (base && nsCharaHelper::CheckValidAwakeWild(material, target.rare, base->element));
}

unsigned AwakeMax(const tCharaParam* record) {
    auto* rarity = record ? record->FindRareParam() : nullptr;
    // One more than the frames: 4 frames allow 5 awakenings. 0 means that there is no rarity
    // record.
    return rarity ? rarity->dnaFrameCnt + 1 : 0;
}

unsigned AwakeCountAfter(const tUserCharaOne& target, const tUserCharaOne& material) {
    unsigned most = AwakeMax(material.FindParam());
    // The material adds its own awakenings and one for itself. With a maximum of 5, 2 and 1 give
    // 4, while 3 and 2 stop at 5.
    return std::min(target.TimesAwakened() + std::min(material.TimesAwakened(), most) + 1, most);
}

}  // namespace nsChara
