/*
 * Implements Blowfish: setKey mixes the key into the P-array and the S-boxes, and run sends halves
 * of blocks through 16 rounds with them. encipher and decipher share one path, from runWholeBlocks
 * through runBytes to run, and differ in the order of the P-array and in what they do with a
 * partial block at the end. Blocks don't depend on each other, which lets four go side by side.
 */
#include "game/data/codec/blowfish_cipher.h"

void BlowfishCipher::setKey(const unsigned char* key, size_t length) {
    hasKey_ = key && length > 0;
    if (!hasKey_) return;
    size_t next = 0;
    for (int i = 0; i < 18; ++i) {
        uint32_t part = 0;
        // The key repeats until all 72 bytes are filled: with 5 bytes, the first word takes bytes
        // 0 to 3, the second 4, 0, 1, 2. Bytes past the 72nd have no effect.
        for (int byte = 0; byte < 4; ++byte) part = part << 8 | key[next++ % length];
        uint32_t start = table_[i];
        p_[i] = part ^ (order_ == Order::BigEndian ? start : __builtin_bswap32(start));
    }
    // The four boxes lie in one piece, so one copy fills them all.
    std::copy_n(table_ + 18, 4 * 256, s_[0]);
    uint32_t left[1] = {}, right[1] = {};
    auto replace = [&](uint32_t* words, int count) {
        for (int i = 0; i < count; i += 2) {
            // Each run already uses the words replaced before it and goes on from the last left
            // and right, so the P-array must come first and the boxes in order.
            run<true>(left, right);
            words[i] = left[0];
            words[i + 1] = right[0];
        }
    };
    replace(p_, 18);
    for (auto& box : s_) replace(box, 256);
}

template <bool enciphers, int blocks>
void BlowfishCipher::run(uint32_t (&left)[blocks], uint32_t (&right)[blocks]) const {
    // Deciphering is the same walk with the P-array backwards: round 0 takes p_[17].
    auto p = [this](int round) { return p_[enciphers ? round : 17 - round]; };
    auto mix = [this](uint32_t x) {
        return ((s_[0][x >> 24] + s_[1][x >> 16 & 255]) ^ s_[2][x >> 8 & 255]) + s_[3][x & 255];
    };
    // Two rounds at a time, with the halves trading roles instead of places.
    for (int round = 0; round < 16; round += 2) {
        for (int i = 0; i < blocks; ++i) {
            left[i] ^= p(round);
            right[i] ^= mix(left[i]);
        }
        for (int i = 0; i < blocks; ++i) {
            right[i] ^= p(round + 1);
            left[i] ^= mix(right[i]);
        }
    }
    // The halves leave crossed over, which lets the same code undo itself.
    for (int i = 0; i < blocks; ++i) {
        uint32_t last = left[i];
        left[i] = right[i] ^ p(17);
        right[i] = last ^ p(16);
    }
}

template <bool enciphers, int blocks>
void BlowfishCipher::runBytes(const unsigned char* in, unsigned char* out) const {
    uint32_t halves[2 * blocks], left[blocks], right[blocks];
    memcpy(halves, in, sizeof halves);
    for (int i = 0; i < blocks; ++i) {
        left[i] = toNumber(halves[2 * i]);
        right[i] = toNumber(halves[2 * i + 1]);
    }
    run<enciphers>(left, right);
    for (int i = 0; i < blocks; ++i) {
        halves[2 * i] = toNumber(left[i]);
        halves[2 * i + 1] = toNumber(right[i]);
    }
    memcpy(out, halves, sizeof halves);
}

template <bool enciphers>
size_t BlowfishCipher::runWholeBlocks(const unsigned char* in, unsigned char* out, size_t length) const {
    size_t done = 0;
    // 45 bytes make one run of 32 and one of 8; 40 is returned and 5 are left to the caller.
    for (; length - done >= 32; done += 32) runBytes<enciphers, 4>(in + done, out + done);
    for (; length - done >= 8; done += 8) runBytes<enciphers, 1>(in + done, out + done);
    return done;
}

void BlowfishCipher::encipher(const unsigned char* in, unsigned char* out, size_t length) const {
    if (!hasKey_) return;
    size_t done = runWholeBlocks<true>(in, out, length);
    // A length that is a multiple of 8 gets no extra block.
    if (done == length) return;
    unsigned char last[8] = {};
    // Of 45 bytes the last 5 are joined by 3 zeros, and out is written up to 48.
    memcpy(last, in + done, length - done);
    runBytes<true, 1>(last, out + done);
}

void BlowfishCipher::decipher(const unsigned char* in, unsigned char* out, size_t length) const {
    if (!hasKey_) return;
    size_t done = runWholeBlocks<false>(in, out, length);
    if (done < length) memmove(out + done, in + done, length - done);
}
