#pragma once

#include <string>

#include "game/data/user/fields.h"

// One thing won: in a quest, a gacha, a mission, a raid or by a sale.
struct tRewardData {
    static constexpr int kClear = 1, kFirstClear = 2;  // `rtValue` of a quest's; others were dropped

    uint32_t type = UINT32_MAX;
    std::string rewardId;
    uint32_t num = 0;
    bool isNew = false;
    int slot = 0;
    int rtValue = 0;

    static const Fields<tRewardData> kFields;
};

// The rewards of a reply section.
std::vector<tRewardData> ReadRewards(Json section);
