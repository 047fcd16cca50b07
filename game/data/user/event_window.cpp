#include "game/data/user/event_window.h"

#include "game/app/base/time/dates.h"
#include "game/app/base/time/durations.h"
#include "game/data/master/event/event_param.h"

namespace {

Time Midnight(Time time) { return time - time % kDay; }

// Days from today to the first one that passes the test, today included; a step of -1 looks back. `limit`
// without one.
template <class Test>
Time DaysTo(Time now, int limit, int step, Test passes) {
    int days = 0;
    while (days < limit && !passes(now + step * days * kDay)) ++days;
    return days;
}

constexpr int kWeek = 7;
constexpr int kMonth = 31;

}  // namespace

struct tEventWindow::tSchedule {
    Time start, end;
};

tEventWindow::tEventWindow(const tEventParam& event)
    : kind(event.enable),
      startTime(event.StartTime()),
      endTime(event.EndTime() + 59),
      beforeTime(event.beforeTime),
      afterTime(event.afterTime),
      openTime(Time(event.openTime) * 60),
      monthBits(event.monthlyFlg) {
    if (unsigned days = event.openDate ? CAppTool::StrToWeekBit(event.openDate) : 0) weekBits = days;
    for (const char* text : event.startTimes) {
        if (!text || !*text) continue;
        int hours = 0, minutes = 0;
        CAppTool::str2tmDay(text, &hours, &minutes);
        openings.push_back(Time(hours) * kHour + minutes * 60);
    }
}

bool tEventWindow::IsOpenWeekday(Time day) const { return weekBits >> CAppTool::Date(day).weekday & 1; }
bool tEventWindow::IsOpenMonthDay(Time day) const { return monthBits >> (CAppTool::Date(day).day - 1) & 1; }

// The openings of today, or the whole term when every day is alike.
std::vector<tEventWindow::tSchedule> tEventWindow::SelectSchedule(Time now) const {
    Time today = Midnight(now);
    if (openings.empty() && !HasWeekRule() && !HasMonthRule()) return {{startTime, endTime}};
    if (openings.empty()) return {{today, today + kDay}};
    std::vector<tSchedule> schedules;
    for (Time opening : openings) schedules.push_back({today + opening, today + opening + openTime});
    return schedules;
}

bool tEventWindow::IsTermEnable(Time now, Time* remaining) const {
    Time unused;
    Time& left = remaining ? *remaining : unused;
    left = 0;
    if (now < startTime || now >= endTime) return false;
    bool isOpenDay = (HasWeekRule() && IsOpenWeekday(now)) || (HasMonthRule() && IsOpenMonthDay(now));
    if ((HasWeekRule() || HasMonthRule()) && !isOpenDay) return false;

    std::vector<tSchedule> schedules = SelectSchedule(now);
    if (!openings.empty()) {
        auto open = std::find_if(schedules.rbegin(), schedules.rend(),
                                 [&](auto& schedule) { return schedule.start <= now && now < schedule.end; });
        if (open == schedules.rend()) return false;
        left = open->end - now;
        return true;
    }
    // It stays open until the next day that is closed, if there is one.
    Time closed = schedules.front().end;
    if (HasMonthRule() && IsOpenMonthDay(now)) {
        Time days = DaysTo(now, kMonth, 1, [&](Time day) { return !IsOpenMonthDay(day); });
        if (days < kMonth) closed = Midnight(now) + days * kDay;
    } else if (HasWeekRule()) {
        closed = Midnight(now) + kDay * DaysTo(now, kWeek, 1, [&](Time day) { return !IsOpenWeekday(day); });
    }
    left = closed - now;
    return true;
}

Time tEventWindow::DaysToOpenDay(Time now, int step) const {
    Time week = DaysTo(now, kWeek, step, [&](Time day) { return IsOpenWeekday(day); });
    Time month = DaysTo(now, kMonth, step, [&](Time day) { return IsOpenMonthDay(day); });
    if (!HasMonthRule()) return week;
    return HasWeekRule() ? std::min(week, month) : month;
}

bool tEventWindow::IsBeforeEnable(Time now) const {
    if (beforeTime <= 0 || now > endTime + afterTime || IsTermEnable(now)) return false;
    Time moved = DaysToOpenDay(now, 1) * kDay;
    for (const tSchedule& schedule : SelectSchedule(now)) {
        Time start = schedule.start + moved;
        if (start - beforeTime <= now && now < start) return true;
    }
    return false;
}

bool tEventWindow::IsAfterEnable(Time now) const {
    if (afterTime <= 0 || now > endTime + afterTime || IsTermEnable(now)) return false;
    Time moved = DaysToOpenDay(now, -1) * kDay;
    for (const tSchedule& schedule : SelectSchedule(now)) {
        Time end = schedule.end - moved;
        if (end <= now && now < end + afterTime) return true;
    }
    return false;
}

Time tEventWindow::StartTime(Time now) const {
    Time moved = DaysToOpenDay(now, 1) * kDay;
    Time latest = startTime;
    for (const tSchedule& schedule : SelectSchedule(now)) {
        latest = std::max(latest, schedule.start + moved);
        if (schedule.start + moved > now) break;
    }
    return latest;
}
