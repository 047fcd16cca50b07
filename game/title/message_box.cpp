// Screens with one message: any screen opens "messagebox" with a text of its own.
#include "game/app/base/texts.h"
#include "game/app/sound/sound.h"
#include "game/data/master/string_param.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/string_trait.h"

namespace {

using Text = TMenuDialog<std::string>::CInitParam;

Ref* textParam(const std::string& text) { return Text::Create(nullptr, text); }

class CMessageBox : public TMenuDialog<std::string> {
public:
    const char* GetClassName() const override { return "CMessageBox"; }

protected:
    Unit CreateDialogUnit(Ref* param) override {
        return Fill("UI/dialog_common_single.json", [this, text = Receive(param)](CCommonDialog* dialog) {
            dialog->Enable("txt_main", true);
            CStringTrait::SetValue(CAppUIUtil::GetText(dialog->GetRoot(), "txt_main"), text);
            dialog->SetButton2(CCommonDialog::nButton::First, OkText(), [this] { Close(); });
            OnReady();
        });
    }
    virtual std::string OkText() const { return gCommonText_OK; }
    virtual void OnReady() {}
    void Close() {
        gPlaySE("se_001_decide");
        AnimeOut(GetUnit(), [this] { PopScene(); });
    }
};

// The family tree tells why a character can't be had.
class CAcquisitionErrorDialog : public CMessageBox {
public:
    const char* GetClassName() const override { return "CAcquisitionErrorDialog"; }

protected:
    std::string OkText() const override { return tStringParam::Value("gCommonText_OK"); }
    void OnReady() override {
        SetBackKeyEvent([this](Ref*) { Close(); });
    }
};

// The server wants to begin a new game on a device that has an account already. No way leads into the menus.
class CLoginFaultMenu : public Node {
public:
    static CLoginFaultMenu* create() { return makeRef<CLoginFaultMenu>(); }
    bool init() override {
        using Dialog = CCommonDialog;
        Dialog* dialog = Dialog::create(Dialog::nType::Double, true, false, false);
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
    {"messagebox", ISceneFactoryMethod<TScreenScene<CMessageBox>>, textParam},
    {"menu_familytree_errordialog", ISceneFactoryMethod<TScreenScene<CAcquisitionErrorDialog>>, textParam},
    {"login_fault", ISceneFactoryMethod<TMenuDialogBaseEasyScene<CLoginFaultMenu>>},
};

}  // namespace
