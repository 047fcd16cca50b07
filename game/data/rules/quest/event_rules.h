// The rules of events that need no screen (CEventTrait): who fights with a bonus, and what a quest has
// earned. What screens share is in game/quest/event_trait.h.
#pragma once

#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "game/app/base/time/time.h"

class CCharaOriginalStatus;
struct tCharaParam;
struct tQuestGameData;
struct tStageParam;

namespace CEventTrait {

// --- Bonus characters. A world lists them as "*cha0100*:1,2|cha0200:5"; values are int or float. ---

// By character id, a value for each level of awakening.
template <class Value>
using tBonusMap = std::unordered_map<std::string, std::vector<Value>>;

// Empty for a world that isn't in force.
template <class Value>
tBonusMap<Value> GetBonusChara(Time now, const std::string& worldId);

// The value, and whether there is one.
template <class Value>
std::pair<Value, bool> GetBonusValue(const tBonusMap<Value>& bonuses, const CCharaOriginalStatus& chara);
template <class Value>
std::pair<Value, bool> GetBonusValue(Time now, const std::string& worldId,
                                     const CCharaOriginalStatus& chara) {
    return GetBonusValue(GetBonusChara<Value>(now, worldId), chara);
}

namespace CBonusCharaParser {
// A "*" in front adds what the character has evolved from, one behind what it evolves into.
std::vector<std::string> ParseId(const std::string& pattern, const std::vector<const tCharaParam*>& charas);
template <class Value>
std::vector<Value> ParseValue(const std::string& text);
// Adds one entry to what the map holds already.
template <class Value>
void Execute(Time now, const std::string& entry, tBonusMap<Value>* bonuses);
}  // namespace CBonusCharaParser

// --- Rewards ---

struct tAchievement {
    std::string rankingId;
    std::vector<std::string> rewardIds;  // reached by this quest, the last one first
};
tAchievement MakeAchievement(const tQuestGameData& quest);

// Ids of items or products with their counts.
using tRewardItems = std::vector<std::pair<std::string, int>>;
tRewardItems MakeRewardItems(const std::string& rankingId, const std::string& achievementId);

// The first open story of the world, or null.
const tStageParam* FindEnableStoryStageParamId(Time now, const std::string& worldId);

}  // namespace CEventTrait
