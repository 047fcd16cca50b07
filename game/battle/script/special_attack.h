// A special attack: the show of "lua/chara_sp/NAME.lua" and what its record does to its subjects.
//
// The script's `begin` is the cut-in, during which the battle stands still; its `exec` is the attack, whose
// hits it times with `luaTrigger`. Hits that are left over fall when it returns. After an error in the script
// the attack stays where it is until `Stop`.
#pragma once

#include "engine/ui/widget.h"
#include "game/app/base/flow/state_machine.h"
#include "game/battle/actor/actor_list.h"
#include "game/battle/rules/damage.h"
#include "game/battle/script/paced_script.h"
#include "game/data/master/chara/ability_param.h"

class CAppParticle;
class CAppXae;

namespace nsBattle::nsScript {

class CSpecialAttack : public Widget {
public:
    using CTargetable = nsCharacter::CTargetable;
    using tActors = nsCharacter::tActors;
    enum tRoots { kOwnMove, kAbility };  // what an ability has started is not raised by abilities

    // Null without a record, or when that names no script.
    static CSpecialAttack* create(const tSpAttackParam* record);
    CSpecialAttack();
    ~CSpecialAttack() override;
    bool init() override;
    bool initWithParam(const tSpAttackParam* record);
    const char* GetClassName() const { return "CSpecialAttack"; }

    // Where the effects of all attacks lie, unless they hang on an actor.
    static void ForegroundLayer(Node* layer) { mpForegroundLayer = layer; }
    static void BackgroundLayer(Node* layer) { mpBackgroundLayer = layer; }
    static Node* ForegroundLayer() { return mpForegroundLayer.get(); }
    static Node* BackgroundLayer() { return mpBackgroundLayer.get(); }

    void SetOwner(CTargetable* owner);
    void SetTarget(CTargetable* target);
    void SetRoots(tRoots roots) { roots_ = roots; }
    void SetTargetListGetter(std::function<tActors()> getter) { targets_ = std::move(getter); }
    void SetFriendListGetter(std::function<tActors()> getter) { friends_ = std::move(getter); }
    void SetBeganListener(Callback<void()> listener) { began_ = std::move(listener); }
    void SetEndedListener(Callback<void()> listener) { ended_ = std::move(listener); }
    // The screen is to move like that layer of that effect.
    using tShakeListener = Callback<void(const std::string& effect, const std::string& layer)>;
    void SetShakeListener(tShakeListener listener) { shake_ = std::move(listener); }
    // Starts the owner's motion and answers its seconds.
    void SetMotionListener(Callback<float()> listener) { motion_ = std::move(listener); }
    void EffectEnable(bool enabled) { showsEffects_ = enabled; }
    bool EffectEnable() const { return showsEffects_; }

    void Start();
    void Progress(float time);
    void Stop();
    bool IsBeginning() const { return states_.State() == tState::Begin; }
    bool IsFinished() const { return states_.State() == tState::Idle && !(motionLeft_ > 0); }
    // Its script has failed. Who drives the attack stops it then, or the battle would wait for it for good.
    bool IsStuck() const { return script_.IsStuck(); }

    // How far it reaches, and whether from this actor; 0 when it doesn't go by distance.
    float Radius() const;
    bool IsRangeBasis(const CTargetable* actor) const;

    // --- For the script ---
    enum tKind { XAE, PARTICLE };
    enum tTarget { OWNER, FULL, UNIT, UNIT_INS, MULTI, MULTI_INS };  // INS: as a child of its actor
    enum tLayer { NEAR, FAR };
    enum tSwitch { OFF, ON };
    enum tScaleMode { SCALE_OWNER, SCALE_NONE, SCALE_TARGET };
    struct tPlayInfo {
        const char* name;
        Vec2 offset;
        float rotation;
        Vec2 scale;
        int target, layer, flip, tracking, scaleMode;
    };
    void luaWait(float seconds) { script_.Wait(seconds); }
    void luaPlay(int kind, const tPlayInfo& info);
    void luaPlaySE(const char* name);
    void luaTrigger();
    void luaSpaceship(float seconds, int withFrame);
    void luaShake(const char* effect, const char* layer);
    void luaMotion();

protected:
    Widget* createCloneInstance() override { return nullptr; }

private:
    enum class tState { Idle, Begin, Exec, End };

    CTargetable* Basis() const;
    CTargetable* RangeBasis() const;
    tActors SubjectCharacters() const;
    // Forgets those whom it would not choose any more, and answers the others.
    tActors NarrowSubjects();
    int Amount() const;
    unsigned Flags() const;
    void TriggerDamage(const tActors& subjects);
    void TriggerRecovery(const tActors& subjects);
    void AddBuffers(const tActors& subjects);
    void Emit(int kind, const tPlayInfo& info, Node* place);

    static inline WeakPtr<Node> mpForegroundLayer, mpBackgroundLayer;

    tSpAttackParam record_{};
    CPacedScript script_;
    CAppStateMachine<tState> states_;
    WeakPtr<CTargetable> owner_, target_;
    std::vector<WeakPtr<CTargetable>> subjects_;
    std::function<tActors()> targets_, friends_;
    Callback<void()> began_, ended_;
    tShakeListener shake_;
    Callback<float()> motion_;
    std::vector<RefPtr<CAppXae>> effects_;
    std::vector<RefPtr<CAppParticle>> particles_;
    float motionLeft_ = 0;
    int triggersLeft_ = 0;
    tRoots roots_ = kOwnMove;
    bool showsEffects_ = true;
};

}  // namespace nsBattle::nsScript
