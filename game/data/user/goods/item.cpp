/*
 * Reads item records and looks them up by id; an unknown id gives null from Find and so 0 from
 * NumItem.
 */
#include "game/data/user/goods/item.h"

const Fields<tItemData> tItemData::kFields = {
    {"id", &tItemData::itemId}, {"nu", &tItemData::num}, {"acq", &tItemData::acquired}};

std::shared_ptr<tItemData> tItemList::Find(const std::string& itemId) const {
    auto found = items.find(itemId);
    return found == items.end() ? nullptr : found->second;
}

int tItemList::NumItem(const std::string& itemId) const {
    auto item = Find(itemId);
    return item ? item->num : 0;
}

// Assigning a fresh list also drops the values waiting for the next request.
void tItemList::clear() { *this = {}; }
