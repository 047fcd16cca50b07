// AES-256 in CBC mode, done by the Android side, which also knows what the three texts are to it. Without it
// the answer is empty.
#pragma once

#include "game/app/platform/java.h"

namespace CCrypto {

inline std::string Call(const char* method, const std::string& a, const std::string& b,
                        const std::string& c) {
    using Method = JavaMethod<std::string(android::Secret, android::Secret, android::Secret)>;
    return Method(method, "AppCrypto")({a}, {b}, {c});
}
inline std::string Encrypto_AES256_CBC(const std::string& a, const std::string& b, const std::string& c) {
    return Call("Encrypto_AES256_CBC", a, b, c);
}
inline std::string Decrypto_AES256_CBC(const std::string& a, const std::string& b, const std::string& c) {
    return Call("Decrypto_AES256_CBC", a, b, c);
}

}  // namespace CCrypto
