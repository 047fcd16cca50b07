// How many of an item are to be sold: from 1 at one end of a slider to all of them at the other.
#pragma once

#include <algorithm>
#include <cstdint>

class CSaleCount {
public:
    explicit CSaleCount(int owned = 0) : owned_(std::max(owned, 0)), count_(std::min(owned_, 1)) {}

    int Count() const { return count_; }
    int Percent() const {
        return owned_ > 1 ? static_cast<int>(int64_t{count_ - 1} * 100 / (owned_ - 1)) : 100;
    }

    // To the nearest count.
    void SetPercent(int percent) {
        double steps = static_cast<float>(owned_ - 1) * (static_cast<float>(percent) / 100) + 0.5f + 1.0f;
        count_ = static_cast<int>(std::clamp<double>(steps, std::min(owned_, 1), owned_));
    }
    // Not beyond the ends.
    void Add(int more) {
        if (int64_t count = int64_t{count_} + more; count >= 1 && count <= owned_)
            count_ = static_cast<int>(count);
    }

private:
    int owned_, count_;
};
