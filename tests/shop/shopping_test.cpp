// Shopping with real taps, at the real counter.
#include <filesystem>

#include "game/app/scene/scene_manager.h"
#include "game/data/device/save_data.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/player_points.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/status.h"
#include "game/menu/routes/params/shop/shop_place.h"
#include "game/menu/routes/params/shop/shortage.h"
#include "game/menu/routes/recovery_openers.h"
#include "game/menu/routes/scene_openers.h"
#include "game/shop/dialogs/record_param.h"
#include "game/shop/rules.h"
#include "tests/support/online_test.h"

using namespace CGameTool::MenuData;

namespace {

// Free and paid gems are separate items. Prices are taken from both, so tests that don't care
// which kind was spent compare gems().
constexpr const char *kFreeGems = "itm0001", *kPaidGems = "itm0002", *kGold = "itm0003";

// Each test begins in the shop, reached from home by a real tap. Tests that start elsewhere leave
// it or replace it themselves.
struct Shopping : OnlineTest {
    Shopping() {
        enterHome();
        go("button_shop", "menu_shop");
    }
    // The scene that a tap leads to, when it has opened.
    void go(const std::string& widget, const std::string& scene) {
        tap(widget);
        arrive(scene);
    }
    // The pause after the scene has opened lets it settle before the picture is taken and the next
    // tap follows.
    void arrive(const std::string& scene) {
        waitForScene(scene);
        wait(0.4f);
        picture(scene);
    }
    int gems() { return owned(kFreeGems) + owned(kPaidGems); }
};

TEST_F(Shopping, GoldIsPaidWithFreeGemsFirstAndKept) {
    // With 85 paid gems this makes 87. Of the price of 5, the free ones cover 2 and the paid ones
    // 3, which leaves 0 and 82.
    setItem(kFreeGems, 2);
    go("button_2", "menu_shopgold");
    go("button_1=12,000 Gold", "menu_shopgoldconfirm");
    EXPECT_EQ(text("txt_1[0]"), "Spend 5 Meteors on\n12,000 Gold?");
    EXPECT_EQ(text("txt_stone_num"), "87");
    // The second tap must not buy again; the amounts below hold for a single purchase.
    doubleTap("=Yes");
    arrive("menu_shopgoldresult");
    EXPECT_TRUE(sees("txt_lower")) << "it has a bonus";
    go("button_ok", "menu_shopgold");
    EXPECT_TRUE(sees("=60,210")) << "on the bar";

    // Starting anew reads the amounts back from what the server has kept, not from the game's
    // memory. Gold is 48,210 + 12,000 = 60,210.
    restart();
    EXPECT_EQ(owned(kFreeGems), 0);
    EXPECT_EQ(owned(kPaidGems), 82);
    EXPECT_EQ(owned(kGold), 60210);
    EXPECT_EQ(owned("itm0201"), 37);
}

TEST_F(Shopping, LimitedGoldSellsOut) {
    // A badge that isn't named in the shop's list takes the goods out of it, as the cases of
    // ShopOrder show, whatever their other values are.
    const_cast<tShopGoldParam*>(tShopGoldParam::Find("gol0003"))->badge = "bdg_unlisted";
    // Both marks are checked before the first visit, so that their absence at the end is known to
    // be a change.
    EXPECT_TRUE(sees("img_bard_2") && sees("button_2/img_bdg_2"));
    go("button_2", "menu_shopgold");
    // Each round buys one purse, so the number falls from 2 to 1, and after the second round the
    // purse is no longer listed.
    for (const char* rest : {"2 left", "1 left"}) {
        EXPECT_EQ(text("txt_price_lower"), rest);
        go("button_1=Winter Purse", "menu_shopgoldconfirm");
        go("=Yes", "menu_shopgoldresult");
        go("button_ok", "menu_shopgold");
    }
    EXPECT_FALSE(sees("=Winter Purse"));
    go("button_back", "menu_shop");
    EXPECT_FALSE(sees("img_bard_2")) << "nothing limited is left";
    EXPECT_FALSE(sees("button_2/img_bdg_2")) << "all has been seen";
    back();
    waitForScene("menu_home");
}

TEST_F(Shopping, GoldOfAnEventThatHasEndedIsNotAskedFor) {
    go("button_2", "menu_shopgold");
    // The list stays open while the event ends, so its entry can still be tapped. The check has to
    // come with the tap, before the question; goods outside the event remain.
    skip(9 * kDay);
    go("button_1=5,500 Gold", "menu_shopvarietyexpired");
    EXPECT_THAT(text("txt_main"), testing::StartsWith("These goods are no longer sold."));
    go("button_1", "menu_shopgold");
    EXPECT_FALSE(sees("button_1=5,500 Gold"));
    EXPECT_TRUE(sees("button_1=12,000 Gold"));
}

TEST_F(Shopping, APurchaseThatCantBeSavedIsRefused) {
    go("button_2", "menu_shopgold");
    const std::string next = serverFiles.path() + StandInServer::kSavedGame + ".next";
    // A directory takes the name of the file that the server wants to write, so saving fails. The
    // purchase has to be refused as a whole: the gold is still 48,210.
    std::filesystem::create_directory(next);  // where the server would write it
    go("button_1=A handful", "menu_shopgoldconfirm");
    tap("=Yes");
    waitFor("=Retry");
    wait(0.4f);
    EXPECT_EQ(text("txt_main"), "Your game can't be saved.\nIs there room on the disk?");
    picture("refused");
    EXPECT_EQ(owned(kGold), 48210);

    std::filesystem::remove(next);
    // Retry sends the purchase again now that the name is free. The saved game shows 12 - 1 = 11
    // free gems, so the refused attempt has cost nothing.
    tap("=Retry");
    arrive("menu_shopgoldresult");
    EXPECT_EQ(onServer()["item"]["li"][size_t(0)]["nu"].Int(), 11);
}

TEST_F(Shopping, APurchaseWhoseReplyWasLostIsPaidOnce) {
    go("button_2", "menu_shopgold");
    for (int attempt = 0; attempt < 2; ++attempt) {
        // Setting the count back to 12 makes the game repeat its first purchase as if no reply had
        // come. The server has to recognise it: 11 gems and 50,210 gold are the result of one
        // purchase, not of two.
        tItemList::Instance().Find(kFreeGems)->num = 12;  // the game hasn't heard of the first
        go("button_1=A handful", "menu_shopgoldconfirm");
        go("=Yes", "menu_shopgoldresult");
        go("button_ok", "menu_shopgold");
    }
    EXPECT_EQ(owned(kFreeGems), 11);
    EXPECT_EQ(owned(kGold), 50210);
}

TEST_F(Shopping, WhoIsRefusedAtTheDoorIsBackAtHome) {
    back();
    waitForScene("menu_home");
    skip(kDay);  // so that the shop asks for new goods
    change(R"({"status": {"li": "$now"}})");
    // The refusal is arranged before the tap, because the request is sent on the way into the
    // shop. After the message the player stands at home and not in a half-opened shop.
    server.refuse("shopvariety");
    tap("button_goldcount");
    tap("=OK");
    waitForScene("menu_home");
}

TEST_F(Shopping, ABannerLeadsToItsGold) {
    tapAt(find("panel_banner_node")->getWorldBox().center());
    arrive("menu_shopgold");
    EXPECT_TRUE(sees("=Winter Purse"));
    // The banner was tapped in the shop, so the way back from the gold ends there too.
    go("button_back", "menu_shop");
}

TEST_F(Shopping, NoAndTooMuchGoldCostNothing) {
    // This leaves room for less than the 2,000 of a handful. The question still opens, and the
    // refusal comes after Yes; both ways out keep all 12 + 85 = 97 gems.
    setItem(kGold, 999'999'000);
    go("button_2", "menu_shopgold");
    go("button_1=A handful", "menu_shopgoldconfirm");
    back();
    arrive("menu_shopgold");
    go("button_1=A handful", "menu_shopgoldconfirm");
    go("=Yes", "messagebox");
    go("button_1", "menu_shopgold");
    EXPECT_EQ(gems(), 97);
}

TEST_F(Shopping, AShipIsBoughtOnceAndLackOfGoldLeadsToTheGoldShop) {
    // The ship shop is opened directly and not through the shop's menu. The way back from the gold
    // shop therefore has to lead to the ships again, where the purchase was interrupted.
    CSceneManager::SafePopPush("glmenu", "menu_shopship", TShopParam<nsScreen::CShopShip>::create());
    arrive("menu_shopship");
    go("button_1=Golden Saucer", "menu_shopgoldshortage");
    // The saucer costs 50,000, and 50,000 - 48,210 = 1,790 are lacking. The teapot below costs
    // 8,000, which leaves 40,210.
    EXPECT_EQ(text("txt_1[0]"), "You are 1,790 G short.\nGet more gold?");
    go("=Yes", "menu_shopgold");
    go("button_back", "menu_shopship");

    go("button_1=Teapot", "menu_shopshipconfirm");
    go("=Yes", "menu_shopshipresult");
    EXPECT_TRUE(tUserLibrary::Instance().HasShip("shi0003"));
    EXPECT_EQ(owned(kGold), 40210);
    go("button_ok", "spaceship_classup_dialog");
    EXPECT_EQ(text("txt_ship_name"), "Teapot");
    go("spaceship_classup_dialog/button_1", "menu_shopship");
    // A ship that is owned keeps its place in the list, but a touch on it opens no question.
    tapAt(find("button_1=Teapot/panel_settled")->getWorldBox().center());
    wait(0.2f);
    EXPECT_EQ(scene(), "menu_shopship");
}

TEST_F(Shopping, VarietyGoodsAreTradedUpToTheirLimit) {
    // Two of the three permitted trades are already counted, so a single one reaches the limit.
    // The soup then stays in the list as settled.
    change(R"({"buc": {"li": [{"id": "shv1003", "ct": 2}]}})");
    go("button_9", "menu_shopvariety");
    go("button_1=Growing Soup", "menu_shopvarietyconfirm");
    EXPECT_EQ(text("txt_main"), "Trade Space Bun × 10 for\nGrowing Soup × 1\nAre you sure?");
    go("=Yes", "menu_shopvarietyresult");
    go("button_1", "menu_shopvariety");
    EXPECT_TRUE(sees("button_1=Growing Soup/panel_settled"));
    restart();
    EXPECT_EQ(owned("itm0231"), 8);
    // 34 buns less the 10 that were traded.
    EXPECT_EQ(owned("itm0201"), 24);
}

TEST_F(Shopping, ALineupThatRunsOutIsDrawnAnew) {
    go("button_9", "menu_shopvariety");
    // The lineup runs out three times, each at a different moment: first before the goods are
    // tapped, then during the question, and last on the way back to the menu. In the first two
    // cases nothing may be paid.
    skip(kDay);
    go("button_1=Filled Space Bun", "menu_shopvarietyexpired");
    go("button_1", "menu_shopvariety");
    EXPECT_EQ(owned(kGold), 48210);
    // Opening the list again has fetched the new lineup, so no further update is due.
    EXPECT_FALSE(tShop::Instance().ShouldUpdate(CGameTool::NowTime()));
    EXPECT_EQ(tSaveData::Instance().GetShopLineupTicks(), 1);

    go("button_1[0]", "menu_shopvarietyconfirm");
    skip(kDay);
    go("=Yes", "menu_shopvarietyexpired");
    go("button_1", "menu_shopvariety");
    EXPECT_EQ(owned(kGold), 48210) << "they ran out during the question";

    skip(kDay);
    go("button_back", "menu_shop");
    EXPECT_EQ(text("img_update/txt_1"), "New goods are in!");
    go("button_9", "menu_shopvariety");
    EXPECT_EQ(tShop::Instance().lineupTick, 2u) << "the next banner";
}

TEST_F(Shopping, TheGoodsOfTwoEventsStandApart) {
    auto lineup = [](const char* id) { return const_cast<tShopLineupParam*>(tShopLineupParam::Find(id)); };
    lineup("shl0001")->enable = 0;
    lineup("shl0003")->group = 3;
    // With equal priorities, the group alone can keep the two events apart. Were they mixed, goods
    // of both would stand on the first screen and a second banner would be in view.
    lineup("shl0003")->priority = lineup("shl0002")->priority;
    go("button_9", "menu_shopvariety");
    EXPECT_EQ(count("img_banner"), 1) << "the first event has enough to fill the screen";
}

TEST_F(Shopping, ACharacterCanBeLookedAtButNotHadWithoutTickets) {
    CGameTool::Scene::PopPush<nsScreen::CShopTop>(nullptr, CShopTopParam::create(kShopVariety, "@shv2002"));
    arrive("menu_shopvariety");
    // The character costs 10 tickets and the player has 4, so 6 are lacking. The tap leads to the
    // shortage without asking first.
    go("button_1=Lulu", "menu_shopitemshortage");
    EXPECT_EQ(text("txt_main"), "You are short of\nGacha Ticket × 6.");
    go("=OK", "menu_shopvariety");
    // The place is noted before the details open, because the list has to come back scrolled to
    // the same position.
    Vec2 place = find("button_1=Lulu")->getWorldBox().center();
    hold("button_1=Lulu/img_icon_1");
    arrive("menu_charadetail_custom");
    EXPECT_TRUE(sees("menu_charadetail_custom/=Lulu"));
    go("menu_charadetail_custom/button_back", "menu_shopvariety");
    EXPECT_EQ(find("button_1=Lulu")->getWorldBox().center(), place);
}

TEST_F(Shopping, NoCharacterIsSoldIntoABoxThatOverflows) {
    // The tickets are exactly enough, so the overflowing box is the one reason left for a refusal.
    // It comes after Yes, and no ticket may be taken.
    setItem("itm0030", 10);
    change(R"({"status": {"us": 201}})");
    CGameTool::Scene::PopPush<nsScreen::CShopTop>(nullptr, CShopTopParam::create(kShopVariety, "shv2002"));
    arrive("menu_shopvariety");
    go("button_1=Lulu", "menu_shopvarietyconfirm");
    go("=Yes", "menu_excessextendlimit");
    go("menu_excessextendlimit/button_3", "menu_shopvariety");
    EXPECT_EQ(owned("itm0030"), 10);
}

TEST_F(Shopping, RecoveriesAddAWholeBarAndAreRefusedWhenItIsFull) {
    const struct {
        const char *button, *question, *result, *refusal;
        int (*now)(), (*max)();
    } kCases[] = {
        {"button_6", "menu_shopstaminaconfirm", "menu_shopstaminaresult", "menu_shopstaminadisallow", NowAp,
         MaxAp},
        {"button_7", "menu_shopbreedconfirm", "menu_shopbreedresult", "menu_shopbreeddisallow", NowBreedCount,
         MaxBreedCount},
    };
    for (auto& test : kCases) {
        // A recovery adds a whole bar to what is there and doesn't stop at the maximum. Afterwards
        // the bar is full, so the same button leads to the refusal.
        int after = test.now() + test.max();
        go(test.button, test.question);
        EXPECT_EQ(text("txt_num_2"), std::to_string(after));
        go("=Yes", test.result);
        EXPECT_EQ(test.now(), after);
        go("button_1", "menu_shop");
        go(test.button, test.refusal);
        go("button_1", "menu_shop");
    }
    restart();
    // One gem was spent on each of the two recoveries: 97 - 2 = 95. The refusals cost nothing, and
    // the surplus of AP survives the restart.
    EXPECT_EQ(gems(), 95);
    EXPECT_GT(NowAp(), MaxAp());
}

TEST_F(Shopping, ADrinkGivesOneSPAndTheOtherAll) {
    setItem("itm0022", 1);
    // The points start from 0 as of now, so that none recover by themselves. The first drink leads
    // from 0 to 1, and the second starts from that 1 and fills up to 5.
    change(R"({"rdhm": {"sp": 0, "spu": ")" + std::to_string(CGameTool::NowTime()) + R"("}})");
    for (auto [use, drink, after] : {std::tuple{"itu0016", "itm0021", 1}, {"itu0017", "itm0022", 5}}) {
        tRecoveryOffer offer{tUseItemParam::Find(use), drink, 1, 1, 1};
        open("menu_shopspconfirm", TMenuDialog<tRecoveryOffer>::CInitParam::Create(nullptr, offer));
        arrive("menu_shopspconfirm");
        EXPECT_EQ(text("txt_num_2"), std::to_string(after));
        go("=Yes", "menu_shop");
        EXPECT_EQ(CRaidTrait::Now(tRaidData::Instance().battlePoint), after);
    }
}

TEST_F(Shopping, RoomIsBoughtUpToItsLimit) {
    // Both values start one purchase below their limits. The first visit to each button reaches
    // the limit, and the second one is refused.
    change(R"({"status": {"bms": 95, "bfm": 45}})");
    for (auto [button, kind, after] :
         {std::tuple{"button_4", "menu_shopalien", "130"}, {"button_5", "menu_shopfriend", "81"}}) {
        go(button, kind + std::string("confirm"));
        EXPECT_EQ(text("txt_num_2"), after);
        go("=Yes", kind + std::string("result"));
        go("button_1", "menu_shop");
        go(button, kind + std::string("disallow"));
        go("button_1", "menu_shop");
    }
    restart();
    EXPECT_EQ(tUserStatus::Instance().charaMax, 130);
    EXPECT_EQ(tUserStatus::Instance().friendMax, 81);
}

TEST_F(Shopping, WhoHasNoGemsIsToldAndFindsTheQuestionAgain) {
    setItem(kFreeGems, 0);
    setItem(kPaidGems, 0);
    // For stamina the shortage is told at once, while for room the question comes first and the
    // shortage follows Yes.
    go("button_6", "menu_shopgemshortage");
    back();
    arrive("menu_shop");
    go("button_4", "menu_shopalienconfirm");
    go("=Yes", "menu_shopgemshortage");
    EXPECT_TRUE(text("txt_1[0]").starts_with("You are 1 Meteor short.\n"));
    setItem(kPaidGems, 1);
    // The gem arrives while the shortage is open. OK has to lead back to the question that was
    // interrupted, which then shows the new amount and can be answered.
    go("=OK", "menu_shopalienconfirm");
    EXPECT_EQ(text("txt_stone_num"), "1");
    go("=Yes", "menu_shopalienresult");
    EXPECT_EQ(gems(), 0);
}

TEST_F(Shopping, ABreedingMachineIsPaidOnceForTwoTaps) {
    setItem(kGold, 100'000);
    open("menu_shopslotconfirm", RecordParamById<tUseItemParam>("itu0009"));
    arrive("menu_shopslotconfirm");
    // The machine costs 50,000 and the player has 100,000, so a second payment would be possible
    // and would show as 0 left.
    doubleTap("=Yes");
    arrive("menu_shopslotresult");
    go("button_1", "menu_shop");
    EXPECT_TRUE(tUserBreedMachine::Instance().Find(4));
    EXPECT_EQ(owned(kGold), 50'000);
}

TEST_F(Shopping, GemsAreShownButNotSold) {
    go("button_8", "menu_shopgemdetail");
    EXPECT_EQ(text("txt_free_num") + " " + text("txt_paid_num"), "12 85");
    go("button_ok", "menu_shop");
    open("menu_shopgemconfirm", RecordParamById<tShopGemParam>("gem0006"));
    arrive("menu_shopgemconfirm");
    go("button_1", "menu_shop");
    // The number of gems looks like a button but opens nothing here.
    tap("button_stonecount");
    wait(0.5f);
    EXPECT_EQ(scene(), "menu_shop");
    open("menu_shopticketshortage", CShortageParam::Create(nullptr, {"itm0030", 2}));
    arrive("menu_shopticketshortage");
    EXPECT_EQ(text("menu_shopticketshortage/txt_1"), "You need another\n2 Gacha Tickets.");
    EXPECT_EQ(text("txt_ticket_num"), "4");
    go("=OK", "menu_shop");

    // Without the wording for several, the dialog falls back to the one for a single ticket, which
    // names no number even though two are lacking.
    const_cast<tStringParam*>(tStringParam::Find("gShopMenu_Dialog_TicketShortage"))->valueMulti = {};
    open("menu_shopticketshortage", TMenuDialog<tShortage>::CInitParam::Create(nullptr, {"itm0030", 2}));
    arrive("menu_shopticketshortage");
    EXPECT_EQ(text("menu_shopticketshortage/txt_1"), "You need another\nGacha Ticket.");
}

TEST_F(Shopping, AdvertisementsAreReadOneAfterTheOtherOrLeadIntoTheShop) {
    using namespace CGameTool::ShopInduction;
    go("button_back", "menu_home");
    // In the text, [CM] becomes a comma and [BR] a line break.
    tShop::Instance().goodsDialogs = {{"Winter Sale", "Hot prices[CM][BR]cold feet."},
                                      {"Last day", "Hurry!"}};
    int followed = 0;
    PushShopInductionScene([&] { ++followed; }, nullptr);
    arrive("menu_shop_inductiondialogtoshop");
    EXPECT_EQ(text("txt_1[0]"), "Hot prices,\ncold feet.");
    tap("button_2");
    waitFor("=Last day");
    // Closing the last advertisement leads home. The callback belongs to the way into the shop, so
    // reading to the end must not call it.
    go("button_2", "menu_home");

    PushInfoDialogScene(nullptr);
    arrive("menu_shop_inductiondialogviewonly");
    tap("button_3");
    waitFor("=Last day");
    go("button_3", "menu_home");
    EXPECT_EQ(followed, 0);

    PushShopInductionScene([&] { ++followed; }, nullptr);
    arrive("menu_shop_inductiondialogtoshop");
    // The way into the shop is taken from the first of the two advertisements. The second is
    // dropped and must not appear over the shop.
    go("button_1", "menu_shop");
    EXPECT_EQ(followed, 1);
    EXPECT_FALSE(sees("txt_mtittle"));
}

}  // namespace
