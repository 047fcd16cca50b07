#include "tests/bench/compare.h"

#include <malloc.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <sstream>

#include "engine/scene/engine.h"

// There only under the sanitizer, of whose heap the library knows nothing.
extern "C" [[gnu::weak]] size_t __sanitizer_get_current_allocated_bytes();

namespace {

std::atomic<uint64_t> allocations = 0;

}  // namespace

double secondsOf(const std::function<void()>& work) {
    auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

void compare(benchmark::State& state, const std::function<void()>& work,
             const std::function<void()>& yardstick) {
    double measured = 0, allowed = 0;
    for (auto _ : state) {
        double time = secondsOf(work);
        state.SetIterationTime(time);
        measured += time;
        allowed += secondsOf(yardstick);
    }
    state.counters["ratio"] = measured / allowed;
}

void limits(benchmark::State& state, std::initializer_list<Limit> all) {
    std::ostringstream label;
    for (auto [counter, most] : all)
        label << "[" << counter << " at most " << most
              << (state.counters.at(counter) > most ? ": MISSED]" : "]");
    state.SetLabel(label.str());
}

uint64_t countAllocations() { return allocations; }

void countFrameAllocations(benchmark::State& state, int percent, const char* worst) {
    std::vector<uint64_t> counts;
    counts.reserve(state.max_iterations);
    for (auto _ : state) {
        uint64_t before = countAllocations();
        Engine::get().advance();
        counts.push_back(countAllocations() - before);
    }
    std::ranges::sort(counts);
    state.counters["allocations"] = static_cast<double>(counts[counts.size() * percent / 100]);
    state.counters[worst] = static_cast<double>(counts.back());
}

double heapInUse() {
    if (__sanitizer_get_current_allocated_bytes)
        return static_cast<double>(__sanitizer_get_current_allocated_bytes());
    // The library keeps a few freed blocks of each small size at hand, up to 240 kB in all, and counts them
    // as used. Filled to the brim, that store is the same at every moment.
    constexpr size_t kSmallest = 24, kLargest = 1032, kStep = 16, kPlenty = 32;
    for (size_t size = kSmallest; size <= kLargest; size += kStep) {
        void* blocks[kPlenty];
        for (void*& block : blocks) benchmark::DoNotOptimize(block = std::malloc(size));
        for (void* block : blocks) std::free(block);
    }
    return static_cast<double>(mallinfo2().uordblks);
}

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
