// Turns the bytes of numbers round.
#pragma once

#include <cstdint>
#include <cstring>

inline uint32_t RX_GET_ENDIAN_SWAP4(uint32_t value) { return __builtin_bswap32(value); }
inline uint16_t RX_GET_ENDIAN_SWAP2(uint16_t value) { return __builtin_bswap16(value); }

// In place, wherever the number lies.
inline void RX_EX_ENDIAN_SWAP4(void* number) {
    uint32_t value;
    memcpy(&value, number, 4);
    value = RX_GET_ENDIAN_SWAP4(value);
    memcpy(number, &value, 4);
}
inline void RX_EX_ENDIAN_SWAP2(void* number) {
    uint16_t value;
    memcpy(&value, number, 2);
    value = RX_GET_ENDIAN_SWAP2(value);
    memcpy(number, &value, 2);
}

inline void RX_ENDIAN_SWAP4(void* number) { RX_EX_ENDIAN_SWAP4(number); }
inline void RX_ENDIAN_SWAP2(void* number) { RX_EX_ENDIAN_SWAP2(number); }

// Turns the offset in a slot of a pointer's size into an address.
inline void* RX_ADDOFFSET_PTR(void* slot, const void* base) {
    uint64_t value;
    memcpy(&value, slot, 8);
    value += reinterpret_cast<uintptr_t>(base);
    memcpy(slot, &value, 8);
    return slot;
}
