// The game counts in UTC; a few texts tell the time where the player is.
#pragma once

#include "game/app/platform/date_time.h"
#include "game/app/platform/time_utils.h"

template <class Function>
auto InLocalTime(Function function) {
    orul10n::TimeUtils::create()->unsetTimeZone();
    auto result = function();
    orul10n::TimeUtils::create()->setTimeZoneUTC();
    return result;
}

// In the pattern of oru::DateTime.
inline std::string FormatLocalTime(const std::string& pattern, Time time) {
    return InLocalTime([&] { return oru::DateTime::format(pattern, time, oru::DateTime::Local); });
}
