// Which friends the player can breed with, and how their list is narrowed and sorted.
#pragma once

#include "game/data/lists/friend_sort.h"

namespace nsMenu::nsBreed {

// Their option values are those of gCreateOptionValue.
using tCandidates = CFriendSort::tSortList;

enum eSortType : unsigned { kByRarity, kByElement, kByCost, kByProgress, kSortTypes };
enum eOrderType : unsigned { kAscending, kDescending };

// Who is left out of the list: a bit for each friend type, element and rarity. The save data keeps the word.
struct tRefine {
    enum eDimension : unsigned { kFriendType = 0, kElement = 4, kRarity = 12 };  // their first bits
    static constexpr uint32_t Bit(eDimension dimension, unsigned value) {
        return value < 32 - dimension ? 1u << (dimension + value) : 0;
    }
    // What the player can choose from: both kinds of friend, four elements, seven rarities.
    static constexpr uint32_t kOffered = 0b11 << kFriendType | 0b11110 << kElement | 0b1111111 << kRarity;

    static bool IsRefined(uint32_t word) { return word & kOffered; }
};

// Real friends first. A friend with whom the player has bred comes back when they have played again.
tCandidates CollectRecords(Time now);
tCandidates RefineRecords(tCandidates records, uint32_t word);
// Equal ones keep their order; so do all for an unknown sort type.
tCandidates SortRecords(tCandidates records, unsigned sortType, unsigned orderType);

}  // namespace nsMenu::nsBreed
