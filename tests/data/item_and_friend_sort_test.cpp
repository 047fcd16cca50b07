/*
 * Fills the player's items and friends from server replies, builds the sortable lists from them
 * and compares the resulting order as a string of ids. Both lists are sorted in place, so each
 * case starts from the order the one before left behind. The data contains ties on purpose, since
 * equal entries need a settled order too.
 */
#include "game/data/lists/friend_sort.h"
#include "game/data/lists/item_sort.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/user/goods/item.h"
#include "tests/data/user_state.h"
#include "tests/support/master_data.h"

namespace {

using ItemSort = UserState;
using FriendSort = UserState;

TEST_F(ItemSort, OrdersAndFilters) {
    MasterData data(R"({"item_list2": {"*": {"Enable": 1}, "itm1": {"LibNo": 1, "Type": 1},
        "itm2": {"LibNo": 2, "Type": 2}, "itm3": {"LibNo": 3, "Type": 2, "Element": 33}}})");
    Reply(
        R"({'item': {'ct': '3', 'li': [{'id': 'itm1', 'nu': 5, 'acq': '30'}, {'id': 'itm2', 'nu': 9, 'acq': '10'},
                                         {'id': 'itm3', 'nu': 5, 'acq': '20'}]}})");
    std::vector<CItemSort::tSortNode> entries;
    for (auto& [id, item] : tItemList::Instance().items)
        entries.emplace_back(tItemParam::Find(id.c_str()), item);
    auto order = [](const std::vector<CItemSort::tSortNode>& list) {
        std::string ids;
        // The fourth character is the digit in "itm1".
        for (auto& entry : list) ids += entry.ItemParam()->id[3];
        return ids;
    };
    // Type 0 puts the latest acq first: 30, 20, 10. Type 2 puts the greatest nu first, and of the
    // two with 5 itm3 comes before itm1.
    const std::pair<int, const char*> cases[] = {{0, "132"}, {1, "321"}, {2, "231"}, {7, "231"}};
    for (auto& [type, expected] : cases) {
        CItemSort::Sort(entries, type);
        EXPECT_EQ(order(entries), expected) << type;
    }
    // The first mask has a bit for each Type and the second for each Element. Bit 2 leaves out
    // itm1; itm3 has the right Type, but 33 has no bit in a mask of 32, even with all of them set.
    EXPECT_EQ(order(CItemSort::CreateNarrowDownList(entries, {1 << 2, ~0u})), "2")
        << "element 33 never shows";
}

TEST_F(FriendSort, EqualOnesStandByTheirIds) {
    Reply(R"({'fri': {'ct': 3, 'li': [{'id': '30', 'lv': '5', 'bp': '7', 'clict': 1, 'cli': [{}]},
                                      {'id': '4', 'lv': '5', 'bp': '9', 'clict': 1, 'cli': [{}]},
                                      {'id': '10000000000', 'lv': '2', 'bp': '7', 'clict': 1, 'cli': [{}]}]},
              'rfri': {'ct': 1, 'li': [{'id': '5', 'lv': '1', 'clict': 1, 'cli': [{}]}]}})");
    CFriendSort::tSortList list;
    CFriendSort::CopyListAllFriends(list);
    // Those under "fri" are copied ahead of the one under "rfri".
    EXPECT_EQ(list[0].GetFriendType(), tFriend::Real);
    // Ids compare as numbers, from low to high in whichever direction the key sorts: 4 comes
    // before 30 at equal levels both upwards and downwards. As text, 10000000000 and 30 would come
    // before 4.
    const std::pair<int, const char*> cases[] = {{CFriendSort::kLevelUpwards, "5 10000000000 4 30 "},
                                                 {CFriendSort::kLevel, "4 30 10000000000 5 "},
                                                 {CFriendSort::kBond, "4 30 10000000000 5 "},
                                                 {CFriendSort::kUserId, "4 5 30 10000000000 "}};
    for (auto& [key, expected] : cases) {
        CFriendSort::Sort(list, key);
        std::string ids;
        for (auto& entry : list) ids += entry.GetData()->userId + " ";
        EXPECT_EQ(ids, expected) << key;
    }
}

}  // namespace
