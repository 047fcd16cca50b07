// How an actor strikes, is struck, falls and rises.
#include <algorithm>
#include <cstdlib>

#include "game/battle/actor/slayer.h"
#include "game/battle/actor/targetable.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/rules/utility.h"
#include "game/battle/script/buffer.h"
#include "game/battle/ui/hit_point.h"

namespace nsBattle::nsCharacter {

using namespace nsUtility;

// --- Striking ---

void CTargetable::DoAttacking() {
    if (hitsInSeries_ == 0) gAbilityCheckAndExec(nsAbility::kSeriesStart, this);
}

bool CTargetable::Attack() {
    if (IsReloading()) return false;
    // Before the hit is counted: the charge recognizes the first hit of a series by a count of 0.
    ChargeSpecialPoint();
    ++hitsOnTarget_;
    if (++hitsInSeries_ >= AttackCount()) {
        ResetAttackCount();
        // After ResetAttackCount, which sets the wait to 0. With an attack count of 3, the third
        // hit starts the wait.
        reload_ = AttackWait();
    }

    // Held weakly, since the chosen target may go away during the strikes.
    WeakPtr<CTargetable> chosen = target_;
    // The victims are gathered once, before `target_` begins to change.
    for (CTargetable* victim : SelectVictims()) {
        target_ = victim;  // for the abilities
        // The blow is worked out inside the function, so what the abilities before the hit change
        // still counts.
        Strike(victim, [&] {
            // The part of the victim within reach; the blow lands at its point nearest to the
            // attacker's center, and the knockback later pushes away from there.
            Rect reached =
                gIntersect(gMoved(AttackRect(), gAbsoluteLocation(this)), gAbsoluteBoundingBox(victim));
            nsDamage::tData blow{.base = AttackPoint(),
                                 .stunPoint = Param().AbnormalAttackPoint(kStun),
                                 .poisonPoint = Param().AbnormalAttackPoint(kPoison),
                                 .location = gNearestLocation(reached, gAbsoluteCenter(this)),
                                 .attacker = this,
                                 .defender = victim};
            nsDamage::gCalculate(&blow, nsDamage::kNormalAttack, nsDamage::kEverything);
            victim->Defend(blow);
            // The attacker takes the reflected part by the same way as any other blow.
            Defend(nsDamage::gReflection(blow));
            return blow.final;
        });
    }
    target_ = chosen;

    // The chance grows or falls with the hits on this target, in whole percents: 30.7 counts as
    // 30.
    if (gDrawLots(std::trunc(gCurveValue(reselectionCurve_, hitsOnTarget_)))) ReselectTarget();
    attackTimer_.elapsed = 0;
    return true;
}

void CTargetable::ResetAttackCount() {
    hitsInSeries_ = 0;
    reload_ = 0;
}

// A whole series gives the charge; what can't be shared out comes with its first hit.
void CTargetable::ChargeSpecialPoint() {
    auto isOwn = [this](auto& buffer) {
        return buffer->GetSource() && buffer->GetSource()->getTag() == getTag();
    };
    // No charge while a buffer of its own lies on it; sources are compared by tag.
    if (std::ranges::any_of(buffers_, isOwn)) return;
    int hundredths = gTruncate(SpecialPointCharge() * 100);
    // A charge of 10 over 3 hits is 1000 hundredths: 3.33 for each hit and one hundredth more for
    // the first, 10 in all. The attack count must be at least 1.
    specialPoint_ += static_cast<float>(hundredths / AttackCount()) / 100;
    if (hitsInSeries_ == 0) specialPoint_ += static_cast<float>(hundredths % AttackCount()) / 100;
}

tActors CTargetable::SelectVictims() const {
    tActors victims;
    // The target comes first and isn't tested against the reach; the others are, and the tag keeps
    // the target from being struck twice.
    if (target_) victims.push_back(Target());
    if (!original_.IsRangeAttack()) return victims;
    Rect reach = gMoved(AttackRect(), gAbsoluteLocation(this));
    for (CTargetable* other : RequestTargetList(kActive)) {
        bool isTarget = target_ && other->getTag() == target_->getTag();
        if (!isTarget && reach.intersects(gAbsoluteBoundingBox(other))) victims.push_back(other);
    }
    return victims;
}

void CTargetable::ReselectTarget() {
    auto [best, other] = TargetReselectionRate();
    CTargetable *former = Target(), *next = nullptr;
    // Rates of 3 and 1 give 75 percent for the nearest one.
    if (gDrawLots(static_cast<float>(best) / static_cast<float>(best + other) * 100)) {
        next = Nearest();
    } else if (candidates_.size() > 1) {
        // By the library's generator, which leaves the game's own draws as they are.
        tActors rest;
        // Entry 0 is left out of this draw.
        for (size_t i = 1; i < candidates_.size(); ++i) rest.push_back(candidates_[i].get());
        // A shuffle in which any of the rest can come to the front; a single one needs no draw.
        for (size_t i = 1; i < rest.size(); ++i) std::swap(rest[i], rest[lrand48() % (i + 1)]);
        next = rest.front();
    }
    // Without another candidate, or when the drawn one is gone, it stays with the former target.
    FixTarget(next ? next : former);
}

bool CTargetable::IsEnabledSpecialAttack() const {
    // A need of 0 means that points never allow a special attack.
    return SpecialPointNeeded() > 0 && SpecialPointNeeded() <= specialPoint_;
}

bool CTargetable::SpecialAttack() {
    if (!IsEnabledSpecialAttack()) return false;
    // What is left over is kept: 120 points with a need of 100 leave 20.
    specialPoint_ -= SpecialPointNeeded();
    if (onSpecialAttack_) onSpecialAttack_({.actor = this});
    return true;
}

void CTargetable::Strike(CTargetable* defender, const std::function<int()>& deliver) {
    gAbilityCheckAndExec(nsAbility::kBeforeHitting, this);
    gAbilityCheckAndExec(nsAbility::kBeforeBeingHit, defender);
    // Entered before the abilities after the hit, which thus find the tallies up to date.
    Account(defender, deliver());
    gAbilityCheckAndExec(nsAbility::kAfterHitting, this);
    gAbilityCheckAndExec(nsAbility::kAfterBeingHit, defender);
}

void CTargetable::Account(CTargetable* defender, int value) {
    // Healing counts for the one who gives it, but not as damage to the one who gets it: -50 adds
    // 50 here and 0 below.
    AddAttackedDamage(defender->getTag(), std::abs(value));
    defender->AddDefendedDamage(getTag(), std::max(value, 0));
}

CTargetable::tTally CTargetable::Tally(const tTallies& tallies, int tag) {
    auto entry = tallies.find(tag);
    return entry != tallies.end() ? entry->second : tTally();
}

CTargetable::tTally CTargetable::Tally(const tTallies& tallies) {
    tTally sum;
    for (auto& [tag, tally] : tallies) sum = {gSum(sum.first, tally.first), gSum(sum.second, tally.second)};
    return sum;
}

// --- Being struck ---

void CTargetable::Defend(const nsDamage::tData& data) {
    // A result of 0 changes no hit points, yet the listener still hears of it.
    if (data.final > 0) Damage(data);
    if (data.final < 0) Recover(data);
    if (onDefend_)
        onDefend_({.actor = this,
                   .defend = {data.final, data.location, data.critical, data.evaded, data.relation}});
}

void CTargetable::LoseHitPoint(int amount) {
    // A negative amount heals. With 80 of 100, an amount of -50 stops at 100 and one of 200 at 0.
    // Negating in 64 bits can't overflow.
    hitPoint_ = std::max(0, std::min(gSum(hitPoint_, -int64_t(amount)), HitPointMax()));
}

void CTargetable::Damage(const nsDamage::tData& data) {
    LoseHitPoint(data.final);
    // One that falls by this blow gathers neither stun nor poison.
    if (hitPoint_ > 0) BuildUpConditions(data);
    if (gauge_) hitPoint_ > 0 ? gauge_->Show() : gauge_->Hide();
    if (data.knockback > 0)
        knockback_ = {.way = KnockbackDirection(data) * data.knockback, .shown = 1, .left = 1};
    // With no target and nobody near, Thinking moves on account of the semi-target, so a blow from
    // afar draws the actor out.
    semiTarget_ = latestAttacker_ = data.attacker;
}

void CTargetable::Recover(const nsDamage::tData& data) {
    // The value is negative here, so this adds hit points.
    LoseHitPoint(data.final);
    if (gauge_) gauge_->Show();
}

void CTargetable::Recover(const nsAbility::nsRecovery::tData& order) {
    if (order.amount >= 1) {
        // A negative base stands for healing; through Defend it reaches the gauge and the listener
        // like a blow.
        nsDamage::tData healing{.base = -order.amount,
                                .location = gAbsoluteCenter(this),
                                .attacker = order.healer,
                                .defender = order.receiver};
        nsDamage::gCalculate(&healing, nsDamage::kRecoveryFixed, nsDamage::kEverything);
        Defend(healing);
    }
    // Applies also when the order gives no hit points; 30 points less 50 end at 0.
    conditions_[kStun].points = std::max(0, conditions_[kStun].points - order.stunReduction);
    conditions_[kPoison].points = std::max(0, conditions_[kPoison].points - order.poisonReduction);
}

Color3 CTargetable::DamageColor(const tEventData::tDefend& defend) const {
    // A critical hit stays yellow even at a disadvantage.
    if (defend.critical || defend.relation == nsDamage::kAdvantage) return Color3::kYellow;
    return defend.relation == nsDamage::kDisadvantage ? Color3::kGray : Color3::kWhite;
}

// --- Falling and rising ---

void CTargetable::Kill() {
    command_.Clear();
    attackTimer_.runs = false;  // for good: a revival doesn't start it again
    // Before the buffers: it takes stun and poison out of `buffers_`, so the purge below doesn't
    // treat them as buffers with an ability.
    RequestAbnormalPurge();
    RequestBufferPurge();
    if (auto slayer = Slayer()) slayer->Stop();
    // Last, so the listener finds the actor already cleared of commands and buffers.
    if (onDead_) onDead_({.actor = this});
}

void CTargetable::Revive() {
    hitPoint_ = HitPointMax();
    if (auto slayer = Slayer()) slayer->Stop();
}

}  // namespace nsBattle::nsCharacter
