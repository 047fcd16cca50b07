/*
 * Exercises small helpers that don't depend on each other: random numbers, a timer, a worker
 * thread, a state machine, delayed release, containers and time measurement. The helpers with a
 * course of events write to a log, whose text fixes the order of their callbacks. Worker, state
 * machine and timer move on when their Update is called, so the tests decide when that happens.
 */
#include <gtest/gtest.h>

#include <random>
#include <thread>

#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "game/app/base/containers.h"
#include "game/app/base/flow/state_machine.h"
#include "game/app/base/flow/worker.h"
#include "game/app/base/performance.h"
#include "game/app/base/random.h"
#include "game/app/base/time/timer.h"
#include "game/app/stage/delay_release.h"

namespace {

// The published sequences: stored seeds must go on giving the same draws.
TEST(Random, DrawsTheStandardSequences) {
    CAppRandom unseeded;
    std::mt19937 standard;
    // The generator refills its 624 words of state as it goes, so 2000 draws also cover three
    // refills.
    for (int i = 0; i < 2000; ++i) ASSERT_EQ(unseeded.Make(), standard()) << i;

    CAppRandom seeded;
    seeded.Init(0x1456);  // as 0x456: twelve bits count
    for (uint32_t expected : {1067595299u, 955945823u, 477289528u, 4107218783u, 4228976476u})
        EXPECT_EQ(seeded.Make(), expected);
    EXPECT_EQ(seeded.Count(), 5u);
}

TEST(Timer, CountsDownToZeroAndSaysWhatIsLeft) {
    CAppTimer timer;
    // A timer that was never set up reports that it is running and complete at once.
    EXPECT_TRUE(timer.Update(1));
    EXPECT_EQ(timer.Rate(), 1);

    timer.Initialize(2);
    EXPECT_TRUE(timer.Update(0.5f));
    EXPECT_EQ(timer.Rate(), 0.25f);
    // 1.5 of the 2 seconds are left: false rounds that down to 1, true up to 2, and LimitMilliSec
    // gives the 500 beyond the whole second.
    EXPECT_EQ(timer.LimitSec(false), 1);
    EXPECT_EQ(timer.LimitSec(true), 2);
    EXPECT_EQ(timer.LimitMilliSec(), 500);
    EXPECT_TRUE(timer.Update(1.5f)) << "exactly at the end";
    // Reaching the end exactly still counts as busy; it takes a further update to run out.
    EXPECT_TRUE(timer.IsBusy());
    EXPECT_FALSE(timer.IsTime());
    EXPECT_FALSE(timer.Update(0.1f));
    EXPECT_EQ(timer.LimitSec(true), 0);
}

TEST(Worker, FinishesOnTheMainThreadAndMayStartAgainThere) {
    CAppThread worker;
    std::string log;
    std::thread::id here = std::this_thread::get_id();
    auto work = [&] { log += std::this_thread::get_id() == here ? "here " : "there "; };
    worker.Initialize(work, [&] {
        log += "done ";
        // The worker is started again from inside its own finish function, so it must be ready for
        // new work by then. The second finish function ends the loop.
        worker.Initialize(work, [&] { log += "again"; });
    });
    while (!log.ends_with("again")) {
        worker.Update();
        std::this_thread::yield();
    }
    EXPECT_EQ(log, "there done there again");
}

TEST(StateMachine, RunsTheFunctionsOfEachStateInTime) {
    enum class State { A, B, C };
    CAppStateMachine<State> machine;
    std::string log;
    // what is copied into the returned function, which outlives this call, while log is shared by
    // reference.
    auto say = [&](std::string what) { return [&log, what] { log += what + " "; }; };
    machine.Regist(State::A, {say("entryA"), say("beginA"), say("A"), say("endA")});
    machine.Regist(State::B, {say("entryB"), say("beginB"), say("B"), [&] { machine.State(State::A); }});
    auto expect = [&](const char* expected) {
        EXPECT_EQ(log, expected);
        log.clear();
    };
    machine.State(State::A);
    machine.Update();
    machine.Update();
    machine.State(State::B);
    machine.Update();
    expect("entryA beginA A A endA entryB beginB B ");

    // B's end function asks for A in the middle of the change, so A's entry function still runs,
    // but its begin function doesn't.
    machine.State(State::C);  // B's end sets A on the way; the last word has C, which has no functions
    machine.Update();
    expect("entryA ");

    // A is left before an update comes, so it is entered but never begun, and therefore its end
    // function isn't called either.
    machine.State(State::A);
    machine.State(State::B);
    machine.Update();
    expect("entryA entryB beginB B ");
}

TEST(DelayRelease, ANodeEndsItselfOnTheNextFrame) {
    RefPtr<Scene> scene = Scene::create();
    Engine::get().runScene(scene.get());
    // This reference keeps the node alive after the scene has dropped it, so that its parent can
    // still be asked for at the end.
    auto node = RefPtr<CAppDelayReleaseNode>::adopt(new CAppDelayReleaseNode);
    scene->addChild(node.get());
    node->DelayRelease();
    EXPECT_EQ(node->getParent(), scene.get());
    Engine::get().advance();
    Engine::get().advance();
    EXPECT_EQ(node->getParent(), nullptr);
    Engine::get().runScene(nullptr);
}

TEST(Containers, KeepWhatTheyWereGiven) {
    CAppBit bits;
    EXPECT_FALSE(bits.Is(100));
    bits.Set(40, true);
    EXPECT_TRUE(bits.Is(40));
    bits.Clear();
    EXPECT_FALSE(bits.Is(40));

    CAppStateCache cache;
    cache.Push("a", 1);
    cache.Push("b", 5);
    cache.Push("a", 2);
    std::string all;
    cache.Foreach([&](auto& state) { all += state.name + std::to_string(state.value); });
    // Entries stay in the order of pushing, repeats included, but a name has one value: the later
    // 2 shows up in both places of a.
    EXPECT_EQ(all, "a2b5a2");

    int value = 0;
    ReleasePool pool;
    CAppRef* box = CAppRef::create(&value);
    // With something other than a CAppRef the answer is null, not a pointer to the wrong type.
    EXPECT_EQ(CAppRef::get(Node::create(), true), nullptr);
    EXPECT_EQ(CAppRef::get(box, true), &value);
}

TEST(Performance, SectionsAddUpAndPeaksAreKept) {
    using nsPFW::CPerf;
    // Before Initialize there are no sections, so the start is ignored and the timer reads 0.
    CPerf::Start(0, "nobody measures yet");
    EXPECT_EQ(CPerf::GetTimer(0), 0);

    CPerf::Initialize(2);
    auto spend = [](int section, int times) {
        for (int i = 0; i < times; ++i) {
            CPerf::Start(section, "work");
            CAppTool::SleepBySec(0.002f);
            CPerf::End(section);
        }
    };
    spend(0, 3);
    CPerf::Start(1, "never ended");
    // Three sleeps of 2 ms add up to at least 6; a sleep may last longer, so there is no upper
    // bound to check.
    EXPECT_GE(CPerf::GetTimer(0), 6);
    // Closes the round: the sum becomes last and the newest snapshot, and the peak is kept with
    // its count of three runs. Section 1 was started but never ended, so it adds nothing.
    CPerf::Progress(0, -1);
    EXPECT_GE(CPerf::Get(0)->maximum, 6);
    EXPECT_EQ(CPerf::Get(0)->countAtMaximum, 3);
    EXPECT_EQ(CPerf::Get(0)->snapshots[0], CPerf::Get(0)->last);
    EXPECT_EQ(CPerf::Get(0)->snapshots[1], 0);
    EXPECT_EQ(CPerf::Get(1)->last, 0);
    CPerf::Terminate();
    EXPECT_EQ(CPerf::Get(0), nullptr);
}

}  // namespace
