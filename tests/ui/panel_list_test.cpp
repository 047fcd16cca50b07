/*
 * A long list is shown with a few panels that are filled anew as rows scroll into view. The
 * fixture is itself the list under test: its overrides tag a panel with the index it shows and
 * count the fillings, while seen() reads the texts back. SetUp() takes the model panel out of the
 * layout and hands it to Initialize(), which has to come before RefreshList().
 */
#include "game/ui/list/panel_list.h"

#include "game/ui/layout/text.h"
#include "tests/ui/ui_test.h"

namespace {

using namespace CAppUIUtil;

struct PanelList : UiTest, CScrollPaneListMenu {
    Widget* root = show(R"({"panel": "root", "children": [
        {"scroll": "scroll", "size": [320, 300], "children": [
            {"panel": "panel_1", "size": [100, 100], "children": [{"text": "txt"}]}]},
        {"image": "img_scrollbar", "children": [{"slider": "slider_1", "rotation": 90, "size": [300, 14]}]},
        {"image": "img_company", "size": [300, 140], "anchor": [0, 0], "pos": [0, 0]}
    ]})");
    ScrollView* view = GetScrollView(root, "scroll");
    Slider* slider = GetSlider(root, "slider_1");
    RefPtr<Layout> panel = GetLayout(root, "panel_1");
    int fills = 0;

    void SetUp() override {
        panel->removeFromParent();
        Initialize(view, panel.get(), slider);
    }
    bool IsNeedSetting(unsigned index, Layout* shown) const override {
        // The tag remembers what a panel shows, so one that already has the right index is not
        // filled again.
        return shown->getTag() != static_cast<int>(index);
    }
    void PanelSetting_Unique(unsigned index, Layout* shown) override {
        shown->setTag(index);
        SetText(shown, 0, std::to_string(index));
        ++fills;
    }

    // What the player reads, from the top left on.
    std::string seen() {
        std::map<std::pair<float, float>, std::string> texts;
        Rect window = view->getWorldBox();
        for (Widget* item : GetListItems(view)) {
            Vec2 middle = item->getWorldBox().center();
            // The negated y puts the top row first in the map. Going by the middle of an item
            // leaves out the spare row below the window.
            if (window.contains(middle)) texts[{-middle.y, middle.x}] = GetText(item, 0)->getString();
        }
        std::string result;
        for (auto& [place, text] : texts) result += text + " ";
        return result;
    }
};

TEST_F(PanelList, ShowsWhatIsInViewWithFewPanels) {
    // A view of 320 x 300 holds three columns and three rows of 100 x 100; the spare row makes it
    // 12 panels.
    RefreshList(1000);
    EXPECT_EQ(seen(), "0 1 2 3 4 5 6 7 8 ");
    EXPECT_EQ(GetListItems(view).size(), 12u) << "a row more than fits";
    EXPECT_EQ(fills, 12);

    Vec2 top = view->getInnerPosition();
    // After 99 of 100 the top row still shows a sliver and keeps its panels. At 100 its three
    // panels are refilled for items 12 to 14.
    view->scrollToPosition(top + Vec2{0, 99}, 0, false);
    EXPECT_EQ(fills, 12);
    view->scrollToPosition(top + Vec2{0, 100}, 0, false);
    EXPECT_EQ(fills, 15) << "one row has come in";
    EXPECT_EQ(seen(), "3 4 5 6 7 8 9 10 11 ");

    // 1000 items make 334 rows, the last with item 999 alone, so the three rows in view show 3 + 3
    // + 1 items.
    view->jumpToPercentVertical(100);
    EXPECT_EQ(seen(), "993 994 995 996 997 998 999 ") << "the last row has one item";
    EXPECT_EQ(slider->getPercent(), 100);
    EXPECT_EQ(GetListItems(view).size(), 12u);
    EXPECT_EQ(FindPanelByNo(0), nullptr);
    EXPECT_EQ(GetText(FindPanelByTag(999), 0)->getString(), "999");
}

TEST_F(PanelList, KeepsAPanelForWhatIsCutOff) {
    // A height of 300 is three rows plus the spare one. 5 more don't earn another panel, 50 more
    // do.
    for (auto [height, panels] : {std::pair{300, 4u}, {305, 4u}, {350, 5u}}) {
        panel->setContentSize({400, 100});  // too broad for even one column
        view->setContentSize({320, static_cast<float>(height)});
        RefreshList(20);
        EXPECT_EQ(GetListItems(view).size(), panels) << height;
    }
}

TEST_F(PanelList, GrowsAndShrinks) {
    unsigned number = GetListNumber();
    RefreshList(30);
    EXPECT_FALSE(IsEnabelList(number)) << "what was asked for before comes too late";
    EXPECT_TRUE(slider->isVisible());
    EXPECT_FALSE(GetImage(root, "img_company")->isVisible()) << "it would show between the rows";
    // Item 15 is in row 5, counted from 0, and lands in the middle of rows 4 to 6. Item 29 is in
    // the last row, 9, so the list stops at its end with rows 7 to 9.
    ScrollToPanel(15, 0);
    EXPECT_EQ(seen(), "12 13 14 15 16 17 18 19 20 ");
    ScrollToPanel(29, 0.2f);
    pass(0.3f);
    EXPECT_EQ(seen(), "21 22 23 24 25 26 27 28 29 ");
    RefreshList(2);
    EXPECT_EQ(seen(), "0 1 ");
    EXPECT_FALSE(slider->isVisible());
    EXPECT_TRUE(GetImage(root, "img_company")->isVisible());
    RefreshList(0);
    EXPECT_EQ(seen(), "");
}

TEST_F(PanelList, AViewMayServeAnotherListAfterwards) {
    {
        // This list is destroyed at the end of the block while the view lives on. It must stop
        // listening by then, or the jump below would reach a dead object.
        struct Other : CScrollPaneListMenu {
            void PanelSetting_Unique(unsigned, Layout* shown) override { SetText(shown, 0, "other"); }
        } other;
        other.Initialize(view, panel.get());
        other.RefreshList(1);
        EXPECT_EQ(seen(), "other ");
    }
    view->jumpToPercentVertical(50);  // nobody is left to hear of it
}

}  // namespace
