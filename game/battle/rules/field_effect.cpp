/*
 * Picks the field effects that concern a character, and finds their records by id. Results keep
 * the order of the input and hold pointers to the records, not copies.
 */
#include "game/battle/rules/field_effect.h"

#include "game/data/user/chara/chara.h"

namespace nsBattle::nsFieldEffect {

tEffects gSelect(const tEffects& effects, const CCharaParamUnion& chara) {
    tEffects selected = effects;
    // Null entries go as well, since gMatch is false for them.
    std::erase_if(selected, [&](auto* effect) { return !gMatch(effect, chara); });
    return selected;
}

tEffects gSelect(const tEffects& effects, const tUserCharaOne* chara) {
    // Without a character nothing is selected.
    return chara ? gSelect(effects, CCharaParamUnion(tCharaParam::Find(chara->charaId.c_str()))) : tEffects();
}

tEffects gTransform(const std::vector<std::string>& ids) {
    tEffects effects;
    for (auto& id : ids)
        if (auto* effect = tFieldEffectParam::Find(id.c_str())) effects.push_back(effect);
    return effects;
}

}  // namespace nsBattle::nsFieldEffect
