// Linking the player's Twitter account to the game, and giving it up.
#include "engine/render/texture.h"
#include "game/app/base/text/texts.h"
#include "game/app/platform/sdk_utils.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/data/master/string_param.h"
#include "game/data/user/status.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/routes/params/social/tweet.h"
#include "game/menu/routes/twitter_login.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"

namespace {

using nsSNSProfileData::CTwitterManager;

// Waits for the Android side, says how it went and tells the server. Who is logged in already sees nothing of
// it.
class CTwitterAuthMenu : public CSceneBase {
public:
    // Takes one of two ways: with a login it finishes at once, otherwise it opens the dialog and
    // starts the request. The request's answer and the cancel button meet in End, and the button
    // on the closing message calls Finish.
    bool Initialize(Ref* param) override {
        param_ = CTwitterAuthParam::Of(param);
        if (CTwitterManager::mpInstance->IsSNSLogined()) {
            // Set by hand, because Finish goes on to the next scene only when logged in.
            outcome_ = Outcome::LoggedIn;
            Finish();
            return true;
        }
        CreateConnectDialog();
        // CTwitterAccount puts the chosen account's id into the waiting tweet. Without a tweet, 0
        // is passed.
        auto* tweet = param_ ? dynamic_cast<CTweetScene::CInitParam*>(param_->nextParam.get()) : nullptr;
        // The answer may come after the scene has gone, so it holds the scene weakly and is then
        // dropped.
        auto answer = [self = WeakPtr(this)](uint64_t twitterId, int result) {
            if (self) self->OnResult(twitterId, result);
        };
        CTwitterManager::mpInstance->TrySNSLogin(tweet ? tweet->twitterId : 0, answer, true);
        return true;
    }

    // After an outcome the dialog's own button leads on, through Finish.
    bool IsEnableKeyback() const override { return outcome_ == Outcome::Waiting; }
    void KeyBackClicked() override {
        if (IsEnableKeyback()) WithSound(Se::Cancel, [this] { AuthCancel(); })();
    }

private:
    enum class Outcome { Waiting, LoggedIn, Cancelled, Failed };

    void CreateConnectDialog() {
        dialog_ = CCommonDialog::Message(tStringParam::ValueConvertByBR("Twitter_Authenticating"),
                                         tStringParam::Value("Cancel"), CCommonDialog::kShown);
        // This handler holds while waiting; End gives the same button a new text and lets it
        // finish.
        dialog_->OnTap(1, Se::Cancel, [this] { AuthCancel(); });
        AskAbout(dialog_->GetRoot(), "home_bird.png");
        addChild(dialog_);
    }

    // The first outcome counts.
    bool End(Outcome outcome, const std::string& text) {
        // Cancelling and the answer may cross. The false tells the caller to leave out its further
        // steps, so a success that comes after a cancel links nothing.
        if (outcome_ != Outcome::Waiting) return false;
        outcome_ = outcome;
        dialog_->BodyText(text);
        dialog_->ButtonText(CCommonDialog::nButton::First, gCommonText_OK);
        dialog_->CloseOnTap(1, Se::Decide, [this] { Finish(); });
        return true;
    }

    void AuthCancel() {
        // The outcome is settled before the request is called off, so an answer that this sets off
        // finds it taken.
        if (End(Outcome::Cancelled, tStringParam::ValueConvertByBR("TwitterErrorMsg_Cancel")))
            CTwitterManager::mpInstance->SNSLoginCancel();
    }

    void OnResult(uint64_t twitterId, int result) {
        if (result != CFriendinvitation::kSuccess)
            return void(End(Outcome::Failed, CFriendinvitation::GetTwitterErrorMessage(result)));
        if (!End(Outcome::LoggedIn, tStringParam::ValueConvertByBR("Twitter_AuthSuccess"))) return;
        tUserStatus& status = tUserStatus::Instance();
        Orul10n::SDKUtils::trackEventLinkedTwitter(status.userId);
        status.snsLoginKind = nsSNSProfileData::kTwitter;
        // Stored as signed decimal text: ids from 2^63 upwards turn negative, and the highest
        // unsigned value becomes "-1".
        status.twitterId = std::to_string(static_cast<int64_t>(twitterId));
        // The parameter is created empty and carries no account, so the status is filled in before
        // this push.
        CSceneManager::SafePush("menu_twitterbase_t", CNetParam::create());
    }

    void Finish() {
        // A cancelled or failed login just goes back. A successful one replaces this scene with
        // nextScene, or, where none is named, hands nextParam to the scene below.
        if (outcome_ != Outcome::LoggedIn || !param_) return CSceneManager::SafePop();
        Ref* next = param_->nextParam.get();
        param_->nextScene ? CSceneManager::SafeReplace(param_->nextScene, next, true)
                          : CSceneManager::SafePop(next);
    }

    // Keeps nextParam alive until Finish, which takes it as a plain pointer.
    RefPtr<CTwitterAuthParam> param_;
    CCommonDialog* dialog_ = nullptr;  // a child
    Outcome outcome_ = Outcome::Waiting;
};

// Has no view of its own: it pushes the logout request on opening and leaves when that returns.
class CTwitterLogoutScene : public CSceneBase {
public:
    bool Initialize(Ref*) override {
        tUserStatus::Instance().snsLoginKind = nsSNSProfileData::kTwitter;
        // The callback is static and so does not depend on this scene.
        CSceneManager::SafePush("menu_sns_logout_t", CNetParam::create(nullptr, LogoutCallback));
        return true;
    }
    void ReInitialize(Ref*) override { CSceneManager::SafePop(nullptr, true); }

private:
    static void LogoutCallback() {
        CTwitterManager::mpInstance->ClearLocalSNSData(false);
        TextureCache::get().removeAll();  // the icons' files will be written anew
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"twitter_auth", ISceneFactoryMethod<CTwitterAuthMenu>},
    {"twitter_logout", ISceneFactoryMethod<CTwitterLogoutScene>},
};

}  // namespace
