/*
 * Builds card and button lists from layouts written to a temporary folder, then checks which items
 * are visible and which commands reach the listener. Items are added first, the list is adjusted,
 * and only then are places read or buttons tapped. The last test sets the text of a dialog and
 * measures how its frame follows.
 */
#include "game/ui/list/list_kit.h"

#include "game/ui/dialog/variable_dialog.h"
#include "tests/ui/ui_test.h"

namespace {

using namespace CAppUIUtil;

struct ListKit : UiTest {
    // Commands from lists and buttons all end up here as name and number, so one string shows both
    // what was told and in which order.
    CUIDelegate listen = [this](const std::string& command, int number) {
        log += command + " " + std::to_string(number) + "; ";
    };
    std::string log;
    RefPtr<Layout> root = Layout::create();
    ListKit() { scene->addChild(root.get()); }

    // Goes by the visible flag the list sets on its items, in list order; scrolled-out items are
    // left out.
    std::string visible(ScrollView* view, const char* text) {
        std::string result;
        for (Widget* item : GetListItems(view)) {
            if (item->isVisible()) result += GetText(item, text)->getString() + " ";
        }
        return result;
    }
};

TEST_F(ListKit, CardsLieInAGrid) {
    auto file = folder.write("cards.json", R"({"panel": "root", "children": [
        {"scroll": "scrollview", "size": [200, 200], "children": [
            {"panel": "panel_item", "size": [100, 100], "children": [{"text": "txt_1"}, {"image": "img_new"}]}]},
        {"text": "txt_number_0", "pos": [300, 500]}, {"text": "txt_number_1", "pos": [350, 500]},
        {"button": "button_sort", "pos": [300, 700]}]})");
    RefPtr<CUICardList> list = CUICardList::create(root.get(), listen, file);
    for (int i = 0; i < 10; ++i) list->AddItem(i, "card" + std::to_string(i));
    // Number 3 is in use already: its card is replaced and goes to the end, so the list still has
    // ten cards and card3 is gone.
    list->AddItem(3, "again");
    list->ListAjustment();
    ScrollView* view = GetScrollView(root.get(), "scrollview");
    // Cards of 100 in a view of 200 make two columns and two full rows. The third row just touches
    // the edge and still counts, hence six.
    EXPECT_EQ(visible(view, "txt_1"), "card0 card1 card2 card4 card5 card6 ")
        << "the third row begins at the edge";
    // None of these cards was added as new, and the mark is gone from the list, not merely hidden.
    EXPECT_EQ(FindWidget(view, "img_new"), nullptr);
    // Card 9 gets a new text and moves to place 1, pushing card1 and those after it back by one.
    list->ExchangeItem(9, 1, "moved");
    list->ListAjustment();
    EXPECT_EQ(visible(view, "txt_1"), "card0 moved card1 card2 card4 card5 ");
    view->jumpToPercentVertical(100);
    // Ten cards make five rows; at the bottom the last two are in view and the one above them
    // touches the edge, again six cards.
    EXPECT_EQ(visible(view, "txt_1"), "card4 card5 card6 card7 card8 again ");
    tap(GetButton(root.get(), "button_sort"));
    EXPECT_EQ(log, "push_sort 0; ");
    // A layout that can't be loaded gives null instead of an empty list.
    EXPECT_EQ(CUICardList::create(root.get(), listen, "no such file"), nullptr);
}

TEST_F(ListKit, ButtonsStandUnderTheirTitles) {
    auto file = folder.write("buttons.json", R"({"panel": "root", "children": [
        {"scroll": "scroll", "size": [300, 200], "children": [
            {"panel": "panel_title", "size": [300, 50], "children": [{"image": "img_title"}, {"text": "txt_title"}]},
            {"panel": "panel_category", "size": [300, 50], "children": [{"image": "img_window"}, {"text": "txt_title"}]},
            {"panel": "panel_item", "size": [300, 100], "children": [
                {"button": "button_item"}, {"text": "txt_title"}, {"image": "img_new"},
                {"button": "button_sub_1", "pos": [20, 20], "size": [40, 40]}]}]},
        {"button": "button_back", "pos": [300, 700]}]})");
    RefPtr<CUIScrollButtonList> list = CUIScrollButtonList::create(root.get(), listen, file);
    list->SetTitleItem({.texts = {{"txt_title", "Quests"}}});
    list->AddTitleItem({.name = "quests"});
    // The added title was given just a name; its text comes from SetTitleItem, which therefore has
    // to be called before.
    EXPECT_EQ(GetText(GetWidget(root.get(), "quests"), "txt_title")->getString(), "Quests");
    // The sub button carries its own name and tag, so a tap on it can be told from a tap on the
    // item: for quest1 they are help 10 and quest1 1.
    for (int i = 1; i <= 3; ++i)
        list->AddButtonItem({.name = "quest" + std::to_string(i),
                             .tag = i,
                             .texts = {{"txt_title", "Quest"}},
                             .isNew = i == 2,
                             .buttons = {{.name = "help", .tag = 10 * i}}});
    list->Adjustment();
    tap(GetButton(GetWidget(root.get(), "quest1"), "button_item"));
    tap(GetButton(GetWidget(root.get(), "quest1"), "button_sub_1"));
    tap(GetButton(root.get(), "button_back"));
    EXPECT_EQ(log, "quest1 1; help 10; backbutton 0; ");
    EXPECT_TRUE(GetWidget(GetWidget(root.get(), "quest2"), "img_new")->isVisible());
    EXPECT_FALSE(GetWidget(GetWidget(root.get(), "quest3"), "img_new")->isVisible());
    // The three buttons alone are 300 high in a view of 200, so the last one starts out of sight
    // and is hidden.
    EXPECT_FALSE(GetWidget(root.get(), "quest3")->isVisible());
    // Scrolling to the last item pushes the title out at the top, and the visible flags must
    // follow without another Adjustment.
    list->SetScrollPosByItemName("quest3");
    EXPECT_TRUE(GetWidget(root.get(), "quest3")->isVisible());
    EXPECT_FALSE(GetWidget(root.get(), "quests")->isVisible());
}

TEST_F(ListKit, ADialogGrowsWithItsText) {
    auto* dialog = CVariableDialog::create("UI/dialog_common_single.json");
    scene->addChild(dialog);
    dialog->SetText("one line", "txt_main", "img_window_1");
    auto* text = dialog->Find<TextBMFont>("txt_main");
    auto* frame = dialog->Find<ImageView>("img_window_1");
    // Measured with one line in place, as the base for the growth below.
    float line = text->getContentSize().height, height = frame->getContentSize().height,
          y = text->getPositionY();
    dialog->SetText("three\nlines\nnow", "txt_main", "img_window_1");
    float grown = text->getContentSize().height - line;
    // Two more lines have to add more than the height of one.
    EXPECT_GT(grown, line);
    EXPECT_FLOAT_EQ(frame->getContentSize().height, height + grown);
    // The frame grows by the full amount and the text moves up by half of it, which keeps it in
    // the middle of the added space.
    EXPECT_FLOAT_EQ(text->getPositionY(), y + grown / 2);
}

}  // namespace
