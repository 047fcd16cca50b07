/*
 * Maps the short keys of a character to its members, and handles the player's list of characters
 * together with the values for the next request. Prices and awakening limits come from the master
 * data through FindParam() and FindRareParam(), and either one being null gives 0 or false.
 * Planned item use gathers in sendUseItems until ClearSendingParam() drops it.
 */
#include "game/data/user/chara/chara.h"

#include "game/data/master/chara/chara_param.h"
#include "game/data/user/goods/item.h"

const Fields<tUserCharaOne> tUserCharaOne::kFields = {
    {"so", &tUserCharaOne::slotId},     {"id", &tUserCharaOne::charaId}, {"lc", &tUserCharaOne::lockValue},
    {"st", &tUserCharaOne::stateValue}, {"lv", &tUserCharaOne::level},   {"ep", &tUserCharaOne::exp},
    {"pu", &tUserCharaOne::puValue},    {"d1", &tUserCharaOne::dnaIds},  {"sm", &tUserCharaOne::smValue},
    {"ei", &tUserCharaOne::eiValue},    {"hh", &tUserCharaOne::hhValue}, {"uq", &tUserCharaOne::uqValue},
    {"ce", &tUserCharaOne::ceValue},    {"cs", &tUserCharaOne::csValue}, {"ch", &tUserCharaOne::chValue},
    {"si", &tUserCharaOne::siValue},    {"mo", &tUserCharaOne::moValue}, {"mv", &tUserCharaOne::mvValue},
    {"bl", &tUserCharaOne::bonusLevel}, {"gt", &tUserCharaOne::gtValue},
};

const tCharaParam* tUserCharaOne::FindParam() const { return tCharaParam::Find(charaId.c_str()); }

unsigned tUserCharaOne::GetSellValue() const {
    auto* param = FindParam();
    auto* rarity = param ? param->FindRareParam() : nullptr;
    if (!rarity) return 0;
    // Bonus levels don't raise the price: level 10 with 3 bonus levels and a sellPrice of 5 gives
    // 50, not 65.
    return param->IsSellOnly() ? rarity->sellAlienPrice : level * rarity->sellPrice;
}

std::shared_ptr<tUserCharaOne> tUserChara::GetUserCharaBySlotId(int slotId) const {
    for (auto& chara : charas)
        if (chara->slotId == slotId) return chara;
    return nullptr;
}

Records<tUserCharaOne> tUserChara::GetUserCharas(std::span<const int> slotIds) const {
    Records<tUserCharaOne> found;
    for (int slotId : slotIds) found.push_back(GetUserCharaBySlotId(slotId));
    return found;
}

// Only the received data goes; pending send values stay until ClearSendingParam().
void tUserChara::Reset() {
    charas.clear();
    idml = 0;
}

// Works by exception: everything returns to its default except what is carried over here. A new
// member that must outlive a request has to be added to this list.
void tUserChara::ClearSendingParam() {
    tUserChara fresh;
    fresh.charas = std::move(charas);
    fresh.idml = idml;
    fresh.sendLock = sendLock;
    fresh.sendItemId = sendItemId;
    fresh.isSendPending = isSendPending;
    *this = std::move(fresh);
}

// Calls add up: 2 and then 3 of the same item plan a use of 5.
void tUserChara::SetSendParam_UseItem(const std::string& itemId, int count) { sendUseItems[itemId] += count; }

int tUserChara::CalcUseItemValue(const std::string& itemId) const {
    int held = tItemList::Instance().NumItem(itemId);
    auto planned = sendUseItems.find(itemId);
    // Holding 5 with 3 planned leaves 2; holding 4 with 6 planned leaves 0, not a negative number.
    return planned == sendUseItems.end() ? held : std::max(0, held - planned->second);
}

bool tUserChara::CheckAwakeMax(const tUserCharaOne& chara) {
    auto* param = chara.FindParam();
    auto* rarity = param ? param->FindRareParam() : nullptr;
    // With a dnaFrameCnt of 3 the limit is reached at the fourth awakening.
    return rarity && chara.TimesAwakened() >= rarity->dnaFrameCnt + 1;
}

bool tUserChara::CheckMiracleMutation(const tUserCharaOne& chara) {
    // CheckAwakeMax() has to come first: it is false when FindParam() is null, so the pointer is
    // only followed when there is one.
    return CheckAwakeMax(chara) && tCharaParam::Find(chara.FindParam()->maxAwakeEvoId);
}
