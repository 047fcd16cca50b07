// The question before the game quits.
#include "engine/platform/application.h"
#include "game/app/base/texts.h"
#include "game/app/sound/sound.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"

namespace {

class CApplicationCloseConfirm : public TMenuDialog<std::string> {
public:
    const char* GetClassName() const override { return "CApplicationCloseConfirm"; }

protected:
    Unit CreateDialogUnit(Ref*) override {
        return Fill("UI/dialog_common_double.json", [this](CCommonDialog* dialog) {
            using Button = CCommonDialog::nButton;
            SetBackKeyEvent([this](Ref*) { Stay(); });
            dialog->BodyText(gCommonText_ApplicationClose);
            dialog->SetButton2(Button::First, gCommonText_Yes, [this] { Quit(); });
            dialog->SetButton2(Button::Second, gCommonText_No, [this] { Stay(); });
        });
    }

private:
    void Quit() {
        gPlaySE("se_001_decide");
        AnimeOut(GetUnit(), [] { Application::get()->end(); });
    }
    void Stay() {
        gPlaySE("se_002_cancel");
        AnimeOut(GetUnit(), [this] { PopScene(); });
    }
};

const CSceneFactoryMethod kScene("applicationcloseconfirm",
                                 ISceneFactoryMethod<TScreenScene<CApplicationCloseConfirm>>);

}  // namespace
