/*
 * Computes MD5 step by step. After md5_init, md5_append gathers bytes in rest and passes each full
 * 64 to addBlock, which mixes them into words; md5_finish pads through md5_append and copies words
 * out. The bit count also tells how full rest is, so the two must stay in step.
 */
#include "game/data/codec/md5.h"

#include <bit>
#include <cmath>

namespace {

// The whole part of 2^32 |sin(i + 1)|.
const std::array<uint32_t, 64> kSines = [] {
    std::array<uint32_t, 64> sines;
    for (int i = 0; i < 64; ++i)
        sines[i] = static_cast<uint32_t>(std::fabs(std::sin(i + 1.0)) * 4294967296.0);
    return sines;
}();

const int kTurns[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};

void addBlock(MD5State* state, const unsigned char* bytes) {
    uint32_t block[16];
    memcpy(block, bytes, 64);
    // These are copies: the state keeps its old words until the sums at the end of the block.
    auto [a, b, c, d] = state->words;
    for (int i = 0; i < 64; ++i) {
        uint32_t mixed;
        int word;
        switch (i / 16) {
            case 0:
                mixed = (b & c) | (~b & d), word = i;
                break;
            case 1:
                mixed = (b & d) | (c & ~d), word = 5 * i + 1;
                break;
            case 2:
                mixed = b ^ c ^ d, word = 3 * i + 5;
                break;
            default:
                mixed = c ^ (b | ~d), word = 7 * i;
                break;
        }
        // The factors work on the whole i because multiples of 16 drop out here: i = 17 gives 5 *
        // 17 + 1 = 86, so word 6.
        uint32_t turned = std::rotl(a + mixed + kSines[i] + block[word % 16], kTurns[i / 16][i % 4]);
        a = d, d = c, c = b, b += turned;
    }
    state->words[0] += a;
    state->words[1] += b;
    state->words[2] += c;
    state->words[3] += d;
}

}  // namespace

void md5_init(MD5State* state) { *state = {{}, {0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476}, {}}; }

void md5_append(MD5State* state, const unsigned char* bytes, int count) {
    if (count <= 0) return;
    // Must be taken before the count grows: 70 bytes so far mean that 6 are held.
    size_t held = state->bits[0] / 8 % 64;
    uint64_t bits = (uint64_t(state->bits[1]) << 32 | state->bits[0]) + uint64_t(count) * 8;
    state->bits[0] = static_cast<uint32_t>(bits);
    state->bits[1] = bits >> 32;
    size_t left = count;
    while (left > 0) {
        size_t part = std::min(64 - held, left);
        memcpy(state->rest + held, bytes, part);
        held += part, bytes += part, left -= part;
        if (held == 64) addBlock(state, state->rest), held = 0;
    }
}

void md5_finish(MD5State* state, unsigned char digest[16]) {
    unsigned char length[8];
    // Saved first, because appending the padding raises the count too.
    memcpy(length, state->bits, 8);
    const unsigned char padding[64] = {0x80};
    size_t held = state->bits[0] / 8 % 64;
    // Pads to 8 bytes short of a full block, with 1 to 64 bytes: 10 held take 46, but 60 held take
    // 60 and spill into another block.
    md5_append(state, padding, held < 56 ? 56 - held : 120 - held);
    md5_append(state, length, 8);
    memcpy(digest, state->words, 16);
}
