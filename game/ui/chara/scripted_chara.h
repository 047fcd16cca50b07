// What a character's own scripts tell about it and have it do. Its model is one:
//
//     class CCharaSpine : public CCharaBase, public CScriptedChara { ... };
//
// Of the two scripts of a resource, "lua/chara/pubu01_init.lua" runs once and says how the character is
// built; "lua/chara/pubu01_run.lua" stays and joins in when it acts. chara_module.cpp lists what they can
// call.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"

class CAppLua;
struct lua_State;

int tolua_vexaChara_open(lua_State* lua);

class CScriptedChara {
public:
    CScriptedChara();
    virtual ~CScriptedChara();

    void LoadLua(const std::string& resource);
    // Calls a function of the run script, as in "act_idle". It may be missing.
    void Act(const char* function);

    // Runs the function in an update so many seconds after the last clearing, which every action does when it
    // begins.
    void AddDelayFunc(float seconds, std::function<void()> function);
    void ClearDelayScript();
    void UpdateDelayScript(float time);

    // --- What the scripts have told ---
    Size hitSize;
    Vec2 cutInOffset;
    Rect attackRect;
    float attackHitTiming = 0, attackDuration = 0, spAttackDuration = 0;  // seconds

    // --- What they have done ---
    // Where an effect sits on its bone: drawn between the two ends each time it is placed.
    struct tRange {
        float from = 0, to = 0;
    };
    struct tBonePlace {
        tRange x, y, rotation, scale{1, 1};
    };
    struct tEffectFlags {
        bool layer = false;   // on the layer of effects in place of the model
        bool behind = false;  // the model hides it
        bool follow = false;  // the bone takes it along
        bool loop = false;
    };
    // The factor of the scripts; the node's own scale becomes 1.
    virtual void SetScriptScale(float scale) = 0;
    virtual float GetNodeScale() const = 0;
    virtual void AttackAnimeNum(unsigned count) = 0;
    virtual void SetDeadOpacity(uint8_t opacity, float seconds) = 0;
    // An effect animation that plays whenever the skeleton tells the event.
    virtual void AddSpineEffect(const char* event, const char* bone, const char* file,
                                const tBonePlace& place, tEffectFlags flags) = 0;
    virtual void SpineAbnormalEffect(const char* bone, const tBonePlace& place, bool follow) = 0;
    virtual void AddSpineParticle(const char* key, const char* bone, const char* file,
                                  const tBonePlace& place, tEffectFlags flags) = 0;
    virtual void PlaySpineParticle(const char* key, bool autoRelease) = 0;
    virtual void StopSpineParticle(const char* key) = 0;

private:
    struct tDelayScriptCommand {
        float time;
        std::function<void()> function;
    };
    std::unique_ptr<CAppLua> lua_;
    std::vector<tDelayScriptCommand> delayed_;
    float elapsed_ = 0;  // since the last clearing
};
