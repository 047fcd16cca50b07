// An actor's abilities. Those of its DNA and of the field wait for their moments; when one comes they are
// registered, then executed, and run from then on.
#include <algorithm>

#include "game/app/base/text/text.h"
#include "game/battle/actor/targetable.h"
#include "game/data/master/chara/ability_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/quest/field_effect_param.h"

namespace nsBattle::nsCharacter {
namespace {

// Purges and removes the first ability that passes the test, and tells whether there was one.
// Purge comes before erase, while the list still holds the ability.
template <class Abilities, class Test>
bool PurgeFirst(Abilities& abilities, Test test) {
    auto found = std::ranges::find_if(abilities, test);
    if (found == abilities.end()) return false;
    (*found)->Purge();
    abilities.erase(found);
    return true;
}

}  // namespace

void CTargetable::AddAbilities(const tDNAParam* dna, tTimedAbilities& abilities) {
    if (!dna || !dna->abilityId) return;
    // One DNA may name several abilities: "12|15" makes two, both waiting for the same timing.
    for (auto& id : CAppTool::split(dna->abilityId.str(), "|")) {
        CAbilityOne* ability = CAbilityOne::create(tAbilityParam::Find(id.c_str()), dna);
        ability->Myself(this);
        abilities.emplace(dna->timing, ability);
    }
}

void CTargetable::AnalyzeDNAToAbility() {
    // Emptied first, so a second analysis doesn't double the abilities. Those already running
    // aren't touched.
    dnaAbilities_.clear();
    for (const tDNAParam* dna : DNAList()) AddAbilities(dna, dnaAbilities_);
}

void CTargetable::Attach(const std::vector<const tFieldEffectParam*>& effects) {
    fieldEffects_ = effects;
    for (const tFieldEffectParam* effect : effects)
        if (effect)
            for (auto& id : CAppTool::split(effect->dna.str(), "|"))
                AddAbilities(tDNAParam::Find(id.c_str()), fieldAbilities_);
}

// --- At their moments. These run for every hit and every frame, so the status is worked out only after a
// change ---

void CTargetable::AbilityPurge(unsigned timing) {
    for (auto* abilities : {&dnaAbilities_, &fieldAbilities_}) {
        for (auto [entry, end] = abilities->equal_range(timing); entry != end; ++entry) {
            // Abilities that may overlap keep running when their moment comes again.
            if (entry->second->IsOverlap()) continue;
            // Compared by record, not by object, so running abilities made from the same record
            // elsewhere count too.
            auto isOfIt = [record = entry->second->Param()](auto& running) {
                return running->Param() == record;
            };
            while (PurgeFirst(runningAbilities_, isOfIt)) statusIsStale_ = true;
        }
    }
    if (statusIsStale_) CalcCommonStatus();
}

// Only collects the abilities whose conditions hold; they take effect in ExecRegistAbility. The
// answer tells whether this call added any, whatever was registered before.
bool CTargetable::AbilityCheckAndRegist(unsigned timing) {
    size_t before = registeredAbilities_.size();
    for (auto* abilities : {&dnaAbilities_, &fieldAbilities_})
        for (auto [entry, end] = abilities->equal_range(timing); entry != end; ++entry)
            if (CAbilityUtil::Check_Condition(*entry->second)) registeredAbilities_.push_back(entry->second);
    return registeredAbilities_.size() > before;
}

void CTargetable::ExecRegistAbility() {
    // The list is emptied before the loop, so an ability registered while another executes waits
    // for the next call and doesn't disturb this one.
    for (auto& ability : std::exchange(registeredAbilities_, {})) {
        // What fails to execute is dropped: it neither runs nor makes the status stale.
        if (!ability->Exec()) continue;
        runningAbilities_.push_back(ability);
        statusIsStale_ = true;
    }
    if (statusIsStale_) CalcCommonStatus();
}

// Being in the list isn't enough, as each ability is asked whether it still runs.
bool CTargetable::IsAbilityRunning() const {
    return std::ranges::any_of(runningAbilities_, [](auto& ability) { return ability->IsRunning(); });
}

// --- Of stages and buffers ---

CAbilityOne* CTargetable::ExecAbility(const tAbilityParam* record, bool affects) {
    // Runs an ability at once, without timing or condition check. It joins none of the lists here;
    // BuffAbilityRegist does that for buffers.
    if (!record) return nullptr;
    CAbilityOne* ability = CAbilityOne::create(record);
    ability->Myself(this);
    // Set before Exec, so that it already applies when the ability executes.
    ability->AffectAbility(affects);
    ability->Exec();
    CalcCommonStatus();
    return ability;
}

bool CTargetable::BuffAbilityRegist(const tAbilityParam* record) {
    CAbilityOne* ability = ExecAbility(record, true);
    if (!ability) return false;
    // A new buffer takes the place of an equal one. The old one is looked for before the new one
    // joins the list, or the new one could find itself. If one went, the status has to be worked
    // out again.
    if (PurgeFirst(buffAbilities_, [&](auto& other) { return other->IsSame(*ability); })) CalcCommonStatus();
    buffAbilities_.push_back(ability);
    return true;
}

void CTargetable::BuffAbilityPurge(const tAbilityParam* record) {
    // Takes away one buffer of this record at most. The status is worked out again even if there
    // was none.
    PurgeFirst(buffAbilities_, [&](auto& ability) { return ability->Param() == record; });
    CalcCommonStatus();
}

}  // namespace nsBattle::nsCharacter
