// What a battle costs in each frame, and what it leaves behind.
#include <algorithm>

#include "engine/scene/engine.h"
#include "game/app/base/dice.h"
#include "game/app/base/time/speed.h"
#include "game/app/scene/scene_manager.h"
#include "game/battle/actor/figure.h"
#include "game/battle/mode/scene.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/script/settings.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/user/quest/quest.h"
#include "tests/bench/compare.h"
#include "tests/bench/game.h"

namespace {

using namespace nsBattle;
using nsCharacter::CTargetable;
using nsScene::CRoster;

constexpr float kFrame = 1 / 60.0f;
constexpr unsigned kEverybody = CRoster::kActive | CRoster::kEverybody;

// The settled player's party in a fight with so many enemies, half of them small ones. It is left when this
// ends.
class Fight {
public:
    explicit Fight(int enemies, bool isEndless = true) : former_(*stage_), formerWave_(*wave_) {
        std::ranges::fill(stage_->waveId1, RecordText(nullptr));
        stage_->waveId1[0] = wave_->id;
        stage_->attribute = kNoHelper;
        const std::pair<const char*, int> kinds[] = {{"ene_pubu", enemies - enemies / 2},
                                                     {"ene_publet", enemies / 2}};
        for (int i = 0; auto [id, count] : kinds) {
            wave_->sets[i].enemyId = id;
            wave_->sets[i++].count = count;
        }
        tQuestGameData& quest = tQuestGameData::Instance();
        quest.Clear();
        quest.worldId = "wrd010001";
        quest.stageId = stage_->id;

        CAppTool::InitRand(1);
        srand48(1);
        game_.patience = 30;
        game_.open("battle");
        battle = static_cast<CBattleScene*>(CSceneManager::SearchScene("battle"))->Battle();
        game_.waitUntil("the fight", [&] { return battle->Wave()->State() == nsScript::CWave::kFight; });
        if (!isEndless) return;
        for (CTargetable* fighter : battle->ListingCharacters(kEverybody)) {
            fighter->Status()
                .blocks[nsCharacter::tStatus::kOthers]
                .common[nsCharacter::tParamOne::kHitPoint]
                .value = 1'000'000;
            fighter->CalcCommonStatus();
            fighter->Revive();
        }
    }
    ~Fight() {
        CSceneManager::SafePop();
        game_.frames(3);
        *stage_ = former_;
        *wave_ = formerWave_;
    }

    nsScene::CMain* battle;

private:
    static constexpr uint8_t kNoHelper = 2;

    BenchGame& game_ = BenchGame::Get();
    // The sample world has no such wave, so one of its own is changed for the time.
    tStageParam* stage_ = const_cast<tStageParam*>(tStageParam::Find("stg01000103"));
    tEnemyWaveParam* wave_ = const_cast<tEnemyWaveParam*>(tEnemyWaveParam::Find("wav_pubu"));
    const tStageParam former_;
    const tEnemyWaveParam formerWave_;
};

// The yardstick is the rest of the very same frames, in which the skeletons and effects play.
void BattleFrame(benchmark::State& state) {
    Fight fight(10);
    fight.battle->unscheduleUpdate();
    compare(
        state, [&] { fight.battle->update(kFrame * CAppSpeed::Speed()); }, [] { Engine::get().advance(); });
    state.counters["with_battle"] = 1 + state.counters["ratio"];
    limits(state, {{"with_battle", 2}});
}
BENCHMARK(BattleFrame)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(1800);

double secondsForFighting(int enemies) {
    Fight fight(enemies);
    return secondsOf([] {
        for (int frame = 0; frame < 600; ++frame) Engine::get().advance();
    });
}

// Twenty enemies against five.
void BattleCrowd(benchmark::State& state) {
    double many = 0, few = 0;
    for (auto _ : state) {
        double seconds = secondsForFighting(20);
        state.SetIterationTime(seconds);
        many += seconds;
        few += secondsForFighting(5);
    }
    state.counters["ratio"] = many / few;
    limits(state, {{"ratio", 2.8}});
}
BENCHMARK(BattleCrowd)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(3);

// The most in any frame, also those in which somebody decides on the next walk.
void BattleWalking(benchmark::State& state) {
    Fight fight(10);
    for (CTargetable* fighter : fight.battle->ListingCharacters(kEverybody)) {
        fighter->SetAttackElapsedListener(nullptr);  // or the guide would complain
        fighter->RegisterDoing(
            CTargetable::kAttacking, [figure = static_cast<nsCharacter::CFigure*>(fighter)] {
                figure->PushMoveCommand(1, nsUtility::gRandomLocation(nsScript::CSettings::Field()));
            });
    }
    BenchGame::Get().wait(12);
    uint64_t most = 0;
    for (auto _ : state) {
        uint64_t before = countAllocations();
        Engine::get().advance();
        most = std::max(most, countAllocations() - before);
    }
    state.counters["allocations"] = static_cast<double>(most);
    limits(state, {{"allocations", 0}});
}
BENCHMARK(BattleWalking)->Unit(benchmark::kMicrosecond)->Iterations(600);

// What a hundred battles leave beyond what ten have left.
void BattlesInARow(benchmark::State& state) {
    auto fought = [](int count) {
        while (count-- > 0) {
            Fight fight(5, /*isEndless=*/false);
            BenchGame::Get().waitUntil(
                "the victory", [&] { return fight.battle->Wave()->State() == nsScript::CWave::kWin; });
        }
        return heapInUse();
    };
    for (auto _ : state) {
        double afterTen = fought(10);
        state.counters["bytes_left"] = fought(90) - afterTen;
    }
    limits(state, {{"bytes_left", kNextToNothing}});
}
BENCHMARK(BattlesInARow)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
