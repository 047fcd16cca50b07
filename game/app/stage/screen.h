// The screen in design units (640 by 1136, upright), and layouts placed on it. A screen of another shape
// shows more or less at the sides.
#pragma once

#include <functional>
#include <string>

#include "engine/base/math.h"
#include "engine/platform/view.h"

class Layout;
class Node;
class Widget;

namespace CAppTool {

// --- The design and the screen ---
void WidgetResolutionMode(ResolutionPolicy policy, float width, float height);
ResolutionPolicy NowResolutionPolicy();
Size DesignWinSize();
inline Size DesignWinSizeBase() { return {640, 1136}; }

// What is there, in design units.
Size WinSize();
Vec2 WinCenter();
Vec2 WinCenterLeft();
Vec2 WinCenterRight();
Vec2 WinSizePos();
// In pixels of the device.
Size FrameSize();
Vec2 FrameCenter();

// --- Layouts ---
// How far a layout made for the design moves to the right, by its type: 1 centred, 2 at the right edge,
// others at the left edge.
float WidgetResolutionOffsetX(int type);
Vec2 WidgetResolutionOffsetVecForX(int type);
float WidgetResolutionOffsetY(int type);

// Loads a layout file and moves it by its type; null when it is missing. The second one also refuses what is
// no panel.
Widget* pWidget(const std::string& file, int type);
Layout* pWidgetLayout(const std::string& file, int type);
// Loads a layout into a part of a screen, where it isn't moved. Null when either is missing.
Layout* AddLayout(Node* parent, const std::string& file);

// From the name of a layout to its file.
void SetFixNameFuncUI(std::function<std::string(const std::string&)> function);
std::string FixNameUI(const std::string& name);

void KeepScreenOn(bool on);

// --- Frame times in seconds ---
float dt();
float dtTrue();  // whatever the speed of the game
float FrameSec();

}  // namespace CAppTool
