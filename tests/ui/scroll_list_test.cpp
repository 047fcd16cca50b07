/*
 * List helpers that fill, arrange, extend, filter and scroll are run against a view 400 high, with
 * items copied from one model panel. After a change, tops() gives the distance of the visible
 * items from the top of the list. Sizes are chosen so that a list just fits or just doesn't, as
 * this decides on scrolling, touch and the slider.
 */
#include "game/ui/layout/find.h"
#include "game/ui/list/scroll_list_edit.h"
#include "game/ui/widget/telop.h"
#include "tests/ui/ui_test.h"

namespace {

using namespace CAppUIUtil;

struct Lists : UiTest {
    Widget* root = show(R"({"panel": "root", "children": [
        {"scroll": "scroll", "pos": [0, 100], "size": [320, 400], "children": [
            {"panel": "panel_1", "size": [300, 100], "children": [{"text": "txt"}]}]},
        {"image": "img_scrollbar", "children": [{"slider": "slider_1", "rotation": 90, "size": [300, 14]}]}
    ]})");
    ScrollView* view = GetScrollView(root, "scroll");
    Widget* panel = GetWidget(root, "panel_1");
    Slider* slider = GetSlider(root, "slider_1");

    // Where the items lie, from the top of the list; hidden ones are left out.
    std::vector<float> tops() {
        std::vector<float> result;
        for (Widget* item : GetListItems(view)) {
            // Positions count upwards from the bottom of the inner area, so they are turned round:
            // in an inner height of 400, an item 100 high at y = 300 has its top at 0.
            if (item->isVisible())
                result.push_back(view->getInnerSize().height - item->getPositionY() -
                                 item->getContentSize().height);
        }
        return result;
    }
};

TEST_F(Lists, OnlyALongListScrolls) {
    EXPECT_EQ(CreateList(view, panel, 4, slider).size(), 4u);
    EXPECT_EQ(tops(), (std::vector<float>{0, 100, 200, 300}));
    EXPECT_FALSE(IsNeedScroll(view) || view->isBounceEnabled() || view->isTouchEnabled());
    EXPECT_FALSE(slider->isVisible() || slider->getParent()->isVisible());
    EXPECT_EQ(view->getChildFocusDistance(), 10000);

    // The model panel is itself one of the four items, so one unit more makes the list 401 high in
    // a view of 400.
    panel->setContentSize({300, 101});
    Ajustment(view);
    FixList(view, slider);
    EXPECT_TRUE(IsNeedScroll(view) && view->isBounceEnabled() && view->isTouchEnabled());
    EXPECT_TRUE(slider->isVisible() && slider->getParent()->isVisible());
    EXPECT_EQ(view->getChildFocusDistance(), 20);

    EXPECT_TRUE(CreateList(view, panel, 0).empty());
    EXPECT_EQ(panel->getParent(), nullptr);
}

TEST_F(Lists, TheSliderAndTheListFollowEachOther) {
    CreateList(view, panel, 8, slider);
    EXPECT_GT(slider->getBallLength(), 1);
    EXPECT_EQ(slider->getPercent(), 0);
    view->jumpToPercentVertical(50);
    EXPECT_EQ(slider->getPercent(), 50);

    // It stands upright: down is towards 100.
    Vec2 ball = slider->toWorld({slider->getContentSize().width / 2, 7});
    // At 50 percent the ball is in the middle of the slider, 150 along and 7 across before
    // rotation. Dragging it 1000 down goes far past the end, and the list must stop at 100.
    touch(TouchPhase::Began, ball);
    touch(TouchPhase::Moved, ball - Vec2{0, 1000});
    EXPECT_EQ(slider->getBallScale(), (Vec2{1.5f, 1}));
    pass(0.3f);
    EXPECT_NEAR(view->getPercentVertical(), 100, 0.01);
    touch(TouchPhase::Ended, ball);
    EXPECT_EQ(slider->getBallScale(), (Vec2{1, 1}));

    slider->removeFromParent();
    Engine::get().advance();
    view->jumpToTop();  // nobody is left to follow
}

TEST_F(Lists, AShortenedListShowsItsNewEnd) {
    std::vector<Widget*> items = CreateList(view, panel, 8);
    view->jumpToPercentVertical(0);
    view->setInnerPosition({0, -400});
    for (int i = 5; i < 8; ++i) items[i]->removeFromParent();
    // Five items are 500 high, so the lowest inner position is 400 - 500 = -100. The old -400
    // would leave the view looking past the list.
    Ajustment(view);
    EXPECT_EQ(view->getInnerPosition(), (Vec2{0, -100}));
}

TEST_F(Lists, AGridHasAsManyColumnsAsFit) {
    panel->setContentSize({100, 100});
    panel->setPosition(10, 0);
    CreateList2(view, panel, 7);
    // Starting at x = 10, three columns end at 310 and a fourth would pass 320, so 7 items take 3
    // rows. Item 4 is the second in its row, at 10 + 100.
    EXPECT_EQ(AjustmentParagraph(view), (std::pair{3, 3}));
    EXPECT_EQ(GetListItems(view)[4]->getPositionX(), 110);
    panel->setContentSize({900, 100});
    EXPECT_EQ(AjustmentParagraph(view).second, 1) << "too broad for even one";
    // A panel without size must be survived too; here it is enough that the call returns.
    panel->setContentSize({0, 0});
    AjustmentParagraph(view);

    view->removeAllChildren();
    view->setInnerSize({320, 2000});
    AjustmentParagraph(view);
    EXPECT_FALSE(IsNeedScroll(view)) << "an empty list has nothing to scroll through";
}

TEST_F(Lists, APileOverlapsWhenThereIsNoRoom) {
    // Besides the hidden model there are count items. Two fit with a gap of 2, a step of 102.
    // Three would end at 2 + 204 + 100 = 306, so the step shrinks to (300 - 100 - 4) / 2 = 98, and
    // for five to 196 / 4 = 49.
    for (auto [count, expected] : {std::pair{2, 102.0f}, {3, 98.0f}, {5, 49.0f}}) {
        Widget* pile = show(R"({"panel": "", "size": [300, 100], "children": [
            {"panel": "", "pos": [2, 0], "size": [100, 100], "repeat": )" +
                            std::to_string(count + 1) + "}]}");
        AjustmentPile(pile);
        EXPECT_FALSE(pile->getChildren()[0]->isVisible());
        EXPECT_EQ(pile->getChildren()[1]->getPositionX(), 2);
        EXPECT_NEAR(pile->getChildren()[2]->getPositionX() - 2, expected, 0.01) << count;
    }
}

TEST_F(Lists, ItemsComeInAndGoOutInPlace) {
    // Three items fit into the view and six overflow it, so the places are checked for a short and
    // a long list.
    for (int count : {3, 6}) {
        // Cloned before the view is emptied, because the old panel is among the children that go.
        Widget* model = panel->clone();
        view->removeAllChildren();
        view->addChild(model);
        std::vector<Widget*> items = CreateList(view, model, count);
        items[1]->setName("here");
        Widget* added = model->clone();
        added->setContentSize({300, 30});
        added->setName("new");
        // The new item goes in behind the named one, and with its height of 30 the follower moves
        // from 200 to 230.
        CScrollViewItem(view, added).AddItemByName("here");
        EXPECT_EQ(GetListItems(view)[2], added);
        std::vector<float> places = tops();
        EXPECT_EQ(places[1], 100);
        EXPECT_EQ(places[2], 200);
        EXPECT_EQ(places.size() > 3 ? places[3] : 0, 230);
        CScrollViewItem(view, panel->clone()).AddItemByName("nowhere");
        EXPECT_EQ(GetListItems(view).size(), count + 1u);

        // The higher index goes first, since deleting item 1 would shift item 2.
        DelScrollViewItem(view, 2);
        DelScrollViewItem(view, 1);
        places = tops();
        for (int i = 0; i < count - 1; ++i) EXPECT_EQ(places[i], 100 * i) << i << " of " << count;
        panel = model;
    }
}

TEST_F(Lists, AListIsFilteredAndSortedInPlace) {
    CreateList(view, panel, 6, slider);
    tListSelectInfo info;
    BeforeListSelect(root, info, "scroll", "slider_1");
    // Entry i is the new place of item i, or -1 to hide it: item 0 goes to place 2, item 2 to
    // place 0 and item 4 to place 1.
    ListSelect(info, {2, -1, 0, -1, 1, -1});
    EXPECT_EQ(tops(), (std::vector<float>{200, 0, 100}));
    ListSelect(info, {0, 1, 2, 3, 4, 5});
    EXPECT_EQ(tops(), (std::vector<float>{0, 100, 200, 300, 400, 500}));
    ListSelect(info, {7, 1});  // one place too far, and not all items
}

TEST_F(Lists, OnlyALongTextRuns) {
    TextBMFont* text = GetText(panel, "txt");
    CreateTelop(view, "txt", "short", 100);
    pass(2);
    EXPECT_EQ(text->getPositionX(), 0);
    // With the anchor at the left edge, x tells directly how far the text has run.
    text->setAnchorPoint({0, 0});
    CreateTelop(view, "txt", std::string(60, 'W'), 100);
    pass(2.5f);
    EXPECT_NEAR(text->getPositionX(), -100, 3);
    bool left = false;
    CreateTelop2(root, text, "news", [&] { left = true; });
    pass(5.5f);
    EXPECT_TRUE(left);
    EXPECT_LT(text->getPositionX(), -640);
}

}  // namespace
