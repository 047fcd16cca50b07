// The old single-cipher functions need no provider to be loaded.
#define OPENSSL_SUPPRESS_DEPRECATED
#include "server/cipher.h"

#include <openssl/blowfish.h>
#include <openssl/evp.h>
#include <openssl/md5.h>

#include "game/data/codec/blowfish_table.h"

namespace cipher {

namespace {

constexpr size_t kBlock = 8;

// A character that is no digit counts as one all the same: the key of a device without an account is made of
// zero characters.
int digit(char c) {
    if (c >= 'a' && c <= 'z') return c - 'a' + 10;
    if (c >= 'A' && c <= 'Z') return c - 'A' + 10;
    return c >= '0' && c <= '9' ? c - '0' : 0;
}

void crypt(std::string& data, const std::string& hexKey, int direction) {
    std::string bytes;
    for (size_t i = 0; i + 1 < hexKey.size(); i += 2)
        bytes += char(digit(hexKey[i]) * 16 + digit(hexKey[i + 1]));
    BF_KEY key;
    BF_set_key(&key, int(bytes.size()), reinterpret_cast<const unsigned char*>(bytes.data()));
    for (size_t i = 0; i + kBlock <= data.size(); i += kBlock) {
        auto* block = reinterpret_cast<unsigned char*>(&data[i]);
        BF_ecb_encrypt(block, block, &key, direction);
    }
}

std::string fromBase64(const std::string& text) {
    std::string data(text.size() / 4 * 3 + 1, 0);
    int size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(data.data()),
                               reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    if (size < 0) return "";
    for (auto c = text.rbegin(); c != text.rend() && *c == '='; ++c) --size;
    data.resize(size);
    return data;
}

std::string toBase64(const std::string& data) {
    std::string text(data.size() / 3 * 4 + 5, 0);
    int size = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                               reinterpret_cast<const unsigned char*>(data.data()), int(data.size()));
    text.resize(size);
    return text;
}

}  // namespace

std::string openRequest(const std::string& contents, const std::string& hexKey) {
    std::string data = fromBase64(contents);
    if (data.empty() || data.size() % kBlock) return "";
    crypt(data, hexKey, BF_DECRYPT);
    // The padding is a run of one character, which the text itself does not end in.
    data.resize(data.find_last_not_of(data.back()) + 1);
    return data;
}

std::string sealReply(const std::string& text, const std::string& hexKey) {
    std::string data = text;
    char padding = text.empty() ? 0 : text.back() ^ 0xCC;
    data.resize((text.size() + 7) / kBlock * kBlock + kBlock, padding);
    crypt(data, hexKey, BF_ENCRYPT);
    return toBase64(data);
}

// The published cipher, but for the table that the key schedule starts from and the order of the bytes.
std::string sealFile(std::string data) {
    const char* setting = std::getenv("VEXA_FILE_KEY");
    const std::string text = setting ? setting : "QTWMZRPK";
    BF_KEY key;
    for (size_t i = 0, next = 0; i < 18; ++i) {
        BF_LONG part = 0;
        for (int byte = 0; byte < 4; ++byte) part = part << 8 | (unsigned char)text[next++ % text.size()];
        key.P[i] = part ^ __builtin_bswap32(kBlowfishTable[i]);
    }
    std::copy_n(kBlowfishTable + 18, 4 * 256, key.S);
    BF_LONG block[2] = {};
    for (int i = 0; i < 18 + 4 * 256; i += 2) {
        BF_encrypt(block, &key);
        std::copy_n(block, 2, i < 18 ? key.P + i : key.S + i - 18);
    }

    data.resize((data.size() + 7) / kBlock * kBlock);
    for (size_t i = 0; i < data.size(); i += kBlock) {
        memcpy(block, &data[i], kBlock);
        BF_encrypt(block, &key);
        memcpy(&data[i], block, kBlock);
    }
    return data;
}

std::string md5(const std::string& text) {
    unsigned char digest[MD5_DIGEST_LENGTH];
    MD5(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest);
    std::string hex;
    for (unsigned char byte : digest) {
        static const char digits[] = "0123456789abcdef";
        hex += digits[byte >> 4];
        hex += digits[byte & 15];
    }
    return hex;
}

}  // namespace cipher
