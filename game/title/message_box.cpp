// Screens with one message: any screen opens "messagebox" with a text of its own.
#include "game/app/base/text/texts.h"
#include "game/data/master/string_param.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"

namespace {

using Text = TMenuDialog<std::string>::CInitParam;

Ref* textParam(const std::string& text) { return Text::Create(nullptr, text); }

class CMessageBox : public TMenuDialog<std::string> {
    void SetUp() override {
        Text("txt_main", given_);
        Choice(1, gCommonText_OK, Se::Decide, [this] { PopScene(); });
    }
};

// The family tree tells why a character can't be had.
class CAcquisitionErrorDialog : public TMenuDialog<std::string> {
    void SetUp() override {
        Text("txt_main", given_);
        Choice(1, tStringParam::Value("gCommonText_OK"), Se::Decide, [this] { PopScene(); });
        BackKeyCloses([this] { PopScene(); }, Se::Decide);
    }
};

// The server wants to begin a new game on a device that has an account already. No way leads into the menus.
class CLoginFaultMenu : public Node {
public:
    static CLoginFaultMenu* create() { return makeRef<CLoginFaultMenu>(); }
    bool init() override {
        using Dialog = CCommonDialog;
        Dialog* dialog = Dialog::create(Dialog::nType::Double, Dialog::kShown | Dialog::kAutoRelease);
        dialog->SetButton2(Dialog::nButton::First, tStringParam::Value("ToAsk"),
                           [] { CSceneManager::SafePush("webview_ask_w"); });
        dialog->SetButton2(Dialog::nButton::Second, tStringParam::Value("ToTitle"),
                           [] { CGameTool::Scene::ToTitle(); });
        dialog->BodyText(tStringParam::ValueConvertByBR("gFatalError_Login"));
        addChild(dialog);
        return true;
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"messagebox", SceneOf<CMessageBox>, textParam},
    {"menu_familytree_errordialog", SceneOf<CAcquisitionErrorDialog>, textParam},
    {"login_fault", ISceneFactoryMethod<TMenuDialogBaseEasyScene<CLoginFaultMenu>>},
};

}  // namespace
