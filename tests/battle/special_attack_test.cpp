// The course of a special attack, and whom it reaches.
#include "game/battle/script/special_attack.h"

#include "game/battle/script/buffer.h"
#include "tests/battle/arena.h"

namespace {

using nsScript::CSpecialAttack;

// Drives special attacks step by step in an arena of plain fighters and checks whom they strike,
// when, and with what effect. A test loads its records, places allies and foes, and only then
// calls start(), which takes the first of each as owner and target. progress() moves the attack on
// through its script: begin first, then exec. The fighters keep a list of the blows they took, and
// most checks read that list or their hit points. The scripts written here serve several tests,
// others write their own.
struct SpecialAttacks : Arena {
    SpecialAttacks() {
        // It never triggers a blow, so the whole strike falls when exec ends. Two steps are enough
        // for that.
        files.write("lua/chara_sp/plain.lua", "function begin() end function exec() end");
        files.write("lua/chara_sp/twice.lua", R"(
            function wait(seconds) luaWait(gInstance, seconds) coroutine.yield() end
            function begin() wait(1) end
            function exec() luaMotion(gInstance) luaTrigger(gInstance) wait(1) luaTrigger(gInstance) wait(1) end)");
    }

    // The owner is the first ally, the target the first foe.
    void start(const char* id = "it") {
        attack = CSpecialAttack::create(tSpAttackParam::Find(id));
        attack->SetOwner(allies[0]);
        attack->SetTarget(foes[0]);
        // The getters hand out the lists as they are at the time of the call, so the attack can
        // notice a fighter who has left since.
        attack->SetFriendListGetter([this] { return allies; });
        attack->SetTargetListGetter([this] { return foes; });
        attack->Start();
    }
    // A step is as long as the waits in the script above, so each step passes one wait.
    void progress(int steps) {
        while (steps-- > 0) attack->Progress(1);
    }

    RefPtr<CSpecialAttack> attack;
};

// Count is 3 but the script triggers twice, so the third blow is left for its end. Only that last
// one brings the buffer and the knock-back.
TEST_F(SpecialAttacks, HitWhenTheScriptSaysAndWithWhatIsLeftAtItsEnd) {
    load(
        {.abilities = R"("weak": {"Kind": 1, "TargetParam": 1, "Amount": -1})",
         .buffers = R"("weak": {"AbilityId": "weak", "Time": 9000})",
         .attacks =
             R"("it": {"Script": "twice", "Subject": 64, "Count": 3, "Amount": 100, "BuffIds": "weak|unknown"})",
         .curves = R"("cv_knockback_distance_0000": {"Curve": "0:20 100:20"})"});
    Box *owner = ally(), *victim = foe(), *leaving = foe();
    start();
    // Set after Start() but still before exec asks for the motion.
    attack->SetMotionListener([] { return 4.0f; });
    progress(1);
    EXPECT_TRUE(attack->IsBeginning());
    // Comes after the first step and is never struck, though it stands there before the first
    // blow: the targets are chosen by then.
    Box* late = foe();
    progress(1);
    EXPECT_FALSE(attack->IsBeginning());
    EXPECT_TRUE(victim->taken.empty());

    progress(1);
    // Struck once by the first trigger, then gone from the list, so the later blows pass it by.
    std::erase(foes, leaving);
    progress(1);
    step(0.5f);
    EXPECT_EQ(victim->taken.size(), 2u);
    // Two blows are in, but strength and place are still untouched.
    EXPECT_EQ(victim->AttackPoint(), 10000);
    EXPECT_EQ(victim->getPosition(), Vec2{});

    progress(1);
    step(0.5f);
    EXPECT_EQ(victim->taken.size(), 3u);
    // The buffer takes one point from 10000. The unknown name beside it in the record does no
    // harm.
    EXPECT_EQ(victim->AttackPoint(), 9999);
    EXPECT_FLOAT_EQ(victim->getPosition().length(), 30);
    EXPECT_EQ(victim->BufferList().at(0)->GetSource(), owner);
    EXPECT_EQ(leaving->taken.size(), 1u);
    EXPECT_TRUE(late->taken.empty());

    progress(1);
    // The motion of 4 began in the third step. The script is over in the fifth, but the attack
    // lasts until the seventh.
    EXPECT_FALSE(attack->IsFinished()) << "its motion still runs";
    progress(1);
    EXPECT_TRUE(attack->IsFinished());
}

TEST_F(SpecialAttacks, ReachThoseWhomTheirSubjectNames) {
    // The owner and a friend; the target, one at the edge of its circle, the weakest, one who is stunned, one
    // by the owner.
    const std::pair<int, const char*> kCases[] = {
        {0, "......."},   {1, "..x...."},   {3, "..x.x.."},   {4, ".....x."},
        {16, "..xx..."},  {24, "......x"},  {64, "..xxxxx"},  {96, "......."},
        {129, "x......"}, {133, "xx....."}, {144, "x......"}, {192, "xx....."},
    };
    // Subjects from 128 up turn to the owner's own side, as 129 = 128 + 1, the smaller ones to the
    // foes. Circles reach 250: around the target at 1000, the foe at 1250 is struck and the one at
    // 1251 is not. For the same reason 144 misses the friend at -251.
    for (auto [subject, expected] : kCases) {
        load({.attacks =
                  R"("it": {"Script": "plain", "Amount": 10, "Subject": )" + std::to_string(subject) + "}"});
        std::vector<Box*> all{ally(),
                              ally("ene_fire", {-251, 0}),
                              foe("ene_fire", {1000, 0}),
                              foe("ene_fire", {1250, 0}),
                              foe("ene_fire", {1251, 0}),
                              foe("ene_fire", {2000, 0}),
                              foe("ene_fire", {100, 0})};
        all[4]->lose(500);
        // The wound that makes this one the weakest must not count as a blow of the attack.
        all[4]->taken.clear();
        all[5]->RequestAbnormalRegist(kStun, nullptr);
        start();
        progress(2);
        std::string hit;
        // Exactly one blow counts, so a fighter struck twice would show up as a mistake too.
        for (Box* box : all) hit += box->taken.size() == 1 ? 'x' : '.';
        EXPECT_EQ(hit, expected) << subject;
    }
}

TEST_F(SpecialAttacks, DealAShareOfTheStrengthAndAbsorb) {
    load({.enemies = R"("ene_double": {"AttackPoint": 1000, "AttackCount": 2})",
          .attacks =
              R"("it": {"Script": "plain", "Subject": 1, "StrengthRate": 15000, "AbsorptionRate": 5000})"});
    Box *owner = ally("ene_double"), *victim = foe(), *other = foe();
    // Makes room for what is absorbed, which could not be seen at full hit points.
    owner->lose(500);
    owner->FixTarget(other);
    start();
    // Seeded right before the strike, so that the spread is the same in each run: 300 * 1.04 =
    // 312, and half of that, 156, goes to the owner.
    CAppTool::InitRand(17);  // a spread of 1.04
    progress(2);
    EXPECT_EQ(victim->HitPoint(), 1000 - 312);
    EXPECT_EQ(owner->HitPoint(), 500 + 156);
    // The attack strikes its own target and leaves alone the one the owner had fixed.
    EXPECT_EQ(owner->Target(), other);
}

TEST_F(SpecialAttacks, HealAndCureWhatTheirRecordNames) {
    load({.attacks = R"("it": {"Script": "plain", "Subject": 129, "Trigger": 1, "Amount": 100, "Cure": 2})"});
    Box* owner = ally();
    // It takes no part in the healing, but start() needs a first foe as the target.
    foe();
    for (auto condition : {kStun, kPoison}) owner->RequestAbnormalRegist(condition, nullptr);
    owner->lose(480);
    start();
    CAppTool::InitRand(331);  // a spread of 1.04
    progress(2);
    EXPECT_EQ(owner->HitPoint(), 604);
    // Only the poison is cured. The stun, which the record doesn't name, stays.
    EXPECT_TRUE(owner->CheckAbnormal(kStun));
    EXPECT_FALSE(owner->CheckAbnormal(kPoison));
}

TEST_F(SpecialAttacks, WithAMissingOrFaultyScriptWaitUntilTheyAreStopped) {
    files.write("lua/chara_sp/faulty.lua", "function begin() end function exec() luaWait(gInstance) end");
    load(
        {.attacks =
             R"("*": {"Subject": 1, "Amount": 10}, "faulty": {"Script": "faulty"}, "missing": {"Script": "missing"}, "bare": {})"});
    ally();
    Box* victim = foe();
    // A record without any script gives no attack at all, unlike one whose script is missing or
    // fails.
    EXPECT_EQ(CSpecialAttack::create(tSpAttackParam::Find("bare")), nullptr);
    for (auto* id : {"faulty", "missing"}) {
        start(id);
        progress(5);
        EXPECT_FALSE(attack->IsFinished()) << id;
        // Stopping ends the attack without dealing what was left, so the victim is never struck.
        attack->Stop();
        progress(2);
        EXPECT_TRUE(attack->IsFinished()) << id;
    }
    EXPECT_TRUE(victim->taken.empty());
}

TEST_F(SpecialAttacks, PutTheirEffectsWhereTheScriptSays) {
    files.write("lua/chara_sp/show.lua", R"(function begin()
        luaPlay(gInstance, XAE, "a", 10, 20, 0, 3, 3, MULTI, FAR, OFF, OFF, SCALE_TARGET)
        luaPlay(gInstance, PARTICLE, "b", 10, 20, 45, 99, UNIT, NEAR, OFF, OFF)
        luaPlay(gInstance, XAE, "c", 0, 0, 0, 1, 1, OWNER, NEAR, OFF, OFF)
    end)");
    load({.attacks = R"("it": {"Script": "show", "Subject": 64})"});
    RefPtr<Node> front = Node::create(), back = Node::create();
    // The layers belong to the class, not to one attack, and so also serve the second start below.
    CSpecialAttack::ForegroundLayer(front.get());
    CSpecialAttack::BackgroundLayer(back.get());
    Box* owner = ally();
    foe("ene_fire", {100, 0});
    foe("ene_fire", {300, 0})->setScale(2);
    start();
    // Switched off before the first step, in which begin would play the effects.
    attack->EffectEnable(false);
    progress(1);
    EXPECT_EQ(back->getChildrenCount(), 0u);

    start();
    progress(1);
    ASSERT_EQ(back->getChildrenCount(), 2u);
    EXPECT_EQ(back->getChildren()[0]->getPosition(), (Vec2{110, 20}));
    // The place within the effect grows with the target's scale of 2: 300 + 10 * 2 = 320 and 20 *
    // 2 = 40. The scale does likewise: 3 * 2 = 6.
    EXPECT_EQ(back->getChildren()[1]->getPosition(), (Vec2{320, 40}));
    EXPECT_EQ(back->getChildren()[1]->getScale(), 6);
    EXPECT_EQ(front->getChildrenCount(), 0u) << "particles without a file are over at once";
    EXPECT_EQ(owner->getChildrenCount(), 2u);
    attack->Stop();
    // Stop() takes away the attack's effects. The one child left is not among them.
    EXPECT_EQ(back->getChildrenCount() + owner->getChildrenCount(), 1u);
}

}  // namespace
