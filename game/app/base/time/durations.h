// Lengths of time, in seconds.
#pragma once

#include "game/app/base/time/time.h"

constexpr Time kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
// What has no end ends here, as a date (New Year 2030 in Japan) and as a length (sixty years).
constexpr Time kEndless = 1893423600;
