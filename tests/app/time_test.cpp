// The game's clock, the calendar and the texts that speak of time.
#include <gtest/gtest.h>

#include "game/app/base/time/dates.h"
#include "game/app/base/time/device_clock.h"
#include "game/data/rules/game_watch.h"
#include "game/data/rules/login_day.h"
#include "tests/support/master_data.h"

namespace {

using namespace CGameTool;
using CAppTool::Date, CAppTool::RemainingTimeBySecond, CAppTool::str2time_t, CAppTool::time_t2str;

// The expected texts and times are written for UTC, so the zone is set for every test. The clock
// runs again afterwards, or a stopped one would reach into the next test.
struct Clock : testing::Test {
    Clock() { CAppTool::TimeZoneSet("UTC"); }
    ~Clock() override { device_clock::run(); }
};

TEST_F(Clock, FollowsTheServerWhenTheReplyWasQuick) {
    // A reply that takes as long as the delay limit keeps the old offset: 1 second against a limit
    // of 1 leaves 1001 + 7 = 1008. In a quick one the server's time belongs to the moment of
    // sending: 500 at 1000 is an offset of -500, so at 1001 it is 501. A server within the range
    // of the phone, 1002 against 1001 with a range of 1, clears the offset, and so does a reply
    // without a time.
    const struct {
        const char* name;
        Time sent, answered, server;
        unsigned delay, range;
        Time now;  // an offset of 7 before
    } cases[] = {
        {"no time in the reply", 1000, 1000, 0, 2, 1, 1000},
        {"too slow to judge", 1000, 1001, 1500, 1, 1, 1008},
        {"the server is right", 1000, 1000, 1500, 2, 1, 1500},
        {"and behind", 1000, 1001, 500, 2, 1, 501},
        {"the phone is right", 1000, 1001, 1002, 2, 1, 1001},
        {"never sent", 0, 1000, 1500, 2, 1, 1007},
    };
    for (auto& test : cases) {
        MasterData data(R"({"const_list": {"gamewatch_DelayErrorTime": )" + std::to_string(test.delay) +
                        R"(, "gamewatch_AcceptableRangeTime": )" + std::to_string(test.range) + "}}");
        CGameWatchST watch;
        // A first exchange, 107 against 100, leaves the offset of 7. With it, cases that keep the
        // old offset differ from those that clear it.
        device_clock::stopAt(100);
        watch.NetworkBegin();
        watch.NetworkEnd(107);
        device_clock::stopAt(test.sent);
        watch.NetworkBegin();
        device_clock::stopAt(test.answered);
        watch.NetworkEnd(test.server);
        EXPECT_EQ(NowTime(), test.now) << test.name;
    }
}

TEST_F(Clock, ARepeatedRequestTeachesNothing) {
    CGameWatchST watch;
    device_clock::stopAt(1000);
    watch.NetworkBegin();
    // The error spoils the request that was begun, so the 5000 arriving later has no sending time
    // to be measured by and is ignored.
    watch.NetworkError();
    watch.NetworkEnd(5000);
    EXPECT_EQ(NowTime(), 1000);
}

TEST_F(Clock, ReadsAndWritesDates) {
    const Time day = 1493596800;  // 2017-05-01
    // 42 is the fallback handed in, and it comes back when the text holds no whole date. 09:30:15
    // is 9 * 3600 + 30 * 60 + 15 = 34215 seconds; minutes and seconds may be left out.
    const struct {
        const char* text;
        bool dateOnly;
        Time time;
    } cases[] = {
        {"2017/05/01 09:30:15", false, day + 34215},
        {"2017/05/01 09:30:15", true, day},
        {"2017/05/01 10", false, day + 36000},
        {"2017/05/01", false, day},
        {"2017/05", false, 42},
        {"", false, 42},
        {nullptr, false, 42},
    };
    for (auto& test : cases)
        EXPECT_EQ(str2time_t(test.text, 42, test.dateOnly), test.time) << (test.text ? test.text : "null");

    EXPECT_EQ(time_t2str(day + 34215), "2017/05/01 09:30");
    EXPECT_EQ(time_t2str(day, true), "2017/05/01");
    EXPECT_EQ(CAppTool::TimeOf(Date(day + 5)), day + 5);
    // Weekdays count from Sunday as 0, so this Monday is 1.
    EXPECT_EQ(Date(day).weekday, 1);
    // Sunday is bit 0 and Wednesday bit 3, together 1 + 8. The names are case-sensitive: "sat"
    // adds nothing.
    EXPECT_EQ(CAppTool::StrToWeekBit("SUN|WED|sat"), 0b1001u);
    int hours = 1, minutes = 2;
    CAppTool::str2tmDay("05:30", &hours, &minutes);
    EXPECT_EQ(hours * 100 + minutes, 530);
}

TEST_F(Clock, SaysHowLongItTakes) {
    // 3725 seconds are 1 hour, 2 minutes and 5 seconds. Form 2 counts hours as minutes, 62:05.
    // Form 4 names just the largest unit, so 90061, a little over a day, is "1 days left", and a
    // far too long time gives an empty text.
    const struct {
        Time seconds;
        int kind;
        const char* text;
    } cases[] = {
        {3725, 0, "01:02:05"},   {3725, 1, "01:02"},      {3725, 2, "62:05"},
        {3725, 3, "3725"},       {3725, 4, "1 hrs left"}, {90061, 4, "1 days left"},
        {125, 4, "2 mins left"}, {59, 4, "59 secs left"}, {1893423600, 4, ""},
    };
    for (auto& test : cases)
        EXPECT_EQ(RemainingTimeBySecond(test.seconds, CAppTool::eTimeForm(test.kind)), test.text);
    // Minutes, seconds and hundredths here, not hours: 65.25 is 1 minute, 5 seconds and 25
    // hundredths.
    EXPECT_EQ(CAppTool::Timer2Str(65.25f, false), "01:05:25");
    // kMinutes2 pads the minutes to two digits. With kMinutes, zero minutes are left out, as in
    // 7205, which is 2 hours and 5 seconds.
    EXPECT_EQ(TimeStr(7325, kHours | kMinutes2), "2 hrs02 mins");
    EXPECT_EQ(TimeStr(7205, kHours | kMinutes), "2 hrs");
}

TEST_F(Clock, SaysHowLongAgoItWas) {
    device_clock::stopAt(100000000);
    // A moment still to come counts as 0 seconds ago. Units round down: 8639999 is one second
    // short of 100 days and says 99, and from 100 days on the count stops.
    const struct {
        Time before;
        const char* text;
    } cases[] = {
        {-5, "0 secs ago"},    {59, "59 secs ago"},      {60, "1 mins ago"},         {3600, "1 hrs ago"},
        {86400, "1 days ago"}, {8639999, "99 days ago"}, {8640000, "100+ days ago"},
    };
    for (auto& test : cases) EXPECT_EQ(BeforeTimeStr(NowTime() - test.before), test.text);
    EXPECT_EQ(LimitTimeStr(1493631000), "Up to 2017/ 5/ 1  9:30");
    EXPECT_EQ(LimitTimeStr2(1493631000), "Expires: 2017/ 5/ 1  9:30");
    EXPECT_EQ(RemainTimeStr(NowTime() + 60), "1 mins left");
    EXPECT_EQ(RemainTimeStr(0), "");
}

TEST_F(Clock, LoginDaysBeginAtTheLoginHour) {
    const Time five = 1493614800;  // 2017-05-01 05:00
    EXPECT_FALSE(IsLoginSameDay(five - 60, five));
    EXPECT_TRUE(IsLoginSameDay(five, five + 86399));
    // 31 days on it is the first of June at the same hour. A comparison of the day of the month
    // alone would take the two for one day.
    EXPECT_FALSE(IsLoginSameDay(five, five + 31 * 86400));
    // Without this record the day turned at five. Now it turns at six, and 04:59 and 05:00 fall
    // into the same one.
    MasterData data(R"({"const_list": {"loginHour": 6}})");
    EXPECT_TRUE(IsLoginSameDay(five - 60, five));
}

TEST_F(Clock, MonthsHaveTheirDays) {
    // 1900 is divisible by 100 but not by 400 and so is no leap year, while 2000 is. Month 13
    // answers 0.
    const int cases[][3] = {{1900, 2, 28}, {2000, 2, 29},  {2016, 2, 29},
                            {2017, 4, 30}, {2017, 12, 31}, {2017, 13, 0}};
    for (auto& [year, month, days] : cases) EXPECT_EQ(GetMonthEnd(year, month), days) << year;
}

}  // namespace
