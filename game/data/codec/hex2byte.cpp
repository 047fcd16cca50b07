/*
 * Converts between hex text and bytes, two characters to a byte, upper half first. Both
 * conversions allocate their result with new[], and the caller has to release it with delete[].
 */
#include "game/data/codec/hex2byte.h"

int Hex2Byte::GetHex(char character) {
    if (character >= '0' && character <= '9') return character - '0';
    if (character >= 'a' && character <= 'z') return character - 'a' + 10;
    if (character >= 'A' && character <= 'Z') return character - 'A' + 10;
    return 0;
}

void Hex2Byte::HexToByte(const std::string& text, unsigned char** bytes, int* length) {
    *length = text.size() / 2;
    *bytes = new unsigned char[*length];
    // "7F" gives 16 * 7 + 15 = 127. An odd character at the end is left out.
    for (int i = 0; i < *length; ++i) (*bytes)[i] = 16 * GetHex(text[2 * i]) + GetHex(text[2 * i + 1]);
}

void Hex2Byte::ByteToHex(const unsigned char* bytes, char** text, int length) {
    // Two characters for each byte and one for the closing zero.
    char* out = *text = new char[2 * length + 1];
    for (int i = 0; i < length; ++i) {
        *out++ = "0123456789ABCDEF"[bytes[i] >> 4];
        *out++ = "0123456789ABCDEF"[bytes[i] & 15];
    }
    *out = 0;
}
