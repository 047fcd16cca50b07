// The program as the system sees it: launched, sent to the background, brought back, ended; and its window.
#pragma once

#include <string>

#include "engine/base/math.h"

class Application {
public:
    Application();
    virtual ~Application();
    static Application* get();

    // Before the view exists: what its context needs.
    virtual void initContextAttributes() {}
    // False ends the program.
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;

    // Launches and shows frames until the end. Answers the exit code.
    int run();
    // Launches without showing frames: `Engine::advance` does, from a test.
    bool launch();
    void end();
    bool isEnding() const;

    void setFrameInterval(double seconds);
    // Without frames nothing moves, but the window answers.
    void stopAnimation();
    void startAnimation();
    bool isAnimating() const;
    void setStatisticsShown(bool shown);
    bool isStatisticsShown() const;
    void setKeepScreenOn(bool on);
    bool isKeepScreenOn() const;
    void showMessage(const std::string& title, const std::string& text);

private:
    struct Impl;
    Impl* impl_;
};

// How the design is fitted into the window.
enum class ResolutionPolicy { ExactFit = 0, NoBorder = 1, ShowAll = 2, FixedHeight = 3, FixedWidth = 4 };

struct ContextAttributes {
    int red = 8, green = 8, blue = 8, alpha = 8, depth = 24, stencil = 8;
};

// The window, or a picture off-screen when there is no display.
class View {
public:
    static void setContextAttributes(const ContextAttributes& attributes);
    // Null when no graphics context can be had.
    static View* create(const std::string& name);
    // A view of this size without any graphics context: commands are only counted.
    static View* createWithoutContext(const std::string& name, Size pixels);
    static View* get();
    static void destroy();

    const std::string& getName() const { return name_; }
    Size getFrameSize() const { return pixels_; }  // device pixels
    void setDesignResolution(float width, float height, ResolutionPolicy policy);
    Size getDesignSize() const { return design_; }
    ResolutionPolicy getResolutionPolicy() const { return policy_; }
    // The visible part of the design.
    Rect getVisibleRect() const;

    Vec2 toDesign(Vec2 inView) const;
    Vec2 toView(Vec2 inDesign) const;

    // Hands the window's events to the dispatcher; false when the window was closed.
    bool pollEvents();
    void swapBuffers();

private:
    View() = default;
    ~View();

    std::string name_;
    Size pixels_, design_;
    ResolutionPolicy policy_ = ResolutionPolicy::ShowAll;
    Rect viewport_;  // pixels, where the design lies
    void* window_ = nullptr;
    void* context_ = nullptr;
};
