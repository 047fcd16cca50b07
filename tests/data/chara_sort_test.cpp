/*
 * Checks how lists of creatures are sorted, labelled and filtered. A server reply fills the
 * player's creatures, which are wrapped with their master records into list entries and then
 * sorted by type or narrowed down by three bit masks. The resulting order is compared as a string
 * of slot ids, so a failed case shows the whole list at once.
 */
#include "game/data/lists/chara_sort.h"

#include "game/data/master/chara/chara_param.h"
#include "game/data/user/chara/chara.h"
#include "tests/data/user_state.h"
#include "tests/support/master_data.h"

namespace {

using namespace CCharaSort;
using Type = tSortListType;

class CharaSort : public UserState {
protected:
    MasterData data_{R"({
        "string_list": {"*": {"Enable": 1}, "Sort_Rare": "Rarity", "gCharaList_Sort": "Sort", "Assign_03": "Scout"},
        "curve_list": {"cv_chara_status_0110": {"Curve": [0, 10000, 20000, 30000]}},
        "rare_list2": {"*": {"Enable": 1}, "r0": {"Numeric": 0, "SellPrice": 700}},
        "charabase_list": {"beast": {"Element": 1}, "insect": {"Element": 2}},
        "chara_list2": {
            "*": {"Enable": 1, "GrowthType": 1, "Hp": 10, "AttackCount": 1, "Assign": 3, "Production": 250},
            "cha0001": {"SourceChara": "beast", "LibNo": 1},
            "cha0002": {"SourceChara": "insect", "LibNo": 2, "Assign": 4},
            "cha0003": {"SourceChara": "beast", "LibNo": -1, "AttackPoint": 5},
            "cha0004": {"LibNo": 4}
        }
    })"};

    // Slot ids in the order of the list.
    static std::string Order(const std::vector<tSortNode>& entries) {
        // Works for slot ids of one digit, since nothing separates them.
        std::string slots;
        for (auto& entry : entries) slots += std::to_string(entry.UserChara()->slotId);
        return slots;
    }

    // Builds a fresh list in the order of the reply. The entries share the player's creatures, so
    // a Reply has to come first.
    static std::vector<tSortNode> Entries() {
        std::vector<tSortNode> entries;
        for (auto& chara : tUserChara::Instance().charas) entries.emplace_back(chara, chara->FindParam());
        return entries;
    }
};

TEST_F(CharaSort, EverySortTypeHasItsOrderAndTieBreaks) {
    // Several creatures share a record, a level or a luck value on purpose, so that most cases
    // also need their tie-breaks.
    Reply(R"({'chara': {'ct': 6, 'cl': [
        {'so': 1, 'id': 'cha0001', 'lv': '1', 'gt': '50', 'pu': '2', 'ch': '9'},
        {'so': 2, 'id': 'cha0002', 'lv': '3', 'gt': '40', 'pu': '2', 'ch': '8'},
        {'so': 3, 'id': 'cha0001', 'lv': '3', 'gt': '60', 'mo': -2, 'si': -1, 'ch': '7'},
        {'so': 4, 'id': 'cha0003', 'lv': '2', 'gt': '10', 'pu': '7', 'ch': '6'},
        {'so': 5, 'id': 'cha0001', 'lv': '1', 'gt': '70', 'mo': 4, 'ch': '5'},
        {'so': 6, 'id': 'cha0004', 'lv': '3', 'gt': '90', 'ch': '1'}]}})");
    const std::pair<int, const char*> cases[] = {
        // 6 has no creature behind it: all its values are 0.
        {Type::Element, "623451"},  // then rarity and level
        {Type::GetTime, "653124"},
        {Type::Rare, "624351"},
        {Type::Level, "623451"},
        {Type::Strength, "642351"},
        {Type::Hp, "623451"},
        {Type::Luck, "642135"},
        {Type::Id, "642351"},
        {Type::GetNumber, "654321"},
        {Type::Saving, "624351"},
        {Type::Size, "624513"},  // nobody else has one
        {Type::Motivation, "652413"},
        {Type::Assign, "624351"},
        {Type::SellValue, "623451"},
        {Type::BookElement, "624135"},
        {Type::BookIdUpwards, "613524"},
        {99, "621345"},
    };
    for (auto& [type, order] : cases) {
        auto entries = Entries();
        Sort(entries, type);
        EXPECT_EQ(Order(entries), order) << type;

        // The same must hold for the overload that sorts pointers. It gets a new list, as the
        // first one is already in order and would prove little. The pointers lead into this list,
        // so it must not grow or go away before they are read.
        auto listed = Entries();
        std::vector<const tSortNode*> pointers;
        for (auto& entry : listed) pointers.push_back(&entry);
        Sort(pointers, type);
        std::string slots;
        for (auto* entry : pointers) slots += std::to_string(entry->UserChara()->slotId);
        EXPECT_EQ(slots, order) << type << " by pointers";
    }
}

TEST_F(CharaSort, IconsShowWhatTheListIsSortedBy) {
    tUserCharaOne owned;
    owned.charaId = "cha0001";
    owned.level = 2;
    // The level shown and the hit points count the bonus, giving Lv.3 and 10 * 3 = 30. The selling
    // price doesn't: 700 * 2 is 1,400.
    owned.bonusLevel = 1;
    tSortNode entry(std::make_shared<tUserCharaOne>(owned), owned.FindParam());
    const std::pair<int, const char*> cases[] = {
        {Type::Element, "Lv.3"},
        {Type::Hp, "30"},
        {Type::Id, "001"},
        {Type::Saving, "2.50G"},
        {Type::Assign, "Scout"},
        {Type::SellValue, "1,400G"},
        {Type::BookElement, "1"},
        {Type::BookRare, "1"},
        {Type::GetNumber, ""},
        {Type::BookIdUpwards, ""},
        {99, ""},
    };
    for (auto& [type, text] : cases) EXPECT_EQ(entry.GetSortText(type), text) << type;
    EXPECT_EQ(tSortNode(tCharaParam::Find("cha0002")).GetSortText(Type::Id), "")
        << "no text in the plain book";
    // The second argument asks for the library number, padded to three digits.
    EXPECT_EQ(tSortNode(tCharaParam::Find("cha0002"), true).GetSortText(Type::Id), "002");
    // Assign 4 has no text in the string table, which must give an empty label and not the key.
    EXPECT_EQ(tSortNode(tCharaParam::Find("cha0002")).GetSortText(Type::Assign), "") << "nor without a key";

    EXPECT_EQ(Type::GetSortTypeName(Type::Rare), "Rarity");
    // A type without a text of its own falls back to the general title.
    EXPECT_EQ(Type::GetSortTypeName(Type::Personality3), "Sort");
}

TEST_F(CharaSort, FiltersByStateElementAndRarity) {
    Reply(R"({'chara': {'ct': 4, 'cl': [{'so': 1, 'id': 'cha0001'}, {'so': 2, 'id': 'cha0002'},
                                        {'so': 3, 'id': 'cha0003'}, {'so': 4, 'id': 'cha0004'}]},
              'brdmcn': {'ct': 1, 'bml': [{'psid': 3}]}})");
    auto shown = [](uint32_t status, uint32_t element, uint32_t rare) {
        return Order(CreateNarrowDownList(Entries(), {status, element, rare}));
    };
    // Slot 4 has no base record and so no element, and it drops out even with every bit set.
    EXPECT_EQ(shown(~0u, ~0u, ~0u), "123");
    // The breeding data names slot 3 as a parent. The two states divide the list between them.
    EXPECT_EQ(shown(tNarrowDownType::kParents, ~0u, ~0u), "3");
    EXPECT_EQ(shown(tNarrowDownType::kOthers, ~0u, ~0u), "12");
    // Bit n stands for element n, so this keeps the beasts. The rarity mask below works alike and
    // finds nobody, as everyone has rarity 0.
    EXPECT_EQ(shown(~0u, 1 << 1, ~0u), "13");
    EXPECT_EQ(shown(~0u, ~0u, 1 << 1), "");
    // The mask has 32 bits. Shifting by 32 would be undefined, so such an element must be refused
    // before the shift.
    EXPECT_FALSE(tNarrowDownType().CheckElement(32));
}

}  // namespace
