// Where everything about friends begins. Opened with a kind, it leads on at once as that button does.
#include "game/menu/routes/params/social/friend_top.h"

#include "game/app/sdk/twitter_time.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/menu/abstract_top.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/params/chara/dex.h"
#include "game/menu/routes/params/social/tweet.h"
#include "game/menu/routes/twitter_login.h"
#include "game/menu/scene_wrappers.h"

namespace {

class CFriendTop : public CAbstractTop {
public:
    bool Initialize(Ref* param) {
        CMenuDialogBase::Initialize(this, "UI/friend_top_4.json");
        Show(true);
        OnBack([this] { PopScene(); });
        // The button numbers are also the kinds of `CFriendTopParam`, so one `Open` serves both
        // the taps and the direct way in. `id` is captured by value, as it changes with each turn.
        for (int id = kList; id <= kFollowBonus; ++id) OnTap(id, Se::Decide, [this, id] { Open(id); });
        // The list tells of a missing login itself.
        OnShortcut("img_icn_twitter", "menu_friendinvite_twitter");
        OnShortcut("img_icn_QR", "invitationQR_w");
        Refresh();

        auto* given = CFriendTopParam::Of(param);
        // A kind from 1 to 6 goes straight on to its scene without the opening animation. With 0,
        // or a number outside that range, the player stays here and the screen scales in.
        if (const int kind = given ? given->kind : 0; kind >= kList && kind <= kFollowBonus) {
            Open(kind, given->userId);
        } else {
            AnimeMode(nAnimeMode::Scale);
            AnimeIn();
        }
        return true;
    }

    void ReInitialize(Ref*) {
        Refresh();
        // A screen that is still shown needs no opening animation when the player returns; one
        // that is not scales in.
        AnimeMode(IsShow() ? nAnimeMode::None : nAnimeMode::Scale);
    }

    void AnimeIn(Done done = nullptr) override {
        CAbstractTop::AnimeIn(CGlobalMenuManager::ThenShowAll(std::move(done)));
    }
    void AnimeOut(Done done = nullptr) override {
        // The mode has to be set before the base class starts the closing.
        AnimeMode(nAnimeMode::None);
        CAbstractTop::AnimeOut(std::move(done));
    }

private:
    // Numbered from 1, so that 0 can mean no kind. The loop and the range test in `Initialize`
    // rely on `kList` being first and `kFollowBonus` last, with no gaps between.
    enum ButtonId { kList = 1, kInbox, kSearch, kRanking, kTweet, kFollowBonus };

    void Open(int id, const std::string& userId = "") {
        switch (id) {
            case kList:
                // The id goes along so that the list can open that friend's profile; from a tap on
                // the button it is empty and the list just opens.
                return PushScene("friendpreviewlist", true,
                                 CFriendTopParam::create(tFriendTop::kTop, userId));
            case kInbox:
                return PushScene("menu_friendacceptlist");
            case kSearch:
                return PushScene("friendsearch", false);
            case kRanking:
                return PushScene("menu_dex_invoker", true, CDexTopParam::create(tDexTop::kRanking));
            case kTweet:
                // The login scene is given a function, so the tweet's parameters, with the Twitter
                // id, are made when it is called and not at the tap.
                return CGameTool::Twitter::PushLoginScene(this, [] {
                    using Tweet = CTweetScene::CInitParam;
                    auto* tweet = Tweet::create(Tweet::FromScreen, tUserStatus::Instance().TwitterIdToS64());
                    return CTwitterAuthParam::create("menu_tweet_dialog", tweet);
                });
            case kFollowBonus:
                return PushScene("menu_friendtwitterfollowbonusobserver");
        }
    }

    void OnShortcut(const char* image, const char* scene) {
        CAppUIUtil::OnTap(CAppUIUtil::FindWidget(GetRoot(), image), Se::Decide,
                          [this, scene] { PushScene(scene); });
    }

    void Refresh() {
        // Runs on opening and on each return, since background and badges may have changed while
        // another scene was on top.
        nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Friends);
        SetBadgeVisible(kList, tFriend::Instance().CheckNewComer());
        SetBadgeVisible(kInbox, tFriend::Instance().CheckNewRequest());
        Button* tweet = GetButton(kTweet);
        if (tweet && !orul10n::TwitterTime::getInstance()->isEnabledTweet()) {
            // Dimmed and disabled together, as brightness alone would leave the button open to
            // taps.
            tweet->setBright(false);
            tweet->setEnabled(false);
        }
    }

    void SetBadgeVisible(ButtonId id, bool visible) {
        CAppUIUtil::Show(CAppUIUtil::FindWidget(GetButton(id), "img_bdg"), visible);
    }
};

const CSceneFactoryMethod kScene("menu_friendtop", SceneOf<CFriendTop>);

}  // namespace
