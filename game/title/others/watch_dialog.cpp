// Tells when the game was last sent to a watch, and offers to do it again. The connector sends nothing:
// there is no watch behind the game.
#include "game/app/base/text/texts.h"
#include "game/app/platform/local_time.h"
#include "game/data/device/save_data.h"
#include "game/data/master/string_param.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"

namespace {

// Shows the time of the last update and offers a new one. Update blocks its button for a while,
// stores the time in the save data and has SetStringTime read it back for the text, so the screen
// and the stored value agree.
constexpr float kSecondsBetweenUpdates = 5;

struct CWatchConnector {
    void SendFirstCommunication() {}
    void SendUpdate() {}
};

class CUpdateWatchDialog : public TMenuDialog<> {
    const char* GetJsonPath() const override { return "UI/dialog_common_double.json"; }

    void SetUp() override {
        watch_.SendFirstCommunication();
        Text("txt_1", tStringParam::Value("Update"));
        GetUnit()->OnTap("button_1", Se::Decide, [this] { Update(); });
        Choice(2, gCommonText_Return, Se::Cancel, [this] { PopScene(); });
        SetStringTime();
    }

    void Update() {
        Button* button = CAppUIUtil::GetButton(GetDialogRoot(), 1);
        // False takes the button out of use; the timer below gives it back after 5 seconds.
        CAppUIUtil::SetButtonStateGray(button, false);
        scheduleOnce(
            "Ready", [button](float) { CAppUIUtil::SetButtonStateGray(button, true); },
            kSecondsBetweenUpdates);
        // An empty call, so the time stored next is that of the tap, not of a delivery.
        watch_.SendUpdate();
        // Must come before SetStringTime, which would otherwise show the previous time.
        tSaveData::Instance().SetUpdataWatch();
        SetStringTime();
    }

    void SetStringTime() {
        // Zero means that no update is on record, and picks the text without a date.
        const Time time = tSaveData::Instance().GetUpdataWatch();
        Text("txt_main",
             time ? tStringParam::ValueWithFormat("UpdateWatchBody", FormatLocalTime("m/d/Y H : i e", time))
                  : tStringParam::Value("NotFoundWatchBody"));
    }

    CWatchConnector watch_;
};

const CSceneFactoryMethod kScene("updatewatchdialog", SceneOf<CUpdateWatchDialog>);

}  // namespace
