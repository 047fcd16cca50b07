/*
 * Keeps the server's time by storing it beside the phone's at the same moment and adding what the
 * phone's clock has moved since. It also switches the zone of the process and finds the current
 * sale.
 */
#include "game/app/platform/time_utils.h"

#include <cstdlib>
#include <ctime>

#include "game/app/base/time/dates.h"
#include "game/app/base/time/device_clock.h"
#include "game/app/platform/date_time.h"

namespace orul10n {

TimeUtils* TimeUtils::create() { return mpInstance ? mpInstance : new TimeUtils; }

// Both start equal, so until setTime succeeds getTime simply gives the phone's time.
TimeUtils::TimeUtils() : server_(device_clock::now()), device_(server_) {}

Time TimeUtils::getTime() const {
    std::lock_guard lock(mutex_);
    // Set to 1000 when the phone said 400, it gives 1000 + 460 - 400 = 1060 once the phone says
    // 460.
    return server_ + device_clock::now() - device_;
}

bool TimeUtils::setTime(const std::string& text) {
    Time time = oru::DateTime::toUnixTime(text, oru::DateTime::UTC);
    if (time <= 0) return false;
    std::lock_guard lock(mutex_);
    server_ = time;
    device_ = device_clock::now();
    return true;
}

void TimeUtils::unsetTimeZone() {
    // Without TZ the C library falls back to the system's zone; tzset makes it look again.
    unsetenv("TZ");
    tzset();
}

void TimeUtils::setTimeZoneUTC() { CAppTool::TimeZoneSet("UTC"); }

TapjoyCurrencySale TimeUtils::getTapjoyCurrencySaleInaction() const {
    Time now = getTime();
    // Both ends belong to the sale.
    for (const TapjoyCurrencySale& sale : sales_)
        if (sale.start <= now && now <= sale.end) return sale;
    return {};
}

}  // namespace orul10n
