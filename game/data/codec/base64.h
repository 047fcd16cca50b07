// Standard Base64, without line breaks.
#pragma once

#include <string>
#include <vector>

namespace Base64 {

// Both replace what `text` held and answer true.
bool encode_base64(const unsigned char* bytes, size_t count, std::string& text);
bool encode_base64(const std::vector<unsigned char>& bytes, std::string& text);
// Ends at the first padded group and looks at nothing behind it. False, and `bytes` as they were, when the
// length is no multiple of 4 or a character doesn't belong.
bool decode_base64(const std::string& text, std::vector<unsigned char>& bytes);

}  // namespace Base64
