// The block cipher under the game's Blowfish engines. Those of the game data differ only in the byte order of
// numbers: in the halves of a block, and in the P-array that a key schedule starts from.
//
// A last partial block is filled up with zeros when it is enciphered, and they are still there after
// deciphering. Bytes behind the last whole block of a cipher text are copied as they are. `in` and `out` may
// be the same buffer. Before a key is set, nothing happens to either.
#pragma once

#include <cstddef>
#include <cstdint>

#include "game/data/codec/blowfish_table.h"

class BlowfishCipher {
public:
    enum class Order { BigEndian, LittleEndian };

    explicit BlowfishCipher(Order order, const uint32_t (&table)[18 + 4 * 256] = kBlowfishTable)
        : order_(order), table_(table) {}
    // An empty key leaves the cipher without one.
    void setKey(const unsigned char* key, size_t length);
    void encipher(const unsigned char* in, unsigned char* out, size_t length) const;
    void decipher(const unsigned char* in, unsigned char* out, size_t length) const;
    static size_t paddedLength(size_t length) { return (length + 7) & ~size_t(7); }

private:
    // Several blocks side by side keep the processor busy: each round waits for the one before it.
    template <bool enciphers, int blocks>
    void run(uint32_t (&left)[blocks], uint32_t (&right)[blocks]) const;
    template <bool enciphers, int blocks>
    void runBytes(const unsigned char* in, unsigned char* out) const;
    template <bool enciphers>
    size_t runWholeBlocks(const unsigned char* in, unsigned char* out, size_t length) const;

    uint32_t toNumber(uint32_t bytes) const {
        return order_ == Order::BigEndian ? __builtin_bswap32(bytes) : bytes;
    }

    Order order_;
    const uint32_t* table_;
    bool hasKey_ = false;
    uint32_t p_[18];
    uint32_t s_[4][256];
};
