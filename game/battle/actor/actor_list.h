// Lists of actors, as the scene hands them out many times in every frame.
#pragma once

#include <cstddef>
#include <functional>
#include <vector>

namespace nsBattle::nsCharacter {

class CTargetable;

// Memory that is given back is kept for the next list, so a running battle asks the system for none.
void* gTakeListMemory(size_t bytes);
void gGiveListMemory(void* memory, size_t bytes);

template <class T>
struct TRecycling {
    using value_type = T;
    TRecycling() = default;
    template <class U>
    TRecycling(const TRecycling<U>&) {}
    T* allocate(size_t count) { return static_cast<T*>(gTakeListMemory(count * sizeof(T))); }
    void deallocate(T* memory, size_t count) { gGiveListMemory(memory, count * sizeof(T)); }
    bool operator==(const TRecycling&) const = default;
};
template <class T>
using TList = std::vector<T, TRecycling<T>>;

// Borrowed: good until the scene removes an actor, which it does between the waves.
using tActors = TList<CTargetable*>;

// Whom a list is asked for; the getter knows the side.
enum nState : unsigned {
    kActive = 1,
    kStopping = 2,  // fallen, while an ability of theirs still runs
    kStopped = 4,
    kWaiting = 8,  // helpers for whom there is no room yet
    kEntering = 16,
    kAllStates = 31,
};
using tListGetter = std::function<tActors(unsigned states)>;

}  // namespace nsBattle::nsCharacter
