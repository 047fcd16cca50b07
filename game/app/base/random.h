// The Mersenne Twister behind every draw of the game.
#pragma once

#include <cstddef>
#include <cstdint>

class CAppRandom {
public:
    // Only the low 12 bits of the seed count.
    void Init(uint32_t seed);
    void init_genrand(uint32_t seed);
    void init_by_array(const uint32_t* key, size_t length);

    // A generator that was never seeded draws as if seeded with 5489.
    uint32_t genrand_int32();
    uint32_t Make() { return genrand_int32(); }

    // Draws since the last seeding.
    uint32_t Count() const { return draws_; }

private:
    static constexpr size_t kWords = 624;
    void Twist();

    uint32_t state_[kWords] = {};
    size_t index_ = kWords + 1;  // not seeded
    uint32_t draws_ = 0;
};
