// The window, or a picture off-screen when there is no display.
#pragma once

#include <memory>
#include <string>

#include "engine/base/math.h"

// How the design is fitted into the window.
enum class ResolutionPolicy { ExactFit = 0, NoBorder = 1, ShowAll = 2, FixedHeight = 3, FixedWidth = 4 };

struct ContextAttributes {
    int red = 8, green = 8, blue = 8, alpha = 8, depth = 24, stencil = 8;
};

class Window;

class View {
public:
    static void setContextAttributes(const ContextAttributes& attributes);

    // Each of these replaces the view and the engine's renderer. The first one opens a window where there is
    // a display, in the shape of a phone; the second never does, so that tests can draw. Null when no
    // graphics context can be had.
    static View* create(const std::string& name);
    static View* createOffscreen(const std::string& name, Size pixels = {640, 1136});
    // Without any graphics context: commands are only counted.
    static View* createWithoutContext(const std::string& name, Size pixels = {640, 1136});
    static View* get();
    static void destroy();

    const std::string& getName() const { return name_; }
    // Device pixels. A very long phone keeps black bars above and below the frame, each as high as this.
    Size getFrameSize() const { return pixels_; }
    int getBarHeight() const { return bar_; }
    // Until this is called the design has the frame's size.
    void setDesignResolution(float width, float height, ResolutionPolicy policy);
    // The visible part of the design.
    Rect getVisibleRect() const;

    // Device pixels, y from the window's top, and design units.
    Vec2 toDesign(Vec2 inView) const;
    Vec2 toView(Vec2 inDesign) const;

    // Hands the window's events to the dispatcher; false when the window was closed.
    bool pollEvents();
    // Shows the frame that has been drawn.
    void swapBuffers();
    // Throws the graphics context away and makes a new one, as phones do with a program in the background.
    bool renewContext();
    void setTitle(const std::string& title);

    ~View();

private:
    View(const std::string& name, Size pixels, std::unique_ptr<Window> window);
    static View* install(std::unique_ptr<View> view);

    std::string name_;
    int bar_;
    Size pixels_, design_;
    Rect area_;  // where the design lies in the frame: pixels, y from the bottom
    std::unique_ptr<Window> window_;
};
