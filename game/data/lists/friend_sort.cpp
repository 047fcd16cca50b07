/*
 * Fills lists with the player's friends and sorts them by a chosen key. CopyListAllFriends appends
 * the real friends before the normal ones, and Sort compares the numbers that GetSortValue takes
 * from the records.
 */
#include "game/data/lists/friend_sort.h"

namespace CFriendSort {

// Sort is ascending, so a key that wants the largest first answers the complement: of levels 5 and
// 9, ~9 is the smaller number and leads. An unknown key counts as kLevelUpwards.
uint64_t tSortData::GetSortValue(int key) const {
    switch (key) {
        default:
        case kLevelUpwards:
            return data_->level;
        case kLevel:
            return ~data_->level;
        case kBondUpwards:
            return data_->bondPoint;
        case kBond:
            return ~data_->bondPoint;
        case kLoginUpwards:
            return data_->lastLoginTime;
        case kLogin:
            return ~data_->lastLoginTime;
        case kHcValue:
            return ~data_->hcValue;
        case kQscValue:
            return ~data_->qscValue;
        case kLtValue:
            return ~data_->ltValue;
        case kSpValue:
            return ~data_->spValue;
        case kUserId:
            return data_->IdToNum();
    }
}

void CopyList(tSortList& list, const Records<tFriendData>& friends, tFriend::eFriendType type) {
    list.reserve(list.size() + friends.size());
    for (auto& data : friends) list.emplace_back(data, type);
}

void CopyListAllFriends(tSortList& list) {
    CopyList(list, tFriend::Instance().realFriends, tFriend::Real);
    CopyList(list, tFriend::Instance().friends, tFriend::Normal);
}

void Sort(tSortList& list, int key) {
    // The last pass decides and, being stable, keeps the id order among equals, so the pass by id
    // has to come first.
    for (int by : {static_cast<int>(kUserId), key})
        std::stable_sort(list.begin(), list.end(),
                         [by](auto& a, auto& b) { return a.GetSortValue(by) < b.GetSortValue(by); });
}

}  // namespace CFriendSort
