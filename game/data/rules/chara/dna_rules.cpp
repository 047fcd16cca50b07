/*
 * Splits DNA ids into type and level, and finds out whether a trait can rise by looking for a
 * record of the next level. AwakeLpUpDNA, CheckDNAMaxLevel and the record filter share
 * PickOutDNATypeAndLevel and so depend on the form of the ids. CDNAFixChecker instead compares ids
 * as text with those registered before.
 */
#include "game/data/rules/chara/dna_rules.h"

#include <cstdlib>

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/user/chara/chara.h"

namespace nsChara::DNA {

std::vector<std::string> AwakeLpUpDNA(size_t count, std::vector<std::string> ids) {
    for (size_t i = 0; i < std::min(count, ids.size()); ++i) {
        std::string type;
        unsigned level;
        PickOutDNATypeAndLevel(ids[i], &type, &level);
        // Without a record for the next level the id stays, but it still uses up one of the
        // `count`.
        if (auto* raised = tDNAParam::Find(ids[i].c_str(), level + 1)) ids[i] = raised->id;
    }
    return ids;
}

void PickOutDNATypeAndLevel(const std::string& id, std::string* type, unsigned* level) {
    // "dna_jp_000103" leaves "000103", hence type "0001" and level 3. Without a "_", npos + 1
    // wraps to 0 and the whole id is taken.
    std::string last = id.substr(id.rfind('_') + 1);
    *type = last.substr(0, 4);
    *level = std::atoi(last.substr(std::max<size_t>(last.size(), 2) - 2).c_str());
}

bool CheckFixLvMax(unsigned level, const std::vector<const tDNAParam*>& records, bool awake) {
    // `awake` adds 1 as a number. Reaching the limit isn't enough: there must also be a record
    // between the limit and the level.
    unsigned limit = tDNAParam::FixDNAMaxLevel() + awake;
    return std::any_of(records.begin(), records.end(),
                       [&](auto* record) { return limit <= record->Level() && record->Level() <= level; });
}

bool CheckDNAMaxLevel(const std::string& id, bool fixed, bool awake) {
    std::string type;
    unsigned level;
    PickOutDNATypeAndLevel(id, &type, &level);
    if (!tDNAParam::Find(id.c_str(), level + 1)) return true;  // not even awakening raises it
    if (!fixed) return level >= tUserChara::Instance().idml + awake;
    std::vector<const tDNAParam*> records;
    tDNAParam::Find(&records);
    // The function is true for other types, so erasing by it leaves the levels of this one.
    std::erase_if(records, GetSearchDNAFunc(type));
    return CheckFixLvMax(level, records, awake);
}

std::function<bool(const tDNAParam*)> GetSearchDNAFunc(const std::string& type) {
    // The type is captured by value, so the function can outlive the caller's string.
    return [type](const tDNAParam* record) {
        std::string recordType;
        unsigned level;
        PickOutDNATypeAndLevel(record->id, &recordType, &level);
        return recordType != type;
    };
}

unsigned CheckFrameNum(const tRareParam& rarity) { return rarity.dnaFrameCnt; }

void CDNAFixChecker::Regist(const std::string& id) {
    if (std::find(ids_.begin(), ids_.end(), id) == ids_.end()) ids_.push_back(id);
}

bool CDNAFixChecker::IsFix(const std::string& id) const {
    // An empty stem would be found in any registered id.
    if (id.empty()) return false;
    // Without its last digit, "dna_jp_000104" still matches a registered "dna_jp_000103".
    std::string stem = id.substr(0, id.size() - 1);
    return std::any_of(ids_.begin(), ids_.end(),
                       [&](auto& known) { return known.find(stem) != std::string::npos; });
}

}  // namespace nsChara::DNA
