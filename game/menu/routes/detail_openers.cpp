/*
 * Opens the detail screens of characters, eggs and items, and the check before a change of
 * generation. The openers for characters differ in the type, the menu bars and the way back:
 * detail() turns these into a parameter and push() puts the screen on top of the caller's.
 * ToCharaDetail_My and ToEggDetail go through PopPush instead and lead back to the home screen. An
 * opener that has to look up its character or machine opens nothing when there is none.
 */
#include "game/menu/routes/detail_openers.h"

#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/params/chara/alien_screen.h"
#include "game/menu/routes/params/chara/chara_detail.h"
#include "game/menu/routes/params/chara/egg_detail.h"
#include "game/menu/routes/params/chara/generation_change.h"
#include "game/menu/routes/params/chara/generation_check.h"
#include "game/menu/routes/params/gacha/item_detail.h"
#include "game/menu/routes/params/gacha/item_obtain.h"
#include "game/menu/routes/scene_change.h"

namespace CGameTool {
namespace Scene {
namespace {

using From = CMenuDialogBaseNode*;

// Without an owner the character counts as the player's own, and ownerId is taken from his status.
// The screen's way back keeps its default, which the openers may change before they push.
CCharaDetailParam* detail(const tUserCharaOne& chara, unsigned type, bool movesMenuBars, Function onShown,
                          const Friend& owner = nullptr) {
    auto* param = CCharaDetailParam::create();
    param->Initialize(chara, type);
    param->screen.movesMenuBars = movesMenuBars;
    param->onShown = std::move(onShown);
    param->ownerId = owner ? owner->userId : tUserStatus::Instance().userId;
    param->owner = owner;
    return param;
}

void push(From from, CCharaDetailParam* param) {
    nsGameTool::nsScene::Push(from, "menu_charadetail_custom", param, false);
}

void pushOther(From from, const std::shared_ptr<tUserCharaOne>& chara, unsigned type, const Friend& owner,
               bool movesMenuBars, Function onShown) {
    // No character, no screen: onShown is dropped without being run.
    if (chara) push(from, detail(*chara, type, movesMenuBars, std::move(onShown), owner));
}

}  // namespace

void PushCharaDetail(const tUserCharaOne& chara, bool movesMenuBars, bool isInList, From from,
                     Function onShown) {
    auto* param = detail(chara, tCharaDetail::kOwn, movesMenuBars, std::move(onShown));
    if (isInList) param->screen.back = tAlienScreen::kToChangedList;
    push(from, param);
}

// The same as PushCharaDetail with movesMenuBars true and isInList false.
void PushCharaDetail_Self(const tUserCharaOne& chara, From from, Function onShown) {
    push(from, detail(chara, tCharaDetail::kOwn, true, std::move(onShown)));
}

void PushCharaDetail_MyColosseum(const tUserCharaOne& chara, From from, Function onShown) {
    push(from, detail(chara, tCharaDetail::kOwnInColosseum, false, std::move(onShown)));
}

void PushCharaDetail_AwakeSelect(const tUserCharaOne& chara, From from, Function onShown) {
    push(from, detail(chara, tCharaDetail::kOwnToAwake, false, std::move(onShown)));
}

void ToCharaDetail_My(const tUserCharaOne& chara, From from, Function onShown) {
    auto* param = detail(chara, tCharaDetail::kOwn, true, std::move(onShown));
    param->screen.back = tAlienScreen::kToHome;
    nsGameTool::nsScene::PopPush(from, "glmenu", "menu_charadetail_custom", param, false);
}

void PushCharaDetail_Profile(const tUserCharaOne& chara, const Friend& owner, bool movesMenuBars, From from,
                             Function onShown) {
    push(from, detail(chara, tCharaDetail::kOther, movesMenuBars, std::move(onShown), owner));
}

// owner is read for its character before anything else, so it must not be null, though detail()
// would take a null one.
void PushCharaDetail_Other(const Friend& owner, bool movesMenuBars, From from, Function onShown) {
    pushOther(from, owner->Chara_Combat(), tCharaDetail::kOther, owner, movesMenuBars, std::move(onShown));
}

void PushCharaDetail_Other_Colosseum(const Friend& owner, unsigned position, From from, Function onShown) {
    pushOther(from, owner->Chara_Colosseum(position), tCharaDetail::kOther, owner, false, std::move(onShown));
}

// Shows the same character as PushCharaDetail_Other, but with the type kOtherAtHome and with the
// menu bars moving.
void PushCharaDetail_OtherFromHome(const Friend& owner, From from, Function onShown) {
    pushOther(from, owner->Chara_Combat(), tCharaDetail::kOtherAtHome, owner, true, std::move(onShown));
}

void PushCharaDetail_Gacha(const tUserCharaOne& chara, From from, Function onShown) {
    push(from, detail(chara, tCharaDetail::kWon, false, std::move(onShown)));
}

void PushCharaDetail_Gacha(const tRewardData& reward, From from, Function onShown) {
    // The reward names only a slot. The character must already be among the player's own when this
    // runs, or nothing opens.
    auto chara = tUserChara::Instance().GetUserCharaBySlotId(reward.slot);
    if (chara) PushCharaDetail_Gacha(*chara, from, std::move(onShown));
}

void PushCharaDetail_Result(const tUserCharaOne& chara, From from, Function onShown) {
    PushCharaDetail_Gacha(chara, from, std::move(onShown));
}

void PushCharaDetail_Library(const tCharaParam& record, From from, Function onShown) {
    tUserCharaOne chara;
    chara.charaId = record.id;
    auto* param = detail(chara, tCharaDetail::kLibrary, true, std::move(onShown));
    // detail() has put in the player's id for want of an owner, but a library record belongs to
    // nobody.
    param->ownerId.clear();
    push(from, param);
}

// --- Eggs ---

namespace {

CEggDetailParam* egg(uint32_t machineId) {
    // Null for an unknown machine; both callers test for it before they touch the parameter.
    auto machine = tUserBreedMachine::Instance().Find(machineId);
    if (!machine) return nullptr;
    return CEggDetailParam::create(tAlienScreen{.movesMenuBars = true}, machine);
}

}  // namespace

void PushEggDetail(uint32_t machineId, From from) {
    if (auto* param = egg(machineId)) nsGameTool::nsScene::Push(from, "menu_eggdetail", param);
}

void ToEggDetail(uint32_t machineId, From from) {
    auto* param = egg(machineId);
    if (!param) return;
    param->screen.back = tAlienScreen::kToHome;
    nsGameTool::nsScene::PopPush(from, "glmenu", "menu_eggdetail", param, false);
}

// --- Items ---

namespace {

void pushItem(const std::string& itemId, tItemDetail::eType type) {
    CSceneManager::SafePush("itemdetail", CItemDetailParam::create(itemId, type));
}

}  // namespace

void PushItemDetail(const std::string& itemId) { pushItem(itemId, tItemDetail::kDetail); }
void PushItemDetailSell(const std::string& itemId) { pushItem(itemId, tItemDetail::kSell); }
void PushItemDetailObtain(const std::string& itemId) { pushItem(itemId, tItemDetail::kObtain); }

void PushItemObtain(const std::string& itemId, Function onJump) {
    // The item's id travels in the shared list and not in the parameter, which is given only
    // onJump. It has to be there before the screen is pushed, and a second call overwrites it.
    tItemList::Instance().sendItem = itemId;
    CSceneManager::SafePush("itemobtain", CItemObtainParam::create(std::move(onJump)));
}

}  // namespace Scene

// Pushes the check and returns; the rest runs later, in steps. The dialog's parameter carries
// decide, which starts the fade-out, and the fade then calls change, which hides the bars and
// replaces the scene. The lambdas capture by value because machineId and change are gone by then.
void Generation::PushScene(uint32_t machineId) {
    auto change = [machineId] {
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
        CSceneManager::SafeReplace("menu_charachangegeneration", CGenerationChangeParam::create(machineId),
                                   true);
    };
    auto decide = [change] {
        gPlaySE("se_001_decide");
        gFadeOut(change);
    };
    CSceneManager::SafePush("menu_check_charachangegeneration_dialog", CGenerationCheckParam::create(decide));
}

}  // namespace CGameTool
