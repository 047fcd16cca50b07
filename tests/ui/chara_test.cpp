// Characters on the screen: what they do when they are asked, and what is seen of them.
#include "engine/render/renderer.h"
#include "engine/scene/engine.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/ui/chara/chara_menu.h"
#include "game/ui/chara/spine_cache.h"
#include "game/ui/effect/script_event_manager.h"
#include "tests/support/game_test.h"

namespace {

using eAction = CCharaBase::eAction;

// Puts characters into the running game and asks them for actions. Some answers are read at once,
// others only after frames have passed, since actions end on their own.
struct Characters : GameTest {
    // The model type is a parameter so that the menu variant takes the same path. A failed load is
    // reported with its id, but doesn't stop the test.
    template <class Model = CCharaSpine>
    Model* add(const char* id, Vec2 place) {
        auto* model = Model::create();
        EXPECT_TRUE(model->Load(id)) << id;
        model->setPosition(place);
        CSceneManager::AddToStable(model, 100);
        model->RequestAction(eAction::Idle);
        return model;
    }
    static int animationOf(CCharaSpine* model) { return model->GetSpine()->GetLastPlayed(); }
};

TEST_F(Characters, AttackInTurnsAndComeToRest) {
    CCharaSpine* model = add("cha0001", {200, 400});
    model->AttackAnimeNum(2);
    std::vector<int> attacks;
    // Two attack animations take turns, so the third attack is back at 4. The animation is read
    // right after the request, with no frame between.
    for (int i = 0; i < 3; ++i) {
        model->AttackUnique();
        attacks.push_back(animationOf(model));
    }
    EXPECT_EQ(attacks, (std::vector<int>{4, 5, 4}));
    waitUntil("the end of the attack", [&] { return model->GetAction() == eAction::Idle; });
    EXPECT_EQ(animationOf(model), 0);
}

TEST_F(Characters, BearBlowsBehindTheirGuard) {
    CCharaSpine* model = add("cha0001", {200, 400});
    // From rest the toggle raises the guard. A blow is refused behind it unless the second
    // argument forces it.
    EXPECT_TRUE(model->RequestAction(eAction::ToggleGuard));
    EXPECT_FALSE(model->RequestAction(eAction::Damage));
    EXPECT_TRUE(model->RequestAction(eAction::Damage, true));
    // Guard is asked for again after the forced blow, so that the toggle has a guard to end.
    // GuardEnd then gives way to Idle within two frames.
    model->RequestAction(eAction::Guard);
    EXPECT_TRUE(model->RequestAction(eAction::ToggleGuard));
    EXPECT_EQ(model->GetAction(), eAction::GuardEnd);
    frames(2);
    EXPECT_EQ(model->GetAction(), eAction::Idle);
}

TEST_F(Characters, KeepTheirSizeWhenTheyTurn) {
    CCharaSpine* model = add("cha0001", {200, 400});
    model->SetScriptScale(0.8f);
    // Three turns end flipped. A turn that left its mark in the scale would show here as -0.8 or
    // as a size that changes with every turn.
    for (bool right : {true, false, true}) model->setFlippedX(right);
    EXPECT_FLOAT_EQ(model->GetNodeScale(), 0.8f);
}

TEST_F(Characters, FadeWhenTheyHaveFallenButBossesStay) {
    // The opacity expected 1.5 s after the fall: 0 is gone, 255 is fully there.
    const std::pair<const char*, int> kOpacities[] = {{"ene_pubu", 0}, {"ene_pubulord", 255}};
    for (auto& [id, opacity] : kOpacities) {
        CCharaSpine* model = CCharaSpine::create(tEnemyParam::Find(id), 0);
        CSceneManager::AddToStable(model, 100);
        model->Dead();
        wait(1.5f);
        EXPECT_EQ(model->GetSpine()->GetSpine()->getOpacity(), opacity) << id;
    }
}

TEST_F(Characters, LeaveTheirSilhouetteWithTheNextAction) {
    CCharaSpine* model = add("cha0001", {200, 400});
    Spine* skeleton = model->GetSpine()->GetSpine();
    // Kept as a pointer: the skeleton has to get this very state back, not just one that looks the
    // same.
    ProgramState* usual = skeleton->getProgramState();
    model->RequestAction(eAction::Silhouette);
    EXPECT_NE(skeleton->getColor(), Color3::kWhite);
    model->RequestAction(eAction::Run);
    EXPECT_EQ(skeleton->getColor(), Color3::kWhite);
    EXPECT_EQ(skeleton->getProgramState(), usual);
}

TEST_F(Characters, DropWhatWasDelayedWhenTheirGuardEnds) {
    CCharaSpine* model = add("cha0001", {200, 400});
    // Driven by its owner, the model doesn't run the delayed function in the three frames, though
    // they last longer than 0.01 s. UpdateDelayScript(1) would run it if GuardEnd hadn't dropped
    // it.
    model->DriveByOwner();
    model->RequestAction(eAction::Guard);
    int calls = 0;
    model->AddDelayFunc(0.01f, [&] { ++calls; });
    frames(3);
    model->RequestAction(eAction::GuardEnd);
    model->UpdateDelayScript(1);
    EXPECT_EQ(calls, 0);
}

TEST_F(Characters, CallOffTheEventOfTheSpecialAttackInWhichTheyFall) {
    // An event that doesn't end by itself, so it can only disappear by being called off.
    struct Endless : CScriptEventBase {
        void Start() override {}
        void End() override {}
        bool IsEnd() const override { return false; }
        void Run() override {}
    };
    CCharaSpine* model = add("cha0001", {200, 400});
    auto& events = *CScriptEventManager::mpInstance;
    events.AttachLayer(1, model);
    // The model keeps what PushForceEvent returns, which ties the event to its special attack. The
    // assertion further down makes sure that there is an event to call off before the model falls.
    model->SetSpAttackEvent(events.PushForceEvent({.layer = 1, .event = makeRef<Endless>()}));
    model->RequestAction(eAction::SpAttack);
    ASSERT_TRUE(events.IsExsitForceEvent());
    model->Dead();
    frames(1);
    EXPECT_FALSE(events.IsExsitForceEvent());
}

TEST_F(Characters, InMenusPlaySoManyTimesAndTell) {
    auto* model = add<CCharaMenu>("cha0001", {200, 400});
    int ends = 0;
    model->PlayAnime(CCharaSpine::eAnime::Win, 2, [&] { ++ends; });
    waitUntil("the end", [&] { return ends > 0; });
    // Waits on after the first call, so that a callback made for every round, or an animation that
    // starts over, would be counted.
    wait(3);
    EXPECT_EQ(ends, 1);
}

TEST_F(Characters, AreSeenWithOutlineAndShadow) {
    std::vector<CCharaSpine*> models;
    Vec2 place{110, 700};
    for (auto* id : {"cha0001", "cha0003", "cha0005", "cha0021", "cha0046", "cha0070"}) {
        models.push_back(add(id, place));
        // Three columns at 110, 320 and 530; the next step to 740 is past 600 and starts the lower
        // row.
        place.x += 210;
        if (place.x > 600) place = {110, 350};
    }
    auto countVertices = [&](bool withShadow) {
        for (CCharaSpine* model : models) model->ShadowEnable(withShadow);
        frames(1);
        return Engine::get().getRenderer()->getVertexCount();
    };
    wait(0.4f);
    // Without shadows a model is drawn twice, with them three times. If one pass took 1000
    // vertices, the counts would be 2000 and 3000, and both products 6000. The shadows are
    // switched on last, so the picture shows them.
    const unsigned drawnTwice = countVertices(false), drawnThrice = countVertices(true);
    EXPECT_GT(drawnTwice, 0u);
    EXPECT_EQ(drawnThrice * 2, drawnTwice * 3);
    picture("alive");
}

TEST_F(Characters, TakeSkeletonsThatOthersHaveLeft) {
    auto& cache = *CVexaSpineCacheManager::mpInstance;
    size_t before = cache.GetHolderCount();
    // Only the first round may add a holder; the other four take over the one left behind. The two
    // frames give the cache time to see that the model has gone.
    for (int i = 0; i < 5; ++i) {
        add("cha0001", {200, 400})->removeFromParent();
        frames(2);
    }
    EXPECT_EQ(cache.GetHolderCount(), before + 1);
}

}  // namespace
