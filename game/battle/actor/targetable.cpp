// An actor's steps and frames, and how it finds whom to fight.
#include "game/battle/actor/targetable.h"

#include <algorithm>

#include "engine/action/easing.h"
#include "game/battle/actor/slayer.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/script/buffer.h"
#include "game/battle/script/settings.h"
#include "game/battle/ui/hit_point.h"
#include "game/data/master/curve_param.h"

namespace nsBattle::nsCharacter {

using namespace nsUtility;

namespace {

constexpr float kKnockbackSeconds = 0.5f;
// So long it stays after a target that it can't get at.
constexpr float kPatienceSeconds = 5;
constexpr Color3 kEnemyGauge{252, 64, 69};

}  // namespace

// --- Life ---

CTargetable::CTargetable() = default;
CTargetable::~CTargetable() = default;

// The doings call virtual methods, so a subclass changes what a state does by overriding, or swaps
// it with `RegisterDoing`. kNothing has no entry, and `Update` then does nothing for it.
bool CTargetable::init() {
    RegisterDoing(kIdling, [this] { DoIdling(); });
    RegisterDoing(kMoving, [this] { DoMoving(); });
    RegisterDoing(kTargeting, [this] { DoTargeting(); });
    RegisterDoing(kAttacking, [this] { DoAttacking(); });
    RegisterDoing(kSpecialAttacking, [this] { DoSpecialAttacking(); });
    RegisterDoing(kWandering, [this] { DoWandering(); });

    conditions_[kStun].state = nsScript::nsAbnormal::CStun::create();
    conditions_[kStun].registCurve = tCurveParam::Find("cv_chara_regist_stun_0000");
    conditions_[kPoison].state = nsScript::nsAbnormal::CPoison::create();
    conditions_[kPoison].registCurve = tCurveParam::Find("cv_chara_regist_poison_0000");
    // Goes through the whole array without a check, so a new condition needs its state made above.
    for (tConditionSlot& slot : conditions_) slot.state->SetTarget(this);
    reselectionCurve_ = tCurveParam::Find("cv_target_reselection_0000");
    attackSpeedCurve_ = tCurveParam::Find("cv_attack_speed_redece_0000");
    AutoMode();
    return Node::init();
}

void CTargetable::Fix() {
    ResetAbnormal(kStun, 0);
    ResetAbnormal(kPoison, 0);
    weight_ = nsScript::CSettings::Weight(Param().Weight());
    // The maximum comes from the status, which must have been calculated before this.
    hitPoint_ = HitPointMax();
}

void CTargetable::Terminate() {
    RefPtr<Node> held(this);  // a buffer that it gave itself may be the last to hold it
    // Two loops, because the timed abilities are multimaps and the others vectors, and one braced
    // list can't mix them.
    for (auto* abilities : {&dnaAbilities_, &fieldAbilities_}) abilities->clear();
    for (auto* abilities : {&buffAbilities_, &registeredAbilities_, &runningAbilities_}) abilities->clear();
    buffers_.clear();
    addedBuffers_.clear();
    for (tConditionSlot& slot : conditions_) slot.state = nullptr;
}

void CTargetable::Attach(nsUI::CHitPoint* gauge) {
    // `Watch` sets the gauge up for a place outside the actor; what follows turns it into one that
    // hangs on the actor and follows it. With null the old gauge is merely forgotten.
    Watch(gauge);
    if (!gauge) return;
    gauge->Color(kEnemyGauge);
    gauge->AutoHide(true);
    gauge->Trackable(true);
    addChild(gauge, -1);
}

void CTargetable::Watch(nsUI::CHitPoint* gauge) {
    gauge_ = gauge;
    if (!gauge) return;
    gauge->AutoHide(false);
    gauge->Trackable(false);
    gauge->SetOwner(this);
}

void CTargetable::Idle(bool) {
    if (auto slayer = Slayer()) slayer->Start();
}

// --- Steps and frames ---

void CTargetable::Progress(float time) {
    command_.Progress(time);
    // A share of the time, not seconds: a step of 0.1 takes away 0.2, so a full knockback runs
    // from 1 to 0 in half a second.
    knockback_.left = std::max(0.0f, knockback_.left - time / kKnockbackSeconds);
    reload_ = std::max(0.0f, reload_ - time);
    ProgressAttackTimer(time);

    // Assigned afresh in each step, so `Unthink` has to come after the last step before an
    // `Update`. Several steps before one frame still lead to a single decision.
    requests_ = kRefreshBuffers | kRefreshCandidates;
    if (IsAutoMode() && !CheckAbnormal(kStun)) requests_ |= kThink;
    // Asks for `shown` and not `left`, so that the last piece of the way is still walked after the
    // time has run out.
    if (knockback_.shown > 0) requests_ |= kKnockback;

    // A copy, since a tick may add a buffer or take one away.
    for (auto& buffer : tBuffers(buffers_)) buffer->Progress(time);
    for (auto* abilities : {&dnaAbilities_, &fieldAbilities_})
        for (auto& [timing, ability] : *abilities) ability->Progress(time);
}

void CTargetable::Update() {
    // The candidates come first, since the doings choose from them: `DoTargeting` takes
    // `Nearest()`. The buffers come last, so one that a doing requests can join the list in the
    // same frame.
    if (requests_ & kRefreshCandidates) RefreshCandidates();
    if (requests_ & kThink) {
        auto doing = doings_.find(Thinking());
        if (doing != doings_.end()) doing->second();
    }
    if (requests_ & kKnockback) MoveByKnockback();
    if (requests_ & kRefreshBuffers) RefreshBuffers();
}

void CTargetable::RegisterDoing(unsigned state, std::function<void()> doing) {
    // A second doing for a state replaces the first. An empty one is ignored; `UnregisterDoing`
    // takes a doing away.
    if (doing) doings_[state] = std::move(doing);
}

void CTargetable::SetAttackElapsedListener(std::function<void(float, float)> listener) {
    attackTimer_.listener = std::move(listener);
    attackTimer_.runs = true;
}

void CTargetable::ProgressAttackTimer(float time) {
    float before = attackTimer_.elapsed, now = before + time;
    if (attackTimer_.runs) {
        if (attackTimer_.listener) attackTimer_.listener(before, now);
        // `FixTarget` sets the time back to 0, so the patience is counted anew for a new target.
        if (now >= kPatienceSeconds && target_)
            command_.Push({.begin = [this](float, float) { LoseTarget(); }});
        // True just in the step that crosses the wait: with a wait of 2, a step from 1.9 to 2.1
        // resets the count, and the next one, from 2.1, doesn't.
        if (before < AttackWait() && AttackWait() <= now) ResetAttackCount();
    }
    attackTimer_.elapsed = now;
}

// --- Moving ---

void CTargetable::ManualMode() {
    // `IsAutoMode` reads this same flag, so `Progress` stops asking for thoughts as well.
    command_.Enabled(false);
    command_.Clear();
}

void CTargetable::MoveByKnockback() {
    // The part of the way between the last move and now, so the parts add up to the whole way at
    // any frame rate. The easing starts fast: when `left` falls from 1 to 0.8, about two thirds of
    // the way are done. It is added to the present place, so other movements in between are kept.
    float share = ease(kQuinticOut, 1 - knockback_.left) - ease(kQuinticOut, 1 - knockback_.shown);
    gAbsoluteLocation(this, gAbsoluteLocation(this) + knockback_.way * share);
    knockback_.shown = knockback_.left;
}

Vec2 CTargetable::StepToward(Vec2 destination, float time) {
    Vec2 here = gAbsoluteLocation(this), way = destination - here;
    // The shorter of the two lengths keeps it from overshooting: at speed 100 a step of 0.1 covers
    // 10, but with 4 left to go it covers 4.
    Vec2 step = way.normalized() * std::min(MoveSpeed() * time, way.length());
    gAbsoluteLocation(this, here + step);
    return step;
}

CCommand::tUnit CTargetable::RunTo(tRun run) {
    // The queue belongs to the scene and may outlive the actor, so the closures hold it weakly and
    // test it before use.
    WeakPtr self(this);
    // Time ends the walk, not arrival. The caller must allow enough of it: a way of 300 at speed
    // 100 needs 3 seconds. With less, the actor stops short and `arrived` is called all the same.
    return {.condition = [self, seconds = run.seconds](float elapsed) { return self && elapsed <= seconds; },
            .begin =
                [self, shows = run.shows, right = run.toTheRight](float, float) {
                    if (!self) return;
                    // Done at the beginning of the walk, so the actor stays hidden while the unit
                    // waits for its turn.
                    if (shows) self->setVisible(true);
                    right ? self->TurnRight() : self->TurnLeft();
                    self->Run();
                },
            .update =
                [self, destination = run.destination](float step, float) {
                    if (self) self->StepToward(destination, step);
                },
            .end =
                [self, arrived = std::move(run.arrived)](float, float) {
                    if (!self) return;
                    self->Idle(false);
                    callIfSet(arrived);
                }};
}

// --- Opponents ---

int CTargetable::CountTargets(unsigned states, const tTest& test) const {
    // An empty test counts nobody, rather than everybody.
    return test ? static_cast<int>(std::ranges::count_if(RequestTargetList(states), test)) : 0;
}

int CTargetable::CountFriends(unsigned states, const tTest& test) const {
    return test ? static_cast<int>(std::ranges::count_if(RequestFriendList(states), test)) : 0;
}

bool CTargetable::CheckInSearchRange(const CTargetable* other) const {
    Vec2 centre = gAbsoluteCenter(this);
    // Measured to the nearest point of the other's box, so a big opponent is noticed earlier: with
    // a radius of 100, one whose edge is 90 away is in range even if its middle is 130 away.
    return centre.distance(gNearestLocation(gAbsoluteBoundingBox(other), centre)) < SearchRadius();
}

void CTargetable::FixTarget(CTargetable* target) {
    // The target may be null, as when `DoTargeting` finds nobody in sight. The counts and the
    // timer start again even then.
    target_ = target;
    semiTarget_ = nullptr;
    hitsOnTarget_ = 0;
    attackTimer_.elapsed = 0;
}

void CTargetable::RefreshCandidates() {
    struct tSeen {
        CTargetable* actor;
        int hate;
        float distance;
    };
    tActors opponents = RequestTargetList(kActive);
    TList<tSeen> seen;
    seen.reserve(opponents.size());
    Vec2 here = gAbsoluteLocation(this);
    // Hate above 0 makes an opponent visible at any distance; the others must be within the search
    // range.
    for (CTargetable* actor : opponents)
        if (actor->HatePoint() > 0 || CheckInSearchRange(actor))
            seen.push_back({actor, actor->HatePoint(), here.distance(gAbsoluteLocation(actor))});
    // Hate outweighs distance: one with hate 5 at 400 comes before one with hate 0 at 50. Equal
    // hate leaves it to the distance between their positions.
    std::ranges::sort(
        seen, [](auto& a, auto& b) { return a.hate != b.hate ? a.hate > b.hate : a.distance < b.distance; });

    candidates_.resize(seen.size());
    // Rewrites just the entries whose actor has changed, so an order that holds leaves the weak
    // pointers alone.
    for (size_t i = 0; i < seen.size(); ++i)
        if (candidates_[i].get() != seen[i].actor) candidates_[i] = seen[i].actor;
    // Forgets whoever is no longer active or in sight. This must precede the comparison below: a
    // target that survives it is in `seen`, so `seen.front()` exists. A target with as much hate
    // as the first is kept, however far away it is.
    for (WeakPtr<CTargetable>* known : {&target_, &semiTarget_, &latestAttacker_})
        if (*known && std::ranges::find(seen, known->get(), &tSeen::actor) == seen.end()) *known = nullptr;
    // Who taunts draws it away from its target.
    if (target_ && target_->HatePoint() < seen.front().hate) LoseTarget();
}

}  // namespace nsBattle::nsCharacter
