/*
 * Reads the parts of a quest's answers that need more than a field table, and looks up the world,
 * stage and first-clear reward of the current quest.
 */
#include "game/data/user/quest/quest.h"

#include <algorithm>

#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"

void ReadValue(Json flags, tQuestWaveDropData& out) {
    // Appends in order, so a flag's position is kept; `out` must start empty or old flags stay in
    // front.
    for (Json flag : flags) out.drops.push_back(flag.Flag());
}

void ReadValue(Json bonus, tQuestLuckBonus& out) {
    static const Fields<tQuestLuckBonus> kFields = {{"na", &tQuestLuckBonus::name},
                                                    {"ca", &tQuestLuckBonus::chara},
                                                    {"lu", &tQuestLuckBonus::luck},
                                                    {"irw", &tQuestLuckBonus::hasReward}};
    ReadFields(bonus, kFields, out);
    // Must follow ReadFields, which sets hasReward. At 0 or below, `rwd` isn't read and the
    // rewards stay as they were.
    if (out.hasReward > 0) out.rewards = ReadRewards(bonus["rwd"]);
}

const Fields<tChallengeEventQuest::tChallengeReward> tChallengeEventQuest::tChallengeReward::kFields = {
    {"id", &tChallengeReward::rewardId}, {"ct", &tChallengeReward::count}};

const Fields<tBossEventQuest::tBonusChara> tBossEventQuest::tBonusChara::kFields = {
    {"id", &tBonusChara::charaId}, {"rt", &tBonusChara::rate}};

const tWorldParam* tQuestGameData::FindWorld() const { return tWorldParam::Find(worldId.c_str()); }

const tStageParam* tQuestGameData::FindStage() const { return tStageParam::Find(stageId.c_str()); }

bool tQuestGameData::IsExistFirstClearReward() const {
    // One such reward is enough; an empty list gives false.
    return std::ranges::count(rewards, tRewardData::kFirstClear, &tRewardData::rtValue) > 0;
}
