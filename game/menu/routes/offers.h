// Showing the offers (game/app/sdk/tapjoy_placement.h) at their moments.
#pragma once

#include <functional>

#include "game/app/sdk/tapjoy_placement.h"

namespace CGameTool {

// Tells the service about the player. The first time it also begins to fetch the offers.
void TapjoyPlacementSetup();
bool IsTapjoyPlacementReady(nTapjoyPlacementID id);
// The player is asked before this one.
bool IsNeededConfirm(nTapjoyPlacementID id);
// False when there is nothing to show. `closed` runs when the player is back. `second` runs after it, but for
// a video only when that was watched to its end.
bool TapjoyPlacement(nTapjoyPlacementID id, std::function<void()> closed, std::function<void()> second);

}  // namespace CGameTool
