/*
 * Turns the numbers of the records into ranges, kinds of actors and comparisons, and answers
 * whether a buffer's condition holds. Abilities call the first three functions one by one, while
 * `gCheck` puts them together: it picks the range, counts those of the wanted kind and compares
 * the count with the threshold. Nothing is kept between calls.
 */
#include "game/battle/rules/attributes.h"

#include "game/battle/actor/targetable.h"
#include "game/data/master/chara/ability_param.h"
#include "game/data/master/comparison.h"

namespace nsBattle::nsCharacter {

eTargetRange gToTargetRange(int number) {
    using enum eTargetRange;
    constexpr eTargetRange kRanges[] = {Owner,     Target,    Nobody,    Friends,   Friends,  Friends,
                                        Opponents, Opponents, Opponents, Everybody, Everybody};
    // Several numbers share a range, so 3, 4 and 5 all mean friends. Unknown numbers reach nobody.
    return number >= 0 && number < std::ssize(kRanges) ? kRanges[number] : Nobody;
}

bool gHasAttribute(const CTargetable& actor, int row) {
    using enum tParamOne::eEffectParam;
    // Callers for whom this row means everybody must handle it before they ask.
    if (row == kAnybody) return false;
    if (row == kPoisoned || row == kStunned) return actor.CheckAbnormal(row == kPoisoned ? kPoison : kStun);
    const CCharaParamUnion& param = actor.Param();
    // These rows lie in sequence, so the row `kAssign0` + 2 fits an actor whose `Assign()` is 2.
    if (row >= kAssign0 && row < kAttackType0) return param.Assign() == row - kAssign0;
    return row == gToEffectParam(eAttribute::Element, actor.Element()) ||
           row == gToEffectParam(eAttribute::CharacterType, param.CharacterType()) ||
           row == gToEffectParam(eAttribute::AttackType, param.AttackType()) ||
           row == gToEffectParam(eAttribute::AttackRange, param.AttackRange());
}

bool gCompare(int comparison, int value, int threshold) {
    constexpr int kLess = 3;  // "equal" and "not equal" are for field effects alone
    return comparison <= kLess && HoldsComparison(comparison, value, threshold);
}

bool nsCondition::gCheck(const tBuffParam* buffer, const CTargetable* owner) {
    enum { kAlways, kByCount };
    if (buffer->condition == kAlways) return true;
    if (buffer->condition != kByCount || !owner) return false;

    // Buffers don't know the row of raid bosses.
    auto counts = [row = buffer->conditionRow](const CTargetable* actor) {
        return actor && row != tParamOne::kCharacterType3 && gHasAttribute(*actor, row);
    };
    // The owner is told apart by its tag. It and the helpers count only when the range names them
    // directly.
    auto countsAmongOthers = [&](const CTargetable* actor) {
        return actor->getTag() != owner->getTag() && actor->Type() != kHelper && counts(actor);
    };
    using enum eTargetRange;
    eTargetRange range = gToTargetRange(buffer->conditionRange);
    // Gives 0 or 1; a missing target counts as 0.
    int count = range == Owner ? counts(owner) : range == Target && counts(owner->Target());
    // Waiting actors count here, whereas the lists for abilities take active and entering ones.
    if (range == Opponents || range == Everybody)
        count += owner->CountTargets(kActive | kWaiting, countsAmongOthers);
    if (range == Friends || range == Everybody)
        count += owner->CountFriends(kActive | kWaiting, countsAmongOthers);
    return gCompare(buffer->comparison, count, buffer->conditionThreshold);
}

}  // namespace nsBattle::nsCharacter
