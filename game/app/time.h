#pragma once

#include <cstdint>

// Seconds since 1970, UTC. Files and replies hold 32 bits; sums and differences never leave 64.
using Time = int64_t;

namespace CGameTool {

// The server's clock as the game knows it.
Time NowTime();

}  // namespace CGameTool
