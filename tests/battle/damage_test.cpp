// What blows, healings and poison come to, to the last point.
#include "game/battle/actor/slayer.h"
#include "tests/battle/arena.h"

namespace {

using namespace nsBattle::nsDamage;
using enum tParamOne::eTable;
using enum tParamOne::eExtra;

// Runs gCalculate with fixed seeds, so that damage can be compared to the last point in spite of
// its random spread. A test takes fighters from the arena, writes into their bonuses and calls
// calculate(), which refreshes both statuses before it seeds the generator. One table covers the
// final amount; the tests after it cover knockback, faltering, stun, poison and absorption.
constexpr int kAny = tParamOne::kAnybody, kVsFire = 1, kVsWood = 2;

struct Damage : Arena {
    Damage() {
        // For a size of 50 the personality curve gives 0.25, and the rate of 5000 halves that to
        // 0.125, below the limit of 2000. A blow of 1040 becomes 910.
        load(
            {.curves =
                 R"("cv_knockback_distance_0000": {"Curve": "0:0 100:200"}, "cv_chara_personality_0000": {"Curve": "0:0 100:0.5"})",
             .constants =
                 R"("damageReduceRateByPersonalitySize": 5000, "damageReduceMaxByPersonality": 2000)"});
    }

    // The seeds make the spread 1.04006. A blow's lot for faltering is 97.73%.
    static tData calculate(Box* attacker, Box* defender, tCase kind, int base, unsigned flags = kEverything) {
        attacker->CalcCommonStatus();
        defender->CalcCommonStatus();
        // Seeding comes last, so that nothing drawn earlier shifts the lots. Blows and healings
        // have a seed each, and with both a thousand points become 1040.
        CAppTool::InitRand(base > 0 ? 98 : 331);
        tData data{
            .base = base, .stunPoint = 3, .poisonPoint = 4, .attacker = attacker, .defender = defender};
        gCalculate(&data, kind, flags);
        return data;
    }
};

// Rows say whom the bonus is meant for, columns in which case. Rates are ten-thousandths: 2500
// adds a quarter, while 30000 only doubles a blow because gains are limited.
int& rate(Box* box, tParamOne::eTable table, int row, int column) {
    return box->bonus().tables[table][row][column].rate;
}
// 10000 of 10000, so the lot can't be lost.
void makeCritical(Box* box) { box->bonus().common[tParamOne::kCriticalRate].value = 10000; }

// The critical case shows the cuts: 9 with an advantage of 1.3 is 11, half as much again is 16,
// and the spread makes 16.6, which stays 16.
TEST_F(Damage, IsCutOffAfterEveryStep) {
    auto slayer = std::make_shared<nsAttachment::CSlayer>(2.5f);
    // 1040 is the measure for most cases: 10000, a tenth of it, times the spread. An advantage
    // makes that 1352, a disadvantage 728.
    const struct {
        const char *what, *attacker, *defender;
        tCase kind;
        int base, final;
        std::function<void(Box*, Box*)> prepare;
        unsigned flags = kEverything;
    } kCases[] = {
        {"a blow is a tenth", "ene_fire", "ene_fire", kNormalAttack, 10000, 1040},
        {"advantage", "ene_water", "ene_fire", kNormalAttack, 10000, 1352},
        {"disadvantage", "ene_fire", "ene_water", kNormalAttack, 10000, 728},
        // 9, 11, 16, 16; without the cuts 18.
        {"critical", "ene_fire", "ene_wood", kSpecialFixed, 9, 16, [](Box* a, Box*) { makeCritical(a); }},
        {"a share of the strength", "ene_fire", "ene_fire", kSpecialRate, 10000, 1040},
        {"a healing knows no elements and isn't evaded", "ene_fire", "ene_wood", kRecoveryRate, -1000, -1040,
         [](Box* a, Box* d) {
             // Both lots would be won for certain, yet the result is the plain 1040, so neither
             // critical hits nor evasion touch a healing.
             makeCritical(a);
             d->bonus().common[tParamOne::kEvasionRate].value = 10000;
         }},
        {"evaded", "ene_fire", "ene_fire", kNormalAttack, 10000, 0,
         [](Box*, Box* d) { d->bonus().common[tParamOne::kEvasionRate].value = 10000; }},
        {"the stunned don't evade", "ene_fire", "ene_fire", kNormalAttack, 10000, 1040,
         [](Box*, Box* d) {
             d->bonus().common[tParamOne::kEvasionRate].value = 10000;
             // Evasion is still certain here; the stun alone lets the blow through.
             d->RequestAbnormalRegist(kStun, nullptr);
         }},
        {"in a special attack", "ene_fire", "ene_fire", kPoisonTick, 20, 0,
         [](Box*, Box* d) { d->isInSpecialAttack = true; }},
        {"gains add up, for this element and case alone", "ene_wood", "ene_wood", kNormalAttack, 10000, 1430,
         [](Box* a, Box*) {
             // Only these two fit a normal attack on wood. They are added before they multiply:
             // 1040 times 1.375 is 1430.
             rate(a, kDamageGain, kAny, tParamOne::kAnyCase) = 2500;
             rate(a, kDamageGain, kVsWood, tParamOne::kNormalAttack) = 1250;
             // From here on each gain misses: another element, another case, a hit that isn't
             // critical, a defender who isn't stunned.
             rate(a, kDamageGain, kVsFire, tParamOne::kAnyCase) = 5000;
             rate(a, kDamageGain, kAny, tParamOne::kSpecialAttack) = 5000;
             rate(a, kDamageGain, kAny, tParamOne::kCritical) = 5000;
             rate(a, kDamageGain, tParamOne::kStunned, tParamOne::kAnyCase) = 5000;
         }},
        {"gains have a limit", "ene_fire", "ene_fire", kNormalAttack, 10000, 2080,
         [](Box* a, Box*) { rate(a, kDamageGain, kAny, tParamOne::kAnyCase) = 30000; }},
        {"who has no element counts twice as anybody", "ene_none", "ene_fire", kNormalAttack, 10000, 520,
         [](Box*, Box* d) { rate(d, kDamageReduction, kAny, tParamOne::kAnyCase) = 2500; }},
        {"without flags only the critical column counts", "ene_fire", "ene_fire", kSpecialFixed, 1000, 1950,
         [&](Box* a, Box*) {
             // 1000 becomes 1500 as a critical hit, 1875 with the gain from the critical column
             // and 1950 with the spread. The slayer and the general gain are left out.
             makeCritical(a);
             a->Attach(slayer);
             rate(a, kDamageGain, kAny, tParamOne::kAnyCase) = 5000;
             rate(a, kDamageGain, kAny, tParamOne::kCritical) = 2500;
         },
         0},
        {"large ones take less", "ene_fire", "ene_fire", kNormalAttack, 10000, 910,
         [](Box*, Box* d) { d->bonus().common[tParamOne::kSize].value = 50; }},
        {"healings are raised by both", "ene_fire", "ene_fire", kRecoveryFixed, -1000, -1950,
         [&](Box* a, Box* d) {
             // The slayer doesn't count for healings. The two raises multiply, 1.5 times 1.25,
             // which makes 1950; added together they would give only 1820.
             a->Attach(slayer);
             rate(a, kRecoveryGiven, kAny, tParamOne::kRecovery) = 5000;
             rate(d, kRecoveryReceived, kVsFire, tParamOne::kAnyCase) = 2500;
         }},
        {"poison has no spread", "ene_fire", "ene_wood", kPoisonTick, 240, 240},
        {"poison always hurts", "ene_fire", "ene_fire", kPoisonTick, 1, 1,
         [](Box*, Box* d) { rate(d, kDamageReduction, kAny, tParamOne::kPoisonTick) = 8000; }, kCaseColumn},
        {"a slayer", "ene_fire", "ene_fire", kNormalAttack, 10000, 2600,
         [&](Box* a, Box*) { a->Attach(slayer); }},
    };
    for (auto& one : kCases) {
        // Every case has a pair of its own, so no bonus or stun carries over into the next.
        Box *attacker = ally(one.attacker), *defender = foe(one.defender);
        // Calling an empty std::function throws, and plain cases have none.
        if (one.prepare) one.prepare(attacker, defender);
        EXPECT_EQ(calculate(attacker, defender, one.kind, one.base, one.flags).final, one.final) << one.what;
    }
}

TEST_F(Damage, LosesAPointWithoutTheTuningValues) {
    MasterData none(R"({"enemy_list2": {"ene_bare": {"Hp": 1000}}})");
    EXPECT_EQ(calculate(ally("ene_bare"), foe("ene_bare"), kNormalAttack, 10000).final, 1039);
}

TEST_F(Damage, ThrowsBackAndShakesByItsShareOfTheHitPoints) {
    Box *attacker = ally(), *defender = foe();
    // A tenth of the hit points gives 20 on the curve. A special attack with the same share throws
    // half as far again.
    EXPECT_FLOAT_EQ(calculate(attacker, defender, kNormalAttack, 1000).knockback, 20);
    EXPECT_FLOAT_EQ(calculate(attacker, defender, kSpecialFixed, 100).knockback, 30);
    EXPECT_FALSE(calculate(attacker, defender, kNormalAttack, 1000).falter);
    EXPECT_TRUE(calculate(attacker, defender, kSpecialFixed, 1).falter);

    attacker->bonus().extras[kKnockbackDealt] = {10, 5000};
    defender->bonus().extras[kKnockbackReceived] = {-4, -2500};
    // The fixed parts come before the rates: 20 + 10 - 4 is 26, times 1.25 is 32.5.
    EXPECT_FLOAT_EQ(calculate(attacker, defender, kNormalAttack, 1000).knockback, 32.5f);
    // The usual 30% become 98%, but only from a twentieth of the hit points on.
    attacker->bonus().extras[kFalterDealt] = {1900, 10000};
    // 30% and 19% are doubled to 98%, just above the lot. A base of 490 comes to 50 points and 470
    // to 48, on either side of the limit.
    EXPECT_TRUE(calculate(attacker, defender, kNormalAttack, 490).falter);
    EXPECT_FALSE(calculate(attacker, defender, kNormalAttack, 470).falter);
}

TEST_F(Damage, OfHundredsOfMillionsIsStillAShare) {
    Box *attacker = ally(), *defender = foe();
    defender->bonus().common[tParamOne::kHitPoint].value = 1'000'000'000;
    EXPECT_FLOAT_EQ(calculate(attacker, defender, kSpecialFixed, 100'000'000).knockback, 30);
    makeCritical(attacker);
    // Half as much again goes beyond the 2,147,483,647 of a signed 32-bit number, so a wrapped
    // result would fail here.
    EXPECT_GT(calculate(attacker, defender, kSpecialFixed, 2'000'000'000).final, 2'000'000'000);
}

TEST_F(Damage, CarriesStunAndPoisonOnlyWhenTheirLotsWin) {
    Box *attacker = ally(), *defender = foe();
    // calculate() starts with 3 stun points and 4 poison points; a lost lot sets its own to 0.
    auto points = [&](tCase kind) {
        tData data = calculate(attacker, defender, kind, 100);
        return std::pair(data.stunPoint, data.poisonPoint);
    };
    EXPECT_EQ(points(kNormalAttack), std::pair(0, 0));
    EXPECT_EQ(points(kSpecialRate), std::pair(3, 4));
    EXPECT_EQ(points(kPoisonTick), std::pair(0, 0));
    makeCritical(attacker);
    // A critical hit brings the stun along, but the poison keeps its own lot.
    EXPECT_EQ(points(kNormalAttack), std::pair(3, 0));
    attacker->bonus().common[tParamOne::kPoisonRate].value = 10000;
    EXPECT_EQ(points(kNormalAttack), std::pair(3, 4));
}

TEST_F(Damage, FeedsAnAttackerWhoAbsorbs) {
    Box *attacker = ally(), *defender = foe();
    EXPECT_EQ(gReflection(calculate(attacker, defender, kNormalAttack, 10000)).final, 0);
    attacker->bonus().common[tParamOne::kAbsorption].value = 2500;
    // A quarter of 1040, negative because it heals the attacker.
    EXPECT_EQ(gReflection(calculate(attacker, defender, kNormalAttack, 10000)).final, -260);
    // The blow does 2 points, and a quarter of that would be cut to nothing; one point is the
    // least that is absorbed.
    EXPECT_EQ(gReflection(calculate(attacker, defender, kNormalAttack, 20)).final, -1);
}

}  // namespace
