// Reminders that the phone shows while the game is away: what has refilled, hatched or waits since long.
#pragma once

namespace CGameTool::LocalNotification {

// They are planned whenever the game goes to the background, and dropped when it comes back.
void Startup();

// Not before the log-in: who leaves the game at its title is still to hear of his egg, of which the game
// knows nothing yet.
void Drop();

}  // namespace CGameTool::LocalNotification
