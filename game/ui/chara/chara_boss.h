// A boss: its skeleton lists other animations, and an aim wanders over its weak points.
#pragma once

#include "game/ui/chara/chara_spine.h"

// Replaces the action table, looks and skeleton callbacks of the ordinary character through
// virtual methods that init and loading call. BattleEnbale starts or stops the aim, which advances
// in Update and needs an attached controller to show anywhere.
class CCharaBoss : public CCharaSpine {
public:
    // The order matters: GetActions casts these to the animation numbers that the skeleton is told
    // to play.
    enum class eBossAnime { Idle, Damage, Dead, Attack, SpAttack, Run, Appear, Beaten };
    enum class eWeakState { Off, Waiting, Aiming };

    bool init() override;
    const char* GetClassName() const override { return "CCharaBoss"; }
    void Update(float time) override;
    void BattleEnbale(bool on) override { SetWeakState(on ? eWeakState::Waiting : eWeakState::Off); }
    Rect CriticalHitRect() const override;
    void SetWeakState(eWeakState state) { weak_.State(state); }

protected:
    std::vector<ActionRow> GetActions() const override;
    bool FadesInDeath() const override { return false; }
    void InitializeShader() override;
    void AnalyzeModel() override;
    void CallbackSpineComplete(int track, int loops) override;
    void CallbackSpineEvent(int track, spEvent* event) override;

private:
    void InitializeWeakState();
    void TrackingWeakAim();

    CAppStateMachine<eWeakState> weak_;
    std::vector<Bone*> bones_;  // the weak points first
    size_t aim_ = 0;
    float wait_ = 0;
};
