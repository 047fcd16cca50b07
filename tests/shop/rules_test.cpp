// Which goods are listed, in what order and with which words.
#include "game/data/user/goods/buy_count.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/user_data.h"
#include "game/shop/texts.h"
#include "game/ui/layout/string_trait.h"
#include "tests/support/game_test.h"
#include "tests/support/master_data.h"

using namespace CShopTrait;

namespace {

TEST(ShopOrder, PriorityComesFirstThenTheBadgesThatAreNamed) {
    // Semicolons end the entries, and an empty entry stands for goods without a badge. "b;a;;"
    // names b, a and none, so gol3, gol2 and gol1 follow gol4, which has priority. ";a" puts those
    // without a badge first and drops gol3. "a;" has no empty entry, so even gol4 is left out.
    const struct {
        const char *badges, *listed;
    } kCases[] = {
        {"b;a;;", "gol4 gol3 gol2 gol1"},
        {";a", "gol4 gol1 gol2"},
        {"a;", "gol2"},
        {"", ""},
    };
    for (auto& test : kCases) {
        MasterData data(R"({"string_list": {"ShopBadges": ")" + std::string(test.badges) +
                        R"("}, "shopgold_list2": {
            "*": {"Enable": 1}, "gol1": {}, "gol2": {"Badge": "a"}, "gol3": {"Badge": "b"}, "gol4": {"Priority": 1}}})");
        EXPECT_EQ(idsOf(SortRecords(tShopGoldParam::Select(0))), test.listed) << test.badges;
    }
}

TEST(ShopLineups, AFileThatIsMissingOrBrokenHasNoGoodsAndIsTriedAgain) {
    TestFolder folder;
    folder.servePackage();
    MasterData data(R"({"shoplineup_list": {"shl1": {"Enable": 1, "Variety": "late"}}})");
    // The same documents serve all three attempts: no file, one that breaks off in the middle, and
    // a whole one. A failure must not be remembered, or the last attempt would still find nothing.
    // In the whole file, the record without an id and the one that isn't enabled are passed over.
    tLineupDocuments documents;
    auto listed = [&] { return idsOf(SelectRecords<tShopVarietyParam>(0, documents)); };
    EXPECT_EQ(listed(), "");
    folder.write("json/shop/variety/late.json", R"({"records": [{"Id": "shv1", )");
    EXPECT_EQ(listed(), "");
    folder.write("json/shop/variety/late.json",
                 R"({"records": [{"Enable": 1}, {"Id": "shv1", "Enable": 1}, {"Id": "shv2"}]})");
    EXPECT_EQ(listed(), "shv1");
}

TEST(ShopGems, SomeAreSoldOnlyWhileTheyAreOffered) {
    CUserData player;
    MasterData data(R"({"shopgem_list4": {"*": {"Enable": 1},
        "gem1": {}, "gem2": {"Flags": 32}, "gem3": {"Flags": 1}, "gem4": {"Flags": 1}, "gem5": {"LimitCount": 1}}})");
    // gem3 and gem4 carry the same flag, but only gem3 is on offer. Its time includes the last
    // second: it is listed at 100 and gone at 101. gem5 has been bought as often as its limit
    // allows.
    tShop::Instance().limitedGoods = {{"gem3", 100}};
    tBuyCount::Instance().counts = {{"gem5", 1}};
    EXPECT_EQ(idsOf(SelectRecords<tShopGemParam>(100)), "gem1 gem3");
    EXPECT_EQ(idsOf(SelectRecords<tShopGemParam>(101)), "gem1");
}

TEST(ShopMarks, TheThirdLetterLeadsTheNumber) {
    // The code of the letter u is 117, and the digits 0005 are written behind it: 117 × 10000 + 5
    // = 1170005. An id too short to have a third letter gives 0.
    EXPECT_EQ(ToUniqueNumber("itu0005"), 1170005);
    EXPECT_EQ(ToUniqueNumber("it"), 0);
}

struct ShopRules : GameTest {
    std::string variety(Time now = kBegin) {
        return idsOf(SortRecords(SelectRecords<tShopVarietyParam>(now, documents)));
    }
    // Searches what is on sale at kBegin, so an id that isn't listed then gives nullptr even if
    // its record exists.
    const tShopVarietyParam* goods(const std::string& id) {
        for (auto* one : SelectRecords<tShopVarietyParam>(kBegin, documents))
            if (one->id == id) return one;
        return nullptr;
    }
    tLineupDocuments documents;
};

TEST_F(ShopRules, WhatIsSoldOutStaysSoWhenItsLimitIsLowered) {
    // The limit of gol0004 is 2: it is listed after one purchase and gone after two, and a count
    // of three, above the limit, must not bring it back. shv1003 is given one more each time and
    // reaches its own limit of 3 in step. Unlike the gold, it stays in the list and gets a mark.
    for (auto [bought, isListed] : {std::pair{1, true}, {2, false}, {3, false}}) {
        tBuyCount::Instance().counts = {{"gol0004", bought}, {"gol0001", 99}, {"shv1003", bought + 1}};
        EXPECT_EQ(idsOf(SelectRecords<tShopGoldParam>(kBegin)),
                  std::string("gol0001 gol0002 gol0003") + (isListed ? " gol0004" : ""));
        EXPECT_EQ(HasAquiredMark(goods("shv1003")), !isListed);
    }
}

TEST_F(ShopRules, DrawnGoodsComeBeforeThoseOfEventsAndTheseBeforeTheRest) {
    const std::string winter = "shv2001 shv2005 shv2002 shv2003 shv2006 shv2004 ",
                      everyday = "shv3005 shv3001 shv3002 shv3003 shv3006 shv3004 shv3007";
    EXPECT_EQ(variety(), "shv1001 shv1002 shv1003 " + winter + everyday);
    EXPECT_EQ(variety(), "shv1001 shv1002 shv1003 " + winter + everyday) << "stamped a second time";
    // Without drawn lineups the first group disappears, and 100 days later that of the event does
    // too. The everyday goods remain in both cases.
    tShop::Instance().lineups.clear();
    EXPECT_EQ(variety(), winter + everyday);
    EXPECT_EQ(variety(kBegin + 100 * 86400), everyday);
}

TEST_F(ShopRules, GoodsExpireWithTheirLineupOrEvent) {
    Time end = tShop::Instance().lineupNext;
    // The end itself no longer counts as on sale: one second earlier the goods are valid, at the
    // end they are expired. Goods of an event don't follow the end of the drawn lineup.
    EXPECT_FALSE(IsExpired(goods("shv1001"), end - 1));
    EXPECT_TRUE(IsExpired(goods("shv1001"), end));
    EXPECT_FALSE(IsExpired(goods("shv2001"), end));
    EXPECT_TRUE(IsExpired(goods("shv2001"), end + 100 * 86400));
    EXPECT_FALSE(IsExpired(goods("shv3001"), end + 100 * 86400));
}

TEST_F(ShopRules, NobodyBuysBeyondWhatHeMayHold) {
    // The two amounts are neighbours and so mark the exact border: the purchase still fits at the
    // first, and a single piece of gold more makes it too much.
    for (auto [gold, isTooMuch] : {std::pair{999'997'999, false}, {999'998'000, true}}) {
        reply(R"({"item": {"ct": "1", "li": [{"id": "itm0003", "nu": )" + std::to_string(gold) + "}]}}");
        EXPECT_EQ(IsMaxPossession(tShopGoldParam::Find("gol0001")), isTooMuch);
    }
    EXPECT_FALSE(IsMaxPossession(goods("shv2003")));
    reply(R"({"shp": {"ufc": "1", "f0": "32"}})");
    EXPECT_TRUE(IsMaxPossession(goods("shv2003")));
}

TEST_F(ShopRules, GoodsAndRewardsAreDescribedByTheirKind) {
    // The keys ask for the name, unit and number of the goods, then for the name and number of the
    // price. Goods that are not counted, such as shv2004, leave unit and number empty.
    const char* text = "${景品名}|${景品単位}|${景品数}|${代価名}|${代価数}";
    EXPECT_EQ(CStringTrait::Replace(text, CreateKeywordDict(goods("shv1002"))),
              "Filled Space Bun|×|3|Gold|1,200");
    EXPECT_EQ(CStringTrait::Replace(text, CreateKeywordDict(goods("shv2004"))),
              "Pebble Master|||Gold|30,000");
    EXPECT_EQ(MakeProductNotation(goods("shv2004")), "");

    tProductTexts bun = CreateProductTextDict("itm0201", 4), nobody = CreateProductTextDict("cha9999", 4);
    EXPECT_EQ(bun.name + bun.count + bun.image, "Space Bunx4UI/item/itm0201.png");
    // An id that nobody has still gives usable texts: the name N/A, no number although 4 was asked
    // for, and a substitute icon.
    EXPECT_EQ(nobody.name + nobody.count + nobody.icon, "N/Achara/chr_htn_icon.png");
    EXPECT_EQ(CreateProductTextDict("emb0001", 1).plist, "UI/emblem.plist");
}

TEST_F(ShopRules, ATrayNeedsThreePartsOfWhichSomeMayBeEmpty) {
    // Two parts are too few and four too many, and then no line is set. A semicolon at the end
    // closes the third part without beginning a fourth, so the last case is valid. The third part
    // names the line's picture.
    const std::pair<const char*, const char*> kCases[] = {
        // and the line that it gives
        {"frm_bse02;frm_bse01", ""},
        {"frm_bse02;frm_bse01;shop_line_event;more", ""},
        {";frm_bse01;shop_line_event", "shop_line_event.png"},
        {"frm_bse02;;shop_line_event;", "shop_line_event.png"},
    };
    for (auto [tray, picture] : kCases) {
        RefPtr button = Button::create();
        ImageView* line = ImageView::create();
        // SetItemTray is handed just the button, so it finds the line by this name.
        line->setName("img_line");
        button->addChild(line);
        SetItemTray(button.get(), tray);
        EXPECT_EQ(line->getPictureName(), picture) << tray;
    }
}

}  // namespace
