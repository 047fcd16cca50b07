/*
 * Turns the value of a state member into the text a request carries, with an overload for each
 * kind of value.
 */
#include "game/data/user/request_field.h"

// With `As::Unsigned` a -1 goes out as "4294967295", otherwise as "-1".
std::string RequestText(int value, As as) {
    return as == As::Unsigned ? std::to_string(static_cast<uint32_t>(value)) : std::to_string(value);
}
std::string RequestText(uint32_t value, As) { return std::to_string(value); }
std::string RequestText(uint64_t value, As) { return std::to_string(static_cast<int64_t>(value)); }
std::string RequestText(double value, As) { return std::to_string(value); }
std::string RequestText(const std::string& value, As) { return value; }
std::string RequestText(const std::vector<std::string>& values, As) {
    std::string joined;
    // Compares addresses, not text, so repeated values still get their comma: {"a", "a"} gives
    // "a,a".
    for (auto& value : values) joined += (&value == &values.front() ? "" : ",") + value;
    return joined;
}
