// Opening screens by the name of their class:
//
//     CGameTool::Scene::Push<nsScreen::CShopGold>(this);
//
// Which scene that is, and what it is opened with when nothing is given, stands in typed_scenes.cpp. `from`
// is the menu screen that asks, or null (scene_change.h).
#pragma once

class CMenuDialogBaseNode;
class Ref;

namespace CGameTool::Scene {
struct tScreen;
}

// These only stand for the screens, whose own classes may lie in any namespace.
namespace nsScreen {
// clang-format off
struct CCharaTop { static const CGameTool::Scene::tScreen kScreen; };
struct CColosseumRewardList { static const CGameTool::Scene::tScreen kScreen; };
struct CColosseumScheduler { static const CGameTool::Scene::tScreen kScreen; };
struct CFriendTop { static const CGameTool::Scene::tScreen kScreen; };
struct CHomeTop { static const CGameTool::Scene::tScreen kScreen; };
struct CLoginBonusScheduler { static const CGameTool::Scene::tScreen kScreen; };
struct CMenuTop { static const CGameTool::Scene::tScreen kScreen; };
struct CRaidTop { static const CGameTool::Scene::tScreen kScreen; };
struct CShopGem { static const CGameTool::Scene::tScreen kScreen; };
struct CShopGemConfirmExtra { static const CGameTool::Scene::tScreen kScreen; };
struct CShopGold { static const CGameTool::Scene::tScreen kScreen; };
struct CShopShip { static const CGameTool::Scene::tScreen kScreen; };
struct CShopTop { static const CGameTool::Scene::tScreen kScreen; };
struct CShopVariety { static const CGameTool::Scene::tScreen kScreen; };
// clang-format on
struct CShopBreedConfirm;
struct CShopFriendConfirm;
}  // namespace nsScreen

namespace CGameTool::Scene {

void Push(const tScreen& screen, CMenuDialogBaseNode* from);
void Push(const tScreen& screen, CMenuDialogBaseNode* from, Ref* param);
void Replace(const tScreen& screen, CMenuDialogBaseNode* from);
void Replace(const tScreen& screen, CMenuDialogBaseNode* from, Ref* param);
void PopPush(const tScreen& screen, CMenuDialogBaseNode* from);
void PopPush(const tScreen& screen, CMenuDialogBaseNode* from, Ref* param);

// On top of what is open.
template <class Screen>
void Push(CMenuDialogBaseNode* from) {
    Push(Screen::kScreen, from);
}
template <class Screen>
void Push(CMenuDialogBaseNode* from, Ref* param) {
    Push(Screen::kScreen, from, param);
}

template <class Screen>
void Replace(CMenuDialogBaseNode* from) {
    Replace(Screen::kScreen, from);
}
template <class Screen>
void Replace(CMenuDialogBaseNode* from, Ref* param) {
    Replace(Screen::kScreen, from, param);
}

// In place of all menu screens. Goods are shown in the shop, menus on top of the home.
template <class Screen>
void PopPush(CMenuDialogBaseNode* from) {
    PopPush(Screen::kScreen, from);
}
template <class Screen>
void PopPush(CMenuDialogBaseNode* from, Ref* param) {
    PopPush(Screen::kScreen, from, param);
}

// Where the player lacks something: the shop's dialogs about it.
template <class Screen>
void PushShortage(CMenuDialogBaseNode* from, unsigned needed);
template <class Screen>
void PushExtension(CMenuDialogBaseNode* from);
template <class Screen>
void PushRecovery(CMenuDialogBaseNode* from);

template <>
void PushShortage<nsScreen::CShopGold>(CMenuDialogBaseNode* from, unsigned needed);
template <>
void PushExtension<nsScreen::CShopFriendConfirm>(CMenuDialogBaseNode* from);
template <>
void PushRecovery<nsScreen::CShopBreedConfirm>(CMenuDialogBaseNode* from);

}  // namespace CGameTool::Scene
