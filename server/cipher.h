// What the game and its servers write to each other: Blowfish in hexadecimal keys, then Base64. Written with
// OpenSSL on purpose: with the game's own ciphers an error would be on both sides and nobody would see it.
#pragma once

#include <string>

namespace cipher {

// Fault texts go to the log. An empty result means that the text is not what that key enciphered.
std::string openRequest(const std::string& contents, const std::string& hexKey);
std::string sealReply(const std::string& text, const std::string& hexKey);

std::string md5(const std::string& text);  // lower-case hexadecimal

}  // namespace cipher
