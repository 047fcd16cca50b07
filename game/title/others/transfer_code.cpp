// Moving to another device, the old one's half: it shows the player's id and issues a code that is good for a
// while.
#include "game/app/base/numbers.h"
#include "game/app/platform/local_time.h"
#include "game/app/sdk/twitter_manager.h"
#include "game/data/master/string_param.h"
#include "game/data/user/status.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

namespace {

// Shows the player's id and, while it is valid, a transfer code with its expiry. Requests go
// through Send, and whatever their outcome ShowCode draws the screen again from the player's
// status, the one place where the code, its state and its times are kept. While a code is shown, a
// clock calls ShowCode again as time passes, which counts down the wait for a new code and takes
// an expired one away.
constexpr int kNoUsableCode = 1;  // the server's state of it

const tUserStatus& status() { return tUserStatus::Instance(); }
// Despite its name, the field holds the moment until which a new request must wait. That very
// second still counts as waiting, as it does in ButtonTouchLimit.
bool isWaitOver() { return status().transferRequestTime < CGameTool::NowTime(); }

// A picture of this screen would give the account away.
void showScreenshotButton(bool shown) {
    if (auto* twitter = nsSNSProfileData::CTwitterManager::Instance())
        twitter->SetEnable_ScreenshotButton(shown);
}

std::string expiryText() {
    auto part = [](const char* pattern) {
        // Turns "05" into 5, so padding is left to the text's own format. std::stoi throws on text
        // without a number, so the "e" part below doesn't pass through here.
        return std::stoi(FormatLocalTime(pattern, status().transferLimitTime));
    };
    return tStringParam::ValueWithFormat("ModelChange_Limt", part("n"), part("j"), part("Y"), part("G"),
                                         part("i"), FormatLocalTime("e", status().transferLimitTime));
}

class COthersModelChange : public CMenuDialogBaseNode {
public:
    // Tied to the object's life, so the button stays away even while a request's scene lies on
    // top.
    COthersModelChange() { showScreenshotButton(false); }
    ~COthersModelChange() override { showScreenshotButton(true); }
    bool Initialize(Ref* param);

private:
    void Send(const char* request, std::function<void()> onSuccess = nullptr);
    void OnTouch_Request();
    // From what the player's status holds.
    void ShowCode();
    // Time left until a new code may be asked for; negative means now.
    void ButtonTouchLimit(Time wait);
};

bool COthersModelChange::Initialize(Ref*) {
    CMenuDialogBase::Initialize(this, "UI/others_changecode_2.json", 0, nBackMask::Dark);
    auto close = [this] {
        AnimeMode(nAnimeMode::None);
        PopScene();
    };
    OnTap("button_1", Se::Decide, close);
    OnBackKey(close);
    OnTap("button_2", Se::None, [this] { OnTouch_Request(); });
    SetText("txt_id01_num", CAppTool::GroupDigits(status().userId));
    for (int i = 1; i <= 5; ++i) {
        const std::string key = FormatText("gDeviceChangeCode_Text%d", i);
        CAppUIUtil::SetTextTag(CAppUIUtil::GetText(GetRoot(), FormatText("txt_guide_%d", i)),
                               tStringParam::ValueWithFormat(key.c_str()));
    }
    // Waits for the entrance to end, since Send pushes a scene. During the wait the status is
    // shown without asking the server.
    ScaleAnimeIn([this] { isWaitOver() ? Send("others_transferview_t") : ShowCode(); });
    return true;
}

void COthersModelChange::Send(const char* request, std::function<void()> onSuccess) {
    auto show = [this] { ShowCode(); };
    // Draws first, so that what onSuccess opens finds the new code on the screen.
    auto succeed = [this, onSuccess] {
        ShowCode();
        callIfSet(onSuccess);
    };
    AnimeMode(nAnimeMode::None);
    PushScene(request, false, CNetParam::create(nullptr, succeed, show, show));
}

void COthersModelChange::OnTouch_Request() {
    // The wait protects a code in use; with kNoUsableCode a request goes out at once.
    if (!isWaitOver() && status().transferState != kNoUsableCode) return ShowCode();
    Send("others_transfercode2_t", [this] {
        // The back key stays off until the notice is closed.
        EnableKeyback(false);
        CCommonDialogEx::create(tStringParam::ValueWithFormat("ModelChange_Requested"),
                                [this] { EnableKeyback(true); });
    });
}

void COthersModelChange::ShowCode() {
    const Time now = CGameTool::NowTime();
    const bool hasCode = status().transferState != kNoUsableCode && now < status().transferLimitTime;
    CAppUIUtil::ShowText(GetRoot(), "txt_id02_notes", !hasCode);
    CAppUIUtil::ShowText(GetRoot(), "txt_id02_num", hasCode);
    CAppUIUtil::ShowText(GetRoot(), "txt_password_rimit", hasCode);
    // Without a code, -1 opens the button whatever the wait.
    ButtonTouchLimit(hasCode ? status().transferRequestTime - now : -1);
    // Before the return, so that no clock runs without a code.
    unschedule("Clock");
    if (!hasCode) return;
    SetText("txt_id02_num", CAppTool::GroupDigits(status().transferCode));
    SetText("txt_password_rimit", expiryText());
    // Compares with the time of the last drawing, so the screen is redrawn when the time changes
    // and not at every call. ShowCode then sets a new clock with the new time.
    schedule("Clock", [this, now](float) {
        if (CGameTool::NowTime() != now) ShowCode();
    });
}

void COthersModelChange::ButtonTouchLimit(Time wait) {
    Button* button = CAppUIUtil::GetButton(GetRoot(), "button_2");
    if (!button) return;
    CAppUIUtil::SetButtonBright(button, wait < 0);
    button->setTouchEnabled(wait < 0);
    // A wait of 125 gives 2 and 5; 0 still shows the wait, as 0 and 0.
    CAppUIUtil::SetText(button, "txt_1",
                        wait < 0
                            ? tStringParam::ValueWithFormat("ModelChange_DoRequest")
                            : tStringParam::ValueWithFormat("ModelChange_Reissue", wait / 60, wait % 60));
}

const CSceneFactoryMethod kScene("menu_others_modelchange", SceneOf<COthersModelChange>);

}  // namespace
