/*
 * Turns a pattern with optional stars into the list of character ids that a bonus applies to. The
 * stars choose the finders, and each finder appends to the same list. The character itself
 * therefore comes first, then its earlier forms, then its later ones.
 */
#include "game/data/master/event/accompany_bonus.h"

namespace nsAccompanyBonus {

// More forms than any creature has: evolutions that go round in a ring must end, too.
constexpr int kMostForms = 100;

void TryConvertCharasInsert(const std::string& pattern, int value, const Charas& charas,
                            std::vector<tWorldParam::tAccompanyBonusChara>* entries) {
    std::string id = pattern;
    // Stars are removed wherever they stand, but only one at the very start or end adds a finder
    // below.
    std::erase(id, '*');
    Ids ids;
    for (Finder find : AnalyzeTildeToFindFunc(pattern)) find(id, charas, &ids);
    entries->push_back({value, ids});
}

std::vector<Finder> AnalyzeTildeToFindFunc(const std::string& pattern) {
    std::vector<Finder> finders = {FindSingleChara};
    if (pattern.starts_with('*')) finders.push_back(FindEvolveCharaDown);
    if (pattern.ends_with('*')) finders.push_back(FindEvolveCharaUp);
    return finders;
}

void FindSingleChara(const std::string& id, const Charas&, Ids* ids) {
    // An id without a record adds nothing here, yet FindEvolveCharaDown can still find forms that
    // evolve into it.
    if (tCharaParam::Find(id.c_str())) ids->push_back(id);
}

void FindEvolveCharaUp(const std::string& id, const Charas& charas, Ids* ids) {
    auto* chara = tCharaParam::Find(id.c_str());
    for (int form = 0; form < kMostForms && chara && chara->evoId; ++form) {
        // The id goes in before the next record is fetched, so it stays listed even if that fetch
        // gives null and ends the loop. In a ring the ids repeat until the limit.
        ids->push_back(chara->evoId);
        chara = chara->FindEvolution();
    }
}

void FindEvolveCharaDown(const std::string& id, const Charas& charas, Ids* ids) {
    std::string later = id;
    for (int form = 0; form < kMostForms; ++form) {
        // Each round scans the whole list for a form that evolves into the current one. If several
        // do, only the first in the list is followed.
        auto before = std::find_if(charas.begin(), charas.end(),
                                   [&](auto* chara) { return chara->evoId && later == chara->evoId; });
        if (before == charas.end()) break;
        ids->push_back(later = (*before)->id);
    }
}

}  // namespace nsAccompanyBonus
