/*
 * Turns the ids that abilities and buffs carry as text into records, and tells whether two
 * abilities count as the same.
 */
#include "game/data/master/chara/ability_param.h"

#include "game/app/base/text/text.h"

namespace {

template <class T>
const T* recordAt(const char* ids, size_t position) {
    // The position counts parts of the text, not records found, so an unknown id yields null at
    // its own place, while addRecords leaves it out. A negative position from a caller turns into
    // a huge size_t and yields null too.
    auto parts = CAppTool::split(ids ? ids : "", "|");
    return position < parts.size() ? T::Find(parts[position].c_str()) : nullptr;
}

template <class T>
void addRecords(const char* ids, std::vector<const T*>* list) {
    for (auto& id : CAppTool::split(ids ? ids : "", "|"))
        if (auto* record = T::Find(id.c_str())) list->push_back(record);
}

bool changesParam(unsigned kind) { return kind == 1 || kind == 2; }

}  // namespace

bool tAbilityParam::IsSame(const tAbilityParam* other) const {
    if (!other) return false;
    // Kinds 1 and 2 match each other if they change the same parameter: kind 1 and kind 2, both
    // with targetParam 3, are the same. For other kinds targetParam is ignored.
    if (!changesParam(other->kind)) return kind == other->kind;
    return changesParam(kind) && targetParam == other->targetParam;
}

void tAbilityParam::AnalyzePlusAbility(std::vector<const tAbilityParam*>* list) const {
    addRecords(plusAbility, list);
}
void tAbilityParam::AnalyzePlusBuff(std::vector<const tBuffParam*>* list) const {
    addRecords(plusBuff, list);
}

const tAbilityParam* tAbilityParam::AnalyzePlusAbility(int position) const {
    return recordAt<tAbilityParam>(plusAbility, position);
}

const tBuffParam* tAbilityParam::AnalyzePlusBuff(int position) const {
    return recordAt<tBuffParam>(plusBuff, position);
}

const tAbilityParam* tBuffParam::FindAbility() const { return tAbilityParam::Find(abilityId); }

void tSpAttackParam::FindAll(std::vector<const tSpAttackParam*>* list) { Find(Time(0), list); }
