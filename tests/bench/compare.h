// What something costs, each time against a yardstick in the same run.
#pragma once

#include <benchmark/benchmark.h>

#include <functional>

// Runs both in turns, so that a busy machine slows both down. The column "ratio" is the result.
void compare(benchmark::State& state, const std::function<void()>& work,
             const std::function<void()>& yardstick);

// Heap allocations so far, in the whole program.
uint64_t countAllocations();
// Bytes of the heap that are in use, give or take a constant: for comparing two moments.
double heapInUse();
