// The two Blowfish engines and the front that holds one of them for the length of an operation. What they
// share, padding and odd lengths too, is told in blowfish_cipher.h.
#pragma once

#include <memory>

#include "game/data/codec/blowfish_cipher.h"

// For the secrets in the save files. Takes keys of 4 to 56 bytes.
class Blowfish {
public:
    // 1 for a bad length, and then nothing is enciphered; else 0.
    int Initialize(const unsigned char* key, unsigned length);
    // The two halves of a block, four bytes each, in place.
    void EncryptOneBlock(unsigned char* left, unsigned char* right) const;
    void DecryptOneBlock(unsigned char* left, unsigned char* right) const;
    // `out` holds GetOutputSize(length) bytes.
    void Encrypt(const unsigned char* in, unsigned char* out, unsigned length) const {
        cipher_.encipher(in, out, length);
    }
    void Decrypt(const unsigned char* in, unsigned char* out, unsigned length) const {
        cipher_.decipher(in, out, length);
    }
    static unsigned GetOutputSize(unsigned length) { return BlowfishCipher::paddedLength(length); }

private:
    BlowfishCipher cipher_{BlowfishCipher::Order::BigEndian};
};

// For the downloaded files.
class CBlowFish {
public:
    void Initialize(const unsigned char* key, unsigned length) { cipher_.setKey(key, length); }
    void Blowfish_encipher(uint32_t* left, uint32_t* right) const;
    void Blowfish_decipher(uint32_t* left, uint32_t* right) const;
    // Answers the length of the output.
    unsigned Encode(const unsigned char* in, unsigned char* out, unsigned length) const {
        cipher_.encipher(in, out, length);
        return GetOutputLength(length);
    }
    void Decode(const unsigned char* in, unsigned char* out, unsigned length) const {
        cipher_.decipher(in, out, length);
    }
    static unsigned GetOutputLength(unsigned length) { return BlowfishCipher::paddedLength(length); }

private:
    BlowfishCipher cipher_{BlowfishCipher::Order::LittleEndian};
};

class CBlowfish {
public:
    // `forSecrets` takes the first engine and answers what it says of the key; else the second, and 0.
    int Initialize(const unsigned char* key, unsigned length, bool forSecrets);
    unsigned Encode(const unsigned char* in, unsigned char* out, unsigned length) const;
    void Decode(const unsigned char* in, unsigned char* out, unsigned length) const;
    static unsigned GetAlignSize(unsigned length) { return BlowfishCipher::paddedLength(length); }
    void Terminate();

private:
    std::unique_ptr<Blowfish> secrets_;
    std::unique_ptr<CBlowFish> files_;
};
