// A full present box against a small one.
#include <malloc.h>

#include "game/app/base/time/time.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/user/goods/present.h"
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
    const double seconds = secondsOf([&] {
        CSceneManager::SafePush("menu_presenttop");
        game.frames(10);
    });
    CSceneManager::SafePop();
    game.frames(3);
    return seconds;
}

void PresentBox(benchmark::State& state) {
    // The heap keeps what it has: how long it takes to shrink and grow depends on what the machine does
    // besides. So does much else, so the quickest of each counts.
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    double full = secondsToOpen(1000), small = secondsToOpen(20);
    for (auto _ : state) {
        full = std::min(full, secondsToOpen(1000));
        small = std::min(small, secondsToOpen(20));
    }
    state.counters["ratio"] = full / small;
    limits(state, {{"ratio", 1.85}});
}
BENCHMARK(PresentBox)->Unit(benchmark::kMillisecond)->Iterations(50);

}  // namespace
