// What DNA, a stage or a buffer does for an actor when its moment comes: it changes a parameter, heals, cures
// or grants buffers. A script may work out the amount, and start a special attack.
#pragma once

#include <vector>

#include "engine/base/ref.h"
#include "game/battle/actor/actor_list.h"
#include "game/battle/rules/params.h"

struct tAbilityParam;
struct tDNAParam;
namespace nsBattle::nsScript {
class CSpecialAttack;
}

namespace nsAbility {

// The moments, by the numbers in the records of DNA.
enum eTiming : unsigned {
    kBattleStart = 0,
    kWaveStart = 3,
    kLaterWaveStart = 5,
    kSeriesStart = 6,
    kKilledSomeone = 10,
    kAllyDied = 11,
    kBeforeHitting = 12,
    kBeforeBeingHit = 13,
    kDied = 14,
    kAfterHitting = 15,
    kAfterBeingHit = 16,
};

namespace nsRecovery {
struct tData {
    int amount = 0;
    int stunReduction = 0, poisonReduction = 0;  // of the points that have built up
    // Without these two the amount is healed as it is.
    nsBattle::nsCharacter::CTargetable* healer = nullptr;
    nsBattle::nsCharacter::CTargetable* receiver = nullptr;
};
}  // namespace nsRecovery
}  // namespace nsAbility

class CAbilityOne : public Ref {
public:
    using CTargetable = nsBattle::nsCharacter::CTargetable;

    // Without a record it never fires. With DNA, that says how often it does.
    static CAbilityOne* create(const tAbilityParam* record = nullptr, const tDNAParam* dna = nullptr);
    CAbilityOne();
    ~CAbilityOne() override;
    bool init() { return true; }
    void SetData(const tAbilityParam* record, const tDNAParam* dna = nullptr);
    void Terminate();

    // Both hold for the abilities that come with this one, too.
    void Myself(CTargetable* owner);
    CTargetable* Myself() const;
    // Whether its healing goes through the formulas.
    void AffectAbility(bool affects);
    bool AffectAbility() const { return affects_; }

    // False when it is not its turn, or it has fired often enough.
    bool Exec();
    // Takes a change of a parameter back.
    void Purge();

    const tAbilityParam* Param() const { return record_; }
    int Value() const { return value_; }
    void Value(int value) { value_ = value; }
    float ExecRate() const { return rate_; }  // percent
    int ExecCount() const { return executions_; }
    bool IsOverlap() const { return overlaps_; }
    bool IsSame(const CAbilityOne& other) const;

    // --- The special attack that its script has started ---
    void ExecSpecialAttack(const char* id);
    bool IsRunning() const;
    void Progress(float time);
    void ReleaseSpecialAttack();

private:
    void Bind(const tAbilityParam* record, int depth);
    void CalcValue();
    void ExecScript_Once();

    const tAbilityParam* record_ = nullptr;
    WeakPtr<CTargetable> owner_;
    int value_ = 0;
    nsBattle::nsCharacter::tStatus::eBlock block_ = nsBattle::nsCharacter::tStatus::kOthers;
    float rate_ = 100;
    int executions_ = 0, maxExecutions_ = 0;
    int calls_ = 0, interval_ = 0;
    bool overlaps_ = true, affects_ = false;
    std::vector<RefPtr<CAbilityOne>> children_;
    RefPtr<nsBattle::nsScript::CSpecialAttack> attack_;
};

// The rules of an ability that has a record and an owner.
namespace CAbilityUtil {

using nsBattle::nsCharacter::tActors;

// Whom a list leaves out.
enum eTargetFilterBit : unsigned { kOwner = 1, kHelpers = 2, kNewcomers = 4 };

// Whether it fires now: by its chance, then by its condition.
bool Check_Condition(const CAbilityOne& ability);
// Those in the range whom the filter lets through, and who are of the kind that its condition counts.
tActors MakeConditionHitList(const CAbilityOne& ability, unsigned range, unsigned filter);

void CalcParam(const tAbilityParam& record, nsBattle::nsCharacter::tParamOne* block, int amount);
void CalcParam_Heal(const CAbilityOne& ability);
void CalcParam_Recover(const CAbilityOne& ability);
// Answers to how many actors.
size_t RequestAddBuff(const CAbilityOne& ability);

}  // namespace CAbilityUtil

namespace nsBattle::nsUtility {

// What the last such moment gave is taken back unless it overlaps; what is due now is executed. Answers
// whether any was due. The three steps are there one by one, too.
bool gAbilityCheckAndExec(unsigned timing, nsCharacter::CTargetable* actor);
void gAbilityPurge(unsigned timing, nsCharacter::CTargetable* actor);
bool gAbilityCheckAndRegist(unsigned timing, nsCharacter::CTargetable* actor);
void gAbilityExec(nsCharacter::CTargetable* actor);

}  // namespace nsBattle::nsUtility
