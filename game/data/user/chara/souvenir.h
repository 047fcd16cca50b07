#pragma once

#include <string>
#include <vector>

#include "game/data/user/goods/reward.h"
#include "game/data/user/section.h"

// What a sale of characters brought, and what the next one will say.
struct tUserSouvenir : UserSection<tUserSouvenir> {
    struct tSellCheckSaver {
        std::string itemId;
        int count;
    };

    std::vector<tRewardData> rewards;

    std::string sendSlotIds;
    int sendTotal = 0;
    int sendCount = 0;
    std::vector<tSellCheckSaver> sellChecks;
};
