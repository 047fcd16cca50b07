// Opening screens by their class:
//
//     CGameTool::Scene::Push<CShopGold>(this);
//
// Which scene that is, and what it is opened with when nothing is given, stands in typed_scenes.cpp. `from`
// is the menu screen that asks, or null (scene_change.h).
#pragma once

class CMenuDialogBaseNode;
class Ref;

class CCharaTop;
class CColosseumRewardList;
class CColosseumScheduler;
class CFriendTop;
class CHomeTop;
class CLoginBonusScheduler;
class CMenuTop;
class CRaidTop;
class CShopBreedConfirm;
class CShopFriendConfirm;
class CShopGem;
class CShopGemConfirmExtra;
class CShopGold;
class CShopShip;
class CShopTop;
class CShopVariety;

namespace CGameTool::Scene {

struct tScreen;
template <class Screen>
struct tSceneOf {
    static const tScreen kScreen;
};

void Push(const tScreen& screen, CMenuDialogBaseNode* from);
void Push(const tScreen& screen, CMenuDialogBaseNode* from, Ref* param);
void Replace(const tScreen& screen, CMenuDialogBaseNode* from);
void Replace(const tScreen& screen, CMenuDialogBaseNode* from, Ref* param);
void PopPush(const tScreen& screen, CMenuDialogBaseNode* from);
void PopPush(const tScreen& screen, CMenuDialogBaseNode* from, Ref* param);

// Each is defined in typed_scenes.cpp.
#ifdef __clang__
#pragma clang diagnostic ignored "-Wundefined-var-template"
#endif

// On top of what is open.
template <class Screen>
void Push(CMenuDialogBaseNode* from) {
    Push(tSceneOf<Screen>::kScreen, from);
}
template <class Screen>
void Push(CMenuDialogBaseNode* from, Ref* param) {
    Push(tSceneOf<Screen>::kScreen, from, param);
}

template <class Screen>
void Replace(CMenuDialogBaseNode* from) {
    Replace(tSceneOf<Screen>::kScreen, from);
}
template <class Screen>
void Replace(CMenuDialogBaseNode* from, Ref* param) {
    Replace(tSceneOf<Screen>::kScreen, from, param);
}

// In place of all menu screens. Goods are shown in the shop, menus on top of the home.
template <class Screen>
void PopPush(CMenuDialogBaseNode* from) {
    PopPush(tSceneOf<Screen>::kScreen, from);
}
template <class Screen>
void PopPush(CMenuDialogBaseNode* from, Ref* param) {
    PopPush(tSceneOf<Screen>::kScreen, from, param);
}

// Where the player lacks something: the shop's dialogs about it.
template <class Screen>
void PushShortage(CMenuDialogBaseNode* from, unsigned needed);
template <class Screen>
void PushExtension(CMenuDialogBaseNode* from);
template <class Screen>
void PushRecovery(CMenuDialogBaseNode* from);

template <>
void PushShortage<CShopGold>(CMenuDialogBaseNode* from, unsigned needed);
template <>
void PushExtension<CShopFriendConfirm>(CMenuDialogBaseNode* from);
template <>
void PushRecovery<CShopBreedConfirm>(CMenuDialogBaseNode* from);

}  // namespace CGameTool::Scene
