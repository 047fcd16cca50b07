// Whom an event's accompany bonus means: a character, with a "*" in front also what it evolved from, with a
// "*" behind also what it evolves into.
#pragma once

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/quest/world_param.h"

namespace nsAccompanyBonus {

using Charas = std::vector<const tCharaParam*>;
using Ids = std::vector<std::string>;
using Finder = void (*)(const std::string& id, const Charas& charas, Ids* ids);

// Adds an entry also when nobody is meant.
void TryConvertCharasInsert(const std::string& pattern, int value, const Charas& charas,
                            std::vector<tWorldParam::tAccompanyBonusChara>* entries);
std::vector<Finder> AnalyzeTildeToFindFunc(const std::string& pattern);

void FindSingleChara(const std::string& id, const Charas& charas, Ids* ids);
// The nearest forms come first.
void FindEvolveCharaUp(const std::string& id, const Charas& charas, Ids* ids);
void FindEvolveCharaDown(const std::string& id, const Charas& charas, Ids* ids);

}  // namespace nsAccompanyBonus
