/*
 * Enciphers and deciphers bytes with Blowfish in blocks of eight, each block alone (ECB) or
 * chained to the one before (CBC). Encryption pads first, and decryption takes the padding off
 * last. CBC output carries its starting block in front, so the reader needs only the key; the
 * string forms wrap the byte forms in hex. Bad sizes and a failed random source are thrown as int
 * codes.
 */
#include "game/net/blowfish.h"

#include <cstdio>

#include "game/data/codec/hex2byte.h"
#include "game/net/blowfish_table.h"

namespace netBlowFish {

namespace {

constexpr size_t kBlock = 8;

Bytes fromHex(const std::string& text) {
    if (text.size() % 2) throw int(kOddHexText);
    Bytes bytes;
    for (size_t i = 0; i < text.size(); i += 2)
        bytes.push_back(Hex2Byte::GetHex(text[i]) * 16 + Hex2Byte::GetHex(text[i + 1]));
    return bytes;
}

// The padding is a run of one byte that the text does not end in, so it can be found again without a length.
void padData(Bytes& data) {
    // XOR with a value other than 0 can't give the last byte back: text ending in 0x41 is padded
    // with 0x8D. Empty data becomes 0xCC throughout and shrinks back to nothing.
    unsigned char padding = (data.empty() ? 0 : data.back()) ^ 0xCC;
    data.resize(BlowfishCipher::paddedLength(data.size()) + kBlock, padding);
}

void removePadding(Bytes& data) {
    auto differs = [&](unsigned char byte) { return byte != data.back(); };
    data.erase(std::find_if(data.rbegin(), data.rend(), differs).base(), data.end());
}

}  // namespace

BLOWFISH::BLOWFISH(const std::string& hexKey) : BLOWFISH(fromHex(hexKey).data(), hexKey.size() / 2) {}

BLOWFISH::BLOWFISH(const unsigned char* key, size_t size)
    : cipher_(BlowfishCipher::Order::BigEndian, kPublishedTable) {
    if (size < 1 || size > 56) throw int(kBadKeySize);
    cipher_.setKey(key, size);
}

Bytes BLOWFISH::Encrypt_ECB(Bytes data) const {
    padData(data);
    cipher_.encipher(data.data(), data.data(), data.size());
    return data;
}

Bytes BLOWFISH::Decrypt_ECB(Bytes data) const {
    if (data.size() % kBlock) throw int(kBrokenBlock);
    cipher_.decipher(data.data(), data.data(), data.size());
    removePadding(data);
    return data;
}

Bytes BLOWFISH::Encrypt_CBC(Bytes data) {
    if (!hasIV_) SetRandomIV();
    // A starting block serves one message; the next call draws a new one unless SetIV comes first.
    hasIV_ = false;
    padData(data);
    data.insert(data.begin(), iv_, iv_ + kBlock);
    for (size_t i = kBlock; i < data.size(); i += kBlock) {
        for (size_t j = i; j < i + kBlock; ++j) data[j] ^= data[j - kBlock];
        cipher_.encipher(&data[i], &data[i], kBlock);
    }
    return data;
}

Bytes BLOWFISH::Decrypt_CBC(Bytes data) {
    // iv_ is overwritten below with the block from the message, so one set for encryption no
    // longer counts.
    hasIV_ = false;
    if (data.size() % kBlock) throw int(kBrokenBlock);
    if (data.empty()) return data;
    // Runs backwards because each block is XORed with the enciphered block before it, which must
    // still be untouched. Block 0 is the starting block and is not deciphered.
    for (size_t i = data.size() - kBlock; i > 0; i -= kBlock) {
        cipher_.decipher(&data[i], &data[i], kBlock);
        for (size_t j = i; j < i + kBlock; ++j) data[j] ^= data[j - kBlock];
    }
    std::copy_n(data.begin(), kBlock, iv_);
    data.erase(data.begin(), data.begin() + kBlock);
    removePadding(data);
    return data;
}

std::string BLOWFISH::Encrypt_CBC(const std::string& plain) {
    Bytes data = Encrypt_CBC(Bytes(plain.begin(), plain.end()));
    char* hex;
    Hex2Byte::ByteToHex(data.data(), &hex, int(data.size()));
    // The text is copied into the result before the temporary owner frees the buffer from
    // ByteToHex.
    return std::unique_ptr<char[]>(hex).get();
}

std::string BLOWFISH::Decrypt_CBC(const std::string& hex) {
    Bytes plain = Decrypt_CBC(fromHex(hex));
    return {plain.begin(), plain.end()};
}

void BLOWFISH::SetIV(const unsigned char (&iv)[8]) {
    std::copy_n(iv, kBlock, iv_);
    hasIV_ = true;
}

void BLOWFISH::SetRandomIV() {
    std::unique_ptr<FILE, int (*)(FILE*)> device(fopen("/dev/urandom", "rb"), fclose);
    if (!device || fread(iv_, 1, kBlock, device.get()) != kBlock) throw int(kNoRandom);
    hasIV_ = true;
}

}  // namespace netBlowFish
