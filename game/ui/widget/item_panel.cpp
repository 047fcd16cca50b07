/*
 * Fills panels with an item's icon and the number the player owns. The InitItemPanel overloads
 * narrow down from panel to image to text by name and meet in the one that takes an item first,
 * which asks tItemList for the count. Counts on these panels carry colour tags, while those from
 * SetCount are plain.
 */
#include "game/ui/widget/item_panel.h"

#include "game/app/base/text/text_format.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/user/goods/item.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

namespace CGameTool {

std::string ItemPanel::GetTextFormat(int count, bool coloured) {
    // With colour, 12 becomes x$c{WHITE}12 and 0 becomes x$c{RED}0. A count below zero is red as
    // well and reads 0.
    std::string colour = count < 1 ? "$c{RED}" : "$c{WHITE}";
    return "x" + (coloured ? colour : "") + std::to_string(std::max(count, 0));
}

void ItemPanel::SetCount(TextBMFont* text, int count) {
    if (text) text->setString(GetTextFormat(count, false));
}

void ItemPanel::SetCount(Widget* widget, std::string_view text, int count) {
    SetCount(CAppUIUtil::GetText(widget, text), count);
}

void InitItemPanel_NumText(int count, TextBMFont* text) {
    // This text holds tags, so it goes through SetTextTag and not through setString as in
    // SetCount.
    if (text) CAppUIUtil::SetTextTag(text, ItemPanel::GetTextFormat(count, true));
}

void InitItemPanel(const tItemParam* item, ImageView* image, TextBMFont* text) {
    if (!item) return;
    if (image) CImageTrait::LoadData(image, item->GetIconPath());
    InitItemPanel_NumText(tItemList::Instance().NumItem(item->id), text);
}

void InitItemPanel(Widget* widget, const tItemParam* item, std::string_view image, std::string_view text) {
    ImageView* picture = CAppUIUtil::GetImage(widget, image);
    InitItemPanel(item, picture, CAppUIUtil::GetText(picture, text));
}

void InitItemPanel(Widget* widget, std::string_view panel, const tItemParam* item, std::string_view image,
                   std::string_view text) {
    InitItemPanel(CAppUIUtil::GetLayout(widget, panel), item, image, text);
}

void ItemDetail::SetItemDetail(Widget* widget, const std::string& itemId) {
    auto* item = tItemParam::Find(itemId.c_str());
    // An unknown id leaves the panel as it was, with whatever it showed before.
    if (!item) return;
    CAppUIUtil::SetText(widget, "txt_1", item->GetName());
    CAppUIUtil::SetText(widget, "txt_2", CStringTrait::Escape(item->flavor ? item->flavor : ""));
    CImageTrait::LoadData(widget, "img_icon_item", item->GetIconPath());
    InitItemPanel_NumText(tItemList::Instance().NumItem(itemId), CAppUIUtil::GetText(widget, "txt_num"));
}

}  // namespace CGameTool
