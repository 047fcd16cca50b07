/*
 * Turns the reward list of a reply section into records.
 */
#include "game/data/user/goods/reward.h"

// A missing "ty" leaves UINT32_MAX, which keeps it apart from a type 0.
const Fields<tRewardData> tRewardData::kFields = {
    {"ty", &tRewardData::type},  {"id", &tRewardData::rewardId}, {"nu", &tRewardData::num},
    {"ne", &tRewardData::isNew}, {"sl", &tRewardData::slot},     {"rt", &tRewardData::rtValue},
};

std::vector<tRewardData> ReadRewards(Json section) {
    std::vector<tRewardData> rewards;
    // The count decides: at 0 the list is not looked at, even if it has entries.
    if (section["ct"].Count() > 0)
        for (Json entry : section["rl"]) rewards.push_back(ReadRecord<tRewardData>(entry));
    return rewards;
}
