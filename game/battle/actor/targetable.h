// Everybody who fights, apart from how it looks (figure.h) and who it is (alien.h, zako.h).
//
// The scene makes an actor, gives it its lists and listeners, and calls `Fix` before it fights. From then on
// it calls `Progress` in every step of the simulation, which runs the actor's commands and notes what is to
// be decided, and `Update` once a frame, which decides it. It calls `Terminate` when it takes the actor away.
//
// The sources: targetable.cpp (steps, targets), values.cpp, combat.cpp, buffers.cpp, abilities.cpp.
#pragma once

#include <map>
#include <memory>
#include <unordered_map>

#include "engine/scene/node.h"
#include "game/battle/actor/actor_list.h"
#include "game/battle/actor/command.h"
#include "game/battle/rules/ability.h"
#include "game/battle/rules/damage.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/user/profile.h"

class Layout;
struct tBuffParam;
struct tCurveParam;
struct tFieldEffectParam;

namespace nsBattle {
namespace nsAttachment {
class CSlayer;
}
namespace nsScript {
class CBuffer;
}
namespace nsUI {
class CHitPoint;
}

namespace nsCharacter {

enum eType { kBase, kZako, kAlien, kBoss, kRaidBoss, kPlayer, kHelper, kRival };

class CTargetable : public Node {
public:
    CTargetable();
    ~CTargetable() override;
    bool init() override;
    virtual const char* GetClassName() const { return "CTargetable"; }
    virtual eType Type() const { return kBase; }

    // --- Life ---
    // From whatever CCharaOriginalStatus can be made.
    template <class... Source>
    void InitializeOriginalStatus(const Source&... source) {
        original_.SetData(source...);
        AnalyzeDNAToAbility();
        CalcCommonStatus();
    }
    // Ready to fight, with all its hit points.
    virtual void Fix();
    void Progress(float time);
    void Update();
    // The next `Update` neither looks around nor thinks.
    void Unthink() { requests_ &= ~(kThink | kRefreshCandidates); }
    // Lets go of its abilities and buffers, and through them of other actors.
    void Terminate();

    // --- What the scene gives it ---
    virtual void Attach(nsScript::CSpecialAttack* attack) {}
    virtual void Attach(nsUI::CHitPoint* gauge);
    virtual void Attach(Layout* touchPanel) {}
    virtual void Attach(const std::weak_ptr<nsAttachment::CSlayer>& slayer) { slayer_ = slayer; }
    void Attach(const std::vector<const tFieldEffectParam*>& effects);
    nsUI::CHitPoint* HitPointGuage() const { return gauge_.get(); }
    std::shared_ptr<nsAttachment::CSlayer> Slayer() const { return slayer_.lock(); }

    void SetTargetListGetter(tListGetter getter) { targets_ = std::move(getter); }
    void SetFriendListGetter(tListGetter getter) { friends_ = std::move(getter); }
    void SetCollisionListGetter(tListGetter getter) { collisions_ = std::move(getter); }
    // By the bits of nState; empty without a getter.
    tActors RequestTargetList(unsigned states) const { return targets_ ? targets_(states) : tActors(); }
    tActors RequestFriendList(unsigned states) const { return friends_ ? friends_(states) : tActors(); }
    tActors RequestCollisionList(unsigned states) const {
        return collisions_ ? collisions_(states) : tActors();
    }
    using tTest = std::function<bool(const CTargetable*)>;
    int CountTargets(unsigned states, const tTest& test) const;
    int CountFriends(unsigned states, const tTest& test) const;

    // --- What it tells ---
    struct tEventData {
        struct tDefend {
            int value = 0;  // below 0: it was healed
            Vec2 location;
            bool critical = false, evaded = false;
            int relation = nsDamage::kNoRelation;
        };
        CTargetable* actor = nullptr;
        tDefend defend;
        unsigned condition = 0;  // the eCondition that has begun
    };
    using tListener = std::function<void(const tEventData&)>;
    void SetDefendListener(tListener listener) { onDefend_ = std::move(listener); }
    void SetDeadListener(tListener listener) { onDead_ = std::move(listener); }
    void SetSpecialAttackListener(tListener listener) { onSpecialAttack_ = std::move(listener); }
    void SetAbnormalListener(tListener listener) { onAbnormal_ = std::move(listener); }
    const tListener& GetDefendListener() const { return onDefend_; }
    const tListener& GetDeadListener() const { return onDead_; }
    const tListener& GetSpecialAttackListener() const { return onSpecialAttack_; }
    const tListener& GetAbnormalListener() const { return onAbnormal_; }
    // In every step: the seconds since it last attacked or chose a target, before and after the step.
    void SetAttackElapsedListener(std::function<void(float before, float now)> listener);

    // --- Who it is ---
    const CCharaOriginalStatus& OriginalStatus() const { return original_; }
    const CCharaParamUnion& Param() const { return original_.Param(); }
    std::string Name() const;
    unsigned Level() const { return original_.Level() + original_.AddedLevel(); }
    const std::vector<const tDNAParam*>& DNAList() const { return original_.DNAList(); }
    const std::vector<const tFieldEffectParam*>& FieldEffectList() const { return fieldEffects_; }
    // The player to whom it belongs.
    void ProfileData(const tProfileData& profile) { profile_ = profile; }
    const tProfileData& ProfileData() const { return profile_; }
    void User(const std::string& name) { user_ = name; }
    const std::string& User() const { return user_; }
    void Spaceship(const std::string& name) { spaceship_ = name; }
    const std::string& Spaceship() const { return spaceship_; }
    // What it leaves behind: an entry for each piece.
    void DropGold(int gold) { dropGold_ = gold; }
    int DropGold() const { return dropGold_; }
    void DropItems(std::vector<std::string> ids) { dropItems_ = std::move(ids); }
    const std::vector<std::string>& DropItems() const { return dropItems_; }
    void DropEggs(std::vector<std::string> pictures) { dropEggs_ = std::move(pictures); }
    const std::vector<std::string>& DropEggs() const { return dropEggs_; }
    // The shortest and the longest stroll, in seconds.
    void WanderingTime(std::pair<float, float> seconds) { wanderingTime_ = seconds; }
    std::pair<float, float> WanderingTime() const { return wanderingTime_; }

    // --- Its values; chances are percents for each hit ---
    // Who changes a block calls CalcCommonStatus afterwards.
    tStatus& Status() { return status_; }
    const tStatus& Status() const { return status_; }
    virtual void CalcCommonStatus();
    int HitPoint() const { return hitPoint_; }
    int HitPointMax() const { return status_.Final(tParamOne::kHitPoint); }
    int AttackPoint() const { return status_.Final(tParamOne::kAttackPoint); }
    int AttackCount() const { return std::max(1, status_.Final(tParamOne::kAttackCount)); }  // in a series
    int AttackType() const { return Param().AttackType(); }
    int Strength() const;
    int HatePoint() const { return status_.Final(tParamOne::kHatePoint); }
    int Element() const { return status_.element; }
    float Weight() const { return weight_; }
    float CriticalRate() const;
    float StunRate() const;
    float PoisonRate() const;
    float EvasionRate() const;
    float AttackWait() const { return attackWait_; }  // seconds between two series
    float AttackSpeedReduceRate() const;
    float MoveSpeed() const { return moveSpeed_; }
    float SpecialPoint() const { return specialPoint_; }
    float SpecialPointNeeded() const { return Param().SpAtkPointNeeded(); }
    float SpecialPointCharge() const;  // for a series
    // The size in its nature, within its limits, and what that does to its scale and to the damage that it
    // takes.
    int PersonalitySize() const;
    float SizeAdjustment() const;
    // The odds of the best opponent against any other, when it chooses anew.
    virtual std::pair<int, int> TargetReselectionRate() const { return {70, 30}; }

    // --- Its shape, counted from its feet ---
    virtual ::Size Size() const { return {}; }
    Rect HitRect() const;
    virtual Rect AttackRect() const { return {}; }
    virtual Rect SpecialAttackRect() const { return {}; }
    virtual float SearchRadius() const { return searchRange_; }
    virtual bool CheckInSearchRange(const CTargetable* other) const;

    // --- How it looks ---
    virtual void TurnLeft() {}
    virtual void TurnRight() {}
    virtual bool IsTurnLeft() const { return false; }
    virtual bool IsTurnRight() const { return false; }
    virtual void Idle(bool force);
    virtual void Run() {}
    virtual void Joy() {}
    virtual void Appearance() {}
    virtual void ToSilhouette() {}
    virtual void ToNaturalColor() {}
    enum nGraphics : unsigned { kModelEffects = 1, kSpecialAttackEffects = 2 };
    virtual void GraphicsLevel(unsigned bits) {}
    // While somebody is highlighted, everybody else stands still.
    void Highlight() { highlight_ = true; }
    void Lowlight() { highlight_ = false; }
    virtual bool IsHighlight() const { return highlight_; }
    virtual Color3 DamageColor(const tEventData::tDefend& defend) const;

    // --- Who leads it ---
    void AutoMode() { command_.Enabled(true); }
    void ManualMode();
    bool IsAutoMode() const { return command_.Enabled(); }
    CCommand& Command() { return command_; }
    // One step of any walk: at its speed, and never past the destination. Answers the way that it has gone.
    Vec2 StepToward(Vec2 destination, float time);
    // A walk for one of the scene's queues, when that leads the actor: it turns and runs, and idles at the
    // end.
    struct tRun {
        Vec2 destination;
        float seconds = 0;
        bool toTheRight = true;
        bool shows = false;  // it was hidden up to now
        std::function<void()> arrived;
    };
    CCommand::tUnit RunTo(tRun run);

    // --- Thinking: `Thinking` says what is to be done, and the doing of that state queues commands ---
    enum eThinking : unsigned {
        kNothing,
        kIdling,
        kMoving,
        kTargeting,
        kAttacking,
        kSpecialAttacking,
        kWandering
    };
    virtual unsigned Thinking() { return kNothing; }
    void RegisterDoing(unsigned state, std::function<void()> doing);
    void UnregisterDoing(unsigned state) { doings_.erase(state); }

    // --- Whom it is after; each is null once that actor is gone ---
    void FixTarget(CTargetable* target);
    void LoseTarget() { target_ = semiTarget_ = nullptr; }
    CTargetable* Target() const { return target_.get(); }
    CTargetable* SemiTarget() const { return semiTarget_.get(); }  // who has hit it since it chose
    CTargetable* TrackingTarget() const { return target_ ? Target() : SemiTarget(); }
    CTargetable* LatestAttackedTarget() const { return latestAttacker_.get(); }
    // The best of the opponents in sight: the most hated, then the nearest.
    CTargetable* Nearest() const { return candidates_.empty() ? nullptr : candidates_.front().get(); }

    // --- Combat ---
    // False while it reloads.
    virtual bool Attack();
    bool IsReloading() const { return reload_ > 0; }
    void ResetAttackCount();
    // Spends the points; false when it may not.
    virtual bool SpecialAttack();
    virtual bool IsEnabledSpecialAttack() const;
    virtual bool IsTriggeringSpecialAttack() const { return false; }
    // One hit, between the abilities that both have for before and after it. `deliver` makes the defender
    // take it, and answers the final value.
    void Strike(CTargetable* defender, const std::function<int()>& deliver);
    // Notes a hit or a healing in the statistics of both.
    void Account(CTargetable* defender, int value);

    void Defend(const nsDamage::tData& data);
    virtual void Damage(const nsDamage::tData& data);
    void Recover(const nsDamage::tData& data);
    void Recover(const nsAbility::nsRecovery::tData& order);
    virtual Vec2 KnockbackDirection(const nsDamage::tData& data) const { return {}; }
    // The scene says when.
    virtual void Kill();
    virtual void Revive();

    // The last value and the total: for one opponent by its tag, or summed over all.
    using tTally = std::pair<int, int>;
    tTally AttackedDamage(int tag) const { return Tally(dealt_, tag); }
    tTally DefendedDamage(int tag) const { return Tally(received_, tag); }
    tTally AttackedDamage() const { return Tally(dealt_); }
    tTally DefendedDamage() const { return Tally(received_); }
    void AddAttackedDamage(int tag, int value) { dealt_[tag] = {value, gSum(dealt_[tag].second, value)}; }
    void AddDefendedDamage(int tag, int value) {
        received_[tag] = {value, gSum(received_[tag].second, value)};
    }

    // --- Buffers, among them stun and poison (by eCondition) ---
    using tBuffers = TList<RefPtr<nsScript::CBuffer>>;
    const tBuffers& BufferList() const { return buffers_; }
    // It acts at once, replaces one of its kind, and is in the list after the next `Update`.
    bool RequestAddBuffer(const tBuffParam* record, CTargetable* source);
    void RequestBufferPurge();
    bool CheckAbnormal(unsigned condition) const;
    bool IsAbnormal() const { return CheckAbnormal(kStun) || CheckAbnormal(kPoison); }
    void RequestAbnormalRegist(unsigned condition, CTargetable* source);
    void RequestAbnormalPurge(unsigned condition);
    void RequestAbnormalPurge();
    // As after so many afflictions, each of which makes the next one harder.
    void ResetAbnormal(unsigned condition, int count);

    // --- Abilities, by nsAbility::eTiming; nsUtility::gAbilityCheckAndExec takes the usual steps ---
    void AbilityPurge(unsigned timing);
    bool AbilityCheckAndRegist(unsigned timing);
    void ExecRegistAbility();
    // Once, whatever its condition. Null without a record.
    CAbilityOne* ExecAbility(const tAbilityParam* record, bool affects);
    bool BuffAbilityRegist(const tAbilityParam* record);
    void BuffAbilityPurge(const tAbilityParam* record);
    bool IsAbilityRunning() const;

protected:
    virtual void DoIdling() {}
    virtual void DoMoving() {}
    virtual void DoTargeting() { FixTarget(Nearest()); }
    virtual void DoAttacking();
    virtual void DoSpecialAttacking() {}
    virtual void DoWandering() {}

    // Makes the gauge its own, without placing it.
    void Watch(nsUI::CHitPoint* gauge);
    // For a picture that has come after the status: the first abilities bring the two together.
    void CalcCommonStatusLater() { statusIsStale_ = true; }

    CCommand command_;
    int hitPoint_ = 0;

private:
    using tAbilities = std::vector<RefPtr<CAbilityOne>>;
    using tTimedAbilities = std::multimap<unsigned, RefPtr<CAbilityOne>>;
    using tTallies = std::unordered_map<int, tTally>;
    enum nRequest : unsigned { kThink = 1, kKnockback = 2, kRefreshBuffers = 4, kRefreshCandidates = 8 };
    struct tConditionSlot {
        int extraRegist = 0, points = 0, afflictions = 0;
        RefPtr<nsScript::CBuffer> state;
        const tCurveParam* registCurve = nullptr;
    };

    void ProgressAttackTimer(float time);
    void RefreshCandidates();
    void MoveByKnockback();
    void RefreshBuffers();
    void ChargeSpecialPoint();
    tActors SelectVictims() const;
    void ReselectTarget();
    void LoseHitPoint(int amount);
    void BuildUpConditions(const nsDamage::tData& data);
    void AnalyzeDNAToAbility();
    void AddAbilities(const tDNAParam* dna, tTimedAbilities& abilities);
    static tTally Tally(const tTallies& tallies, int tag);
    static tTally Tally(const tTallies& tallies);

    CCharaOriginalStatus original_;
    tStatus status_;
    bool statusIsStale_ = false;
    float weight_ = 0;
    float moveSpeed_ = 0, attackWait_ = 0, searchRange_ = 0;  // asked for in every step
    const tCurveParam *reselectionCurve_ = nullptr, *attackSpeedCurve_ = nullptr;

    unsigned requests_ = 0;
    std::map<unsigned, std::function<void()>> doings_;
    WeakPtr<CTargetable> target_, semiTarget_, latestAttacker_;
    std::vector<WeakPtr<CTargetable>> candidates_;
    tListGetter targets_, friends_, collisions_;

    float specialPoint_ = 0, reload_ = 0;
    int hitsInSeries_ = 0, hitsOnTarget_ = 0;
    struct {
        bool runs = true;
        float elapsed = 0;
        std::function<void(float, float)> listener;
    } attackTimer_;
    struct {
        Vec2 way;
        float shown = 0, left = 0;  // shares of its time that were left at the last move, and are now
    } knockback_;
    tTallies dealt_, received_;

    tBuffers buffers_, addedBuffers_;
    std::array<tConditionSlot, kConditions> conditions_;
    tTimedAbilities dnaAbilities_, fieldAbilities_;
    tAbilities buffAbilities_, registeredAbilities_, runningAbilities_;
    std::vector<const tFieldEffectParam*> fieldEffects_;

    tListener onDefend_, onDead_, onSpecialAttack_, onAbnormal_;
    WeakPtr<nsUI::CHitPoint> gauge_;
    std::weak_ptr<nsAttachment::CSlayer> slayer_;
    bool highlight_ = false;
    tProfileData profile_;
    std::string user_, spaceship_;
    int dropGold_ = 0;
    std::vector<std::string> dropItems_, dropEggs_;
    std::pair<float, float> wanderingTime_;
};

}  // namespace nsCharacter
}  // namespace nsBattle
