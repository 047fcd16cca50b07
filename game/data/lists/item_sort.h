// Lists of the player's items, in the manner of chara_sort.h.
#pragma once

#include <memory>
#include <vector>

struct tItemData;
struct tItemParam;

namespace CItemSort {

struct tSortListType {
    enum nType { GetTime, Id, Num };
    static const char* GetSortTypeName(int type);
};

class tSortNode {
public:
    tSortNode(const tItemParam* item, std::shared_ptr<const tItemData> owned)
        : item_(item), owned_(std::move(owned)) {}

    const tItemParam* ItemParam() const { return item_; }
    const std::shared_ptr<const tItemData>& Owned() const { return owned_; }
    // 0 the newest first, 1 the highest number in the collection, 2 the largest count.
    uint32_t GetSortValue(unsigned number) const;
    bool operator<(const tSortNode& other) const;

private:
    const tItemParam* item_;
    std::shared_ptr<const tItemData> owned_;
};

void SetPriorityList(int type);
void Sort(std::vector<tSortNode>& entries, int type);

// Which items a list shows: a bit for each type and element.
struct tNarrowDownType {
    uint32_t type = ~0u;
    uint32_t element = ~0u;

    bool CheckType(uint32_t value) const { return value < 32 && type >> value & 1; }
    bool CheckElement(uint32_t value) const { return value < 32 && element >> value & 1; }
    bool IsLimit(const tItemParam* item) const;
};

void SetNarrowDownFunc(const tNarrowDownType& filter);
bool NarrowDownCheck(const tSortNode& entry);
std::vector<tSortNode> CreateNarrowDownList(const std::vector<tSortNode>& entries,
                                            const tNarrowDownType& filter);

}  // namespace CItemSort
