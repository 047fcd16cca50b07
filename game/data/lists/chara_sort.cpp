/*
 * Turns each character into an array of unsigned keys, the smaller one coming first, so that one
 * comparison serves all sort types. A node computes its keys once, when it is built; a sort type
 * then picks a row of TypeRows, whose list names the keys to compare in turn. Sorting nodes goes
 * through the shared currentPriority, while sorting pointers uses the row directly. Narrowing
 * stores its filter in the shared currentFilter and copies the entries that pass. Both stay set
 * afterwards and steer later uses of operator< and NarrowDownCheck.
 */
#include "game/data/lists/chara_sort.h"

#include <optional>

#include "game/app/base/numbers.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"

namespace CCharaSort {
namespace {

// Positions in tValues, and the numbers that the priority lists and GetSortValue use. kValues
// sizes the array and has to stay last.
enum nValue {
    kElement,
    kGetTime,
    kRare,
    kLevel,
    kStrength,
    kHp,
    kLuck,
    kLibNo,
    kLibNoUpwards,
    kAcquisition,
    kProduction,
    kSize,
    kPersonality0,
    kPersonality1,
    kPersonality2,
    kAssign,
    kSellValue,
    kSlotId,
    kValues
};
using tValues = std::array<uint32_t, kValues>;

struct tTypeRow {
    const char* name;  // completes the key of the type's name
    std::vector<unsigned> priority;
};

// Rows are found by position, so their order must be that of tSortListType::nType: row 8 belongs
// to GetNumber and row 27, the last, to BookAssign. A new type needs its row at the same place. A
// null name makes GetSortTypeName fall back to the general caption.
const std::vector<tTypeRow>& TypeRows() {
    static const std::vector<tTypeRow> rows = {
        {"Element", {kElement, kRare, kLevel, kLibNo, kGetTime}},
        {"GetTime", {kGetTime, kLibNo, kLevel}},
        {"Rare", {kRare, kElement, kLibNo, kLevel, kGetTime}},
        {"Lv", {kLevel, kElement, kLibNo, kGetTime}},
        {"Strength", {kStrength, kElement, kLibNo, kLevel, kGetTime}},
        {"Hp", {kHp, kElement, kLibNo, kLevel, kGetTime}},
        {"Luck", {kLuck, kElement, kLibNo, kLevel, kGetTime}},
        {"ID", {kLibNo, kLevel, kGetTime}},
        {"GetTime", {kAcquisition, kElement, kLibNo, kLevel, kGetTime}},
        {"Saving", {kProduction, kElement, kLibNo, kLevel, kGetTime}},
        {"Size", {kSize, kElement, kLibNo, kLevel, kGetTime}},
        {"Motivation", {kPersonality0, kElement, kLibNo, kLevel, kGetTime}},
        {"Move", {kPersonality1, kElement, kLibNo, kLevel, kGetTime}},
        {nullptr, {kPersonality2, kElement, kLibNo, kLevel, kGetTime}},
        {"Assign", {kAssign, kElement, kLibNo, kLevel, kGetTime}},
        {"SellValue", {kSellValue, kElement, kLibNo, kLevel, kGetTime}},
        {"Element", {kElement, kLibNo}},
        {"Hp", {kHp, kLibNo}},
        {"Strength", {kStrength, kLibNo}},
        {"Rare", {kRare, kLibNo}},
        {"ID", {kLibNo}},
        {nullptr, {kLibNoUpwards}},
        {"Saving", {kProduction, kLibNo}},
        {"Size", {kSize, kLibNo}},
        {"Motivation", {kPersonality0, kLibNo}},
        {"Move", {kPersonality1, kLibNo}},
        {nullptr, {kPersonality2, kLibNo}},
        {"Assign", {kAssign, kLibNo}},
    };
    return rows;
}

// For values that may be negative: those come last.
uint32_t GreatestFirst(int32_t value) { return INT32_MAX - static_cast<uint32_t>(value); }

// Complements turn "greatest first" into ascending order.
tValues ValuesOf(const tUserCharaOne* user, const tCharaBaseParam& base, const tCharaParam& chara,
                 const CCharaOriginalStatus& status) {
    tValues values{};
    // The complement reverses the order without overflow: ~3 is 4294967292 and ~2 is 4294967293,
    // so element 3 comes before element 2. A value of 0 becomes the largest key and comes last,
    // which also puts entries without a user character behind the others where their value falls
    // back to 0.
    values[kElement] = ~base.element;
    values[kGetTime] = ~(user ? user->gtValue : 0);
    values[kRare] = ~chara.rare;
    values[kLevel] = ~(status.Level() + status.AddedLevel());
    values[kStrength] = ~static_cast<uint32_t>(status.Strength_Final());
    values[kHp] = ~static_cast<uint32_t>(status.HitPoint_Final());
    values[kLuck] = ~(user ? user->Luck() : 0);
    values[kLibNo] = ~chara.libNo;
    values[kLibNoUpwards] = chara.libNo;
    // Not complemented, so small numbers lead, and an entry without a user character gets 0 and
    // leads them all.
    values[kAcquisition] = user ? user->chValue : 0;
    values[kProduction] = ~chara.production;
    // A plain complement would put negative values first, as ~(-5) is 4. GreatestFirst maps 5 to
    // 2147483642 and -5 to 2147483652, which keeps -5 behind.
    values[kSize] = GreatestFirst(status.Size_Final());
    values[kPersonality0] = GreatestFirst(status.Personality().CalcPersonality(1));
    values[kPersonality1] = GreatestFirst(status.Personality().CalcPersonality(2));
    values[kPersonality2] = GreatestFirst(status.Personality().CalcPersonality(3));
    values[kAssign] = ~static_cast<uint32_t>(chara.assign);
    values[kSellValue] = ~(user ? user->GetSellValue() : 0);
    values[kSlotId] = user ? static_cast<uint32_t>(user->slotId) : 0;
    return values;
}

// The first key that differs decides. With levels equal, the list of Level goes on to the element,
// then to libNo and so on. Complete equality answers false, as the standard sorts require of a
// comparison.
bool IsLess(const std::vector<unsigned>& priority, const tSortNode& a, const tSortNode& b) {
    for (unsigned number : priority) {
        uint32_t left = a.GetSortValue(number);
        uint32_t right = b.GetSortValue(number);
        if (left != right) return left < right;
    }
    return false;
}

// Read by operator<. While it is empty all nodes count as equal, and a stable sort leaves them as
// they are.
std::vector<unsigned> currentPriority;
// Until a filter is set, NarrowDownCheck lets everything through.
std::optional<tNarrowDownType> currentFilter;

}  // namespace

// Shared by all copies of a node and not altered once the constructor is done. The user character
// is kept alive from here; base and chara are plain pointers that this struct doesn't own.
struct tSortNode::tContent {
    std::shared_ptr<const tUserCharaOne> userChara;
    const tCharaBaseParam* base = nullptr;
    const tCharaParam* chara = nullptr;
    CCharaOriginalStatus status;
    tValues values{};
    bool hasTexts = false;
};

tSortNode::tSortNode(std::shared_ptr<const tUserCharaOne> userChara, const tCharaParam* chara, bool allValues,
                     bool hasTexts) {
    auto content = std::make_shared<tContent>();
    content->userChara = std::move(userChara);
    content->base = chara ? chara->FindBaseParam() : nullptr;
    content->chara = chara;
    if (content->userChara)
        content->status.SetData(*content->userChara);
    else
        content->status.SetData(chara);
    // Has to come between SetData and ValuesOf: the keys are taken from the status here, the texts
    // later, and both should see the same figures.
    content->status.CalcDNAParamForMenu();
    // A base implies a chara, since it was looked up through it, so both can be dereferenced here.
    // Without allValues just kLibNoUpwards is filled; the other keys stay 0 and tie, so such
    // entries are ordered by BookIdUpwards alone. Without a base all keys stay 0.
    if (content->base && allValues)
        content->values = ValuesOf(content->userChara.get(), *content->base, *chara, content->status);
    else if (content->base)
        content->values[kLibNoUpwards] = chara->libNo;
    // GetSortText relies on this: a node with texts has a chara to dereference.
    content->hasTexts = hasTexts && content->base;
    content_ = content;
}

const std::shared_ptr<const tUserCharaOne>& tSortNode::UserChara() const { return content_->userChara; }
const tCharaBaseParam* tSortNode::BaseParam() const { return content_->base; }
const tCharaParam* tSortNode::CharaParam() const { return content_->chara; }
const CCharaOriginalStatus& tSortNode::Status() const { return content_->status; }

uint32_t tSortNode::GetSortValue(unsigned number) const {
    // An unknown number gives 0 for each node, so in a priority list it ties and the next key
    // decides.
    return number < kValues ? content_->values[number] : 0;
}

std::string tSortNode::GetSortText(int type) const {
    if (!content_->hasTexts) return "";
    const tCharaParam& chara = *content_->chara;
    const CCharaOriginalStatus& status = content_->status;
    auto personality = [&](unsigned kind) {
        return std::to_string(status.Personality().CalcPersonality(kind));
    };
    // Types without a figure of their own, such as Element and Rare, show the level. GetNumber and
    // BookIdUpwards have no case and end at the default with no text.
    switch (type) {
        case tSortListType::Element:
        case tSortListType::GetTime:
        case tSortListType::Rare:
        case tSortListType::Level:
            return FormatText("Lv.%d", status.Level() + status.AddedLevel());
        case tSortListType::Strength:
        case tSortListType::BookStrength:
            return std::to_string(status.Strength_Final());
        case tSortListType::Hp:
        case tSortListType::BookHp:
            return std::to_string(status.HitPoint_Final());
        case tSortListType::Luck:
            return std::to_string(status.Luck());
        case tSortListType::Id:
        case tSortListType::BookId:
            // Padded to three digits: 7 gives "007", while 1234 stays whole. Numbers below 1 show
            // dashes.
            return chara.libNo < 1 ? "---" : FormatText("%03d", chara.libNo);
        case tSortListType::Saving:
        case tSortListType::BookSaving:
            return chara.CalcGoldRateString();
        case tSortListType::Size:
        case tSortListType::BookSize:
            return std::to_string(status.Size_Final());
        case tSortListType::Motivation:
        case tSortListType::BookMotivation:
            return personality(1);
        case tSortListType::Move:
        case tSortListType::BookMove:
            return personality(2);
        case tSortListType::Personality3:
        case tSortListType::BookPersonality3:
            return personality(3);
        case tSortListType::Assign:
        case tSortListType::BookAssign: {
            auto* name = tStringParam::Find("Assign", chara.assign);
            return name ? name->Value() : "";
        }
        case tSortListType::SellValue:
            return CAppTool::StringConvertByComma(content_->userChara ? content_->userChara->GetSellValue()
                                                                      : 0u) +
                   "G";
        case tSortListType::BookElement:
            return std::to_string(chara.libNo);
        case tSortListType::BookRare:
            // The stored rarity counts from 0, the shown one from 1: 4 gives "5".
            return std::to_string(chara.rare + 1);
        default:
            return "";
    }
}

// Not a fixed order: the same two nodes may compare differently after SetPriorityList or a sort of
// nodes.
bool tSortNode::operator<(const tSortNode& other) const { return IsLess(currentPriority, *this, other); }

std::string tSortListType::GetSortTypeName(int type) {
    // The range is checked before the row is read. Level gives the key "Sort_Lv"; a type out of
    // range or without a name gives the general caption.
    const char* name = type >= 0 && type <= Last ? TypeRows()[type].name : nullptr;
    return tStringParam::Value(name ? ("Sort_" + std::string(name)).c_str() : "gCharaList_Sort");
}

// The lists are static, so the reference stays good for callers that keep it. A type out of range
// sorts by element alone.
const std::vector<unsigned>& GetPriorityParams(int type) {
    static const std::vector<unsigned> byElement = {kElement};
    return type >= 0 && type <= tSortListType::Last ? TypeRows()[type].priority : byElement;
}

void SetPriorityList(int type) { currentPriority = GetPriorityParams(type); }

void Sort(std::vector<tSortNode>& entries, int type) {
    // Has to come first, since the sort below compares with operator<, which reads the current
    // list. Entries equal in all keys keep the order they came in.
    SetPriorityList(type);
    std::stable_sort(entries.begin(), entries.end());
}

void Sort(std::vector<const tSortNode*>& entries, int type) {
    // Compares by the list itself and leaves currentPriority alone, so it doesn't disturb the
    // order that operator< uses.
    std::stable_sort(entries.begin(), entries.end(), [&priority = GetPriorityParams(type)](auto* a, auto* b) {
        return IsLess(priority, *a, *b);
    });
}

bool tNarrowDownType::IsLimit(const tUserCharaOne* userChara, const tCharaBaseParam* base,
                              const tCharaParam* chara) const {
    // With a filter set, an entry lacking either record is never shown, whatever the bits say.
    if (!base || !chara) return false;
    // A character that isn't the player's counts as no parent and so needs the kOthers bit. All
    // three checks must pass; an element mask of 5, for example, lets elements 0 and 2 through.
    bool isParent = userChara && tUserBreedMachine::Instance().IsParent(userChara->slotId);
    return CheckStatus(isParent) && CheckElement(base->element) && CheckRare(chara->rare);
}

void SetNarrowDownFunc(const tNarrowDownType& filter) { currentFilter = filter; }
bool NarrowDownCheck(const tSortNode& entry) {
    return !currentFilter ||
           currentFilter->IsLimit(entry.UserChara().get(), entry.BaseParam(), entry.CharaParam());
}

std::vector<const tSortNode*> SelectRecords(const std::vector<const tSortNode*>& entries,
                                            const tNarrowDownType& filter) {
    // NarrowDownCheck reads the shared filter, so it must be set before the copying starts; it
    // stays in force afterwards. The result keeps the order of the entries and points to the same
    // nodes, which have to outlive it.
    SetNarrowDownFunc(filter);
    std::vector<const tSortNode*> passed;
    std::copy_if(entries.begin(), entries.end(), std::back_inserter(passed),
                 [](auto* entry) { return NarrowDownCheck(*entry); });
    return passed;
}

std::vector<tSortNode> CreateNarrowDownList(const std::vector<tSortNode>& entries,
                                            const tNarrowDownType& filter) {
    SetNarrowDownFunc(filter);
    std::vector<tSortNode> passed;
    // Copies nodes, which is cheap because a copy shares its content, and the result doesn't
    // depend on the given list living on.
    std::copy_if(entries.begin(), entries.end(), std::back_inserter(passed), NarrowDownCheck);
    return passed;
}

}  // namespace CCharaSort
