/*
 * Opens, swaps and closes scenes by name, after putting in place what the next scene needs. The
 * functions in Scene go straight to CSceneManager. Those in ShopInduction go through nsScene with
 * the asking screen, so that its closing animation can come first, and do so only if tShop holds
 * something to advertise. PopWebView and its delayed call share the web view flag in CMenuTemp.
 */
#include "game/menu/routes/scene_openers.h"

#include "game/app/base/flow/call.h"
#include "game/app/platform/services.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/data/rules/tutorial_fixture.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/menu_temp.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/menu_events.h"
#include "game/menu/routes/params/gacha/login_bonus_board.h"
#include "game/menu/routes/params/shop/induction.h"
#include "game/menu/routes/scene_change.h"

namespace CGameTool {
namespace Scene {

void ToTitle() {
    // The manager may not exist; then there is no cache to clear.
    if (auto* twitter = nsSNSProfileData::CTwitterManager::mpInstance) twitter->ClearCacheSNSData();
    tUserBreed::Instance().sendFinish = 1;  // what a broken-off search has made comes with the next log-in
    CSceneManager::SafePopPush("", "menu_title", nullptr, true);
}

void ToHome() {
    MenuData::Begin();
    CSceneManager::SafePopPush("", "home_root", nullptr, true);
}

// Unlike ToHome this leaves the menu data as it is and goes back only to "glmenu", whose bars are
// then shown again.
void ToHomeWithBars() {
    CSceneManager::SafePopPush("glmenu", "menu_home");
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowAll);
}

void ReBoot() { CSceneManager::SafePopRepeat(""); }

// The order builds the stack: the background takes the place of the current scene, then the menu
// comes on top of it.
void ReplaceWithMenus() {
    CSceneManager::SafeReplace("glbg", nullptr, true);
    CSceneManager::SafePush("glmenu");
}

void PushFirstTutorial() {
    CTestData::Set("tutorial");
    CSceneManager::SafePush("storyline");
}

void PushRecommendTutorial() {
    MenuData::Begin();
    CSceneManager::SafePush("tutorial_homerecommend");
}

void PushHatchTutorial() { MenuData::Begin(); }

void ToSceneForBanner(const char* link) {
    if (!link || !*link) return;
    std::string target = link;
    if (target.find("url:") != std::string::npos)
        Browser::Open(target.substr(4));
    else
        CSceneManager::SafePush(target);
}

void PopWebView() {
    CMenuTemp& menu = CMenuTemp::Instance();
    // The flag works as a lock. The first request clears it, so a second one ends here, and the
    // registered call sets it again once it has asked for the pop. Without that last step no later
    // page could close itself.
    if (!menu.IsWebViewState()) return;
    menu.SetWebViewState(false);  // a page may ask twice
    CAppCall::RegistOnce([] {
        CSceneManager::SafePop();
        CMenuTemp::Instance().SetWebViewState(true);
    });
}

void PushGetSpaceShipDialog() {
    if (tUserLibrary::Instance().IsNewGetSpaceShip()) CSceneManager::SafePush("menu_spaceship_get_dialog");
}

// On false nothing has changed, and the caller has to go on by itself.
bool ReplaceGetSpaceShipDialog() {
    if (!tUserLibrary::Instance().IsNewGetSpaceShip()) return false;
    CSceneManager::SafeReplace("menu_spaceship_get_dialog", nullptr, true);
    return true;
}

// What lies above "glmenu" goes, so the player meets the sale directly on top of the menu.
void ForceChangeCharaSell() {
    CSceneManager::SafePopPush("glmenu", "force_menu_charalist_sell", nullptr, true);
}

void PushLoginBonus(bool isNormal) {
    CSceneManager::SafePush("menu_loginbonus", CLoginBonusBoardParam::create(false, isNormal));
}

}  // namespace Scene

namespace ShopInduction {
namespace {

// Guards the three openers below before a parameter is made. When they answer false, `onToShop` is
// dropped without being run.
bool isEmpty() { return tShop::Instance().goodsDialogs.empty(); }
constexpr const char* kToShop = "menu_shop_inductiondialogtoshop";

}  // namespace

bool PushShopInductionScene(std::function<void()> onToShop, CMenuDialogBaseNode* from) {
    if (isEmpty()) return false;
    nsGameTool::nsScene::Push(from, kToShop, CShopInductionParam::create(std::move(onToShop)));
    return true;
}

bool ReplaceShopInductionScene(std::function<void()> onToShop, CMenuDialogBaseNode* from) {
    if (isEmpty()) return false;
    nsGameTool::nsScene::Replace(from, kToShop, CShopInductionParam::create(std::move(onToShop)));
    return true;
}

// Takes no handler, as this dialog leads nowhere.
bool PushInfoDialogScene(CMenuDialogBaseNode* from) {
    if (isEmpty()) return false;
    nsGameTool::nsScene::Push(from, "menu_shop_inductiondialogviewonly", CShopInductionParam::create());
    return true;
}

}  // namespace ShopInduction

}  // namespace CGameTool
