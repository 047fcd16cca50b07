// The cipher of requests and replies: Blowfish as published, with a padding of its own.
#pragma once

#include <string>
#include <vector>

#include "game/data/codec/blowfish_cipher.h"

namespace netBlowFish {

using Bytes = std::vector<unsigned char>;

// What the cipher throws; the request codec catches it and reports a failure.
enum Fault : int { kNoRandom = 1, kOddHexText = 2, kBrokenBlock = 8, kBadKeySize = 56 };

class BLOWFISH {
public:
    explicit BLOWFISH(const std::string& hexKey);
    BLOWFISH(const unsigned char* key, size_t size);  // 1 to 56 bytes

    // 8 to 15 bytes of padding are added, and cut off again.
    Bytes Encrypt_ECB(Bytes plain) const;
    Bytes Decrypt_ECB(Bytes data) const;

    // The vector that starts the chain stands in front of the data. It is used once; without SetIV it is
    // random.
    Bytes Encrypt_CBC(Bytes plain);
    Bytes Decrypt_CBC(Bytes data);
    std::string Encrypt_CBC(const std::string& plain);  // to upper-case hexadecimal text
    std::string Decrypt_CBC(const std::string& hex);
    void SetIV(const unsigned char (&iv)[8]);
    void SetRandomIV();
    Bytes GetIV() const { return {iv_, iv_ + 8}; }

private:
    BlowfishCipher cipher_;
    unsigned char iv_[8] = {};
    bool hasIV_ = false;
};

}  // namespace netBlowFish
