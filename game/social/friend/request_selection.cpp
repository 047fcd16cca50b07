// After a quest: the strangers who have helped, each with a yes and a no. The one way out asks all who have a
// yes to be friends.
#include "game/app/base/text/text_format.h"
#include "game/data/master/string_param.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/menu_trait.h"
#include "game/menu/message_scenes.h"
#include "game/menu/routes/params/social/friend_request.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/social/friend/friend_limit.h"
#include "game/social/friend/result_dialog.h"
#include "game/social/player_panel.h"

namespace {

using CMessageParam = TMenuDialog<std::string>::CInitParam;
using nsProfileDetail::ResultParam;

// Initialize fills records_ once, and after that taps change nothing but `chosen`, so the index
// that a panel's buttons have captured keeps meaning the same player. Decide turns the choices
// into one request, and ReInitialize closes the screen when an update comes back.
class CFriendRequest : public TMenuSelection<tFriendData> {
public:
    bool Initialize(Ref* param) override {
        Darken();
        auto* given = CFriendRequestParam::Of(param);
        if (!given) return true;
        // Just the pointer is stored, so the scene name has to outlive this screen.
        requestScene_ = given->requestScene;
        // Null entries and players who can't be asked are dropped here, which lets
        // BuildProductPanel dereference `player` unchecked. Whoever is left starts with a yes from
        // tRecord.
        for (auto& player : given->players)
            if (player && tFriend::Instance().IsEnableRequest(player->userId)) records_.push_back({player});
        return true;
    }

    void ReInitialize(Ref* param) override {
        TMenuSelection::ReInitialize(param);
        // Slots may have been bought in the meantime, so the count is written again whatever the
        // result is.
        BuildOtherLayout(GetRoot());
        if (!ResultParam::IsUpdate(param)) return;
        // The scene is popped from the scheduler, after this call has returned; the mask catches
        // touches until then.
        if (Widget* mask = CMenuTrait::CreateTouchMask(GetClassName())) addChild(mask);
        scheduleOnce("menu_friendrequest", [this](float) { PopScene(); });
    }

private:
    struct tRecord {
        std::shared_ptr<tFriendData> player;
        bool chosen = true;
    };

    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/friend_05_shinsei_multi.json" : "UI/friend_05_shinsei_multi_panel.json";
    }
    bool ShouldRebuild(Ref*) override { return false; }
    unsigned CollectRecords(Time) override { return records_.size(); }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        FillPlayerPanel(panel, *records_[index].player);
        for (bool yes : {true, false}) {
            // The lambda copies `yes` and `index`, as both are gone by the time of a tap. After a
            // yes, button 1 is bright and button 2 is not; a tap on 2 stores false, and the
            // refresh swaps them.
            Widget* button = CAppUIUtil::OnTap(panel, yes ? 1 : 2, Se::Tap, [=, this] {
                records_[index].chosen = yes;
                RefreshProductPanel();
            });
            if (button) button->setBright(yes == records_[index].chosen);
        }
    }

    void BuildOtherLayout(Layout*) override { SetText("txt_friendfrm_num", nsFriendLimit::CountText()); }
    void BuildReturnButton(Layout*) override {
        OnTap("button_back", Se::Decide, [this] { Decide(); });
    }

    void Decide() {
        std::string ids;
        int count = 0;
        // A yes for "12" and "7" gives "12,7" and a count of 2: the comma goes in front from the
        // second id on.
        for (auto& [player, chosen] : records_)
            if (chosen) ids += (count++ ? "," : "") + player->userId;
        if (count == 0) return PopScene();
        if (nsFriendLimit::IsFull()) {
            if (nsFriendLimit::CanBuySlots()) nsFriendLimit::OfferSlots(this);
            return;
        }
        // The ids travel in tFriend and not in the scene's param, so they have to be there before
        // PushScene.
        tFriend::Instance().sendUserId = ids;
        tFriend::Instance().friendResult = kFriendDone;  // unless the server says otherwise
        std::string message =
            count == 1 ? tStringParam::Value("gEtcMenu_Friend_Request_Single")
                       : FormatText(tStringParam::Value("gEtcMenu_Friend_Request_Multiple"), count);
        PushScene(requestScene_, false, CNetParam::create(CMessageParam::Create(this, message)));
    }

    std::vector<tRecord> records_;
    const char* requestScene_ = "";
};

// For a picture: everybody whom the player knows without being friends.
Ref* strangers(const std::string&) {
    // A copy, so that the received requests aren't appended to the visitors in tFriend.
    Records<tFriendData> players = tFriend::Instance().visitors;
    for (auto& player : tFriend::Instance().requestsReceived) players.push_back(player);
    return CFriendRequestParam::create(players);
}

const CSceneFactoryMethod kScene("menu_friendrequest", SceneOf<CFriendRequest>, strangers);

const CMessageScenes kMessages{
    {.scene = "menu_friendrequestsuccess",
     .text =
         [](Ref* param) {
             // The code is read when the text is asked for, not when the table is built, so it
             // belongs to the latest operation.
             const int code = tFriend::Instance().friendResult;
             return IsFriendSuccess(code) ? GivenMessage(param) : FriendErrorText(code).message;
         },
     .then = [](CMenuDialog& dialog) { dialog.PopScene(true, ResultParam::create(true)); },
     .captionKey = "gCommonText_OK"},
};

}  // namespace
