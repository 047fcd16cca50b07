// Enemies, the waves in which they come and the places where they stand.
#pragma once

#include "engine/base/math.h"
#include "game/data/master/master_record.h"

struct tEnemyParam : tMasterRecord<tEnemyParam> {
    const char* id;  // "ene..."
    uint8_t enable;
    RecordText sourceChara;   // the creature (tCharaBaseParam)
    RecordText libraryChara;  // the character in the collection book
    RecordText name;
    int costume;
    int type;  // 3, 4 and 5 are the greater ones
    int level;
    float scale;
    int hp;
    int attackPoint;
    int abnormalAttackPoint[2];
    int attackCount;
    float atkWait;
    float critical;
    int attackType;      // 1 ranged, else melee
    int attackRange[5];  // the range, then x, y, width and height of the area
    int moveSpeed;
    int bodyWeight;
    int searchRange;
    RecordText spAtkId;
    int spAtkPoint;
    int spAtkHpCondition[2];
    float spChargePoint;
    RecordText dna[5];
    int personality[4];
    int abnormalAttackRate[2];
    int abnormalRegistPoint[2];

    static bool IsValid(const char* id);

    int AttackType() const { return attackType; }
    int AttackRange() const { return attackRange[0]; }
    Rect AttackRangeAdjustment() const;
    int AbnormalAttackPoint(unsigned kind) const { return kind < 2 ? abnormalAttackPoint[kind] : 0; }
    int AbnormalAttackRate(unsigned kind) const { return kind < 2 ? abnormalAttackRate[kind] : 0; }
    int AbnormalRegistPoint(unsigned kind) const { return kind < 2 ? abnormalRegistPoint[kind] : 0; }
    const tCharaBaseParam* FindBaseParam() const;
    const tSpAttackParam* FindSpAttackParam() const;
    std::string Resource() const;
};

struct tEnemyWaveParam : tMasterRecord<tEnemyWaveParam> {
    // Some enemies of one kind. The first set of a stage's last wave is its boss.
    struct tSet {
        RecordText enemyId;
        int count;
        RecordText locationId;
        int dropGold;       // shared by the enemies of the set
        RecordText dropId;  // an item or a character; the last enemy carries it
        int dropCount;

        Vec2 Location() const;
    };

    const char* id;
    tSet sets[10];
};

struct tEnemyLocationParam : tMasterRecord<tEnemyLocationParam> {
    const char* id;
    int x, y;
};
