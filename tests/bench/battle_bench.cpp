// A battle that doesn't end: the settled player's party against enemies who can take and deal next to
// nothing.
#include <malloc.h>

#include <chrono>

#include "engine/scene/engine.h"
#include "game/app/base/dice.h"
#include "game/app/scene/scene_manager.h"
#include "game/battle/mode/scene.h"
#include "game/data/master/stage_param.h"
#include "game/data/user/quest.h"
#include "tests/bench/compare.h"
#include "tests/bench/game.h"

namespace {

using nsBattle::nsScene::CMain;
using nsBattle::nsScript::CWave;

void advance(int frames) {
    for (int i = 0; i < frames; ++i) Engine::get().advance();
}

// Two of five enemies are aliens, the others small ones. Answers when the fight begins.
class Battle {
public:
    explicit Battle(int enemies) {
        auto& sets = const_cast<tEnemyWaveParam*>(tEnemyWaveParam::Find("wav_pubu"))->sets;
        sets[0].count = enemies * 2 / 5;
        sets[1].count = enemies - sets[0].count;
        for (int i : {0, 1}) {
            auto* enemy = const_cast<tEnemyParam*>(tEnemyParam::Find(sets[i].enemyId));
            enemy->hp = 1'000'000;
            enemy->attackPoint = 20;
        }
        tQuestGameData::Instance().worldId = "wrd010001";
        tQuestGameData::Instance().stageId = "stg01000102";
        CAppTool::InitRand(1);
        BenchGame& game = BenchGame::Get();
        game.open("battle");
        game.waitForScene("battle");
        main_ = static_cast<nsBattle::CBattleScene*>(CSceneManager::SearchScene("battle"))->Battle();
        while (main_->Wave()->State() != CWave::kFight) advance(1);
    }
    ~Battle() {
        CSceneManager::_PopStable(nullptr, false);
        advance(2);
    }
    CMain* operator->() const { return main_; }

private:
    CMain* main_;
};

// At most 2. Without the battle's own update its skeletons and effects merely play.
void BattleFrame(benchmark::State& state) {
    BenchGame::Get();
    Battle battle(10);
    advance(420);  // they have met, and the helper has come
    auto frames = [&](bool fights) {
        fights ? battle->scheduleUpdate() : battle->unscheduleUpdate();
        advance(4);
    };
    compare(
        state, [&] { frames(true); }, [&] { frames(false); });
}
BENCHMARK(BattleFrame)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(200);

// The ratio of 20 enemies to 5 is at most 5.
void BattleCrowd(benchmark::State& state) {
    BenchGame::Get();
    auto secondsWith = [](int enemies) {
        Battle battle(enemies);
        auto begin = std::chrono::steady_clock::now();
        advance(600);
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
    };
    double few = 0, many = 0;
    for (auto _ : state) {
        few += secondsWith(5);
        many += secondsWith(20);
    }
    state.counters["ratio"] = many / few;
}
BENCHMARK(BattleCrowd)->Unit(benchmark::kMillisecond)->Iterations(2);

// The counter must be 0: the frames after all have set out, before any decides anew.
void BattleWalking(benchmark::State& state) {
    BenchGame::Get();
    Battle battle(5);
    advance(6);
    uint64_t before = countAllocations();
    for (auto _ : state) advance(1);
    state.counters["allocations"] = static_cast<double>(countAllocations() - before);
}
BENCHMARK(BattleWalking)->Unit(benchmark::kMicrosecond)->Iterations(12);

// The ratio of the heap after 100 battles to that after 10 is 1.
void BattlesInARow(benchmark::State& state) {
    BenchGame::Get();
    int fought = 0;
    double afterTen = 0, heap = 0;
    for (auto _ : state) {
        {
            Battle battle(5);
            advance(180);
        }
        heap = static_cast<double>(mallinfo2().uordblks);
        if (++fought == 10) afterTen = heap;
    }
    state.counters["ratio"] = heap / afterTen;
}
BENCHMARK(BattlesInARow)->Unit(benchmark::kMillisecond)->Iterations(100);

}  // namespace
