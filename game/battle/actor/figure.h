// An actor with a picture, which gives it a size and a side to face, and with the mind that all kinds share:
// it chooses an opponent, walks until it can reach it and attacks; without one it strolls about.
#pragma once

#include "game/battle/actor/targetable.h"

namespace nsBattle::nsCharacter {

class CFigure : public CTargetable {
public:
    using CTargetable::Attach;
    void Attach(Layout* touchPanel) override;
    void Fix() override;
    void CalcCommonStatus() override;
    void setColor(Color3 color) override;

    ::Size Size() const override;
    Rect AttackRect() const override;
    float SearchRadius() const override;
    Vec2 KnockbackDirection(const nsDamage::tData& data) const override;
    unsigned Thinking() override;

    // Walks for so long, with an eye on its target.
    void PushMoveCommand(float seconds, Vec2 destination);

protected:
    // It faces left, with its feet at its position. `body` is its size before any scale.
    void SetPicture(Node* picture, ::Size body);
    void LookAt(const CTargetable* other);
    // Drops what it was doing and stands for a second.
    void Falter(CCommand::tHandler show);

    void DoMoving() override;
    void DoWandering() override;
    // Where an opponent must be for whatever it would do next.
    virtual Rect ReachRect() const { return AttackRect(); }
    virtual void AimAt(CTargetable* other) {}
    virtual void ScalePicture(float scale) = 0;
    virtual void StopRunning() = 0;
    // How long it tries to walk when it has no speed.
    virtual float StuckSeconds() const;

private:
    Vec2 PictureScale() const;

    Node* picture_ = nullptr;  // a child
    ::Size body_;
    Rect attackRect_;  // when it faces right, before any scale
};

}  // namespace nsBattle::nsCharacter
