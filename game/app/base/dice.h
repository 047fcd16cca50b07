// Everything that the game leaves to chance. The generators are numbered; nearly everybody uses the first.
#pragma once

#include <cstdint>
#include <vector>

namespace CAppTool {

// So many generators, at least one, seeded from the clock.
void SetupRand(unsigned count);
void InitRand(uint32_t seed, unsigned index = 0);
// From the clock, or from a draw limited by the clock.
void InitRandAuto(bool clockOnly, unsigned index = 0);
// Draws since the last seeding.
uint32_t RandCount(unsigned index = 0);

uint32_t MakeRandU(unsigned index = 0);
// Below n; 0 for n = 0.
uint32_t RandU(uint32_t n, unsigned index = 0);
// From 0 to 1; 1 itself is possible, though hardly.
float Rand(unsigned index = 0);
float RandArea(float from, float to, unsigned index = 0);
// Both ends may come.
int RandAreaI(int from, int to, unsigned index = 0);
float RandSize(float from, float size, unsigned index = 0);
// True with this probability, 0 to 1 or 0 to 100.
bool RandRate(float probability, unsigned index = 0);
bool RandRate100(float percent, unsigned index = 0);

// The place of one of the set bits among the lowest `bits`, never of the last one unless it is alone; -1
// without any.
int RandBitIndex(uint32_t mask, unsigned bits, unsigned index = 0);
// A number of so many digits.
uint32_t MakeRandomNumber(unsigned digits, unsigned index = 0);
// n of the numbers base, base + 1 and so on, `count` in all, each at most once. More swaps mix better.
std::vector<int> createRandTable(unsigned count, unsigned n, unsigned swaps, int base);
// Mixes the first n entries.
void RandArray(int* values, unsigned n, unsigned swaps, unsigned index = 0);

}  // namespace CAppTool
