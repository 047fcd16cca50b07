/*
 * Fills item panels from a small master table and reads the texts back. The first item is shown
 * while the player has none, then twelve are put into the item list and a second panel is filled.
 */
#include "game/ui/widget/item_panel.h"

#include "game/data/master/goods/item_param.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/user_data.h"
#include "game/ui/layout/find.h"
#include "tests/support/master_data.h"
#include "tests/ui/ui_test.h"

namespace {

using namespace CGameTool;

struct ItemPanels : UiTest {
    CUserData player;
    // Holds just the one item that the tests look up by its id.
    MasterData data{
        R"({"item_list2": {"itm0005": {"Enable": 1, "Name": "Berry", "Flavor": "Sweet[BR]and red"}}})"};
    Widget* root = show(R"({"panel": "root", "children": [
        {"image": "img_icon_item"}, {"text": "txt_1"}, {"text": "txt_2"}, {"text": "txt_num"},
        {"panel": "slot", "children": [{"image": "img", "children": [{"text": "num"}]}]}]})");
    std::string text(const char* name) const { return CAppUIUtil::GetText(root, name)->getString(); }
};

TEST_F(ItemPanels, ShowWhatThePlayerHas) {
    ItemDetail::SetItemDetail(root, "itm0005");
    // [BR] in the table becomes a line break, and an item missing from the player's list counts as
    // 0.
    EXPECT_EQ(text("txt_1") + "|" + text("txt_2") + "|" + text("txt_num"), "Berry|Sweet\nand red|x0");

    auto berries = std::make_shared<tItemData>();
    berries->num = 12;
    tItemList::Instance().items["itm0005"] = berries;
    InitItemPanel(root, "slot", tItemParam::Find("itm0005"), "img", "num");
    EXPECT_EQ(text("num"), "x12");
    // A panel name that doesn't exist must be passed over without a crash.
    InitItemPanel(root, "nowhere", tItemParam::Find("itm0005"), "img", "num");

    // With true, the zero gets a red colour tag; a negative number is shown as 0.
    EXPECT_EQ(ItemPanel::GetTextFormat(0, true), "x$c{RED}0");
    EXPECT_EQ(ItemPanel::GetTextFormat(-3, false), "x0");
}

}  // namespace
