// Lists of other players.
#pragma once

#include "game/data/user/people/friend.h"

namespace CFriendSort {

enum eSortType {
    kLevelUpwards,
    kLevel,
    kBondUpwards,
    kBond,
    kLoginUpwards,
    kLogin,
    kHcValue,
    kQscValue,
    kLtValue,
    kSpValue,
    kUserId
};

class tSortData {
public:
    tSortData(std::shared_ptr<tFriendData> data, tFriend::eFriendType type)
        : data_(std::move(data)), type_(type) {}

    tFriend::eFriendType GetFriendType() const { return type_; }
    const std::shared_ptr<tFriendData>& GetData() const { return data_; }
    // Free for the screen's use.
    void OptionValue(int value) { option_ = value; }
    int OptionValue() const { return option_; }
    uint64_t GetSortValue(int key) const;

private:
    std::shared_ptr<tFriendData> data_;
    tFriend::eFriendType type_;
    int option_ = 0;
};

using tSortList = std::vector<tSortData>;

void CopyList(tSortList& list, const Records<tFriendData>& friends, tFriend::eFriendType type);
void CopyListAllFriends(tSortList& list);
// Equal ones stand in the order of their user ids.
void Sort(tSortList& list, int key);

}  // namespace CFriendSort
