// The aliens of players: one's own, a friend's who helps, and a rival's. They see the whole field, always go
// for the best opponent, and choose anew when they are hit.
#pragma once

#include "game/battle/actor/alien.h"

struct tFriendData;

namespace nsBattle::nsCharacter {

class CPlayer : public CAlien {
public:
    static CPlayer* create(const tUserCharaOne* chara);
    const char* GetClassName() const override { return "CPlayer"; }
    eType Type() const override { return kPlayer; }
    void Load(const tUserCharaOne* chara);

    using CAlien::Attach;
    void Attach(nsUI::CHitPoint* gauge) override;
    void Damage(const nsDamage::tData& data) override;
    std::pair<int, int> TargetReselectionRate() const override { return {100, 0}; }
    bool CheckInSearchRange(const CTargetable*) const override { return true; }
    Color3 DamageColor(const tEventData::tDefend&) const override { return Color3::kRed; }

protected:
    void LoadModel(bool poses);
};

class CHelper : public CPlayer {
public:
    static CHelper* create(const tFriendData& helper);
    const char* GetClassName() const override { return "CHelper"; }
    eType Type() const override { return kHelper; }

    using CPlayer::Attach;
    void Attach(nsUI::CHitPoint* gauge) override;
};

// Its gauge and its numbers are those of an enemy.
class CRival : public CPlayer {
public:
    static CRival* create(const tRivalCharaData& chara);
    const char* GetClassName() const override { return "CRival"; }
    eType Type() const override { return kRival; }
    void Load(const tRivalCharaData& chara);

    using CPlayer::Attach;
    void Attach(nsUI::CHitPoint* gauge) override { CTargetable::Attach(gauge); }
    Color3 DamageColor(const tEventData::tDefend& defend) const override {
        return CTargetable::DamageColor(defend);
    }
};

}  // namespace nsBattle::nsCharacter
