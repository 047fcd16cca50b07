// A scene piece that a script leads through: it shows layouts, effects and particles over the game, and
// waits. CScriptEventManager says when it is on.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/node.h"
#include "game/app/base/flow/state_machine.h"

class CAppLua;
class CAppParticle;
class CAppXae;
class Layout;

class CScriptEventBase : public Node {
public:
    CScriptEventBase();
    ~CScriptEventBase() override;
    bool init() override;
    virtual const char* GetClassName() const { return "CScriptEventBase"; }

    // --- For the manager ---
    virtual void Start() = 0;  // it is on the screen now
    virtual void Pause() {}
    virtual void End() = 0;  // everything is to end
    virtual bool IsEnd() const = 0;
    virtual void Break() {}  // somebody has called it off
    unsigned GetHandle() const { return handle_; }
    void SetHandle(unsigned handle) { handle_ = handle; }

    // --- For the event ---
    // Centred; null when it is missing.
    virtual Layout* LoadUI(const char* path);
    virtual CAppXae* playXae(const char* name, Vec2 position, float rotation, float scale);
    // From one label to the other, where it may leave.
    void playXaeLabel(CAppXae* effect, const char* label, const char* stopLabel, bool removeWhenStopped);
    // One that doesn't leave by itself stays until stopParticle.
    virtual CAppParticle* playParticle(const char* name, bool autoRelease, Vec2 position, float rotation,
                                       float scale);
    virtual bool stopParticle(CAppParticle* particle);
    virtual void eventAction(int action, float value) {}

    // The script calls this and pauses; it goes on when the time has passed.
    void wait(float seconds);
    void Terminate();
    void update(float time) override;

protected:
    // On every frame, but not while the script waits.
    virtual void Run() = 0;

    std::unique_ptr<CAppLua> lua_;
    float dt_ = 0;

private:
    enum eBaseState { kRun, kWait };
    void Wait();

    CAppStateMachine<eBaseState> states_;
    std::vector<RefPtr<CAppParticle>> particles_;
    float wait_ = 0;
    unsigned handle_ = 0;
};
