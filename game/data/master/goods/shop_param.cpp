/*
 * Answers what the shop's lists need to know of its products: whether they are sold now, which
 * pictures to show, and which bonuses come with them. Gems, gold and ships are separate record
 * types with much the same methods, so the shared rules stand in the helpers at the top. Gems add
 * a sale priority for each place in the shop and a shortcut that packs several values into one
 * text.
 */
#include "game/data/master/goods/shop_param.h"

#include "game/app/base/text/text.h"
#include "game/app/base/text/text_format.h"
#include "game/data/ids.h"
#include "game/data/picture.h"
#include "game/data/rules/quest/event_terms.h"

namespace {

// A template, because the record types share the fields enable and eventId but no base that
// declares them. The record must not be null.
template <class Product>
bool isSold(const Product& product, Time now) {
    return product.enable > 0 && CGameTool::MenuData::IsEnableEvent(product.eventId, now);
}

// The bonus lists have two entries even when nothing is given, so being non-empty says nothing: an
// entry counts when it has both an id and a count other than 0.
bool hasBonus(const BonusList& bonuses) {
    return std::any_of(bonuses.begin(), bonuses.end(),
                       [](auto& bonus) { return bonus.first && bonus.second; });
}

std::string badgePath(RecordText badge) { return badge ? badge : kMissingIcon; }

constexpr const char* kItemIcon = "UI/item/%s.png";
constexpr const char* kShipIcon = "UI/spaceship/%s.png";
constexpr const char* kBanner = "banner/shop/%s.png";

}  // namespace

// Each place has its own byte in salePriority, the lowest one for place 0: the top bit switches
// the sale on and the other seven hold the priority. With 0x8500, place 1 reads 0x85, so it is
// enabled with priority 5, while place 0 reads 0 and is not. Places after kRaid have no byte and
// must not reach the shift.
bool tShopGemParam::IsEnabled(tLocation place) const {
    return place <= kRaid && salePriority >> 8 * place & 0x80;
}

// Gives 0 to 127 without looking at the switch, so 0 can also mean a place where the sale is off;
// ask IsEnabled for that.
int tShopGemParam::GetSalePriority(tLocation place) const {
    return place <= kRaid ? salePriority >> 8 * place & 0x7f : 0;
}

bool tShopGemParam::HasBannerPath() const { return HasPicture(kBanner, banner); }
std::string tShopGemParam::GetBannerPath() const { return PicturePath(kBanner, banner); }
// Several picture names in one text, each closed by ";"; a tray given in the record replaces all
// of them.
std::string tShopGemParam::GetTrayPath() const { return tray ? tray : "frm_bse01;frm_bse02;frm_cmn01;"; }
bool tShopGemParam::HasIconPath() const { return HasPicture(kItemIcon, icon); }
std::string tShopGemParam::GetIconPath() const { return PicturePath(kItemIcon, icon); }
std::string tShopGemParam::GetBadgePath() const { return badgePath(badge); }
BonusList tShopGemParam::GetBonusList() const {
    return {{bonusId[0].OrNull(), bonusCount[0]}, {bonusId[1].OrNull(), bonusCount[1]}};
}
bool tShopGemParam::HasBonus() const { return hasBonus(GetBonusList()); }

// The icon is the part before the first "|": "a|b|c" gives "icon/shop/a.png". Without a bar, the
// whole text is the name. The cut text is a temporary that lasts until PicturePath has returned.
std::string tShopGemParam::GetShortcutIconPath() const {
    std::string text = shortcutIcon ? shortcutIcon : "";
    return PicturePath("icon/shop/%s.png", text.substr(0, text.find('|')).c_str());
}

bool tShopGemParam::HasShortcutContexts() const { return shortcutIcon && strchr(shortcutIcon, '|'); }

// The contexts are what follows the first bar, so "a|b|c" gives "b" and "c". HasShortcutContexts
// has to be asked first: it makes sure that strchr finds a bar and that adding 1 starts from a
// real position.
std::vector<std::string> tShopGemParam::GetShortcutContexts() const {
    return HasShortcutContexts() ? CAppTool::split(strchr(shortcutIcon, '|') + 1, "|")
                                 : std::vector<std::string>();
}

bool tShopGemParam::IsEnableData(const tShopGemParam* record, Time now) { return isSold(*record, now); }

bool tShopGoldParam::HasIconPath() const { return HasPicture(kItemIcon, icon); }
std::string tShopGoldParam::GetIconPath() const { return PicturePath(kItemIcon, icon); }
std::string tShopGoldParam::GetBadgePath() const { return badgePath(badge); }
// Has two entries in every case, with null ids where no bonus is given; call HasBonus to learn
// whether there is something to show.
BonusList tShopGoldParam::GetBonusList() const {
    return {{bonusId[0].OrNull(), bonusCount[0]}, {bonusId[1].OrNull(), bonusCount[1]}};
}
bool tShopGoldParam::HasBonus() const { return hasBonus(GetBonusList()); }
bool tShopGoldParam::IsEnableData(const tShopGoldParam* record, Time now) { return isSold(*record, now); }

// Ask this before showing the icon, because GetIconPath below formats the name without putting
// anything in place of a missing picture.
bool tShopShipParam::HasIconPath() const { return HasPicture(kShipIcon, icon); }
// The shop shows no stand-in for a ship.
std::string tShopShipParam::GetIconPath() const { return FormatText(kShipIcon, icon); }
std::string tShopShipParam::GetBadgePath() const { return badgePath(badge); }
// Ships keep each id together with its count, unlike gems and gold; the list brings them into the
// same form for hasBonus.
BonusList tShopShipParam::GetBonusList() const {
    return {{bonus[0].id.OrNull(), bonus[0].count}, {bonus[1].id.OrNull(), bonus[1].count}};
}
bool tShopShipParam::HasBonus() const { return hasBonus(GetBonusList()); }
bool tShopShipParam::IsEnableData(const tShopShipParam* record, Time now) { return isSold(*record, now); }

bool tShopVarietyParam::IsValid(const char* id) { return HasPrefix(id, "shv"); }
// The first three letters tell the kind of product, as "itm" does for "itm0001". A null productId
// gives an empty text, and a shorter one is returned whole.
std::string tShopVarietyParam::ProductIdentity() const {
    return std::string(productId ? productId : "").substr(0, 3);
}
std::string tShopVarietyParam::GetBadgePath() const { return badgePath(badge); }

bool tShopLineupParam::IsValid(const char* id) { return HasPrefix(id, "shl"); }
bool tShopLineupParam::IsEnableData(const tShopLineupParam* record, Time now) { return isSold(*record, now); }
