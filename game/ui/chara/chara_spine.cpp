/*
 * Joins a cached skeleton, a character script and the shared state machines into a visible
 * character. init registers the actions and looks before there is a model; Load then fetches the
 * skeleton, hooks up its listeners and runs the script. From there an action enters through Begin,
 * which clears the leftovers of the last one, plays the animation and calls the script, while the
 * listeners bring back completions, events and finished poses. Since a character can exist without
 * a skeleton, spine_ is tested in most places.
 */
#include "game/ui/chara/chara_spine.h"

#include "engine/action/easing.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/ui/chara/chara_boss.h"
#include "game/ui/chara/spine_cache.h"
#include "game/ui/effect/script_event_manager.h"

namespace {
constexpr float kMix = 0.2f, kFlashSeconds = 0.07f;
}

CCharaSpine::CCharaSpine() : effects_(*this) {}

CCharaSpine::~CCharaSpine() {
    // The descriptions hold pointers to bones of this skeleton, so they go before it is handed
    // back to the cache.
    effects_.Clear();
    if (!spine_) return;
    spine_->Reset();
    spine_->removeFromParent();
    if (CVexaSpineCacheManager::mpInstance) CVexaSpineCacheManager::mpInstance->ReleaseSpine(spine_.get());
}

bool CCharaSpine::init() {
    if (!CCharaBase::init()) return false;
    // Done here and not in the constructor, because both calls reach virtual methods that
    // CCharaBoss overrides.
    InitializeState();
    InitializeShader();
    return true;
}

// --- Loading ---

CCharaSpine* CCharaSpine::create(const tEnemyParam* enemy, unsigned variant) {
    if (!enemy) return nullptr;
    bool isBoss = enemy->type == 4 || enemy->type == 5;
    CCharaSpine* model = isBoss ? makeRef<CCharaBoss>() : makeRef<CCharaSpine>();
    // The model is returned even if loading fails; it then has no skeleton.
    model->Load(enemy, variant);
    return model;
}

bool CCharaSpine::Load(const char* id, unsigned variant) {
    // A character is loaded once; further calls are refused and leave it unchanged.
    if (spine_ || !id) return false;
    param_.SetParam(id);
    return LoadModel(variant);
}

bool CCharaSpine::Load(const tCharaParam* chara, unsigned variant) {
    if (spine_ || !chara) return false;
    param_ = CCharaParamUnion(chara);
    return LoadModel(variant);
}

bool CCharaSpine::Load(const tEnemyParam* enemy, unsigned variant) {
    if (spine_ || !enemy) return false;
    param_ = CCharaParamUnion(enemy);
    return LoadModel(variant);
}

bool CCharaSpine::LoadModel(unsigned variant) {
    variant_ = variant;
    if (!param_.FindBaseParam() || !CVexaSpineCacheManager::mpInstance) return false;
    std::string resource = param_.Resource(), path = "motion/" + resource;
    spine_ =
        CVexaSpineCacheManager::mpInstance->createWithFile(path + ".json", path + ".atlas", path + "_l.png");
    spine_->SetShader(CVexaSpine::kNormal, false);
    spine_->setVisible(true);
    spine_->OutLineEnable(true);
    addChild(spine_.get(), 10);
    AnalyzeModel();
    spine_->SetEndListener([this](int) { effects_.OnAnimationEnd(); });
    spine_->SetCompleteListener([this](int track, int loops) { CallbackSpineComplete(track, loops); });
    spine_->SetEventListener([this](int track, spEvent* event) { CallbackSpineEvent(track, event); });
    spine_->SetAfterUpdateListener([this](Spine*) { effects_.AfterPose(); });
    ResetParame();
    // Comes last, because the script adds effects by bone name, and AddSpineEffect ignores them
    // while there is no skeleton.
    LoadLua(resource);
    return true;
}

void CCharaSpine::SetOption(const CCharaOriginalStatus& status) {
    // A scale of 1.2 with an adjustment of 0.05 gives 1.26. The setScale call below is what
    // applies the new factor to the node.
    personalityScale_ = param_.Scale() * (1 + status.Personality().CalcPersonalityAdjustment(0));
    setScale(1, 1);
}

void CCharaSpine::SetOption(const tUserCharaOne& chara) { SetOption(CCharaOriginalStatus(chara)); }

// --- Actions ---

std::vector<CCharaSpine::ActionRow> CCharaSpine::GetActions() const {
    return {
        {eAction::Idle, kIdle, true, kMix, "act_idle"},
        {eAction::Run, number(eAnime::Run), true, kMix, "act_run"},
        {eAction::Win, number(eAnime::Win), true, kMix, "act_win"},
        {eAction::Attack, kNextAttack, false, 0, "act_atk"},
        {eAction::Damage, number(eAnime::Damage), false, kMix, "act_damage"},
        {eAction::Dead, number(eAnime::Dead), false, kMix, "act_dead"},
        {eAction::Guard, kIdle, true, kMix, "act_guard"},
        {eAction::SpAttack, number(eAnime::SpAttack), false, 0, "act_spatk"},
        {eAction::Reborn, kIdle, false, 0, "act_reborn"},
        {eAction::Appear, number(eAnime::Appear), false, 0, nullptr},
        {eAction::Silhouette, kIdle, true, 0, nullptr},
    };
}

void CCharaSpine::InitializeState() {
    for (const ActionRow& row : GetActions()) {
        // The row is copied into the functions, since the table is gone when this loop ends.
        CAppState state{.entry = [this, row] { Begin(row); }};
        if (row.action == eAction::Dead || row.action == eAction::Reborn) {
            state.update = [this, row] {
                // UpdateFade answers true only in the update that finishes the fade, so Reborn
                // asks for idle once.
                if (UpdateFade() && row.action == eAction::Reborn) RequestAction(eAction::Idle);
            };
        }
        actions_.Regist(row.action, std::move(state));
    }
    actions_.Regist(eAction::GuardEnd, {.entry =
                                            [this] {
                                                AwakeMustFunc();
                                                PurgeGuard();
                                            },
                                        .update = [this] { RequestAction(eAction::Idle); }});
    actions_.State(eAction::None);
}

// Undoes what the previous action may have left: a half-done fade, delayed script functions and
// the silhouette. The look is reset only if the silhouette action set it, so a damage flash is not
// cut short by a new action.
void CCharaSpine::AwakeMustFunc() {
    if (spine_) spine_->SetModelOpacity(255);
    fade_.runs = false;
    ClearDelayScript();
    if (std::exchange(silhouetteByAction_, false)) {
        SetShader(eShaderState::Normal);
        if (spine_) spine_->SetModelColor(Color3::kWhite);
    }
}

void CCharaSpine::Begin(const ActionRow& row) {
    AwakeMustFunc();
    if (row.action != eAction::Reborn) StopAnime();
    if (row.animation != kNoAnimation) {
        int animation = row.animation == kNextAttack ? nextAttack_ : row.animation;
        // Only looping rows with a fade use up the mark of a forced request: a forced Idle gets 0,
        // an ordinary one 0.2. Damage and Dead keep their 0.2 even when forced.
        Play(animation, row.loop, row.loop && row.mix > 0 ? Interpolation(row.mix) : row.mix);
    }
    // Runs after AwakeMustFunc, which would drop the delays the script sets up, and before the
    // fade, so a dead opacity set in act_dead still counts.
    if (row.script) Act(row.script);
    switch (row.action) {
        case eAction::Dead:
            if (FadesInDeath()) StartFade(1, deadOpacity_ / 255.0f, deadSeconds_);
            return;
        case eAction::Reborn:
            return StartFade(0, 1, 1);
        case eAction::Guard:
            return Guard();
        case eAction::SpAttack:
            return PurgeGuard();
        case eAction::Silhouette:
            StopSpineParticle(nullptr);
            // Tells the next AwakeMustFunc to bring back the normal look and a white model.
            silhouetteByAction_ = true;
            return SetShader(eShaderState::Silhouette, true);
        default:
            return;
    }
}

void CCharaSpine::StartFade(float from, float to, float seconds) {
    fade_ = {from, to, seconds, 0, true};
    if (spine_) spine_->SetModelOpacity(static_cast<uint8_t>(from * 255));
}

bool CCharaSpine::UpdateFade() {
    if (!fade_.runs) return false;
    fade_.elapsed += frameTime_;
    fade_.runs = fade_.elapsed <= fade_.seconds;
    // A fade of no length counts as complete, which also avoids the division by zero.
    float t = fade_.seconds > 0 ? std::min(1.0f, fade_.elapsed / fade_.seconds) : 1;
    float share = fade_.from + (fade_.to - fade_.from) * easeOut(t, 4);
    bool gone = !fade_.runs && GetAction() == eAction::Dead;
    // A dead character vanishes at the end whatever its dead opacity: with 128 it fades from 255
    // to 128 and then drops to 0.
    if (spine_) spine_->SetModelOpacity(gone ? 0 : static_cast<uint8_t>(share * 255));
    return !fade_.runs;
}

void CCharaSpine::Update(float time) {
    CCharaBase::Update(time);
    // Follows the state machines, so an action that changes in this update clears the old delays
    // before they can fire.
    UpdateDelayScript(time);
}

void CCharaSpine::AttackUnique() {
    if (++nextAttack_ > highestAttack_) nextAttack_ = kFirstAttack;
    RequestAction(eAction::Attack);
}

void CCharaSpine::AttackAnimeNum(unsigned count) {
    // Starting at the highest number makes the first AttackUnique wrap round to kFirstAttack.
    // Counts of 0 and 1 both mean a single attack.
    highestAttack_ = nextAttack_ = count < 2 ? kFirstAttack : kSecondAttack;
}

void CCharaSpine::Damage(bool withAction) {
    if (withAction) RequestAction(eAction::Damage);
    // Forced, so that a hit during a flash starts it again. It also shows when a guard has refused
    // the action above.
    SetShader(eShaderState::Damage, true);
    damage_ = 0;
    critical_ = false;
}

void CCharaSpine::DeadUnique() {
    // Must be asked before the request below changes the action. The handle is set to 0 as it is
    // released, so it is not used twice.
    if (GetAction() == eAction::SpAttack && CScriptEventManager::mpInstance)
        CScriptEventManager::mpInstance->ReleaseEventByHandle(std::exchange(spAttackEvent_, 0));
    RequestAction(eAction::Dead, true);
}

void CCharaSpine::SetDeadOpacity(uint8_t opacity, float seconds) {
    deadOpacity_ = opacity;
    deadSeconds_ = seconds;
}

// --- The skeleton ---

void CCharaSpine::Play(int animation, bool loop, float mix) {
    if (spine_) spine_->Play(animation, loop, mix);
}

void CCharaSpine::StopAnime() {
    if (spine_) spine_->Stop(false);
}

void CCharaSpine::CallbackSpineComplete(int, int) {
    if (GetAction() == eAction::Attack || GetAction() == eAction::Damage) {
        SetAction(eAction::Idle);
    } else if (GetAction() == eAction::SpAttack && spine_->GetLastPlayed() == number(eAnime::SpAttack)) {
        Play(kIdle, true, kMix);
    }
}

void CCharaSpine::CallbackSpineEvent(int, spEvent* event) {
    if (event && effectsEnabled_ && GetAction() != eAction::Silhouette) effects_.OnEvent(event->name);
}

void CCharaSpine::InitializeShader() {
    // Shared by the entry and update functions, which are separate closures, so that each entry
    // restarts the time that update adds up.
    auto flash = std::make_shared<float>(0.0f);
    looks_.Regist(eShaderState::Normal, {.entry = [this] {
                      if (!spine_) return;
                      spine_->SetShader(CVexaSpine::kNormal, false);
                      spine_->OutLineEnable(true);
                  }});
    looks_.Regist(eShaderState::Damage, {.entry =
                                             [this, flash] {
                                                 *flash = 0;
                                                 if (!spine_) return;
                                                 spine_->SetShader(CVexaSpine::kTintedFixed, false);
                                                 spine_->OutLineEnable(true);
                                             },
                                         .update =
                                             [this, flash] {
                                                 *flash += frameTime_;
                                                 if (*flash > kFlashSeconds) SetShader(eShaderState::Normal);
                                             }});
    looks_.Regist(eShaderState::Silhouette, {.entry =
                                                 [this] {
                                                     if (!spine_) return;
                                                     spine_->SetShader(CVexaSpine::kSilhouette, false);
                                                     spine_->SetModelColor({5, 68, 100});
                                                     spine_->OutLineEnable(false);
                                                 },
                                             .end =
                                                 [this] {
                                                     // The tint belongs to the model and not to the
                                                     // shader, so it has to be taken back on leaving.
                                                     if (spine_) spine_->SetModelColor(Color3::kWhite);
                                                 }});
    // Entered from init, before any skeleton is loaded, which is why the entry tests for one;
    // LoadModel sets the normal shader itself.
    looks_.State(eShaderState::Normal);
}

void CCharaSpine::ShadowEnable(bool on) {
    if (spine_) spine_->ShadowEnable(on);
}

void CCharaSpine::ShadowVec(Vec3 direction) {
    if (spine_) spine_->ShadowVec(direction);
}

void CCharaSpine::setColor(Color3 color) {
    if (spine_) spine_->SetModelColor(color);
    CCharaBase::setColor(color);
}

void CCharaSpine::setScale(float x, float y) {
    // Both factors apply on top of what the caller asks: 2 with a personality of 1.26 and a script
    // scale of 0.5 gives 1.26. Calling setScale(1, 1) again therefore does not pile them up.
    float factor = personalityScale_ * scriptScale_;
    CCharaBase::setScale(x * factor, y * factor);
}

void CCharaSpine::SetScriptScale(float scale) {
    scriptScale_ = scale;
    setScale(1, 1);
}

// --- Effects on bones ---

void CCharaSpine::AddSpineEffect(const char* event, const char* bone, const char* file,
                                 const tBonePlace& place, tEffectFlags flags) {
    // A missing name drops the effect, whereas a name that finds no bone still registers it, at
    // the character's origin.
    if (spine_ && event && bone && file)
        effects_.AddEffect(event, spine_->FindBone(bone), file, place, flags);
}

// Scripts may name a place for it, but no abnormal state is drawn on a bone.
void CCharaSpine::SpineAbnormalEffect(const char*, const tBonePlace&, bool) {}

void CCharaSpine::AddSpineParticle(const char* key, const char* bone, const char* file,
                                   const tBonePlace& place, tEffectFlags flags) {
    if (spine_ && key && bone && file) effects_.AddParticle(key, spine_->FindBone(bone), file, place, flags);
}

void CCharaSpine::PlaySpineParticle(const char* key, bool autoRelease) {
    // A silhouette starts no new particles, just as CallbackSpineEvent starts no effects for it.
    if (key && effectsEnabled_ && GetAction() != eAction::Silhouette) effects_.PlayParticle(key, autoRelease);
}
