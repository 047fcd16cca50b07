/*
 * Converts between UTF-8 bytes and code points. Reading rests on `next`, which moves at least one
 * byte each time, so the loops in `length` and `decode` come to an end; writing rests on `append`.
 */
#include "engine/base/utf8.h"

namespace utf8 {

namespace {
constexpr char32_t kBroken = 0xFFFD;
}

char32_t next(std::string_view text, size_t& position) {
    auto first = static_cast<unsigned char>(text[position++]);
    if (first < 0x80) return first;
    // Zero marks a byte that can't start a character: a continuation byte, 0xC0, 0xC1, or 0xF8 and
    // above.
    int following = first >= 0xF0 && first < 0xF8   ? 3
                    : first >= 0xE0 && first < 0xF0 ? 2
                    : first >= 0xC2 && first < 0xE0 ? 1
                                                    : 0;
    // Only the first byte has been consumed here, so reading resumes at the byte right after it.
    if (following == 0 || position + following > text.size()) return kBroken;
    // Keeps the payload bits of the first byte: the mask is 0x1F, 0x0F or 0x07 for one, two or
    // three following bytes.
    char32_t character = first & (0x3F >> following);
    for (int i = 0; i < following; ++i) {
        auto byte = static_cast<unsigned char>(text[position + i]);
        if ((byte & 0xC0) != 0x80) return kBroken;
        character = character << 6 | (byte & 0x3F);
    }
    position += following;
    return character;
}

size_t length(std::string_view text) {
    size_t count = 0;
    for (size_t position = 0; position < text.size(); ++count) next(text, position);
    return count;
}

std::u32string decode(std::string_view text) {
    std::u32string result;
    for (size_t position = 0; position < text.size();) result += next(text, position);
    return result;
}

void append(std::string& text, char32_t c) {
    auto put = [&](char32_t byte) { text += static_cast<char>(byte); };
    if (c < 0x80) {
        put(c);
    } else if (c < 0x800) {
        // U+00E9 gives 0xC3 (0xC0 | 3), then 0xA9 (0x80 | 0x29).
        put(0xC0 | c >> 6);
        put(0x80 | (c & 0x3F));
    } else if (c < 0x10000) {
        put(0xE0 | c >> 12);
        put(0x80 | (c >> 6 & 0x3F));
        put(0x80 | (c & 0x3F));
    } else {
        put(0xF0 | (c >> 18 & 7));
        put(0x80 | (c >> 12 & 0x3F));
        put(0x80 | (c >> 6 & 0x3F));
        put(0x80 | (c & 0x3F));
    }
}

std::string encode(std::u32string_view text) {
    std::string result;
    for (char32_t c : text) append(result, c);
    return result;
}

}  // namespace utf8
