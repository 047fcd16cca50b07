#pragma once

#include <map>
#include <string>

#include "game/data/user/section.h"

// How often the player has bought each of the goods.
struct tBuyCount : UserSection<tBuyCount> {
    std::map<std::string, int> counts;

    int Count(const std::string& goodsId) const;
    void Reset() { counts.clear(); }
};
