// Ready-made movements that go on for ever: cursors, badges, balloons. All but BlinkBy... take the place of
// what the node did before. A null node is passed over.
#pragma once

#include "engine/base/color.h"

class Node;

namespace CAppActionUtil {

// --- Blinking ---
void NewBadgeBlink(Node* node);
void CardConvBlink(Node* node);
void BlinkByTint(Node* node, float period, Color3 a = Color3::kWhite, Color3 b = Color3::kGray);
void BlinkByFade(Node* node, float period, uint8_t a = 255, uint8_t b = 128);

// --- To and fro ---
void CursorLRMove(Node* node, bool left = false);
void CursorUDMove(Node* node);
// At an angle in degrees, counted from the right against the clock; so many seconds each way.
void CursorDirMove(Node* node, float angle, float seconds, float distance);

// Swells and shrinks back to its own size.
void BalloonScaling(Node* node, float period, float scale);

}  // namespace CAppActionUtil
