// A particle effect that says when it is over, and can leave by itself.
#pragma once

#include <functional>
#include <string>

#include "engine/render/particles.h"
#include "game/app/base/singleton.h"

// Keeps its pace when the game runs faster or slower, if told to.
class CAppParticleSystemQuad : public ParticleSystem {
public:
    // Null when the file is missing.
    static CAppParticleSystemQuad* create(const std::string& path) {
        return makeRef<CAppParticleSystemQuad>(path);
    }
    void trueDt(bool on) { trueTime_ = on; }
    void update(float time) override;

private:
    bool trueTime_ = false;
};

class CAppParticle : public Node {
public:
    enum nFlag : unsigned { kAutoRelease = 1, kUpdating = 2, kNeverFinishes = 4 };

    // A name without a dot stands for "particl/NAME.plist". Without its file the effect is over at once.
    static CAppParticle* create(const std::string& name) { return makeRef<CAppParticle>(name); }
    bool init(const std::string& name);
    using Node::init;

    static std::string FixName(const std::string& name);
    static void SetFixNameFunc(std::function<std::string(const std::string&)> function);

    // Runs when the last particle has gone; after Stop it doesn't.
    void EndDelegate(std::function<void()> function) { end_ = std::move(function); }
    // Leaves its parent then.
    void AutoRelease(bool on) { IsFlag(kAutoRelease, on); }
    void EnableFinish(bool on) { IsFlag(kNeverFinishes, !on); }
    bool IsFinished() const { return !system_; }
    // Null once the effect is over.
    CAppParticleSystemQuad* pSubstance() const { return system_.get(); }

    // No new particles; those in the air live on.
    void Stop();
    void Reset();
    void Terminate() { system_ = nullptr; }
    void Hide();

    void Position(Vec2 position);
    // Where particles are born.
    void SourcePosition(Vec2 position);
    void Scale(float scale);
    void Rotation(float degrees);
    void trueDt(bool on);
    // Seconds for which particles are born: in all, or from now on.
    void Duration(float seconds);
    void Remain(float seconds);

    bool IsFlag(nFlag flag) const { return flags_ & flag; }
    void IsFlag(nFlag flag, bool on) { flags_ = on ? flags_ | flag : flags_ & ~flag; }
    void ScheduleUpdate(bool on);
    void update(float time) override;

private:
    RefPtr<CAppParticleSystemQuad> system_;
    std::function<void()> end_;
    unsigned flags_ = 0;
};

namespace CAppParticleManager {

CAppParticle* Create(const std::string& name, Node* parent, int zOrder);

}
