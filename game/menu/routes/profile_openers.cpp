/*
 * Opens profiles by two paths. Another player's goes to a scene whose parameter is boxed as a
 * request, while the player's own goes straight to the relay scene defined here, which replaces
 * itself with "profile_detail".
 */
#include "game/menu/routes/profile_openers.h"

#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/menu/relay.h"
#include "game/menu/routes/scene_change.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"

namespace nsProfileDetail {
namespace {

// Besides building the parameter, this leaves the id in the shared tFriend, where a later call
// overwrites that of an earlier one.
CNetParam* askFor(tCaller caller, const std::string& userId) {
    tFriend::Instance().sendUserId = userId;
    return CNetParam::create(CProfileParam::create(userId, caller.layoutType, caller.dataType));
}

// Every way to a profile ends here, and goes on through the fade.
class CProfileDetailInvoker : public CRelay {
public:
    CProfileDetailInvoker() : CRelay(nAnimeMode::None, nAnimeMode::Fade) {}
    void AnimeIn(Done) override {}

private:
    void Step(Ref* param) override { ReplaceScene("profile_detail", true, param); }
};

const CSceneFactoryMethod kScene("menu_profile_detail_invoker", SceneOf<CProfileDetailInvoker>);

}  // namespace

bool IsUserOwner(const std::string& userId) { return userId == tUserStatus::Instance().userId; }

void PushScene(CMenuDialogBaseNode* from, tCaller caller, const tFriendData& player) {
    PushSceneOther(from, caller, player.userId);
}

void PushSceneOther(CMenuDialogBaseNode* from, tCaller caller, const std::string& userId) {
    nsGameTool::nsScene::Push(from, "profile_detail_t", askFor(caller, userId));
}

void PushSceneOwner(CMenuDialogBaseNode* from, tProfileView::tLayoutType layoutType) {
    auto* param = CProfileParam::create(tUserStatus::Instance().userId, layoutType, tProfileView::kStatus);
    nsGameTool::nsScene::Push(from, "menu_profile_detail_invoker", param);
}

// The player's own row keeps the caller's layout but not its data type: kEventRanking gives kOther
// with kStatus here, and kOther with kRanking for anybody else.
void PushSceneOwnerOrOther(CMenuDialogBaseNode* from, tCaller caller, const tFriendData& player) {
    IsUserOwner(player.userId) ? PushSceneOwner(from, caller.layoutType) : PushScene(from, caller, player);
}

void ReplaceScene(CMenuDialogBaseNode* from, const std::string& userId) {
    // One box for each of the two requests.
    Ref* param = CNetParam::create(askFor(kGlobalTelop, userId));
    // The inner box comes from askFor. Normalize adds no third one, because the parameter already
    // is a CNetParam.
    nsGameTool::nsScene::Replace(from, "profile_critical_search_t", param);
}

}  // namespace nsProfileDetail
