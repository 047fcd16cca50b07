// What the screens of the gacha share: the order of the gachas, which of them are new, the eggs of a draw,
// and the lot that chooses its show.
#pragma once

#include <map>

#include "game/data/master/goods/gacha_param.h"
#include "game/data/user/goods/reward.h"

namespace CGachaTrait {

using Gachas = std::vector<const tGachaParam*>;
using Details = std::vector<const tGachaDetailParam*>;
using Eggs = std::vector<const tEggParam*>;

// --- On offer ---
// The highest priority first, then the highest number.
Gachas SortRecords(Gachas gachas);
// Those with which the player can draw now.
Gachas SelectRecords(Time now);
Details SelectDetails(Time now, const tGachaParam& gacha);
// The one that the guide teaches: the first of the gacha with the lowest id. Null when there is none.
const tGachaDetailParam* TaughtDraw(Time now);
unsigned GetPurchaseNumber(const tGachaDetailParam& detail);
inline std::string MakeImagePath(const std::string& name) { return "UI/gacha/" + name; }

// --- Seen ---
inline constexpr const char* mIdentifier = "gacha";
bool HasNewItem(Time now);
bool IsNewItem(const tGachaParam* gacha);
void Memorize(const tGachaParam* gacha);
void Save();

// --- What was drawn: the characters among the rewards, and their eggs ---
std::vector<tRewardData> CollectRewards(const std::vector<tRewardData>& rewards);
Eggs CollectRecords(const std::vector<tRewardData>& rewards);
const tEggParam* FindEgg(const tCharaParam* chara);
// How many there are of each rarity.
std::map<int, unsigned> TallyRecords(const Eggs& eggs);

// --- Lots ---
using Weights = std::vector<std::pair<std::string, int>>;
// From "R4={A:40/B:60};R5={C:100}".
std::map<std::string, Weights> CreateWeightDict(const std::string& text);
// The first name at which the sum of the weights reaches `lot`; so the first has one chance more than its
// weight, and the last one fewer. Empty without names.
std::string DrawLots(const Weights& weights, uint32_t lot);
std::string DrawLots(const Weights& weights);

}  // namespace CGachaTrait
