// Recoveries and expansions are all one request: so many of an item for a record of the use-items.
#pragma once

#include "game/data/master/goods/item_param.h"
#include "game/data/user/goods/item.h"
#include "game/menu/dialog_node.h"
#include "game/net/net_param.h"

// The request takes the question's place, and hands `result` to whoever comes after it.
inline void RequestUse(CMenuDialog& question, const char* request, const tUseItemParam* use,
                       const std::string& paymentId, unsigned price, Ref* result) {
    tItemList& items = tItemList::Instance();
    items.sendAct = use->id;
    items.sendItem = paymentId;
    items.sendItemNum = static_cast<int>(price);
    question.ReplaceScene(request, false, CNetParam::create(result));
}
