// The guide character.
#pragma once

#include <string>

namespace CGameTool::Diridi {

// It changes as the player gets on, and during some events.
std::string GetImagePath();

}  // namespace CGameTool::Diridi
