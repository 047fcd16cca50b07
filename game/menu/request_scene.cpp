/*
 * Carries one server request from its start to the scene that follows. Initialize waits for the
 * shared client, Send passes it the row's action, and Callback leads the answer either to
 * NetworkSuccess or through HandleError to a dialog, whose buttons retry or leave. waiting_ is
 * true while this scene holds the client without a request under way, and gone_ stops what arrives
 * after Terminate. The caller's functions and owner travel in param_, which is dropped on the way
 * out. The policy classes differ in which of these steps they override.
 */
#include "game/menu/request_scene.h"

#include "game/app/base/flow/call.h"
#include "game/app/base/io/http.h"
#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/app/platform/services.h"
#include "game/app/platform/user_string.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/root.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/scene/scene_names.h"
#include "game/app/scene/z_orders.h"
#include "game/app/sound/sound.h"
#include "game/data/user/response.h"
#include "game/data/user/status.h"
#include "game/menu/loading_ui.h"
#include "game/menu/routes/menu_events.h"
#include "game/menu/routes/scene_openers.h"
#include "game/net/actions.h"
#include "game/net/network_manager.h"
#include "game/net/resource_manager.h"
#include "game/ui/dialog/common_dialog.h"

namespace {

constexpr float kTimeout = 6000;

CNetworkManager& client() { return *CNetworkManager::mpInstance; }

std::string refusal() {
    tResponseData::Instance().CreateErrorMessage();
    return tResponseData::Instance().message;
}

}  // namespace

// --- The parameter ---

CNetParam* CNetParam::create(Ref* owner, Function success, Function failure, Function extra,
                             const char* message) {
    auto* param = makeRef<CNetParam>();
    param->owner = owner;
    // The order has to follow the values of nType, since CallbackOnce uses the type as the index.
    param->functions_ = {std::move(success), std::move(failure), std::move(extra)};
    if (message) param->message = message;
    return param;
}

void CNetParam::CallbackOnce(nType type) {
    // All three leave the parameter before one runs, so at most one of them ever runs: after
    // kExtra a later kFailure finds nothing. A function may also come back here without running
    // itself again.
    auto functions = std::exchange(functions_, {});
    if (functions[type]) functions[type]();
}

// --- Sending ---

CNetworkSceneBase::CNetworkSceneBase() = default;

bool CNetworkSceneBase::Initialize(Ref* param) {
    row_ = FindRequestScene(GetSceneName());
    param_ = dynamic_cast<CNetParam*>(param);
    CLoadingUI::Instance()->Show(true, CLoadingUI::kConnecting);  // nothing else can be touched from now on
    if (client().IsBusy()) {
        schedule("wait for the client", [this](float) {
            if (client().IsBusy()) return;
            unschedule("wait for the client");
            Send(false);
        });
    } else {
        Send(false);
    }
    return true;
}

void CNetworkSceneBase::Send(bool retry) {
    CGameTool::MenuData::NetworkBegin(retry);
    client().WaitBusy(true);
    elapsed_ = 0;
    scheduleUpdate();
    auto send = [this, retry] {
        // From here the client is busy with the request itself: update may count the time, and
        // Terminate must not free the client.
        waiting_ = false;
        RefPtr<CNetworkSceneBase> held(this);  // until the answer is here, wherever the player is by then
        client().SetActionAuto(
            row_->action, [held] { held->Callback(); }, retry);
    };
    // The server takes the same action again only after a while.
    Time wait = 0;
    if (row_->action == client().LastSuccessAction() && !client().ContiniusRunAction()) {
        Time interval = tUserStatus::Instance().NetworkInterval();
        // With a success at 100 and an interval of 5, at 102 the wait is 100 + 5 - 102 = 3, and at
        // 105 it is 0 and the request goes out at once. A clock set back to 90 would give 15,
        // which is cut to 5.
        wait = std::clamp<Time>(client().LastSuccessTime() + interval - CGameTool::NowTime(), 0, interval);
    }
    if (wait == 0) return send();
    waiting_ = true;
    scheduleOnce(
        "repeat interval", [send](float) { send(); }, static_cast<float>(wait));
}

void CNetworkSceneBase::update(float time) {
    // The time counts only while a request is out, neither during the wait before it nor while an
    // error dialog holds the client, as waiting_ is set in both.
    if (waiting_ || !client().IsBusy()) return;
    elapsed_ += time;
    if (elapsed_ >= kTimeout) client().Cancel();
}

void CNetworkSceneBase::Terminate() {
    // A request under way is not cancelled here. Its answer still finds the object, since held
    // keeps it alive, and Callback then stops at this flag.
    gone_ = true;
    LetOthersAsk();
    CLoadingUI::Instance()->Show(false, CLoadingUI::kConnecting);
    MessageDialogOut();
    CGameTool::MenuData::NetworkEnd();
}

void CNetworkSceneBase::LetOthersAsk() {
    // Frees the client only if this scene holds it without a request under way. The exchange makes
    // a second call do nothing, as when Terminate follows LeaveToCaller.
    if (std::exchange(waiting_, false)) client().WaitBusy(false);
}

// --- The end of a request ---

void CNetworkSceneBase::Callback() {
    if (gone_) return;
    CLoadingUI::Instance()->Show(false, CLoadingUI::kConnecting);
    if (!client().IsNetworkError() && !tResponseData::Instance().IsError()) return NetworkSuccess();
    // Nobody else asks before this has been tried again or given up: the server knows only its last request
    // again, and would do this one twice.
    client().WaitBusy(waiting_ = true);
    HandleError();
    CGameTool::MenuData::NetworkError();
}

void CNetworkSceneBase::HandleError() {
    auto httpDialog = [&](Second second) {
        CreateErrorDialog(second)->BodyText(
            FormatText(gNetworkText_Error_Http_Text, client().LastErrorCode()));
    };
    // The first case that fits wins, so the order counts: a network error goes before any look at
    // the response, and the special answers go before the policy's own dialog.
    if (client().IsNetworkError()) return httpDialog(Second::ToTitle);

    const tResponseData& response = tResponseData::Instance();
    // No refusal: the server may have done it and taken the price. Only the same request again can tell, or
    // the player's state.
    const bool mayBePaid =
        response.code == CNetworkManager::NoAnswer && TakenBy(row_->action) == Takes::Payment;
    // Counts each answer that gets here, timeouts and redirects too: after one timeout, the first
    // refusal already finds failures_ at 2 and brings the second button in RefusalDialogIn.
    ++failures_;
    if (response.IsTimeOutError()) {
        httpDialog(Second::None);
    } else if (response.IsRedirectUrl()) {
        CAppCall::RegistOnce([held = RefPtr(this)] { held->ToRedirectUrl(); });
    } else if (response.IsResourceUpdate()) {
        CreateDialog(gNetworkText_Error_ResourceVersion, gCommonText_OK, [this] { ToDownload(); });
    } else if (response.IsAppUpdate()) {
        CreateDialog(gNetworkText_Error_AppVersion, gCommonText_OK, [this] { ToAppStore(); });
    } else if (response.IsCriticalRetryError()) {
        CreateErrorDialog(Second::None)->BodyText(refusal());
    } else if (response.IsCriticalError() || mayBePaid) {
        CreateErrorDialog(Second::ToTitle)->BodyText(refusal());
    } else if (response.IsDoAskError() && param_ && param_->Has(LastFunction())) {
        LeaveToCaller();
    } else {
        ServerErrorDialogIn();
    }
}

// He may lead on from here. Where he only tidies up, the player reads why, and goes.
void CNetworkSceneBase::LeaveToCaller() {
    // The caller's function may send a request of its own, so the client has to be free before it
    // runs.
    LetOthersAsk();
    CleanUniqueParam();
    gPlaySE("se_001_decide");
    MessageDialogOut();
    CAppCall::RegistOnce([held = RefPtr(this)] {
        if (!held->gone_ && CSceneManager::IsCurrentScene(held->GetSceneName())) held->FarewellDialogIn();
    });
}

void CNetworkSceneBase::FarewellDialogIn() {
    const bool toTitle = row_->onError == OnError::ToTitle;
    // param_ is already released, so the ways out behind this button run no function of the caller
    // a second time.
    CreateDialog(refusal(), toTitle ? gNetworkText_Error_Button_ToTitle : gCommonText_OK, [this, toTitle] {
        toTitle ? CallbackReleaseButton_ToTitle() : CallbackReleaseButton_GiveUp();
    });
}

void CNetworkSceneBase::ServerErrorDialogIn() { RefusalDialogIn(Second::ToTitle); }

void CNetworkSceneBase::RefusalDialogIn(Second second) {
    CreateErrorDialog(failures_ > 1 ? second : Second::None)->BodyText(refusal());
}

// --- Dialogs ---

CCommonDialog* CNetworkSceneBase::CreateDialog(const std::string& text, const char* caption,
                                               std::function<void()> function) {
    CCommonDialog* dialog = CreateErrorDialog(Second::None);
    dialog->SetButton2(CCommonDialog::nButton::First, caption, std::move(function));
    dialog->BodyText(text);
    return dialog;
}

CCommonDialog* CNetworkSceneBase::CreateErrorDialog(Second second) {
    MessageDialogOut();
    using Dialog = CCommonDialog;
    dialog_ = Dialog::create(second == Second::None ? Dialog::nType::Single : Dialog::nType::Double,
                             Dialog::kHidden);
    dialog_->SetButton2(Dialog::nButton::First, gNetworkText_Error_Button_Retry, [this] { Retry(); });
    if (second == Second::ToTitle) {
        dialog_->SetButton2(Dialog::nButton::Second, gNetworkText_Error_Button_ToTitle,
                            [this] { CallbackReleaseButton_ToTitle(); });
    } else if (second == Second::GiveUp) {
        dialog_->SetButton2(Dialog::nButton::Second, gNetworkText_Error_Button_GiveUp,
                            [this] { CallbackReleaseButton_GiveUp(); });
    }
    // A child of CStable and not of this scene, so it does not go with the scene: Terminate has to
    // put it out.
    CStable::Instance()->addChild(dialog_.get(), nsZOrder::kNetworkError);
    dialog_->AnimeIn();
    return dialog_.get();
}

void CNetworkSceneBase::MessageDialogOut() {
    RefPtr<CCommonDialog> dialog = std::exchange(dialog_, nullptr);
    if (!dialog) return;
    dialog->AutoRelease(true);
    dialog->AnimeOut();
}

// --- Ways out ---

void CNetworkSceneBase::Retry() {
    gPlaySE("se_003_tap");
    MessageDialogOut();
    CLoadingUI::Instance()->Show(true, CLoadingUI::kConnecting);
    Send(true);
}

void CNetworkSceneBase::CallbackReleaseButton_ToTitle() {
    gPlaySE("se_002_cancel");
    CleanUniqueParam();
    MessageDialogOut();
    CGameTool::Scene::ToTitle();
}

// Leaves without a word to the caller. CNetworkSceneGiveUpError and CNetworkSceneFade run his
// kFailure function before they go.
void CNetworkSceneBase::CallbackReleaseButton_GiveUp() {
    gPlaySE("se_002_cancel");
    MessageDialogOut();
    ReleaseParam();
    ScenePop(nullptr);
}

void CNetworkSceneBase::ToDownload() {
    CleanUniqueParam();
    gPlaySE("se_001_decide");
    MessageDialogOut();
    CGameTool::Scene::ToTitle();
}

void CNetworkSceneBase::ToAppStore() {
    gPlaySE("se_001_decide");
    Browser::Open(CSorvelUser::getString(1));
}

void CNetworkSceneBase::ToRedirectUrl() {
    if (gone_) return;
    CAppApplicationServer::mpInstance->ChangeServer(CNetworkManager::BaseURL());
    CAppResourceServer::mpInstance->ChangeServer(CResourceManager::BaseURL());
    CLoadingUI::Instance()->Show(true, CLoadingUI::kConnecting);
    Send(false);
}

void CNetworkSceneBase::CleanUniqueParam() {
    CallbackOnce(LastFunction());
    ReleaseParam();
}

void CNetworkSceneBase::CallbackOnce(CNetParam::nType type) {
    // The function may release param_ while it runs; the local reference keeps the parameter until
    // it returns.
    if (RefPtr<CNetParam> param = param_) param->CallbackOnce(type);
}

void CNetworkSceneBase::ToNext(bool handOwnerBack) {
    // The caller's function or the change of scene may drop the last other reference, and members
    // are still used below.
    RefPtr<CNetworkSceneBase> held(this);
    // Taken out before the function runs, so that the parameter no longer holds the owner. A next
    // scene gets it in any case; handOwnerBack matters only for the pop.
    RefPtr<Ref> owner = param_ ? std::exchange(param_->owner, nullptr) : nullptr;
    CallbackOnce(CNetParam::kSuccess);
    if (row_->next) {
        CSceneManager::SafeReplace(row_->next, owner.get(), true);
    } else if (CSceneManager::IsCurrentScene(GetSceneName())) {
        // Not reached when the success function has already led to another scene.
        ScenePop(handOwnerBack ? owner.get() : nullptr);
    }
    ReleaseParam();
    MessageDialogOut();
}

void CNetworkSceneBase::ToPrevious() {
    RefPtr<CNetworkSceneBase> held(this);
    CallbackOnce(CNetParam::kFailure);
    // Asked after the failure function, which may have changed the screens.
    const bool hasNoScreenBelow = CSceneManager::CurrentScreenName() == "glmenu";
    if (hasNoScreenBelow)  // the way here has closed the one where it began
        CGameTool::Scene::ToHomeWithBars();
    else
        ScenePop(nullptr);
    ReleaseParam();
    MessageDialogOut();
}

void CNetworkSceneBase::ScenePop(Ref* param) {
    // Calls a copy, because the pop may destroy this scene, and pop_ with it, during the call.
    pop_ ? std::function(pop_)(param) : CSceneManager::SafePop(param, true);
}

// --- The policies ---

void CNetworkSceneGiveUpError::CallbackReleaseButton_GiveUp() {
    gPlaySE("se_002_cancel");
    ToPrevious();
}

void CNetworkSceneAllowTheError::NetworkSuccess() {
    std::string message = GetParam() ? GetParam()->message : "";
    if (message.empty()) return ToNext(true);
    CreateDialog(message, gCommonText_OK, [this] {
        gPlaySE("se_001_decide");
        ToNext(true);
    });
}

void CNetworkSceneAllowTheError::ServerErrorDialogIn() {
    CreateDialog(refusal(), gCommonText_OK, [this] {
        gPlaySE("se_001_decide");
        ToPrevious();
    });
}

void CNetworkSceneFade::NetworkSuccess() {
    // held keeps the scene alive through both waits, for a running fade and for the fade-out.
    gAfterFade([held = RefPtr(this)] { gFadeOut([held] { held->ToNext(false); }, true); });
}

void CNetworkSceneFade::ServerErrorDialogIn() {
    CNetworkSceneBase::ServerErrorDialogIn();
    // HandleError brings such an answer here only when the caller gave no failure function, and
    // then Retry stays.
    if (tResponseData::Instance().IsDoAskError()) return;
    // "OK" accepts the refusal, also where "Game Title" stands beside it.
    GetDialog()->SetButton2(CCommonDialog::nButton::First, gCommonText_OK,
                            [this] { CallbackReleaseButton_GiveUp(); });
}

void CNetworkSceneFade::CallbackReleaseButton_GiveUp() {
    // Has to come before the base version, which releases the parameter.
    CallbackOnce(CNetParam::kFailure);
    CNetworkSceneBase::CallbackReleaseButton_GiveUp();
}

// --- Registration ---

namespace {

CSceneFactoryMethod::Factory factoryOf(OnError policy) {
    switch (policy) {
        case OnError::ToTitle:
            return ISceneFactoryMethod<CNetworkSceneErrorToTitle>;
        case OnError::GiveUp:
            return ISceneFactoryMethod<CNetworkSceneGiveUpError>;
        case OnError::Allow:
            return ISceneFactoryMethod<CNetworkSceneAllowTheError>;
        case OnError::Fade:
            return ISceneFactoryMethod<CNetworkSceneFade>;
    }
    return nullptr;
}

// A tutorial sends it from above the screens: they don't hear of it.
class TutorialFlagScene : public CNetworkSceneAllowTheError {
public:
    TutorialFlagScene() {
        SetPopFunction([](Ref* param) { CSceneManager::SafePopOnly(param, true); });
    }
};

// Static initialisation runs this lambda, so the scenes are known to the factory without a call
// from elsewhere.
const bool kRegistered = [] {
    for (auto& row : kRequestScenes) CSceneFactory::SetDefault(row.name, factoryOf(row.onError));
    CSceneFactoryMethod("tutorial_flag_t", ISceneFactoryMethod<TutorialFlagScene>);
    return true;
}();

}  // namespace
