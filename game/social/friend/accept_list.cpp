// The inbox: who has asked the player to be friends, each with a button to accept and one to refuse.
#include "game/data/master/string_param.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/friend/communication.h"
#include "game/social/friend/friend_list.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/text.h"

namespace {

using nsFriendCommunication::Kind;

// Of two requests from one player that one counts.
bool wantsRealFriendship(const tFriendData& player) {
    return tFriend::Find(tFriend::Instance().realRequestsReceived, player.userId) != nullptr;
}

// Both lists of requests are copied in as Guest, so the grade is looked up by
// `wantsRealFriendship`: once for the text on the panel, and again at the tap for the kind of
// answer that is sent.
class CFriendAcceptList : public CFriendList {
    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/friend_03_list_2.json" : "UI/friend_03_list_panel_3.json";
    }

    unsigned CollectRecords(Time) override {
        records_.clear();
        // The requests for real friendship are copied first, so their records come before the
        // ordinary ones.
        CFriendSort::CopyList(records_, tFriend::Instance().realRequestsReceived, tFriend::Guest);
        CFriendSort::CopyList(records_, tFriend::Instance().requestsReceived, tFriend::Guest);
        return records_.size();
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        // The pointer is held by value and copied into each handler, so a tap still reaches this
        // player after `records_` has been filled anew.
        const Player player = records_[index].GetData();
        FillPlayerPanel(panel, *player);
        CFriendWidget::FriendTypeSetUp(panel, tFriend::Guest);
        CAppUIUtil::SetText(
            panel, "txt_syo",
            tStringParam::Value(wantsRealFriendship(*player) ? "ApprovalRealFriend" : "ApprovalFriend"));
        // `answer` runs at once and may capture by reference; the handler inside it outlives this
        // call, so it copies what it uses.
        auto answer = [&](int button, Kind kind, Kind realKind) {
            CAppUIUtil::OnTap(panel, button, Se::Decide, [=] {
                nsFriendCommunication::PushScene(wantsRealFriendship(*player) ? realKind : kind,
                                                 player->userId, player->name);
            });
        };
        answer(1, Kind::Accept, Kind::RealAccept);
        answer(2, Kind::Refuse, Kind::RealRefuse);
        CAppUIUtil::OnTap(panel, Se::Tap, [this, player] {
            nsProfileDetail::PushScene(this, nsProfileDetail::kFriendAcceptList, *player);
        });
    }

    void BuildOtherLayout(Layout*) override { ShowWidget("img_txtfrm", records_.empty()); }
};

const CSceneFactoryMethod kScene("menu_friendacceptlist", SceneOf<CFriendAcceptList>);

}  // namespace
