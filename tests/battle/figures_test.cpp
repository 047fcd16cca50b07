// The sample world's actors on the screen, with their gauges, and the panels around them.
#include <deque>

#include "game/app/scene/scene_manager.h"
#include "game/battle/actor/player.h"
#include "game/battle/actor/slayer.h"
#include "game/battle/actor/zako.h"
#include "game/battle/script/settings.h"
#include "game/battle/script/special_attack.h"
#include "game/battle/ui/commentary.h"
#include "game/battle/ui/header.h"
#include "game/battle/ui/hit_point.h"
#include "game/battle/ui/marks.h"
#include "game/battle/ui/popups.h"
#include "game/battle/ui/status_panel.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/quest/raid.h"
#include "game/ui/chara/chara_spine.h"
#include "game/ui/layout/find.h"
#include "game/ui/xae/xae.h"
#include "tests/support/game_test.h"

namespace {

using namespace nsBattle;
using namespace nsBattle::nsCharacter;
using namespace nsBattle::nsUI;
using nsScript::CSpecialAttack;

// Puts actors, gauges and panels into a running scene and moves them by hand, a sixtieth of a
// second at a time. enter() gives an actor its gauge and status and leaves it in manual mode, so
// that it acts only when a test wants it to. play() then advances the entered actors, whatever
// else the test passes in, and finally the scene by a frame. The tests read the results from the
// actors or from widgets found by name.
constexpr float kStep = 1 / 60.0f;

struct Field : GameTest {
    Field() {
        open("test_blank");
        ground = Layout::create();
        ground->setContentSize({640, 1136});
        ground->setBackground(Layout::Background::Solid);
        ground->setBackgroundColor({90, 140, 110});
        CSceneManager::AddToStable(ground, 100);
        // As a child of the ground the settings stay alive for the whole test; nothing else here
        // holds them.
        add(nsScript::CSettings::create("lua/battle_settings_single.lua"));
        CSpecialAttack::ForegroundLayer(ground);
    }
    template <class T>
    T* add(T* node, Vec2 place = {}) {
        node->setPosition(place);
        ground->addChild(node);
        return node;
    }
    template <class Actor>
    Actor* enter(Actor* actor, Vec2 place) {
        actors.push_back(add(actor, place));
        // The list has already grown, so tags start at 1 and differ for every actor.
        actor->setTag(static_cast<int>(actors.size()));
        actor->setScale(0.8f);
        // play() uses the gauge of each actor without asking whether there is one.
        actor->Attach(CHitPoint::create());
        actor->CalcCommonStatus();
        actor->Fix();
        // Otherwise actors would start fighting while a test is still placing them.
        actor->ManualMode();
        return actor;
    }
    CPlayer* player(const char* id, Vec2 place) {
        tUserCharaOne chara;
        chara.charaId = id;
        chara.level = 10;
        // Only the first slot is filled; the panel's test relies on the others being empty.
        chara.dnaIds[0] = "dna_jp_000102";
        return enter(CPlayer::create(&chara), place);
    }
    // An enemy of the first wave's species, for the test to change.
    tEnemyParam* enemy(int type, const char* species = "cha0001") {
        tEnemyParam& record = enemies.emplace_back();
        // The caller may go on changing the record, since the returned pointer stays good when
        // further enemies are added.
        record.id = "ene_test";
        record.sourceChara = species;
        record.name = "Stray";
        record.type = type;
        record.costume = record.attackCount = 1;
        record.scale = record.atkWait = 1;
        record.hp = record.attackPoint = 1000;
        return &record;
    }
    // Frames in which the actors, and what else the test names, take their steps.
    void play(int count, const std::function<void()>& more = nullptr) {
        while (count-- > 0) {
            for (CTargetable* actor : actors) {
                actor->Progress(kStep);
                actor->Update();
                // The gauge follows its owner's step, so it works with the hit points and place of
                // this frame.
                actor->HitPointGuage()->Update();
                actor->HitPointGuage()->Progress(kStep);
            }
            // Before the frame, so that pictures show panels and actors at the same moment.
            if (more) more();
            frames(1);
        }
    }
    void TearDown() override {
        GameTest::TearDown();
        for (CTargetable* actor : actors) actor->Terminate();
    }
    static float widthOf(Node* root, const char* name) {
        // The content size leaves out scaling, so widths are comparable whatever the scale of the
        // parents.
        return CAppUIUtil::GetWidget(static_cast<Widget*>(root), name)->getContentSize().width;
    }

    Layout* ground;
    tActors actors;
    // A deque doesn't move its elements when it grows at the end, as a vector may.
    std::deque<tEnemyParam> enemies;
};

TEST_F(Field, AnAlienReachesFromItsFrontAndIsItsModelsOnlyDriver) {
    tEnemyParam* record = enemy(2);
    record->scale = 1.25f;
    CAlien* alien = enter(CAlien::create(record), {300, 400});
    EXPECT_EQ(alien->HitRect(), Rect(-48, 0, 96, 118));
    // The reach starts at the front edge of the body, at -48, and goes 80 further to the left.
    EXPECT_EQ(alien->AttackRect(), Rect(-128, 4, 80, 110));
    alien->TurnRight();
    // The turned rectangle is read only after the status has been calculated again. It is the
    // mirror image, from 48 to 128.
    alien->CalcCommonStatus();
    EXPECT_EQ(alien->AttackRect(), Rect(48, 4, 80, 110));

    bool isDue = false;
    alien->Model()->AddDelayFunc(0.5f, [&] { isDue = true; });
    // Half a second is 30 frames: 28 are too few and 32 enough. A model driven twice in each frame
    // would be due after about 15.
    frames(28);
    EXPECT_FALSE(isDue);
    frames(4);
    EXPECT_TRUE(isDue);
}

TEST_F(Field, BlowsFallWhenTheMotionsSay) {
    // The numbers are the frames from the start of the motion to its blow, one for each kind of
    // enemy.
    const std::pair<CTargetable*, int> kFrames[] = {{enter(CAlien::create(enemy(2)), {300, 400}), 17},
                                                    {enter(CZako::create(enemy(0)), {300, 400}), 24}};
    CPlayer* victim = player("cha0003", {220, 400});
    for (auto [attacker, expected] : kFrames) {
        int before = victim->HitPoint(), count = 0;
        attacker->SetTargetListGetter([victim](unsigned) { return tActors{victim}; });
        attacker->FixTarget(victim);
        attacker->AutoMode();
        play(3);  // it decides, it begins; and a step lies between its commands
        // The limit of 99 ends the loop when no blow falls, and the comparison below then fails.
        for (; count < 99 && victim->HitPoint() == before; ++count) play(1);
        EXPECT_NEAR(count, expected, 1) << attacker->GetClassName();
        // play() moves every actor, so the first attacker has to stop before the second one is
        // timed.
        attacker->ManualMode();
        // A blow may have thrown the victim back, out of the next attacker's reach.
        victim->setPosition(220, 400);
    }
}

TEST_F(Field, EnemiesHaveASpecialAttackAtEachOfTheirThresholds) {
    tEnemyParam* record = enemy(4);
    // In percent: with 1000 hit points the limits are 500 and 200.
    record->spAtkHpCondition[0] = 50;
    record->spAtkHpCondition[1] = 20;
    auto attacksAfter = [&](CAlien* boss, std::initializer_list<int> blows) {
        boss->Attach(CSpecialAttack::create(tSpAttackParam::Find("spa_tumble")));
        std::string attacks;
        for (int blow : blows) {
            boss->Defend({.final = blow});
            attacks += boss->SpecialAttack() ? 'x' : '.';
        }
        return attacks;
    };
    // 501 left is still above the first limit and 500 reaches it; 201 and 200 do the same at the
    // second. The last blow finds both used up.
    EXPECT_EQ(attacksAfter(enter(CBoss::create(record), {}), {499, 1, 299, 1, 1}), ".x.x.");
    // One blow past both limits brings a single attack, and the second limit isn't made up for
    // later.
    EXPECT_EQ(attacksAfter(enter(CBoss::create(record), {}), {900, 1}), "x.");
    // This boss enters at 400, already below the first limit, so 399 triggers nothing and only 200
    // does.
    CRaidBoss* raid = enter(CRaidBoss::create(record, {.hp = 400, .hpMax = 1000}), {});
    EXPECT_EQ(raid->HitPoint(), 400);
    EXPECT_EQ(attacksAfter(raid, {1, 199}), ".x");
}

TEST_F(Field, EverySpecialAttackOfTheSampleWorldComesToItsEnd) {
    CPlayer* owner = player("cha0002", {200, 400});
    owner->TurnRight();
    tEnemyParam* record = enemy(0);
    // Enough hit points to outlast all the attacks, which share this one victim.
    record->hp = 100000;
    CTargetable* victim = enter(CZako::create(record), {320, 400});
    owner->SetFriendListGetter([owner](unsigned) { return tActors{owner}; });
    owner->SetTargetListGetter([victim](unsigned) { return tActors{victim}; });
    std::vector<const tSpAttackParam*> all;
    tSpAttackParam::FindAll(&all);
    // With an empty list the loop would check nothing and the test would pass.
    ASSERT_FALSE(all.empty());
    for (const tSpAttackParam* one : all) {
        CSpecialAttack* attack = CSpecialAttack::create(one);
        owner->Attach(attack);
        // Earlier attacks may have moved the victim.
        victim->setPosition(280, 400);
        attack->SetTarget(victim);
        attack->Start();
        // The damage adds up over all attacks, so each one is measured from where the last left
        // off.
        int before = owner->AttackedDamage().second;
        // Six parts of 28 frames are 2.8 seconds, the time within which each attack must end.
        for (int part = 0; part < 6; ++part) {
            play(28, [&] { attack->Progress(kStep); });
            picture(one->id + std::to_string(part));
        }
        EXPECT_TRUE(attack->IsFinished()) << one->id;
        // An attack that only strengthens its owner does no damage but leaves a buffer.
        EXPECT_TRUE(owner->AttackedDamage().second > before || !owner->BufferList().empty()) << one->id;
    }
}

TEST_F(Field, SmallEnemiesKeepTheirSideAndReturnToIdling) {
    std::vector<CZako*> small;
    // The species stands first and last, to compare two of a kind. The third enemy, when the list
    // holds two, gets type 1 and the others type 0.
    for (auto* species : {"cha0001", "cha0019", "cha0046", "cha0070", "cha0001"})
        small.push_back(
            enter(CZako::create(enemy(small.size() == 2, species)), {90.0f + 110 * small.size(), 400}));
    CZako* zako = small[0];
    // Two of a kind that entered together mustn't idle in step.
    EXPECT_NE(zako->Animation()->CurrentFrame(), small[4]->Animation()->CurrentFrame());
    small[4]->ToSilhouette();
    zako->TurnRight();
    zako->CalcCommonStatus();
    EXPECT_TRUE(zako->IsTurnRight());

    zako->AutoMode();
    zako->Defend({.final = 1, .falter = true});
    play(5);
    // Faltering moves the animation past frame 32; a return to below 30 means that it is idling
    // again.
    EXPECT_GT(zako->Animation()->CurrentFrame(), 32);
    picture("hurt");
    play(40);
    EXPECT_LT(zako->Animation()->CurrentFrame(), 30);
    zako->Kill();
    wait(2);
    // The fallen stay on this frame and don't go back to idling.
    EXPECT_EQ(zako->Animation()->CurrentFrame(), 70);
}

TEST_F(Field, SmallEnemiesGoOnStrikingWhenTheyAreCharged) {
    tEnemyParam* record = enemy(0);
    // Blows of one point leave the victim standing for the whole five seconds.
    record->attackPoint = record->spAtkPoint = record->spChargePoint = 1;
    CPlayer* victim = player("cha0003", {220, 400});
    CZako* zako = enter(CZako::create(record), {300, 400});
    zako->SetTargetListGetter([victim](unsigned) { return tActors{victim}; });
    zako->AutoMode();
    int blows = 0;
    // Counting calls shows every blow, however little it takes.
    victim->SetDefendListener([&](auto&) { ++blows; });
    play(300);
    EXPECT_GE(blows, 2);
}

TEST_F(Field, WhoHasNoPictureStillFights) {
    // One species has no picture and the other doesn't exist, so reports of missing files are
    // expected.
    mayMiss("file: *");
    CPlayer* victim = player("cha0001", {300, 400});
    for (CTargetable* bare : tActors{enter(CZako::create(enemy(0, "cha0005")), {300, 420}),
                                     enter(CAlien::create(enemy(2, "unknown")), {300, 420})}) {
        victim->setPosition(300, 400);
        bare->AutoMode();
        // Without a picture there is no size either, so the blow below has to land without one.
        EXPECT_EQ(bare->Size(), Size{});
        bare->SetTargetListGetter([victim](unsigned) { return tActors{victim}; });
        bare->ToSilhouette();
        play(40);
        // The blow can't depend on a motion being there to time it.
        EXPECT_GT(bare->AttackedDamage().second, 0);
        bare->Defend({.final = 1, .falter = true});
        play(2);
        bare->Kill();
        // Takes the first enemy out of the fight before the second has its turn.
        bare->ManualMode();
    }
}

TEST_F(Field, ASlayerSparklesOnceUntilItsBearerFalls) {
    CPlayer* hero = player("cha0001", {300, 400});
    // The sparkle is counted as children of the model, so the number without it comes first.
    size_t plain = hero->Model()->getChildrenCount();
    auto slayer = std::make_shared<nsAttachment::CSlayer>(2);
    hero->Attach(slayer);
    hero->Idle(false);
    hero->Idle(false);
    // Idling twice still adds the two nodes only once.
    EXPECT_EQ(hero->Model()->getChildrenCount(), plain + 2);
    hero->Kill();
    EXPECT_EQ(hero->Model()->getChildrenCount(), plain);
}

TEST_F(Field, AGaugeShowsAHitWithALagAndThenHides) {
    CAlien* alien = enter(CAlien::create(enemy(2)), {300, 400});
    CHitPoint* gauge = alien->HitPointGuage();
    play(2);
    // Nothing has happened to its owner yet, so the gauge stays hidden.
    EXPECT_FALSE(sees("btl_bar_2"));
    float full = widthOf(gauge, "btl_bar_2");
    alien->Defend({.final = 500});
    play(3);
    float left = find("btl_bar_2")->getWorldBox().x;
    // btl_bar_2 jumps to the new value at once, while btl_bar_1 behind it still shows nearly the
    // old one and catches up within 40 steps.
    EXPECT_FLOAT_EQ(widthOf(gauge, "btl_bar_2"), full / 2);
    EXPECT_GT(widthOf(gauge, "btl_bar_1"), full * 0.95f);
    play(40);
    EXPECT_FLOAT_EQ(widthOf(gauge, "btl_bar_1"), full / 2);
    alien->Defend({.final = -500});
    play(2);
    // A healing has no lag: both bars are full after two steps.
    EXPECT_FLOAT_EQ(widthOf(gauge, "btl_bar_1"), full);
    // The left edge was measured at half width, so the bar shrinks from its right end only.
    EXPECT_FLOAT_EQ(find("btl_bar_2")->getWorldBox().x, left);
    EXPECT_FLOAT_EQ(find("btl_bar_2")->getWorldBox().width, full) << "whatever the scale of its owner";
    // 180 steps are three seconds without a change.
    play(180);
    EXPECT_FALSE(sees("btl_bar_2"));
    alien->RequestAddBuffer(tBuffParam::Find("buf_sleepy"), nullptr);
    play(2);
    // A weakening buffer lights the one arrow and not the other.
    EXPECT_TRUE(sees("btl_yaz2") && !sees("btl_yaz1"));
    // Exactly what is left after the healing, so its owner falls and the gauge goes at once.
    alien->Defend({.final = 1000});
    play(1);
    EXPECT_FALSE(sees("btl_bar_2"));
}

TEST_F(Field, ARaidBossesGaugeCountsHundredsOfMillions) {
    CRaidBoss* boss =
        enter(CRaidBoss::create(enemy(5), {.hp = 300'000'000, .hpMax = 400'000'000}), {450, 400});
    // Replaces the gauge from enter() with one made for raid bosses. It is a child of the ground,
    // not of the boss.
    boss->Attach(add(CHitPoint::create<CRaidBoss>()));
    play(2);
    // 300 million times a hundred doesn't fit into 32 bits, so the percentage can't be worked out
    // in plain int.
    EXPECT_EQ(boss->HitPointGuage()->Percent(), 75);
    EXPECT_EQ(text("txt_name") + " " + text("txt_hp2") + "/" + text("txt_hp1"), "Stray 300000000/400000000");
}

TEST_F(Field, ThePanelTellsAllAboutItsOwner) {
    CPlayer* hero = player("cha0002", {200, 400});
    hero->User("Alice");
    auto* panel = add(nsUI::CStatus::create());
    // The panel isn't an actor, so it has to be moved along by hand.
    auto run = [&](int count) { play(count, [&] { panel->Progress(kStep); }); };
    run(1);
    EXPECT_FALSE(sees("btl_window1"));
    panel->SetOwner(hero);
    panel->Show(nsUI::CStatus::kHelper);
    // Seven steps are enough to open the panel, and as many close it below.
    run(7);
    EXPECT_EQ(text("btl_txt_name"), "Pubulon");
    EXPECT_EQ(text("btl_helper_name"), "Alice");
    EXPECT_EQ(text("panel_dna_1"), tDNAParam::Find("dna_jp_000102")->name.str());
    EXPECT_EQ(text("panel_dna_5"), "---");

    // Leaves exactly 300 hit points, whatever the level gives the hero.
    hero->Defend({.final = hero->HitPoint() - 300});
    for (auto* id : {"buf_cheer", "buf_sleepy"}) hero->RequestAddBuffer(tBuffParam::Find(id), nullptr);
    hero->RequestAbnormalRegist(kStun, nullptr);
    run(20);
    EXPECT_EQ(text("btl_bar_num1"), "300/" + std::to_string(hero->HitPointMax()));
    EXPECT_EQ(text("btl_txt_condition_up"), "Cheered");
    // The sleepy buffer and the stun point down; the cheering one doesn't.
    EXPECT_EQ(count("btl_yaz_down"), 2u);
    picture("open");
    panel->Hide();
    run(7);
    EXPECT_FALSE(sees("btl_window1"));
}

TEST_F(Field, PopUpsLeaveByThemselvesAndTheOldestIsTakenAgain) {
    // Pop-ups come from a pool, and without one create() has nothing to give.
    EXPECT_EQ(CNumberDamage::create(), nullptr);
    add(TPool<CNumberDamage>::create());
    add(TPool<CNumberCritical>::create());
    add(TPool<CBalloon>::create());
    size_t before = ground->getChildrenCount();
    // The second round works with the nodes returned by the first and must look the same.
    for (int round = 0; round < 2; ++round) {
        std::vector<CNumber*> numbers;
        for (unsigned i = 0; i <= 10; ++i) {
            numbers.push_back(add(CNumberDamage::create(), {60.0f + 50 * i, 300.0f + 40 * i}));
            numbers.back()->Value(i * 77);
            numbers.back()->Start();
        }
        // The pool holds ten, so the eleventh request takes back the oldest while it is still
        // showing.
        EXPECT_EQ(numbers[10], numbers[0]);
        CNumber* great = add(CNumberCritical::create(), {200, 800});
        great->Value(123456);
        great->Start();
        // Five digits are the most that is shown, so larger values stop at 99999.
        EXPECT_EQ(great->Value(), 99999u);
        add(CBalloon::create("Thick Fur 2"), {420, 900})->Start(round);
        wait(0.3f);
        picture("shown");
        // Ten numbers, not eleven, with the critical one and the balloon.
        EXPECT_EQ(ground->getChildrenCount(), before + 12);
        EXPECT_NEAR(great->getChildren().back()->getWorldBox().midX(), 200, 1);
        EXPECT_EQ(text("btl_txt_hukidashi"), "Thick Fur 2");
        wait(1.4f);
        EXPECT_EQ(ground->getChildrenCount(), before);
    }
}

TEST_F(Field, MarksFollowTheirOwnerForFiveSeconds) {
    add(TPool<CSelection>::create());
    add(TPool<CUserIcon>::create());
    CPlayer* hero = player("cha0001", {200, 400});
    CSelection* mark = add(CSelection::create());
    CUserIcon* icon = add(CUserIcon::create(), nsScript::CSettings::UserIconOffset());
    icon->setScale(nsScript::CSettings::UserIconScale());
    mark->SetOwner(hero);
    icon->SetOwner(hero);
    mark->Show(CSelection::kAlly);
    icon->Show();
    // Only the mark is told to hide by itself; the icon is left without a limit.
    mark->AutoHide(true);
    auto pass = [&](float time) {
        for (CMarker* marker : {static_cast<CMarker*>(mark), static_cast<CMarker*>(icon)})
            marker->Progress(time);
    };
    // Moves the hero after the marks have been given their owner, so they have to follow.
    hero->setPositionX(250);
    pass(0.25f);
    play(5);
    picture("shown");
    EXPECT_NEAR(find("btl_mark_ally")->getPosition().distance({250, 400 + hero->Size().height + 4}), 0,
                0.01f);
    EXPECT_FALSE(sees("btl_mark_enemy"));
    // With the quarter second from before this makes five seconds.
    pass(4.75f);
    EXPECT_FALSE(sees("btl_mark_ally"));
    EXPECT_TRUE(sees("btl_user_icon"));
}

TEST_F(Field, TheHeaderSlidesInAndCountsOneByOne) {
    CHeader* header = add(CHeader::create());
    CGameSpeed* speed = add(CGameSpeed::create());
    auto run = [&](int count, float time = kStep) { play(count, [&] { header->Progress(time); }); };
    int menus = 0;
    header->SetMenuClickedListener([&] { ++menus; });
    // Before it is shown, the header lies above the upper edge of the screen, at 1136.
    EXPECT_GE(find("panel_animation")->getWorldBox().y, 1136);
    header->Show(CHeader::kWithMenu);
    // With true the gold counts up by one in each step, so 45 steps show 45 of 250. With false the
    // eggs are there at once.
    header->Gold(250, true);
    header->Egg(2, false);
    run(45);
    // Frames in which no time passes for the header: the scene is drawn but the count stands
    // still.
    run(5, 0);
    EXPECT_EQ(find("panel_animation")->getWorldBox().maxY(), 1136);
    EXPECT_EQ(text("btl_txt_gld_num") + " " + text("btl_txt_egg_num"), "45 2");
    tap("btl_button_menu");
    EXPECT_EQ(menus, 1);
    picture("shown");
    header->Show(CHeader::kWithoutMenu);
    EXPECT_FALSE(sees("btl_button_menu"));

    // The button to tap is the one for the present level, and the third tap leads back to the
    // first level.
    for (unsigned level : {1, 2, 0}) {
        tap("btl_button_speed_" + std::to_string(speed->Level() + 1));
        EXPECT_EQ(speed->Level(), level);
    }
}

TEST_F(Field, TheGuideNamesWhoHasFallenForThreeSeconds) {
    for (auto* name : {"panel_diridi_node", "json:UI/battle_diridi.json"})
        add(Layout::create(), {50, 30})->setName(name);
    CCommentary* guide = add(CCommentary::create(0));
    CPlayer* hero = player("cha0002", {200, 400});
    for (int i = 0; i < 20; ++i) guide->Start(CCommentary::kFallen, 0, hero);  // its lines have their chances
    // 170 steps are a little under three seconds, and the 15 after them go past that.
    play(170, [&] { guide->Progress(kStep); });
    // The chosen line must contain the character's name, not the id the hero was made from.
    EXPECT_NE(text("txt_zmr_msg").find("Pubulon"), std::string::npos) << text("txt_zmr_msg");
    picture("spoken");
    play(15, [&] { guide->Progress(kStep); });
    EXPECT_FALSE(sees("txt_zmr_msg"));
}

}  // namespace
