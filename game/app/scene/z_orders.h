// What lies over what, from the back to the front. Plain menu screens lie below the bars.
#pragma once

namespace nsZOrder {

constexpr int kNearFade = 1000;  // darkens the screen, not the bars
constexpr int kBars = 5000;
constexpr int kWebPage = 5050;
constexpr int kTouchWindow = 5100;   // takes all touches while a screen slides in
constexpr int kAboveTheBars = 9500;  // dialogs that must be answered first
constexpr int kTutorial = 9700;
constexpr int kHelpPage = 9770;  // the dialog that offers it stays open below
constexpr int kTouchBlock = 9800;
constexpr int kFade = 21000;
constexpr int kNetworkError = 21500;
constexpr int kLoading = 21600;
constexpr int kPillars = 21700;  // the sides of wide screens
constexpr int kDebugText = 22000;
constexpr int kDoubleTapGuard = 29000;
constexpr int kTapMark = 30000;

}  // namespace nsZOrder
