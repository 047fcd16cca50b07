/*
 * Turns what happens to a small enemy in combat into labelled stretches of one animation. Load
 * keeps the animation only if it has layers; without one, RequestAction returns at once and the
 * combat goes on unseen. The facing is stored nowhere but in the sign of the horizontal scale,
 * which turning and resizing both respect. An attack is queued as two commands, a swing and then
 * the hit with its recovery, and poses that play once go back to idle through the animation's stop
 * callback.
 */
#include "game/battle/actor/zako.h"

#include "engine/render/sprite_frame.h"
#include "game/app/base/dice.h"
#include "game/battle/rules/status.h"
#include "game/battle/script/settings.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/ui/effect/shader.h"
#include "game/ui/xae/xae.h"

namespace nsBattle::nsCharacter {
namespace {

using nsScript::CSettings;

constexpr float kFramesPerSecond = 30;
constexpr Color3 kSilhouette{5, 68, 100};

struct tLabels {
    const char *start, *end;
};
tLabels LabelsOf(CZako::tAction action) {
    // The rows follow the order of tAction, which serves as the index: Attack is 3 and plays
    // "start4" to "end4". A new action needs a row at the same place.
    constexpr tLabels kLabels[] = {
        {"start1", "end1"}, {"start2", "end2"}, {"start3", "end3"}, {"start4", "end4"}, {"start5", "end5"}};
    return kLabels[static_cast<int>(action)];
}

// Labels at frames 40 and 70 give 30, which is one second. Without an animation the length is 0,
// so an attack then has no recovery.
float FramesOf(const CAppXae* animation, CZako::tAction action) {
    auto [start, end] = LabelsOf(action);
    return animation ? static_cast<float>(animation->LabelFrame(end)) -
                           static_cast<float>(animation->LabelFrame(start))
                     : 0;
}

}  // namespace

CZako* CZako::create(const tEnemyParam* enemy) {
    auto* zako = makeRef<CZako>();
    zako->Load(enemy);
    return zako;
}

CZako::~CZako() {
    // The registered callback captures this object, so it must be gone before the object is.
    if (silhouette_) CGameTool::UnRegistResetShaderTarget(silhouette_);
}

void CZako::Load(const tEnemyParam* enemy) {
    if (!enemy) return;
    InitializeOriginalStatus(enemy);
    // Set before the animation is looked at, so that an enemy without a picture still hits at its
    // proper time.
    hitTiming_ = CSettings::ZakoHitTiming(enemy->type);
    std::string resource = enemy->Resource();
    CAppXae* animation = CAppXae::create(CAppXae::FixName(resource));
    animation->Play();
    if (animation->pUnit()->NumLayer() == 0) return;

    // Must come before the request for the idle pose, which does nothing while animation_ is null.
    animation_ = animation;
    SetPicture(animation, CSettings::ZakoSize(enemy->type));
    // The idle pose is started first, so that the random advance below counts from its beginning.
    RequestAction(tAction::Idle, true);
    // So that they don't all move in step.
    animation->CurrentFrame(animation->CurrentFrame() +
                            FramesOf(animation, tAction::Idle) * CAppTool::Rand());
    SpriteFrameCache::get().addSheet("effect/" + resource + ".plist");
    animation->ChangeTexture(resource, resource + ".png");
    animation->ChangeTexture("shadow1", CStatus::CStage::IsShadow() ? "shadow1.png" : "shadow0.png");
}

// --- Poses ---

void CZako::RequestAction(tAction action, bool loop, std::function<void()> stopped) {
    if (!animation_) return;
    auto [start, end] = LabelsOf(action);
    // Each request hands over its own callback, empty by default. Kill gives none, so the dead
    // pose has nothing that leads back to idle.
    animation_->StopDelegate(std::move(stopped));
    // A looping pose gets no end label here; its bounds are set by the label loop on the next
    // line.
    animation_->PlayLabel(start, loop ? "" : end);
    if (loop) animation_->SetLabelLoop(start, end);
}

void CZako::PlayOnceAndIdle(tAction action) {
    RequestAction(action, false, [this] { RequestAction(tAction::Idle, true); });
}

void CZako::Idle(bool force) {
    CFigure::Idle(force);
    RequestAction(tAction::Idle, true);
}

void CZako::TurnLeft() {
    if (IsTurnRight()) animation_->setScaleX(-animation_->getScaleX());
}

void CZako::TurnRight() {
    if (IsTurnLeft()) animation_->setScaleX(-animation_->getScaleX());
}

// The picture faces left as drawn, so a positive scale means left. Without an animation both
// questions are answered with false, which is why the turning methods need no null check of their
// own.
bool CZako::IsTurnLeft() const { return animation_ && animation_->getScaleX() > 0; }
bool CZako::IsTurnRight() const { return animation_ && animation_->getScaleX() < 0; }

// The sign is carried over: a scale of 2 becomes -2 across for an enemy that faces right.
void CZako::ScalePicture(float scale) { animation_->setScale(IsTurnRight() ? -scale : scale, scale); }

void CZako::ToSilhouette() {
    if (!animation_) return;
    // Used twice: at once, and again whenever the shaders have been reset.
    auto darken = [this] {
        animation_->setColor(kSilhouette);
        animation_->ChangeShader("SolidColor");
    };
    darken();
    // A handle of 0 means not registered, so calling this again darkens the picture but adds no
    // second callback.
    if (!silhouette_) silhouette_ = CGameTool::RegistResetShaderTarget(darken);
}

void CZako::ToNaturalColor() {
    // Done before the null check and with the handle set to 0, so that neither a later reset
    // darkens the enemy again nor the destructor unregisters it twice.
    if (silhouette_) CGameTool::UnRegistResetShaderTarget(std::exchange(silhouette_, 0));
    if (!animation_) return;
    animation_->setColor(Color3::kWhite);
    animation_->ChangeShader("");
}

// --- Doings and combat ---

void CZako::DoIdling() { command_.Push({.condition = CCommand::Until(1)}); }

void CZako::DoAttacking() {
    if (IsReloading()) return;
    CFigure::DoAttacking();
    float whole = FramesOf(animation_, tAction::Attack) / kFramesPerSecond;
    auto swing = [this](float, float) {
        PlayOnceAndIdle(tAction::Attack);
        LookAt(Target());
    };
    command_.Push({.condition = CCommand::Until(hitTiming_), .begin = swing});
    // The hit falls at the start of this second command. With a pose of 1 second and a hit timing
    // of 0.4, the recovery is 0.6 times the reduce rate; the swing itself is not shortened. A hit
    // timing beyond the pose leaves no recovery.
    command_.Push({.condition = CCommand::Until(std::max(whole - hitTiming_, 0.0f) * AttackSpeedReduceRate()),
                   .begin = [this](float, float) { Attack(); }});
}

void CZako::Damage(const nsDamage::tData& data) {
    CFigure::Damage(data);
    // Asked after the base class has taken the damage, so that a fatal blow does not replace the
    // dead pose with the damage pose.
    if (HitPoint() > 0 && data.falter) Falter([this](float, float) { PlayOnceAndIdle(tAction::Damage); });
}

void CZako::Kill() {
    CFigure::Kill();
    RequestAction(tAction::Dead, false);
    // Kill can come without damage, and the enemy must read as out of hit points then too.
    hitPoint_ = 0;
}

}  // namespace nsBattle::nsCharacter
