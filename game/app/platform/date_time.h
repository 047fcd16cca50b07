// Times as texts of any pattern, and back.
#pragma once

#include <cstdint>
#include <string>

#include "game/app/base/time/time.h"

namespace oru {

struct DateTime {
    enum TimeDiff { Local, UTC, Japan };

    // Letters stand for parts of the time, everything else for itself: Y 2018, y 18, m 01, n 1, d 02, j 2,
    // D Tue, l Tuesday, w 2, H 03, G 3, h and g the same of twelve hours (noon is 0), i minutes, s seconds,
    // e the zone.
    static std::string format(const std::string& pattern, Time time, TimeDiff zone);
    // "20180102030405", "2018/01/02 03:04:05" or "2018-01-02 03.04.05". 0 for an empty text or one that
    // begins with 0, -1 for any other form.
    static Time toUnixTime(const std::string& text, TimeDiff zone);
    // Of this month.
    static int calculateNumberOfMonthDays();
    static int64_t currentTimeMillis();
};

}  // namespace oru
