// A small enemy. It has no skeleton and no special attack: it is an effect animation of thirty frames a
// second, whose labels "start1" to "end5" mark its poses.
#pragma once

#include "game/battle/actor/figure.h"

class CAppXae;

namespace nsBattle::nsCharacter {

class CZako : public CFigure {
public:
    enum class tAction { Idle, Damage, Dead, Attack, Run };

    static CZako* create(const tEnemyParam* enemy);
    ~CZako() override;
    const char* GetClassName() const override { return "CZako"; }
    eType Type() const override { return kZako; }
    void Load(const tEnemyParam* enemy);
    // Null when its file is missing.
    CAppXae* Animation() const { return animation_; }

    void RequestAction(tAction action, bool loop, std::function<void()> stopped = nullptr);
    void TurnLeft() override;
    void TurnRight() override;
    bool IsTurnLeft() const override;
    bool IsTurnRight() const override;
    void Idle(bool force) override;
    void Run() override { RequestAction(tAction::Run, true); }
    void ToSilhouette() override;
    void ToNaturalColor() override;

    // Its attacks charge it all the same.
    bool IsEnabledSpecialAttack() const override { return false; }
    void Damage(const nsDamage::tData& data) override;
    void Kill() override;

protected:
    void DoIdling() override;
    void DoAttacking() override;
    void ScalePicture(float scale) override;
    void StopRunning() override { RequestAction(tAction::Idle, true); }

private:
    void PlayOnceAndIdle(tAction action);

    CAppXae* animation_ = nullptr;  // a child
    float hitTiming_ = 0;
    unsigned silhouette_ = 0;  // its handle among those who set their shaders again
};

}  // namespace nsBattle::nsCharacter
