/*
 * Edits, measures, splits and matches UTF-8 texts, and writes MD5 digests as hexadecimal digits.
 * The functions keep no state between calls and hand back new texts. The converters of marks all
 * rest on Replace, StringClamp takes its byte place from StringLenByUtf8, and ParseConvertByNum
 * reads what Parse leaves.
 */
#include "game/app/base/text/text.h"

#include <bit>
#include <cstdlib>

#include "engine/base/utf8.h"
#include "game/data/codec/md5.h"

namespace CAppTool {
namespace {

constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";

}  // namespace

std::string Replace(std::string text, std::string_view from, std::string_view to) {
    // An empty text is found at every place, so the loop below would never end.
    if (from.empty()) return text;
    for (size_t place = 0; (place = text.find(from, place)) != std::string::npos; place += to.size())
        text.replace(place, from.size(), to);
    return text;
}

std::string ToLower(std::string text) {
    for (char& letter : text)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return text;
}

std::string StringConvertByBR(TextView text) {
    return Replace(Replace(Replace(text.str(), "[BR]", "\n"), "[CM]", ","), "[SQ]", "'");
}

std::string StringConvertByHttp(TextView text) { return Replace(text.str(), "[HTTP]", "http://"); }
std::string StringConvertByHttps(TextView text) { return Replace(text.str(), "[HTTPS]", "https://"); }

unsigned StringLenByUtf8(TextView text, unsigned limit, unsigned* bytes) {
    size_t place = text.starts_with(kByteOrderMark) ? kByteOrderMark.size() : 0;
    // Stays at the full length when the text has fewer characters than the limit.
    size_t limitPlace = text.size();
    unsigned count = 0;
    while (place < text.size()) {
        place += std::max(1, std::countl_one(static_cast<unsigned char>(text[place])));
        // The count starts at 1 here, so a limit of 0 is never met. A last character that is cut
        // off still counts, but its announced length may lead past the end, hence the min.
        if (++count == limit) limitPlace = std::min(place, text.size());
    }
    if (limit && bytes) *bytes = static_cast<unsigned>(limitPlace);
    return count;
}

std::string StringClamp(TextView text, unsigned n) {
    // With n = 0 StringLenByUtf8 writes nothing, and this 0 makes the result empty.
    unsigned bytes = 0;
    StringLenByUtf8(text, n, &bytes);
    return std::string(text.substr(0, bytes));
}

unsigned NumUtf8(std::string_view text) { return static_cast<unsigned>(utf8::length(text)); }

std::vector<std::string> split(const std::string& text, const std::string& separator) {
    std::vector<std::string> pieces;
    size_t begin = 0;
    while (begin < text.size()) {
        // After the last separator find gives npos, which min turns into the end of the text.
        // "a$$b" gives "a" and "b".
        size_t end = std::min(text.find(separator, begin), text.size());
        if (end > begin) pieces.push_back(text.substr(begin, end - begin));
        begin = end + 1;
    }
    return pieces;
}

std::string Parse(const std::string& text, const std::string& characters) {
    std::string left;
    for (char c : text)
        if (characters.find(c) == std::string::npos) left += c;
    return left;
}

int ParseConvertByNum(const std::string& text, const std::string& characters) {
    return std::atoi(Parse(text, characters).c_str());
}

// Remembers only the last '*': whatever an earlier one could take, the last one can take as well.
bool StrMatch(const char* pattern, const char* text) {
    const char *star = nullptr, *starText = nullptr;
    while (*text) {
        if (*pattern == '*') {
            star = pattern++;
            starText = text;
        } else if (*pattern == '?' || *pattern == *text) {
            ++pattern;
            ++text;
        } else if (star) {
            // Lets the star take one character more and tries the rest again. "a*bc" on "abbc":
            // "b" fits, "c" fails on the second "b", the star takes the first "b", and "bc" fits.
            pattern = star + 1;
            text = ++starText;
        } else {
            return false;
        }
    }
    while (*pattern == '*') ++pattern;
    // The text is used up, so the pattern fits only if nothing but stars was left of it.
    return !*pattern;
}

std::string md5string(const std::string& text) {
    MD5State state;
    unsigned char digest[16];
    md5_init(&state);
    md5_append(&state, reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    md5_finish(&state, digest);
    return HashToString(digest, sizeof digest);
}

std::string HashToString(const unsigned char* bytes, size_t length) {
    static const char kDigits[] = "0123456789abcdef";
    std::string text;
    for (size_t i = 0; i < length; ++i) {
        // The high half comes first: 0x5A becomes "5a".
        text += kDigits[bytes[i] >> 4];
        text += kDigits[bytes[i] & 15];
    }
    return text;
}

}  // namespace CAppTool
