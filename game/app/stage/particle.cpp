/*
 * Wraps a particle system in a node that watches for its end. While scheduled, update looks each
 * frame whether the system has finished, then runs the end callback and lets the system go. The
 * setters pass their values on to the system and do nothing once it is gone.
 */
#include "game/app/stage/particle.h"

#include "game/app/stage/screen.h"

namespace {

std::function<std::string(const std::string&)> fixName;

}

void CAppParticleSystemQuad::update(float time) {
    ParticleSystem::update(trueTime_ ? CAppTool::dtTrue() : time);
}

std::string CAppParticle::FixName(const std::string& name) { return fixName ? fixName(name) : name; }

void CAppParticle::SetFixNameFunc(std::function<std::string(const std::string&)> function) {
    fixName = std::move(function);
}

bool CAppParticle::init(const std::string& name) {
    setName(name);
    // A name with a dot is used as a path unchanged; others go through FixName.
    system_ = CAppParticleSystemQuad::create(name.find('.') == std::string::npos ? FixName(name) : name);
    if (system_) addChild(system_.get());
    ScheduleUpdate(true);
    return true;
}

void CAppParticle::ScheduleUpdate(bool on) {
    // The flag mirrors the scheduling, so repeated calls don't schedule or unschedule twice.
    if (on == IsFlag(kUpdating)) return;
    IsFlag(kUpdating, on);
    on ? scheduleUpdate() : unscheduleUpdate();
}

void CAppParticle::update(float) {
    if (!system_ || !system_->isFinished() || IsFlag(kNeverFinishes)) return;
    // Called through a copy, since the callback may set another one by EndDelegate. The system is
    // still there while it runs.
    if (auto end = end_) end();
    ScheduleUpdate(false);
    Terminate();
    // Comes last, because the parent may hold the last reference to this node.
    if (IsFlag(kAutoRelease)) removeFromParent();
}

void CAppParticle::Stop() {
    if (system_) system_->stop();
    // Without updates the end goes unnoticed: no callback and no automatic leaving until Reset.
    ScheduleUpdate(false);
}

void CAppParticle::Reset() {
    if (system_) system_->restart();
    ScheduleUpdate(true);
}

void CAppParticle::Hide() {
    if (system_) system_->setVisible(false);
}

void CAppParticle::Position(Vec2 position) {
    if (system_) system_->setPosition(position);
}

void CAppParticle::SourcePosition(Vec2 position) {
    // Divided by the scale in force now, so a later Scale doesn't correct it: 100 at scale 2 is
    // passed on as 50. A scale of 0 can't be divided by and leaves the source alone.
    if (system_ && system_->getScale() != 0) system_->setSourcePosition(position / system_->getScale());
}

void CAppParticle::Scale(float scale) {
    if (system_) system_->setScale(scale);
}

void CAppParticle::Rotation(float degrees) {
    if (system_) system_->setRotation(degrees);
}

void CAppParticle::trueDt(bool on) {
    if (system_) system_->trueDt(on);
}

void CAppParticle::Duration(float seconds) {
    if (system_) system_->setDuration(seconds);
}

void CAppParticle::Remain(float seconds) {
    // The duration counts from the start: after 3 seconds, 2 more make it 5.
    if (system_) system_->setDuration(system_->getElapsed() + seconds);
}

CAppParticle* CAppParticleManager::Create(const std::string& name, Node* parent, int zOrder) {
    CAppParticle* particle = CAppParticle::create(name);
    if (parent) parent->addChild(particle, zOrder);
    return particle;
}
