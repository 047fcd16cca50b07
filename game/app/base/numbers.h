// Numbers as the player reads them, and a little arithmetic.
#pragma once

#include <cmath>
#include <cstdint>
#include <string>

namespace CAppTool {

// "012345678" as "012,345,678": codes and keys may begin with a nought, so they never become numbers.
std::string GroupDigits(std::string digits);
// With `comma` as 1,234,567.
std::string Num2Str(uint32_t value, bool comma);
std::string Num2Str64(uint64_t value, bool comma);

// With commas; what is below 0 shows as 0.
[[nodiscard]] std::string StringConvertByComma(int value);
[[nodiscard]] std::string StringConvertByComma(uint32_t value);
[[nodiscard]] std::string StringConvertByComma(uint64_t value);

// The leading number of a text; 0 without one.
int StringConvertToInt(const std::string& text);
// Digits only.
uint64_t str2u64(const char* text);

// For numbers from outside: a sum that doesn't fit is the nearest one that does.
int LimitedSum(int a, int b);

// The nearest whole number; of two equally near ones the smaller.
int NearInt(float value);
inline bool IsZero(float value) { return std::abs(value) < 0.0001f; }
inline bool IsEqualF(float a, float b) { return IsZero(a - b); }

}  // namespace CAppTool
