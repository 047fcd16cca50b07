// Texts that the game's font can show. Players type what they like.
#pragma once

#include <string>

namespace CAppFontChecker {

// Every character beyond ASCII that the font has.
extern const char* const kCharacters;

// With "*" in the place of each character that the font doesn't have, and without a byte-order mark.
std::string Fix(const char* text);
bool IsTrueStringBytes(const std::string& character);
// Whether anything but spaces, narrow or wide, is there. An empty text counts as having it, a null one as
// not.
bool IsSpaceOnlyWord(const char* text);

}  // namespace CAppFontChecker

// All texts are UTF-8 already.
namespace CAppFontCode {

inline std::string SJis2Utf8(std::string text) { return text; }
inline std::string Utf8_2SJis(std::string text) { return text; }

}  // namespace CAppFontCode
