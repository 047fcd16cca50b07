// Times as calendar days and as texts. Days are those of the process time zone, which start-up sets to UTC.
#pragma once

#include <string>

#include "game/app/base/time/time.h"

namespace CAppTool {

struct tDate {
    int year = 0, month = 0, day = 0;  // 2017, 1 to 12, 1 to 31
    int hour = 0, minute = 0, second = 0;
    int weekday = 0;    // 0 is Sunday
    int dayOfYear = 0;  // from 0
};

tDate Date(Time time);
tDate NowDate();
// The way back. (A function CAppTool::Time would hide the type.)
Time TimeOf(const tDate& date);
bool IsSameMonth(Time time);  // as now
bool IsSameDay(Time time);
void TimeZoneSet(const std::string& zone);

// "2017/05/01 09:30:15"; parts at the end may be missing and count 0, but without a day the answer is the
// default.
Time str2time_t(const char* text, Time defaultTime, bool dateOnly = false);
// "2017/05/01 09:30"
std::string time_t2str(Time time, bool dateOnly = false);
// "05/01"
std::string Date2Str(const tDate& date);
// "05:30". Without a text hours and minutes stay as they are.
void str2tmDay(const char* text, int* hours, int* minutes);
// "MON|WED"; bit 0 is Sunday.
unsigned StrToWeekBit(const std::string& text);

enum eTimeForm {
    kAsClock,              // "01:02:05"
    kAsHoursAndMinutes,    // "01:02"
    kAsMinutesAndSeconds,  // "62:05"
    kAsSeconds,
    kAsLargestUnit,  // "5 mins left"
};
// How long something still takes. Empty when it takes for ever (sixty years).
std::string RemainingTimeBySecond(Time seconds, eTimeForm form);
std::string RemainingTimeByUnixTime(Time time, eTimeForm form);
// "01:05", or with hundredths "01:05:25".
std::string Timer2Str(float seconds, bool brief);

}  // namespace CAppTool

namespace CGameTool {

// The days of a month; 0 for a month that doesn't exist.
int GetMonthEnd(int year, int month);
constexpr Time Remain7DaysSecond() { return 7 * 86400; }
constexpr Time Remain30DaysSecond() { return 30 * 86400; }

// "2 hrs5 mins": the pieces that the bits choose, without those that are 0. The later bits ask for two
// digits.
enum eTimeStr : unsigned {
    kHours = 1,
    kMinutes = 2,
    kSeconds = 4,
    kHours2 = 8,
    kMinutes2 = 16,
    kSeconds2 = 32,
};
std::string TimeStr(Time seconds, unsigned pieces);
// "5 mins ago"
std::string BeforeTimeStr(Time time);
// "Up to 2017/ 5/ 1  9:30" and "Expires: ..."
std::string LimitTimeStr(Time time);
std::string LimitTimeStr2(Time time);
// "5 mins left"; empty without a time.
std::string RemainTimeStr(Time time);

}  // namespace CGameTool
