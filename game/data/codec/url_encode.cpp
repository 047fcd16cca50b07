/*
 * Percent-encodes a text byte by byte, so a character of several bytes becomes several groups.
 */
#include "game/data/codec/url_encode.h"

std::string UrlEncode::UrlEncode(const std::string& text) {
    std::string result;
    result.reserve(text.size());
    // Unsigned, so that 0xE3 >> 4 is 14 and gives %E3; a negative value would index outside the
    // digits.
    for (unsigned char c : text) {
        bool stays = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' ||
                     c == '.' || c == '_' || c == '~';
        if (stays) {
            result += c;
        } else {
            result += '%';
            result += "0123456789ABCDEF"[c >> 4];
            result += "0123456789ABCDEF"[c & 15];
        }
    }
    return result;
}
