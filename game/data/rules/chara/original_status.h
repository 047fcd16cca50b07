// The numbers with which the game shows a character and lets it fight. Each comes in layers: the original
// value from master data and level, what DNA and awakening add, and the final one.
//
//     CCharaOriginalStatus status(*userChara);
//     status.CalcDNAParamForMenu();  // the battle adds the boosts itself
//     status.HitPoint_Final();
#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/data/master/chara/chara_param_union.h"
#include "game/data/rules/chara/personality.h"

struct tRaidBossData;
struct tRivalCharaData;
struct tUserCharaOne;

class CCharaOriginalStatus {
public:
    enum eBoost {
        kHitPoint,
        kAttackPoint,
        kAttackCount,
        kMoveSpeed,
        kPersonality0,
        kPersonality1,
        kPersonality2,
        kPersonality3,
        kBoosts
    };

    CCharaOriginalStatus() { Reset(); }
    // From any of the sources of SetData.
    template <class... Source>
    explicit CCharaOriginalStatus(const Source&... source) {
        SetData(source...);
    }
    CCharaOriginalStatus(const CCharaOriginalStatus&) = default;

    void Reset();
    void SetData(const tUserCharaOne& chara);
    // At the highest level of its rarity.
    void SetData(const tCharaParam* chara);
    void SetData(const tEnemyParam* enemy);
    // With the hit points and the strength that the server gave the boss.
    void SetData(const tEnemyParam* enemy, const tRaidBossData& boss);
    void SetData(const tRivalCharaData& chara);

    const CCharaParamUnion& Param() const { return param_; }
    const std::vector<const tDNAParam*>& DNAList() const { return dna_; }  // null for an empty slot
    unsigned Level() const { return level_; }
    unsigned AddedLevel() const { return addedLevel_; }
    unsigned LevelLimit() const { return levelLimit_; }
    unsigned Luck() const { return luck_; }
    unsigned Awake() const { return awake_; }
    CCharaPersonality& Personality() { return personality_; }
    const CCharaPersonality& Personality() const { return personality_; }

    int HitPoint_Original() const { return original_[kHitPoint]; }
    int AttackPoint_Original() const { return original_[kAttackPoint]; }
    int AttackCount_Original() const { return original_[kAttackCount]; }
    float MoveSpeed_Original() const { return original_[kMoveSpeed]; }
    int HitPoint_Boost() const { return boosts_[kHitPoint].direct; }
    int AttackPoint_Boost() const { return boosts_[kAttackPoint].direct; }
    int AttackCount_Boost() const { return boosts_[kAttackCount].direct; }
    float MoveSpeed_Boost() const { return boosts_[kMoveSpeed].direct; }
    int HitPoint_Awake() const { return ByAwakening(kHitPoint); }
    int AttackPoint_Awake() const { return ByAwakening(kAttackPoint); }
    int AttackCount_Awake() const { return 0; }
    float MoveSpeed_Awake() const { return 0; }
    int HitPoint_Final() const { return Final(kHitPoint, HitPoint_Awake()); }
    int AttackPoint_Final() const { return Final(kAttackPoint, AttackPoint_Awake()); }
    int AttackCount_Final() const { return Final(kAttackCount, 0); }
    float MoveSpeed_Final() const { return Final(kMoveSpeed, 0); }
    int Strength_Final() const { return AttackPoint_Final() * AttackCount_Final(); }
    int Size_Final() const;

    bool IsRangeAttack() const { return param_.IsRangeAttack(); }
    const char* GetAttackRangeIconPath() const { return IsRangeAttack() ? "icn_rng.png" : "icn_aln.png"; }
    // The rarity now and at the end of its evolution; whether it can still rise.
    bool CalcEvolveStage(unsigned* now, unsigned* last) const;

    // Food that the character can still eat, and has eaten.
    unsigned Level_BoostFoodEatNum() const;
    unsigned PersonalityFoodEatNum() const;
    bool IsPersonalityFoodMax() const { return PersonalityFoodEatNum() == 0; }
    unsigned TotalEatingCount() const { return personality_.FoodAll() + addedLevel_; }

    // Boosts: amounts that are added, and shares of the sum in 1/10000 that start at 10000. A slot that
    // doesn't exist is ignored.
    void SetBoostData_Direct(unsigned slot, int amount);
    void AddBoostData_Direct(unsigned slot, int amount);
    void SubBoostData_Direct(unsigned slot, int amount) { AddBoostData_Direct(slot, -amount); }
    void SetBoostData_Rate(unsigned slot, int rate);
    void AddBoostData_Rate(unsigned slot, int rate);
    void SubBoostData_Rate(unsigned slot, int rate) { AddBoostData_Rate(slot, -rate); }

    // Sets the boosts to what the DNA gives at all times.
    void CalcDNAParamForMenu();

private:
    struct tBoost {
        int direct = 0;
        int rate = 10000;
    };

    // What an owned character and a rival's have in common.
    template <class Chara>
    void SetChara(const Chara& chara);
    void SetRarity(const CCharaParamUnion& param);
    void SetDNA(const std::vector<std::string>& ids);
    void StoreParameters();
    int ByAwakening(eBoost value) const { return int64_t(original_[value]) * awakeRate_ / 10000; }
    int Final(eBoost value, int awake) const;

    CCharaParamUnion param_;
    std::array<int, 4> original_{};
    const tRareParam* rarity_ = nullptr;
    std::vector<const tDNAParam*> dna_;
    unsigned level_ = 0;
    unsigned addedLevel_ = 0;  // by food, which can be eaten up to a limit
    unsigned addedLevelLimit_ = 0;
    unsigned levelLimit_ = 0;
    unsigned luck_ = 0;
    unsigned awake_ = 0;
    int awakeRate_ = 0;
    CCharaPersonality personality_;
    std::array<tBoost, kBoosts> boosts_;
};
