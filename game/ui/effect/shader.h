// The game's own ways to draw a picture, by name:
//     CustomShader                 turns it into the node's colour, as far as the node is opaque
//     SolidColor                   its outline, filled with the node's colour
//     GalaxyShader, GalaxyShader2  turned by the value "u_timer" (radians)
//     WaveShader                   wavers with "u_timer"
#pragma once

#include <functional>

namespace CGameShader {

void Initialize();

}

namespace CGameTool {

// After a lost graphics context the programs are made anew. Who has set one on its nodes registers here to
// set it again; called in the order of the handles. 0 is no handle.
unsigned RegistResetShaderTarget(std::function<void()> callback);
void UnRegistResetShaderTarget(unsigned handle);
void StartUpResetShader();
void ResetShader();

}  // namespace CGameTool
