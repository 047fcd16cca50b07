// What a blow, a healing or poison does to hit points. The caller fills a record, has it calculated and hands
// it to the defender:
//
//     nsDamage::tData blow{.base = AttackPoint(), .attacker = this, .defender = target};
//     nsDamage::gCalculate(&blow, nsDamage::kNormalAttack, nsDamage::kEverything);
//     target->Defend(blow);
//
// Every step cuts the value off to a whole number, and several draw lots, so their order is part of the
// result.
#pragma once

#include "engine/base/math.h"

namespace nsBattle {
namespace nsCharacter {
class CTargetable;
}

namespace nsDamage {

enum tCase { kNormalAttack, kSpecialFixed, kSpecialRate, kRecoveryFixed, kRecoveryRate, kPoisonTick };
enum tRelation { kNoRelation, kAdvantage, kDisadvantage };
// What counts beside the plain formula.
enum nFlag : unsigned {
    kAnyColumn = 1,   // abilities for any case
    kCaseColumn = 2,  // abilities for this case
    kSlayer = 4,
    kEverything = 7,
};

struct tData {
    int base = 0;  // above 0 it harms, below 0 it heals; so do the next two
    int working = 0;
    int final = 0;
    int stunPoint = 0, poisonPoint = 0;  // 0 after a draw that failed
    bool critical = false, falter = false, evaded = false;
    float knockback = 0;
    Vec2 location;  // in the world
    nsCharacter::CTargetable* attacker = nullptr;
    nsCharacter::CTargetable* defender = nullptr;
    int relation = kNoRelation;
};

// The four steps below, in their order.
void gCalculate(tData* data, tCase kind, unsigned flags);

inline void gInitialize(tData* data) { data->working = data->base; }
// These two need both the attacker and the defender.
void gAffectOffenseAbility(tData* data, tCase kind, unsigned flags);
void gAffectDefenseAbility(tData* data, tCase kind, unsigned flags);
void gFinalize(tData* data, tCase kind, unsigned flags);

// The life that the attacker absorbs from a blow, as a record for its own `Defend`.
tData gReflection(const tData& blow);

}  // namespace nsDamage
}  // namespace nsBattle
