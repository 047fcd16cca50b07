// What a character is: the character itself (one record for each stage of its evolution), the creature behind
// it, its rarity and how it grows.
#pragma once

#include "engine/base/math.h"
#include "game/data/master/master_record.h"

struct tItemParam;

enum eElement { kElementNone, kElementBeast, kElementInsect, kElementMachine, kElementMystery };

struct tCharaParam : tMasterRecord<tCharaParam> {
    const char* id;  // "cha0001"
    uint8_t enable;
    RecordText sourceChara;  // the creature (tCharaBaseParam)
    int libNo;               // number in the collection book; negative: not in it
    RecordText name;
    int costume;
    unsigned rare;        // from 0
    unsigned production;  // gold, in hundredths
    int size;
    float scale;
    RecordText growth;  // tGrowthParam
    int assign;
    RecordText evoId;  // what it evolves into; null for the last stage
    int weight;
    unsigned spType;  // 1 sell-only, 2 awake-wild
    RecordText expTableId;
    unsigned growthType;
    int hp;           // at a curve value of 10000
    int attackPoint;  // likewise
    int attackCount;
    float atkWait;
    float critical;
    int attackType;      // 1 ranged, else melee
    int attackRange[5];  // the range, then x, y, width and height of the area
    int moveSpeed;       // level in the speed curve
    int bodyWeight;
    RecordText spAtkId;  // tSpAttackParam
    int spAtkPoint;
    float spChargePoint;
    RecordText dna[5];  // the list ends at the first null
    int personality[4];
    RecordText flavor;
    RecordText cliche;
    RecordText maxAwakeEvoId;

    using tMasterRecord::Find;
    static const tCharaParam* Find(unsigned number);
    static bool IsValid(const char* id);
    static unsigned IdToNo(const char* id);
    static std::string NoToId(unsigned number);

    std::string GetName() const { return name; }
    const char* GetUnit() const;
    bool IsIncludedInLibrary() const { return libNo >= 0; }
    bool IsSellOnly() const { return spType == 1; }
    bool IsAwakeWild() const { return spType == 2; }

    unsigned Production() const { return production; }
    static unsigned Production(const char* id);
    float CalcGoldRate() const { return production / 100.0f; }
    static float CalcGoldRate(const char* id);
    std::string CalcGoldRateString() const;
    static std::string CalcGoldRateString(const char* id);

    int AttackType() const { return attackType; }
    int AttackRange() const { return attackRange[0]; }
    Rect AttackRangeAdjustment() const;
    // Only enemies have values of their own here.
    int AbnormalAttackPoint(int kind) const { return 1; }
    int AbnormalAttackRate(int kind) const { return kind == 0 ? 5 : 0; }
    int AbnormalRegistPoint(int kind) const { return 0; }

    int HaveDNANum() const;

    // Records that belong to this one; null without.
    const tCharaBaseParam* FindBaseParam() const;
    const tRareParam* FindRareParam() const;
    const tGrowthParam* FindGrowthParam() const;
    const tDNAParam* FindDnaParam(unsigned index = 0) const;
    const tSpAttackParam* FindSpAttackParam() const;
    const tCharaParam* FindEvolution() const;
    const tCharaParam* FindLastEvolveCharaParam() const;
    static const tCharaParam* FindLastEvolveCharaParam(const char* id);
    const tItemParam* FindAwakeItemParam() const;

    unsigned GetNextExp(unsigned level) const;
    int GetHp(unsigned level) const;
    int GetAtk(unsigned level) const;

    // Pictures; a stand-in for one that is missing.
    std::string GetIconPath() const;
    std::string GetDexIconPath() const;
    static std::string GetIconPath(const char* id);
    static std::string GetIconPath(unsigned number);
    static std::string GetDexIconPath(const char* id);
    std::string GetRareImagePath() const;
    static const char* GetErrorIconPath();
    std::string GetAwakeItemPath(bool icon) const;
    static std::string GetAwakeItemPath(const char* id);
    static std::string GetAwakeItemPath(unsigned number);
    // The name of its skeleton and scripts.
    std::string Resource() const;

    static bool IsEnableData(const tCharaParam* record, Time now) { return record && record->enable != 0; }
};

// The creature behind several characters.
struct tCharaBaseParam : tMasterRecord<tCharaBaseParam> {
    const char* id;
    unsigned version;
    uint8_t enable;
    RecordText resource;  // begins the name of every picture
    unsigned element;
    unsigned lineage;

    using tMasterRecord::Find;
    static const tCharaBaseParam* Find(unsigned number);

    std::string GetIconPath(unsigned rare, int costume) const;
    std::string GetDexIconPath(unsigned rare, int costume) const;
    std::string GetCutInPath() const;
    static std::string GetIconPath(unsigned number, unsigned rare, int costume);
    static std::string GetIconPath(const char* id, unsigned rare, int costume);
    static std::string GetDexIconPath(const char* id, unsigned rare, int costume);
    static std::string GetCutInPath(const char* id);
};

struct tRareParam : tMasterRecord<tRareParam> {
    const char* id;
    unsigned numeric;  // the rarity that this record describes
    unsigned ver;
    uint8_t enable;
    unsigned star;
    unsigned levelLimit;
    unsigned dnaFrameCnt;
    float feeCorrect;         // factor of the breeding fee
    unsigned sellPrice;       // for each level
    unsigned sellAlienPrice;  // of sell-only characters
    RecordText beastAwakeItem;
    RecordText insectAwakeItem;
    RecordText machineAwakeItem;
    RecordText mysteryAwakeItem;
    unsigned luckMax;
    RecordText awakeCorrectionRateId;

    using tMasterRecord::Find;
    static const tRareParam* Find(unsigned rare);
    static std::string GetImagePath(unsigned rare);

    static bool IsEnableData(const tRareParam* record, Time now) { return record->enable != 0; }
};

struct tGrowthParam : tMasterRecord<tGrowthParam> {
    const char* id;
    int ver;
    int8_t enable;
    int rareLower;
    int rareUpper;
    int fee;               // of breeding
    RecordText feedingId;  // with "_" and the element it is the id of a tFeedingParam
    int itemCntBySell;
    RecordText beastAwakeItem;
    RecordText insectAwakeItem;
    RecordText machineAwakeItem;
    RecordText mysteryAwakeItem;
};

namespace nsCharaParam {

// The curve by which the character's hit points and attack grow. The text is good until the next call.
const char* gStatusGrowthCurveId(const tCharaParam* chara);
const tCharaParam* ReCursiveFindLastEvolveChara(const char* id);

}  // namespace nsCharaParam
