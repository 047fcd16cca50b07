// What lies over what among the scenes, from the back to the front. Plain menu screens lie below the bars.
#pragma once

namespace nsZOrder {

constexpr int kBars = 5000;
constexpr int kAboveTheBars = 9500;  // dialogs that must be answered first
constexpr int kTutorial = 9700;
constexpr int kTouchBlock = 9800;
constexpr int kNetworkError = 21500;

}  // namespace nsZOrder
