#include <gtest/gtest.h>

#include <random>
#include <thread>

#include "game/app/random.h"
#include "game/app/timer.h"
#include "game/app/worker.h"

namespace {

// The published sequences: stored seeds must go on giving the same draws.
TEST(Random, DrawsTheStandardSequences) {
    CAppRandom unseeded;
    std::mt19937 standard;
    for (int i = 0; i < 2000; ++i) ASSERT_EQ(unseeded.Make(), standard()) << i;

    CAppRandom seeded;
    seeded.Init(0x1456);  // as 0x456: twelve bits count
    for (uint32_t expected : {1067595299u, 955945823u, 477289528u, 4107218783u, 4228976476u})
        EXPECT_EQ(seeded.Make(), expected);
    EXPECT_EQ(seeded.Count(), 5u);
}

TEST(Timer, CountsDownToZeroAndSaysWhatIsLeft) {
    CAppTimer timer;
    EXPECT_TRUE(timer.Update(1));
    EXPECT_EQ(timer.Rate(), 1);

    timer.Initialize(2);
    EXPECT_TRUE(timer.Update(0.5f));
    EXPECT_EQ(timer.Rate(), 0.25f);
    EXPECT_EQ(timer.LimitSec(false), 1);
    EXPECT_EQ(timer.LimitSec(true), 2);
    EXPECT_EQ(timer.LimitMilliSec(), 500);
    EXPECT_TRUE(timer.Update(1.5f)) << "exactly at the end";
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
        worker.Initialize(work, [&] { log += "again"; });
    });
    while (!log.ends_with("again")) {
        worker.Update();
        std::this_thread::yield();
    }
    EXPECT_EQ(log, "there done there again");
}

}  // namespace
