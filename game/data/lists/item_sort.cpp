/*
 * Sorts and filters lists of item entries. The sort keys and the filter live in variables of this
 * namespace, not in the lists: Sort sets the keys that operator< reads, and CreateNarrowDownList
 * sets the filter that NarrowDownCheck reads. Both settings stay after the call and hold for later
 * comparisons and checks.
 */
#include "game/data/lists/item_sort.h"

#include <optional>

#include "game/app/base/text/texts.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/user/goods/item.h"

namespace CItemSort {
namespace {

std::array<unsigned, 2> currentPriority{tSortListType::GetTime, tSortListType::Id};
std::optional<tNarrowDownType> currentFilter;

}  // namespace

const char* tSortListType::GetSortTypeName(int type) {
    return type == Id ? gItemSortType_Id : type == Num ? gItemSortType_Num : gItemSortType_GetTime;
}

// Complements let an ascending sort put large values first: counts 3 and 5 become 0xFFFFFFFC and
// 0xFFFFFFFA, so 5 leads. An entry without its item or owned data answers 0 and moves to the
// front.
uint32_t tSortNode::GetSortValue(unsigned number) const {
    if (!item_ || !owned_) return 0;
    switch (number) {
        case tSortListType::GetTime:
            return ~owned_->acquired;
        case tSortListType::Id:
            return ~static_cast<uint32_t>(item_->libNo);
        case tSortListType::Num:
            return ~static_cast<uint32_t>(owned_->num);
        default:
            return 0;
    }
}

bool tSortNode::operator<(const tSortNode& other) const {
    auto [first, second] = currentPriority;
    return std::pair(GetSortValue(first), GetSortValue(second)) <
           std::pair(other.GetSortValue(first), other.GetSortValue(second));
}

void SetPriorityList(int type) {
    // An unknown type sorts by count. The collection number settles ties.
    bool isKnown = type >= tSortListType::GetTime && type <= tSortListType::Num;
    currentPriority = {static_cast<unsigned>(isKnown ? type : tSortListType::Num), tSortListType::Id};
}

void Sort(std::vector<tSortNode>& entries, int type) {
    SetPriorityList(type);
    std::stable_sort(entries.begin(), entries.end());
}

// True means that the item passes: the bits of its type and of its element must both be set. A
// missing item fails.
bool tNarrowDownType::IsLimit(const tItemParam* item) const {
    return item && CheckElement(item->element) && CheckType(item->type);
}

void SetNarrowDownFunc(const tNarrowDownType& filter) { currentFilter = filter; }
bool NarrowDownCheck(const tSortNode& entry) {
    return !currentFilter || currentFilter->IsLimit(entry.ItemParam());
}

std::vector<tSortNode> CreateNarrowDownList(const std::vector<tSortNode>& entries,
                                            const tNarrowDownType& filter) {
    SetNarrowDownFunc(filter);
    std::vector<tSortNode> passed;
    std::copy_if(entries.begin(), entries.end(), std::back_inserter(passed), NarrowDownCheck);
    return passed;
}

}  // namespace CItemSort
