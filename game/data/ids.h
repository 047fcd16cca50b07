// Ids of master records: a prefix that tells the kind, then digits.
#pragma once

#include <algorithm>
#include <cstdlib>
#include <cstring>

// False for null.
inline bool HasPrefix(const char* id, const char* prefix) {
    return id && !strncmp(id, prefix, strlen(prefix));
}

// The number that the last characters make; 0 for null and for a shorter id.
inline unsigned LastDigits(const char* id, size_t count) {
    size_t length = id ? strlen(id) : 0;
    return length >= count ? atoi(id + length - count) : 0;
}

// How many ids a list has before the first empty one.
template <class Text, size_t N>
int CountIds(const Text (&ids)[N]) {
    return std::find_if(ids, ids + N, [](const char* id) { return !id || !*id; }) - ids;
}

// The number behind three letters; 0 for null and for a shorter id.
inline unsigned NumberBehindPrefix(const char* id) { return id && strlen(id) > 3 ? atoi(id + 3) : 0; }
