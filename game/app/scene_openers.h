// Opening other screens with what they need (CGameTool::Scene).
#pragma once

namespace CGameTool::Scene {

// Back to the title; every screen goes.
void ToTitle();

// Closes the web page on top, when its page asks for it and it can go.
void PopWebView();

}  // namespace CGameTool::Scene
