// The accounts that the player follows on Twitter, in two lists: those who play can be asked to be friends,
// the others invited with a tweet. Each visit asks Twitter anew; without a login there is a button for that.
#include "game/app/base/text/text_format.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/data/device/save_data.h"
#include "game/data/master/string_param.h"
#include "game/menu/routes/params/social/tweet.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/routes/twitter_login.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/friend/communication.h"
#include "game/social/friend/friend_list.h"
#include "game/social/player_panel.h"
#include "game/social/twitter/lookups.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

namespace {

using CGameTool::Twitter::IsExecutable;

// Runs the two lookups for both lists, one after the other: first the ids of the followed
// accounts, then their profiles. The results are read from the shared tFriend, not from the
// callbacks; the derived classes pick from it what they list.
class CTwitterContactList : public CFriendList {
public:
    CTwitterContactList(tFriend::eTwitterProfileCategory category, const char* loginButton)
        : category_(category), loginButton_(loginButton) {}

    void onEnter() override {
        CFriendList::onEnter();
        TryTwitterSetupConnect();
    }
    // The looked-up data lives in the shared tFriend and would outlast this scene, so it is
    // dropped on leaving.
    void onExit() override {
        tFriend::Instance().ClearTwitterData();
        CFriendList::onExit();
    }
    // The first try does nothing without a login. The player may have logged in through the button
    // since, so it is tried again here, before the base class handles the return.
    void ReInitialize(Ref* param) override {
        TryTwitterSetupConnect();
        CFriendList::ReInitialize(param);
    }

protected:
    void BuildOtherLayout(Layout*) override {
        ShowWidget("img_txtfrm_2", !IsExecutable());
        // The note for an empty list waits until the profiles have been answered; otherwise it
        // would show while the lookup is still running.
        ShowWidget("img_txtfrm_1",
                   IsExecutable() && isLookedUp_ && !tFriend::Instance().IsExistTwitterData(category_));
        Widget* login = CAppUIUtil::OnTap(GetWidget("img_txtfrm_2"), loginButton_, Se::Decide,
                                          [this] { CGameTool::Twitter::PushLoginScene(this, nullptr); });
        CAppUIUtil::Show(login, !IsExecutable());
    }

    // Set when the profile lookup calls back, whatever result it reports. Until then
    // CFriendRequestTwitter lists nobody.
    bool isLookedUp_ = false;

private:
    void TryTwitterSetupConnect() {
        // The order of the checks matters. Without a login the exchange is not reached, so
        // isStarted_ stays false and a later call can still begin. Once a logged-in call has come
        // this far, later ones return at once, so one scene starts the lookups at most once.
        if (!IsExecutable() || std::exchange(isStarted_, true) ||
            tFriend::Instance().IsExistTwitterData(category_))
            return;
        auto lookUp = [this](tTwitterIds ids, bool) { TryTwitterGetLookupUser(std::move(ids)); };
        PushScene("get_twitter_following_userid_t", false,
                  CFollowingLookupParam::create(lookUp, tConstParam::Value("TwitterGetUserIdLimit", 1)));
    }

    // Only the first page.
    void TryTwitterGetLookupUser(tTwitterIds ids) {
        // The minimum keeps resize from padding a short list with zero ids: with a limit of 100,
        // 250 ids are cut to 100 and 30 stay 30.
        ids.resize(std::min<size_t>(ids.size(), tConstParam::Value("TwitterGetLookupUserLimit", 1)));
        PushScene("get_twitter_lookup_user_t", false,
                  CUserLookupParam::create([this](bool) { isLookedUp_ = true; }, ids));
    }

    const tFriend::eTwitterProfileCategory category_;
    const char* const loginButton_;
    bool isStarted_ = false;
};

// Lists tFriend's followers who are not yet the player's friends, each with a button to ask for
// friendship. The Twitter name comes from a separate profile lookup by the player's Twitter id.
class CFriendRequestTwitter : public CTwitterContactList {
public:
    CFriendRequestTwitter() : CTwitterContactList(tFriend::Players, "button_login") {}

private:
    const char* GetJsonPath() const override { return "UI/friend_shinsei_twitter.json"; }

    bool ShouldRebuild(Ref* param) override {
        // Cleared on each return, before the result is looked at, so the flag counts for one
        // return only. A profile's result is judged by the base class; other returns rebuild the
        // list unless they follow the alien's long tap.
        const bool wasAtAlien = std::exchange(isAtAlien_, false);
        return nsProfileDetail::ResultParam::Of(param) ? CFriendList::ShouldRebuild(param) : !wasAtAlien;
    }

    unsigned CollectRecords(Time) override {
        records_.clear();
        const tFriend& known = tFriend::Instance();
        for (auto& player : known.followers)
            if (isLookedUp_ && !known.IsFriend(player->userId)) records_.emplace_back(player, tFriend::Guest);
        return records_.size();
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        // Held by value and captured that way by the callbacks, which therefore do not refer into
        // records_, a list that CollectRecords clears.
        const Player player = records_[index].GetData();
        auto showProfile = [this](const tFriendData& shown) {
            nsProfileDetail::PushScene(this, nsProfileDetail::kFriendRequestTwitter, shown);
        };
        FillPlayerPanel(panel, *player);
        CAppUIUtil::OnTap(panel, Se::Tap, [=] { showProfile(*player); });
        // The flag is read and reset by ShouldRebuild, to keep the list as it is on the way back.
        AlienLongTapFuncSetUp(panel, true, nullptr, [this] { isAtAlien_ = true; });
        ProfileLongTapFuncSetUp(panel, nullptr, showProfile);

        // There may be no profile for this player; the id text is then left empty.
        auto account = tFriend::Instance().GetTwitterProfile(player->TwitterIdToS64());
        CAppUIUtil::SetText(panel, "txt_id", account ? "@" + account->screenName : "");
        // Decides both the caption and the button's state. SetButtonStateGray is handed true while
        // a request is still possible.
        const bool mayAsk = tFriend::Instance().IsRequest(player->userId);
        Button* button = CAppUIUtil::GetButton(panel, 1);
        CAppUIUtil::OnTap(button, Se::Decide, [player] {
            nsFriendCommunication::PushScene(nsFriendCommunication::Kind::Request, player->userId,
                                             player->name);
        });
        CAppUIUtil::SetButtonText(button,
                                  tStringParam::Value(mayAsk ? "FriendRequest" : "FriendRequestAlready"));
        CAppUIUtil::SetButtonStateGray(button, mayAsk);
    }

    bool isAtAlien_ = false;
};

// Lists the followed accounts filed under tFriend::Others, to be invited with a tweet as long as
// invitations are left. What has been used up is kept in tSaveData, not here.
class CFriendInviteTwitter : public CTwitterContactList {
public:
    CFriendInviteTwitter() : CTwitterContactList(tFriend::Others, "button_1") {
        // Handed over on construction, and so before the rows and the limit text ask how many
        // invitations are left.
        tSaveData::Instance().TwitterInviteTime(CGameTool::NowTime());
    }

private:
    const char* GetJsonPath() const override { return "UI/friend_syoutai_twitter.json"; }

    // Coming back from the tweet dialog without a tweet changes nothing, so the list stays. After
    // a tweet the row's mark and the number left must be drawn anew; a return without such an
    // answer rebuilds too.
    bool ShouldRebuild(Ref* param) override {
        auto* answer = dynamic_cast<CTweetScene::CPopParam*>(param);
        return !answer || answer->tweeted;
    }

    // Copies the profiles into a vector, since rows are addressed by index and the shared map is
    // cleared in onExit.
    unsigned CollectRecords(Time) override {
        profiles_.clear();
        for (auto& [id, profile] : tFriend::Instance().twitterProfiles[tFriend::Others])
            profiles_.push_back(*profile);
        return profiles_.size();
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tFriend::tTwitterProfile& account = profiles_[index];
        // Copied for the callbacks: account refers into profiles_, which the next CollectRecords
        // empties.
        const uint64_t id = account.twitterId;
        CAppUIUtil::SetText(panel, "txt_name", account.name);
        CAppUIUtil::SetText(panel, "txt_id", account.screenName);
        // The picture is fetched by Twitter id, so a temporary profile carrying that id is enough.
        tProfileData picture(0, nsSNSProfileData::kTwitter);
        picture.twitterId = std::to_string(id);
        CImageTrait::SetData(panel, "img_icon", picture);

        auto invite = [this, id] {
            PushScene("menu_tweet_dialog", true,
                      CTweetScene::CInitParam::create(CTweetScene::CInitParam::Invitation, id));
        };
        auto showTimeline = [this, id] {
            CGameTool::Twitter::TryExecute(this, [id] { CFriendinvitation::ShowTimeline(id); });
        };
        SetTapEvent(panel, WithSound(Se::Decide, invite), WithSound(Se::Decide, showTimeline));
        // A row has three looks. An invited account shows the frame and the finished text; one not
        // invited when no invitations are left shows the frame alone; otherwise neither is shown
        // and the row can be touched.
        const bool isInvited = tSaveData::Instance().IsTwitterInviteFinished(id);
        const bool isOpen = !isInvited && tSaveData::Instance().GetPossibleTwitterInvite() > 0;
        CAppUIUtil::SetVisible(panel, "img_frm_bk", !isOpen);
        CAppUIUtil::SetVisible(panel, "txt_finish", isInvited);
        // Applies to the panel as a whole, and so to the invitation and the timeline alike.
        panel->setTouchEnabled(isOpen);
    }

    void BuildOtherLayout(Layout* layout) override {
        // The base class sets up the login button and both notes; without this call they would not
        // follow the login state.
        CTwitterContactList::BuildOtherLayout(layout);
        const int left = tSaveData::Instance().GetPossibleTwitterInvite();
        ShowWidget("img_title_3", IsExecutable());
        SetText("txt_limit", left == 0 ? tStringParam::Value("FriendInviteLimit")
                                       : tStringParam::ValueWithFormat("FriendInviteNum", left));
    }

    std::vector<tFriend::tTwitterProfile> profiles_;
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_friendrequest_twitter", SceneOf<CFriendRequestTwitter>},
    {"menu_friendinvite_twitter", SceneOf<CFriendInviteTwitter>},
};

}  // namespace
