/*
 * Works out when an event is open, announced or just over. The constructor turns the master data
 * into seconds and bit sets; IsOpenDay() applies the day rules, OpeningsOf() lists one day's
 * openings, and SelectSchedule() searches the days forward or back for the next or last one. The
 * public questions build on these and change no state.
 */
#include "game/data/user/event_window.h"

#include <algorithm>

#include "game/app/base/time/dates.h"
#include "game/app/base/time/durations.h"
#include "game/data/master/event/event_param.h"

namespace {

Time Midnight(Time time) { return time - time % kDay; }

}  // namespace

struct tEventWindow::tSchedule {
    Time start, end;
};

// The end is exclusive: an EndTime() of 12:00:00 becomes 12:00:59, so 12:00:58 is the last open
// second. openTime is given in minutes.
tEventWindow::tEventWindow(const tEventParam& event)
    : kind(event.enable),
      startTime(event.StartTime()),
      endTime(event.EndTime() + 59),
      beforeTime(event.beforeTime),
      afterTime(event.afterTime),
      openTime(Time(event.openTime) * 60),
      monthBits(event.monthlyFlg) {
    // A missing date text, or one that yields no days, keeps the default of all weekdays, which
    // means no weekday rule.
    if (unsigned days = event.openDate ? CAppTool::StrToWeekBit(event.openDate) : 0) weekBits = days;
    for (const char* text : event.startTimes) {
        if (!text || !*text) continue;
        int hours = 0, minutes = 0;
        CAppTool::str2tmDay(text, &hours, &minutes);
        // 9 hours and 30 minutes become 34200.
        openings.push_back(Time(hours) * kHour + minutes * 60);
    }
}

bool tEventWindow::IsOpenDay(Time day) const {
    if (!HasDayRule()) return true;
    const CAppTool::tDate date = CAppTool::Date(day);
    // The test of HasWeekRule() is needed: with only a monthly rule weekBits still has all days
    // set and would open every day.
    return (HasWeekRule() && weekBits >> date.weekday & 1) || monthBits >> (date.day - 1) & 1;
}

// What opens on a day, as far as it lies within day and term.
std::vector<tEventWindow::tSchedule> tEventWindow::OpeningsOf(Time day) const {
    if (!IsOpenDay(day)) return {};
    std::vector<tSchedule> schedules;
    for (Time opening : openings) schedules.push_back({day + opening, day + opening + openTime});
    if (openings.empty()) schedules = {{day, day + kDay}};
    // An opening at 23:00 that lasts two hours is cut at midnight, and the rest isn't carried into
    // the next day. What lies wholly outside the term ends up with start >= end and is erased
    // below.
    for (tSchedule& schedule : schedules)
        schedule = {std::max(schedule.start, startTime), std::min({schedule.end, endTime, day + kDay})};
    std::erase_if(schedules, [](const tSchedule& schedule) { return schedule.start >= schedule.end; });
    return schedules;
}

// The whole term when every day is alike. Else all of the next day, today included, on which one is on or yet
// to come; with a step of -1 of the last day on which one has ended.
std::vector<tEventWindow::tSchedule> tEventWindow::SelectSchedule(Time now, int step) const {
    if (!HasDayRule() && openings.empty()) return {{startTime, endTime}};
    constexpr int kMonth = 31;
    // Outside the term the search begins at its nearest day. The end is exclusive, hence the -1: a
    // term that ends at midnight must not begin with the day after.
    Time day = Midnight(step > 0 ? std::max(now, startTime) : std::min(now, endTime - 1));
    // Looks at 31 days at most, the first included, and gives up when a day no longer touches the
    // term.
    for (int days = 0; days < kMonth && day < endTime && day + kDay > startTime; ++days, day += step * kDay) {
        std::vector<tSchedule> schedules = OpeningsOf(day);
        auto counts = [&](const tSchedule& each) { return step > 0 ? now < each.end : each.end <= now; };
        if (std::ranges::any_of(schedules, counts)) return schedules;
    }
    return {};
}

bool tEventWindow::IsTermEnable(Time now, Time* remaining) const {
    Time unused;
    Time& left = remaining ? *remaining : unused;
    left = 0;
    if (now < startTime || now >= endTime || !IsOpenDay(now)) return false;

    if (!openings.empty()) {
        std::vector<tSchedule> schedules = OpeningsOf(Midnight(now));
        // Searching from the back lets the opening listed last decide the remaining time when
        // several overlap.
        auto open = std::find_if(schedules.rbegin(), schedules.rend(),
                                 [&](auto& schedule) { return schedule.start <= now && now < schedule.end; });
        if (open == schedules.rend()) return false;
        left = open->end - now;
        return true;
    }
    Time closes = endTime;
    if (HasDayRule()) {
        // Open days in a row count as one stretch: on Saturday at 18:00, with Sunday open too and
        // Monday not, 30 hours remain.
        closes = Midnight(now) + kDay;
        while (closes < endTime && IsOpenDay(closes)) closes += kDay;
    }
    left = std::min(closes, endTime) - now;
    return true;
}

// With beforeTime 3600 an opening at 12:00 is announced from 11:00:00 to 11:59:59. Nothing is
// announced while another opening is on.
bool tEventWindow::IsBeforeEnable(Time now) const {
    if (beforeTime <= 0 || now > endTime + afterTime || IsTermEnable(now)) return false;
    return std::ranges::any_of(SelectSchedule(now, 1), [&](const tSchedule& next) {
        return next.start - beforeTime <= now && now < next.start;
    });
}

bool tEventWindow::IsAfterEnable(Time now) const {
    if (afterTime <= 0 || now > endTime + afterTime || IsTermEnable(now)) return false;
    // The list can hold openings of that day which haven't ended yet, so each end is checked
    // again.
    return std::ranges::any_of(SelectSchedule(now, -1), [&](const tSchedule& last) {
        return last.end <= now && now < last.end + afterTime;
    });
}

Time tEventWindow::StartTime(Time now) const {
    Time latest = startTime;
    // With openings from 9 to 10 and from 18 to 19, noon passes over the first and gives 18:00.
    // This relies on the openings being listed in order of time.
    for (const tSchedule& schedule : SelectSchedule(now, 1)) {
        latest = std::max(latest, schedule.start);
        if (schedule.end > now) break;
    }
    return latest;
}
