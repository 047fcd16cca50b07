// Rules of a stage or a season that give DNA to the characters whom they concern.
#pragma once

#include <string>
#include <vector>

#include "game/data/master/chara/chara_param_union.h"
#include "game/data/master/quest/field_effect_param.h"

struct tUserCharaOne;

namespace nsBattle::nsFieldEffect {

using tEffects = std::vector<const tFieldEffectParam*>;

// A character's or an enemy's record turns into the view by itself.
inline bool gMatch(const tFieldEffectParam* effect, const CCharaParamUnion& chara) {
    return effect && effect->IsTarget(chara);
}
tEffects gSelect(const tEffects& effects, const CCharaParamUnion& chara);
tEffects gSelect(const tEffects& effects, const tUserCharaOne* chara);
// Without the ids that are unknown.
tEffects gTransform(const std::vector<std::string>& ids);

}  // namespace nsBattle::nsFieldEffect
