#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/app/base/time/time.h"
#include "game/data/user/fields.h"
#include "game/data/user/section.h"

struct tLineupData {
    std::string lineupId;
    std::set<std::string> goodsIds;

    static const Fields<tLineupData> kFields;
};

struct tLimitedGoods {
    std::string goodsId;
    uint32_t limitTime = 0;

    static const Fields<tLimitedGoods> kFields;
};

// A dialog that leads players to the shop.
struct tGoodsDialog {
    std::string title;
    std::string body;

    static const Fields<tGoodsDialog> kFields;
};

struct tShareItemOne {
    std::string shareId;
    std::string name;
    std::string shText;
    uint32_t rtValue = 0;
    std::string itemId;
    int count = 0;

    static const Fields<tShareItemOne> kFields;
};

struct tShop : UserSection<tShop> {
    std::string sendShopId;
    std::string sendItemId;  // what the goods are paid with
    int sendItemCount = 0;
    int sendAge = 0;
    std::string sendGoodsId;
    std::string sendShareId;
    int sendShareRt = 0;

    std::vector<tShareItemOne> shareItems;
    int paymentTotal = 0;
    uint32_t paymentTime = 0;
    std::vector<tLimitedGoods> limitedGoods;
    std::vector<tGoodsDialog> goodsDialogs;
    std::vector<tLineupData> lineups;
    uint32_t lineupTime = 0;  // when the lineups were made; they hold from `lineupBegin` to `lineupNext`
    uint32_t lineupBegin = 0;
    uint32_t lineupNext = 0;
    uint32_t lineupTick = 0;              // visits to the variety shop, which changes its pictures each time
    std::vector<std::string> extraGoods;  // offered after a result

    // The next visit asks the server for new lineups.
    void ForceUpdate() { lineupTime = 0; }
    bool ShouldUpdate(Time now) const;
    bool IsFirstVisit(Time now) const { return now < lineupBegin; }
    void Clear() { *this = {}; }
};
