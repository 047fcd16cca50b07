#pragma once

#include <cstdint>

// Seconds since 1970, UTC. Files and replies hold 32 bits; sums and differences never leave 64.
using Time = int64_t;

namespace CAppTool {

// The phone's clock.
Time DeviceTime();
// The server's clock as the game knows it: the phone's, moved by what the replies have taught.
Time NowTime();

inline Time RemainSec(Time time) { return time - NowTime(); }
inline Time BeforeSec(Time time) { return NowTime() - time; }

}  // namespace CAppTool

namespace CGameTool {

// Every rule of the game reads this one.
inline Time NowTime() { return CAppTool::NowTime(); }

}  // namespace CGameTool
