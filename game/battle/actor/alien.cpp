/*
 * Joins the fighting rules of the base classes to a skeleton model and an optional special attack.
 * Loading a record sets up the status first and the model after it; Fix then takes the hit point
 * triggers from the record. An attack isn't carried out at once: the Do methods queue timed
 * commands, whose handlers call Attack or SpecialAttack when their moment comes. Either enough
 * special points or a reached trigger allows the special attack, and using it drops the triggers
 * reached so far. A raid boss takes the same path with a record of its own and with hit points
 * that it brings along.
 */
#include "game/battle/actor/alien.h"

#include "game/app/sound/sound.h"
#include "game/battle/actor/slayer.h"
#include "game/battle/rules/status.h"
#include "game/battle/rules/utility.h"
#include "game/battle/script/settings.h"
#include "game/battle/script/special_attack.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/user/quest/raid.h"
#include "game/ui/chara/chara_spine.h"

namespace nsBattle::nsCharacter {
namespace {

using eAction = CCharaBase::eAction;

// A missing model drops the request, so the poses below need no check of their own.
void Request(CCharaSpine* model, eAction action, bool force = false) {
    if (model) model->RequestAction(action, force);
}

}  // namespace

// --- Coming to be ---

CAlien* CAlien::create(const tEnemyParam* enemy) {
    auto* alien = makeRef<CAlien>();
    alien->Load(enemy);
    return alien;
}

bool CAlien::init() {
    setOnEnter([this] { scheduleUpdate(); });
    return CFigure::init();
}

// The model has been handed to its owner's driving in SetModel, so its time comes from here.
void CAlien::update(float time) {
    if (model_) model_->Update(time);
}

void CAlien::Load(const tEnemyParam* enemy) {
    if (!enemy) return;
    InitializeOriginalStatus(enemy);
    SetModel(CCharaSpine::create(enemy, 0));
}

void CAlien::SetModel(CCharaSpine* model, bool poses) {
    // Refused before `model_` is set, so whoever finds a model there can count on its having had a
    // skeleton.
    if (!model || !model->GetSpine()) return;
    model_ = model;
    model->DriveByOwner();
    if (poses) model->RequestAction(eAction::Idle);
    model->ShadowEnable(CStatus::CStage::IsShadow());
    SetPicture(model, model->BodySize());
}

// Null takes the special attack away: the questions about readiness, running and range basis then
// answer false.
void CAlien::Attach(nsScript::CSpecialAttack* attack) {
    special_ = attack;
    if (!attack) return;
    addChild(attack, -3);
    attack->SetOwner(this);
    // The scene holds it too, and for longer.
    WeakPtr self(this);
    // Once the actor is gone, both getters answer with an empty list.
    attack->SetTargetListGetter([self] { return self ? self->RequestTargetList(kActive) : tActors(); });
    attack->SetFriendListGetter([self] { return self ? self->RequestFriendList(kActive) : tActors(); });
    // Starts the pose and tells the attack how long it lasts; without a model that is 0.
    attack->SetMotionListener([self] {
        CCharaSpine* model = self ? self->model_ : nullptr;
        Request(model, eAction::SpAttack);
        return model ? model->spAttackDuration : 0;
    });
}

void CAlien::Attach(const std::weak_ptr<nsAttachment::CSlayer>& slayer) {
    CFigure::Attach(slayer);
    // Hands over the model as it is now, so SetModel has to come first or the slayer gets null.
    if (auto alive = slayer.lock()) alive->Attach(model_);
}

void CAlien::Fix() {
    CFigure::Fix();
    // Copied anew at each call, so triggers already used up come back if the actor is fixed again.
    if (const tEnemyParam* enemy = Param().EnemyParam())
        triggers_.assign(std::begin(enemy->spAtkHpCondition), std::end(enemy->spAtkHpCondition));
}

// --- Poses ---

void CAlien::TurnLeft() {
    // IsTurnRight is true only with a model, so no further check is needed. Unflipped means left,
    // and without a model both questions answer false.
    if (IsTurnRight()) model_->setFlippedX(false);
}

void CAlien::TurnRight() {
    if (IsTurnLeft()) model_->setFlippedX(true);
}

bool CAlien::IsTurnLeft() const { return model_ && !model_->isFlippedX(); }
bool CAlien::IsTurnRight() const { return model_ && model_->isFlippedX(); }

void CAlien::Idle(bool force) {
    CFigure::Idle(force);
    Request(model_, eAction::Idle, force);
}

void CAlien::Run() { Request(model_, eAction::Run); }
void CAlien::StopRunning() { Request(model_, eAction::Idle); }
void CAlien::Joy() { Request(model_, eAction::Win); }
void CAlien::Appearance() { Request(model_, eAction::Appear); }
void CAlien::ToSilhouette() { Request(model_, eAction::Silhouette); }
// CalcCommonStatus calls this only when there is a picture, which SetModel sets after `model_`.
void CAlien::ScalePicture(float scale) { model_->setScale(scale); }

void CAlien::GraphicsLevel(unsigned bits) {
    // Without the model's effects Attack plays the impact sound instead, see DoAttacking.
    if (model_) model_->EffectEnable((bits & kModelEffects) != 0);
    if (special_) special_->EffectEnable((bits & kSpecialAttackEffects) != 0);
}

// --- Doings ---

void CAlien::DoIdling() { command_.Push({.condition = CCommand::Until(3)}); }

float CAlien::StuckSeconds() const {
    // Counted in whole milliseconds: a value of 1500 gives 1.5 seconds.
    int usual = gTruncate(nsScript::CSettings::TrackingTime() * 1000);
    return static_cast<float>(nsUtility::gConstant("stuckMoveDuration", usual)) * 0.001f;
}

void CAlien::DoAttacking() {
    // Attack would refuse now, so neither the abilities of a new series nor a swing may begin.
    if (IsReloading()) return;
    CFigure::DoAttacking();
    float untilHit = model_ ? model_->attackHitTiming : 0, whole = model_ ? model_->attackDuration : 1;
    auto swing = [this](float, float) {
        if (!model_) return;
        model_->AddTap({Vec2{}});
        // Else the model's own effect makes the sound.
        if (!model_->EffectEnable()) owesImpactSound_ = true;
    };
    // The first command lasts from the swing to the hit. The debt of a sound that it leaves is
    // paid by Attack, so the sound falls together with the blow.
    command_.Push({.condition = CCommand::Until(untilHit), .begin = swing});
    // The rate changes only the time after the hit. With a duration of 1, a hit at 0.4 and a rate
    // of 0.5, the blow falls after 0.4 seconds and the rest takes 0.3. The maximum covers a hit
    // timed later than the whole.
    command_.Push({.condition = CCommand::Until(std::max(whole - untilHit, 0.0f) * AttackSpeedReduceRate()),
                   .begin = [this](float, float) { Attack(); },
                   .end = [this](float, float) { Request(model_, eAction::Idle); }});
}

void CAlien::DoSpecialAttacking() {
    // A command runs its `begin` before its condition is asked, so SpecialAttack has been called
    // by the time IsBeginning is.
    command_.Push({.condition = [this](float) { return special_ && special_->IsBeginning(); },
                   .begin = [this](float, float) { SpecialAttack(); }});
    command_.Push({.condition = [this](float) { return IsTriggeringSpecialAttack(); },
                   .end = [this](float, float) { Request(model_, eAction::Idle); }});
    // A second of rest before it thinks again, as Thinking does nothing while commands are queued.
    command_.Push({.condition = CCommand::Until(1)});
}

// --- Combat ---

bool CAlien::Attack() {
    if (!CFigure::Attack()) return false;
    // After the base, which may have chosen another target at the end of the blow.
    LookAt(Target());
    // The exchange clears the debt, so one swing gives one sound at most.
    if (std::exchange(owesImpactSound_, false)) gPlaySE("se_310_attack_impact_hit");
    return true;
}

void CAlien::Damage(const nsDamage::tData& data) {
    CFigure::Damage(data);
    // One that has just fallen doesn't flinch.
    if (HitPoint() <= 0) return;
    // Faltering throws away whatever it was doing for a second of flinching; otherwise the model
    // shows the hit and the commands go on.
    if (data.falter)
        Falter([this](float, float) {
            if (model_) model_->Damage(true);
        });
    else if (model_)
        model_->Damage(false);
}

void CAlien::Kill() {
    CFigure::Kill();
    if (model_) model_->Dead();
    // For one that is killed with hit points left.
    hitPoint_ = 0;
}

// The triggers aren't filled again, so those used before the fall stay used.
void CAlien::Revive() {
    CFigure::Revive();
    Request(model_, eAction::Reborn);
}

// --- Its special attack ---

bool CAlien::IsReached(int trigger) const {
    // With 999 hit points a trigger of 50 gives 499.5, cut to 499, and is reached at 499 or fewer.
    // A trigger of 0 is reached only at 0.
    return gTruncate(static_cast<float>(trigger) / 100 * static_cast<float>(HitPointMax())) >= HitPoint();
}

void CAlien::DropReachedTriggers() {
    // Takes all that are reached: a single blow that passes both 75 and 50 leads to one special
    // attack, not two.
    std::erase_if(triggers_, [this](int trigger) { return IsReached(trigger); });
}

bool CAlien::IsEnabledSpecialAttack() const {
    return special_ && (std::ranges::any_of(triggers_, [this](int trigger) { return IsReached(trigger); }) ||
                        CFigure::IsEnabledSpecialAttack());
}

bool CAlien::SpecialAttack() {
    // The base asks the IsEnabledSpecialAttack of this class, so a reached trigger is enough and
    // `special_` isn't null below.
    if (!CFigure::SpecialAttack()) return false;
    special_->setFlippedX(IsTurnRight());
    special_->Start();
    // Not before the base has agreed, since the trigger may be the sole reason for its consent.
    DropReachedTriggers();
    return true;
}

bool CAlien::IsTriggeringSpecialAttack() const { return special_ && !special_->IsFinished(); }
bool CAlien::IsHighlight() const { return (special_ && special_->IsBeginning()) || CFigure::IsHighlight(); }
bool CAlien::IsSpecialAttackRangeBasis() const { return special_ && special_->IsRangeBasis(this); }

void CAlien::AimAt(CTargetable* other) {
    if (special_) special_->SetTarget(other);
}

// The square in its circle.
Rect CAlien::SpecialAttackRect() const {
    if (!special_) return {};
    float side = 2 * special_->Radius() / 1.4142135f;
    // Centered on the actor, half way up. A radius of 100 gives a side of about 141.4, which
    // begins at -70.7.
    return {-side / 2, Size().height / 2 - side / 2, side, side};
}

Rect CAlien::ReachRect() const {
    // While a special attack around itself is ready, its square and its own hit rectangle replace
    // the reach to the front; this decides when it stops walking. An empty square falls back to
    // AttackRect.
    Rect around = IsEnabledSpecialAttack() && IsSpecialAttackRangeBasis() ? SpecialAttackRect() : Rect();
    return around.width > 0 && around.height > 0 ? around.united(HitRect()) : AttackRect();
}

// --- Bosses ---

CBoss* CBoss::create(const tEnemyParam* enemy) {
    auto* boss = makeRef<CBoss>();
    boss->Load(enemy);
    return boss;
}

// Defined here, where the header of tEnemyParam is included: the unique_ptr needs the complete
// type to delete it.
CRaidBoss::CRaidBoss() = default;
CRaidBoss::~CRaidBoss() = default;

CRaidBoss* CRaidBoss::create(const tEnemyParam* enemy, const tRaidBossData& boss) {
    auto* actor = makeRef<CRaidBoss>();
    actor->initWithParam(enemy, boss);
    return actor;
}

void CRaidBoss::initWithParam(const tEnemyParam* enemy, const tRaidBossData& boss) {
    if (!enemy) return;
    // The actor owns this record, and status and model are made from it instead of the caller's.
    record_ = nsUtility::gCreateEnemyParam(enemy, boss);
    const tEnemyParam* record = record_.get();
    InitializeOriginalStatus(record, boss);
    SetModel(CCharaSpine::create(record, 0));
    raidHitPoint_ = gSum(boss.hp, 0);
}

void CRaidBoss::Fix() {
    CBoss::Fix();
    // After the base, and before the triggers are looked at: a boss that comes in at 30 percent
    // has passed its trigger of 50 already and must not begin with that special attack.
    hitPoint_ = raidHitPoint_;
    DropReachedTriggers();
}

}  // namespace nsBattle::nsCharacter
