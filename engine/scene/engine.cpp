/*
 * Drives the program frame by frame and swaps its scenes. Functions posted from other threads wait
 * behind a mutex, and a frame runs them before it hands the scaled time to the scheduler, draws
 * the scene and empties the release pool.
 */
#include "engine/scene/engine.h"

#include <algorithm>
#include <cmath>
#include <mutex>
#include <vector>

#include "engine/render/renderer.h"
#include "engine/scene/scene.h"

struct Engine::Posted {
    std::mutex mutex;
    std::vector<std::function<void()>> waiting;
    std::vector<std::function<void()>> running;
};

Engine& Engine::get() {
    // Never destroyed: nodes that static objects hold may outlive any order of destruction.
    static Engine& engine = *new Engine;
    return engine;
}

Engine::Engine() : posted_(std::make_unique<Posted>()) {}

Engine::~Engine() = default;

void Engine::runScene(Scene* scene) {
    RefPtr<Scene> next(scene);
    if (next == scene_) return;
    // While the old scene leaves, scene_ is null, so its hooks find no current scene.
    if (RefPtr<Scene> old = std::exchange(scene_, nullptr)) {
        old->leave();
        old->cleanup();
    }
    scene_ = next;
    if (next) next->enter();
}

void Engine::advance(float trueSeconds) {
    ++frame_;
    trueTime_ = trueSeconds;
    scaledTime_ = trueSeconds * speed_;

    runPosted();
    scheduler_.runUpdates(scaledTime_);
    scheduler_.runKeyed(scaledTime_);
    steppingActions_ = true;
    scheduler_.stepActions(scaledTime_);
    steppingActions_ = false;
    if (renderer_ && scene_) renderer_->drawFrame(*scene_);
    pool_.empty();
}

void Engine::runFrame(float measuredSeconds) {
    float before = std::exchange(measured_, measuredSeconds);
    if (fixedFrameRate_ || before == 0) return advance(kFrame);
    // After 0.05 and then 0.017 seconds the smaller one counts, which gives 1.02 and so one
    // sixtieth.
    float sixtieths = std::round(std::min(before, measuredSeconds) * 60);
    advance(kFrame * std::clamp(sixtieths, 1.0f, 3.0f));
}

void Engine::post(std::function<void()> function) {
    std::lock_guard lock(posted_->mutex);
    posted_->waiting.push_back(std::move(function));
}

void Engine::runPosted() {
    {
        std::lock_guard lock(posted_->mutex);
        posted_->running.swap(posted_->waiting);
    }
    // Runs without the lock, so a function may post another; that one lands in waiting and runs in
    // the next frame.
    for (auto& function : posted_->running) function();
    posted_->running.clear();
}

void Engine::setRenderer(std::unique_ptr<Renderer> renderer) { renderer_ = std::move(renderer); }
