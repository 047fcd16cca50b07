// Downloads the game's resources and shows how far it is, with tips for the time until then. With nothing to
// download it goes before anybody has seen it.
#include "game/app/base/flow/call.h"
#include "game/app/base/flow/state_machine.h"
#include "game/app/base/io/http.h"
#include "game/app/base/text/text_format.h"
#include "game/app/scene/fade.h"
#include "game/app/stage/screen.h"
#include "game/data/user/status.h"
#include "game/menu/bars/background.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/resource_manager.h"
#include "game/title/tips_panel.h"
#include "game/ui/widget/rounded_bar.h"

namespace {

// Starts the download while the screen is being set up and then follows it by asking the resource
// manager for its progress on each update. The states go from Downloading to Finished, when the
// manager calls back, and to Idle once the fade out has begun. Keeping the screen on and the
// longer read timeout last only for the download, and both are undone on the way out.
constexpr int kPatience = 900;  // seconds without data; large files come over slow lines

class CResourcesDownload : public CMenuDialogBaseNode {
public:
    bool init() override;
    void update(float) override { states_.Update(); }

private:
    enum class eState { Idle, Downloading, Finished };

    void InitializeState();
    void CreateUI();
    void ShowProgress();
    void ShowCompletion();
    void UpdateProgressUI(float rate, int done, int total);
    void Leave();

    CAppStateMachine<eState> states_;
    int readTimeout_ = 0;  // as it was before
    RefPtr<UIRoundedLoadingBar> bar_;
};

void Callback_FadeOutEnd() {
    CAppTool::KeepScreenOn(false);
    CSceneManager::SafePop();
}

bool CResourcesDownload::init() {
    CPillerUI::create();
    CPillerUI::Show(true);
    unsigned version = tUserStatus::Instance().ResourceVersion();
    // The download outlives a screen that is left by force.
    WeakPtr<CResourcesDownload> screen(this);
    bool needed = CResourceManager::mpInstance->DownLoad(version, [screen] {
        if (screen) screen->states_.State(eState::Finished);
    });
    if (!needed) {
        // Nothing has been faded in, so the function that normally ends the fade out is called
        // directly, but later, because the scene is still being set up. No update is scheduled on
        // this path.
        CAppCall::RegistOnce(Callback_FadeOutEnd);
        return true;
    }
    InitializeState();
    CAppTool::KeepScreenOn(true);
    // The call sets the new timeout and hands back the old one, which Leave needs.
    readTimeout_ = CAppHttp::ReadTimeout(kPatience);
    CreateUI();
    AnimeIn();
    gFadeIn();
    scheduleUpdate();
    return true;
}

void CResourcesDownload::InitializeState() {
    // The end function runs on the change to Finished. It fills the bar even if the last progress
    // seen was lower, say 97 of 100.
    states_.Regist(eState::Downloading,
                   {.update = [this] { ShowProgress(); }, .end = [this] { ShowCompletion(); }});
    states_.Regist(eState::Finished, {.update = [this] { Leave(); }});
    states_.State(eState::Downloading);
}

void CResourcesDownload::CreateUI() {
    Initialize(this, "UI/title_download.json");
    bar_ = UIRoundedLoadingBar::create(GetLoadingBar("bar_download"), true);
    addChild(CTipsNode::create());
}

void CResourcesDownload::ShowProgress() {
    tProgressRate progress = CResourceManager::mpInstance->ProgressRate();
    UpdateProgressUI(progress.NowRate(), progress.NowVar(), progress.NumVar());
}

void CResourcesDownload::ShowCompletion() {
    int total = CResourceManager::mpInstance->ProgressRate().NumVar();
    UpdateProgressUI(1, total, total);
}

void CResourcesDownload::UpdateProgressUI(float rate, int done, int total) {
    // The rate runs from 0 to 1: 0.4567 is shown as "45.67%". The doubled sign prints a single
    // one.
    SetText("txt_1", FormatText("%3.02f%%", rate * 100));
    SetText("txt_2", FormatText("%u/%u", done, total));
    if (bar_) bar_->setPercent(rate * 100);
}

void CResourcesDownload::Leave() {
    // A short download can finish while the screen is still fading in. The state stays Finished,
    // so this is tried again on the next update.
    if (CFadeST::mpInstance->IsBusy()) return;
    // Idle has no functions, so Leave can't run again during the fade and start a second one.
    states_.State(eState::Idle);
    // Zero means that there is no earlier timeout to restore. The exchange also clears the field,
    // so the value is put back once.
    if (int seconds = std::exchange(readTimeout_, 0)) CAppHttp::ReadTimeout(seconds);
    gFadeOut(Callback_FadeOutEnd);
}

const CSceneFactoryMethod kScene("menu_resources_download",
                                 ISceneFactoryMethod<TMenuDialogBaseScene<CResourcesDownload>>);

}  // namespace
