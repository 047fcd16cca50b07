// What pops up in a battle is built before it begins, and used again and again. A pool lives as a child of
// the battle; the `create` of its class takes from it.
#pragma once

#include <array>

#include "engine/scene/node.h"
#include "game/app/base/singleton.h"

namespace nsBattle {

template <class T, size_t N = T::kPooled>
class TPool : public Node, public TSingleton<TPool<T, N>> {
public:
    static TPool* create() { return makeRef<TPool>(); }
    bool init() override {
        for (auto& object : objects_) object = makeRef<T>();
        return true;
    }
    ~TPool() override {
        for (auto& object : objects_) object->removeFromParent();
    }

    // The one that was taken longest ago, pulled off wherever it still is.
    T* Take() {
        T* object = objects_[next_].get();
        next_ = (next_ + 1) % N;
        object->stopAllActions();
        object->removeFromParent(false);  // its effects go on when it is back
        return object;
    }
    // Null without a battle.
    static T* TakeIfThere() { return TPool::mpInstance ? TPool::mpInstance->Take() : nullptr; }

private:
    std::array<RefPtr<T>, N> objects_;
    size_t next_ = 0;
};

}  // namespace nsBattle
