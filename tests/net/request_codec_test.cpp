// What travels can be opened again, by us and by an independent cipher.
#define OPENSSL_SUPPRESS_DEPRECATED
#include "game/net/request_codec.h"
#include "game/net/request_text.h"

#include <gtest/gtest.h>
#include <openssl/blowfish.h>

#include "game/net/blowfish.h"

using netBlowFish::BLOWFISH;
using netBlowFish::Bytes;

namespace {

// Checks that a text survives encryption and decryption, that BLOWFISH produces the same bytes as
// OpenSSL, and that unusable input is refused without touching the output. The round trip goes
// through unescape(), which undoes the percent escapes as a receiver of the form would. A last
// test covers how AddParam() writes large numbers.
const std::string kKey = "0123456789abcdef";

std::string unescape(std::string text) {
    // Searching from the start again is fine for Base64, whose alphabet has no percent sign that a
    // decoded escape could bring in.
    for (size_t at; (at = text.find('%')) != text.npos;)
        text.replace(at, 3, 1, char(std::stoi(text.substr(at + 1, 2), nullptr, 16)));
    return text;
}

TEST(RequestCodec, TextsComeBackWhateverTheyEndIn) {
    for (const std::string& text :
         {std::string("a"), std::string("12345678"), std::string("{\"a\":\"\xCC\xCC"),
          std::string("zero\0", 5), std::string(1000, 'x')}) {
        std::string sent, opened;
        ASSERT_TRUE(CryptParam(text, kKey, sent));
        EXPECT_EQ(sent.find_first_of("+/="), sent.npos) << "would break the form";
        ASSERT_TRUE(DecryptParam(unescape(sent), kKey, opened));
        EXPECT_EQ(opened, text);
    }
}

TEST(RequestCodec, CipherAgreesWithOpenSsl) {
    Bytes key = {'k', 'e', 'y', 0, 0xFF}, plain = {'8', ' ', 'l', 'e', 't', 't', 'e', 'r'};
    BF_KEY expectedKey;
    BF_set_key(&expectedKey, int(key.size()), key.data());
    Bytes padded = plain, expected(16);
    // The fill byte is the last byte of the text XOR 0xCC, here 0x72 ^ 0xCC = 0xBE. A text that
    // already fills its block of 8 gets a whole further block, hence 16.
    padded.resize(16, 'r' ^ 0xCC);
    for (int i : {0, 8}) BF_ecb_encrypt(&padded[i], &expected[i], &expectedKey, BF_ENCRYPT);
    EXPECT_EQ(BLOWFISH(key.data(), key.size()).Encrypt_ECB(plain), expected);

    unsigned char iv[8] = {1, 2, 3, 4, 5, 6, 7, 8}, chain[8];
    // OpenSSL overwrites the vector it is given, so it works on a copy and the original can still
    // be put in front of the expected bytes.
    memcpy(chain, iv, 8);
    BF_cbc_encrypt(padded.data(), expected.data(), 16, &expectedKey, chain, BF_ENCRYPT);
    expected.insert(expected.begin(), iv, iv + 8);
    BLOWFISH cipher(key.data(), key.size());
    cipher.SetIV(iv);
    EXPECT_EQ(cipher.Encrypt_CBC(plain), expected);
    EXPECT_EQ(cipher.Decrypt_CBC(expected), plain);
    EXPECT_NE(cipher.Encrypt_CBC(plain), expected) << "a vector serves once";
    EXPECT_EQ(cipher.Decrypt_CBC(cipher.Encrypt_CBC("text")), "text");
}

TEST(RequestCodec, WhatCannotBeReadIsRefused) {
    std::string out = "as it was";
    EXPECT_FALSE(CryptParam("", kKey, out));
    EXPECT_FALSE(CryptParam("text", "", out));
    // Two hex digits make one byte, so 114 of them are 57, one more than the 56 that Blowfish
    // takes.
    EXPECT_FALSE(CryptParam("text", std::string(114, 'a'), out)) << "57 bytes";
    for (const char* body : {"", "abcd", "abc", "<html>", "AAAAAAAAAA=="})
        EXPECT_FALSE(DecryptParam(body, kKey, out));
    EXPECT_FALSE(DecryptParam("AAAAAAAAAAA=", "", out));
    EXPECT_EQ(out, "as it was");
}

}  // namespace

TEST(RequestText, LargeIdsTravelSigned) {
    std::string body;
    AddParam(&body, "tuid", UINT64_MAX);
    // The brace stays open, as further parameters may follow.
    EXPECT_EQ(body, R"({"tuid":"-1")");
}
