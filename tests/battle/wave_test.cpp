// The wave under scripts of the test's own.
#include "game/battle/script/wave.h"

#include "engine/base/missing.h"
#include "tests/support/test_folder.h"

namespace {

using nsBattle::nsScript::CWave;

// Runs a wave under small Lua scripts and follows its states by what its listeners write down.
// load() creates the wave and hooks a listener to each state's opening and closing. The test then
// calls Start(0), and step() moves time on and returns what was heard since the last call. Calls
// such as Next() or Succeed() only show their effect in the following step.
struct Wave : testing::Test {
    Wave() { folder.servePackage(); }

    // Listeners write "<1" when state 1 opens and "1>" when it closes; `luaShow(HEADER + n * 65536)` writes
    // n.
    void load(const std::string& script, int waves = 1) {
        folder.write("lua/wave.lua", script);
        wave = CWave::create(waves, "lua/wave.lua");
        for (int state = 0; state < CWave::kStates; ++state) {
            std::string name = std::to_string(state);
            // The name is captured by value, because it is gone after this round of the loop.
            wave->SetListeners(
                CWave::tState(state), [=, this] { heard += "<" + name + " "; },
                [=, this] { heard += name + "> "; });
        }
        wave->SetShowListener(CWave::HEADER, [this](int number) {
            heard += "[" + std::to_string(number) + "] ";
            return nullptr;
        });
    }
    std::string step(float time = 0.1f) {
        passed = wave->Progress(time);
        // Emptied with each reading, so every step is compared by itself.
        return std::exchange(heard, "");
    }

    TestFolder folder;
    // Declared between the folder and the wave: members go in reverse order, so the wave's pointer
    // is dropped before the pool and the folder last.
    ReleasePool pool;
    RefPtr<CWave> wave;
    std::string heard;
    float passed = 0;
};

TEST_F(Wave, TimePassesOnlyInTheFightAndTheJudgementCountsOnce) {
    load(R"(
        function begin() luaWait(gInstance, 0.25) coroutine.yield() end
        function exec()
            frames = (frames or 0) + 1
            if frames == 2 then luaJudge(gInstance, PLAYERS) luaJudge(gInstance, ENEMIES) end
        end
        function win() end
    )");
    wave->Start(0);
    // With steps of 0.1 the wait of 0.25 is over in the fourth. Two steps of fight follow and
    // return their time. The judgement in the second of them opens state 3, in which no time
    // passes.
    const std::pair<const char*, float> kSteps[] = {
        {"<1 ", 0}, {"", 0}, {"", 0}, {"1> ", 0}, {"", 0.1f}, {"", 0.1f}, {"<3 3> ", 0}, {"", 0},
    };
    for (auto [listeners, time] : kSteps) {
        EXPECT_EQ(step(), listeners);
        EXPECT_EQ(passed, time);
    }
    wave->Arrive();
    // The script judged for the players first and for the enemies after, and the first judgement
    // holds.
    EXPECT_EQ(wave->State(), CWave::kWin);
}

TEST_F(Wave, TransitionsLeadThroughTheKindsOfWaves) {
    load(R"(
        function begin() luaShow(gInstance, HEADER + luaWaveType(gInstance) * 65536) end
        function transition() end
        function finish() end
    )",
         3);
    wave->Start(0);
    // Of three waves the first is of kind 1, the middle one 0 and the last 2.
    EXPECT_EQ(step(), "<1 [1] 1> ");
    for (const char* begins : {"<1 [0] 1> ", "<1 [2] 1> "}) {
        EXPECT_TRUE(wave->HasNext());
        wave->Next();
        // The transition takes a step of its own before the next wave begins.
        EXPECT_EQ(step(), "<5 5> ");
        EXPECT_EQ(step(), begins);
    }
    EXPECT_FALSE(wave->HasNext());
    wave->Next();
    wave->Finish();  // only the last counts
    EXPECT_EQ(step(), "<8 8> ");
    EXPECT_EQ(wave->State(), CWave::kNone);
}

TEST_F(Wave, FunctionThatFailsOrIsMissingLeavesItWhereItIs) {
    load(R"(
        function begin() luaPlay(gInstance, 9, "x") luaTrigger(gInstance, 7) luaShow(gInstance, 9) nothing() end
        function fail() end
    )");
    wave->Start(0);
    // Calling an unknown function breaks off begin. State 1 has opened but never closes, not even
    // in the second step.
    EXPECT_EQ(step() + step(), "<1 ");
    EXPECT_EQ(wave->State(), CWave::kBegin);
    wave->Succeed();
    // This state has no function in the script, so it opens and stays as well.
    EXPECT_EQ(step() + step(), "<6 ");
    wave->Retire();
    // Retiring leads out even of a state that is stuck.
    EXPECT_EQ(step(), "<7 7> ");
    missing::clear();
}

}  // namespace
