/*
 * A trait id ends in a two-digit level, so all levels of one trait share the rest of the id. The
 * lookups and comparisons here cut that ending off or put another one on.
 */
#include "game/data/master/chara/dna_param.h"

#include "game/app/base/text/text_format.h"
#include "game/data/ids.h"

namespace {

constexpr size_t kLevelDigits = 2;

std::string typeOf(const char* id) {
    std::string type = id;
    // The min keeps the new size from wrapping below zero: an id shorter than two characters
    // becomes empty.
    type.resize(type.size() - std::min(type.size(), kLevelDigits));
    return type;
}

}  // namespace

void tDNAParam::Find(std::vector<const tDNAParam*>* list) { Find(Time(0), list); }

const tDNAParam* tDNAParam::Find(const char* id, unsigned level) {
    // "dna_jp_000101" at level 3 is looked up as "dna_jp_000103".
    return id ? Find((typeOf(id) + FormatText("%02u", level)).c_str()) : nullptr;
}

bool tDNAParam::IsValid(const char* id) { return HasPrefix(id, "dna_"); }
unsigned tDNAParam::IdToNo(const char* id) { return LastDigits(id, 6); }
std::string tDNAParam::NoToId(unsigned number) { return FormatText("dna_jp_%06u", number); }

unsigned tDNAParam::Level() const { return LastDigits(id, kLevelDigits); }

bool tDNAParam::IsSameType(const char* otherId) const {
    return id && otherId && typeOf(id) == typeOf(otherId);
}

bool tDNAParam::IsLevelUp(const char* otherId) const {
    // Ids of the same type differ only in their last two digits, so comparing the whole numbers
    // compares the levels: 101 is below 103.
    return IsSameType(otherId) && IdToNo(otherId) < IdToNo(id);
}
