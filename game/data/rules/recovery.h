// Points that come back with time, one every interval: stamina, battle points, breed energy, the raid's
// stamina. A time of 0 for `now` means now.
#pragma once

#include "game/app/base/time/time.h"

namespace CAppTool {

// What has become of the points that there were at the time `stamp`. More than the maximum stays as it is.
int NowAp(int value, int max, int interval, Time stamp, Time now = 0);
// Seconds until the next point, and until all are back; 0 when nothing is missing.
Time ApRemainSec(int value, int max, int interval, Time stamp, Time now = 0);
Time MaxApRemainSec(int value, int max, int interval, Time stamp, Time now = 0);

}  // namespace CAppTool
