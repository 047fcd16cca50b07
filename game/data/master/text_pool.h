#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <unordered_set>

// Keeps one copy of each text, in its place until the pool is emptied.
class TextPool {
public:
    const char* Keep(std::string_view text) {
        auto place = texts_.find(text);
        if (place == texts_.end()) place = texts_.emplace(text).first;
        return place->c_str();
    }
    void Clear() { texts_.clear(); }

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    std::unordered_set<std::string, Hash, std::equal_to<>> texts_;
};
