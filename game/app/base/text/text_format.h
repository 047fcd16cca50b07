// Fills texts in which "%d", "%s" and their like stand for values. The texts are downloaded, so it is the
// values that know their types: a number shows as a number where the text says "%s", and a value that isn't
// there leaves nothing. "%2$s" picks a value by its place.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <type_traits>

#include "game/app/base/text/record_text.h"

class FormatValue {
public:
    template <class T>
    requires(std::is_integral_v<T> || std::is_enum_v<T>) FormatValue(T value)
        : kind_(std::is_signed_v<T> ? Signed : Unsigned), integer_(static_cast<int64_t>(value)) {}
    FormatValue(double value) : kind_(Real), real_(value) {}
    FormatValue(const char* text) : kind_(Text), text_(text ? text : "") {}
    FormatValue(const RecordText& text) : FormatValue(text.c_str()) {}
    FormatValue(const std::string& text) : FormatValue(text.c_str()) {}

    // `conversion` is the beginning of one, as in "%05"; `type` is its letter.
    std::string show(const std::string& conversion, char type) const;

private:
    enum { Signed, Unsigned, Real, Text } kind_;
    union {
        int64_t integer_;
        double real_;
        const char* text_;
    };
};

// At most 102400 bytes.
std::string FormatTextWith(const char* format, std::initializer_list<FormatValue> values);

template <class... Values>
std::string FormatText(const char* format, const Values&... values) {
    return FormatTextWith(format, {FormatValue(values)...});
}
