// The numbers with which an actor fights. They come in three blocks (its own, what DNA adds, what all else
// adds), which are folded into a final one. Rates count in ten-thousandths.
#pragma once

#include <array>
#include <cstdint>
#include <limits>

class CCharaOriginalStatus;

namespace nsBattle {

enum eCondition : unsigned { kStun, kPoison, kConditions };

// Cuts off toward zero. What tables can make too large for an integer stays at its limit.
inline int gTruncate(float value) {
    constexpr float kLimit = 2147483648.0f;
    if (value >= kLimit) return std::numeric_limits<int>::max();
    if (value > -kLimit) return static_cast<int>(value);
    return value < 0 ? -std::numeric_limits<int>::max() : 0;
}
inline int gSum(int64_t a, int64_t b) {
    constexpr int64_t kLimit = std::numeric_limits<int>::max();
    return static_cast<int>(a + b > kLimit ? kLimit : a + b < -kLimit ? -kLimit : a + b);
}
inline float gRate(int tenThousandths) { return static_cast<float>(tenThousandths) / 10000; }

namespace nsCharacter {

struct tParamOne {
    struct tPair {
        int value = 0, rate = 0;
    };
    enum eCommonParam {
        kHitPoint,
        kAttackPoint,
        kAttackCount,
        kMoveSpeed,
        kUnnamed,
        kHatePoint,
        kStunRate,
        kPoisonRate,
        kStunRegist,
        kPoisonRegist,
        kAbsorption,
        kSize,
        kMotivation,
        kMovement,
        kPersonality3,
        kSpecialCharge,
        kCriticalRate,
        kEvasionRate,
        kAttackWait,
        kCommonParams
    };
    // The rows of a table: against whom a value counts.
    enum eEffectParam {
        kAnybody = 0,
        kElement1 = 1,        // to 4
        kCharacterType0 = 5,  // to 2
        kPoisoned = 8,
        kStunned = 9,
        kAssign0 = 10,       // to 5
        kAttackType0 = 16,   // and 1
        kAttackRange0 = 18,  // to 2
        kCharacterType3 = 21,
        kRows
    };
    // Its columns: for what.
    enum eDamageCase { kAnyCase, kNormalAttack, kSpecialAttack, kRecovery, kCritical, kPoisonTick, kColumns };
    enum eTable { kDamageGain, kDamageReduction, kRecoveryGiven, kRecoveryReceived, kTables };
    enum eExtra {
        kStunTimeGiven,
        kPoisonTimeGiven,
        kKnockbackDealt,
        kFalterDealt,
        kStunTimeTaken,
        kPoisonTimeTaken,
        kKnockbackReceived,
        kFalterReceived,
        kExtras
    };
    using tTable = std::array<std::array<tPair, kColumns>, kRows>;

    std::array<tPair, kCommonParams> common;
    std::array<tTable, kTables> tables;
    std::array<tPair, kExtras> extras;
};

struct tStatus {
    enum eBlock { kBase, kDna, kOthers, kBlocks };

    int element = 0;  // an eElement
    std::array<tParamOne, kBlocks> blocks;
    tParamOne final;

    int Final(tParamOne::eCommonParam param) const { return final.common[param].value; }
};

// Writes the values of the first block; its rates stay.
void gCalcStatus(tParamOne* block, const CCharaOriginalStatus& original);
// Each block's rate scales the sum so far, so the rates of two blocks compound.
void gCalcFinal(tStatus* status);

inline tParamOne::eCommonParam gToRegistCommonParam(unsigned condition) {
    return condition == kPoison ? tParamOne::kPoisonRegist : tParamOne::kStunRegist;
}
// The points that it takes to be stunned or poisoned.
inline int gRegistPoint_Final(const tStatus& status, unsigned condition) {
    return status.Final(gToRegistCommonParam(condition));
}

// The row for a value of an attribute; that of anybody for a value without a row.
enum class eAttribute { Element, CharacterType, Condition, AttackType, AttackRange };
int gToEffectParam(eAttribute attribute, int value);

}  // namespace nsCharacter
}  // namespace nsBattle
