#pragma once

#include <map>
#include <string>

#include "game/data/user/fields.h"
#include "game/data/user/section.h"

struct tItemData {
    std::string itemId;
    int num = 0;
    uint32_t acquired = 0;  // when the last one was obtained

    static const Fields<tItemData> kFields;
};

// The player's items by id, and what the next request about one of them will say.
struct tItemList : UserSection<tItemList> {
    std::map<std::string, std::shared_ptr<tItemData>> items;

    std::string sendAct;
    std::string sendItem;
    int sendItemNum = 0;
    int sendSellGold = 0;

    std::shared_ptr<tItemData> Find(const std::string& itemId) const;
    int NumItem(const std::string& itemId) const;
    void clear();
};
