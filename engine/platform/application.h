// The program as the system sees it: launched, sent to the background, brought back, ended.
#pragma once

#include <memory>
#include <string>

#include "engine/platform/view.h"

class Application {
public:
    Application();
    virtual ~Application();
    // Null when there is none, as in most tests.
    static Application* get();

    // Before the view exists: what its context needs.
    virtual void initContextAttributes() {}
    // False ends the program.
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;

    // Launches and shows frames until the end, which also sends it to the background. Answers the exit code.
    int run();
    // Launches without showing frames: `Engine::advance` does, from a test.
    bool launch();
    void end();
    bool isEnding() const;

    void setFrameInterval(double seconds);
    // Frames come while the animation is on and the program is not paused. Without them nothing moves, but
    // the window answers.
    void stopAnimation();
    void startAnimation();
    bool isAnimating() const;
    void pause();
    void resume();
    bool isPaused() const;

    // Frames a second and draw calls, in the window's title.
    void setStatisticsShown(bool shown);
    bool isStatisticsShown() const;
    void setKeepScreenOn(bool on);
    void showMessage(const std::string& title, const std::string& text);

private:
    void showStatistics(double frameSeconds);

    struct Impl;
    std::unique_ptr<Impl> impl_;
};
