// Our codecs beside independent ones.
#define OPENSSL_SUPPRESS_DEPRECATED
#include <gtest/gtest.h>
#include <openssl/blowfish.h>
#include <openssl/evp.h>
#include <openssl/md5.h>

#include "game/data/codec/base64.h"
#include "game/data/codec/blowfish.h"
#include "game/data/codec/blowfish_table.h"
#include "game/data/codec/hex2byte.h"
#include "game/data/codec/md5.h"
#include "game/data/codec/url_encode.h"

namespace {

using Bytes = std::vector<unsigned char>;

Bytes someBytes(size_t count) {
    Bytes bytes(count);
    // The sum is cut to a byte, so the start is 0, 37, 148, 77. The pattern depends on the
    // position alone, which lets two calls with different counts agree in their common part.
    for (size_t i = 0; i < count; ++i) bytes[i] = i * i * 37 + i / 7;
    return bytes;
}

// Ten bytes don't divide into words of four, so the key starts again in the middle of a word. The
// zero and the bytes above 0x7f would show a key read as text or as signed characters.
const Bytes kKey = {'Q', 'T', 0xff, 'M', 1, 0, 'R', 'P', 'K', 0x80};

// The other library's block function, with a key schedule that starts from the game's table.
BF_KEY otherKey(bool swapped) {
    BF_KEY key;
    for (int i = 0; i < 18; ++i) {
        uint32_t part = 0;
        // The first byte of the key goes to the top of the word, and the key repeats until all 18
        // words are filled.
        for (int byte = 0; byte < 4; ++byte) part = part << 8 | kKey[(4 * i + byte) % kKey.size()];
        // One of the two engines starts from byte-swapped subkeys. The swap concerns these 18
        // words and not the boxes behind them.
        key.P[i] = part ^ (swapped ? __builtin_bswap32(kBlowfishTable[i]) : kBlowfishTable[i]);
    }
    std::copy_n(kBlowfishTable + 18, 1024, key.S);
    // One block is encrypted again and again, and each result replaces the next two words. The
    // order matters, because every round already works with the words replaced so far. From i = 18
    // on, the results go into the boxes.
    BF_LONG block[2] = {};
    for (int i = 0; i < 18 + 1024; i += 2) {
        BF_encrypt(block, &key);
        std::copy_n(block, 2, i < 18 ? key.P + i : key.S + i - 18);
    }
    return key;
}

TEST(Blowfish, BothEnginesAgreeWithAnotherLibrary) {
    Bytes plain = someBytes(104);
    for (bool forSecrets : {true, false}) {
        SCOPED_TRACE(forSecrets);
        Bytes expected = plain;
        BF_KEY key = otherKey(!forSecrets);
        // BF_encrypt works on whole words. On a little-endian machine, turning each four bytes
        // around before and after gives the big-endian reading that the engine for secrets uses,
        // while the other takes the words as they lie in memory.
        for (size_t i = 0; i < plain.size(); i += 4)
            if (forSecrets) std::reverse(&expected[i], &expected[i] + 4);
        for (size_t i = 0; i < plain.size(); i += 8) {
            BF_LONG block[2];
            memcpy(block, &expected[i], 8);
            BF_encrypt(block, &key);
            memcpy(&expected[i], block, 8);
        }
        for (size_t i = 0; i < plain.size(); i += 4)
            if (forSecrets) std::reverse(&expected[i], &expected[i] + 4);

        CBlowfish cipher;
        ASSERT_EQ(cipher.Initialize(kKey.data(), kKey.size(), forSecrets), 0);
        Bytes actual(plain.size());
        cipher.Encode(plain.data(), actual.data(), plain.size());
        EXPECT_EQ(actual, expected);
        // Input and output are the same buffer here, which callers may rely on.
        cipher.Decode(actual.data(), actual.data(), actual.size());
        EXPECT_EQ(actual, plain);
    }
}

TEST(Blowfish, OddLengthsAreFilledUpWithZerosAndNeverLeaveTheBuffer) {
    CBlowFish cipher;
    cipher.Initialize(kKey.data(), kKey.size());
    Bytes bytes = someBytes(37);
    // The bytes behind the 37 are not zero, so an Encode that read them instead of filling up with
    // zeros would fail the comparison below.
    bytes.resize(40, 0xee);
    Bytes text(40);
    EXPECT_EQ(cipher.Encode(bytes.data(), text.data(), 37), 40u);
    cipher.Decode(text.data(), text.data(), 40);
    bytes = someBytes(37);
    bytes.resize(40);
    EXPECT_EQ(text, bytes);

    Bytes cut = someBytes(13), out(13);
    cipher.Decode(cut.data(), out.data(), 13);
    // Decode works on whole blocks: 8 of the 13 bytes are decoded, and the last 5 are copied as
    // they are.
    EXPECT_TRUE(std::equal(out.begin() + 8, out.end(), cut.begin() + 8));
}

TEST(Blowfish, ABadKeyIsToldAndChangesNothing) {
    // A key has 4 to 56 bytes. The answer 0 means accepted and 1 refused, and both limits are
    // tested from either side.
    for (auto [length, answer] : {std::pair{3u, 1}, {4u, 0}, {56u, 0}, {57u, 1}}) {
        Bytes key(57, 'k'), data = someBytes(8);
        Blowfish cipher;
        EXPECT_EQ(cipher.Initialize(key.data(), length), answer) << length;
        // After a refused key the data passes through unchanged, so a caller who ignores the
        // answer gets plain bytes back.
        cipher.Encrypt(data.data(), data.data(), 8);
        EXPECT_EQ(data == someBytes(8), answer == 1) << length;
    }
    Bytes data = someBytes(8);
    CBlowFish withoutKey;
    withoutKey.Initialize(kKey.data(), 0);
    withoutKey.Encode(data.data(), data.data(), 8);
    EXPECT_EQ(data, someBytes(8));
}

TEST(MD5, AgreesWithAnotherLibraryHoweverTheBytesArrive) {
    // The lengths lie around the padding's limits: 55 bytes still leave room for the end mark and
    // the length in one block of 64, 56 need another, and 119 and 120 repeat this one block later.
    for (size_t length : {0, 1, 55, 56, 63, 64, 65, 119, 120, 1000}) {
        // The extra byte gives length 0 a valid pointer too.
        Bytes bytes = someBytes(length + 1);
        unsigned char expected[16], actual[16];
        MD5(bytes.data(), length, expected);
        MD5State state;
        md5_init(&state);
        // The parts grow threefold and the last takes the rest: 1000 bytes arrive as 1, 3, 9, 27,
        // 81, 243 and 636, so block borders fall inside parts.
        for (size_t done = 0, part = 1; done < length; done += part, part = std::min(part * 3, length - done))
            md5_append(&state, &bytes[done], part);
        // A negative length must leave the state as it is.
        md5_append(&state, bytes.data(), -5);
        md5_finish(&state, actual);
        EXPECT_TRUE(std::equal(actual, actual + 16, expected)) << length;
    }
}

TEST(Base64, AgreesWithAnotherLibrary) {
    // Consecutive lengths cover all three kinds of padding. The longest, 69 bytes, gives 92
    // characters and a closing zero, which fits the 100 below.
    for (size_t length = 0; length < 70; ++length) {
        Bytes bytes = someBytes(length), back;
        unsigned char expected[100] = {};
        EVP_EncodeBlock(expected, bytes.data(), length);
        std::string text;
        Base64::encode_base64(bytes, text);
        EXPECT_EQ(text, reinterpret_cast<char*>(expected));
        EXPECT_TRUE(Base64::decode_base64(text, back));
        EXPECT_EQ(back, bytes);
    }
}

TEST(Base64, DecodesUpToTheFirstPaddingAndRefusesTheRest) {
    // Shows what happens to the output: a refused text leaves the old byte in place, while a good
    // one replaces it, even when the text is empty.
    const Bytes kept = {'k'};
    const struct {
        const char* text;
        bool good;
        std::string bytes;
    } cases[] = {
        {"", true, ""},       {"YQ==YWJj", true, "a"}, {"YWI=????", true, "ab"}, {"YWJ", false, "k"},
        {"=AAA", false, "k"}, {"Y W=", false, "k"},    {"YW=j", true, "a"},      {"YWJj\xe3JjY", false, "k"},
    };
    // Nothing after the first padding is looked at, so "YW=j" is good: its two characters carry 12
    // bits, which make one whole byte, and the other four bits are dropped.
    for (auto& c : cases) {
        Bytes bytes = kept;
        EXPECT_EQ(Base64::decode_base64(c.text, bytes), c.good) << c.text;
        EXPECT_EQ(std::string(bytes.begin(), bytes.end()), c.bytes) << c.text;
    }
}

TEST(Hex2Byte, ReadsAndWrites) {
    for (auto [text, expected] :
         {std::pair<std::string, Bytes>{"0a1B", {0x0a, 0x1b}}, {"123", {0x12}}, {"", {}}}) {
        // HexToByte allocates the array and the caller frees it with delete[]. A single digit left
        // at the end, as in "123", is dropped.
        unsigned char* bytes = nullptr;
        int length = -1;
        Hex2Byte::HexToByte(text, &bytes, &length);
        EXPECT_EQ(Bytes(bytes, bytes + length), expected);
        delete[] bytes;
    }
    const unsigned char bytes[] = {0x0a, 0xff};
    char* text = nullptr;
    Hex2Byte::ByteToHex(bytes, &text, 2);
    // Written digits are upper case and closed with a zero, though both cases can be read. This
    // buffer belongs to the caller as well.
    EXPECT_STREQ(text, "0AFF");
    delete[] text;
}

TEST(UrlEncode, KeepsOnlyUnreservedCharacters) {
    // A space becomes %20 and not a plus sign, and bytes above 0x7f must be read as unsigned to
    // give two digits.
    EXPECT_EQ(UrlEncode::UrlEncode("a b~x+y/z=\t\xe3"), "a%20b~x%2By%2Fz%3D%09%E3");
}

}  // namespace
