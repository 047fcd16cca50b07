// A login day begins at the login hour, not at midnight.
#pragma once

#include "game/app/base/time/time.h"

namespace CGameTool {

bool IsLoginSameDay(Time a, Time b);
inline bool IsLoginSameDay(Time time) { return IsLoginSameDay(time, NowTime()); }

}  // namespace CGameTool
