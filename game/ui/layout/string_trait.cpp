/*
 * Turns numbers into text, trims and cuts strings, and hands escapes and colour tags on to
 * CAppTool and CAppUIUtil. Both ways of splitting return copies, so the pieces outlive the text
 * they came from.
 */
#include "game/ui/layout/string_trait.h"

#include <regex.h>

#include "game/app/base/numbers.h"
#include "game/app/base/text/text.h"
#include "game/ui/layout/text.h"

namespace CStringTrait {

std::string ConvertWithComma(int value) {
    if (value >= 0) return ConvertWithComma(static_cast<unsigned>(value));
    // Subtracting from 0u gives the size of the lowest int as well, which has no positive int:
    // -2147483648 becomes 2147483648.
    return "-" + ConvertWithComma(0u - static_cast<unsigned>(value));
}

std::string ConvertWithComma(unsigned value) { return CAppTool::StringConvertByComma(uint64_t{value}); }

std::string ConvertWithComma(unsigned long value) { return CAppTool::StringConvertByComma(uint64_t{value}); }

std::string Trim(const std::string& text, std::string_view characters) {
    size_t first = text.find_first_not_of(characters);
    if (first == std::string::npos) return "";
    return text.substr(first, text.find_last_not_of(characters) - first + 1);
}

bool StartsWith(std::string_view text, std::string_view prefix) { return text.starts_with(prefix); }

bool EndsWith(std::string_view text, std::string_view suffix) { return text.ends_with(suffix); }

std::string Escape(const std::string& text) { return CAppTool::StringConvertByBR(text); }

void SetValue(TextBMFont* widget, const std::string& text) { CAppUIUtil::SetTextTag(widget, text); }

std::vector<std::string> Split(const std::string& text, std::string_view separators) {
    std::vector<std::string> pieces;
    for (size_t begin = 0; (begin = text.find_first_not_of(separators, begin)) != std::string::npos;) {
        // The last piece has no separator behind it, so npos is cut to the end of the text; the
        // next search from there finds nothing and ends the loop.
        size_t end = std::min(text.find_first_of(separators, begin), text.size());
        pieces.push_back(text.substr(begin, end - begin));
        begin = end;
    }
    return pieces;
}

std::vector<std::string> Split(const std::string& text, Pattern pattern) {
    std::vector<std::string> pieces;
    regex_t expression;
    if (regcomp(&expression, pattern.expression, REG_EXTENDED) != 0) return {text};
    size_t begin = 0;
    regmatch_t match;
    // Stops at an empty match, which would never advance `begin`. Unlike with separators, two
    // matches in a row leave an empty piece: "a,,b" cut at "," gives "a", "" and "b".
    while (regexec(&expression, text.c_str() + begin, 1, &match, 0) == 0 && match.rm_eo > match.rm_so) {
        pieces.push_back(text.substr(begin, match.rm_so));
        begin += match.rm_eo;
    }
    regfree(&expression);
    if (begin < text.size()) pieces.push_back(text.substr(begin));
    return pieces;
}

}  // namespace CStringTrait
