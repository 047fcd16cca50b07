/*
 * Turns bytes into Base64 text and back, three bytes to four characters, by way of a 24-bit number
 * for each group. Both directions build their result apart and swap it in at the end, so a failed
 * decoding leaves the caller's bytes alone, and encoding may read from the very string it
 * replaces.
 */
#include "game/data/codec/base64.h"

namespace {

const char kAlphabet[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// The value of each character; -1 for those outside the alphabet.
const std::array<int8_t, 256> kValues = [] {
    std::array<int8_t, 256> values;
    values.fill(-1);
    for (int i = 0; i < 64; ++i) values[static_cast<unsigned char>(kAlphabet[i])] = i;
    return values;
}();

}  // namespace

bool Base64::encode_base64(const unsigned char* bytes, size_t count, std::string& text) {
    std::string result;
    result.reserve((count + 2) / 3 * 4);
    for (size_t i = 0; i < count; i += 3) {
        size_t group = std::min<size_t>(3, count - i);
        // The first byte goes on top and missing ones count as 0. The single byte 0x4D gives
        // 0x4D0000, whose upper digits are 19 and 16: "TQ==".
        unsigned bits = bytes[i] << 16;
        if (group > 1) bits |= bytes[i + 1] << 8;
        if (group > 2) bits |= bytes[i + 2];
        result += kAlphabet[bits >> 18];
        result += kAlphabet[bits >> 12 & 63];
        result += group > 1 ? kAlphabet[bits >> 6 & 63] : '=';
        result += group > 2 ? kAlphabet[bits & 63] : '=';
    }
    text.swap(result);
    return true;
}

bool Base64::encode_base64(const std::vector<unsigned char>& bytes, std::string& text) {
    return encode_base64(bytes.data(), bytes.size(), text);
}

bool Base64::decode_base64(const std::string& text, std::vector<unsigned char>& bytes) {
    // An empty text passes and gives no bytes.
    if (text.size() % 4 != 0) return false;
    std::vector<unsigned char> result;
    result.reserve(text.size() / 4 * 3);
    for (size_t i = 0; i < text.size(); i += 4) {
        // The digits in front of the padding; a group yields one byte fewer. "TQ==" has 2 and
        // gives the one byte 0x4D.
        int digits = text[i + 2] == '=' ? 2 : text[i + 3] == '=' ? 3 : 4;
        int bits = 0;
        for (int k = 0; k < 4; ++k) {
            // Padding in the first two places is looked up like any character, gets -1 and fails.
            int value = k < digits ? kValues[static_cast<unsigned char>(text[i + k])] : 0;
            if (value < 0) return false;
            bits = bits << 6 | value;
        }
        for (int k = 0; k < digits - 1; ++k) result.push_back(bits >> (16 - 8 * k) & 255);
        if (digits < 4) break;
    }
    bytes.swap(result);
    return true;
}
