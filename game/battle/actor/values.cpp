// What follows from an actor's final block.
#include <algorithm>

#include "game/battle/actor/targetable.h"
#include "game/battle/rules/utility.h"
#include "game/data/rules/chara/battle_data.h"

namespace nsBattle::nsCharacter {
namespace {

using CGameTool::BattleData::CalcPersonalityAdjustment;
using nsUtility::gConstant;

enum eNature : unsigned { kBySize, kByMotivation, kByMovement };

// Blocks keep percents and seconds in hundredths.
float Hundredths(const tStatus& status, tParamOne::eCommonParam param) {
    // The result is in percent or in seconds, as the parameter is, so callers divide by 100 again
    // where they need a factor.
    return gRate(status.Final(param)) * 100;
}

}  // namespace

// Works out the final block first, because the values below it are read from there. Motivation,
// movement and the rest therefore reflect the same calculation.
void CTargetable::CalcCommonStatus() {
    statusIsStale_ = false;
    gCalcFinal(&status_);
    // Hit points are only ever lowered here. With 80 left and a maximum that falls from 100 to 60,
    // 60 remain, and they stay 60 when the maximum rises again.
    hitPoint_ = std::min(hitPoint_, HitPointMax());

    int motivation = std::min(status_.Final(tParamOne::kMotivation), gConstant("maxMotivation", 1));
    // The adjustment is a percentage taken off the wait: 20 turns 2 seconds into 1.6. From 100 on
    // the factor stops at 0, so the wait is never negative.
    attackWait_ = std::max(Hundredths(status_, tParamOne::kAttackWait), 0.0f) *
                  std::max(1 - CalcPersonalityAdjustment(kByMotivation, motivation) / 100, 0.0f);
    int movement = std::min(status_.Final(tParamOne::kMovement), gConstant("maxMovement", 1));
    // Here the adjustment is added, so 20 gives a factor of 1.2, and anything below -100 stands
    // still instead of moving backwards.
    moveSpeed_ = static_cast<float>(status_.Final(tParamOne::kMoveSpeed)) *
                 std::max(CalcPersonalityAdjustment(kByMovement, movement) / 100 + 1, 0.0f);
    searchRange_ = Param().SearchRange();
}

std::string CTargetable::Name() const { return TextView(Param().Name()).str(); }

int CTargetable::Strength() const {
    // One factor is widened to 64 bits before multiplying, since the product may not fit in an
    // int.
    return gSum(int64_t(AttackPoint()) * original_.AttackCount_Original(), 0);
}

// The rate is shared out among the hits of one attack: 30 percent over 3 hits is 10 for each. It
// goes by the original count, while StunRate and PoisonRate go by AttackCount().
float CTargetable::CriticalRate() const {
    return Hundredths(status_, tParamOne::kCriticalRate) /
           static_cast<float>(std::max(1, original_.AttackCount_Original()));
}

float CTargetable::StunRate() const {
    return Hundredths(status_, tParamOne::kStunRate) / static_cast<float>(AttackCount());
}

float CTargetable::PoisonRate() const {
    return Hundredths(status_, tParamOne::kPoisonRate) / static_cast<float>(AttackCount());
}

// A stunned actor evades nothing, whatever its rate. The upper limit is kept in hundredths too and
// is converted the same way before the two are compared.
float CTargetable::EvasionRate() const {
    float rate = Hundredths(status_, tParamOne::kEvasionRate);
    if (rate < 0 || CheckAbnormal(kStun)) return 0;
    return std::min(rate, gRate(gConstant("evasionRateMax", 1)) * 100);
}

float CTargetable::SpecialPointCharge() const { return Hundredths(status_, tParamOne::kSpecialCharge); }

// The curve's value is cut to a whole percentage first: 12.7 counts as 12 and gives a factor of
// 0.88.
float CTargetable::AttackSpeedReduceRate() const {
    return std::max(0.0f, 1 - std::trunc(nsUtility::gCurveValue(attackSpeedCurve_, AttackCount())) / 100);
}

// The smallest size is tested first, so it wins even if the two limits were set the wrong way
// round, a case std::clamp does not allow.
int CTargetable::PersonalitySize() const {
    int size = status_.Final(tParamOne::kSize), smallest = gConstant("minSize", 1);
    return size < smallest ? smallest : std::min(size, gConstant("maxSize", 1));
}

float CTargetable::SizeAdjustment() const { return CalcPersonalityAdjustment(kBySize, PersonalitySize()); }

// The rectangle is centred across and starts at the actor's origin: a size of 40 by 60 spans -20
// to 20 and 0 to 60.
Rect CTargetable::HitRect() const {
    ::Size size = Size();
    return {Vec2{-size.width / 2, 0}, size};
}

}  // namespace nsBattle::nsCharacter
