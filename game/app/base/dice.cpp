/*
 * Draws numbers from a list of generators that grows when a new index is used. Callers' draws go
 * through `MakeRandU`; `RandU` takes a remainder of its 32 bits and `Rand` scales them to a
 * fraction, and ranges, chances, digits and shuffles are built on these two.
 */
#include "game/app/base/dice.h"

#include "game/app/base/bits.h"
#include "game/app/base/random.h"
#include "game/app/base/time/time.h"

namespace CAppTool {
namespace {

// A generator that was never seeded draws, too: rules work without start-up.
CAppRandom& Generator(unsigned index) {
    // Growing may move the generators, so the reference is good for one call and isn't to be kept.
    static std::vector<CAppRandom> generators;
    if (index >= generators.size()) generators.resize(index + 1);
    return generators[index];
}

uint32_t Clock() { return static_cast<uint32_t>(NowTime()); }

// A divisor of 0 gives 0 instead of a division by zero, for `RandU(0)` as well as for a seed or
// clock of 0.
uint32_t Remainder(uint32_t value, uint32_t divisor) { return divisor ? value % divisor : 0; }

// Two places of a list, never the same one unless the list has no other.
template <class Value>
void SwapTwo(Value* values, unsigned count, unsigned index) {
    auto draw = [&] { return static_cast<unsigned>(Rand(index) * (count - 1)); };
    unsigned a = draw(), b = draw();
    // With five values, 3 and 3 become 3 and 4, and 4 and 4 become 4 and 0. A single value is
    // swapped with itself. The count must not be 0.
    if (a == b) b = (b + 1) % count;
    std::swap(values[a], values[b]);
}

}  // namespace

void SetupRand(unsigned count) {
    uint32_t seed = Clock();
    InitRand(seed, 0);
    for (unsigned i = 1; i < count; ++i) {
        seed = Remainder(CAppRandom().Make(), seed);
        InitRand(seed, i);
    }
}

void InitRand(uint32_t seed, unsigned index) { Generator(index).Init(seed); }

void InitRandAuto(bool clockOnly, unsigned index) {
    InitRand(clockOnly ? Clock() : Remainder(MakeRandU(index), Clock()), index);
}

uint32_t RandCount(unsigned index) { return Generator(index).Count(); }

uint32_t MakeRandU(unsigned index) { return Generator(index).Make(); }
uint32_t RandU(uint32_t n, unsigned index) { return Remainder(MakeRandU(index), n); }
// A float keeps 24 bits, so the very highest draws round up to 2^32 and give exactly 1.
float Rand(unsigned index) { return static_cast<float>(MakeRandU(index)) * 0x1p-32f; }

float RandArea(float from, float to, unsigned index) { return from + (to - from) * Rand(index); }

int RandAreaI(int from, int to, unsigned index) {
    // For 0 to 9 the fraction is spread over 0 to 10 and cut: 0.95 gives 9. A fraction of exactly
    // 1 would give 10, which the limit brings back to 9.
    return std::max(from, std::min(static_cast<int>(RandArea(from, to + 1.0f, index)), to));
}

float RandSize(float from, float size, unsigned index) { return from + size * Rand(index); }
// The comparison is strict, so a probability of 0 never comes true, even when the draw is 0.
bool RandRate(float probability, unsigned index) { return probability > Rand(index); }
bool RandRate100(float percent, unsigned index) { return percent > 100 * Rand(index); }

int RandBitIndex(uint32_t mask, unsigned bits, unsigned index) {
    int count = NumBit(mask & FillBit(bits));
    // The whole mask will do here: places count from the lowest bit, and the number stays below
    // `count`, so bits above the range aren't reached.
    return count == 0 ? -1 : OnBitIndex(mask, static_cast<int>((count - 1) * Rand(index)));
}

uint32_t MakeRandomNumber(unsigned digits, unsigned index) {
    uint32_t number = 0;
    // The first digit is 1 to 9, so the number has its full length. Nine digits always fit into 32
    // bits; ten may not.
    for (unsigned i = 0; i < digits; ++i) number = number * 10 + RandAreaI(i == 0, 9, index);
    return number;
}

std::vector<int> createRandTable(unsigned count, unsigned n, unsigned swaps, int base) {
    count = std::max(count, n);
    std::vector<int> table(count);
    for (int& value : table) value = base++;
    // Swaps at least once, even for `swaps` = 0, and at most 10 * count + 1 times. An empty table
    // must stay out of `SwapTwo`, which divides by the count.
    for (unsigned i = 0; count > 0 && i <= std::min(swaps, 10 * count); ++i) SwapTwo(table.data(), count, 0);
    table.resize(n);
    return table;
}

void RandArray(int* values, unsigned n, unsigned swaps, unsigned index) {
    // `SwapTwo` would exchange a pair each time, and the number of swaps alone would settle the
    // order; so one draw decides.
    if (n == 2) {
        if (RandU(100, index) >= 50) std::swap(values[0], values[1]);
        return;
    }
    for (unsigned i = 0; n > 2 && i < swaps; ++i) SwapTwo(values, n, index);
}

}  // namespace CAppTool
