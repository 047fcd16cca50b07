/*
 * Fills an actor's base numbers from its original status, folds all blocks into the final one, and
 * maps attributes to the table rows in which those numbers are looked up. Final numbers are not
 * kept up to date by themselves: after a change to a block, gCalcFinal has to run again. Sums stop
 * at the integer limits instead of wrapping.
 */
#include "game/battle/rules/params.h"

#include "game/data/rules/chara/original_status.h"

namespace nsBattle::nsCharacter {
namespace {

template <size_t N>
void Add(std::array<tParamOne::tPair, N>& sums, const std::array<tParamOne::tPair, N>& pairs) {
    for (size_t i = 0; i < N; ++i)
        sums[i] = {gSum(sums[i].value, pairs[i].value), gSum(sums[i].rate, pairs[i].rate)};
}

}  // namespace

// Fractions are stored as hundredths, so 1.5 becomes 150. kHatePoint and kAbsorption aren't in the
// list and keep what the block holds.
void gCalcStatus(tParamOne* block, const CCharaOriginalStatus& original) {
    using enum tParamOne::eCommonParam;
    const CCharaParamUnion& param = original.Param();
    const CCharaPersonality& nature = original.Personality();
    const std::pair<tParamOne::eCommonParam, int> values[] = {
        {kHitPoint, original.HitPoint_Final()},
        {kAttackPoint, original.AttackPoint_Final()},
        {kAttackCount, original.AttackCount_Final()},
        {kMoveSpeed, gTruncate(original.MoveSpeed_Final())},
        {kUnnamed, 50},
        {kStunRate, gTruncate(param.AbnormalAttackRate(kStun) * 100)},
        {kPoisonRate, gTruncate(param.AbnormalAttackRate(kPoison) * 100)},
        {kStunRegist, param.AbnormalRegistPoint(kStun)},
        {kPoisonRegist, param.AbnormalRegistPoint(kPoison)},
        {kSize, nature.CalcPersonality(0)},
        {kMotivation, nature.CalcPersonality(1)},
        {kMovement, nature.CalcPersonality(2)},
        {kPersonality3, nature.CalcPersonality(3)},
        {kSpecialCharge, gTruncate(param.SpAtkPointCharge() * 100)},
        {kCriticalRate, gTruncate(param.Critical() * 100)},
        {kEvasionRate, 0},
        {kAttackWait, gTruncate(param.AtkWait() * 100)},
    };
    for (auto [index, value] : values) block->common[index].value = value;
}

void gCalcFinal(tStatus* status) {
    if (!status) return;
    // Starts from zero, so repeated calls don't pile up.
    tParamOne& final = status->final = {};
    for (const tParamOne& block : status->blocks) {
        for (size_t i = 0; i < block.common.size(); ++i) {
            auto sum = static_cast<float>(gSum(final.common[i].value, block.common[i].value));
            // A first block of 100 with rate 1000 gives 110; a second of 50 with rate 2000 makes
            // 160 and then 192. The order of the blocks therefore matters, unlike for the tables
            // and extras, whose values and rates are merely added.
            final.common[i].value = gTruncate(sum + sum * static_cast<float>(block.common[i].rate) / 10000);
        }
        for (size_t table = 0; table < tParamOne::kTables; ++table)
            for (size_t row = 0; row < tParamOne::kRows; ++row)
                Add(final.tables[table][row], block.tables[table][row]);
        Add(final.extras, block.extras);
    }
}

int gToEffectParam(eAttribute attribute, int value) {
    using enum tParamOne::eEffectParam;
    auto among = [](int offset, int count, int firstRow) {
        return offset >= 0 && offset < count ? firstRow + offset : 0;
    };
    switch (attribute) {
        case eAttribute::Element:
            // Elements count from 1 but offsets from 0, so element 4 lands in row 4 and element 5
            // in that of anybody.
            return value > 0 ? among(value - 1, 4, kElement1) : kAnybody;
        case eAttribute::CharacterType:
            // Type 3 has its row apart from the others, as the one after type 2 belongs to the
            // poisoned.
            return value == 3 ? kCharacterType3 : among(value, 3, kCharacterType0);
        case eAttribute::Condition:
            // Not an offset, because the two rows stand in the opposite order to eCondition.
            return value == kStun ? kStunned : value == kPoison ? kPoisoned : kAnybody;
        case eAttribute::AttackType:
            return among(value, 2, kAttackType0);
        case eAttribute::AttackRange:
            return among(value, 3, kAttackRange0);
    }
    return kAnybody;
}

}  // namespace nsBattle::nsCharacter
