// The way to the follow bonus: by way of a login where there is none, and from the server's answer to its
// rewards.
#include "game/data/user/people/friend.h"
#include "game/menu/relay.h"
#include "game/menu/routes/twitter_login.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/rewards_dialog.h"
#include "game/social/twitter/follow_bonus_rules.h"

namespace {

using CGameTool::Twitter::IsExecutable;

// A relay that shows nothing of itself: both animation modes are None, and AnimeIn neither
// animates nor calls back.
class CSilentRelay : public CRelay {
public:
    CSilentRelay() : CRelay(nAnimeMode::None, nAnimeMode::None) {}
    void AnimeIn(Done) override {}
};

// Chooses the way on each Step. With a login it gives its place to the bonus screen. Without one
// it first opens the login dialog, and when Step runs again still without a login, it leaves.
class CFriendTwitterFollowBonusObserver : public CSilentRelay {
    void Step(Ref*) override {
        if (IsExecutable())
            ReplaceScene("menu_friendtwitterfollowbonus", false);
        else if (!std::exchange(hasAsked_, true))
            PushScene("menu_friendtwitterfollowbonuslogin", false);
        else
            PopScene();
    }
    // Keeps a player who declines from being asked again in a loop.
    bool hasAsked_ = false;
};

class CFriendTwitterFollowBonusLogin : public TMenuDialog<> {
    const char* GetJsonPath() const override { return "UI/friend_twitterlogin_dialog.json"; }
    void SetUp() override {
        auto leave = [this] { PopScene(); };
        // The login takes the dialog's place, so leaving it leads to the scene below, not back to
        // this question.
        GetUnit()->OnTap(1, Se::Decide, [this] { ReplaceScene("twitter_auth"); });
        GetUnit()->OnTap(2, Se::Cancel, [this, leave] { Close(leave); });
        GetUnit()->OnTap("button_question", Se::Tap, nsFollowBonus::ShowHelp);
        BackKeyCloses(leave);
    }
    // Nothing is left to ask once a login exists, so the dialog closes by itself.
    void OnResume() override {
        if (IsExecutable()) Close([this] { PopScene(); });
    }
};

// Turns the rewards stored in tFriend into the id and count pairs that the dialog takes. It
// replaces itself, so closing the dialog does not come back here and show the rewards again.
class CFriendTwitterFollowBonusInvoker : public CSilentRelay {
    void Step(Ref*) override {
        tReceivedRewards rewards;
        for (const tRewardData& reward : tFriend::Instance().followBonusRewards)
            rewards.emplace_back(reward.rewardId, reward.num);
        ReplaceScene("menu_friendtwitterfollowbonusconfirm", false,
                     CReceivedRewardsParam::Create(this, rewards));
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_friendtwitterfollowbonusobserver", SceneOf<CFriendTwitterFollowBonusObserver>},
    {"menu_friendtwitterfollowbonuslogin", SceneOf<CFriendTwitterFollowBonusLogin>},
    {"menu_friendtwitterfollowbonusinvoker", SceneOf<CFriendTwitterFollowBonusInvoker>},
};

}  // namespace
