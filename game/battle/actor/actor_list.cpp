#include "game/battle/actor/actor_list.h"

#include <algorithm>
#include <array>
#include <bit>
#include <utility>

namespace nsBattle::nsCharacter {
namespace {

// Blocks whose sizes are powers of two, those of each size in a chain.
struct tFreeBlock {
    tFreeBlock* next;
};
std::array<tFreeBlock*, 64> freeBlocks;

size_t SizeClass(size_t bytes) { return std::bit_width(std::max(bytes, sizeof(tFreeBlock)) - 1); }

}  // namespace

void* gTakeListMemory(size_t bytes) {
    tFreeBlock*& first = freeBlocks[SizeClass(bytes)];
    return first ? std::exchange(first, first->next) : ::operator new(size_t(1) << SizeClass(bytes));
}

void gGiveListMemory(void* memory, size_t bytes) {
    tFreeBlock*& first = freeBlocks[SizeClass(bytes)];
    first = new (memory) tFreeBlock{first};
}

}  // namespace nsBattle::nsCharacter
