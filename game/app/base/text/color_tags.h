// The colour tags that texts from the tables carry:
//
//     "Only $c{RED}3$c{WHITE} left"      a name or six hexadecimal digits; until the next "$"
//     "$fNew!"                           blinks
//
// A "$" can't be shown, but for one in a text from `Unmarked`.
#pragma once

#include <string>
#include <vector>

#include "engine/base/color.h"

namespace CAppUIUtil {

struct tColorTags {
    struct tTag {
        int start, count;  // in characters of the text
        Color3 color;
        bool blink;
    };
    std::vector<tTag> tags;
    std::string text;  // without the tags
};
tColorTags Analyze(const std::string& markup);
// For a name that a player has chosen, within a marked-up text.
std::string Unmarked(std::string text);

}  // namespace CAppUIUtil
