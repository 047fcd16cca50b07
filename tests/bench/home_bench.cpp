// The home while nobody touches it, and the start of the game.
#include "game/data/master/resource_data.h"
#include "game/net/file_util.h"
#include "game/start/startup.h"
#include "tests/bench/compare.h"
#include "tests/bench/game.h"

namespace {

BenchGame& atHome() {
    BenchGame& game = BenchGame::Get();
    game.open("home_root");
    game.waitForScene("menu_home");
    game.wait(20);
    return game;
}

// Six aliens walk, and everything that can be collected waits. The first counter must be 0: only what happens
// every few seconds may need memory (an alien decides, a banner turns, the guide or the ticker says something
// new).
void HomeAtRest(benchmark::State& state) {
    atHome();
    countFrameAllocations(state, /*percent=*/95, "with_ticker");
    limits(state, {{"allocations", 0}});
}
BENCHMARK(HomeAtRest)->Unit(benchmark::kMicrosecond)->Iterations(600);

// The heap after an hour against that after its first two minutes.
void HomeForAnHour(benchmark::State& state) {
    BenchGame& game = atHome();
    game.wait(100);
    const double before = heapInUse();
    for (auto _ : state) game.wait(60);
    state.counters["ratio"] = heapInUse() / before;
    limits(state, {{"ratio", 1.01}});
}
BENCHMARK(HomeForAnHour)->Unit(benchmark::kMillisecond)->Iterations(60);

// Tables as long as those of a game that has run for years: the sample world's, fifty times.
struct LongTables : CCFileUtilsApp {
    unsigned char* getFileData(const std::string& name, const char* mode, size_t* size) const override {
        if (!name.starts_with("txp/") || !name.ends_with(".json"))
            return CCFileUtilsApp::getFileData(name, mode, size);
        std::string& table = tables[name];
        if (table.empty()) table = lengthen(name);
        *size = table.size();
        auto* data = new unsigned char[table.size()];
        std::copy(table.begin(), table.end(), data);
        return data;
    }

private:
    std::string lengthen(const std::string& name) const {
        size_t size = 0;
        std::unique_ptr<unsigned char[]> data(CCFileUtilsApp::getFileData(name, "rb", &size));
        std::string text(data.get(), data.get() + size);
        size_t begin = text.find('[') + 1, end = text.rfind(']');
        if (begin == 0 || end == text.npos || begin >= end) return text;
        std::string records = text.substr(begin, end - begin);
        for (int copy = 1; copy < 50; ++copy) {
            std::string more = records;
            const std::string id = "\"Id\":\"";
            for (size_t at = 0; (at = more.find(id, at)) != more.npos; at += id.size())
                more.insert(at + id.size(), std::to_string(copy));
            text.insert(end, "," + more);
        }
        return text;
    }
    mutable std::map<std::string, std::string> tables;
};

// The other services cost little beside the master data. Both sides load it into a new store, which nobody
// takes away: so both have to ask for as much memory.
void ServicesStart(benchmark::State& state) {
    BenchGame::Get();
    FileUtils::install(std::make_unique<LongTables>());
    CStartup::createCore();
    compare(state, CStartup::createCore, [] {
        new CResourceData;
        CResourceData::mpInstance->Initialize();
    });
    CFileUtilEx::Create();
    limits(state, {{"ratio", 1.5}});
}
BENCHMARK(ServicesStart)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
