// How the game sounds. VEXA_SOUND names a file for the recording: floats of 32 bits, two channels, 44100 a
// second.
#include <fstream>

#include "engine/audio/voice.h"
#include "game/app/base/dice.h"
#include "game/app/scene/scene_manager.h"
#include "game/battle/mode/scene.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/user/quest/quest.h"
#include "tests/bench/compare.h"
#include "tests/bench/game.h"

namespace {

// Bends of the wave that stand far out of those around them.
int countClicks(const std::vector<SoundFrame>& sound) {
    constexpr size_t kAround = 200;
    constexpr float kLeast = 0.05f, kTimes = 12;
    // How far a sample lies off the line through its neighbours: 0.1, 0.2, 0.3 gives 0, while 0,
    // 0.1, 0 gives 0.2. Only the left channel is looked at.
    auto bendAt = [&](size_t i) {
        return std::abs(sound[i - 1].left - 2 * sound[i].left + sound[i + 1].left);
    };
    int clicks = 0;
    // Leaves room for 200 bends on either side and their neighbours; a recording of 402 frames or
    // fewer has no such place and counts 0.
    for (size_t i = kAround + 1; i + kAround + 1 < sound.size(); ++i) {
        if (bendAt(i) < kLeast) continue;
        float before = 0, after = 0;
        // Starts 4 away, because a click also bends the samples right beside it and would raise
        // its own measure.
        for (size_t away = 4; away <= kAround; ++away) before += bendAt(i - away), after += bendAt(i + away);
        // The rougher side counts, so the start of a loud sound is no click. With a sum of 1 there
        // the mean is 0.005, and a bend must reach 0.06.
        if (bendAt(i) < kTimes * std::max(before, after) / kAround) continue;
        ++clicks;
        // One click is counted once, though several samples in it may stand out.
        i += kAround;
    }
    return clicks;
}

// A fight against a boss at double speed, from the landing to its end.
void BossFightSound(benchmark::State& state) {
    BenchGame& game = BenchGame::Get();
    std::vector<SoundFrame> sound;
    // The listener writes to a local, so it has to be taken away before this function returns.
    VoiceList::get().listener = [&](auto frames) { sound.insert(sound.end(), frames.begin(), frames.end()); };
    for (auto _ : state) {
        tQuestGameData& quest = tQuestGameData::Instance();
        quest.Clear();
        quest.stageId = "stg01000205";
        quest.worldId = tStageParam::WorldIdOf(quest.stageId.c_str());
        // Both sources of chance start from a fixed seed, so that the fight, and with it the
        // sound, can be repeated.
        CAppTool::InitRand(1);
        srand48(1);
        game.patience = 300;
        game.open("battle");
        game.tap("btl_button_speed_1");
        using nsBattle::nsScript::CWave;
        CWave* wave =
            static_cast<nsBattle::CBattleScene*>(CSceneManager::SearchScene("battle"))->Battle()->Wave();
        // A lost fight ends the recording just as a won one does.
        game.waitUntil("the end",
                       [&] { return wave->State() == CWave::kSucceed || wave->State() == CWave::kFail; });
    }
    VoiceList::get().listener = nullptr;
    float peak = 0;
    for (SoundFrame frame : sound) peak = std::max({peak, std::abs(frame.left), std::abs(frame.right)});
    // For example, 441,000 frames at 44,100 a second are 10 seconds.
    state.counters["seconds"] = static_cast<double>(sound.size()) / kMixRate;
    state.counters["peak"] = peak;
    state.counters["clicks"] = countClicks(sound);
    limits(state, {{"peak", 0.999}, {"clicks", 0}});
    if (const char* file = std::getenv("VEXA_SOUND"))
        std::ofstream(file).write(reinterpret_cast<const char*>(sound.data()),
                                  static_cast<std::streamsize>(sound.size() * sizeof(SoundFrame)));
}
BENCHMARK(BossFightSound)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
