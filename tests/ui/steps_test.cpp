/*
 * The steps of a presentation run as sequences on the scene, and a log with frame numbers tells
 * when each got its turn. frames() counts up only after the engine has advanced, so note() records
 * the frame under way. Barriers hold up what comes after them, and a tap may cut a wait short.
 */
#include "game/ui/effect/steps.h"

#include "engine/action/actions.h"
#include "game/ui/touch/mouse_tap.h"
#include "tests/ui/ui_test.h"

namespace {

struct Steps : UiTest {
    // What has happened so far, with the frames in which it did.
    std::string log;
    int frame = 0;
    bool open = false;

    CBCStep* note(const char* what) {
        return CBCCallFunc::create([this, what] { log += what + std::to_string(frame) + " "; });
    }
    void frames(int count) {
        for (int i = 0; i < count; ++i, ++frame) Engine::get().advance();
    }
};

TEST_F(Steps, EachWaitsForTheOneBefore) {
    scene->runAction(CCSequenceEx::create({
        note("begin"),
        CCSpawnEx::create({CBCWait::create(0.1f), CBCBarrierFunc::create([this] { return open; })}),
        note("opened"),
        MoveBy::create(0.1f, {60, 0}),
        note("moved"),
        CBCBarrier::create(false),
        note("never"),
    }));
    frames(20);
    EXPECT_EQ(log, "begin0 ");
    // The wait of 0.1 s is long over, but the spawn ends only when its barrier opens as well.
    open = true;
    frames(60);
    EXPECT_EQ(log, "begin0 opened21 moved28 ");
    EXPECT_EQ(scene->getPositionX(), 60);
    // The barrier that stays closed would keep the sequence running for good.
    scene->stopAllActions();
}

TEST_F(Steps, ProgressIsToldEveryFrame) {
    std::vector<float> shares;
    auto* step = CBCTimeFunc::create(
        0.05f, [&](float share) { shares.push_back(share); }, [&] { log += "end"; });
    // The clone is made before the step has run, and the RefPtr keeps the step alive beyond its
    // sequence.
    for (RefPtr<Action> run : {RefPtr<Action>(step), RefPtr<Action>(step->clone())}) {
        shares.clear();
        scene->runAction(CCSequenceEx::create({run.get(), CBCWaitBgmStop::create(), CBCWaitOnce::create()}));
        frames(10);
        ASSERT_GE(shares.size(), 3u);
        EXPECT_GE(shares.back(), 1);
        EXPECT_EQ(scene->getNumberOfRunningActions(), 0u);
    }
    EXPECT_EQ(log, "endend");
}

TEST_F(Steps, ATapEndsTheWaitButNotAtOnce) {
    RefPtr<CMouseTapST> taps = makeRef<CMouseTapST>();
    taps->Initialize(scene.get());
    auto wait = [&](int framesUntilTap) {
        log.clear();
        frame = 0;
        scene->runAction(CCSequenceEx::create({CBCWaitInput::create(1, 0.5f), note("on")}));
        frames(framesUntilTap);
        touch(TouchPhase::Began, {100, 100});
        touch(TouchPhase::Ended, {100, 100});
        frames(70 - framesUntilTap);
        return log;
    };
    // A tap at frame 20 comes before the 0.5 s from which taps count, so the full second runs out.
    // At frame 40 it counts, and the next step follows one frame later.
    EXPECT_EQ(wait(20), "on62 ");
    EXPECT_EQ(wait(40), "on41 ");
}

TEST_F(Steps, AStepMayEndThePresentation) {
    // The first step stops the very sequence that is running it, which then must not go on to the
    // next.
    scene->runAction(CCSequenceEx::create({
        CBCCallFunc::create([this] { scene->stopAllActions(); }),
        note("never"),
    }));
    frames(5);
    EXPECT_EQ(log, "");
}

}  // namespace
