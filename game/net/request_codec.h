// Requests and replies as they travel: enciphered, then in Base64; a request's text is percent-encoded too,
// as a form wants it.
#pragma once

#include <string>

// Keys are hexadecimal text. False, and `out` as it was, for an empty text or key and for what that key
// cannot open.
bool CryptParam(const std::string& plain, const std::string& hexKey, std::string& out);
bool DecryptParam(const std::string& body, const std::string& hexKey, std::string& out);

// The key of all replies, and of requests from devices without an account; the setting STARTUP_KEY.
std::string getDocumentName();
