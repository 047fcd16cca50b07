// UTF-8 text by characters. Broken bytes count as one character each, and a text cut in mid-character ends
// there.
#pragma once

#include <string>
#include <string_view>

namespace utf8 {

// Reads the character at `position` and moves past it; 0xFFFD for a broken byte.
char32_t next(std::string_view text, size_t& position);
size_t length(std::string_view text);
std::u32string decode(std::string_view text);
void append(std::string& text, char32_t character);
std::string encode(std::u32string_view text);

}  // namespace utf8
