/*
 * Checks how a player's items are counted, listed, sold and traced to the stages that drop them.
 * The slider's arithmetic is tested on its own, without the game. The other tests play through the
 * screens from the home, and their expected lists rest on the items the settled player starts
 * with. Selling is compared after a restart, so that it shows what was really kept.
 */
#include "engine/ui/widget.h"
#include "engine/ui/widgets.h"
#include "game/data/device/save_data.h"
#include "game/gacha/items/sale_count.h"
#include "game/menu/routes/detail_openers.h"
#include "tests/gacha/gacha_test.h"

namespace {

TEST(SaleCount, TheSliderSnapsToWholeItems) {
    const struct {
        int owned, percent, count, snapped;
    } cases[] = {{5, 50, 3, 50},   {5, 10, 1, 0},   {5, 65, 4, 75},
                 {5, 100, 5, 100}, {1, 30, 1, 100}, {0, 100, 0, 100}};
    // The percentage comes back as the place of the count between 1 and what is owned: 65 of five
    // items gives 4, and (4 - 1) / (5 - 1) is 75. With one item or none there is no such span, and
    // it stays at 100.
    for (auto [owned, percent, count, snapped] : cases) {
        CSaleCount sale(owned);
        sale.SetPercent(percent);
        EXPECT_EQ(std::pair(sale.Count(), sale.Percent()), std::pair(count, snapped))
            << owned << " at " << percent;
    }
}

struct Items : GachaTest {
    void enterBox() {
        enterHome();
        tap("button_menu");
        tap("button_item");
        waitForScene("menu_item_top");
    }
    // As one reads the list.
    std::string counts() {
        wait(0.3f);
        std::string all;
        // The texts are joined without a separator, since each number brings its own "x": rows of
        // 1 and 4 read "x1x4".
        for (size_t i = 0; i < count("panel_1"); ++i)
            all += text("panel_1[" + std::to_string(i) + "]/txt_num");
        return all;
    }
};

TEST_F(Items, TheBoxIsSortedAndNarrowedAndRemembersIt) {
    enterBox();
    EXPECT_EQ(counts(), "x1x4x3x2x1x3x6x2");
    picture("box");
    tap("button_sort4");
    wait(0.3f);
    picture("sort");
    tap("button_3");
    EXPECT_EQ(counts(), "x6x4x3x3x2x2x1x1");
    // Turns the same order round, so the expected text is the former one read backwards.
    tap("button_sort5");
    EXPECT_EQ(counts(), "x1x1x2x2x3x3x4x6");
    EXPECT_TRUE(tSaveData::Instance().GetItemSortOrder()) << "the game may be left from here";
    EXPECT_FALSE(sees("button_sort3"));

    tap("button_sort_2");
    EXPECT_EQ(counts(), "x2x5");
    tap("button_sort3");
    tap("button_1");
    picture("filter");
    tap("button_5");
    EXPECT_EQ(counts(), "x5");
    EXPECT_EQ(text("button_sort3"), "Filtered");
    EXPECT_TRUE(sees("img_new"));

    // The box is left and entered again. The order by number must have lasted, while the marks of
    // new items are gone once they have been seen.
    back();
    tap("button_item");
    waitForScene("menu_item_top");
    EXPECT_EQ(counts(), "x1x1x2x2x3x3x4x6");
    EXPECT_FALSE(sees("img_new"));

    tap("button_sort_2");
    tap("button_sort3");
    for (const char* button : {"button_2", "button_3", "button_4", "button_5"}) tap(button);
    tap("button_sort5");
    EXPECT_TRUE(sees("txt_empty")) << "nothing can be turned round, too";
}

TEST_F(Items, SomeAreSoldAndARefusalKeepsTheChoice) {
    const int gold = owned("itm0003");
    // No other row shows a seven, so "x7" is enough to find this item below.
    setItem("itm0009", 7);
    enterBox();
    tap("panel_1=x7/img_icon");
    wait(0.3f);
    picture("detail");
    EXPECT_EQ(text("txt_1"), "Hot Water Bottle");
    tap("button_3");
    waitForScene("itemsell");
    // The three taps end at five of the seven: 1,500 is 300 for each, and 2 remain after the
    // restart.
    tap("button_ma");
    tap("slider_1");
    tap("button_pu");
    EXPECT_EQ(text("txt_buy_num"), "1,500");
    picture("sale");

    server.refuse("useitem/sell");
    tap("button_2");
    wait(0.3f);
    picture("confirmation");
    EXPECT_EQ(text("txt_buy_num"), "1500");
    tap("button_2");
    giveUp();
    // The choice writes "1,500" and the confirmation "1500", so the text also tells that the right
    // one of the two is in view.
    waitUntil("the choice", [&] { return scene() == "itemsell" && text("txt_buy_num") == "1,500"; });

    server.mend("useitem/sell");
    // The number isn't chosen again: the sale must go through with what was kept over the refusal.
    tap("=Next");
    tap("=Sell");
    waitFor("=Sale Complete");
    tap("button_1");
    waitForScene("menu_item_top");
    EXPECT_EQ(counts().find("x7"), std::string::npos);
    restart();
    EXPECT_EQ(owned("itm0009"), 2);
    EXPECT_EQ(owned("itm0003"), gold + 1500);
}

TEST_F(Items, OpenStagesThatDropItAreListed) {
    enterHome();
    CGameTool::Scene::PushItemDetailObtain("itm0201");
    waitForScene("itemdetail");
    EXPECT_FALSE(sees("button_3"));
    tap("button_1");
    waitForScene("itemobtain");
    wait(0.3f);
    picture("stages");
    EXPECT_TRUE(sees("txt_3=Mossmoon"));
    EXPECT_FALSE(sees("txt_3=Scrapyard Seven"));

    // The names are read before each drag, so a row that stays in view is met again. The set keeps
    // it once.
    std::set<std::string> stages;
    for (int i = 0; i < 8; ++i) {
        for (Node* name : find("itemobtain")->search("//txt_4"))
            stages.insert(static_cast<TextBMFont*>(name)->getString());
        drag({300, 350}, {300, 700});
        wait(0.5f);
    }
    EXPECT_TRUE(stages.contains("Atchoo!"));
    for (const char* noBattleOfItsOwn : {"A letter from Zogg", "Ladder of Pebbles", "Friendly Scuffles"})
        EXPECT_FALSE(stages.contains(noBattleOfItsOwn)) << noBattleOfItsOwn;
    back();
    waitForScene("itemdetail");

    CGameTool::Scene::PushItemDetailSell("itm9999");
    waitFor("txt_1=Mystery Parcel");
    EXPECT_FALSE(static_cast<Widget*>(find("button_3"))->isTouchEnabled());
    tap("button_2");

    tap("=Where to find");
    tap("panel_1=Downhill/button_warp");
    // The name alone would prove nothing, as the list of stages shows it too. The warp buttons
    // must be gone as well.
    waitUntil("the stage", [&] { return !sees("button_warp") && sees("=Downhill"); });
}

}  // namespace
