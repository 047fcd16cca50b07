// The guide character.
#pragma once

#include <cstdint>
#include <string>

namespace CGameTool::Diridi {

// It changes as the player gets on, and during some events.
std::string GetImagePath();
// One of the remarks that fit the egg in a breed machine, by chance; empty when none does.
std::string GetEggComment(uint32_t machineId);

}  // namespace CGameTool::Diridi
