// When an ability fires, whom it reaches, and what it does to them.
#include <algorithm>

#include "game/battle/actor/targetable.h"
#include "game/battle/rules/attributes.h"
#include "game/battle/rules/utility.h"
#include "game/data/master/chara/ability_param.h"
#include "game/data/rules/chara/battle_data.h"

namespace CAbilityUtil {
namespace {

using namespace nsBattle;
using namespace nsBattle::nsCharacter;

// Numbers as the records store them. `Check_Condition` relies on the order, since it rejects
// whatever lies above the last one.
enum eAbilityCondition { kAlways, kByCount, kByHitPoint, kByDamageDealt, kByDamageReceived };

// What the records' numbers of parameters stand for.
constexpr std::pair<unsigned, tParamOne::eCommonParam> kCommonParams[] = {
    {0, tParamOne::kHitPoint},      {1, tParamOne::kAttackPoint},   {2, tParamOne::kAttackCount},
    {3, tParamOne::kMoveSpeed},     {4, tParamOne::kHatePoint},     {5, tParamOne::kStunRate},
    {6, tParamOne::kPoisonRate},    {11, tParamOne::kStunRegist},   {12, tParamOne::kPoisonRegist},
    {13, tParamOne::kAbsorption},   {14, tParamOne::kSize},         {15, tParamOne::kMotivation},
    {16, tParamOne::kMovement},     {17, tParamOne::kPersonality3}, {18, tParamOne::kSpecialCharge},
    {19, tParamOne::kCriticalRate}, {25, tParamOne::kEvasionRate},  {28, tParamOne::kAttackWait},
};
constexpr std::pair<unsigned, tParamOne::eExtra> kExtras[] = {
    {7, tParamOne::kStunTimeGiven},    {8, tParamOne::kPoisonTimeGiven}, {9, tParamOne::kStunTimeTaken},
    {10, tParamOne::kPoisonTimeTaken}, {26, tParamOne::kKnockbackDealt}, {27, tParamOne::kKnockbackReceived},
    {29, tParamOne::kFalterDealt},     {30, tParamOne::kFalterReceived},
};
constexpr unsigned kFirstTable = 20;

// Finds the pair that a record's parameter number means, or null if there is none. The two lists
// are searched first because 25 to 30 lie above `kFirstTable` and yet name single parameters. What
// is left picks a table: 22 means table 2, with the row and the column taken from the record. A
// number below 20 would wrap around to a huge one and fail the check of the bounds.
tParamOne::tPair* FindPair(const tAbilityParam& record, tParamOne& block) {
    for (auto [number, index] : kCommonParams)
        if (number == record.targetParam) return &block.common[index];
    for (auto [number, index] : kExtras)
        if (number == record.targetParam) return &block.extras[index];
    unsigned table = record.targetParam - kFirstTable;
    bool isCell = table < tParamOne::kTables && record.effectRow < tParamOne::kRows &&
                  record.damageCase < tParamOne::kColumns;
    return isCell ? &block.tables[table][record.effectRow][record.damageCase] : nullptr;
}

tActors RequestList(CTargetable* owner, eTargetRange range) {
    using enum eTargetRange;
    constexpr unsigned kStates = kActive | kEntering;
    if (range == Owner) return {owner};
    // Without a target this falls through both branches below and gives an empty list.
    if (range == Target && owner->Target()) return {owner->Target()};
    tActors list = range == Friends || range == Everybody ? owner->RequestFriendList(kStates) : tActors();
    if (range == Opponents || range == Everybody)
        for (CTargetable* opponent : owner->RequestTargetList(kStates)) list.push_back(opponent);
    return list;
}

// True means that the actor is left out. Newcomers are looked up among the owner's friends alone,
// so opponents who are still entering stay in the list.
bool IsFilterTarget(const CTargetable& owner, const CTargetable* actor, unsigned filter) {
    auto isActor = [actor](const CTargetable* other) { return other == actor; };
    return (filter & kOwner && actor->getTag() == owner.getTag()) ||
           (filter & kHelpers && actor->Type() == kHelper) ||
           (filter & kNewcomers && owner.CountFriends(kWaiting | kEntering, isActor) > 0);
}

// A row that names no kind keeps everybody.
void KeepKind(tActors& list, unsigned row) {
    // `gHasAttribute` is false for `kAnybody`, so without this return the list would be emptied
    // instead of kept.
    if (row == tParamOne::kAnybody || row >= tParamOne::kRows) return;
    std::erase_if(list, [row](CTargetable* actor) { return !gHasAttribute(*actor, row); });
}

int Measure(unsigned condition, const CTargetable& actor, const CTargetable& owner) {
    if (condition == kByDamageDealt) return actor.AttackedDamage(owner.getTag()).second;
    if (condition == kByDamageReceived) return actor.DefendedDamage(owner.getTag()).second;
    // Hit points are measured in ten-thousandths of the maximum: 300 of 1200 gives 2500, and the
    // threshold must use the same scale. The lower bound of 1 prevents a division by zero.
    return gTruncate(static_cast<float>(actor.HitPoint()) /
                     static_cast<float>(std::max(1, actor.HitPointMax())) * 10000);
}

}  // namespace

// Lots are drawn on every call, before the condition is looked at. An unconditional ability may
// fire outside a battle, the others can't.
bool Check_Condition(const CAbilityOne& ability) {
    const tAbilityParam* record = ability.Param();
    if (!nsUtility::gDrawLots(ability.ExecRate()) || !record) return false;
    if (record->condition == kAlways) return true;
    if (!CGameTool::BattleData::IsBattle() || record->condition > kByDamageReceived) return false;

    tActors list = MakeConditionHitList(ability, record->conditionRange, kOwner | kHelpers);
    auto holds = [&](int value) { return gCompare(record->comparison, value, record->conditionThreshold); };
    // An empty list still counts as 0 here, so "less than 1" holds. The measured conditions need
    // at least one actor who fulfils them, and fail on an empty list.
    if (record->condition == kByCount) return holds(static_cast<int>(list.size()));
    return std::ranges::any_of(
        list, [&](auto* actor) { return holds(Measure(record->condition, *actor, *ability.Myself())); });
}

// Serves both the condition and the effects: it collects the range, drops whom the filter names
// and then narrows by kind. Without an owner the list is empty, so callers that loop over it never
// reach the null owner.
tActors MakeConditionHitList(const CAbilityOne& ability, unsigned rangeNumber, unsigned filter) {
    CTargetable* owner = ability.Myself();
    if (!owner) return {};
    eTargetRange range = gToTargetRange(static_cast<int>(rangeNumber));
    // Who is named as the owner or its target is not left out for being that.
    if (range == eTargetRange::Owner || range == eTargetRange::Target) filter &= kNewcomers;
    tActors list = RequestList(owner, range);
    std::erase_if(list, [&](CTargetable* actor) { return IsFilterTarget(*owner, actor, filter); });
    // This also applies when the list is made for an effect. An ability that fires by the count of
    // a kind therefore reaches just that kind within its effect range.
    if (ability.Param()->condition == kByCount) KeepKind(list, ability.Param()->conditionRow);
    return list;
}

// A number that names no parameter changes nothing. `Purge` passes its negated amount through here
// too, so the choice of pair and half must depend on the record alone.
void CalcParam(const tAbilityParam& record, tParamOne* block, int amount) {
    tParamOne::tPair* pair = block ? FindPair(record, *block) : nullptr;
    if (!pair) return;
    int& half = record.isRate ? pair->rate : pair->value;
    half = gSum(half, amount);
}

// Needs a record, which `Exec` has checked. Friends who are still entering are left out, and the
// effect row narrows the rest.
void CalcParam_Heal(const CAbilityOne& ability) {
    constexpr unsigned kOfHitPoints = 1;
    const tAbilityParam& record = *ability.Param();
    tActors targets = MakeConditionHitList(ability, record.effectRange, kNewcomers);
    KeepKind(targets, record.effectRow);
    for (CTargetable* target : targets) {
        // A rate is in ten-thousandths of the basis: 1500 on 8000 heals 1200. The product is taken
        // in 64 bits, because 300000 hit points times 10000 already exceed an int; `gSum` turns
        // the result back into one.
        int64_t basis = record.healBasis == kOfHitPoints ? target->HitPointMax() : target->Strength();
        nsAbility::nsRecovery::tData order{.amount = record.isRate ? gSum(basis * ability.Value() / 10000, 0)
                                                                   : ability.Value()};
        if (ability.AffectAbility()) {
            order.healer = ability.Myself();
            order.receiver = target;
        }
        target->Recover(order);
    }
}

// With no filter, friends who are still entering are cured as well, unlike in healing. The effect
// row isn't consulted.
void CalcParam_Recover(const CAbilityOne& ability) {
    for (CTargetable* target : MakeConditionHitList(ability, ability.Param()->effectRange, 0))
        target->RequestAbnormalPurge();
}

// Gives all the record's buffers to each target, newcomers included. The answer counts the actors,
// not the buffers, and so can be above 0 when the record lists no buffer.
size_t RequestAddBuff(const CAbilityOne& ability) {
    std::vector<const tBuffParam*> buffers;
    ability.Param()->AnalyzePlusBuff(&buffers);
    tActors targets = MakeConditionHitList(ability, ability.Param()->effectRange, 0);
    for (CTargetable* target : targets)
        for (auto* buffer : buffers) target->RequestAddBuffer(buffer, nullptr);
    return targets.size();
}

}  // namespace CAbilityUtil
