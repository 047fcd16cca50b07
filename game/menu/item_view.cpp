/*
 * Fills the plates of a dialog about costs by the names of their widgets. The constructor hides
 * the numbered plates, and each call then shows one, writes its texts and returns the view for the
 * next call. The dialog's layout must therefore be loaded before the view is made. Nothing is kept
 * but the root, so a number that changes later needs another call.
 */
#include "game/menu/item_view.h"

#include "game/data/rules/menu_data.h"
#include "game/menu/dialog_node.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

namespace {

// The values are part of the widget names: `kGold` is "img_txtbg_1", `kChange` is "img_txtbg_6".
enum Plate { kGold = 1, kGems, kTickets, kItem, kChange = 6 };

std::string plateName(int number) { return "img_txtbg_" + std::to_string(number); }

}  // namespace

CItemView::CItemView(const CMenuDialog& dialog) : CItemView(dialog.GetDialogRoot()) {}

CItemView::CItemView(Widget* root) : root_(root) {
    // Runs over the numbers, not the names above, so plate 5 is hidden as well.
    for (int plate = kGold; plate <= kChange; ++plate) Show(FindWidget(root, plateName(plate)), false);
}

Widget* CItemView::ShowPlate(int number) { return Show(root_, plateName(number), true); }

CItemView& CItemView::Gold() { return Gold(CGameTool::MenuData::NumGold()); }

CItemView& CItemView::Gold(int count) {
    // Only gold is written through the comma conversion; the other counts are plain digits.
    SetText(ShowPlate(kGold), "txt_gld_num", CStringTrait::ConvertWithComma(count));
    return *this;
}

CItemView& CItemView::Gems() { return Gems(CGameTool::MenuData::NumGem()); }

CItemView& CItemView::Gems(int count) {
    SetText(ShowPlate(kGems), "txt_stone_num", std::to_string(count));
    return *this;
}

CItemView& CItemView::Tickets(const std::string& picture, int count) {
    Widget* plate = ShowPlate(kTickets);
    SetText(plate, "txt_ticket_num", std::to_string(count));
    SetImageAuto(GetImage(plate, "img_item_ticket"), picture);
    return *this;
}

CItemView& CItemView::Item(bool isGem, const std::string& name, const std::string& picture, int count) {
    Widget* plate = ShowPlate(isGem ? kGems : kItem);
    // The kind completes three widget names: for a gem "txt_stone", "txt_stone_num" and
    // "img_item_stone", on plate 2.
    std::string kind = isGem ? "stone" : "liquidwater";
    SetText(plate, "txt_" + kind, name);
    SetText(plate, "txt_" + kind + "_num", std::to_string(count));
    SetImageAuto(GetImage(plate, "img_item_" + kind), picture);
    return *this;
}

CItemView& CItemView::Change(const std::string& name, int64_t before, int64_t after) {
    // Clears the unit on both plates, whichever is shown and whether it was filled before or after
    // this call.
    for (int held : {kGems, kItem})  // is counted without its unit
        SetText(FindWidget(FindWidget(root_, plateName(held)), "txt_ko"), "");
    Widget* plate = ShowPlate(kChange);
    SetText(plate, "txt_frm", name);
    SetText(plate, "txt_num_1", std::to_string(before));
    SetText(plate, "txt_num_2", std::to_string(after));
    return *this;
}
