// What the game and its servers write to each other. Written with OpenSSL on purpose: with the game's own
// ciphers an error would be on both sides and nobody would see it.
#pragma once

#include <string>

namespace cipher {

// Blowfish with keys in hexadecimal text, then Base64. Empty when the text is nothing that was enciphered.
std::string openRequest(const std::string& contents, const std::string& hexKey);
std::string sealReply(const std::string& text, const std::string& hexKey);

// A file as it lies in the game's storage.
std::string sealFile(std::string data);

std::string md5(const std::string& text);  // lower-case hexadecimal

}  // namespace cipher
