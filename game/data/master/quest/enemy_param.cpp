/*
 * Resolves what enemy records refer to by id: the creature, its special attack and the place where
 * a set stands. Lookups that fail give an empty resource name or a default position.
 */
#include "game/data/master/quest/enemy_param.h"

#include "game/app/base/text/text_format.h"
#include "game/data/ids.h"
#include "game/data/master/chara/ability_param.h"
#include "game/data/master/chara/chara_param.h"

bool tEnemyParam::IsValid(const char* id) { return HasPrefix(id, "ene"); }

Rect tEnemyParam::AttackRangeAdjustment() const {
    // Element 0 is the range itself, so the rectangle starts at 1.
    return Rect(attackRange[1], attackRange[2], attackRange[3], attackRange[4]);
}

const tCharaBaseParam* tEnemyParam::FindBaseParam() const { return tCharaBaseParam::Find(sourceChara); }
const tSpAttackParam* tEnemyParam::FindSpAttackParam() const { return tSpAttackParam::Find(spAtkId); }

std::string tEnemyParam::Resource() const {
    auto* base = FindBaseParam();
    // The costume has at least two digits: resource "abc" with costume 3 gives "abc03".
    return base ? FormatText("%s%02d", base->resource, costume) : "";
}

Vec2 tEnemyWaveParam::tSet::Location() const {
    auto* location = tEnemyLocationParam::Find(locationId);
    return location ? Vec2{float(location->x), float(location->y)} : Vec2{};
}
