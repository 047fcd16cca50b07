/*
 * Turns the base value of a record into the hit points that the defender loses or gains, and draws
 * the side effects of the hit on the way. One running number, `working`, passes through the
 * attacker's step and then the defender's, and the last step copies it to `final`. Results that
 * later code reads, such as `critical`, lie in the same record, so the steps can't change places.
 * A table with a row for each case decides which parts of the formula apply. Harm and healing
 * share the code and are told apart by the sign of the value.
 */
#include "game/battle/rules/damage.h"

#include "game/app/base/dice.h"
#include "game/battle/actor/slayer.h"
#include "game/battle/actor/targetable.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/rules/utility.h"
#include "game/data/master/curve_param.h"

namespace nsBattle::nsDamage {
namespace {

using namespace nsCharacter;
using namespace nsUtility;

// What the cases differ in.
struct tSteps {
    bool isBlow;  // elements count, and it may be critical or evaded
    // Stun and poison get a chance of 100 percent, the knockback grows by half, and the defender
    // falters whatever the lot says.
    bool isSpecial;
    // The value varies at random by about 5 percent either way.
    bool spreads;
    bool takesTenth;
    tParamOne::eDamageCase column;
};
// Indexed by tCase, so the rows must stay in the order of that enum. A member that a row leaves
// out is false.
constexpr tSteps kSteps[] = {
    {.isBlow = true, .spreads = true, .takesTenth = true, .column = tParamOne::kNormalAttack},
    // A special attack: fixed, by rate
    {.isBlow = true, .isSpecial = true, .spreads = true, .column = tParamOne::kSpecialAttack},
    {.isBlow = true,
     .isSpecial = true,
     .spreads = true,
     .takesTenth = true,
     .column = tParamOne::kSpecialAttack},
    // A recovery: fixed, by rate
    {.spreads = true, .column = tParamOne::kRecovery},
    {.spreads = true, .column = tParamOne::kRecovery},
    {.column = tParamOne::kPoisonTick},
};

// Indexed by tRelation, so the order is none, advantage, disadvantage.
constexpr float kByRelation[] = {1, 1.3f, 0.7f};
constexpr float kByCritical = 1.5f;
constexpr int kFalterFromPercent = 5;

// The tuning values between which a share must lie.
struct tLimits {
    const char *lowest, *highest;
    int usualLowest = 0;

    // The limits are stored in ten-thousandths and the share is a plain fraction: a tuning value
    // of 5000 stops it at 0.5.
    float Apply(float share) const {
        float low = gRate(gConstant(lowest, usualLowest)), high = gRate(gConstant(highest, 1));
        return share < low ? low : share > high ? high : share;
    }
};
constexpr tLimits kDamageGain{"damageGainMin", "damageGainMax"};
constexpr tLimits kRecoveryGain{"recoverGainMin", "recoverGainMax"};
constexpr tLimits kReductionByAbility{"damageReduceMinByAbility", "damageReduceMaxByAbility"};
constexpr tLimits kReductionBySize{"damageReduceMinByPersonality", "damageReduceMaxByPersonality", 1};

bool HasBothSides(const tData* data) { return data && data->attacker && data->defender; }

// Cuts off toward zero, so harm and healing both shrink: 105 times 1.3 becomes 136, and -105
// becomes -136.
void Multiply(int& value, float factor) { value = gTruncate(static_cast<float>(value) * factor); }

// What one of the owner's tables holds against the other actor, in this case.
float SumOfRates(const CTargetable& owner, tParamOne::eTable table, const CTargetable& other,
                 const tData& data, tCase kind, unsigned flags) {
    float sum = 0;
    // Up to three cells of a row count. With both column flags and a critical hit, rates of 1000,
    // 500 and 2000 add 0.35. The critical column depends on no flag, but the critical lot must
    // have been drawn before.
    auto add = [&](int row) {
        const auto& cells = owner.Status().final.tables[table][row];
        if (flags & kAnyColumn) sum += gRate(cells[tParamOne::kAnyCase].rate);
        if (flags & kCaseColumn) sum += gRate(cells[kSteps[kind].column].rate);
        if (data.critical) sum += gRate(cells[tParamOne::kCritical].rate);
    };
    const CCharaParamUnion& param = other.Param();
    add(tParamOne::kAnybody);
    add(gToEffectParam(eAttribute::Element, other.Element()));
    add(gToEffectParam(eAttribute::CharacterType, param.CharacterType()));
    add(gToEffectParam(eAttribute::AttackType, param.AttackType()));
    add(gToEffectParam(eAttribute::AttackRange, param.AttackRange()));
    for (unsigned condition : {kStun, kPoison})
        if (other.CheckAbnormal(condition)) add(gToEffectParam(eAttribute::Condition, condition));
    return sum;
}

// Needs `critical` to be settled, since a critical normal attack raises the stun chance to 100
// percent. Recoveries and poison ticks keep a chance of 0. The points themselves come from the
// caller and are only cleared here.
void DrawConditions(tData& data, tCase kind) {
    float stun = kSteps[kind].isSpecial ? 100 : 0, poison = stun;
    if (kind == kNormalAttack) {
        stun = data.critical ? 100 : data.attacker->StunRate();
        poison = data.attacker->PoisonRate();
    }
    if (!gDrawLots(stun)) data.stunPoint = 0;
    if (!gDrawLots(poison)) data.poisonPoint = 0;
}

// Large ones take less, small ones more.
float ReductionBySize(const CTargetable& defender) {
    const char* rate = defender.PersonalitySize() >= 0 ? "damageReduceRateByPersonalitySize"
                                                       : "damageGainRateByPersonalitySize";
    // The caller multiplies by one minus this share, so a share below 0 would raise the damage.
    return kReductionBySize.Apply(gRate(gConstant(rate, 1)) * defender.SizeAdjustment());
}

// A value as the attacker's and the defender's abilities change it.
float Adjusted(int value, const tData& data, tParamOne::eExtra dealt, tParamOne::eExtra received) {
    tParamOne::tPair first = data.attacker->Status().final.extras[dealt];
    tParamOne::tPair second = data.defender->Status().final.extras[received];
    // Flat values come first, then both rates as one sum. For 100 with values 20 and -10 and rates
    // 5000 and -2000 that is 110 times 1.3, about 143. Neither factor can fall below 0, so the
    // result can't turn negative.
    int sum = std::max(0, gSum(gSum(value, first.value), second.value));
    return static_cast<float>(sum) * std::max(0.0f, 1 + gRate(first.rate) + gRate(second.rate));
}

void CalcReactions(tData& data, tCase kind) {
    // Measured on the value after the reductions, so a well protected defender is also pushed back
    // less if the curve rises.
    int percent = gPercent(data.working, data.defender->HitPointMax());
    float distance = gCurveValue(tCurveParam::Find("cv_knockback_distance_0000"), percent);
    if (kSteps[kind].isSpecial || data.critical) distance *= 1.5f;
    data.knockback =
        Adjusted(gTruncate(distance), data, tParamOne::kKnockbackDealt, tParamOne::kKnockbackReceived);

    int rate = data.critical                   ? gConstant("falterRateCritical", 10000)
               : percent >= kFalterFromPercent ? gConstant("falterRateNormal", 3000)
                                               : 0;
    // The rate is in ten-thousandths but the lot wants percent: 3000 becomes 300000 and then 30.
    float chance = Adjusted(rate, data, tParamOne::kFalterDealt, tParamOne::kFalterReceived);
    // The lot stands before the `||`, so it is drawn for special attacks too and the sequence of
    // random numbers stays the same.
    data.falter = gDrawLots(gRate(gTruncate(chance * 100))) || kSteps[kind].isSpecial;
}

}  // namespace

// The record itself must not be null, as gInitialize writes to it without a test. With one side
// missing, the two middle steps do nothing and `final` equals `base`.
void gCalculate(tData* data, tCase kind, unsigned flags) {
    gInitialize(data);
    gAffectOffenseAbility(data, kind, flags);
    gAffectDefenseAbility(data, kind, flags);
    gFinalize(data, kind, flags);
}

// Runs on the value that gInitialize has set. The critical lot comes before DrawConditions and
// SumOfRates because both read its result. A normal attack of 1000 with advantage and a critical
// hit goes to 1300 and 1950, and without any spread the tenth leaves 195 for the abilities to
// change.
void gAffectOffenseAbility(tData* data, tCase kind, unsigned flags) {
    if (!HasBothSides(data)) return;
    const CTargetable &attacker = *data->attacker, &defender = *data->defender;
    const tSteps& steps = kSteps[kind];
    int& value = data->working;

    if (steps.isBlow) {
        data->relation = gElementRelation(attacker.Element(), defender.Element());
        Multiply(value, kByRelation[data->relation]);
        data->critical = gDrawLots(attacker.CriticalRate());
        if (data->critical) Multiply(value, kByCritical);
    }
    if (steps.spreads) Multiply(value, CAppTool::RandArea(0.95f, 1.05f));
    if (steps.takesTenth) Multiply(value, 0.1f);
    DrawConditions(*data, kind);

    auto sum = [&](tParamOne::eTable table) {
        return SumOfRates(attacker, table, defender, *data, kind, flags);
    };
    // A value already cut off to 0 takes neither branch and stays 0.
    if (value > 0)
        Multiply(value, 1 + kDamageGain.Apply(sum(tParamOne::kDamageGain)));
    else if (value < 0)
        Multiply(value, 1 + kRecoveryGain.Apply(sum(tParamOne::kRecoveryGiven)));
}

void gAffectDefenseAbility(tData* data, tCase kind, unsigned flags) {
    if (!HasBothSides(data)) return;
    const CTargetable &attacker = *data->attacker, &defender = *data->defender;
    int& value = data->working;

    // Nothing harms who is in the middle of a special attack.
    if (value > 0 && defender.IsTriggeringSpecialAttack()) {
        // Leaving here also skips the evasion lot and the reactions, so `evaded`, `knockback` and
        // `falter` keep what the record held.
        value = 0;
        return;
    }
    if (kSteps[kind].isBlow && gDrawLots(defender.EvasionRate())) {
        value = 0;
        data->evaded = true;
    }
    auto sum = [&](tParamOne::eTable table) {
        return SumOfRates(defender, table, attacker, *data, kind, flags);
    };
    // The sign is tested again at each step because the one before may have cut the value off to
    // 0.
    if (value > 0) Multiply(value, 1 - ReductionBySize(defender));
    if (value > 0) Multiply(value, 1 - kReductionByAbility.Apply(sum(tParamOne::kDamageReduction)));
    if (value < 0) Multiply(value, 1 + kRecoveryGain.Apply(sum(tParamOne::kRecoveryReceived)));
    CalcReactions(*data, kind);
    // A tick costs at least one hit point, however strong the reductions are.
    if (kind == kPoisonTick) value = std::max(value, 1);
}

void gFinalize(tData* data, tCase, unsigned flags) {
    data->final = data->working;
    // The slayer's factor touches `final` alone and never healing. `working` stays without it, and
    // that is what gReflection reads.
    if (!HasBothSides(data) || !(flags & kSlayer) || data->final <= 0) return;
    if (auto slayer = data->attacker->Slayer()) Multiply(data->final, slayer->Value());
}

// Gives an empty record when a side is missing or nothing is absorbed. With `working` at 250 and a
// rate of 1000 the attacker gets -25, which heals; the minimum is one point.
tData gReflection(const tData& blow) {
    int rate = HasBothSides(&blow) ? blow.attacker->Status().Final(tParamOne::kAbsorption) : 0;
    if (rate <= 0) return {};
    int absorbed = gTruncate(static_cast<float>(blow.working) * gRate(rate));
    return {.final = -std::max(absorbed, 1), .location = gAbsoluteCenter(blow.attacker)};
}

}  // namespace nsBattle::nsDamage
