/*
 * Decides which buttons another player's profile offers, and places them. `SetUi` hides all three
 * buttons, learns from `FindRequestStatus` how the two players stand, and has
 * `MakeButtonParameters` turn that into captions and actions. Pictures depend on the layout type
 * alone, captions on the relation too, and both go through `Place`, which spreads them over the
 * buttons in the same way.
 */
#include "game/social/profile/request_buttons.h"

#include "game/data/master/string_param.h"
#include "game/data/user/people/friend.h"
#include "game/social/friend/communication.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/tap.h"

namespace CProfileRequestButtonDetail {
namespace {

using namespace nsFriendCommunication;

std::vector<std::string> MakeButtonResources(tProfileView::tLayoutType layoutType) {
    // With an empty list `Place` does nothing, so the buttons keep the pictures they have.
    if (layoutType == tProfileView::kStranger) return {};
    const char* key =
        layoutType == tProfileView::kFriend ? "FriendBattleResources" : "RecommendBattleResources";
    return CStringTrait::Split(tStringParam::Value(key), ";");
}

template <class Entry, class Function>
void Place(Widget* panel, const std::vector<Entry>& entries, const Function& fill) {
    if (entries.size() == 1) fill(CAppUIUtil::GetButton(panel, 3), entries.front());
    if (entries.size() < 2) return;
    // Of "Refuse" and "Approval", the first goes to button 2 and the second to button 1. With
    // three entries the middle one would be dropped.
    fill(CAppUIUtil::GetButton(panel, 2), entries.front());
    fill(CAppUIUtil::GetButton(panel, 1), entries.back());
}

}  // namespace

tRequestStatus FindRequestStatus(const std::string& userId) {
    // The order matters: the first list that has the player decides, so someone in both friends
    // and requestsSent counts as kFriend.
    constexpr std::pair<Records<tFriendData> tFriend::*, tRequestStatus> kLists[] = {
        {&tFriend::friends, kFriend},          {&tFriend::realFriends, kRealFriend},
        {&tFriend::requestsReceived, kAsking}, {&tFriend::realRequestsReceived, kAskingReal},
        {&tFriend::requestsSent, kAsked},      {&tFriend::realRequestsSent, kAskedReal},
    };
    for (auto [list, status] : kLists)
        if (tFriend::Find(tFriend::Instance().*list, userId)) return status;
    return kStranger;
}

std::vector<tButton> MakeButtonParameters(tRequestStatus status, const tFriendData& player,
                                          tProfileView::tLayoutType layoutType) {
    const std::string id = player.userId;
    // Id and name are copied, because the action runs on a later tap, when `player` may be gone or
    // hold someone else.
    auto does = [&](Kind kind) { return [kind, id, name = player.name] { PushScene(kind, id, name); }; };
    // Indexed by tRequestStatus, so the rows must keep the order of that enum: kAsking is 5 and
    // picks the first row with "Refuse". A new status needs a row at its own place.
    const std::vector<tButton> byStatus[] = {
        {{"FriendRequest", does(Kind::ProfileRequest)}},
        {{"FriendRelease", does(Kind::Release)}},
        {{"RealFriendRelease", does(Kind::RealRelease)}},
        {{"FriendRequestAlready"}},
        {{"RealFriendRequestAlready"}},
        {{"Refuse", does(Kind::Refuse)}, {"Approval", does(Kind::ProfileAccept)}},
        {{"Refuse", does(Kind::RealRefuse)}, {"Approval", does(Kind::ProfileRealAccept)}},
    };
    std::vector<tButton> buttons = byStatus[status];
    auto addBattle = [&](const char* captionKey, void (*push)(const std::string&)) {
        buttons.push_back({captionKey});
        // Without a battle world at this moment the button is still shown, but has no action.
        if (FindBattleWorld(CGameTool::NowTime())) buttons.back().action = [push, id] { push(id); };
    };
    if (layoutType == tProfileView::kFriend && (status == kFriend || status == kRealFriend))
        addBattle("FriendBattle", PushSceneFriendBattle);
    if (layoutType == tProfileView::kLandlord) addBattle("RecommendBattle", PushSceneRecommendBattle);
    return buttons;
}

void SetUi(Widget* panel, const tFriendData& player, tProfileView::tLayoutType layoutType) {
    // Relies on the types between these two being adjacent in the enum; the own profile gets no
    // buttons.
    bool isShown = layoutType >= tProfileView::kStranger && layoutType <= tProfileView::kLandlord;
    for (int number : {1, 2, 3}) {
        Button* button = CAppUIUtil::GetButton(panel, number);
        // Hidden first, so that a button the new relation doesn't use isn't left over from an
        // earlier call.
        CAppUIUtil::Show(button, false);
        // A single missing button hides the whole panel, so `Place` below never meets a null one.
        isShown &= button != nullptr;
    }
    CAppUIUtil::Show(panel, isShown);
    if (!isShown) return;

    Place(panel, MakeButtonResources(layoutType), [](Button* button, const std::string& picture) {
        CAppUIUtil::SetButtonImageAuto(button, picture, /*normalOnly=*/true, /*fitInsets=*/true);
    });
    const auto buttons = MakeButtonParameters(FindRequestStatus(player.userId), player, layoutType);
    Place(panel, buttons, [](Button* button, const tButton& entry) {
        button->setVisible(true);
        CAppUIUtil::SetButtonText(button, tStringParam::Value(entry.captionKey));
        CAppUIUtil::OnTap(button, Se::Tap, entry.action);
        CAppUIUtil::SetButtonStateGray(button, entry.action != nullptr);
    });
}

}  // namespace CProfileRequestButtonDetail
