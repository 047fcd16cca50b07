// How an actor chooses, walks and strikes, and what hits do to it.
#include "game/battle/rules/geometry.h"
#include "game/battle/script/buffer.h"
#include "tests/battle/arena.h"

namespace {

using Actors = Arena;

void taunt(Box* box, int hate) {
    box->bonus().common[tParamOne::kHatePoint].value = hate;
    // The bonus block is only an input; the totals that others read come from this calculation.
    box->CalcCommonStatus();
}

TEST_F(Actors, RatesOfTwoBlocksCompound) {
    Box* box = ally();
    box->Status().blocks[tStatus::kDna].common[tParamOne::kAttackPoint] = {1000, 1000};
    box->bonus().common[tParamOne::kAttackPoint] = {-100, 5000};
    box->bonus().common[tParamOne::kAttackCount].value = -5;
    box->bonus().common[tParamOne::kHitPoint].rate = -2500;
    box->CalcCommonStatus();
    // Blocks apply one after the other, each adding its value before its rate in ten-thousandths:
    // (10000 + 1000) * 1.1 = 12100, then (12100 - 100) * 1.5 = 18000.
    EXPECT_EQ(box->AttackPoint(), 18000);
    // 1 - 5 would be -4, but the count stops at 1.
    EXPECT_EQ(box->AttackCount(), 1);
    EXPECT_EQ(box->HitPoint(), 750);
}

TEST_F(Actors, GoForTheNearestInSightUnlessSomebodyTaunts) {
    Box *hero = ally(), *far = foe("ene_fire", {400, 0}), *near = foe("ene_fire", {0, 300});
    // 551 lies beyond the 500 of the search curve, so it takes a taunt to make this one the
    // target.
    Box* unseen = foe("ene_fire", {551, 0});
    hero->AutoMode();
    step(0);
    EXPECT_EQ(hero->Target(), near);
    taunt(unseen, 1);
    step(0);
    EXPECT_EQ(hero->Target(), unseen);
    taunt(unseen, 0);
    // Erasing from the list hides the box from the hero, while the arena still owns and steps it.
    std::erase(foes, near);
    step(0);
    EXPECT_EQ(hero->Target(), far);
    std::erase(foes, far);
    step(0);
    EXPECT_EQ(hero->Nearest(), nullptr);
}

TEST_F(Actors, WalkAtTheirSpeedUntilTheyReachAndThenStrikeAfterEachReload) {
    load({.enemies = R"("ene_weak": {"AttackPoint": 100})"});
    Box *hero = ally("ene_weak"), *victim = foe("ene_fire", {450, 0});
    hero->AutoMode();
    step(0.125f, 7);  // chooses, decides, begins, and walks for half a second
    EXPECT_NEAR(hero->getPosition().length(), 50, 0.01f);
    EXPECT_TRUE(hero->IsTurnRight());
    for (int i = 0; i < 60 && victim->taken.empty(); ++i) step(0.125f);
    ASSERT_EQ(victim->taken.size(), 1u);
    // The reach is 50 plus half of each 100 wide box, 150 together, so from x = 300 the victim at
    // 450 can be struck.
    EXPECT_GE(hero->getPositionX(), 300);
    EXPECT_TRUE(nsUtility::gAbsoluteBoundingBox(victim).contains(victim->taken[0].location));
    // AtkWait is 2 seconds, 16 steps of 0.125: the fifteenth must bring nothing and the sixteenth
    // the blow. Such binary fractions add up without rounding.
    step(0.125f, 15);
    EXPECT_EQ(victim->taken.size(), 1u);
    step(0.125f);
    EXPECT_EQ(victim->taken.size(), 2u);
}

TEST_F(Actors, GiveUpATargetThatTheyHaveNotStruckForFiveSeconds) {
    Box *hero = ally(), *victim = foe("ene_fire", {300, 0});
    hero->AutoMode();
    // At 300 the victim is out of reach. Without these two states the hero neither walks up to it
    // nor chooses it again, so what is seen is the giving up alone.
    for (auto state : {CTargetable::kMoving, CTargetable::kTargeting}) hero->UnregisterDoing(state);
    hero->FixTarget(victim);
    step(1, 5);
    EXPECT_EQ(hero->Target(), victim);
    step(0);
    EXPECT_EQ(hero->Target(), nullptr);
}

TEST_F(Actors, ASeriesChargesExactlyItsPoints) {
    load({.enemies = R"("ene_quick": {"AttackCount": 3, "SpChargePoint": 5, "SpAtkPoint": 4})",
          .buffers = R"("own": {"Time": 9000})"});
    Box* hero = ally("ene_quick");
    // 5 points over 3 blows are 1.66 each in hundredths, and the first takes the 0.02 left over,
    // so the series ends on 5 and not on 4.98. The special attack costs 4 and is refused at 0,
    // 1.68 and 3.34.
    for (float points : {1.68f, 3.34f, 5.0f}) {
        EXPECT_FALSE(hero->SpecialAttack());
        EXPECT_TRUE(hero->Attack());
        EXPECT_FLOAT_EQ(hero->SpecialPoint(), points);
    }
    EXPECT_FALSE(hero->Attack()) << "it reloads";
    EXPECT_TRUE(hero->SpecialAttack());

    hero->RequestAddBuffer(tBuffParam::Find("own"), hero);
    // Two seconds end the reload but not the buffer, which has nine. The special attack left 5 - 4
    // = 1 point, to which the next blow adds nothing.
    step(2);
    EXPECT_TRUE(hero->Attack());
    EXPECT_NEAR(hero->SpecialPoint(), 1, 0.001f) << "none under a buffer of its own";
}

TEST_F(Actors, ARangedAttackStrikesAllInItsReachOnce) {
    load({.enemies = R"("ene_gun": {"AttackType": 1, "AttackRange": [2, 0, 0, 0, 0], "AttackPoint": 1000})"});
    Box* hero = ally("ene_gun");
    // The strike is 400 long and 40 high, and boxes count by their edges: 400 + 50 + 50 = 500
    // across and 20 + 50 = 70 up still touch, one more misses. The last place is behind a hero
    // that looks right.
    const std::pair<Vec2, size_t> kPlaces[] = {
        {{200, 0}, 1}, {{500, 70}, 1}, {{501, 0}, 0}, {{200, 71}, 0}, {{-200, 0}, 0}};
    for (auto& [place, hits] : kPlaces) foe("ene_fire", place);
    hero->TurnRight();
    hero->FixTarget(foes[0]);
    hero->Attack();
    int dealt = 0;
    for (size_t i = 0; i < foes.size(); ++i) {
        EXPECT_EQ(static_cast<Box*>(foes[i])->taken.size(), kPlaces[i].second) << i;
        EXPECT_EQ(foes[i]->DefendedDamage(hero->getTag()).second, 1000 - foes[i]->HitPoint());
        dealt += 1000 - foes[i]->HitPoint();
    }
    EXPECT_EQ(hero->AttackedDamage().second, dealt);
    EXPECT_EQ(hero->Target(), foes[0]);
}

TEST_F(Actors, AreThrownAwayFromTheBlowWithinHalfASecond) {
    Box* box = ally("ene_fire", {100, 0});
    box->Defend({.final = 1, .knockback = 64, .location = {130, 50}});
    step(0.25f);
    // Half of the time covers 62 of the 64, so the throw starts fast and fades. Only x changes,
    // though the blow lay higher as well.
    EXPECT_FLOAT_EQ(box->getPositionX(), 38);
    step(0.25f, 3);
    EXPECT_EQ(box->getPosition(), (Vec2{36, 0}));
}

TEST_F(Actors, EachStunTakesMorePointsThanTheOneBefore) {
    load({.enemies = R"("ene_frail": {"AbnormalRegistPoint": [10, 0]})",
          .curves = R"("cv_chara_regist_stun_0000": {"Curve": "0:2 10:52 100:52"})"});
    Box* box = ally("ene_frail");
    auto hitsToStun = [&] {
        int hits = 0;
        for (; hits < 99 && !box->CheckAbnormal(kStun); ++hits) box->Defend({.final = 1, .stunPoint = 1});
        return hits;
    };
    // The resistance is the 10 of the record plus the curve at the number of earlier stuns: 10 + 2
    // = 12, then 10 + 7 = 17, as the curve climbs by 5 a stun.
    EXPECT_EQ(hitsToStun(), 12);
    box->Defend({.final = 1, .stunPoint = 9});  // counts for nothing
    box->Progress(2);
    EXPECT_EQ(hitsToStun(), 17);
    EXPECT_EQ(box->BufferList().size(), 1u) << "it began again in the frame in which it ran out";
    EXPECT_FALSE(box->CheckAbnormal(kPoison)) << "no hit has brought any";
}

TEST_F(Actors, TheStunnedDropTheirPlansAndMakeNone) {
    Box* hero = ally();
    foe("ene_fire", {450, 0});
    hero->AutoMode();
    // Three steps go by before it walks, so the fourth leaves the hero in motion, with a plan to
    // lose.
    step(0.125f, 4);
    hero->Defend({.final = 1, .stunPoint = 10});
    Vec2 place = hero->getPosition();
    // The stun lasts 2 seconds, which are these 16 steps; the next one may plan again.
    step(0.125f, 16);
    EXPECT_EQ(hero->getPosition(), place);
    EXPECT_TRUE(hero->Command().Empty());
    step(0.125f);
    EXPECT_FALSE(hero->Command().Empty());
}

TEST_F(Actors, FallRidOfAllThatLayOnThem) {
    load({.abilities = R"("up": {"Kind": 1, "TargetParam": 1, "Amount": 50})",
          .buffers = R"("up": {"AbilityId": "up", "Time": 9000})"});
    Box* box = ally();
    box->RequestAddBuffer(tBuffParam::Find("up"), box);
    box->RequestAbnormalRegist(kPoison, box);
    // Hit points stop at 0 instead of -4000, and a blow that fells does not stun, though 99 is far
    // above the resistance of 10.
    box->Defend({.final = 5000, .stunPoint = 99});
    EXPECT_EQ(box->HitPoint(), 0);
    EXPECT_FALSE(box->CheckAbnormal(kStun));
    box->Kill();
    step(1);
    EXPECT_EQ(box->AttackPoint(), 10000);
    EXPECT_TRUE(box->BufferList().empty());
    box->Revive();
    EXPECT_EQ(box->HitPoint(), 1000);
}

TEST_F(Actors, ForgetWhoIsGone) {
    Box* hero = ally();
    RefPtr<Box> passing = makeRef<Box>("ene_fire");
    foes = {passing.get()};
    step(0);
    hero->FixTarget(passing.get());
    hero->Defend({.final = 1, .attacker = passing.get()});
    // The getters hand out raw pointers from this list, so it is emptied before the box goes.
    foes.clear();
    passing = nullptr;
    // A reference still waiting in the pool would keep the box alive, and the checks below would
    // prove nothing.
    pool.empty();
    for (auto* known : {hero->TrackingTarget(), hero->Nearest(), hero->LatestAttackedTarget()})
        EXPECT_EQ(known, nullptr);
    EXPECT_TRUE(hero->Attack());
}

TEST_F(Actors, RunWhereTheSceneLeadsThemWhateverLayerTheyAreIn) {
    RefPtr<Node> layer = Node::create();
    layer->setPosition(30, 10);
    layer->setScale(2);
    Box* box = ally();
    layer->addChild(box);
    box->setVisible(false);
    // Declared before the command, because the callback refers to it for as long as the command
    // lives.
    int arrivals = 0;
    CCommand command;
    command.Enabled(true);
    command.Push(
        box->RunTo({.destination = {180, 10}, .seconds = 2, .shows = true, .arrived = [&] { ++arrivals; }}));
    // The destination is given outside the layer: (180 - 30) / 2 = 75 within it. The first
    // Progress only begins the run, and the arrival is told one Progress after the place is
    // reached.
    for (float x : {0, 50, 75}) {
        command.Progress(1);
        EXPECT_EQ(box->getPosition(), (Vec2{x, 0}));
    }
    EXPECT_TRUE(box->isVisible() && box->IsTurnRight());
    EXPECT_EQ(arrivals, 0);
    command.Progress(1);
    EXPECT_EQ(arrivals, 1);
}

}  // namespace
