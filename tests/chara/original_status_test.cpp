/*
 * Checks the calculator behind a creature's status numbers against small tables whose results can
 * be worked out by hand. The fixture loads the tables before each test, and the calculator then
 * takes in a player's creature, a bare record, an enemy, a raid boss or a rival. Original values
 * come from the record and a growth curve, and final ones add awakening, boosts and traits on top.
 * Handing new data to SetData starts the calculation over, so one object can be reused for several
 * sources.
 */
#include "game/data/rules/chara/original_status.h"

#include "game/data/master/chara/dna_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/people/rival.h"
#include "game/data/user/quest/raid.h"
#include "tests/support/master_data.h"

namespace {

// Levels double the strength at 2 and triple it at 3; each awakening adds 10 %. The size's curve gives a
// tenth for each point above 0 and takes a twentieth for each one below.
const char* const kTables = R"({
    "const_list": {"eatFoodNumMax": 10, "eatFoodNumPerRare": 2},
    "curve_list": {
        "cv_chara_status_0110": {"Curve": [0, 10000, 20000, 30000, 40000, 50000]},
        "cv_chara_speed_0000": {"Curve": [0, 15.5, 20]},
        "cv_awake": {"Curve": [0, 1000, 2000]},
        "cv_chara_personality_0000": {"Curve": [0, 0.1, 0.2, 0.3]},
        "cv_chara_personality_0100": {"Curve": [0, -0.05, -0.1]},
        "cv_chara_personality_0010": {"Curve": [0, 1, 2, 3, 4, 5, 6]}
    },
    "rare_list2": {
        "r0": {"Enable": 1, "Numeric": 0, "Star": 2, "LevelLimit": 5, "DnaFrameCnt": 2,
               "AwakeCorrectionRateId": "cv_awake"},
        "r1": {"Enable": 1, "Numeric": 1}
    },
    "chara_list2": {
        "*": {"Enable": 1, "GrowthType": 1},
        "cha0001": {"Hp": 100, "AttackPoint": 15, "AttackCount": 3, "MoveSpeed": 1, "Size": 4, "AttackType": 1,
                    "Personality": [1, 2, 3, 4], "DNA": ["dna_jp_000101", "dna_jp_000201"], "EvoId": "cha0002"},
        "cha0002": {"Rare": 1}
    },
    "enemy_list2": {"ene1": {"Level": 7, "Hp": 500, "AttackPoint": 20, "AttackCount": 1, "MoveSpeed": 2,
                             "Personality": [-1, 0, 0, 0], "DNA": ["none", "dna_jp_000101"]}},
    "dna_list3": {
        "*": {"Enable": 1},
        "dna_jp_000101": {"AbilityId": "hp|size"},
        "dna_jp_000102": {"AbilityId": "hp|hp"},
        "dna_jp_000201": {"AbilityId": "attack|unknown"},
        "dna_jp_000301": {"AbilityId": "hp", "Timing": 3}
    },
    "ability_list": {
        "hp": {"Kind": 1, "TargetParam": 0, "Amount": 50},
        "size": {"Kind": 1, "TargetParam": 14, "Amount": 2},
        "attack": {"Kind": 1, "TargetParam": 1, "IsRate": 1, "Amount": 1000, "HasPlusAbility": 1,
                   "PlusAbility": "attack|inNeed|heal"},
        "inNeed": {"Kind": 1, "TargetParam": 1, "Amount": 99, "Condition": 2},
        "heal": {"Kind": 6, "TargetParam": 0, "Amount": 99}
    },
    "raidboss_list": {"boss": {"Enable": 1, "MinAttackPoint": 70, "MaxAttackPoint": 90}}
})";

class OriginalStatus : public testing::Test {
protected:
    MasterData data_{kTables};

    // Level 2 and one bonus level count together as 3, which most of the expected numbers rest on.
    // The trait slots hold an empty one, one with a Timing and a repeat.
    static tUserCharaOne Owned() {
        tUserCharaOne chara;
        chara.charaId = "cha0001";
        chara.level = 2;
        chara.bonusLevel = 1;
        chara.puValue = 9;
        chara.dnaIds = {"dna_jp_000101", "", "dna_jp_000301", "dna_jp_000101"};
        return chara;
    }
};

TEST_F(OriginalStatus, GrowsWithLevelAwakeningAndFood) {
    tUserCharaOne chara = Owned();
    CCharaOriginalStatus status(chara);
    // Entry 3 of the growth curve is 30000 and 10000 stands for the plain value, so 100 hit points
    // become 300 and 15 attack becomes 45.
    EXPECT_EQ(status.HitPoint_Original(), 300);  // levels by food count
    EXPECT_EQ(status.AttackPoint_Original(), 45);
    // The speed curve gives 15.5 for a MoveSpeed of 1, and the fraction is cut off.
    EXPECT_EQ(status.MoveSpeed_Original(), 15);
    // The strength is the attack times the number of attacks, 45 * 3.
    EXPECT_EQ(status.Strength_Final(), 135);
    EXPECT_EQ(status.Luck(), 9u);
    EXPECT_EQ(status.DNAList().size(), 3u) << "as many as the rarity allows";
    EXPECT_EQ(status.Level_BoostFoodEatNum(), 3u);

    chara.smValue = 2;
    chara.siValue = 4;
    chara.mvValue = 5;
    // The fields changed after the status was built, so the creature has to be handed over again
    // before the new values can be expected.
    status.SetData(chara);
    // Entry 2 of cv_awake is 2000 in 10000, and a fifth of the 300 original hit points is 60.
    EXPECT_EQ(status.HitPoint_Awake(), 60);
    EXPECT_EQ(status.HitPoint_Final(), 360);
    EXPECT_EQ(status.Size_Final(), 9);
    EXPECT_EQ(status.PersonalityFoodEatNum(), 1u);
    EXPECT_EQ(status.TotalEatingCount(), 10u);
    EXPECT_STREQ(status.DNAList()[0]->id, "dna_jp_000102") << "awakening raises what can be raised";
}

TEST_F(OriginalStatus, BoostsAddAmountsBeforeShares) {
    CCharaOriginalStatus status(Owned());
    status.AddBoostData_Direct(CCharaOriginalStatus::kHitPoint, 33);
    status.AddBoostData_Rate(CCharaOriginalStatus::kHitPoint, 1000);
    status.AddBoostData_Rate(CCharaOriginalStatus::kHitPoint, 1000);
    // This call must leave the hit points alone. A third share would make them 432.
    status.AddBoostData_Rate(CCharaOriginalStatus::kBoosts, 1000);
    // The order shows in the result: shares before the amount would give 300 * 1.2 + 33 = 393, and
    // shares applied one after the other would give 402.
    EXPECT_EQ(status.HitPoint_Final(), 399);  // 333 * 1.2, cut off
}

TEST_F(OriginalStatus, DnaThatAlwaysActsShowsInMenus) {
    CCharaOriginalStatus status(Owned());
    status.CalcDNAParamForMenu();
    // The second call must not add the traits again, or the hit points would reach 400.
    status.CalcDNAParamForMenu();
    EXPECT_EQ(status.HitPoint_Final(), 350) << "once, and not what waits for its moment";
    EXPECT_EQ(status.Size_Final(), 4 + 1 + 2);
    // The record's first personality value of 1 has risen by 2, and entry 3 of its curve is 0.3.
    // The second value is untouched and still reads entry 2.
    EXPECT_FLOAT_EQ(status.Personality().CalcPersonalityAdjustment(0), 0.3f);
    EXPECT_FLOAT_EQ(status.Personality().CalcPersonalityAdjustment(1), 2);

    // Without an owned creature the level comes from the rarity's LevelLimit of 5, whose curve
    // entry of 50000 turns 15 attack into 75.
    status.SetData(tCharaParam::Find("cha0001"));
    status.CalcDNAParamForMenu();
    EXPECT_EQ(status.Level(), 5u) << "a record alone is shown at its highest level";
    EXPECT_EQ(status.AttackPoint_Original(), 75);
    EXPECT_GT(status.AttackPoint_Final(), 75);  // an ability that names itself ends
}

TEST_F(OriginalStatus, EnemiesRivalsAndBosses) {
    auto* enemy = tEnemyParam::Find("ene1");
    CCharaOriginalStatus status(enemy);
    // The enemy's hit points are taken as they stand. Its level 7 lies past the last entry of the
    // growth curve and must not be looked up there.
    EXPECT_EQ(status.HitPoint_Final(), 500);
    EXPECT_EQ(status.LevelLimit(), 1u);
    EXPECT_EQ(status.Level_BoostFoodEatNum(), 1u);
    // The name "none" has no trait record and takes no place in the list.
    EXPECT_EQ(status.DNAList().size(), 1u);
    EXPECT_FLOAT_EQ(status.Personality().CalcPersonalityAdjustment(0), -0.05f);
    // Both start at 5 so that the check below notices when a failed call leaves them unwritten.
    unsigned now = 5, last = 5;
    EXPECT_FALSE(status.CalcEvolveStage(&now, &last));
    EXPECT_EQ(now + last, 0u);

    tRaidBossData boss;
    boss.bossId = "boss";
    boss.hpMax = 9000;
    status.SetData(enemy, boss);
    // The hit points come from the player's raid data and the attack from the boss record's lower
    // bound, in place of the enemy's own 500 and 20.
    EXPECT_EQ(status.HitPoint_Final(), 9000);
    EXPECT_EQ(status.AttackPoint_Final(), 70);

    tRivalCharaData rival;
    rival.charaId = "cha0001";
    rival.level = 3;
    status.SetData(rival);
    EXPECT_EQ(status.HitPoint_Final(), 300);
    EXPECT_TRUE(status.CalcEvolveStage(&now, &last));
    // One step leads from cha0001 to cha0002, which has no EvoId.
    EXPECT_EQ(last, 1u);

    rival.charaId = "cha9999";
    status.SetData(rival);
    // An unknown creature clears the status, and the 300 of the rival before it must not linger.
    EXPECT_EQ(status.HitPoint_Final(), 0);
}

}  // namespace
