// An ordered map that may be changed while it is walked: what is removed is not visited any more, what is
// added behind the walker still is. One walk at a time. Nothing is allocated while nothing changes.
#pragma once

#include <map>

template <class Key, class Value>
class WalkableMap {
public:
    void insert(const Key& key, Value value) {
        auto [place, added] = entries_.insert_or_assign(key, std::move(value));
        // The walker already knows its next stop; the new entry may lie before that one.
        if (added && walking_ && current_ < key && (next_ == entries_.end() || key < next_->first))
            next_ = place;
    }

    void erase(const Key& key) {
        auto place = entries_.find(key);
        if (place == entries_.end()) return;
        if (walking_ && place == next_) ++next_;
        entries_.erase(place);
    }

    // `visit` gets a copy of the value, which stays good when the entry goes.
    template <class Visit>
    void walk(Visit visit) {
        walking_ = true;
        next_ = entries_.begin();
        while (next_ != entries_.end()) {
            current_ = next_->first;
            Value value = next_->second;
            ++next_;
            visit(value);
        }
        walking_ = false;
    }

    bool empty() const { return entries_.empty(); }
    size_t size() const { return entries_.size(); }

private:
    std::map<Key, Value> entries_;
    typename std::map<Key, Value>::iterator next_;
    Key current_{};
    bool walking_ = false;
};
