/*
 * Gives a boss its own table of actions, its own damage flash and an aim that moves round the weak
 * points. AnalyzeModel collects the bones when the model is loaded, and the weak state machine
 * then places the controller on one after another. CriticalHitRect reads its place back from the
 * controller's transform, so the aim lives there and not in a separate field.
 */
#include "game/ui/chara/chara_boss.h"

#include "game/app/base/text/text_format.h"
#include "game/app/stage/nodes.h"
#include "game/ui/chara/vexa_spine.h"

namespace {

struct WeakPoint {
    size_t bone;
    Vec2 offset;
    Size size;
    float seconds;
};
// The first number is an index into bones_, not a bone of the skeleton; the last is the wait
// before the aim goes there.
constexpr WeakPoint kWeakPoints[] = {
    {0, {0, 0}, {80, 80}, 1}, {1, {0, 0}, {80, 80}, 2}, {2, {0, 0}, {80, 80}, 2}, {3, {0, 0}, {80, 80}, 2}};

constexpr float kMix = 0.2f, kFlashSeconds = 0.07f;

}  // namespace

bool CCharaBoss::init() {
    if (!CCharaSpine::init()) return false;
    // Taps ask AttackExec with kByCharas, which therefore answers false for a boss.
    attackKinds_ = kByBosses;
    InitializeWeakState();
    return true;
}

std::vector<CCharaSpine::ActionRow> CCharaBoss::GetActions() const {
    auto number = [](eBossAnime anime) { return static_cast<int>(anime); };
    return {
        {eAction::Idle, kIdle, true, kMix, "act_idle"},
        {eAction::Run, number(eBossAnime::Run), true, kMix, "act_run"},
        {eAction::Win, kNoAnimation, false, 0, "act_win"},
        {eAction::Attack, number(eBossAnime::Attack), false, 0, "act_atk"},
        {eAction::Damage, number(eBossAnime::Damage), false, kMix, "act_damage"},
        {eAction::Dead, number(eBossAnime::Dead), false, kMix, "act_dead"},
        {eAction::Guard, kIdle, true, kMix, "act_guard"},
        {eAction::SpAttack, number(eBossAnime::SpAttack), false, 0, "act_spatk"},
        {eAction::Reborn, kIdle, false, 0, "act_reborn"},
        {eAction::Appear, number(eBossAnime::Appear), false, 0, nullptr},
        {eAction::Silhouette, kIdle, true, 0, nullptr},
    };
}

void CCharaBoss::InitializeShader() {
    CCharaSpine::InitializeShader();
    auto flash = std::make_shared<float>(0.0f);
    looks_.Regist(eShaderState::Normal, {.entry = [this] {
                      if (!GetSpine()) return;
                      GetSpine()->SetShader(CVexaSpine::kNormal, false);
                      GetSpine()->SetModelColor(Color3::kWhite);
                  }});
    looks_.Regist(eShaderState::Damage,
                  {.entry =
                       [this, flash] {
                           *flash = 0;
                           if (!GetSpine()) return;
                           GetSpine()->SetShader(CVexaSpine::kTintedFixed, false);
                           // The colour is chosen on entry; Damage clears critical_ right after it
                           // sets this look.
                           GetSpine()->SetModelColor(critical_ ? Color3::kRed : Color3::kWhite);
                       },
                   .update =
                       [this, flash] {
                           *flash += frameTime_;
                           // With updates of 1/60 s four add up to 0.067, so the fifth ends the
                           // flash.
                           if (*flash > kFlashSeconds) SetShader(eShaderState::Normal);
                       }});
}

void CCharaBoss::AnalyzeModel() {
    bones_.clear();
    auto add = [&](const std::string& name) {
        Bone* bone = GetSpine()->FindBone(name);
        if (bone) bones_.push_back(bone);
        return bone != nullptr;
    };
    // The condition does the work: add appends the bone and answers false at the first missing
    // number. With Weak00, Weak01, Head and no Effect, bones_ holds three entries; index 2 is then
    // Head and index 3 does not exist.
    for (int i = 0; add(FormatText("Weak%02d", i)); ++i) {
    }
    for (auto* other : {"Head", "Effect", "Effect2", "Effect3"}) {
        if (!add(other)) return;
    }
}

void CCharaBoss::CallbackSpineComplete(int track, int loops) {
    // The base class compares the last animation with the number from eAnime, but a boss plays the
    // one from eBossAnime. The action stays SpAttack while the idle animation runs.
    if (GetAction() == eAction::SpAttack) return Play(kIdle, true, kMix);
    CCharaSpine::CallbackSpineComplete(track, loops);
}

void CCharaBoss::CallbackSpineEvent(int track, spEvent* event) {
    if (event && event->name == "hit") AttackExec(kByBosses, CAppTool::toWorld(this));
    CCharaSpine::CallbackSpineEvent(track, event);
}

void CCharaBoss::Update(float time) {
    CCharaSpine::Update(time);
    // Runs after the base class, which stores the frameTime_ that the waiting state subtracts.
    weak_.Update();
}

// --- The aim ---

void CCharaBoss::InitializeWeakState() {
    weak_.Regist(eWeakState::Waiting, {.entry = [this] { wait_ = kWeakPoints[aim_].seconds; },
                                       .update =
                                           [this] {
                                               wait_ -= frameTime_;
                                               if (wait_ <= 0) SetWeakState(eWeakState::Aiming);
                                           }});
    weak_.Regist(eWeakState::Aiming, {.entry = [this] { TrackingWeakAim(); },
                                      .update =
                                          [this] {
                                              TrackingWeakAim();
                                              SetWeakState(eWeakState::Waiting);
                                          },
                                      .end = [this] { aim_ = (aim_ + 1) % std::size(kWeakPoints); }});
    weak_.State(eWeakState::Off);
}

void CCharaBoss::TrackingWeakAim() {
    const WeakPoint& point = kWeakPoints[aim_];
    // A skeleton may have fewer bones than the table names; the controller then keeps its last
    // place.
    if (!GetController() || point.bone >= bones_.size()) return;
    const Bone& bone = *bones_[point.bone];
    // Half the size is taken off to get a corner: a bone at (100, 200) with a box of 80 by 80
    // gives (60, 160).
    GetController()->setTransform(Mat4::translation(bone.worldX - point.size.width / 2 + point.offset.x,
                                                    bone.worldY - point.size.height / 2 + point.offset.y));
}

Rect CCharaBoss::CriticalHitRect() const {
    // A boss without a controller has no critical area at all, unlike the base class, which
    // answers the whole body.
    if (!GetController()) return {};
    const Mat4& place = GetController()->getTransform();
    float scale = GetNodeScale();
    return {Vec2{place.m[12], place.m[13]} * scale, GetController()->getContentSize() * scale};
}
