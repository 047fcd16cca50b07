/*
 * Scenes that put a question to Twitter, keep the busy sign up and take themselves off the scene
 * stack when the answer is in. The shared base checks and copies the parameter and then asks; each
 * scene decides what an answer means and how it leaves. Two of them report through the caller's
 * callback after the pop, while the friendship scene gives its data to the pop as a parameter. The
 * user look-up also writes to tFriend and pushes a further scene before it finishes.
 */
#include "game/social/twitter/lookups.h"

#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/data/user/people/friend.h"
#include "game/menu/loading_ui.h"
#include "game/net/net_param.h"
#include "game/social/twitter/account.h"

namespace {

using namespace nsTwitter;
using CFriendinvitation::Result;

void showBusy(bool busy) { CLoadingUI::Instance()->Show(busy, CLoadingUI::kConnecting); }

template <class Values>
class TLookupScene : public CSceneBase {
public:
    // A null parameter or one of another type ends here, before the busy sign is shown or anything
    // is asked.
    bool Initialize(Ref* param) final {
        auto* given = TSceneParam<Values>::Of(param);
        if (!given) return false;
        given_ = *given;
        showBusy(true);
        Ask();
        return true;
    }
    void Terminate() override { showBusy(false); }

protected:
    virtual void Ask() = 0;
    virtual void Finish() = 0;

    // An answer may come when the scene has gone, or after an error has ended the look-up.
    template <class Function>
    auto WhileWaiting(Function function) {
        // The weak pointer is tested first, so hasFailed_ is not read from a scene that has gone.
        // The wrapped function captures a bare this and relies on that test.
        return [self = WeakPtr(this), function](auto... answer) {
            if (self && !self->hasFailed_) function(answer...);
        };
    }

    // The flag is set at once and the dialog left to the scheduler, so answers that come in
    // between are already dropped. Finish runs only when the dialog calls back.
    void Fail(Result result) {
        hasFailed_ = true;
        scheduleOnce("Fail", [this, result](float) {
            showBusy(false);
            CFriendinvitation::CreateTwitterErrorDialog(result, [self = WeakPtr(this)] {
                if (self) self->Finish();
            });
        });
    }

    Values given_;

private:
    bool hasFailed_ = false;
};

class CGetTwitterFollowingUserIDScene : public TLookupScene<tFollowingLookup> {
    void Ask() override {
        auto answered = [this](std::pair<tTwitterIds, Result> answer, auto) {
            if (!CResult::IsOK(answer.second)) return Fail(answer.second);
            ids_ = std::move(answer.first);
            Finish();
        };
        CFriendinvitation::GetFollowingUserID(OwnId(), ConsumerKey(), ConsumerSecret(), given_.count, "",
                                              WhileWaiting(answered));
    }
    void Finish() override {
        CSceneManager::SafePop(nullptr, true);
        if (given_.done) given_.done(ids_, false);
    }

    tTwitterIds ids_;
};

class CGetTwitterLookupUserScene : public TLookupScene<tUserLookup> {
    void Ask() override {
        tFriend::Instance().ClearTwitterData();
        // With no ids the scene pops itself and calls done(true) while still inside Initialize.
        if (given_.ids.empty()) return Finish();
        // Each good answer adds one account; nothing moves on until an answer is marked as the
        // last.
        auto answered = [this](std::pair<tAccount, Result> answer, bool last) {
            if (!CResult::IsOK(answer.second)) return Fail(answer.second);
            accounts_.push_back(answer.first);
            tFriend::Instance().twitterLookupIds.push_back(answer.first.id);
            if (last)
                CSceneManager::SafePush("twitterfriend_t",
                                        CNetParam::create(nullptr, [this] { SortAccounts(); }));
        };
        CFriendinvitation::GetLookupUser(OwnId(), ConsumerKey(), ConsumerSecret(), given_.ids,
                                         WhileWaiting(answered));
    }

    void SortAccounts() {
        tFriend& known = tFriend::Instance();
        for (const tAccount& account : accounts_) {
            // Followers keep their Twitter id as text, so the number is written out once before
            // the search: 42 matches "42" but not "042". An account without a match goes under
            // Others.
            const bool plays = std::ranges::any_of(
                known.followers,
                [id = std::to_string(account.id)](auto& player) { return player->twitterId == id; });
            known.twitterProfiles[plays ? tFriend::Players : tFriend::Others][account.id] =
                std::make_shared<tFriend::tTwitterProfile>(
                    tFriend::tTwitterProfile{account.id, account.name, account.screenName, account.flag});
        }
    }

    // The request has ended, one way or the other.
    void ReInitialize(Ref*) override { Finish(); }
    void Finish() override {
        CSceneManager::SafePop(nullptr, true);
        if (given_.done) given_.done(true);
    }

    std::vector<tAccount> accounts_;
};

class CTwitterFriendship : public TLookupScene<tFriendshipLookup> {
    void Ask() override {
        // An error does not go through Fail here: no dialog comes, ok turns false, and the scene
        // below reads it from the popped parameter.
        auto answered = [this](std::pair<std::vector<tFriendship>, Result> answer) {
            given_.ok = CResult::IsOK(answer.second);
            if (given_.ok)
                given_.relations.insert(given_.relations.end(), answer.first.begin(), answer.first.end());
            scheduleOnce("CTwitterFriendship", [this](float) { Finish(); });
        };
        CFriendinvitation::GetLookupFriendship(OwnId(), ConsumerKey(), ConsumerSecret(), given_.ids,
                                               WhileWaiting(answered));
    }
    void Finish() override { CSceneManager::SafePop(makeRef<CFriendshipLookupParam>(given_), true); }
};

const CSceneFactoryMethod kScenes[] = {
    {"get_twitter_following_userid_t", ISceneFactoryMethod<CGetTwitterFollowingUserIDScene>},
    {"get_twitter_lookup_user_t", ISceneFactoryMethod<CGetTwitterLookupUserScene>},
    {"menu_twitterfriendship_t", ISceneFactoryMethod<CTwitterFriendship>},
};

}  // namespace
