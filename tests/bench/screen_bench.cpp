// How long the player waits for the title, and what the screens ask of the machine in the frames in which
// they open.
#include "engine/platform/files.h"
#include "engine/scene/engine.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/user/quest/quest.h"
#include "tests/bench/compare.h"
#include "tests/bench/counting_driver.h"
#include "tests/bench/game.h"

namespace {

// From the program's start to the title's first frame, against decoding the pictures that this shows.
void StartToTitle(benchmark::State& state) {
    compare(
        state, [] { BenchGame::Get().open("menu_title"); },
        [] {
            for (auto* name : {"UI/font_01.png", "UI/pack.png", "UI/title_scene.png"}) {
                auto file = FileUtils::get().getDataFromFile(name);
                benchmark::DoNotOptimize(Bitmap::decode(file.data(), file.size()));
            }
        });
    limits(state, {{"ratio", 1.7}});
}
BENCHMARK(StartToTitle)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(1);

// The most that one of the frames needs: blocks of memory, and pixels that have to be on the graphics card.
void countFrames(benchmark::State& state, const std::function<void()>& open) {
    uint64_t allocations = 0, texels = 0;
    for (auto _ : state) {
        open();
        for (int frame = 0; frame < 60; ++frame) {
            const uint64_t blocks = countAllocations(), uploaded = getDriverCounts().texels;
            BenchGame::Get().frames(1);
            allocations = std::max(allocations, countAllocations() - blocks);
            texels = std::max(texels, getDriverCounts().texels - uploaded);
        }
    }
    state.counters["allocations"] = static_cast<double>(allocations);
    state.counters["texels"] = static_cast<double>(texels);
}

void HomeOpens(benchmark::State& state) {
    BenchGame::Get();
    startCountingDriver();
    countFrames(state, [] { CSceneManager::SafePush("home_root"); });
    limits(state, {{"allocations", 24000}, {"texels", 4.9e6}});
}
BENCHMARK(HomeOpens)->Unit(benchmark::kMillisecond)->Iterations(1);

void MapOpens(benchmark::State& state) {
    BenchGame& game = BenchGame::Get();
    startCountingDriver();
    game.open("glbg");
    game.open("glmenu");
    countFrames(state, [] {
        CSceneManager::SafePush("menu_map", CSceneFactory::MakeParam("menu_map", "wrd010001"));
    });
    limits(state, {{"allocations", 5100}, {"texels", 4.1e6}});
}
BENCHMARK(MapOpens)->Unit(benchmark::kMillisecond)->Iterations(1);

void BattleOpens(benchmark::State& state) {
    BenchGame::Get();
    startCountingDriver();
    tQuestGameData& quest = tQuestGameData::Instance();
    quest.worldId = "wrd010001";
    quest.stageId = "stg01000103";
    countFrames(state, [] { CSceneManager::SafePush("battle"); });
    limits(state, {{"allocations", 19600}, {"texels", 2.9e6}});
}
BENCHMARK(BattleOpens)->Unit(benchmark::kMillisecond)->Iterations(1);

// The player's ship flies in.
void DrawOpens(benchmark::State& state) {
    BenchGame::Get();
    startCountingDriver();
    countFrames(state, [] { CSceneManager::SafePush("menu_gachacapture"); });
    limits(state, {{"allocations", 700}, {"texels", 2.9e6}});
}
BENCHMARK(DrawOpens)->Unit(benchmark::kMillisecond)->Iterations(1);

// The most in any frame of the home.
void HomeDraws(benchmark::State& state) {
    BenchGame& game = BenchGame::Get();
    startCountingDriver();
    game.open("home_root");
    game.waitForScene("menu_home");
    game.wait(20);
    uint64_t calls = 0, drawCalls = 0;
    for (auto _ : state) {
        const DriverCounts before = getDriverCounts();
        Engine::get().advance();
        calls = std::max(calls, getDriverCounts().calls - before.calls);
        drawCalls = std::max(drawCalls, getDriverCounts().drawCalls - before.drawCalls);
    }
    state.counters["calls"] = static_cast<double>(calls);
    state.counters["draw_calls"] = static_cast<double>(drawCalls);
    limits(state, {{"calls", 180}, {"draw_calls", 57}});
}
BENCHMARK(HomeDraws)->Unit(benchmark::kMicrosecond)->Iterations(600);

}  // namespace
