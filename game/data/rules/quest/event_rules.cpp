/*
 * Reads a world's bonus characters out of its text and looks up what a quest has earned.
 * GetBonusChara splits the list at "|" and hands each entry to Execute, which widens the id
 * pattern with ParseId, reads the numbers with ParseValue and adds them into one shared map.
 * GetBonusValue then searches that map by character id and level of awakening.
 */
#include "game/data/rules/quest/event_rules.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

#include "game/app/base/numbers.h"
#include "game/app/base/text/text.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/event/reward_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/user/quest/quest.h"

namespace CEventTrait {

namespace CBonusCharaParser {

std::vector<std::string> ParseId(const std::string& pattern, const std::vector<const tCharaParam*>& charas) {
    // For "*cha0100*" first is 1 and the length 7 + 1 - 1 = 7, which leaves "cha0100". Without
    // min, a pattern of stars alone would pass npos as the start and substr would throw.
    size_t first = std::min(pattern.find_first_not_of('*'), pattern.size());
    const std::string base = pattern.substr(first, pattern.find_last_not_of('*') + 1 - first);
    std::vector<std::string> ids{base};

    // Builds a map of single evolution steps in the wanted direction and walks it from the base.
    // emplace keeps the first entry for a key, so if two characters evolve into the same one, only
    // the earlier in the list is followed back.
    auto follow = [&](bool backwards) {
        std::unordered_map<std::string, std::string> links;
        for (auto* chara : charas) {
            std::string earlier = chara->id, later = chara->evoId;
            if (!later.empty()) backwards ? links.emplace(later, earlier) : links.emplace(earlier, later);
        }
        for (auto link = links.find(base); link != links.end(); link = links.find(link->second)) {
            if (std::ranges::count(ids, link->second)) break;  // evolutions that go round in a ring
            ids.push_back(link->second);
        }
    };
    if (pattern.starts_with('*')) follow(true);
    if (pattern.ends_with('*')) follow(false);
    return ids;
}

template <class Value>
std::vector<Value> ParseValue(const std::string& text) {
    std::vector<Value> values;
    for (auto& piece : CAppTool::split(text, ",")) {
        // Chosen at compile time for each value type. strtof yields 0 for a piece that doesn't
        // start with a number.
        if constexpr (std::is_integral_v<Value>)
            values.push_back(CAppTool::StringConvertToInt(piece));
        else
            values.push_back(std::strtof(piece.c_str(), nullptr));
    }
    return values;
}

template <class Value>
void Execute(Time now, const std::string& entry, tBonusMap<Value>* bonuses) {
    using Limits = std::numeric_limits<Value>;
    std::vector<std::string> fields = CAppTool::split(entry, ":");
    if (fields.empty()) return;
    std::vector<Value> values = ParseValue<Value>(fields.back());
    for (auto& id : ParseId(fields.front(), tCharaParam::Select(now))) {
        std::vector<Value>& sums = (*bonuses)[id];
        // Never shrinks, so values of an earlier entry survive a shorter one: 1,2 followed by 5
        // gives 6,2.
        sums.resize(std::max(sums.size(), values.size()));
        // Each sum is formed and clamped as a double, so large ints stop at their limit instead of
        // overflowing.
        for (size_t i = 0; i < values.size(); ++i)
            sums[i] = std::clamp<double>(double(sums[i]) + values[i], Limits::lowest(), Limits::max());
    }
}

}  // namespace CBonusCharaParser

template <class Value>
tBonusMap<Value> GetBonusChara(Time now, const std::string& worldId) {
    tBonusMap<Value> bonuses;
    auto* world = tWorldParam::Find(worldId.c_str());
    if (!world || !tWorldParam::IsEnableData(world, now)) return bonuses;
    for (auto& entry : CAppTool::split(world->eventBonusChara, "|"))
        CBonusCharaParser::Execute(now, entry, &bonuses);
    return bonuses;
}

template <class Value>
std::pair<Value, bool> GetBonusValue(const tBonusMap<Value>& bonuses, const CCharaOriginalStatus& chara) {
    const char* id = chara.Param().Id();
    auto found = id ? bonuses.find(id) : bonuses.end();
    // The level counts from 0: with the values 1,2 level 1 gets 2, and level 2 has no bonus.
    if (found == bonuses.end() || chara.Awake() >= found->second.size()) return {0, false};
    return {found->second[chara.Awake()], true};
}

// The template bodies aren't in the header, so each value type that callers use has to be
// instantiated here.
template tBonusMap<int> GetBonusChara(Time, const std::string&);
template tBonusMap<float> GetBonusChara(Time, const std::string&);
template std::pair<int, bool> GetBonusValue(const tBonusMap<int>&, const CCharaOriginalStatus&);
template std::pair<float, bool> GetBonusValue(const tBonusMap<float>&, const CCharaOriginalStatus&);

tAchievement MakeAchievement(const tQuestGameData& quest) {
    auto* world = quest.FindWorld();
    // Until the boss event has ended, both the ranking and the list of rewards stay empty.
    if (!world || !quest.bossEvent.isEnd) return {};
    return {world->rankingId.str(), {quest.bossEvent.rewardIds.rbegin(), quest.bossEvent.rewardIds.rend()}};
}

tRewardItems MakeRewardItems(const std::string& rankingId, const std::string& achievementId) {
    auto* ranking = tRankingRewardParam::Find(rankingId.c_str());
    // Each lookup needs the one before it, so an unknown ranking or achievement ends in an empty
    // list.
    CRewardParam* achievements = ranking ? ranking->AchievementParam() : nullptr;
    auto* reached = achievements ? achievements->Find(achievementId) : nullptr;
    if (!reached) return {};
    tRewardItems items;
    // Rewards without an id or with a count of 0 are left out.
    for (auto& reward : reached->rewards)
        if (!reward.id.empty() && reward.count != 0) items.emplace_back(reward.id, reward.count);
    return items;
}

const tStageParam* FindEnableStoryStageParamId(Time now, const std::string& worldId) {
    std::vector<const tStageParam*> stages;
    tStageParam::Find_OpenStage(worldId.c_str(), now, &stages);
    // The order in which Find_OpenStage fills the list decides which story wins.
    auto story = std::ranges::find_if(stages, &tStageParam::IsStory);
    return story == stages.end() ? nullptr : *story;
}

}  // namespace CEventTrait
