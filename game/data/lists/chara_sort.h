// Lists of characters: each entry knows the values it is sorted by and the text under its icon for each sort
// type.
//
//     std::vector<CCharaSort::tSortNode> entries;
//     for (auto& chara : tUserChara::Instance().charas) entries.emplace_back(chara, chara->FindParam());
//     CCharaSort::Sort(entries, CCharaSort::tSortListType::Level);
//     auto shown = CCharaSort::CreateNarrowDownList(entries, filter);
#pragma once

#include <memory>
#include <string>
#include <vector>

class CCharaOriginalStatus;
struct tCharaBaseParam;
struct tCharaParam;
struct tUserCharaOne;

namespace CCharaSort {

// What characters are compared by. Each type breaks its ties by further values.
struct tSortListType {
    enum nType {
        Element,
        GetTime,
        Rare,
        Level,
        Strength,
        Hp,
        Luck,
        Id,
        GetNumber,
        Saving,
        Size,
        Motivation,
        Move,
        Personality3,
        Assign,
        SellValue,
        // In the collection book:
        BookElement,
        BookHp,
        BookStrength,
        BookRare,
        BookId,
        BookIdUpwards,
        BookSaving,
        BookSize,
        BookMotivation,
        BookMove,
        BookPersonality3,
        BookAssign,
        Last = BookAssign
    };
    static std::string GetSortTypeName(int type);
};

// Copies share what they hold, which stays good whatever replies bring.
class tSortNode {
public:
    tSortNode(std::shared_ptr<const tUserCharaOne> userChara, const tCharaParam* chara)
        : tSortNode(std::move(userChara), chara, true, true) {}
    // For the collection book: by number only, and without texts.
    explicit tSortNode(const tCharaParam* chara) : tSortNode(nullptr, chara, false, false) {}
    tSortNode(const tCharaParam* chara, bool libraryOnly) : tSortNode(nullptr, chara, !libraryOnly, true) {}

    // Null where there is none.
    const std::shared_ptr<const tUserCharaOne>& UserChara() const;
    const tCharaBaseParam* BaseParam() const;
    const tCharaParam* CharaParam() const;
    const CCharaOriginalStatus& Status() const;

    // One of the values that the priority lists name; what comes first is small.
    uint32_t GetSortValue(unsigned number) const;
    std::string GetSortText(int type) const;
    // By the current priority list.
    bool operator<(const tSortNode& other) const;

private:
    tSortNode(std::shared_ptr<const tUserCharaOne> userChara, const tCharaParam* chara, bool allValues,
              bool hasTexts);

    struct tContent;
    std::shared_ptr<const tContent> content_;
};

const std::vector<unsigned>& GetPriorityParams(int type);
void SetPriorityList(int type);
void Sort(std::vector<tSortNode>& entries, int type);  // makes the type the current one
void Sort(std::vector<const tSortNode*>& entries, int type);

// Which characters a list shows: a bit for each status, element and rarity.
struct tNarrowDownType {
    static constexpr uint32_t kParents = 1;
    static constexpr uint32_t kOthers = 2;

    uint32_t status = ~0u;
    uint32_t element = ~0u;
    uint32_t rare = ~0u;

    bool CheckStatus(bool isParent) const { return status & (isParent ? kParents : kOthers); }
    bool CheckElement(uint32_t value) const { return value < 32 && element >> value & 1; }
    bool CheckRare(uint32_t value) const { return value < 32 && rare >> value & 1; }
    // Whether a list may show the character.
    bool IsLimit(const tUserCharaOne* userChara, const tCharaBaseParam* base, const tCharaParam* chara) const;
};

void SetNarrowDownFunc(const tNarrowDownType& filter);
bool NarrowDownCheck(const tSortNode& entry);  // by the filter that was set last
std::vector<const tSortNode*> SelectRecords(const std::vector<const tSortNode*>& entries,
                                            const tNarrowDownType& filter);
std::vector<tSortNode> CreateNarrowDownList(const std::vector<tSortNode>& entries,
                                            const tNarrowDownType& filter);

}  // namespace CCharaSort
