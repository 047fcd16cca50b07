// What the game may ask after a quest: a review, a tweet, or friends from Twitter. Each is one dialog over
// the screen below.
#include "game/app/base/flow/call.h"
#include "game/app/platform/services.h"
#include "game/app/platform/user_string.h"
#include "game/app/scene/fade.h"
#include "game/app/sound/sound.h"
#include "game/data/master/goods/mission_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/goods/mission.h"
#include "game/menu/routes/params/social/tweet.h"
#include "game/menu/routes/twitter_login.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"

namespace nsPromotion {

// Puts one shared dialog on the screen and leaves its texts and its Yes to three small prompts.
// Open fills the dialog from a text key and binds both buttons; an answer switches the back key
// off and then runs either OnYes or Close. Leaving usually waits for the dialog's closing
// animation, so the scene change sits in a callback. A prompt that has sent the player to another
// screen stays below it, and its ReInitialize settles what happens when that screen is gone.
class CPrompt : public CMenuDialogBaseNode {
public:
    // Doing nothing suits a prompt whose dialog is still up when the player comes back, as with
    // the review. One that closes its dialog before pushing a scene has to override this, or an
    // empty screen would be left.
    virtual void ReInitialize(Ref*) {}

protected:
    // The texts' keys begin with this.
    bool Open(const std::string& key);
    void OpenDialog();
    void CloseDialog(std::function<void()> then) { dialog_->AnimeOut(std::move(then)); }
    void Close() {
        CloseDialog([this] { PopScene(); });
    }
    virtual void OnYes() = 0;

private:
    // The back key goes off first, so that it can't give a second answer while the dialog closes
    // or another scene opens. A pointer to the virtual OnYes still calls the derived class's
    // version.
    void Answer(void (CPrompt::*function)()) {
        EnableKeyback(false);
        gPlaySE("se_001_decide");
        (this->*function)();
    }

    RefPtr<CCommonDialog> dialog_;
};

bool CPrompt::Open(const std::string& key) {
    AnimeMode(nAnimeMode::None);
    InitializeEmptyLayout();
    AnimeIn(Done());
    dialog_ = CreateCommonDialog("UI/dialog_common_review.json", CCommonDialog::kShown);
    if (!dialog_->GetRoot()) {  // nobody could close the screen
        // The pop is put off because the scene is still being set up here. The held reference
        // keeps the node alive until the call comes, and true lets the setup end normally.
        CAppCall::RegistOnce([held = RefPtr(this)] { held->PopScene(); });
        return true;
    }
    addChild(dialog_.get());
    const std::pair<const char*, const char*> kTexts[] = {
        {"txt_mtittle", "Title"}, {"txt_1", "Body"}, {"txt_button_1", "Yes"}, {"txt_button_2", "No"}};
    // The key and the ending are simply joined: "PromotionReview" and "Body" look up
    // "PromotionReviewBody". A new prompt therefore needs four strings, ending in Title, Body, Yes
    // and No.
    for (auto& [widget, text] : kTexts)
        dialog_->Name(widget, tStringParam::ValueWithFormat((key + text).c_str()));
    dialog_->ButtonEvent2("button_1", [this] { Answer(&CPrompt::OnYes); });
    dialog_->ButtonEvent2("button_2", [this] { Answer(&CPrompt::Close); });
    OpenDialog();
    gFadeIn();
    return true;
}

void CPrompt::OpenDialog() {
    // The back key is bound only when the dialog has come in, and it counts as No. A dialog that
    // is opened again passes here too, which gives it back the key that Answer had switched off.
    dialog_->AnimeIn([this] { Keyback([this] { Answer(&CPrompt::Close); }); });
}

// --- A review in the store; going there is a mission ---

class CReview : public CPrompt {
public:
    static CReview* create(Ref*) { return makeRef<CReview>(); }
    bool init() override { return Open("PromotionReview"); }

protected:
    void OnYes() override;

private:
    void ToStore() {
        CloseDialog([this] {
            Browser::Open(CSorvelUser::getString(CSorvelUser::kStorePage));
            PopScene();
        });
    }
};

void CReview::OnYes() {
    constexpr int kTerm = 0, kType = 23;
    auto mission = tUserMission::Instance().GetMissionData(kTerm, kType);
    // The mission's first step counts only while the mission exists and isn't cleared. Otherwise
    // step is null and the player goes to the store without any request.
    const tMissionParam* step = mission && !mission->IsCleared() ? mission->FindMissionParam(0) : nullptr;
    if (!step || mission->IsRecived(step)) return ToStore();
    // The parameter made below carries nothing but callbacks, so the step's id has to be in the
    // shared mission data before the scene is pushed.
    tUserMission::Instance().sendMissionId = step->id;
    // The dialog is still open at this point, since only ToStore closes it. Giving the back key
    // back is enough to let the player answer again.
    auto giveUp = [this] { EnableKeyback(true); };
    PushScene("mission_clear_t", false,
              CNetParam::create(
                  nullptr, [this] { ToStore(); }, giveUp));
}

// --- Twitter ---

class CTweet : public CPrompt {
public:
    static CTweet* create(Ref*) { return makeRef<CTweet>(); }
    bool init() override { return Open("PromotionTwitterTweet"); }
    void ReInitialize(Ref* param) override {
        // A null or foreign parameter makes the cast yield null, which counts as not tweeted: the
        // question comes back. Only a parameter with tweeted set ends the prompt.
        auto* answer = dynamic_cast<CTweetScene::CPopParam*>(param);
        answer && answer->tweeted ? PopScene() : OpenDialog();
    }

protected:
    void OnYes() override {
        CloseDialog([this] {
            using Param = CTweetScene::CInitParam;
            PushScene("menu_tweet_dialog", true, Param::create(Param::FromScreen, 0));
        });
    }
};

class CInvite : public CPrompt {
public:
    static CInvite* create(Ref*) { return makeRef<CInvite>(); }
    bool init() override { return Open("PromotionTwitterInvite"); }
    void ReInitialize(Ref*) override { OpenDialog(); }

protected:
    void OnYes() override {
        // The dialog closes inside the callback, so it stays up until Twitter can be used. The
        // scene is replaced, not pushed, and so the prompt doesn't return after the friends'
        // screen.
        CGameTool::Twitter::TryExecute(
            this, [this] { CloseDialog([this] { ReplaceScene("menu_friendinvite_twitter"); }); });
    }
};

namespace {

const CSceneFactoryMethod kScenes[] = {
    {"menu_promotion_review", ISceneFactoryMethod<TScreenScene<CReview>>},
    {"menu_promotion_twitter_tweet", ISceneFactoryMethod<TScreenScene<CTweet>>},
    {"menu_promotion_twitter_invite", ISceneFactoryMethod<TScreenScene<CInvite>>},
};

}  // namespace

}  // namespace nsPromotion
