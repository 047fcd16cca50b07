/*
 * Turns a Time into calendar fields and texts, and reads texts back. Date and TimeOf do the
 * conversion through the C library, so the process time zone that TimeZoneSet changes decides
 * where a day begins. What compares with the present, or tells what is left or has passed, takes
 * it from NowTime. The CGameTool functions add the game's own wording from text constants on top
 * of these.
 */
#include "game/app/base/time/dates.h"

#include <cmath>
#include <cstdlib>
#include <ctime>

#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/base/time/durations.h"

namespace CAppTool {
tDate Date(Time time) {
    std::tm fields{};
    std::time_t seconds = time;
    localtime_r(&seconds, &fields);
    return {fields.tm_year + 1900, fields.tm_mon + 1, fields.tm_mday, fields.tm_hour,
            fields.tm_min,         fields.tm_sec,     fields.tm_wday, fields.tm_yday};
}

tDate NowDate() { return Date(NowTime()); }

// Weekday and day of the year are not read, as mktime works them out itself. It also carries
// fields that are out of range: day 32 of January becomes 1 February.
Time TimeOf(const tDate& date) {
    std::tm fields{};
    fields.tm_year = date.year - 1900;
    fields.tm_mon = date.month - 1;
    fields.tm_mday = date.day;
    fields.tm_hour = date.hour;
    fields.tm_min = date.minute;
    fields.tm_sec = date.second;
    return std::mktime(&fields);
}

bool IsSameMonth(Time time) {
    tDate date = Date(time), now = NowDate();
    return date.year == now.year && date.month == now.month;
}

bool IsSameDay(Time time) {
    tDate date = Date(time), now = NowDate();
    // Year and day of the year together fix the day, so the month needs no look.
    return date.year == now.year && date.dayOfYear == now.dayOfYear;
}

void TimeZoneSet(const std::string& zone) {
    if (zone.empty()) return;
    setenv("TZ", zone.c_str(), 1);
    // Makes the C library read TZ again; localtime_r need not do that by itself.
    tzset();
}

Time str2time_t(const char* text, Time defaultTime, bool dateOnly) {
    if (!text) return defaultTime;
    int fields[6] = {};
    const char separators[] = {'/', '/', ' ', ':', ':', 0};
    // Each round reads one number and moves behind the separator that follows it. "2017/05/01"
    // finds no space after the day and stops with the time at 0, while "2017/05" finds no second
    // slash and gives the default.
    for (int i = 0; i < 6; ++i) {
        fields[i] = std::atoi(text);
        text = separators[i] ? std::strchr(text, separators[i]) : nullptr;
        if (text)
            ++text;
        else if (i < 2)
            return defaultTime;
        else
            break;
    }
    if (dateOnly) fields[3] = fields[4] = fields[5] = 0;
    return TimeOf({fields[0], fields[1], fields[2], fields[3], fields[4], fields[5]});
}

// Seconds are dropped, so a time that goes through this text and back through str2time_t can come
// out up to 59 seconds earlier.
std::string time_t2str(Time time, bool dateOnly) {
    tDate date = Date(time);
    std::string day = FStr("%d/%02d/%02d", date.year, date.month, date.day);
    return dateOnly ? day : day + FStr(" %02d:%02d", date.hour, date.minute);
}

std::string Date2Str(const tDate& date) { return FStr("%02d/%02d", date.month, date.day); }

// A text without a colon sets the hours alone.
void str2tmDay(const char* text, int* hours, int* minutes) {
    if (!text) return;
    auto pieces = split(text, ":");
    if (pieces.size() > 0) *hours = std::atoi(pieces[0].c_str());
    if (pieces.size() > 1) *minutes = std::atoi(pieces[1].c_str());
}

// Names must match exactly, in capitals and without spaces; others add nothing. "MON|WED" gives 2
// + 8 = 10. The bit numbers equal tDate::weekday.
unsigned StrToWeekBit(const std::string& text) {
    static const std::string kDays[] = {"SUN", "MON", "TUE", "WED", "THU", "FRI", "SAT"};
    unsigned bits = 0;
    for (auto& piece : split(text, "|"))
        for (unsigned day = 0; day < std::size(kDays); ++day)
            if (piece == kDays[day]) bits |= 1u << day;
    return bits;
}

std::string RemainingTimeBySecond(Time seconds, eTimeForm form) {
    if (seconds >= kEndless) return "";
    // 3725 seconds give h = 1, m = 125 / 60 = 2 and s = 5. The hours don't wrap at 24.
    Time h = seconds / kHour, m = seconds % kHour / 60, s = seconds % 60;
    switch (form) {
        case kAsHoursAndMinutes:
            return FStr("%02d:%02d", h, m);
        case kAsMinutesAndSeconds:
            return FStr("%02d:%02d", seconds / 60, s);
        case kAsSeconds:
            return FStr("%02d", seconds);
        case kAsLargestUnit:
            // Each unit is rounded down: 90000 seconds are 25 hours and show as 1 day.
            if (h / 24 > 0) return FStr(gCommonText_Time_Day, h / 24);
            if (h > 0) return FStr(gCommonText_Time_Hour, h);
            return m > 0 ? FStr(gCommonText_Time_Minutes, m) : FStr(gCommonText_Time_Second, s);
        default:
            return FStr("%02d:%02d:%02d", h, m, s);
    }
}

std::string RemainingTimeByUnixTime(Time time, eTimeForm form) {
    return RemainingTimeBySecond(RemainSec(time), form);
}

std::string Timer2Str(float seconds, bool brief) {
    int whole = static_cast<int>(seconds);
    std::string text = FStr("%02d:%02d", whole / 60, whole % 60);
    // The hundredths are cut, not rounded: 65.25 gives "01:05" and then ":25".
    return brief ? text : text + FStr(":%02d", static_cast<int>((seconds - whole) * 100));
}

}  // namespace CAppTool

namespace CGameTool {
namespace {

std::string DateText(Time time) {
    CAppTool::tDate date = CAppTool::Date(time);
    return CAppTool::FStr("%4d/%2d/%2d %2d:%02d", date.year, date.month, date.day, date.hour, date.minute);
}

}  // namespace

int GetMonthEnd(int year, int month) {
    static const int kDays[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    if (month < 1 || month > 12) return 0;
    // 2000 is a leap year and 1900 is not; the bool adds the 29th day.
    bool leap = (year % 4 == 0 && year % 100 != 0) || year % 400 == 0;
    return kDays[month - 1] + (month == 2 && leap);
}

std::string TimeStr(Time seconds, unsigned pieces) {
    const Time h = seconds / kHour, m = seconds / 60 % 60, s = seconds % 60;
    const struct {
        unsigned piece;
        Time value;
        const char *format, *unit;
    } kPieces[] = {
        {kHours, h, "%d", gCommonText_TimeStr_Hour},
        {kHours2, h, "%02d", gCommonText_TimeStr_Hour},
        {kMinutes, m, "%d", gCommonText_TimeStr_Minute},
        {kSeconds, s, "%d", gCommonText_TimeStr_Second},
        {kMinutes2, m, "%02d", gCommonText_TimeStr_Minute},
        {kSeconds2, s, "%02d", gCommonText_TimeStr_Second},
    };
    // With both hour bits set the plain form wins, or the hours would appear twice.
    if (pieces & kHours) pieces &= ~kHours2;
    std::string text;
    for (auto& [piece, value, format, unit] : kPieces)
        if (pieces & piece && value >= 1) text += CAppTool::FStr(format, value) + unit;
    return text;
}

std::string BeforeTimeStr(Time time) {
    // A time still ahead counts as just now, so no negative number reaches the text.
    const Time passed = std::max<Time>(CAppTool::BeforeSec(time), 0);
    const struct {
        Time below;
        const char* text;
        Time value;
    } kSteps[] = {
        {60, gEtcMenu_Friend_Login_Sec, passed},
        {kHour, gEtcMenu_Friend_Login_Min, passed / 60},
        {kDay, gEtcMenu_Friend_Login_Hour, passed / kHour},
        {100 * kDay, gEtcMenu_Friend_Login_Day, passed / kDay},
    };
    // The first limit above the passed time chooses the unit: 7300 seconds are over an hour but
    // under a day, so they show as 7300 / 3600 = 2 hours. From 100 days on the text stays at 100.
    for (auto& step : kSteps)
        if (passed < step.below) return CAppTool::FStr(step.text, step.value);
    return CAppTool::FStr(gEtcMenu_Friend_Login_LimitDay, 100);
}

std::string LimitTimeStr(Time time) { return CAppTool::FStr(gCommonText_Limit, DateText(time)); }
std::string LimitTimeStr2(Time time) { return gPresentBox_limit + DateText(time); }

std::string RemainTimeStr(Time time) {
    // 0 stands for no time set and must not be counted down.
    return time > 0 ? CAppTool::RemainingTimeByUnixTime(time, CAppTool::kAsLargestUnit) : "";
}

}  // namespace CGameTool
