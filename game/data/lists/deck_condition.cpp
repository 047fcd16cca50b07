/*
 * Tests a deck against a quest's demand and words that demand for the player. The kind picks a row
 * of kConditions, which pairs a test with a message, and the value is split at "|" into the texts
 * that both read, as a number or as a list of ids. IsPass first gathers the records of the filled
 * slots, so the tests meet no null members.
 */
#include "game/data/lists/deck_condition.h"

#include "game/app/base/numbers.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/chara.h"

namespace nsDeckCondition {
namespace {

using tValues = std::vector<std::string>;
using tMembers = std::vector<const tCharaParam*>;

// Further values are ignored: "3|5" counts as 3. An empty list gives 0.
int First(const tValues& values) { return values.empty() ? 0 : CAppTool::StringConvertToInt(values[0]); }

std::string FirstAssign(const tValues& values) {
    auto* name = tStringParam::Find("Assign", First(values));
    return name ? name->Value() : "";
}

bool IsListed(const tCharaParam* member, const tValues& ids) {
    return std::find(ids.begin(), ids.end(), member->id) != ids.end();
}

std::string NamesMessage(const tValues& ids) {
    std::string names;
    int count = 0;
    for (auto& id : ids) {
        // Unknown ids are skipped before counting, so they affect neither the separators nor the
        // choice of wording: three ids with one unknown give two names, one separator and the
        // wording for several.
        auto* chara = tCharaParam::Find(id.c_str());
        if (!chara) continue;
        if (count++ > 0) names += tStringParam::Value("QuestConditionSeparator");
        names += chara->GetName();
    }
    return tStringParam::ValueWithFormat(count > 1 ? "QuestConditionWithChara" : "QuestConditionWith", names);
}

// Plain function pointers, which the lambdas below can become because they capture nothing.
struct tCondition {
    bool (*isPass)(const tMembers& members, const tValues& values);
    std::string (*message)(const tValues& values);
};

// By kind. Empty slots of a deck don't count.
const tCondition kConditions[] = {
    {[](const tMembers&, const tValues&) { return true; },
     [](const tValues&) -> std::string { return gCommonText_Nothing; }},
    // rarity at most
    {[](const tMembers& members, const tValues& values) {
         // A deck without members passes, as all_of holds for an empty range. A member without a
         // rarity record fails the deck. For the value "4", 4 stars pass and 5 don't.
         return std::all_of(members.begin(), members.end(), [&](auto* member) {
             auto* rarity = member->FindRareParam();
             return rarity && static_cast<int>(rarity->star) <= First(values);
         });
     },
     [](const tValues& values) {
         return tStringParam::ValueWithFormat("QuestConditionRarity", values.empty() ? "" : values[0]);
     }},
    // with one of these characters
    {[](const tMembers& members, const tValues& values) {
         // Needs at least one match, so a deck without members fails.
         return std::any_of(members.begin(), members.end(),
                            [&](auto* member) { return IsListed(member, values); });
     },
     NamesMessage},
    // with a character of this assignment
    {[](const tMembers& members, const tValues& values) {
         return std::any_of(members.begin(), members.end(),
                            [&](auto* member) { return member->assign == First(values); });
     },
     [](const tValues& values) {
         return tStringParam::ValueWithFormat("QuestConditionWith", FirstAssign(values));
     }},
    // only characters of this assignment
    {[](const tMembers& members, const tValues& values) {
         // Unlike the condition before it, this one is met by a deck without members.
         return std::all_of(members.begin(), members.end(),
                            [&](auto* member) { return member->assign == First(values); });
     },
     [](const tValues& values) {
         return tStringParam::ValueWithFormat("QuestConditionOnly", FirstAssign(values));
     }},
};

const tCondition* Find(int kind) {
    // The kind is the position in the table, now 0 to 4, so inserting a row in the middle would
    // change what existing records demand.
    return kind >= 0 && kind < static_cast<int>(std::size(kConditions)) ? &kConditions[kind] : nullptr;
}

}  // namespace

bool IsPass(int kind, const std::string& value, const CCharaDeckUtil::tDeckOne& deck) {
    tMembers members;
    // Slots without a character and characters without a record are both left out.
    for (auto& chara : deck.slots)
        if (auto* member = chara ? chara->FindParam() : nullptr) members.push_back(member);
    auto* condition = Find(kind);
    return condition && condition->isPass(members, CAppTool::split(value, "|"));
}

std::string Message(int kind, const std::string& value) {
    auto* condition = Find(kind);
    return condition ? condition->message(CAppTool::split(value, "|")) : "";
}

}  // namespace nsDeckCondition
