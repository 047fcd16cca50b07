/*
 * Turns whole numbers into text and back, each integer formatter ending in Num2Str64 and its
 * commas in GroupDigits, beside a clamped sum and a rounding.
 */
#include "game/app/base/numbers.h"

#include <climits>
#include <cstdlib>

namespace CAppTool {

std::string GroupDigits(std::string digits) {
    // Goes from the right, so that a comma put in doesn't shift the places still to come: 1234567
    // gets one at 4, then one at 1.
    for (int place = static_cast<int>(digits.size()) - 3; place > 0; place -= 3) digits.insert(place, ",");
    return digits;
}

std::string Num2Str64(uint64_t value, bool comma) {
    return comma ? GroupDigits(std::to_string(value)) : std::to_string(value);
}

std::string Num2Str(uint32_t value, bool comma) { return Num2Str64(value, comma); }

std::string StringConvertByComma(int value) { return Num2Str64(std::max(value, 0), true); }
std::string StringConvertByComma(uint32_t value) { return Num2Str64(value, true); }
std::string StringConvertByComma(uint64_t value) { return Num2Str64(value, true); }

int StringConvertToInt(const std::string& text) {
    return static_cast<int>(std::clamp<long>(std::strtol(text.c_str(), nullptr, 10), INT_MIN, INT_MAX));
}

uint64_t str2u64(const char* text) {
    uint64_t value = 0;
    for (; text && *text; ++text) value = value * 10 + (*text - '0');
    return value;
}

int LimitedSum(int a, int b) { return std::clamp<int64_t>(int64_t{a} + b, INT32_MIN, INT32_MAX); }

int NearInt(float value) {
    // The cast cuts towards 0, so -2.5 gives -2 and the search has to begin one lower, at -3. Only
    // a strictly smaller distance replaces it, which leaves ties to the smaller number.
    int whole = static_cast<int>(value);
    int best = whole - 1;
    for (int next : {whole, whole + 1})
        if (std::abs(next - value) < std::abs(best - value)) best = next;
    return best;
}

}  // namespace CAppTool
