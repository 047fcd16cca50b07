// Texts from the tables and the server, on their way to the screen.
#pragma once

#include <cstdlib>
#include <string>
#include <string_view>
#include <vector>

#include "game/app/base/text/text.h"

class TextBMFont;

namespace CStringTrait {

// Numbers to text, plain or as 1,234,567.
template <class Number>
requires std::is_integral_v<Number> std::string Convert(Number value) { return std::to_string(value); }
std::string ConvertWithComma(int value);
std::string ConvertWithComma(unsigned value);
std::string ConvertWithComma(unsigned long value);
// And back, as Convert<int>(text): the digits at the beginning; 0 without any.
template <class Number>
requires std::is_same_v<Number, int>
int Convert(const std::string& text) { return static_cast<int>(std::strtol(text.c_str(), nullptr, 10)); }

// Without the given characters at both ends.
std::string Trim(const std::string& text, std::string_view characters);
bool StartsWith(std::string_view text, std::string_view prefix);
bool EndsWith(std::string_view text, std::string_view suffix);

using CAppTool::Replace;
// Every entry of a map, one after the other, so a later one sees what an earlier one has put in.
template <class Dictionary>
std::string Replace(std::string text, const Dictionary& dictionary) {
    for (auto& [from, to] : dictionary) text = Replace(std::move(text), from, to);
    return text;
}

// [BR] becomes a line break, [CM] a comma, [SQ] an apostrophe.
std::string Escape(const std::string& text);
// Where an old encoding would be turned into UTF-8.
inline std::string Encode(const std::string& text) { return text; }

// Shows a text with its colour tags (game/ui/layout/text.h).
void SetValue(TextBMFont* widget, const std::string& text);

// The pieces between any of the characters, without empty ones.
std::vector<std::string> Split(const std::string& text, std::string_view separators);
// The pieces between the matches of a regular expression.
struct Pattern {
    const char* expression;
};
std::vector<std::string> Split(const std::string& text, Pattern pattern);

}  // namespace CStringTrait
