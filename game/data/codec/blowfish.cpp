/*
 * Puts three interfaces over BlowfishCipher: one engine for each byte order, and CBlowfish, which
 * holds at most one of them and passes the work on to it. Initialize chooses the engine, and until
 * Terminate or the next Initialize, Encode and Decode go to that one.
 */
#include "game/data/codec/blowfish.h"

namespace {

using Step = void (BlowfishCipher::*)(const unsigned char*, unsigned char*, size_t) const;

// Joins the halves in a block of 8 bytes, so they needn't lie side by side or be aligned. Being a
// whole block, it gets no padding. Numbers go in as their bytes in memory, and the cipher's own
// order decides how they are read.
void runOneBlock(const BlowfishCipher& cipher, Step step, void* left, void* right) {
    unsigned char block[8];
    memcpy(block, left, 4);
    memcpy(block + 4, right, 4);
    (cipher.*step)(block, block, 8);
    memcpy(left, block, 4);
    memcpy(right, block + 4, 4);
}

}  // namespace

int Blowfish::Initialize(const unsigned char* key, unsigned length) {
    if (length < 4 || length > 56) return 1;
    cipher_.setKey(key, length);
    return 0;
}

void Blowfish::EncryptOneBlock(unsigned char* left, unsigned char* right) const {
    runOneBlock(cipher_, &BlowfishCipher::encipher, left, right);
}

void Blowfish::DecryptOneBlock(unsigned char* left, unsigned char* right) const {
    runOneBlock(cipher_, &BlowfishCipher::decipher, left, right);
}

void CBlowFish::Blowfish_encipher(uint32_t* left, uint32_t* right) const {
    runOneBlock(cipher_, &BlowfishCipher::encipher, left, right);
}

void CBlowFish::Blowfish_decipher(uint32_t* left, uint32_t* right) const {
    runOneBlock(cipher_, &BlowfishCipher::decipher, left, right);
}

int CBlowfish::Initialize(const unsigned char* key, unsigned length, bool forSecrets) {
    // Keeps to one engine at a time; Encode and Decode would prefer files_ if both were there.
    Terminate();
    if (forSecrets) {
        // A fresh engine has no key, so after a refused length no earlier key stays in use.
        secrets_ = std::make_unique<Blowfish>();
        return secrets_->Initialize(key, length);
    }
    files_ = std::make_unique<CBlowFish>();
    files_->Initialize(key, length);
    return 0;
}

// Room for GetAlignSize(length) bytes is needed in out: 13 bytes of input write 16.
unsigned CBlowfish::Encode(const unsigned char* in, unsigned char* out, unsigned length) const {
    if (files_) return files_->Encode(in, out, length);
    if (secrets_) secrets_->Encrypt(in, out, length);
    return GetAlignSize(length);
}

void CBlowfish::Decode(const unsigned char* in, unsigned char* out, unsigned length) const {
    if (files_)
        files_->Decode(in, out, length);
    else if (secrets_)
        secrets_->Decrypt(in, out, length);
}

void CBlowfish::Terminate() {
    secrets_.reset();
    files_.reset();
}
