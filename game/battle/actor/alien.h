// Actors on a skeleton, who may have a special attack: hostile aliens and bosses here, those of players in
// player.h. Without a record they stay without a picture.
#pragma once

#include "game/battle/actor/figure.h"

class CCharaSpine;

namespace nsBattle::nsCharacter {

class CAlien : public CFigure {
public:
    static CAlien* create(const tEnemyParam* enemy);
    bool init() override;
    const char* GetClassName() const override { return "CAlien"; }
    eType Type() const override { return kAlien; }
    void Load(const tEnemyParam* enemy);
    CCharaSpine* Model() const { return model_; }

    using CFigure::Attach;
    void Attach(nsScript::CSpecialAttack* attack) override;
    void Attach(const std::weak_ptr<nsAttachment::CSlayer>& slayer) override;
    void Fix() override;
    void update(float time) override;

    void TurnLeft() override;
    void TurnRight() override;
    bool IsTurnLeft() const override;
    bool IsTurnRight() const override;
    void Idle(bool force) override;
    void Run() override;
    void Joy() override;
    void Appearance() override;
    // Until its next pose.
    void ToSilhouette() override;
    void GraphicsLevel(unsigned bits) override;
    bool IsHighlight() const override;

    bool Attack() override;
    bool SpecialAttack() override;
    bool IsEnabledSpecialAttack() const override;
    bool IsTriggeringSpecialAttack() const override;
    // Whether its special attack strikes around itself.
    bool IsSpecialAttackRangeBasis() const;
    Rect SpecialAttackRect() const override;
    void Damage(const nsDamage::tData& data) override;
    void Kill() override;
    void Revive() override;

protected:
    // `poses` is false for one that stands as it was built until it is told otherwise.
    void SetModel(CCharaSpine* model, bool poses = true);
    void DropReachedTriggers();

    void DoIdling() override;
    void DoAttacking() override;
    void DoSpecialAttacking() override;
    Rect ReachRect() const override;
    void AimAt(CTargetable* other) override;
    void ScalePicture(float scale) override;
    void StopRunning() override;
    float StuckSeconds() const override;

private:
    bool IsReached(int trigger) const;

    CCharaSpine* model_ = nullptr;  // both are children
    nsScript::CSpecialAttack* special_ = nullptr;
    std::vector<int> triggers_;  // percents of its hit points, at each of which it has one special attack
    bool owesImpactSound_ = false;
};

class CBoss : public CAlien {
public:
    static CBoss* create(const tEnemyParam* enemy);
    const char* GetClassName() const override { return "CBoss"; }
    eType Type() const override { return kBoss; }
};

// Begins with the hit points that others have left it. The scene places its gauge.
class CRaidBoss : public CBoss {
public:
    static CRaidBoss* create(const tEnemyParam* enemy, const tRaidBossData& boss);
    CRaidBoss();
    ~CRaidBoss() override;
    const char* GetClassName() const override { return "CRaidBoss"; }
    eType Type() const override { return kRaidBoss; }
    void initWithParam(const tEnemyParam* enemy, const tRaidBossData& boss);

    using CBoss::Attach;
    void Attach(nsUI::CHitPoint* gauge) override { Watch(gauge); }
    void Fix() override;

private:
    std::unique_ptr<tEnemyParam> record_;
    int raidHitPoint_ = 0;
};

}  // namespace nsBattle::nsCharacter
