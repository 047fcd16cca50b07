/*
 * Asks an event window at chosen moments whether it is open, about to open or just closed, and how
 * long it will stay open. May builds a plain term, the tests narrow it by weekdays, days of the
 * month or times of day, and Check puts each moment to the window's queries. A phase includes its
 * first second and excludes its last bound, so many cases come in pairs one second apart.
 */
#include "game/data/user/event_window.h"

#include <gtest/gtest.h>

#include "game/app/base/time/dates.h"

namespace {

// The cases pass dates alone, which mean midnight, and dates with or without seconds.
Time at(const char* text) { return CAppTool::str2time_t(text, -1); }

// Open all of May 2017, which begins on a Monday. Announced for an hour, and shown for ten minutes
// afterwards.
tEventWindow May() {
    tEventWindow window;
    window.kind = 1;
    window.startTime = at("2017/05/01");
    window.endTime = at("2017/06/01");
    window.beforeTime = 3600;
    window.afterTime = 600;
    return window;
}

// Bit 0 is Sunday and bit 6 is Saturday.
constexpr unsigned kWeekend = 1 | 64;
// Bit 0 is the first of the month, so the tenth is bit 9.
constexpr unsigned kTenth = 1 << 9;

struct Case {
    const char* time;
    const char* state;
    // Stays 0 in the cases where the window isn't open.
    Time left = 0;
};

void Check(const tEventWindow& window, std::initializer_list<Case> cases) {
    for (auto& [text, state, left] : cases) {
        // Starts at a value no case expects, so a closed window has to write the 0 itself.
        Time remaining = -1;
        std::string seen = window.IsTermEnable(at(text), &remaining) ? "open" : "";
        // The states are strung together, so a moment that counted for two of them would read
        // "openbefore" and fail.
        if (window.IsBeforeEnable(at(text))) seen += "before";
        if (window.IsAfterEnable(at(text))) seen += "after";
        EXPECT_EQ(seen, state) << text;
        EXPECT_EQ(remaining, left) << text;
    }
}

TEST(EventWindow, ATermOpensAndClosesOnTheSecond) {
    Check(May(), {{"2017/04/30 22:59:59", ""},
                  {"2017/04/30 23:00:00", "before"},
                  {"2017/05/01 00:00:00", "open", 31 * 86400},
                  {"2017/05/31 23:59:59", "open", 1},
                  {"2017/06/01 00:00:00", "after"},
                  {"2017/06/01 00:09:59", "after"},
                  {"2017/06/01 00:10:00", ""}});
}

TEST(EventWindow, WeekdaysOpenUntilTheNextClosedOne) {
    tEventWindow window = May();
    window.weekBits = kWeekend;
    // Saturday and Sunday form one opening: from Saturday noon it is 36 hours to Monday 00:00, not
    // 12 to the end of the day. Notice and aftermath lie around the pair, on Friday evening and
    // early on Monday.
    Check(window, {{"2017/05/05 22:59:59", ""},
                   {"2017/05/05 23:00:00", "before"},
                   {"2017/05/06 12:00:00", "open", 36 * 3600},
                   {"2017/05/07 23:59:59", "open", 1},
                   {"2017/05/08 00:00:00", "after"},
                   {"2017/05/08 00:10:00", ""}});
    // From a closed Wednesday the answer is the start of the next opening.
    EXPECT_EQ(window.StartTime(at("2017/05/03 10:00:00")), at("2017/05/06"));
}

TEST(EventWindow, DaysOfTheMonthOpenBesideWeekdays) {
    tEventWindow window = May();
    window.monthBits = kTenth;
    Check(window, {{"2017/05/06 12:00:00", ""}, {"2017/05/10 12:00:00", "open", 12 * 3600}});
    window.weekBits = kWeekend;
    // With both masks set a day opens if either names it; the 10th is a Wednesday and opens beside
    // the weekend.
    Check(window, {{"2017/05/06 12:00:00", "open", 36 * 3600},
                   {"2017/05/09 23:30:00", "before"},
                   {"2017/05/10 12:00:00", "open", 12 * 3600},
                   {"2017/05/11 00:05:00", "after"}});
}

TEST(EventWindow, DaysCountOnlyWithinTheTerm) {
    tEventWindow window = May();
    window.weekBits = kWeekend;
    window.startTime = at("2017/05/09");
    window.endTime = at("2017/05/15 12:00");
    // The term runs from Tuesday the 9th to Monday the 15th at noon. The weekend of the 6th lies
    // before it and that of the 20th behind it, so neither is announced or followed by an
    // aftermath.
    Check(window, {{"2017/05/05 23:30:00", ""},
                   {"2017/05/08 00:05:00", ""},
                   {"2017/05/12 23:30:00", "before"},
                   {"2017/05/14 12:00:00", "open", 12 * 3600},
                   {"2017/05/15 00:05:00", "after"},
                   {"2017/05/19 23:30:00", ""}});
    window.monthBits = 1 << 14;  // the Monday after it, on which the term ends
    // The 15th now joins the weekend, and the opening lasts until the term ends at noon: 24 hours
    // from Sunday noon. The aftermath moves along to 12:00.
    Check(window, {{"2017/05/14 12:00:00", "open", 24 * 3600}, {"2017/05/15 12:05:00", "after"}});
    EXPECT_EQ(window.StartTime(at("2017/05/01")), at("2017/05/13"));
}

TEST(EventWindow, TimesOfDayOpenForAWhile) {
    tEventWindow window = May();
    window.openings = {12 * 3600, 23 * 3600 + 50 * 60};
    window.openTime = 30 * 60;
    // An opening at 12:00 lasts 30 minutes, so 10 are left at 12:20. The one at 23:50 would run
    // until 00:20 but is cut off at midnight, which leaves one second at 23:59:59.
    Check(window, {{"2017/05/03 11:00:00", "before"},
                   {"2017/05/03 12:00:00", "open", 1800},
                   {"2017/05/03 12:20:00", "open", 600},
                   {"2017/05/03 12:30:00", "after"},
                   {"2017/05/03 12:40:00", ""},
                   {"2017/05/03 23:59:59", "open", 1},
                   {"2017/05/04 00:00:00", "after"}});  // midnight ends an opening
    // Within an opening the answer is its own start, and after it the start of the next.
    EXPECT_EQ(window.StartTime(at("2017/05/03 12:10:00")), at("2017/05/03 12:00:00"));
    EXPECT_EQ(window.StartTime(at("2017/05/03 12:31:00")), at("2017/05/03 23:50:00"));
}

TEST(EventWindow, AnOpeningIsAnnouncedTheDayBefore) {
    tEventWindow window = May();
    window.openings = {0, 12 * 3600};
    window.openTime = 30 * 60;
    // An opening at 00:00 has its notice on the day before, so the hour from 23:00 must look at
    // tomorrow's openings, and tomorrow must belong to the term.
    Check(window, {{"2017/04/29 23:30:00", ""},  // not for a day before the first
                   {"2017/04/30 23:30:00", "before"},
                   {"2017/05/03 22:59:59", ""},
                   {"2017/05/03 23:00:00", "before"},
                   {"2017/05/31 23:30:00", ""}});  // nor behind the last
    EXPECT_EQ(window.StartTime(at("2017/05/03 12:31:00")), at("2017/05/04"));
}

}  // namespace
