// When abilities fire, whom they reach and what they change.
#include <cstring>

#include "game/data/master/quest/field_effect_param.h"
#include "tests/battle/arena.h"

namespace {

using nsUtility::gAbilityCheckAndExec;

struct Abilities : Arena {
    // The records below carry Timing 3, which has to be the number of this moment, or none of
    // their abilities would fire.
    static constexpr unsigned kMoment = nsAbility::kWaveStart;

    // An ally of fire with one ability in its DNA.
    Box* bearer(const std::string& ability, const std::string& dna = "", Records more = {}) {
        // Puts its own records behind those of the caller, so the caller's pieces must end in a
        // comma. A comma before a closing brace does no harm, which lets dna and ability stay
        // empty or end in one. AbilityId is a list parted by bars, and the name without a record
        // in it is passed over.
        more.enemies += R"("ene_bearer": {"DNA": ["dna"]}, "ene_odd": {"Hp": 1001}, "ene_raid": {"Type": 5})";
        more.dna += R"("dna": {"AbilityId": "it|unknown", "Timing": 3,)" + dna + "}";
        more.abilities += R"("it": {)" + ability + "}";
        load(more);
        return ally("ene_bearer");
    }
};

// Adds a single point to the attack, so the gain tells how many times the ability is in force. The
// comma at the end lets a test append a condition.
const std::string kRaises = R"("Kind": 1, "TargetParam": 1, "Amount": 1,)";

TEST_F(Abilities, FireAsOftenAsTheirDnaSays) {
    // The gains after each of six moments. With Overlap 1 they add up; with 0 the earlier gain is
    // taken back first, even at a moment when the interval keeps the ability from firing, hence 0,
    // 1, 0, 1. An interval of 3 fires at the third and the sixth moment, and LimitCount 2 ends it
    // after two.
    const std::pair<const char*, std::vector<int>> kCases[] = {
        {R"("Overlap": 1)", {1, 2, 3, 4, 5, 6}},
        {R"("Overlap": 0)", {1, 1, 1, 1, 1, 1}},
        {R"("Overlap": 1, "Interval": 3)", {0, 0, 1, 1, 1, 2}},
        {R"("Overlap": 0, "Interval": 2)", {0, 1, 0, 1, 0, 1}},
        {R"("Overlap": 1, "LimitCount": 2)", {1, 2, 2, 2, 2, 2}},
        {R"("Overlap": 1, "Rate": 0)", {0, 0, 0, 0, 0, 0}},
    };
    for (auto& [dna, expected] : kCases) {
        Box* box = bearer(kRaises, dna);
        // Another moment must find nothing to do. It comes before the counting, so a wrong firing
        // would show in the gains as well.
        EXPECT_FALSE(gAbilityCheckAndExec(nsAbility::kDied, box));
        std::vector<int> gains;
        for (int i = 0; i < 6; ++i) {
            gAbilityCheckAndExec(kMoment, box);
            gains.push_back(box->AttackPoint() - 10000);
        }
        EXPECT_EQ(gains, expected) << dna;
    }
}

TEST_F(Abilities, ChangeTheParameterThatTheirNumberNames) {
    using P = tParamOne;
    // A reference to the living status and not a copy, so the pointers below see each change as it
    // is made.
    const P& all = bearer("")->Status().final;
    // The place in this list is the TargetParam, counted from 0: 1 is the attack and 3 the speed.
    // The two nulls, at 24 and 31, are numbers that change no parameter; 24 serves further down
    // for abilities that act in some other way.
    const P::tPair* const kPairs[] = {&all.common[P::kHitPoint],
                                      &all.common[P::kAttackPoint],
                                      &all.common[P::kAttackCount],
                                      &all.common[P::kMoveSpeed],
                                      &all.common[5],
                                      &all.common[6],
                                      &all.common[7],
                                      &all.extras[0],
                                      &all.extras[1],
                                      &all.extras[4],
                                      &all.extras[5],
                                      &all.common[8],
                                      &all.common[9],
                                      &all.common[10],
                                      &all.common[11],
                                      &all.common[12],
                                      &all.common[13],
                                      &all.common[14],
                                      &all.common[15],
                                      &all.common[16],
                                      &all.tables[0][9][2],
                                      &all.tables[1][9][2],
                                      &all.tables[2][9][2],
                                      &all.tables[3][9][2],
                                      nullptr,
                                      &all.common[17],
                                      &all.extras[2],
                                      &all.extras[6],
                                      &all.common[18],
                                      &all.extras[3],
                                      &all.extras[7],
                                      nullptr};
    tAbilityParam record{};
    record.kind = 1;
    record.amount = 7;
    // Row 9 and case 2 choose the cell [9][2] that the four table entries above point to.
    record.effectRow = 9;
    record.damageCase = 2;
    for (const P::tPair* pair : kPairs) {
        P before = all;
        int value = pair ? pair->value : 0;
        allies[0]->ExecAbility(&record, false);
        if (pair) EXPECT_EQ(pair->value, value + 7) << record.targetParam;
        // Compares every byte of the status, so a change anywhere would be found, not just one in
        // a likely field.
        if (!pair) EXPECT_EQ(std::memcmp(&before, &all, sizeof all), 0) << record.targetParam;
        ++record.targetParam;
    }
    // A cell outside the tables changes nothing.
    P before = all;
    // 23 is the last of the four tables, so a row beyond its end would reach past all of them.
    record.targetParam = 23;
    record.effectRow = 22;
    allies[0]->ExecAbility(&record, false);
    EXPECT_EQ(std::memcmp(&before, &all, sizeof all), 0);
}

TEST_F(Abilities, WaitForTheirConditions) {
    const std::pair<const char*, bool> kCases[] = {
        // Of the friends only the one of wood and the one who enters count; row 0 is anybody.
        {R"("Condition": 1, "ConditionRange": 3, "ConditionThreshold": 2)", true},
        {R"("Condition": 1, "ConditionRange": 3, "ConditionThreshold": 3)", false},
        {R"("Condition": 1, "ConditionRange": 3, "ConditionRow": 2, "ConditionThreshold": 2)", false},
        {R"("Condition": 1, "ConditionRange": 9, "ConditionRow": 21, "ConditionThreshold": 1)", true},
        {R"("Condition": 1, "ConditionRange": 0, "ConditionRow": 1, "ConditionThreshold": 1)", true},
        {R"("Condition": 1, "ConditionRange": 2, "Comparison": 1)", true},
        {R"("Condition": 2, "ConditionRange": 2, "Comparison": 1, "ConditionThreshold": 10000)", false},
        {R"("Condition": 2, "ConditionRange": 3, "Comparison": 1, "ConditionThreshold": 5000)", true},
        {R"("Condition": 2, "ConditionRange": 3, "Comparison": 3, "ConditionThreshold": 5000)", false},
        {R"("Condition": 2, "ConditionRange": 3, "Comparison": 4, "ConditionThreshold": 5000)", false},
        {R"("Condition": 3, "ConditionRange": 6, "ConditionThreshold": 70)", true},
        {R"("Condition": 3, "ConditionRange": 6, "ConditionThreshold": 71)", false},
        {R"("Condition": 4, "ConditionRange": 1, "ConditionThreshold": 9)", true},
        {R"("Condition": 4, "ConditionRange": 1, "ConditionThreshold": 10)", false},
        {R"("Condition": 5, "ConditionRange": 0)", false},
    };
    for (auto [condition, holds] : kCases) {
        Box* box = bearer(kRaises + condition);
        ally("ene_wood")->lose(500);
        Box* helper = ally("ene_wood");
        // A second friend of wood, but a helper. If it counted, the threshold of 3 in the second
        // case would be met.
        helper->type = kHelper;
        helper->lose(900);
        // ally() puts the new box at the end of allies, so it is moved by hand to those who are
        // entering.
        entering.push_back(ally());
        allies.pop_back();
        Box* boss = foe("ene_raid");
        // The two amounts add up to 70: a threshold of 70 holds and 71 does not. In the same way
        // the 9 below meets a threshold of 9 but not of 10.
        for (int amount : {30, 40}) boss->Account(box, amount);
        box->Account(boss, 9);
        box->FixTarget(boss);
        EXPECT_EQ(gAbilityCheckAndExec(kMoment, box), holds) << condition;
    }
}

TEST_F(Abilities, HealFriendsOfAKindButNotThoseWhoEnter) {
    // A rate counts in ten-thousandths, so 5000 is half of the full hit points: 100 + 500 = 600.
    // For ene_odd half of 1001 is 500.5, which is rounded down to 500.
    Box* box =
        bearer(R"("Kind": 6, "HealBasis": 1, "IsRate": 1, "Amount": 5000, "EffectRange": 3, "EffectRow": 1)");
    // late has to be the last ally made, because pop_back() below takes the last one out of the
    // list.
    Box *odd = ally("ene_odd"), *wood = ally("ene_wood"), *late = ally(), *enemy = foe();
    entering.push_back(late);
    allies.pop_back();
    for (Box* each : {box, odd, wood, late, enemy}) each->lose(each->HitPoint() - 100);
    gAbilityCheckAndExec(kMoment, box);
    for (auto [each, hitPoints] : {std::pair{box, 600}, {odd, 600}, {wood, 100}, {late, 100}, {enemy, 100}})
        EXPECT_EQ(each->HitPoint(), hitPoints) << each->getTag();
}

TEST_F(Abilities, BringOthersAlongThatCureAndGrantBuffers) {
    // The ability itself changes no parameter and just brings lull along. Lull names the first
    // ability again, a circle that has to come to an end, and its list of buffers holds a name
    // without a record, which is passed over.
    Box* box = bearer(
        R"("Kind": 6, "TargetParam": 24, "PlusAbility": "lull")", "",
        {.abilities =
             R"("lull": {"Kind": 10, "EffectRange": 6, "PlusBuff": "slow|unknown", "PlusAbility": "it"},
                                       "slow": {"Kind": 1, "TargetParam": 3, "IsRate": 1, "Amount": -2500},)",
         .buffers = R"("slow": {"AbilityId": "slow", "Time": 1000})"});
    Box* enemy = foe();
    for (auto condition : {kStun, kPoison}) box->RequestAbnormalRegist(condition, enemy);
    gAbilityCheckAndExec(kMoment, box);
    EXPECT_FALSE(box->IsAbnormal());
    // The buffer takes 2500 ten-thousandths, a quarter, off a speed of 100.
    EXPECT_EQ(enemy->MoveSpeed(), 75);
}

TEST_F(Abilities, ComeWithTheField) {
    // Needed for the records it loads; the ability is then tried on another box, whose own record
    // names no such DNA.
    bearer(kRaises);
    Box* plain = ally();
    tFieldEffectParam effect{};
    effect.dna = "unknown|dna";
    // The qualified name calls CTargetable's own Attach, whatever Box may declare under that name.
    // The list holds pointers, so the effect lives until the end of the test.
    plain->CTargetable::Attach(std::vector<const tFieldEffectParam*>{&effect});
    gAbilityCheckAndExec(kMoment, plain);
    EXPECT_EQ(plain->AttackPoint(), 10001);
}

TEST_F(Abilities, AScriptWorksOutTheAmountThatIsLaterTakenBack) {
    // The script keeps its object in a global between init and exec. With the bearer as the one
    // friend of element 1 the sum is 100 * 1 + 7, and a parameter number that does not exist, 99,
    // adds 0.
    files.write("lua/ability/count.lua", R"(function init(handle) it = CBattleTargetableLua:new(handle) end
        function exec()
            it:setAbilityValue(it:calcParam(0) * it:getFriendElementNum(1) + it:conditionParam(2) + it:calcParam(99))
            it:delete()
        end)");
    Box* box =
        bearer(R"("Kind": 1, "TargetParam": 1, "Script": "count", "Amount": 100, "ConditionThreshold": 7)");
    ally("ene_wood");
    gAbilityCheckAndExec(kMoment, box);
    EXPECT_EQ(box->AttackPoint(), 10107);
    ally("ene_fire");
    gAbilityCheckAndExec(kMoment, box);
    // With two friends it is 100 * 2 + 7 = 207. The 107 from before has been taken back, or the
    // attack would be 10314.
    EXPECT_EQ(box->AttackPoint(), 10207);
}

TEST_F(Abilities, AMissingOrFaultyScriptChangesNothing) {
    // Sets a value through an object without a handle and then calls a function that does not
    // exist.
    files.write("lua/ability/faulty.lua",
                "function exec() CBattleTargetableLua(nil):setAbilityValue(5) nothing() end");
    for (std::string script : {"faulty", "missing"}) {
        Box* box = bearer(kRaises + R"("Script": ")" + script + '"');
        gAbilityCheckAndExec(kMoment, box);
        // Neither the script's 5 nor the record's own Amount of 1 may arrive.
        EXPECT_EQ(box->AttackPoint(), 10000);
    }
}

// Its bearer could never leave the field, and the wave would never be judged.
TEST_F(Abilities, DoNotRunOnWithAnAttackWhoseScriptHasFailed) {
    files.write("lua/ability/burst.lua",
                "function init(handle) CBattleTargetableLua(handle):specialAttack('faulty') end");
    // Waits 0.35 seconds, yields once and then calls a function that does not exist, so the
    // failure comes in the middle of the attack and not at its start.
    files.write("lua/chara_sp/faulty.lua", R"(function begin() end
        function exec() luaWait(gInstance, 0.35) coroutine.yield() nothing() end)");
    load({.enemies = R"("ene_bearer": {"DNA": ["dna"]})",
          .dna = R"("dna": {"AbilityId": "it", "Timing": 14})",
          .abilities = R"("it": {"Kind": 1, "TargetParam": 24, "Script": "burst"})",
          .attacks = R"("faulty": {"Script": "faulty"})"});
    Box* box = ally("ene_bearer");
    gAbilityCheckAndExec(nsAbility::kDied, box);
    step(0.1f, 4);
    // After 0.4 seconds the attack must still count as running, which shows that it did start. By
    // 0.8 the script has failed, and that has to end the ability too.
    EXPECT_TRUE(box->IsAbilityRunning());
    step(0.1f, 4);
    EXPECT_FALSE(box->IsAbilityRunning());
}

TEST_F(Abilities, StartAnAttackOnWhoHitLastEvenFromWithinThatAttack) {
    // The ability starts the attack "back", and the hit of that attack is again a moment at which
    // the ability fires. LimitCount 2 ends this, so the culprit is struck twice and no more.
    files.write("lua/ability/counter.lua",
                "function init(handle) CBattleTargetableLua(handle):specialAttack('back') end");
    files.write("lua/chara_sp/back.lua", "function begin() end function exec() luaTrigger(gInstance) end");
    load({.enemies = R"("ene_bearer": {"DNA": ["dna"]})",
          .dna = R"("dna": {"AbilityId": "it", "Timing": 15, "LimitCount": 2, "Overlap": 1})",
          .abilities = R"("it": {"Kind": 1, "TargetParam": 24, "Script": "counter"})",
          .attacks = R"("back": {"Script": "back", "Subject": 1, "Amount": 100})"});
    // The bystander is made first, so an attack that simply took the first foe would strike it.
    Box *box = ally("ene_bearer"), *bystander = foe(), *culprit = foe();
    // A blow from the culprit, which makes it the one who hit last and so the target of the
    // attack.
    box->Defend({.final = 1, .attacker = culprit});
    gAbilityCheckAndExec(nsAbility::kAfterHitting, box);
    EXPECT_TRUE(box->IsAbilityRunning());
    step(0.1f, 6);
    EXPECT_FALSE(box->IsAbilityRunning());
    EXPECT_EQ(culprit->taken.size(), 2u);
    EXPECT_TRUE(bystander->taken.empty());
}

}  // namespace
