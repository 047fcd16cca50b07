/*
 * Runs a scripted event as a machine of two states: one calls Run on each frame, the other counts
 * a wait down and then resumes the script's coroutine. update stores the frame time before it
 * moves the machine, because Wait reads it from dt_. Layouts and particles are added as children
 * of the event, and particles that don't leave by themselves are also listed so that stopParticle
 * can find them.
 */
#include "game/ui/effect/script_event.h"

#include "engine/ui/widgets.h"
#include "game/app/script/lua.h"
#include "game/app/stage/particle.h"
#include "game/app/stage/screen.h"
#include "game/ui/xae/xae_manager.h"

CScriptEventBase::CScriptEventBase() = default;
CScriptEventBase::~CScriptEventBase() = default;

bool CScriptEventBase::init() {
    states_.Regist(kRun, {.update = [this] { Run(); }});
    states_.Regist(kWait, {.update = [this] { Wait(); }});
    states_.State(kRun);
    scheduleUpdate();
    return Node::init();
}

void CScriptEventBase::update(float time) {
    dt_ = time;
    states_.Update();
}

void CScriptEventBase::wait(float seconds) {
    wait_ = seconds;
    states_.State(kWait);
}

void CScriptEventBase::Wait() {
    // wait(0.05) with frames of 0.02 leaves 0.03, 0.01 and -0.01, so the third frame resumes the
    // script; the overshoot is dropped.
    wait_ -= dt_;
    if (wait_ > 0) return;
    wait_ = 0;
    // Goes before the coroutine: the script may call wait again at once, and its kWait must be the
    // last state set.
    states_.State(kRun);
    if (lua_) lua_->StepCoroutine();
}

Layout* CScriptEventBase::LoadUI(const char* path) {
    Layout* layout = path ? CAppTool::pWidgetLayout(path, 1) : nullptr;
    if (layout) addChild(layout);
    return layout;
}

CAppXae* CScriptEventBase::playXae(const char* name, Vec2 position, float rotation, float scale) {
    CAppXae* effect = CAppXaeManager::Create(name, this, {.position = position, .scale = scale});
    effect->setRotation(rotation);
    return effect;
}

void CScriptEventBase::playXaeLabel(CAppXae* effect, const char* label, const char* stopLabel,
                                    bool removeWhenStopped) {
    if (!effect) return;
    if (removeWhenStopped) effect->StopDelegate([effect] { CAppXaeManager::Remove(effect); });
    effect->PlayLabel(label ? label : "", stopLabel ? stopLabel : "");
}

CAppParticle* CScriptEventBase::playParticle(const char* name, bool autoRelease, Vec2 position,
                                             float rotation, float scale) {
    auto* particle = CAppParticle::create(name);
    particle->AutoRelease(autoRelease);
    particle->Position(position);
    particle->Rotation(rotation);
    particle->Scale(scale);
    addChild(particle);
    if (!autoRelease) particles_.push_back(particle);
    return particle;
}

bool CScriptEventBase::stopParticle(CAppParticle* particle) {
    auto place = std::find(particles_.begin(), particles_.end(), particle);
    if (place == particles_.end()) return false;
    removeChild(particle);
    particles_.erase(place);
    return true;
}

// The particles stay children of the node, but stopParticle answers false for them from here on.
void CScriptEventBase::Terminate() {
    lua_ = nullptr;
    particles_.clear();
}
