// Texts: their marks, their characters, their pieces.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "game/app/base/text/text_format.h"

namespace CAppTool {

// A format filled as game/app/base/text/text_format.h tells, for short texts.
template <class... Values>
std::string FStr(const char* format, const Values&... values) {
    return FormatText(format, values...).substr(0, 255);
}
inline std::string Num2FStr(const char* format, int64_t value) { return FStr(format, value); }
inline std::string Float2FStr(const char* format, double value) { return FStr(format, value); }
inline std::string Str2FStr(const char* format, const std::string& text) { return FStr(format, text); }

// Every occurrence, from left to right; what was put in is not looked at again.
[[nodiscard]] std::string Replace(std::string text, std::string_view from, std::string_view to);
// Only the letters A to Z.
[[nodiscard]] std::string ToLower(std::string text);

// --- Marks in texts from the tables. None of these changes the text that it is given. ---
// [BR] is a line break, [CM] a comma, [SQ] an apostrophe.
[[nodiscard]] std::string StringConvertByBR(TextView text);
// The marks for the beginnings of links, plain and secure.
[[nodiscard]] std::string StringConvertByHttp(TextView text);
[[nodiscard]] std::string StringConvertByHttps(TextView text);

// --- Characters; a text cut in mid-character ends there ---
// Without a byte-order mark. `bytes` gets the length of the first `limit` characters, the mark included.
unsigned StringLenByUtf8(TextView text, unsigned limit = 0, unsigned* bytes = nullptr);
// The first n characters.
[[nodiscard]] std::string StringClamp(TextView text, unsigned n);
unsigned NumUtf8(std::string_view text);

// --- Pieces ---
// Empty pieces are left out.
std::vector<std::string> split(const std::string& text, const std::string& separator);
// Without any of the characters; and the number that is left: ("wrd00012", "wrd") is 12.
std::string Parse(const std::string& text, const std::string& characters);
int ParseConvertByNum(const std::string& text, const std::string& characters);
inline bool IsTextZero(const char* text) { return !text || !*text; }
// '*' stands for any characters or none, '?' for exactly one.
bool StrMatch(const char* pattern, const char* text);

// The MD5 digest, as 32 hexadecimal digits.
std::string md5string(const std::string& text);
std::string HashToString(const unsigned char* bytes, size_t length);

}  // namespace CAppTool
