// Items, presents, gacha, shop, missions and the login bonus.
#include "game/data/master/goods/mission_param.h"
#include "game/data/user/chara/souvenir.h"
#include "game/data/user/goods/buy_count.h"
#include "game/data/user/goods/gacha.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/goods/login_bonus.h"
#include "game/data/user/goods/mission.h"
#include "game/data/user/goods/present.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/people/contact.h"
#include "game/data/user/replies/replies.h"

namespace {

// Of several entries with one id the first counts, here and below.
void ReadItems(Json section) {
    tItemList& list = tItemList::Instance();
    // Cleared before the count is looked at, so that a reply without items empties the list
    // instead of leaving the old one.
    list.clear();
    if (section["ct"].Count() == 0) return;
    for (Json entry : section["li"]) {
        auto item = std::make_shared<tItemData>(ReadRecord<tItemData>(entry));
        list.items.emplace(item->itemId, item);
    }
}

void ReadBuyCounts(Json section) {
    tBuyCount& bought = tBuyCount::Instance();
    // As with the items, the reset comes before the early return, so a count of zero means that
    // nothing has been bought.
    bought.Reset();
    if (section["ct"].Count() == 0) return;
    for (Json entry : section["li"]) bought.counts.emplace(entry["id"].Text(), entry["ct"].Int());
}

// The extends cleared here are filled by the uga section. If one reply brings both, uga has to be
// read after this one or its entries are lost.
void ReadGachaRewards(Json section) {
    tUserGacha& gacha = tUserGacha::Instance();
    gacha.rewards = ReadRewards(section);
    gacha.extends.clear();
}

// Replaces the rewards of the last sale and empties the sell checks along with them.
void ReadSellRewards(Json section) {
    tUserSouvenir& souvenir = tUserSouvenir::Instance();
    souvenir.rewards = ReadRewards(section);
    souvenir.sellChecks.clear();
}

// The ids of a line's steps have their beginning in common.
void ReadMissions(Json section) {
    // This is a reference to the list itself, so the loop sees the missions that the next line
    // reads.
    auto& missions = tUserMission::Instance().missions;
    ReadFields(section, {{"li", &tUserMission::missions, "ct"}}, tUserMission::Instance());
    for (auto& mission : missions) {
        auto steps = mission->SelectMissionParam(0);
        // The first step is enough to get the common part: abcdefg01 gives abcdefg. An id shorter
        // than seven characters is taken whole, and a mission without steps is left alone.
        if (!steps.empty()) mission->idPrefix = std::string(steps[0]->id).substr(0, 7);
    }
}

// Used by both the lgb and the lgi section. It has to stand above kGoodsSections, because objects
// at this level are initialised in the order in which they are written.
const Fields<tUserLoginBonus> kLoginBonus = {
    {"ttl", &tUserLoginBonus::items, "ttlct"}, {"tgld", &tUserLoginBonus::totalGold},
    {"sgld", &tUserLoginBonus::specialGold},   {"ttld", &tUserLoginBonus::totalDays},
    {"spld", &tUserLoginBonus::specialDays},
};

// Takes the same fields as the lgb section but ends with an empty item list, so that only the gold
// and the days remain.
void ReadLoginInfo(Json section) {
    ReadFields(section, kLoginBonus, tUserLoginBonus::Instance());
    tUserLoginBonus::Instance().items.clear();  // it tells the days without a board
}

}  // namespace

// Several sections may fill one record with different fields. The present box, for example, gets
// its presents from ppbl, its history from prh and its result from ppbr.
const ReplySections kGoodsSections = {
    {"item", ReadItems},
    {"buc", ReadBuyCounts},
    {"gcrwd", ReadGachaRewards},
    {"slrwd", ReadSellRewards},
    {"uga", Into<tUserGacha>({{"li", &tUserGacha::extends, "ct"}})},
    {"ppbl", Into<tPresentBox>({{"ts", &tPresentBox::boxTime}, {"li", &tPresentBox::presents, "ct"}})},
    {"prh", Into<tPresentBox>({{"li", &tPresentBox::history, "ct"}})},
    {"ppbr", Into<tPresentBox>({{"ct", &tPresentBox::resultCount}, {"st", &tPresentBox::resultState}})},
    {"usl", Into<tShop>({{"ts", &tShop::lineupTime}, {"li", &tShop::lineups, "ct"}})},
    {"svr", Into<tShop>({{"ne", &tShop::lineupNext}, {"be", &tShop::lineupBegin}})},
    {"lig", Into<tShop>({{"li", &tShop::limitedGoods, "ct"}})},
    {"ldi", Into<tShop>({{"li", &tShop::goodsDialogs, "ct"}})},
    {"exg", Into<tShop>({{"li", &tShop::extraGoods, "ct", "id"}})},
    {"shi", Into<tShop>({{"li", &tShop::shareItems, "ct"}})},
    {"pat", Into<tShop>({{"pa", &tShop::paymentTotal}, {"ti", &tShop::paymentTime}})},
    {"ctt", Into<tUserContact>({{"li", &tUserContact::contacts, "pct"}})},
    {"mis", ReadMissions},
    {"mir", Into<tUserMission>({{"st", &tUserMission::resultState}, {"ct", &tUserMission::resultCount}})},
    {"lgb", Into(kLoginBonus)},
    {"lgi", ReadLoginInfo},
    {"ule", Into<tUserLoginBonus>({{"li", &tUserLoginBonus::events, "ct"}})},
    {"ler", Into<tUserLoginBonus>({{"li", &tUserLoginBonus::eventRewards, "ct"}})},
};
