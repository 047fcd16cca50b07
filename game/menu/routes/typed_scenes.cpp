/*
 * Turns a screen's table entry, its kScreen, into a change of scene. Push, Replace and PopPush
 * without a parameter make the usual one and pass it to their namesakes, which settle the scene's
 * name and hand over to nsScene. The name can depend on the parameter and on the shop's state, so
 * it is settled at each opening. Push and Replace open the screen itself, while PopPush may lead
 * to the shop's top or to the home instead. The dialogs about what the player lacks don't use the
 * table.
 */
#include "game/menu/routes/typed_scenes.h"

#include <optional>

#include "game/app/scene/scene_manager.h"
#include "game/app/scene/z_orders.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/goods/shop.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/gacha/login_bonus_schedule.h"
#include "game/menu/routes/params/home/home_top.h"
#include "game/menu/routes/params/shop/shop_place.h"
#include "game/menu/routes/params/shop/shortage.h"
#include "game/menu/routes/params/social/friend_top.h"
#include "game/menu/routes/params/title/menu_top.h"
#include "game/menu/routes/recovery_openers.h"
#include "game/menu/routes/scene_change.h"

namespace CGameTool::Scene {

// One row of the table. Each row sets either `name` or `choose`; with neither, nameOf would give a
// null name. No row has both `shop` and `startOnHome`, which PopPush treats as separate cases.
struct tScreen {
    const char* name = nullptr;
    const char* (*choose)(Ref* param) = nullptr;  // in place of the name, where it depends
    bool animated = true;
    std::optional<eShopKind> shop;    // goods: their place in the shop's top
    Ref* (*startOnHome)() = nullptr;  // a menu that stands on the home: what it is opened with
};

namespace {

constexpr const char* kMenus = "glmenu";
constexpr const char* kHome = "menu_home";

// Asked anew at each opening: while the lineups are due for an update, the shop's top and its
// variety page are entered through another scene.
bool lineupsAreOld() { return tShop::Instance().ShouldUpdate(NowTime()); }

const char* shopTop(Ref*) { return lineupsAreOld() ? "shopenter_t" : "menu_shop"; }
const char* shopVariety(Ref*) { return lineupsAreOld() ? "shopvarietyenter_t" : "menu_shopvariety"; }
// A parameter that carries a tShopGemParam leads straight to the confirmation, any other to the
// gem page.
const char* shopGem(Ref* param) {
    return TMenuDialog<const tShopGemParam*>::CInitParam::Is(param) ? "menu_shopgemconfirm" : "menu_shopgem";
}
// Only a schedule marked as a preview goes to "loginbonus_t"; a parameter of another kind counts
// as no preview.
const char* loginBonus(Ref* param) {
    auto* schedule = CLoginBonusScheduleParam::Of(param);
    return schedule && schedule->isPreview ? "loginbonus_t" : "menu_loginbonusscheduler";
}

// Gives `startOnHome` a plain function to point to, which makes the parameter with its defaults.
template <class Param>
Ref* plain() {
    return Param::create();
}

}  // namespace

}  // namespace CGameTool::Scene

namespace nsScreen {

using namespace CGameTool::Scene;

// clang-format off
const tScreen CShopTop::kScreen{.choose = shopTop, .shop = kShopTop};
const tScreen CShopGem::kScreen{.choose = shopGem, .shop = kShopGem};
const tScreen CShopGold::kScreen{.name = "menu_shopgold", .shop = kShopGold};
const tScreen CShopShip::kScreen{.name = "menu_shopship", .shop = kShopShip};
const tScreen CShopVariety::kScreen{.choose = shopVariety, .shop = kShopVariety};
// Has no `shop`, so PopPush opens this scene itself and not the shop's top.
const tScreen CShopGemConfirmExtra::kScreen{.name = "menu_shopgemconfirmextra", .animated = false};
// Has no `startOnHome`: PopPush goes back to "glmenu" and opens the home anew, even if one is
// there.
const tScreen CHomeTop::kScreen{.name = kHome};
const tScreen CMenuTop::kScreen{.name = "menutop", .startOnHome = plain<CMenuTopParam>};
const tScreen CFriendTop::kScreen{.name = "menu_friendtop", .startOnHome = plain<CFriendTopParam>};
const tScreen CCharaTop::kScreen{.name = "menu_charatop"};
const tScreen CColosseumScheduler::kScreen{.name = "colosseum_scheduler"};
const tScreen CColosseumRewardList::kScreen{.name = "colosseum_reward_list"};
const tScreen CRaidTop::kScreen{.name = "menu_raid_top"};
const tScreen CLoginBonusScheduler::kScreen{.choose = loginBonus};
// clang-format on

}  // namespace nsScreen

namespace CGameTool::Scene {

namespace {

const char* nameOf(const tScreen& screen, Ref* param) {
    return screen.choose ? screen.choose(param) : screen.name;
}

// The goods of the shop lie above whoever opens them.
Ref* usualParam(const tScreen& screen, CMenuDialogBaseNode* from) {
    // Other screens are opened with null. For goods without an asking screen the layer is the one
    // above the bars.
    if (!screen.shop) return nullptr;
    return CLayerTrait::CInitParam::Create(from ? from->getLocalZOrder() : nsZOrder::kAboveTheBars);
}

// The home opens the same thing by itself.
Ref* atHome(Ref* param) {
    // A parameter already made for the home passes unchanged. A friend list becomes kFriendList
    // with its user id, a profile becomes kProfile, and their other kinds become kNothing.
    // Anything else gives null, and the home opens plainly.
    if (dynamic_cast<CHomeParam*>(param)) return param;
    if (auto* friends = CFriendTopParam::Of(param)) {
        bool isList = friends->kind == CFriendTopParam::kFriendList;
        return CHomeParam::Create(isList ? CHomeParam::kFriendList : CHomeParam::kNothing, friends->userId);
    }
    if (auto* menu = CMenuTopParam::Of(param)) {
        bool isProfile = menu->kind == CMenuTopParam::kProfile;
        return CHomeParam::Create(isProfile ? CHomeParam::kProfile : CHomeParam::kNothing, "");
    }
    return nullptr;
}

}  // namespace

void Push(const tScreen& screen, CMenuDialogBaseNode* from, Ref* param) {
    nsGameTool::nsScene::Push(from, nameOf(screen, param), param, screen.animated);
}

void Push(const tScreen& screen, CMenuDialogBaseNode* from) { Push(screen, from, usualParam(screen, from)); }

void Replace(const tScreen& screen, CMenuDialogBaseNode* from, Ref* param) {
    nsGameTool::nsScene::Replace(from, nameOf(screen, param), param, screen.animated);
}

void Replace(const tScreen& screen, CMenuDialogBaseNode* from) {
    Replace(screen, from, usualParam(screen, from));
}

// Goods never open by their own scene here: the shop's top takes their place, and `param` should
// say which goods it is to show. A menu with `startOnHome` goes on top of the home if there is
// one, and everything above the home closes.
void PopPush(const tScreen& screen, CMenuDialogBaseNode* from, Ref* param) {
    const char* popTo = kMenus;
    const char* name = screen.shop ? shopTop(param) : nameOf(screen, param);
    if (screen.startOnHome && CSceneManager::SearchScene(kHome)) {
        popTo = kHome;
    } else if (screen.startOnHome) {
        // Without a home, the home itself is opened, with a parameter that makes it show the menu.
        // As no screen asks, the change comes at once, without a closing animation.
        from = nullptr;
        name = kHome;
        param = atHome(param);
    }
    nsGameTool::nsScene::PopPush(from, popTo, name, param, screen.animated);
}

// With "menu_shop" already open, goods are pushed on top and nothing is closed. Otherwise
// CShopGold, for example, gets a CShopTopParam with kShopGold and ends up as "menu_shop", or as
// "shopenter_t" while the lineups are old, directly above "glmenu".
void PopPush(const tScreen& screen, CMenuDialogBaseNode* from) {
    if (screen.shop && CSceneManager::SearchScene("menu_shop")) return Push(screen, from);
    Ref* param = nullptr;
    if (screen.shop) param = CShopTopParam::create(*screen.shop);
    if (screen.startOnHome) param = screen.startOnHome();
    PopPush(screen, from, param);
}

// --- What the player lacks ---

template <>
void PushShortage<nsScreen::CShopGold>(CMenuDialogBaseNode* from, unsigned needed) {
    // Not animated, so the asking screen doesn't play its closing animation first. The same holds
    // for the friend dialog below.
    nsGameTool::nsScene::Push(from, "menu_shopgoldshortage",
                              CShortageParam::Create(from, {nsItemId::kGold, needed}), false);
}

template <>
void PushExtension<nsScreen::CShopFriendConfirm>(CMenuDialogBaseNode* from) {
    auto* item = tUseItemParam::Find(nsUseItemId::kFriendPlaces);
    // Without the item in the master data there is nothing to offer, and no dialog opens.
    if (!item) return;
    auto* param = TMenuDialog<const tUseItemParam*>::CInitParam::Create(from, item);
    nsGameTool::nsScene::Push(from, "menu_shopfriendconfirm", param, false);
}

template <>
void PushRecovery<nsScreen::CShopBreedConfirm>(CMenuDialogBaseNode* from) {
    auto* item = tUseItemParam::Find(nsUseItemId::kBreedEnergy);
    // What is missing up to the maximum: with 10 at most and 7 now, 3.
    int missing = MenuData::MaxBreedCount() - MenuData::NowBreedCount();
    if (item) BranchForRecovery(from, "menu_shopbreedconfirm", item, missing);
}

}  // namespace CGameTool::Scene
