/*
 * Launches the program and drives its main loop: poll events, run a frame of the engine, swap the
 * buffers, sleep for what is left of the interval. The other methods mostly set flags in the
 * shared state, which the loop reads on its next turn, so ending, pausing or stopping takes effect
 * between frames. The object constructed last is the one that `get` answers.
 */
#include "engine/platform/application.h"

#include <SDL.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <chrono>
#include <cstdio>
#include <thread>

#include "engine/render/renderer.h"
#include "engine/scene/engine.h"

namespace {

Application* present = nullptr;

// Large blocks, most of them pictures on their way to the graphics card, go back to the system when they are
// freed. Left alone, glibc takes them from the threads' heaps once it has seen a few, and those never shrink.
void returnLargeBlocks() {
#ifdef __GLIBC__
    // Blocks from 128 KiB on get a mapping of their own. Setting the limit by hand also turns off
    // glibc's habit of raising it as such blocks are freed.
    mallopt(M_MMAP_THRESHOLD, 128 * 1024);
#endif
}

}  // namespace

struct Application::Impl {
    double frameInterval = 1.0 / 60;
    bool ending = false, animating = true, paused = false, statistics = false;
    // Frames and seconds since the title was last written; both start again together.
    int countedFrames = 0;
    double countedSeconds = 0;
};

Application::Application() : impl_(std::make_unique<Impl>()) { present = this; }

Application::~Application() {
    // A newer application may have taken the place already, and then it stays.
    if (present == this) present = nullptr;
}

Application* Application::get() { return present; }

bool Application::launch() {
    returnLargeBlocks();
    Engine::get();  // its pool takes what the launch makes, until the end of the first frame
    initContextAttributes();
    return applicationDidFinishLaunching();
}

int Application::run() {
    using Clock = std::chrono::steady_clock;
    if (!launch()) return 1;
    bool stoodStill = true;
    auto before = Clock::now();
    while (!isEnding()) {
        // Without a view there are no events to poll, and the loop runs until `end` is called.
        if (View::get() && !View::get()->pollEvents()) break;
        auto begin = Clock::now();
        if (impl_->animating && !impl_->paused) {
            // The first frame, and the first after a standstill, gets the fixed step instead of a
            // measured one, and the engine drops the time it had measured.
            if (stoodStill) Engine::get().forgetMeasuredTime();
            std::chrono::duration<float> sinceLast = begin - before;
            Engine::get().runFrame(stoodStill ? Engine::kFrame : sinceLast.count());
            if (View::get()) View::get()->swapBuffers();
            if (impl_->statistics) showStatistics(sinceLast.count());
            stoodStill = false;
        } else {
            stoodStill = true;
        }
        // Measured from begin to begin, so the drawing and the sleep of one turn count in the next
        // turn's step.
        before = begin;
        // A display that waits for its own beat needs no sleep on top.
        std::chrono::duration<double> rest =
            begin + std::chrono::duration<double>(impl_->frameInterval) - Clock::now();
        // At 1/60 s and 5 ms of work about 11.7 ms are left to sleep. This also runs while frames
        // stand still, which keeps the loop from spinning.
        if (rest.count() > 0.001) std::this_thread::sleep_for(rest);
    }
    applicationDidEnterBackground();
    return 0;
}

void Application::end() { impl_->ending = true; }

bool Application::isEnding() const { return impl_->ending; }

void Application::setFrameInterval(double seconds) { impl_->frameInterval = seconds; }

void Application::stopAnimation() { impl_->animating = false; }

void Application::startAnimation() { impl_->animating = true; }

bool Application::isAnimating() const { return impl_->animating; }

void Application::pause() { impl_->paused = true; }

void Application::resume() { impl_->paused = false; }

bool Application::isPaused() const { return impl_->paused; }

void Application::setStatisticsShown(bool shown) {
    impl_->statistics = shown;
    if (!shown && View::get()) View::get()->setTitle(View::get()->getName());
}

bool Application::isStatisticsShown() const { return impl_->statistics; }

void Application::showStatistics(double frameSeconds) {
    impl_->countedSeconds += frameSeconds;
    // Thirty frames are gathered before the title changes, so the figure is an average: 30 frames
    // in 0.5 s show as 60 a second.
    if (++impl_->countedFrames < 30 || !View::get()) return;
    Renderer* renderer = Engine::get().getRenderer();
    char text[100];
    std::snprintf(text, sizeof text, ": %.0f frames a second, %u draw calls, %u vertices",
                  impl_->countedFrames / impl_->countedSeconds, renderer->getDrawCalls(),
                  renderer->getVertexCount());
    View::get()->setTitle(View::get()->getName() + text);
    impl_->countedFrames = 0;
    impl_->countedSeconds = 0;
}

void Application::setKeepScreenOn(bool on) {
    if (on) {
        SDL_DisableScreenSaver();
    } else {
        SDL_EnableScreenSaver();
    }
}

void Application::showMessage(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}
