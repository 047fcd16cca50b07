// Which screens open each other, and with what.
#include "game/menu/routes/scene_openers.h"
#include "engine/platform/android.h"
#include "game/app/base/time/device_clock.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/people/friend.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/params/chara/alien_screen.h"
#include "game/menu/routes/params/chara/chara_detail.h"
#include "game/menu/routes/params/chara/egg_detail.h"
#include "game/menu/routes/params/gacha/item_detail.h"
#include "game/menu/routes/params/gacha/login_bonus_schedule.h"
#include "game/menu/routes/params/home/home_top.h"
#include "game/menu/routes/params/shop/induction.h"
#include "game/menu/routes/params/shop/shop_place.h"
#include "game/menu/routes/params/shop/shortage.h"
#include "game/menu/routes/params/social/friend_top.h"
#include "game/menu/routes/params/title/menu_top.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/routes/recovery_openers.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/net/net_param.h"
#include "tests/support/master_data.h"
#include "tests/support/opened_scenes.h"

namespace {

using namespace CGameTool::Scene;

struct SceneOpeners : OpenedScenes {
    SceneOpeners() { device_clock::stopAt(1000); }

    struct Case {
        std::initializer_list<const char*> before;
        // A plain function pointer, so the lambda of a row can't capture anything and has to get
        // by with globals and static functions.
        void (*act)();
        const char* after;
    };
    static void check(std::initializer_list<Case> cases) {
        int number = 0;
        for (auto& test : cases) {
            // The rows have no names, so a failure tells the place of its row in the list, counted
            // from 1.
            SCOPED_TRACE(++number);
            open(test.before);
            test.act();
            EXPECT_EQ(stack(), test.after);
        }
    }

    // Puts the stopped clock's 1000 between a lineup begun at 1 and the next one at 2000, so the
    // lineups count as current. Without this a shop may open shopenter_t first to ask for them.
    static void keepLineups() {
        tShop::Instance().lineupBegin = tShop::Instance().lineupTime = 1;
        tShop::Instance().lineupNext = 2000;
    }
};

TEST_F(SceneOpeners, AWebPageClosesItselfOnce) {
    open({"menu_home", "webview_help_w"});
    // Comes in through the native bridge, as the platform would call it. Both calls are made
    // before the stack is looked at, and the second must not take menu_home away too.
    auto close = [] { android::callNative("vexa/bridge/vexa", "webviewScenePop", {}); };
    close();
    close();
    EXPECT_EQ(stack(), "glmenu menu_home");
}

// The class in the template picks the scene, but the stack and the parameter have a say. PopPush
// to CMenuTop keeps a home that lies below; CShopGem opens menu_shop, or menu_shopgem on top if
// menu_shop is already there; and the two flags of the login bonus parameter choose between two
// scenes.
TEST_F(SceneOpeners, ScreensOpenByTheirClass) {
    keepLineups();
    check({
        {{"menutop"}, [] { Push<nsScreen::CShopGold>(nullptr); }, "glmenu menutop menu_shopgold"},
        {{"menutop"}, [] { Replace<nsScreen::CShopShip>(nullptr); }, "glmenu menu_shopship"},
        {{"menutop"}, [] { Push<nsScreen::CShopVariety>(nullptr); }, "glmenu menutop menu_shopvariety"},
        {{"menutop"}, [] { PopPush<nsScreen::CHomeTop>(nullptr); }, "glmenu menu_home"},
        {{"menu_home", "menu_gacha"},
         [] { PopPush<nsScreen::CMenuTop>(nullptr); },
         "glmenu menu_home menutop"},
        {{"menu_home", "menu_gacha"}, [] { PopPush<nsScreen::CCharaTop>(nullptr); }, "glmenu menu_charatop"},
        {{"menu_home"}, [] { PopPush<nsScreen::CShopGem>(nullptr); }, "glmenu menu_shop"},
        {{"menu_shop", "menu_item_top"},
         [] { PopPush<nsScreen::CShopGem>(nullptr); },
         "glmenu menu_shop menu_item_top menu_shopgem"},
        {{},
         [] { Push<nsScreen::CLoginBonusScheduler>(nullptr, CLoginBonusScheduleParam::create(true, false)); },
         "glmenu menu_loginbonusscheduler"},
        {{},
         [] { Push<nsScreen::CLoginBonusScheduler>(nullptr, CLoginBonusScheduleParam::create(false, true)); },
         "glmenu loginbonus_t"},
    });
}

TEST_F(SceneOpeners, GoodsLieAboveWhoOpensThem) {
    Push<nsScreen::CShopGold>(nullptr);
    stack();
    // Though the push names no parameter, the opened scene gets a node as one, and that node
    // carries the z order.
    EXPECT_EQ(param<Node>()->getLocalZOrder(), 9500);

    using Product = TMenuDialog<const tShopGemParam*>::CInitParam;
    // With a product as parameter the same class opens the confirmation, not the shop that it
    // leads to with null.
    Push<nsScreen::CShopGem>(nullptr, Product::create());
    EXPECT_EQ(stack(), "glmenu menu_shopgold menu_shopgemconfirm");

    keepLineups();
    PopPush<nsScreen::CShopVariety>(nullptr);
    // The text isn't used: the call is here for its effect, before param looks at the scene on
    // top.
    stack();
    // No parameter was passed that could name the kind, so it must come from the class.
    EXPECT_EQ(param<CShopTopParam>()->kind, kShopVariety);
}

TEST_F(SceneOpeners, OldLineupsAreAskedForFirst) {
    // Holds the place alive for the comparison below. The request carries it as owner, so the shop
    // that was wanted is still known while the lineups are fetched.
    RefPtr<Ref> place = CShopTopParam::create(kShopGold);
    Push<nsScreen::CShopTop>(nullptr, place.get());
    EXPECT_EQ(stack(), "glmenu shopenter_t");
    EXPECT_EQ(param<CNetParam>()->owner, place);
}

TEST_F(SceneOpeners, WithoutTheHomeBelowItOpensWhatWasWanted) {
    // No menu_home lies below, so home opens in place of menutop and the wish travels in home's
    // own parameter: the menu's kProfile turns into the home's kProfile.
    PopPush<nsScreen::CMenuTop>(nullptr, CMenuTopParam::create(CMenuTopParam::kProfile));
    EXPECT_EQ(stack(), "glmenu menu_home");
    EXPECT_EQ(param<CHomeParam>()->Entity().first, CHomeParam::kProfile);

    open({});
    // The id has to survive the change of parameter too, as the second half of the pair.
    PopPush<nsScreen::CFriendTop>(nullptr, CFriendTopParam::create(CFriendTopParam::kFriendList, "77"));
    stack();
    EXPECT_EQ(param<CHomeParam>()->Entity(), std::pair(CHomeParam::kFriendList, std::string("77")));
}

TEST_F(SceneOpeners, WhatIsLackingIsSold) {
    // Item and Count belong together by position: this recovery costs either two itm0009 or five
    // itm0001.
    MasterData data(
        R"({"const_list": {"breedEnergyLimit": 40, "breedEnergyRecoveryTime": 10}, "useitem_list": {
        "*": {"Enable": 1}, "itu0001": {"Item": ["itm0009", "itm0001"], "Count": [2, 5]}}})");
    Reply("{'status': {'en': 40, 'enm': 160, 'enu': '1000'}}");
    Reply("{'item': {'ct': 2, 'li': [{'id': 'itm0001', 'nu': 3}, {'id': 'itm0009', 'nu': 1}]}}");
    PushExtension<nsScreen::CShopFriendConfirm>(nullptr);
    EXPECT_EQ(stack(), "glmenu") << "nothing is sold that isn't there";

    // The caller passes just the amount; which item is short, itm0003 here, follows from the
    // class.
    PushShortage<nsScreen::CShopGold>(nullptr, 70);
    EXPECT_EQ(stack(), "glmenu menu_shopgoldshortage");
    EXPECT_EQ(param<CShortageParam>()->Receive(), (tShortage{"itm0003", 70}));

    // One itm0009 is too few for two, and three itm0001 are too few for five, so a shortage is
    // shown in place of the offer. It names the last way of paying and what is lacking there: 5 -
    // 3 = 2.
    PushRecovery<nsScreen::CShopBreedConfirm>(nullptr);
    EXPECT_EQ(stack(), "glmenu menu_shopgoldshortage menu_shopgemshortage");
    EXPECT_EQ(param<CShortageParam>()->Receive(), (tShortage{"itm0001", 2}));

    // Two itm0009 now cover the first way of paying, so the offer itself opens, with that item and
    // its price of 2.
    Reply("{'item': {'ct': 1, 'li': [{'id': 'itm0009', 'nu': 2}]}}");
    open({});
    PushRecovery<nsScreen::CShopBreedConfirm>(nullptr);
    EXPECT_EQ(stack(), "glmenu menu_shopbreedconfirm");
    tRecoveryOffer offer = param<TMenuDialog<tRecoveryOffer>::CInitParam>()->Receive();
    EXPECT_EQ(offer.paymentId + " " + std::to_string(offer.price) + " " + std::to_string(offer.missing),
              "itm0009 2 3");
}

TEST_F(SceneOpeners, BannersLeadToScenesAndPages) {
    // The recorded calls outlive a single step, so they are emptied here for the count below to be
    // this test's own.
    android::clearCalls();
    ToSceneForBanner(nullptr);
    ToSceneForBanner("nowhere");
    ToSceneForBanner("url:https://example.org/a");
    EXPECT_EQ(stack(), "glmenu");
    // Null and the unknown name cause neither a call nor a scene, which leaves one call for the
    // url, passed on without its prefix. ASSERT stops the test on a wrong count, since the next
    // line reads the first entry.
    ASSERT_EQ(android::getCalls().size(), 1u);
    EXPECT_EQ(std::get<std::string>(android::getCalls()[0].arguments[0]), "https://example.org/a");
    ToSceneForBanner("menu_gacha");
    EXPECT_EQ(stack(), "glmenu menu_gacha");
}

TEST_F(SceneOpeners, AdvertisementsComeOnlyWhenThereAreSome) {
    EXPECT_FALSE(CGameTool::ShopInduction::PushInfoDialogScene(nullptr));
    Reply("{'ldi': {'ct': 1, 'li': [{'ti': 'New', 'bo': 'Ships'}]}}");
    bool wentToShop = false;
    // The push doesn't run the function but hands it to the scene's parameter. It refers to a
    // local variable, so it has to be called before this test ends.
    EXPECT_TRUE(CGameTool::ShopInduction::PushShopInductionScene([&] { wentToShop = true; }, nullptr));
    EXPECT_EQ(stack(), "glmenu menu_shop_inductiondialogtoshop");
    param<CShopInductionParam>()->onToShop();
    EXPECT_TRUE(wentToShop);
}

TEST_F(SceneOpeners, AliensAreShownByWhoseTheyAre) {
    MasterData data(
        R"({"chara_list2": {"*": {"Enable": 1, "Rare": 1}, "cha0001": {"SpType": 1}, "cha0002": {"DNA": ["dna_jp_000101"]}},
        "rare_list2": {"r": {"Enable": 1, "Numeric": 1, "LevelLimit": 30}}, "dna_list3": {"*": {"Enable": 1}, "dna_jp_000105": {}}})");
    Reply("{'status': {'id': '5'}}");
    tUserCharaOne chara;
    chara.charaId = "cha0001";
    PushCharaDetail_Self(chara);
    EXPECT_EQ(stack(), "glmenu menu_charadetail_custom");
    auto* own = param<CCharaDetailParam>();
    EXPECT_EQ(own->ownerId + " " + own->chara->charaId, "5 cha0001");
    EXPECT_EQ(own->selectType, tCharaDetail::kSellOnly) << "it can only be sold";

    auto owner = std::make_shared<tFriendData>();
    owner->userId = "9";
    // The owner has no aliens yet, so nothing is pushed and the stack still shows the one screen
    // from before.
    PushCharaDetail_Other(owner, false);
    EXPECT_EQ(stack(), "glmenu menu_charadetail_custom") << "who shows no alien has no screen";
    owner->charas = {{0, std::make_shared<tUserCharaOne>(chara)}};
    PushCharaDetail_Other(owner, false);
    stack();
    CSceneManager::_PopRepeatStable("glmenu", nullptr, true);

    PushCharaDetail_Library(*tCharaParam::Find("cha0002"));
    stack();
    auto* grown = param<CCharaDetailParam>();
    // The library shows the alien grown up: Rare 1 matches the rare row with Numeric 1, whose
    // LevelLimit is 30. Its DNA is the dna_jp_000105 that the table has, not the dna_jp_000101
    // that the alien names.
    EXPECT_EQ(grown->chara->level, 30u);
    EXPECT_EQ(grown->chara->dnaIds[0], "dna_jp_000105");
}

TEST_F(SceneOpeners, EggsAndItems) {
    // No machine 3 is known before the reply, so both calls leave the stack as it is.
    PushEggDetail(3);
    ToEggDetail(3);
    EXPECT_EQ(stack(), "glmenu");
    Reply("{'brdmcn': {'ct': 1, 'bml': [{'mid': '3'}]}}");
    open({"menu_home"});
    ToEggDetail(3);
    EXPECT_EQ(stack(), "glmenu menu_eggdetail");
    EXPECT_EQ(param<CEggDetailParam>()->machine->machineId, 3u);
    // ToEggDetail has taken menu_home off the stack, so the parameter has to remember that the way
    // back leads there.
    EXPECT_EQ(param<CEggDetailParam>()->screen.back, tAlienScreen::kToHome);

    PushItemDetailSell("itm0004");
    EXPECT_EQ(stack(), "glmenu menu_eggdetail itemdetail");
    EXPECT_EQ(param<CItemDetailParam>()->type, tItemDetail::kSell);
}

}  // namespace
