// Reminders that the phone shows while the game is away: what has refilled, hatched or waits since long.
#pragma once

namespace CGameTool::LocalNotification {

// They are planned whenever the game goes to the background, and dropped when it comes back.
void Startup();

}  // namespace CGameTool::LocalNotification
