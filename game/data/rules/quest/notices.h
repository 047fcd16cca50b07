// The texts that run over the quest screens.
#pragma once

#include <string>
#include <vector>

namespace CGameTool::Telop {

// What concerns running events, the most important first; then what the server tells of the player's friends
// and the game; then what always holds.
std::vector<std::string> GetTexts();
// Whether the scene is in a list like "menu_home|menu_shop".
bool CheckNowSceneTelop(const std::string& scenes, const std::string& scene);

}  // namespace CGameTool::Telop
