/*
 * Recognises items by their ids, builds the paths of their pictures, and lists what a paid use
 * costs.
 */
#include "game/data/master/goods/item_param.h"

#include "game/data/ids.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/picture.h"

bool tItemParam::IsValid(const char* id) { return HasPrefix(id, "itm"); }
// Free and bought gems have separate ids, and both count.
bool tItemParam::IsGem(const char* id) {
    return id && (!strcmp(id, nsItemId::kFreeGem) || !strcmp(id, nsItemId::kBoughtGem));
}
bool tItemParam::IsGold(const char* id) { return id && !strcmp(id, nsItemId::kGold); }

std::string tItemParam::GetIconPath() const {
    return PicturePath("UI/item/%s_icon.png", resource, tIconErrorPath);
}

// Any size but 0 gives the large picture.
std::string tItemParam::GetImagePath(int size) const {
    return PicturePath(size ? "UI/item/%s.png" : "UI/item/%s_s.png", resource, tIconErrorPath);
}

// Has two pairs in every case; the item is null where a price has just one part.
std::vector<std::pair<const char*, unsigned>> tUseItemParam::GetPaymentList() const {
    return {{item[0].OrNull(), count[0]}, {item[1].OrNull(), count[1]}};
}
