/*
 * Maps the shop's records to their reply keys and decides when the lineups have to be asked for
 * again.
 */
#include "game/data/user/goods/shop.h"

// The goods ids go into a set, so an id listed twice is kept once.
const Fields<tLineupData> tLineupData::kFields = {{"id", &tLineupData::lineupId},
                                                  {"li", &tLineupData::goodsIds, "", "id"}};

const Fields<tLimitedGoods> tLimitedGoods::kFields = {{"id", &tLimitedGoods::goodsId},
                                                      {"lt", &tLimitedGoods::limitTime}};

const Fields<tGoodsDialog> tGoodsDialog::kFields = {{"ti", &tGoodsDialog::title},
                                                    {"bo", &tGoodsDialog::body}};

const Fields<tShareItemOne> tShareItemOne::kFields = {
    {"id", &tShareItemOne::shareId}, {"na", &tShareItemOne::name},   {"sh", &tShareItemOne::shText},
    {"rt", &tShareItemOne::rtValue}, {"it", &tShareItemOne::itemId}, {"ic", &tShareItemOne::count},
};

// Lineups made at 150 for 100 to 200 hold at 180 and are due at 200. A lineupTime of 0, as
// ForceUpdate leaves it, makes them due at once.
bool tShop::ShouldUpdate(Time now) const {
    bool isCurrent = lineupTime != 0 && lineupBegin <= lineupTime && lineupTime < lineupNext;
    return !isCurrent || now >= lineupNext;
}
