// The body of one character, enemy or boss on the screen. It is told what to do by requests, and does it in
// its own time:
//
//     auto* chara = CCharaSpine::create(enemy, 0);
//     chara->RequestAction(eAction::Attack);
//
// An action plays its animation and calls the character's script; when it ends the character is idle again.
#pragma once

#include "engine/ui/widgets.h"
#include "game/app/base/flow/state_machine.h"
#include "game/data/master/chara/chara_param_union.h"
#include "game/ui/chara/scripted_chara.h"

class CAppXae;

class CCharaBase : public Widget, public CScriptedChara {
public:
    enum class eAction {
        None,
        Idle,
        Run,
        Win,
        Attack,
        Damage,
        Dead,
        Guard,
        GuardEnd,
        SpAttack,
        Reborn,
        Appear,
        ToggleGuard = 10000,  // a request only
        Silhouette,
    };
    enum class eShaderState { Normal, Damage, Silhouette };
    enum nAttackKind : unsigned { kByCharas = 1, kByBosses = 2 };

    CCharaBase();
    ~CCharaBase() override;
    bool init() override;
    virtual const char* GetClassName() const { return "CCharaBase"; }

    void update(float time) override { Update(time); }
    virtual void Update(float time);
    // From now on the owner calls Update, and nobody else.
    void DriveByOwner() { unscheduleUpdate(); }

    // --- Actions ---
    // Refused while guarding, unless forced. A forced one changes the animation without a fade.
    bool RequestAction(eAction action, bool force = false);
    bool RequestMoveTo(Vec2 position, float seconds, int ease, bool force);
    virtual void SetAction(eAction action) { actions_.State(action); }
    eAction GetAction() const { return actions_.State(); }
    virtual void AttackUnique() = 0;
    void Guard();
    void PurgeGuard();
    void Dead();
    void Reborn();
    // Taps on the character; answers how many counted.
    size_t AddTap(const std::vector<Vec2>& places);
    bool AttackExec(unsigned kind, Vec2 place) const { return (attackKinds_ & kind) != 0; }

    // --- Damage and energy ---
    void AddDamage(int amount, bool critical);
    void AddDamage() { Damage(); }
    void Defense();
    virtual void Damage() = 0;
    // True when the energy for a special attack is complete.
    bool AddMpEnergy(float amount);
    virtual void BattleEnbale(bool on) {}

    // --- Looks ---
    void SetShader(eShaderState state, bool force = false);
    virtual void ShadowEnable(bool on) {}
    virtual void ShadowVec(Vec3 direction) {}
    void PanelVisble(bool visible);
    Layout* GetPanel(size_t index) const { return panels_.at(index).get(); }

    // How large the body is, before any scale. The content size stays empty, so that the position is the
    // feet.
    Size BodySize() const { return hitSize; }

    // --- Places, in the world ---
    Rect HitRect() const;
    virtual Rect CriticalHitRect() const { return HitRect(); }
    void AttachController(Layout* controller);
    void DetachController();
    Layout* GetController() const { return controller_.get(); }

    const char* CharaId() const { return param_.Id(); }
    const char* CharaName() const { return param_.Name(); }
    unsigned Element() const { return param_.Element(); }
    const CCharaParamUnion& Param() const { return param_; }
    unsigned Variant() const { return variant_; }

protected:
    // No fade after a forced request.
    float Interpolation(float seconds) { return std::exchange(noMix_, false) ? 0 : seconds; }
    void ResetParame();
    virtual void DeadUnique() = 0;
    Widget* createCloneInstance() override { return nullptr; }

    CCharaParamUnion param_;
    unsigned variant_ = 0;
    CAppStateMachine<eAction> actions_;
    CAppStateMachine<eShaderState> looks_;
    unsigned attackKinds_ = kByCharas;
    int damage_ = 0;
    bool critical_ = false;
    float frameTime_ = 0;

private:
    std::array<RefPtr<Layout>, 3> panels_;
    RefPtr<Layout> controller_;
    RefPtr<CAppXae> guard_;
    float energy_ = 0, energyLimit_ = 1000;
    bool noMix_ = false;
};
