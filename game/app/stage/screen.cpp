/*
 * Answers questions about the window and the design size, and loads layouts moved to suit the
 * window. The policy and design size kept here are read when a layout is loaded, so
 * WidgetResolutionMode has to come first; layouts already loaded stay where they are. The rest
 * passes on to the engine, the view and the application.
 */
#include "game/app/stage/screen.h"

#include "engine/platform/application.h"
#include "engine/scene/engine.h"
#include "engine/ui/layout_file.h"
#include "engine/ui/widgets.h"

namespace CAppTool {
namespace {

ResolutionPolicy gPolicy = ResolutionPolicy::ShowAll;
Size gDesign = DesignWinSizeBase();
std::function<std::string(const std::string&)> gFixNameUI;

Vec2 half(Size size) { return {size.width / 2, size.height / 2}; }

}  // namespace

// Only remembers the values; the view isn't told here.
void WidgetResolutionMode(ResolutionPolicy policy, float width, float height) {
    gPolicy = policy;
    gDesign = {width, height};
}

ResolutionPolicy NowResolutionPolicy() { return gPolicy; }
Size DesignWinSize() { return gDesign; }

Size WinSize() { return Engine::get().getWindowSize(); }
Vec2 WinCenter() { return half(WinSize()); }
Vec2 WinCenterLeft() { return {0, WinCenter().y}; }
Vec2 WinCenterRight() { return {WinSize().width, WinCenter().y}; }
Vec2 WinSizePos() { return {WinSize().width, WinSize().height}; }

// Without a view the size is zero, and so is the centre.
Size FrameSize() { return View::get() ? View::get()->getFrameSize() : Size{}; }
Vec2 FrameCenter() { return half(FrameSize()); }

float WidgetResolutionOffsetX(int type) {
    if (gPolicy != ResolutionPolicy::FixedHeight) return 0;
    Size window = WinSize();
    // The window's width at the design's scale, less the design's width. For a design of 640 by
    // 1136, a window of 852 by 1136 leaves 212, so type 1 moves by 106 and type 2 by 212. A
    // narrower window gives a negative number and moves layouts to the left.
    float free = window.width * gDesign.height / window.height - gDesign.width;
    // The lowest three bits alone choose, so 9 counts as 1.
    switch (type & 7) {
        case 1:
            return free / 2;
        case 2:
            return free;
        default:
            return 0;
    }
}

Vec2 WidgetResolutionOffsetVecForX(int type) { return {WidgetResolutionOffsetX(type), 0}; }
float WidgetResolutionOffsetY(int) { return 0; }

Widget* pWidget(const std::string& file, int type) {
    Widget* widget = loadLayoutFile(file, gDesign);
    // Added to the position from the file, not put in its place.
    if (widget) widget->setPosition(widget->getPosition() + WidgetResolutionOffsetVecForX(type));
    return widget;
}

Layout* pWidgetLayout(const std::string& file, int type) {
    return dynamic_cast<Layout*>(pWidget(file, type));
}

Layout* AddLayout(Node* parent, const std::string& file) {
    // Without a parent nothing is loaded. Type 0 gives no offset.
    Layout* layout = parent ? pWidgetLayout(file, 0) : nullptr;
    if (layout) parent->addChild(layout);
    return layout;
}

void SetFixNameFuncUI(std::function<std::string(const std::string&)> function) {
    gFixNameUI = std::move(function);
}

// pWidget doesn't call this; it takes its file name as given.
std::string FixNameUI(const std::string& name) { return gFixNameUI ? gFixNameUI(name) : name; }

void KeepScreenOn(bool on) {
    if (Application::get()) Application::get()->setKeepScreenOn(on);
}

float dt() { return Engine::get().getFrameTime(); }
float dtTrue() { return Engine::get().getTrueFrameTime(); }
float FrameSec() { return Engine::kFrame; }

}  // namespace CAppTool
