// A clock that is set by the server (game/net/time_request.h) and goes on with the phone's. Safe from any
// thread.
#pragma once

#include <cstdint>
#include <mutex>
#include <string>
#include <vector>

#include "game/app/base/singleton.h"
#include "game/app/base/time/time.h"

namespace orul10n {

// A time in which the offer wall pays more.
struct TapjoyCurrencySale {
    uint32_t start = 0, end = 0;
    std::string path;  // the picture of its banner
};

class TimeUtils : public TSingleton<TimeUtils> {
public:
    // The one there is, made when it is first needed.
    static TimeUtils* create();
    TimeUtils();

    Time getTime() const;
    // "20180102030405" or "2018/01/02 03:04:05", UTC. False, and nothing changed, for other texts.
    bool setTime(const std::string& text);

    // The zone in which the process thinks. Times are shown in the phone's own between these two.
    void unsetTimeZone();
    void setTimeZoneUTC();
    void setDeviceTimeZone(const std::string& zone) { deviceTimeZone_ = zone; }
    const std::string& getDeviceTimeZone() const { return deviceTimeZone_; }

    void setTapjoyCurrencySale(std::vector<TapjoyCurrencySale> sales) { sales_ = std::move(sales); }
    const std::vector<TapjoyCurrencySale>& getTapjoyCurrencySale() const { return sales_; }
    // The first that runs now; one of all zeros when none does.
    TapjoyCurrencySale getTapjoyCurrencySaleInaction() const;

private:
    mutable std::mutex mutex_;
    Time server_, device_;  // both at the moment of setting

    std::vector<TapjoyCurrencySale> sales_;
    std::string deviceTimeZone_;
};

}  // namespace orul10n
