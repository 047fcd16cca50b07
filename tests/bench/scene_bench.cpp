// The frame loop at rest, and the change from one screen to the next.
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "game/app/base/flow/background.h"
#include "game/app/base/flow/call.h"
#include "game/app/scene/root.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "tests/bench/compare.h"

namespace {

// Adds nothing to the base, so the time is that of the change and not of a screen's contents.
struct Empty : CSceneBase {};
const CSceneFactoryMethod kScenes[] = {
    {"bench_a", ISceneFactoryMethod<Empty>},
    {"bench_b", ISceneFactoryMethod<Empty>},
};

struct Game {
    Game() {
        manager.Initialize(root.get());
        CSceneManager::First("bench_a");
    }
    // Runs before the members are destroyed, while the root and the manager still exist.
    ~Game() { Engine::get().runScene(nullptr); }

    CAppCall calls;
    CAppDelegateST listeners;
    CSceneManager manager;
    RefPtr<CStable> root = CStable::create();
};

// The rest is the stack, the registry and the touch block.
void ScreenChange(benchmark::State& state) {
    Game game;
    RefPtr<Node> last;
    compare(
        state,
        [&] {
            // What a pass leaves to the pool is released within the pass, so its cost is counted
            // on both sides.
            ReleasePool pool;
            // Ends with the scene that the game began with, so each pass makes the same two
            // changes.
            for (auto* name : {"bench_b", "bench_a"}) {
                CSceneManager::SafeReplace(name);
                // No frame runs in this loop, so the update has to be called by hand.
                CAppCall::Update();
            }
        },
        [&] {
            ReleasePool pool;
            for (auto* name : {"bench_b", "bench_a"}) {
                // There is no scene to remove in the very first pass.
                if (last) last->removeFromParent();
                auto* scene = makeRef<Empty>();
                scene->initEx(name);
                game.root->addChild(scene);
                scene->Show(true);
                last = scene;
            }
        });
    limits(state, {{"ratio", 2}});
}
BENCHMARK(ScreenChange)->UseManualTime();

void RootUpdateAtRest(benchmark::State& state) {
    Game game;
    CAppCall::RegistUpdate([] {});
    // One update goes ahead uncounted, so that what is set up only once does not count.
    game.root->update(0);
    uint64_t before = countAllocations();
    for (auto _ : state) game.root->update(Engine::kFrame);
    // The sum over all rounds, not the share of one: a single allocation anywhere breaks the
    // limit.
    state.counters["allocations"] = static_cast<double>(countAllocations() - before);
    limits(state, {{"allocations", 0}});
}
BENCHMARK(RootUpdateAtRest);

}  // namespace
