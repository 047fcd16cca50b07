/*
 * Turns the traits of an alien into boosts of its status. CalcDNAParamForMenu starts from empty
 * boosts and goes through the traits. Each ability found is added together with the abilities that
 * it names, down to a fixed depth. Only when all sums are complete do the personality boosts go on
 * to the personality.
 */
#include "game/chara/dna_boost.h"

#include "game/app/text.h"
#include "game/chara/original_status.h"
#include "game/data/ability_param.h"
#include "game/data/dna_param.h"

namespace nsChara {
namespace {

// The boost that an ability's parameter changes, or kBoosts.
unsigned BoostOf(unsigned parameter) {
    switch (parameter) {
        case 0:
            return CCharaOriginalStatus::kHitPoint;
        case 1:
            return CCharaOriginalStatus::kAttackPoint;
        case 2:
            return CCharaOriginalStatus::kAttackCount;
        case 3:
            return CCharaOriginalStatus::kMoveSpeed;
        case 14:
            return CCharaOriginalStatus::kPersonality0;
        case 15:
            return CCharaOriginalStatus::kPersonality1;
        case 16:
            return CCharaOriginalStatus::kPersonality2;
        default:
            return CCharaOriginalStatus::kBoosts;
    }
}

// Abilities name others; a ring of them ends here.
constexpr int kDepth = 8;

void Add(const tAbilityParam& ability, CCharaOriginalStatus& status, int depth) {
    // The named abilities come before the test below, so an ability that doesn't count itself
    // still passes on those it names. Depths 0 to 8 are added; at 8 no further names are followed.
    if (ability.hasPlusAbility && depth < kDepth) {
        std::vector<const tAbilityParam*> more;
        ability.AnalyzePlusAbility(&more);
        for (auto* plus : more) Add(*plus, status, depth + 1);
    }
    if (ability.kind != 1 || ability.condition != 0) return;
    if (ability.isRate)
        status.AddBoostData_Rate(BoostOf(ability.targetParam), ability.amount);
    else
        status.AddBoostData_Direct(BoostOf(ability.targetParam), ability.amount);
}

}  // namespace

void AddPermanentAbility(const tAbilityParam& ability, CCharaOriginalStatus& status) {
    Add(ability, status, 0);
}

}  // namespace nsChara

void CCharaOriginalStatus::CalcDNAParamForMenu() {
    // Without this a second call would add the same boosts again.
    boosts_.fill({});
    for (auto* dna : dna_) {
        if (!dna || dna->timing != 0 || !dna->abilityId) continue;
        // One trait can name several abilities: "a|b" adds a and then b. Ids without a record are
        // passed over.
        for (auto& id : CAppTool::split(dna->abilityId, "|"))
            if (auto* ability = tAbilityParam::Find(id.c_str()))
                nsChara::AddPermanentAbility(*ability, *this);
    }
    // The three personality boosts have to follow one another in the enum, as they are reached by
    // counting on from the first.
    for (unsigned kind = 0; kind < 3; ++kind)
        personality_.Boost(kind, boosts_[kPersonality0 + kind].direct, boosts_[kPersonality0 + kind].rate);
}
