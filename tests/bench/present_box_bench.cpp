// A full present box opens as fast as a small one, but for the choosing of what it lists.
#include "game/app/scene/scene_manager.h"
#include "game/gacha/presents/presents.h"
#include "tests/bench/compare.h"
#include "tests/bench/game.h"

namespace {

double secondsToOpen(size_t presents) {
    BenchGame& game = BenchGame::Get();
    const Time now = CGameTool::NowTime();
    tPresentBox::Instance().presents.assign(presents, {.presentId = "pre0001",
                                                       .subject = "Comet Festival",
                                                       .text = "Buns for everybody!",
                                                       .itemId = "itm0201",
                                                       .p1Value = 5,
                                                       .rtValue = static_cast<uint32_t>(now - 3600)});
    double seconds = secondsOf([&] {
        CSceneManager::SafePush("menu_presenttop");
        game.frames(10);
    });
    CSceneManager::SafePop();
    game.frames(3);
    return seconds - secondsOf([&] { benchmark::DoNotOptimize(nsPresent::SelectRecords(now)); });
}

void PresentBox(benchmark::State& state) {
    secondsToOpen(20);
    double full = 0, small = 0;
    for (auto _ : state) {
        full += secondsToOpen(1000);
        small += secondsToOpen(20);
    }
    state.counters["ratio"] = full / small;
    limits(state, {{"ratio", 1.5}});
}
BENCHMARK(PresentBox)->Unit(benchmark::kMillisecond)->Iterations(50);

}  // namespace
