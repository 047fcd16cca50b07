// What lies on an actor for a time: it grants an ability, may act at intervals, and shows what
// "lua/buffer/NAME.lua" plays in its `begin`, `exec` and `finish`. Stun and poison are buffers too.
#pragma once

#include <map>
#include <optional>

#include "engine/scene/node.h"

class CAppLua;
class CAppXae;
struct tAbilityParam;
struct tBuffParam;

namespace nsBattle {
namespace nsCharacter {
class CTargetable;
}

namespace nsScript {

class CBuffer : public Node {
public:
    using CTargetable = nsCharacter::CTargetable;
    enum tType { kRaises, kLowers, kUnlisted };

    // Without a record it never ends by itself.
    static CBuffer* create(const tBuffParam* record);
    CBuffer();
    ~CBuffer() override;
    void initWithParam(const tBuffParam* record);
    virtual const char* GetClassName() const { return "CBuffer"; }

    // Who gave it is held; on whom it lies is not.
    void SetSource(CTargetable* source);
    void SetTarget(CTargetable* target);
    CTargetable* GetSource() const { return source_.get(); }
    CTargetable* GetTarget() const { return target_.get(); }

    std::string Name() const;
    int Type() const;
    virtual int ExecTime() const;  // milliseconds
    bool IsEnabled() const { return enabled_; }
    // Whether their abilities are of one kind.
    bool IsSame(const CBuffer& other) const;

    void Start();
    virtual void Progress(float time);
    // Takes away the effects that have ended.
    void Update();
    // Its ability stays until AbilityPurge.
    void Stop();
    virtual void AbilityExec();
    void AbilityPurge();

    // --- For the script ---
    enum tPosition { HEAD, FOOT };
    enum tSwitch { OFF, ON };
    void luaPlay(const char* name, int position, float x, float y, int loop);
    void luaStop(const char* name);
    void luaSetColor(uint8_t red, uint8_t green, uint8_t blue) { tint_ = {red, green, blue}; }

private:
    struct tEffect {
        RefPtr<CAppXae> node;
        bool loops;
    };
    void CallScript(const char* function);
    template <class Test>
    void StopEffects(Test test);

    const tBuffParam* record_ = nullptr;
    const tAbilityParam* ability_ = nullptr;
    RefPtr<CTargetable> source_;
    WeakPtr<CTargetable> target_;
    std::unique_ptr<CAppLua> script_;
    int elapsed_ = 0, tick_ = 0;  // milliseconds
    bool enabled_ = false;
    std::optional<Color3> tint_;
    std::map<std::string, tEffect> effects_;
};

// Both the giver's and the bearer's abilities change how long these last.
class CAbnormal : public CBuffer {
public:
    const char* GetClassName() const override { return "CAbnormal"; }

protected:
    int AdjustedTime(int givenPair, int takenPair) const;
};

namespace nsAbnormal {

// Keeps its bearer from thinking.
class CStun : public CAbnormal {
public:
    static CStun* create() { return makeRef<CStun>(); }
    bool init() override;
    const char* GetClassName() const override { return "CStun"; }
    int ExecTime() const override;
    void Progress(float time) override;
};

// Takes a fiftieth of its bearer's hit points when it begins, and at every interval.
class CPoison : public CAbnormal {
public:
    static CPoison* create() { return makeRef<CPoison>(); }
    bool init() override;
    const char* GetClassName() const override { return "CPoison"; }
    int ExecTime() const override;
    void AbilityExec() override;
};

}  // namespace nsAbnormal
}  // namespace nsScript
}  // namespace nsBattle
