// The world map while nobody touches it, and turned a hundred times.
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "tests/bench/compare.h"
#include "tests/bench/game.h"

namespace {

BenchGame& openMap(const char* worldId) {
    BenchGame& game = BenchGame::Get();
    game.reply(R"({"quest": {"ct": 3, "ql": [{"wld": "wrd010001", "op": "126", "cl": "126"},
                   {"wld": "wrd010002", "op": "14", "cl": "6"}, {"wld": "wrd010003", "op": "2", "cl": "0"}]}})");
    CSceneManager::_PopRepeatStable("", nullptr, /*show=*/false);
    game.open("menu_map", CSceneFactory::MakeParam("menu_map", worldId));
    game.wait(3);
    return game;
}

// The first counter must be 0: only a comet that sets out again, every few seconds, may need memory.
void MapAtRest(benchmark::State& state, const char* worldId) {
    openMap(worldId);
    countFrameAllocations(state, /*percent=*/98, "with_comet");
    limits(state, {{"allocations", 0}});
}
BENCHMARK_CAPTURE(MapAtRest, list, "wrd010001")->Unit(benchmark::kMicrosecond)->Iterations(600);
BENCHMARK_CAPTURE(MapAtRest, layout, "wrd010002")->Unit(benchmark::kMicrosecond)->Iterations(600);

// The time is that of all the frames of one turn.
void MapTurns(benchmark::State& state) {
    BenchGame& game = openMap("wrd010001");
    std::vector<WeakPtr<Node>> maps;
    size_t turns = 0, most = 0;
    for (auto _ : state) {
        game.tap(turns++ % 4 < 2 ? "button_scroll2" : "button_scroll1");
        game.wait(1.1f);
        Node* shown = game.find("scroll_1")->getParent();
        std::erase_if(maps, [&](auto& map) { return !map || map.get() == shown; });
        maps.push_back(shown);
        most = std::max(most, maps.size());
    }
    state.counters["maps_held"] = static_cast<double>(most);
    limits(state, {{"maps_held", 2}});
}
BENCHMARK(MapTurns)->Unit(benchmark::kMillisecond)->Iterations(100);

}  // namespace
