// One view of a character or an enemy, for code that doesn't care which of them it has. It owns nothing.
#pragma once

#include "game/data/master/chara/chara_param.h"

class CCharaParamUnion {
public:
    enum eType { kNone, kChara, kEnemy };

    CCharaParamUnion() = default;
    CCharaParamUnion(const tCharaParam* chara);
    CCharaParamUnion(const tEnemyParam* enemy);
    virtual ~CCharaParamUnion() = default;
    CCharaParamUnion(const CCharaParamUnion&) = default;
    CCharaParamUnion& operator=(const CCharaParamUnion&) = default;
    CCharaParamUnion(CCharaParamUnion&& other) noexcept;
    CCharaParamUnion& operator=(CCharaParamUnion&& other) noexcept;
    virtual const char* GetClassName() const { return "CCharaParamUnion"; }

    // Null empties the view; an unknown id leaves it as it is.
    void SetParam(const char* id);
    // Another kind drops the record.
    void Reset(eType type);
    void Terminate() { Reset(kNone); }
    eType Type() const { return type_; }

    const tCharaParam* CharaParam() const;
    const tEnemyParam* EnemyParam() const;
    const tCharaBaseParam* FindBaseParam() const;
    const tSpAttackParam* FindSpAttackParam() const;
    const tRareParam* FindRareParam() const;         // null for enemies
    const tDNAParam* FindDNA(unsigned index) const;  // null for enemies
    int DNANum() const;                              // 0 for enemies
    CCharaParamUnion Evolution() const;              // empty for enemies

    const char* Id() const;
    const char* Name() const;
    const char* BaseChara() const;
    std::string Resource() const;
    unsigned Element() const;
    int Level() const;  // 0 for characters, whose level is the player's matter
    unsigned Rare() const;
    int Assign() const;
    unsigned Production() const;
    int Size() const;
    float Scale() const;
    int Costume() const;
    int Weight() const;
    int CharacterType() const;  // 0 an ordinary enemy, 1 to 3 the greater ones; 1 for characters

    int HitPoint() const;
    int HitPoint(unsigned level) const;
    int AttackPoint() const;
    int AttackPoint(unsigned level) const;
    int AttackCount() const;
    float AtkWait() const;
    float Critical() const;
    bool IsRangeAttack() const;
    int AttackType() const;
    int AttackRange() const;
    Rect AttackRangeAdjustment() const;
    int MoveSpeedLevel() const;
    float MoveSpeed() const;
    int SearchRangeLevel() const;
    float SearchRange() const;
    int Personality(unsigned kind) const;
    float PersonalityAdjustment(unsigned kind) const;
    const char* SpAttack() const;
    float SpAtkPointNeeded() const;
    float SpAtkPointCharge() const;
    int AbnormalAttackPoint(unsigned kind) const;
    float AbnormalAttackRate(unsigned kind) const;
    int AbnormalRegistPoint(unsigned kind) const;

    // Neither kind of record has these.
    int MpRecovery() const { return 0; }
    int AtkRadius() const { return 0; }
    int SpAtk() const { return 0; }
    int SpWait() const { return 0; }

private:
    template <class Answer, class Get>
    Answer Ask(Answer otherwise, Get get) const;

    eType type_ = kNone;
    const void* record_ = nullptr;
};
