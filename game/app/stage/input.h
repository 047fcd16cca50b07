// Touches and the back key.
#pragma once

#include <functional>

class Node;

namespace CAppTool {

// Nothing behind the node gets a touch while the node is visible.
void toModal(Node* node, int priority = 0);
// Runs when the back key is released while the node is in the running scene.
void SetAndroidBackDelegate(Node* node, std::function<void()> function);

// Off: one finger at a time.
void MultiTouch(bool on);
bool MultiTouch();
// Which way of taking one finger the next `MultiTouch(false)` switches on: 2 or 1.
void SingleTouchModeOnce(bool on);
// 0 under multi-touch.
int SingleTouchMode();

}  // namespace CAppTool
