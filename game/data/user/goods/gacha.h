#pragma once

#include <string>
#include <vector>

#include "game/data/user/goods/reward.h"
#include "game/data/user/section.h"

struct tGachaExtendData {
    std::string gachaId;
    std::vector<std::string> texts;
    int tcValue = 0;

    static const Fields<tGachaExtendData> kFields;
};

struct tUserGacha : UserSection<tUserGacha> {
    std::string sendGachaDetailId;
    std::string sendItemId;  // what the draw is paid with
    int sendItemCount = 0;
    std::string rateGachaId;  // whose rates the web page shows
    std::vector<tRewardData> rewards;
    std::vector<tGachaExtendData> extends;
};
