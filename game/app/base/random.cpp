/*
 * Generates 32-bit numbers with the Mersenne Twister. Seeding fills state_, Twist renews all 624
 * words at once, and genrand_int32 hands them out one by one, scrambled. They share index_: 624
 * means that the words are used up, more that nothing was seeded.
 */
#include "game/app/base/random.h"

void CAppRandom::Init(uint32_t seed) {
    const uint32_t key[] = {0x123, 0x234, 0x345, seed & 0xFFF};
    init_by_array(key, std::size(key));
}

void CAppRandom::init_genrand(uint32_t seed) {
    state_[0] = seed;
    for (uint32_t i = 1; i < kWords; ++i)
        state_[i] = 1812433253u * (state_[i - 1] ^ (state_[i - 1] >> 30)) + i;
    index_ = kWords;
    draws_ = 0;
}

void CAppRandom::init_by_array(const uint32_t* key, size_t length) {
    init_genrand(19650218);
    uint32_t i = 1;
    auto mix = [&](uint32_t factor) {
        return state_[i] ^ ((state_[i - 1] ^ (state_[i - 1] >> 30)) * factor);
    };
    auto step = [&] {
        if (++i < kWords) return;
        // Each word is mixed with the one before it, so word 0 takes over the last before the
        // round starts again at 1.
        state_[0] = state_[kWords - 1];
        i = 1;
    };
    for (size_t n = 0; n < std::max(kWords, length); ++n) {
        uint32_t j = n % length;
        state_[i] = mix(1664525) + key[j] + j;
        step();
    }
    for (size_t n = 1; n < kWords; ++n) {
        state_[i] = mix(1566083941) - i;
        step();
    }
    // Rules out a state of zeros, which Twist could never leave.
    state_[0] = 0x80000000;
}

void CAppRandom::Twist() {
    // Works in place and in this order: from word 227 on, it reads words already renewed in this
    // pass.
    for (size_t i = 0; i < kWords; ++i) {
        uint32_t y = (state_[i] & 0x80000000) | (state_[(i + 1) % kWords] & 0x7FFFFFFF);
        state_[i] = state_[(i + 397) % kWords] ^ (y >> 1) ^ (y & 1 ? 0x9908B0DF : 0);
    }
    index_ = 0;
}

uint32_t CAppRandom::genrand_int32() {
    if (index_ > kWords) init_genrand(5489);
    if (index_ == kWords) Twist();
    ++draws_;
    uint32_t y = state_[index_++];
    y ^= y >> 11;
    y ^= (y << 7) & 0x9D2C5680;
    y ^= (y << 15) & 0xEFC60000;
    return y ^ (y >> 18);
}
