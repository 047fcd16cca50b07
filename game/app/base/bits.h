// Single bits: of a number, and of a list of 32-bit words, where bit i lies in word i / 32.
#pragma once

#include <bit>
#include <cstdint>

namespace CAppTool {

inline bool IsBit(const uint32_t* words, unsigned bit) { return words[bit / 32] >> (bit % 32) & 1; }
inline void OnBit(uint32_t* words, unsigned bit) { words[bit / 32] |= 1u << (bit % 32); }
inline void OffBit(uint32_t* words, unsigned bit) { words[bit / 32] &= ~(1u << (bit % 32)); }
inline void SetBit(uint32_t* words, unsigned bit, bool on) { on ? OnBit(words, bit) : OffBit(words, bit); }

// The lowest `count` bits, up to 32.
constexpr uint32_t FillBit(unsigned count) { return static_cast<uint32_t>((uint64_t{1} << count) - 1); }
// Byte by byte: the low three bits say how many bits to fill.
constexpr uint32_t FillMask(uint32_t counts) {
    uint32_t mask = 0;
    for (int shift = 0; shift < 32; shift += 8) mask |= FillBit(counts >> shift & 7) << shift;
    return mask;
}
constexpr int NumBit(uint32_t value) { return std::popcount(value); }
// The place of the n-th set bit, from 0 and from the lowest; -1 without one.
constexpr int OnBitIndex(uint32_t value, int n) {
    for (; value; value &= value - 1)
        if (n-- == 0) return std::countr_zero(value);
    return -1;
}

}  // namespace CAppTool
