// What something costs, each time against a yardstick in the same run.
#pragma once

#include <benchmark/benchmark.h>

#include <functional>
#include <initializer_list>

double secondsOf(const std::function<void()>& work);

// Runs both in turns, so that a busy machine slows both down. The column "ratio" is the result.
void compare(benchmark::State& state, const std::function<void()>& work,
             const std::function<void()>& yardstick);

// Prints beside a benchmark's counters the most that each may be, and marks one that is more.
struct Limit {
    const char* counter;
    double most;
};
void limits(benchmark::State& state, std::initializer_list<Limit> all);
constexpr double kTheSame = 1.15;        // a ratio of 1, give or take what the machine does besides
constexpr double kNextToNothing = 4096;  // bytes: lists that have a bound may still be growing towards it

// Heap allocations so far, in the whole program.
uint64_t countAllocations();
// Runs one frame an iteration. The column "allocations" is the most that the quietest `percent` of the frames
// have made; the column `worst` gets the most of all.
void countFrameAllocations(benchmark::State& state, int percent, const char* worst);
// Bytes of the heap that are in use, give or take a constant: for comparing two moments.
double heapInUse();
