// Hexadecimal text. The arrays that are handed out are freed with delete[].
#pragma once

#include <string>

namespace Hex2Byte {

// Letters go on after f; anything but a letter or digit is 0.
int GetHex(char character);
// An odd last character is left out.
void HexToByte(const std::string& text, unsigned char** bytes, int* length);
void ByteToHex(const unsigned char* bytes, char** text, int length);

}  // namespace Hex2Byte
