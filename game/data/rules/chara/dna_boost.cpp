/*
 * Turns the DNA of a status into the boosts that menus show. CalcDNAParamForMenu clears the old
 * boosts, looks up the abilities of each DNA and passes them to AddPermanentAbility, which also
 * follows the abilities they name. The personality gets its boosts last, when the sums are
 * complete.
 */
#include "game/data/rules/chara/dna_boost.h"

#include "game/app/base/text/text.h"
#include "game/data/master/chara/ability_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/rules/chara/original_status.h"

namespace nsChara {
namespace {

// The parameters that menus know of, in the order of the boosts that they change.
constexpr unsigned kParameters[] = {0, 1, 2, 3, 14, 15, 16};

// Abilities name others; a ring of them ends here.
constexpr int kDepth = 8;

// The named abilities come before this one's own test, so an ability that gives nothing itself
// still passes on the others. At depth 8 names are no longer followed.
void Add(const tAbilityParam& ability, CCharaOriginalStatus& status, int depth) {
    if (ability.hasPlusAbility && depth < kDepth) {
        std::vector<const tAbilityParam*> more;
        ability.AnalyzePlusAbility(&more);
        for (auto* plus : more) Add(*plus, status, depth + 1);
    }
    auto parameter = std::find(std::begin(kParameters), std::end(kParameters), ability.targetParam);
    if (ability.kind != 1 || ability.condition != 0 || parameter == std::end(kParameters)) return;
    // The position in kParameters is the boost slot: a targetParam of 14 stands at index 4 and
    // changes slot 4.
    unsigned boost = parameter - std::begin(kParameters);
    if (ability.isRate)
        status.AddBoostData_Rate(boost, ability.amount);
    else
        status.AddBoostData_Direct(boost, ability.amount);
}

}  // namespace

void AddPermanentAbility(const tAbilityParam& ability, CCharaOriginalStatus& status) {
    Add(ability, status, 0);
}

}  // namespace nsChara

void CCharaOriginalStatus::CalcDNAParamForMenu() {
    // The abilities add to the boosts, so without this a second call would count them twice.
    boosts_.fill({});
    for (auto* dna : dna_) {
        // Null entries are slots that SetDNA keeps for missing DNA.
        if (!dna || dna->timing != 0 || !dna->abilityId) continue;
        for (auto& id : CAppTool::split(dna->abilityId, "|"))
            if (auto* ability = tAbilityParam::Find(id.c_str()))
                nsChara::AddPermanentAbility(*ability, *this);
    }
    for (unsigned kind = 0; kind < 3; ++kind)
        personality_.Boost(kind, boosts_[kPersonality0 + kind].direct, boosts_[kPersonality0 + kind].rate);
}
