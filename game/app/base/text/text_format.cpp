/*
 * Fills the places of a format with values that carry their own kind. FormatTextWith rebuilds each
 * conversion from its flags, width and precision and drops the length letters; FormatValue::show
 * then chooses a letter that fits the value. So snprintf gets a matching type even where the
 * format names another.
 */
#include "game/app/base/text/text_format.h"

#include <cmath>

namespace {

constexpr size_t kLongest = 102400;

template <class Value>
std::string print(const std::string& conversion, const std::string& type, Value value) {
    std::string format = conversion + type;
    // The first call only measures; a failure, which is negative, becomes an empty text.
    std::string result(std::max(0, snprintf(nullptr, 0, format.c_str(), value)), 0);
    snprintf(result.data(), result.size() + 1, format.c_str(), value);
    return result;
}

// At most three digits: no text shall ask for a line of a million blanks.
std::string readNumber(const char*& at) {
    const char* begin = at;
    while (*at >= '0' && *at <= '9') ++at;
    // All digits are passed over though three are kept: "%12345d" gets the width 123.
    return std::string(begin, std::min<size_t>(at - begin, 3));
}

}  // namespace

std::string FormatValue::show(const std::string& conversion, char type) const {
    if (kind_ == Text) return print(conversion, "s", text_);
    if (strchr("eEfFgG", type)) return print(conversion, {type}, kind_ == Real ? real_ : double(integer_));
    // A real value under a whole-number letter or "%s" loses its fraction: 2.9 shows as 2.
    long long number = kind_ == Real ? std::llrint(std::trunc(real_)) : integer_;
    if (strchr("xXo", type)) return print(conversion, {'l', 'l', type}, number);
    return print(conversion, kind_ == Unsigned ? "llu" : "lld", number);
}

std::string FormatTextWith(const char* format, std::initializer_list<FormatValue> values) {
    std::string result;
    size_t next = 0;
    for (const char* at = format; *at && result.size() < kLongest;) {
        const char* begin = at;
        if (*at++ != '%') {
            result += *begin;
            continue;
        }
        size_t place = next;
        const char* afterNumber = at;
        std::string number = readNumber(afterNumber);
        bool placed = !number.empty() && *afterNumber == '$';
        if (placed) {
            // Places count from 1. "%0$s" wraps round to a huge place, which the size check below
            // leaves blank.
            place = atoi(number.c_str()) - 1;
            at = afterNumber + 1;
        }
        std::string conversion = "%";
        while (*at && strchr("-+ #0", *at)) conversion += *at++;
        conversion += readNumber(at);
        if (*at == '.') {
            ++at;
            conversion += '.' + readNumber(at);
        }
        while (*at && strchr("hljztqL", *at)) ++at;
        if (!*at || !strchr("diouxXcsfFeEgGpn%", *at)) {
            // Keeps what was read so far as text: "%*d" comes out unchanged.
            result.append(begin, at);  // no conversion at all
            continue;
        }
        char type = *at++;
        if (type == '%') {
            result += '%';
        } else if (type != 'n') {
            if (place < values.size()) result += values.begin()[place].show(conversion, type);
            // A numbered place doesn't move the sequence: "%2$s %s" shows the second value, then
            // the first.
            if (!placed) ++next;
        }
    }
    if (result.size() > kLongest) result.resize(kLongest);
    return result;
}
