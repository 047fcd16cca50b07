// The game counts in UTC; a few texts tell the time where the player is.
#pragma once

#include "game/app/platform/date_time.h"
#include "game/app/platform/time_utils.h"

// In the pattern of oru::DateTime.
inline std::string FormatLocalTime(const std::string& pattern, Time time) {
    orul10n::TimeUtils::create()->unsetTimeZone();
    std::string text = oru::DateTime::format(pattern, time, oru::DateTime::Local);
    orul10n::TimeUtils::create()->setTimeZoneUTC();
    return text;
}
