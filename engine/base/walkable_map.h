// An ordered map that may be changed while it is walked: what is removed is not visited any more, what is
// added behind the walker still is. One walk at a time. Nothing is allocated while nothing changes.
//
// It is one row of entries, since it is walked every frame and most new keys are the largest. Values are
// pointers; a removed one leaves a null behind until there are many.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

template <class Key, class Pointer>
class WalkableMap {
public:
    void insert(const Key& key, Pointer value) {
        auto place = find(key);
        if (place != entries_.end() && place->first == key) {
            if (!place->second) ++size_;
            place->second = std::move(value);
            return;
        }
        size_t index = place - entries_.begin();
        entries_.insert(place, {key, std::move(value)});
        ++size_;
        if (index < next_) ++next_;
    }

    void erase(const Key& key) {
        auto place = find(key);
        if (place == entries_.end() || place->first != key || !place->second) return;
        --size_;
        // Dying, it may take out others.
        [[maybe_unused]] Pointer value = std::exchange(place->second, nullptr);
        if (!walking_) tidy();
    }

    // `visit` gets a copy of the pointer, which stays good when the entry goes.
    template <class Visit>
    void walk(Visit visit) {
        walking_ = true;
        for (next_ = 0; next_ < entries_.size();) {
            if (Pointer value = entries_[next_++].second) visit(value);
        }
        next_ = 0;
        walking_ = false;
        tidy();
    }

    bool empty() const { return size_ == 0; }
    size_t size() const { return size_; }

private:
    using Entry = std::pair<Key, Pointer>;

    auto find(const Key& key) {
        return std::lower_bound(entries_.begin(), entries_.end(), key,
                                [](const Entry& entry, const Key& wanted) { return entry.first < wanted; });
    }

    void tidy() {
        if (entries_.size() > 2 * size_ + 16)
            std::erase_if(entries_, [](const Entry& entry) { return !entry.second; });
    }

    std::vector<Entry> entries_;
    size_t size_ = 0, next_ = 0;
    bool walking_ = false;
};
