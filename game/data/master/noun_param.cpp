/*
 * Gives the plural of a noun for a count. GetNumberName looks up the lower-case noun in the table
 * of irregular forms, falls back on spelling rules when there is no record, and then restores the
 * capitals of the noun it was given. The text is handled as whole UTF-8 characters, so that a
 * letter of several bytes is neither cut nor taken for an ASCII letter.
 */
#include "game/app/base/text/text.h"
#include "game/data/master/string_param.h"

namespace {

using Characters = std::vector<std::string>;

// Cut by the lead bytes; a stray byte is a character of its own.
Characters split(const std::string& text) {
    Characters characters;
    for (size_t place = 0; place < text.size();) {
        // Unsigned, because with a signed char the lead bytes from 0x80 up would be negative and
        // count as single characters.
        unsigned char lead = text[place];
        size_t length = lead < 0xc0   ? 1
                        : lead < 0xe0 ? 2
                        : lead < 0xf0 ? 3
                        : lead < 0xf8 ? 4
                        : lead < 0xfc ? 5
                                      : 6;
        // substr stops at the end of the text, so a character that is cut off there comes out
        // short and the loop still ends.
        characters.push_back(text.substr(place, length));
        place += length;
    }
    return characters;
}

bool isCapital(const std::string& character) { return character[0] >= 'A' && character[0] <= 'Z'; }

// The size test also keeps out an empty string, whose zero character strchr would find at the end
// of `letters`.
bool isOneOf(const std::string& character, const char* letters) {
    return character.size() == 1 && strchr(letters, character[0]);
}

// Expects a lower-case noun that is not empty, since back() needs a character. The rules run from
// special to general: "city" gives "cities" but "day" gives "days", "knife" gives "knives", "hero"
// gives "heroes" and "studio" gives "studios".
std::string pluralByRule(const std::string& noun) {
    Characters characters = split(noun);
    const std::string last = characters.back(), before = characters.size() > 1 ? characters.end()[-2] : "";
    const bool afterVowel = isOneOf(before, "aiueo");
    if (isOneOf(last, "szx") || (last == "h" && isOneOf(before, "sc"))) return noun + "es";
    if (last == "y" && !afterVowel) return noun.substr(0, noun.size() - 1) + "ies";
    if (last == "f") return noun.substr(0, noun.size() - 1) + "ves";
    if (last == "e" && before == "f") return noun.substr(0, noun.size() - 2) + "ves";
    return noun + (afterVowel || last != "o" ? "s" : "es");
}

}  // namespace

const char* tIrregularNounsParam::Value(const char* key) {
    auto* record = Find(key);
    return record ? record->Value() : "";
}

std::string tIrregularNounsParam::GetNumberName(const std::string& noun, int64_t count) {
    if (count < 2 || noun.empty()) return noun;
    const std::string lower = CAppTool::ToLower(noun);
    auto* irregular = Find(lower.c_str());
    std::string plural = irregular ? irregular->Value() : pluralByRule(lower);

    const Characters given = split(noun);
    // A noun that begins with a non-ASCII character keeps the lower-case plural.
    if (static_cast<unsigned char>(noun[0]) >= 0x80) return plural;
    if (std::all_of(given.begin(), given.end(), isCapital)) {
        for (char& c : plural)
            if (c >= 'a' && c <= 'z') c -= 'a' - 'A';
        return plural;
    }
    Characters characters = split(plural);
    plural.clear();
    // Capitals go over by position: "Fire Bat" becomes "fire bats" and then "Fire Bats".
    // Characters behind the end of the given noun stay as they are.
    for (size_t i = 0; i < characters.size(); ++i)
        plural += i < given.size() && isCapital(given[i]) ? TopTransform(characters[i], true) : characters[i];
    return plural;
}

std::string tIrregularNounsParam::GetMultiplyName(const std::string& noun, int64_t count) {
    return noun == "Meteor" ? "Meteors" : noun;
}

std::string tIrregularNounsParam::TopTransform(const std::string& text, bool upper) {
    if (text.empty()) return text;
    // toupper and tolower are undefined for negative values other than EOF, hence the cast.
    auto first = static_cast<unsigned char>(text[0]);
    return char(upper ? toupper(first) : tolower(first)) + text.substr(1);
}
