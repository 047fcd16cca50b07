// How goods are shown: badge, tray, time left, and the words that fill the places in the shop's texts.
#pragma once

#include "engine/ui/widgets.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/shop/rules.h"

struct tItemParam;

namespace CShopTrait {

// --- Widgets. Each answers whether there is something to show. ---
bool SetItemBadge(ImageView* image, const RecordText& badge);
// Three frames, separated by ";": the button, the pressed button and its "img_line". An empty one stays as it
// is.
bool SetItemTray(Button* button, const std::string& tray);
std::string ToTrayPath(const tShopVarietyParam* goods);

template <class Product>
bool SetItemDuration(TextBMFont* text, const Product* goods, Time now) {
    return CMenuTrait::SetDuration(text, goods, now, [](const Product* record, Time at) {
        return CGameTool::MenuData::EventLimitSec(record->eventId, at);
    });
}
bool SetItemDuration(TextBMFont* text, const tShopVarietyParam* goods, Time now);

// --- Variety goods and their price. Only items have a number and a unit; a notation is both: "× 5". ---
std::string MakeProductName(const tShopVarietyParam* goods);
std::string MakeProductNumber(const tShopVarietyParam* goods);
std::string MakeProductUnit(const tShopVarietyParam* goods);
std::string MakeProductNotation(const tShopVarietyParam* goods);
std::string MakeIconPath(const tShopVarietyParam* goods);
std::string MakePriceName(const tShopVarietyParam* goods);
std::string MakePriceNumber(const tShopVarietyParam* goods);
std::string MakePriceUnit(const tShopVarietyParam* goods);
std::string MakePriceNotation(const tShopVarietyParam* goods);
std::string MakePriceImagePath(const tShopVarietyParam* goods);
// Gold with commas.
std::string MakeNumericText(const tItemParam* item, int count);

// --- For CStringTrait::Replace ---
using Keywords = std::map<std::string, std::string>;
Keywords CreateKeywordDict(const tShopGoldParam* goods);
Keywords CreateKeywordDict(const tShopVarietyParam* goods);
Keywords CreateKeywordDict(const tItemParam* item, unsigned count);

}  // namespace CShopTrait
