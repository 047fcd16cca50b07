// What the player hasn't got yet is shown as its outline.
#pragma once

#include "engine/ui/widgets.h"

// Draws a picture with a program of game/ui/effect/shader.h, also after it was exchanged; "" is the usual
// one.
void SetImageShader(ImageView* image, const std::string& program, Color3 color, uint8_t opacity = 255);

inline void SetSilhouette(ImageView* image, bool on) {
    SetImageShader(image, on ? "SolidColor" : "", on ? Color3{5, 68, 100} : Color3::kWhite);
}
