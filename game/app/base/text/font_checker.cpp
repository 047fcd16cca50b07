/*
 * Puts an asterisk for characters that the font lacks and tells blank texts from others. Fix and
 * the table in IsTrueStringBytes both cut texts with characterAt, so that their pieces compare
 * byte for byte.
 */
#include "game/app/base/text/font_checker.h"

#include <bit>
#include <unordered_set>

#include "game/app/base/text/text.h"

namespace {

// A character by its lead byte; a stray byte is one of its own.
std::string characterAt(const std::string& text, size_t place) {
    // The leading 1 bits of the first byte give the length: 0xE3 has three and takes three bytes,
    // ASCII has none and takes one. substr shortens a character cut off by the end.
    return text.substr(place, std::max(1, std::countl_one(static_cast<unsigned char>(text[place]))));
}

}  // namespace

bool CAppFontChecker::IsTrueStringBytes(const std::string& character) {
    // Built from kCharacters at the first call and kept for all later ones.
    static const std::unordered_set<std::string> characters = [] {
        std::unordered_set<std::string> all;
        const std::string text = kCharacters;
        for (size_t place = 0; place < text.size(); place += characterAt(text, place).size())
            all.insert(characterAt(text, place));
        return all;
    }();
    return characters.contains(character);
}

std::string CAppFontChecker::Fix(const char* text) {
    std::string fixed, given = text ? text : "";
    if (given.starts_with("\xEF\xBB\xBF")) given.erase(0, 3);
    for (size_t place = 0; place < given.size();) {
        std::string character = characterAt(given, place);
        // ASCII and stray continuation bytes pass without a look at the table.
        bool isSingleByte = static_cast<unsigned char>(character[0]) < 0xc0;
        fixed += isSingleByte || IsTrueStringBytes(character) ? character : "*";
        place += character.size();
    }
    return fixed;
}

bool CAppFontChecker::IsSpaceOnlyWord(const char* text) {
    if (!text) return false;
    if (!*text) return true;
    std::string rest = text;
    for (const char* space : {" ", "\u3000"})
        for (size_t place; (place = rest.find(space)) != std::string::npos;) rest.erase(place, strlen(space));
    return !rest.empty();
}
