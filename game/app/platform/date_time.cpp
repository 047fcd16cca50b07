/*
 * Writes times by a pattern of letters and reads two fixed forms back, in local time, UTC or
 * Japanese time. Both directions treat Japan as UTC moved by nine hours, so only Local depends on
 * the zone set on the device.
 */
#include "game/app/platform/date_time.h"

#include <chrono>
#include <cstdio>
#include <ctime>

#include "game/app/base/text/text_format.h"
#include "game/app/base/time/dates.h"
#include "game/app/base/time/device_clock.h"
#include "game/app/base/time/durations.h"

namespace {

// A constant is enough, as Japan has no daylight saving time.
constexpr Time kJapan = 9 * kHour;

// '9' stands for a digit, '/' also for '-', ':' also for '.'.
bool HasForm(std::string_view text, std::string_view form) {
    // Equal lengths also keep form[i] within bounds below.
    if (text.size() != form.size()) return false;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        bool fits = form[i] == '9'   ? c >= '0' && c <= '9'
                    : form[i] == '/' ? c == '/' || c == '-'
                    : form[i] == ':' ? c == ':' || c == '.'
                                     : c == form[i];
        if (!fits) return false;
    }
    return true;
}

}  // namespace

std::string oru::DateTime::format(const std::string& pattern, Time time, TimeDiff zone) {
    // The moved moment is then split as if it were UTC: 18:00 UTC comes out as 03:00 of the next
    // day.
    std::time_t moment = time + (zone == Japan ? kJapan : 0);
    std::tm date{};
    zone == Local ? localtime_r(&moment, &date) : gmtime_r(&moment, &date);
    auto word = [&](const char* form) {
        char text[16];
        // strftime returns the length written, or 0 if the word does not fit, which makes an empty
        // string.
        return std::string(text, std::strftime(text, sizeof text, form, &date));
    };
    auto twoDigits = [](int value) { return FormatText("%02d", value); };
    auto pieceOf = [&](char letter) -> std::string {
        switch (letter) {
            case 'Y':
                // tm counts years from 1900 and, below, months from 0.
                return FormatText("%04d", date.tm_year + 1900);
            case 'y':
                return twoDigits(date.tm_year % 100);
            case 'm':
                return twoDigits(date.tm_mon + 1);
            case 'n':
                return std::to_string(date.tm_mon + 1);
            case 'd':
                return twoDigits(date.tm_mday);
            case 'j':
                return std::to_string(date.tm_mday);
            case 'D':
                return word("%a");
            case 'l':
                return word("%A");
            case 'w':
                return std::to_string(date.tm_wday);
            case 'H':
                return twoDigits(date.tm_hour);
            case 'G':
                return std::to_string(date.tm_hour);
            case 'h':
                return twoDigits(date.tm_hour % 12);
            case 'g':
                return std::to_string(date.tm_hour % 12);
            case 'i':
                return twoDigits(date.tm_min);
            case 's':
                return twoDigits(date.tm_sec);
            case 'e':
                if (zone == Local) return word("%Z");
                return zone == UTC ? "UTC" : "JST";
            default:
                // There is no escape: a letter with a case above is replaced wherever it stands in
                // the pattern.
                return std::string(1, letter);
        }
    };
    std::string result;
    for (char letter : pattern) result += pieceOf(letter);
    return result;
}

Time oru::DateTime::toUnixTime(const std::string& text, TimeDiff zone) {
    // Decided before the form is checked, so "0000-00-00 00:00:00" gives 0 and not -1.
    if (text.empty() || text[0] == '0') return 0;
    if (!HasForm(text, "99999999999999") && !HasForm(text, "9999/99/99 99:99:99")) return -1;
    // Without separators both forms are the same 14 digits, and one scan by widths serves them.
    std::string digits;
    for (char c : text)
        if (c >= '0' && c <= '9') digits += c;
    std::tm date{};
    std::sscanf(digits.c_str(), "%4d%2d%2d%2d%2d%2d", &date.tm_year, &date.tm_mon, &date.tm_mday,
                &date.tm_hour, &date.tm_min, &date.tm_sec);
    // Back to the counting of tm: 2018 and 1 become 118 and 0.
    date.tm_year -= 1900;
    date.tm_mon -= 1;
    if (zone == Local) return std::mktime(&date);
    // timegm reads the fields as UTC, so nine hours come off for Japan: 03:04:05 there is 18:04:05
    // UTC of the day before. Days too large for the month carry over: 30 February 2018 becomes 2
    // March.
    return timegm(&date) - (zone == Japan ? kJapan : 0);
}

int oru::DateTime::calculateNumberOfMonthDays() {
    // Year and month come from one reading of the clock, so they agree even at the turn of a year.
    CAppTool::tDate today = CAppTool::Date(device_clock::now());
    return CGameTool::GetMonthEnd(today.year, today.month);
}

int64_t oru::DateTime::currentTimeMillis() {
    using namespace std::chrono;
    // Reads the system clock itself, not device_clock.
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}
