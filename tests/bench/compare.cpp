#include "tests/bench/compare.h"

#include <atomic>
#include <chrono>
#include <cstdlib>

namespace {

std::atomic<uint64_t> allocations = 0;

double seconds(const std::function<void()>& work) {
    auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

}  // namespace

void compare(benchmark::State& state, const std::function<void()>& work,
             const std::function<void()>& yardstick) {
    double measured = 0, allowed = 0;
    for (auto _ : state) {
        double time = seconds(work);
        state.SetIterationTime(time);
        measured += time;
        allowed += seconds(yardstick);
    }
    state.counters["ratio"] = measured / allowed;
}

uint64_t countAllocations() { return allocations; }

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// The sanitizer brings one of its own, which would not fit the ones below.
void* operator new(size_t size, const std::nothrow_t&) noexcept {
    ++allocations;
    return std::malloc(size);
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
