// A graphics driver that draws nothing and counts what it is asked for.
#pragma once

#include <cstdint>

struct DriverCounts {
    uint64_t calls = 0, drawCalls = 0;
    uint64_t texels = 0;  // of pictures that came to the graphics card
};
DriverCounts getDriverCounts();

// The game, which has been started without graphics, draws with it from now on.
void startCountingDriver();
