/*
 * Decides whether a field effect applies to a character: the five conditions must hold, and then
 * its id must be in the list, if there is one.
 */
#include "game/data/master/quest/field_effect_param.h"

#include "game/app/base/text/text.h"
#include "game/data/master/chara/chara_param_union.h"
#include "game/data/master/comparison.h"

bool tFieldEffectParam::IsTarget(const CCharaParamUnion& chara) const {
    auto holds = [](const tCondition& condition, int value) {
        // `type` is the limit itself: 4 with compare 0 accepts the values 4 and 5, but not 3.
        return condition.type == -1 || HoldsComparison(condition.compare, value, condition.type);
    };
    if (!holds(element, chara.Element()) || !holds(assign, chara.Assign()) ||
        !holds(attackType, chara.AttackType()) || !holds(attackRange, chara.AttackRange()) ||
        !holds(rare, chara.Rare()))
        return false;
    if (!character) return true;
    auto ids = CAppTool::split(character, "|");
    // The null test comes first, so that no null id is compared with strings.
    return chara.Id() && std::count(ids.begin(), ids.end(), chara.Id()) > 0;
}
