// In which step each part of a command runs.
#include "game/battle/actor/command.h"

#include <gtest/gtest.h>

namespace {

using nsBattle::nsCharacter::CCommand;

// Drives a command queue by hand and compares the exact order in which its units are called.
// lasting() builds units that write each callback into a shared log, and steps() advances the
// queue one second at a time, closes each step with a bar and hands the log over. One string thus
// shows both what ran and in which step.
struct Commands : testing::Test {
    Commands() { queue.Enabled(true); }

    // Writes down its name with what it does, and with an update the step and its own time.
    CCommand::tUnit lasting(const std::string& name, float seconds) {
        auto note = [this, name](const char* what) {
            return [=, this](float, float) { log += name + what; };
        };
        // Seconds are cut to whole numbers: "a1/2" is unit a with a step of 1 and 2 seconds behind
        // it.
        auto update = [this, name](float step, float elapsed) {
            log += name + std::to_string(int(step)) + "/" + std::to_string(int(elapsed)) + " ";
        };
        return {CCommand::Until(seconds), note(":begin "), update, note(":end "), note(":resume ")};
    }
    std::string steps(int count) {
        for (int i = 0; i < count; ++i, log += "| ") queue.Progress(1);
        // Empties the log as it returns it, so the next call reports its own steps alone.
        return std::exchange(log, "");
    }

    CCommand queue;
    std::string log;
};

TEST_F(Commands, RunOneAfterTheOtherWithAStepOfNoTimeFirst) {
    queue.Push(lasting("a", 2));
    queue.Push(lasting("b", 0));
    EXPECT_FALSE(queue.Empty());
    EXPECT_EQ(steps(4), "a:begin a0/0 | a1/1 | a1/2 a:end | b:begin b0/0 b:end | ");
    EXPECT_FALSE(queue.Empty()) << "who has ended leaves in the next step";
    EXPECT_EQ(steps(1), "| ");
    EXPECT_TRUE(queue.Empty());
}

TEST_F(Commands, GoOnWhereTheyWereInterrupted) {
    queue.Push(lasting("a", 2));
    steps(2);
    queue.Interrupt(lasting("b", 1));
    // One second of a had passed, so it resumes with a step of no time at 1 and ends at 2.
    EXPECT_EQ(steps(4), "b:begin b0/0 | b1/1 b:end | a:resume a0/1 | a1/2 a:end | ");
}

TEST_F(Commands, APopTakesWhatWasPushedBeforeIt) {
    queue.Push(lasting("a", 9));
    queue.Pop();
    queue.Push(lasting("b", 9));
    EXPECT_EQ(steps(1), "b:begin b0/0 | ");
}

TEST_F(Commands, MayClearTheirOwnQueueAndAskForTheNext) {
    CCommand::tUnit unit = lasting("a", 0);
    // Forty characters are too long for the usual in-place string storage. Reading them after
    // Clear() shows that the running callback outlives its place in the queue.
    unit.begin = [this, farewell = std::string(40, '.')](float, float) {
        queue.Clear();
        queue.Interrupt(lasting("b", 9));
        log += farewell.substr(39);
    };
    queue.Push(unit);
    queue.Push(lasting("dropped", 9));
    EXPECT_EQ(steps(3), ".| b:begin b0/0 | b1/1 | ");
}

TEST_F(Commands, StandStillAndTakeNoneWhileDisabled) {
    queue.Push(lasting("a", 1));
    steps(1);
    queue.Enabled(false);
    queue.Push(lasting("dropped", 1));
    EXPECT_EQ(steps(1), "| ");
    queue.Enabled(true);
    // The unit kept its place while disabled and ends after its one second; the empty last step
    // shows that the other was never taken.
    EXPECT_EQ(steps(2), "a1/1 a:end | | ");
}

}  // namespace
