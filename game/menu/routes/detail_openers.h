// Showing one thing in full: an alien, an egg, an item (CGameTool::Scene). `from` is the menu screen that
// asks, or null.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

class CMenuDialogBaseNode;
struct tCharaParam;
struct tFriendData;
struct tRewardData;
struct tUserCharaOne;

namespace CGameTool::Scene {

// --- Aliens. What can be done with one depends on where it is shown. `onShown` runs when the screen is
// there. ---
using Function = std::function<void()>;
using Friend = std::shared_ptr<tFriendData>;

// The player's own. `movesMenuBars`: they go while the alien is shown. `isInList`: a list below may have to
// be made anew.
void PushCharaDetail(const tUserCharaOne& chara, bool movesMenuBars, bool isInList,
                     CMenuDialogBaseNode* from = nullptr, Function onShown = nullptr);
void PushCharaDetail_Self(const tUserCharaOne& chara, CMenuDialogBaseNode* from = nullptr,
                          Function onShown = nullptr);
void PushCharaDetail_MyColosseum(const tUserCharaOne& chara, CMenuDialogBaseNode* from = nullptr,
                                 Function onShown = nullptr);
void PushCharaDetail_AwakeSelect(const tUserCharaOne& chara, CMenuDialogBaseNode* from = nullptr,
                                 Function onShown = nullptr);
// In place of all menu screens; from there the way leads home.
void ToCharaDetail_My(const tUserCharaOne& chara, CMenuDialogBaseNode* from = nullptr,
                      Function onShown = nullptr);

// Another player's. Who shows none has nothing to open.
void PushCharaDetail_Profile(const tUserCharaOne& chara, const Friend& owner, bool movesMenuBars,
                             CMenuDialogBaseNode* from = nullptr, Function onShown = nullptr);
void PushCharaDetail_Other(const Friend& owner, bool movesMenuBars, CMenuDialogBaseNode* from = nullptr,
                           Function onShown = nullptr);
void PushCharaDetail_Other_Colosseum(const Friend& owner, unsigned position,
                                     CMenuDialogBaseNode* from = nullptr, Function onShown = nullptr);
void PushCharaDetail_OtherFromHome(const Friend& owner, CMenuDialogBaseNode* from = nullptr,
                                   Function onShown = nullptr);

// Just won, or from the library.
void PushCharaDetail_Gacha(const tUserCharaOne& chara, CMenuDialogBaseNode* from = nullptr,
                           Function onShown = nullptr);
void PushCharaDetail_Gacha(const tRewardData& reward, CMenuDialogBaseNode* from = nullptr,
                           Function onShown = nullptr);
void PushCharaDetail_Result(const tUserCharaOne& chara, CMenuDialogBaseNode* from = nullptr,
                            Function onShown = nullptr);
void PushCharaDetail_Library(const tCharaParam& record, CMenuDialogBaseNode* from = nullptr,
                             Function onShown = nullptr);

// --- Eggs, by their breed machine. Nothing happens for an unknown one. ---
void PushEggDetail(uint32_t machineId, CMenuDialogBaseNode* from = nullptr);
void ToEggDetail(uint32_t machineId, CMenuDialogBaseNode* from = nullptr);

// --- Items ---
void PushItemDetail(const std::string& itemId);
void PushItemDetailSell(const std::string& itemId);
void PushItemDetailObtain(const std::string& itemId);
// Where the item is to be had. `onJump` runs before the player goes there.
void PushItemObtain(const std::string& itemId, Function onJump);

}  // namespace CGameTool::Scene

namespace CGameTool::Generation {

// A child has come out of the machine: asks whether it may take its parent's place now.
void PushScene(uint32_t machineId);

}  // namespace CGameTool::Generation
