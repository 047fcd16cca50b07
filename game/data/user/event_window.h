// When an event is open, announced or just over. Within its term it may open on certain weekdays, on certain
// days of the month (on either, when both are given), and at certain times of these days only.
#pragma once

#include <string>
#include <vector>

#include "game/app/base/time/time.h"

struct tEventParam;

struct tEventWindow {
    static constexpr unsigned kEveryWeekday = 127;

    int kind = 0;  // below 1 the event counts as absent
    Time startTime = 0;
    Time endTime = 0;                   // the last second is no longer open
    Time beforeTime = 0;                // for how long an opening is announced
    Time afterTime = 0;                 // for how long the event is shown after it has closed
    Time openTime = 0;                  // how long an opening lasts
    unsigned weekBits = kEveryWeekday;  // bit 0 is Sunday
    std::vector<Time> openings;         // seconds after midnight; none: the whole day
    unsigned monthBits = 0;             // bit 0 is the first; 0: no such rule

    tEventWindow() = default;
    explicit tEventWindow(const tEventParam& event);

    // `remaining` gets the seconds until it closes, 0 while it is closed.
    bool IsTermEnable(Time now, Time* remaining = nullptr) const;
    bool IsBeforeEnable(Time now) const;
    bool IsAfterEnable(Time now) const;
    // The opening that counts now: the next one when it is closed. The start of the term when none follows
    // soon.
    Time StartTime(Time now) const;

private:
    struct tSchedule;
    std::vector<tSchedule> OpeningsOf(Time day) const;
    std::vector<tSchedule> SelectSchedule(Time now, int step) const;
    bool HasWeekRule() const { return weekBits != kEveryWeekday; }
    bool HasDayRule() const { return HasWeekRule() || monthBits != 0; }
    bool IsOpenDay(Time day) const;
};
