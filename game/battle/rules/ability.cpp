/*
 * Carries out one ability for its owner, together with the abilities its record adds. `SetData`
 * builds that tree and `Myself` names the owner; `Exec` then counts the call, works out the
 * amount, lets `CAbilityUtil` apply it and fires the children. `Purge` subtracts a parameter
 * change again, so it relies on the amount that the last firing left in `value_`. A special attack
 * started by a script lives on between calls and is moved forward by `Progress`. The functions at
 * the end run the steps of one moment on an actor.
 */
#include "game/battle/rules/ability.h"

#include "game/battle/actor/targetable.h"
#include "game/battle/lua/modules.h"
#include "game/battle/script/special_attack.h"
#include "game/data/master/chara/dna_param.h"

using namespace nsBattle::nsCharacter;
using nsBattle::nsScript::CSpecialAttack;

namespace {

enum eKind { kChangesParam = 1, kHealsOrCures = 6, kGrantsBuffers = 10 };
enum eRemedy { kHeals = 0, kCures = 24 };

// Abilities name others; a ring of them ends here.
constexpr int kMaxDepth = 8;

}  // namespace

CAbilityOne::CAbilityOne() = default;
CAbilityOne::~CAbilityOne() = default;

CAbilityOne* CAbilityOne::create(const tAbilityParam* record, const tDNAParam* dna) {
    auto* ability = makeRef<CAbilityOne>();
    ability->SetData(record, dna);
    return ability;
}

void CAbilityOne::SetData(const tAbilityParam* record, const tDNAParam* dna) {
    Bind(record, 0);
    if (!record || !dna) return;
    // The record counts in hundredths of a percent, so 2550 becomes 25.5. This has to follow
    // `Bind`, which puts the rate back to 100 and resets the overlap and the block.
    rate_ = static_cast<float>(dna->rate) / 100;
    maxExecutions_ = dna->limitCount;
    interval_ = dna->interval;
    overlaps_ = dna->overlap == 1;
    block_ = tStatus::kDna;
}

// Builds the tree from the top down. Children get the owner and the healing flag known so far, so
// both may be set before or after the record. They have no limit or interval of their own and thus
// fire whenever their parent does.
void CAbilityOne::Bind(const tAbilityParam* record, int depth) {
    record_ = record;
    rate_ = 100;
    overlaps_ = true;
    block_ = tStatus::kOthers;
    children_.clear();
    std::vector<const tAbilityParam*> more;
    if (record && depth < kMaxDepth) record->AnalyzePlusAbility(&more);
    for (auto* plus : more) {
        CAbilityOne* child = children_.emplace_back(makeRef<CAbilityOne>()).get();
        child->owner_ = owner_;
        child->affects_ = affects_;
        child->Bind(plus, depth + 1);
    }
}

void CAbilityOne::Terminate() {
    children_.clear();
    ReleaseSpecialAttack();
}

void CAbilityOne::Myself(CTargetable* owner) {
    owner_ = owner;
    for (auto& child : children_) child->Myself(owner);
}

CTargetable* CAbilityOne::Myself() const { return owner_.get(); }

void CAbilityOne::AffectAbility(bool affects) {
    affects_ = affects;
    for (auto& child : children_) child->AffectAbility(affects);
}

// An ability without a record equals nothing, not even itself.
bool CAbilityOne::IsSame(const CAbilityOne& other) const { return record_ && record_->IsSame(other.record_); }

// --- Firing ---

bool CAbilityOne::Exec() {
    // A limit of 0 means no limit. Calls beyond the limit don't advance the interval either.
    if (maxExecutions_ > 0 && executions_ >= maxExecutions_) return false;
    // With an interval of 3, the third and sixth calls fire; 0 and 1 let every call through.
    if (++calls_ < interval_) return false;
    calls_ = 0;
    if (!owner_ || !record_) return false;
    ++executions_;

    if (record_->kind == kChangesParam) {
        CalcValue();
        CAbilityUtil::CalcParam(*record_, &owner_->Status().blocks[block_], value_);
    } else if (record_->kind == kHealsOrCures && record_->targetParam == kHeals) {
        CalcValue();
        CAbilityUtil::CalcParam_Heal(*this);
    } else if (record_->kind == kHealsOrCures && record_->targetParam == kCures) {
        CAbilityUtil::CalcParam_Recover(*this);
    } else if (record_->kind == kGrantsBuffers) {
        CAbilityUtil::RequestAddBuff(*this);
    }
    // The children fire even if the record's own kind matches none of the branches above.
    for (auto& child : children_) child->Exec();
    return true;
}

// Adds the negated amount to the same block. `value_` isn't cleared, so call this once for a
// firing; before the first one it adds 0. The amount is widened before it is negated, because the
// lowest int has no positive counterpart.
void CAbilityOne::Purge() {
    if (owner_ && record_ && record_->kind == kChangesParam)
        CAbilityUtil::CalcParam(*record_, &owner_->Status().blocks[block_],
                                nsBattle::gSum(0, -int64_t(value_)));
    for (auto& child : children_) child->Purge();
}

void CAbilityOne::CalcValue() {
    if (record_->script)
        ExecScript_Once();
    else
        value_ = record_->amount;
}

// The script receives this ability through `init` and sets the amount from `exec`; if it sets
// none, `value_` keeps what it held.
void CAbilityOne::ExecScript_Once() {
    auto script = CAppLua::create("lua/ability/" + record_->script + ".lua", tolua_vexaAbility_open);
    script->Func1("init", static_cast<void*>(this));
    script->Func("exec");
}

// --- Its special attack ---

void CAbilityOne::ExecSpecialAttack(const char* id) {
    attack_ = CSpecialAttack::create(tSpAttackParam::Find(id));
    if (!attack_) return;
    attack_->SetOwner(Myself());
    // The listener holds the attack by a plain pointer, since a counted one would make the attack
    // own itself and never be freed. The owner is held weakly and checked, as it may be gone by
    // then.
    attack_->SetBeganListener([attack = attack_.get(), owner = owner_] {
        if (owner) attack->SetTarget(owner->LatestAttackedTarget());
    });
    attack_->SetTargetListGetter(
        [owner = owner_] { return owner ? owner->RequestTargetList(kActive) : tActors(); });
    attack_->SetFriendListGetter(
        [owner = owner_] { return owner ? owner->RequestFriendList(kActive) : tActors(); });
    attack_->SetRoots(CSpecialAttack::kAbility);
    attack_->Start();
}

bool CAbilityOne::IsRunning() const {
    return (attack_ && !attack_->IsFinished()) ||
           std::ranges::any_of(children_, [](auto& child) { return child->IsRunning(); });
}

void CAbilityOne::Progress(float time) {
    // Held, since one of its hits may make this ability start the next one.
    if (RefPtr<CSpecialAttack> attack = attack_) {
        attack->Progress(time);
        if (attack->IsStuck()) attack->Stop();
    }
    for (auto& child : children_) child->Progress(time);
}

void CAbilityOne::ReleaseSpecialAttack() { attack_ = nullptr; }

namespace nsBattle::nsUtility {

// The purge comes first: after the new firing, `value_` would hold the new amount, and that would
// be taken back instead of the old one.
bool gAbilityCheckAndExec(unsigned timing, CTargetable* actor) {
    gAbilityPurge(timing, actor);
    bool isAnyDue = gAbilityCheckAndRegist(timing, actor);
    gAbilityExec(actor);
    return isAnyDue;
}

void gAbilityPurge(unsigned timing, CTargetable* actor) {
    if (actor) actor->AbilityPurge(timing);
}

bool gAbilityCheckAndRegist(unsigned timing, CTargetable* actor) {
    return actor && actor->AbilityCheckAndRegist(timing);
}

void gAbilityExec(CTargetable* actor) {
    if (actor) actor->ExecRegistAbility();
}

}  // namespace nsBattle::nsUtility
