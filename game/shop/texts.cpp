/*
 * Turns goods into what the shop's widgets and texts show. Names, numbers and units are made
 * separately for the product and for its price, then joined into a notation or put into a keyword
 * map that fills the placeholders of a text. An id that is no item yields an empty unit, and the
 * notation then shrinks to the number alone. Random goods take their time left from tShop rather
 * than from an event.
 */
#include "game/shop/texts.h"

#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/goods/shop.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"

namespace CShopTrait {

namespace {

std::string unitOf(const char* id) { return tItemParam::Find(id) ? tItemParam::GetUnit() : ""; }

// The unit comes first: "×" and "5" give "× 5".
std::string toNumericNotation(const std::string& number, const std::string& unit) {
    return unit.empty() ? number : unit + " " + number;
}

}  // namespace

// --- Widgets ---

bool SetItemBadge(ImageView* image, const RecordText& badge) {
    if (!badge.empty()) CAppUIUtil::SetImageAuto(image, badge + ".png");
    if (image) image->setVisible(!badge.empty());
    // Answers by the badge alone, even when there is no image.
    return !badge.empty();
}

bool SetItemTray(Button* button, const std::string& tray) {
    std::vector<std::string> frames = CStringTrait::Split(tray, CStringTrait::Pattern{";"});
    // Anything but exactly three frames leaves the button untouched.
    if (!button || frames.size() != 3) return false;
    if (!frames[0].empty()) button->loadTextureNormal(frames[0] + ".png", PictureSource::Frame);
    if (!frames[1].empty()) button->loadTexturePressed(frames[1] + ".png", PictureSource::Frame);
    if (!frames[2].empty()) CAppUIUtil::SetImageAuto(button, "img_line", frames[2] + ".png");
    return true;
}

std::string ToTrayPath(const tShopVarietyParam* goods) {
    return tStringParam::Value(FormatText("Shop.Variety.Tray.%s", ToGroupText(goods)).c_str());
}

bool SetItemDuration(TextBMFont* text, const tShopVarietyParam* goods, Time now) {
    // The explicit template argument keeps this overload from calling itself.
    if (goods->group != kRandomGroup) return SetItemDuration<tShopVarietyParam>(text, goods, now);
    // A lineup due at 100 and seen at 130 gives 0, not -30.
    return CMenuTrait::ShowRemaining(text, true, std::max<Time>(0, tShop::Instance().lineupNext - now));
}

// --- Variety goods and their price ---

std::string MakeProductName(const tShopVarietyParam* goods) {
    // The record's own name wins over the product's.
    return goods->name ? goods->name.str() : ProductName(goods->productId);
}

std::string MakeProductNumber(const tShopVarietyParam* goods) {
    const tItemParam* item = tItemParam::Find(goods->productId);
    return item ? MakeNumericText(item, goods->productCount) : "";
}

std::string MakeProductUnit(const tShopVarietyParam* goods) { return unitOf(goods->productId); }

std::string MakeProductNotation(const tShopVarietyParam* goods) {
    return toNumericNotation(MakeProductNumber(goods), MakeProductUnit(goods));
}

std::string MakeIconPath(const tShopVarietyParam* goods) { return ProductPicture(goods->productId); }

std::string MakePriceName(const tShopVarietyParam* goods) { return ProductName(goods->expendableId); }

// Doesn't stop at an unknown item as MakeProductNumber does; MakeNumericText then passes an empty
// id on.
std::string MakePriceNumber(const tShopVarietyParam* goods) {
    return MakeNumericText(tItemParam::Find(goods->expendableId), goods->expendableCount);
}

std::string MakePriceUnit(const tShopVarietyParam* goods) { return unitOf(goods->expendableId); }

std::string MakePriceNotation(const tShopVarietyParam* goods) {
    return toNumericNotation(MakePriceNumber(goods), MakePriceUnit(goods));
}

// The count is 0 because only the picture is used.
std::string MakePriceImagePath(const tShopVarietyParam* goods) {
    return CreateProductTextDict(goods->expendableId, 0).image;
}

std::string MakeNumericText(const tItemParam* item, int count) {
    return CGameTool::MenuData::ItemNumStr(item ? item->id : "", count);
}

// --- Keywords. The texts that are downloaded have them in Japanese. ---

Keywords CreateKeywordDict(const tShopGoldParam* goods) {
    Keywords words{{"${初期総数}", CStringTrait::ConvertWithComma(goods->gainCount)}};  // the amount
    // Added after the amount, since the name may itself hold that placeholder: a gain of 12000
    // then appears in it with its comma.
    words.emplace("${商品名}", CStringTrait::Replace(goods->name, words));              // the name
    return words;
}

Keywords CreateKeywordDict(const tShopVarietyParam* goods) {
    return {{"${景品名}", MakeProductName(goods)},   {"${景品数}", MakeProductNumber(goods)},
            {"${景品単位}", MakeProductUnit(goods)}, {"${代価名}", MakePriceName(goods)},
            {"${代価数}", MakePriceNumber(goods)},   {"${代価単位}", MakePriceUnit(goods)}};
}

// The count is written without commas, and the unit is filled in even without an item.
Keywords CreateKeywordDict(const tItemParam* item, unsigned count) {
    return {{"${アイテム名}", item ? item->GetName() : ""},
            {"${数}", std::to_string(count)},
            {"${単位}", tItemParam::GetUnit()}};
}

}  // namespace CShopTrait
