// The phone's own clock. Tests and pictures stop it at a time of their choice.
#pragma once

#include "game/app/base/time/time.h"

namespace device_clock {

Time now();
void stopAt(Time time);
void run();

}  // namespace device_clock
