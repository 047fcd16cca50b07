// Opening other screens with what they need (CGameTool::Scene).
#pragma once

namespace CGameTool::Scene {

// Back to the title; every screen goes.
void ToTitle();

}  // namespace CGameTool::Scene
