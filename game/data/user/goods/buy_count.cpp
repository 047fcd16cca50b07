/*
 * Answers purchase counts without adding entries; goods never bought count 0.
 */
#include "game/data/user/goods/buy_count.h"

int tBuyCount::Count(const std::string& goodsId) const {
    auto found = counts.find(goodsId);
    return found == counts.end() ? 0 : found->second;
}
