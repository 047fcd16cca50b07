// Asks the player to agree to the terms, and in the European Union to the use of personal data as well. The
// answer is in the save data.
#include "game/app/platform/locale_utils.h"
#include "game/app/sound/sound.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"

namespace {

class CTermsOfService : public CMenuDialogBaseNode {
public:
    const char* GetClassName() const override { return "CTermsOfService"; }
    bool init() override;

private:
    void Bind(const char* button, std::function<void()> function);
    void BindPage(const char* button, const char* scene);
    void Callback_Cancel();
    void Callback_Decide();
    // The chosen answer's button is the one that can't be pressed.
    void Choose(bool yes);
};

bool CTermsOfService::init() {
    bool european = LocaleUtils::getInstance()->getEuropeanUnionFlg();
    bool hasAccount = tSystemData::Instance().UserId() != 0;
    const char* layout = !european     ? "UI/tutorial_before_start_2.json"
                         : !hasAccount ? "UI/tutorial_before_start_2_eu.json"
                                       : "UI/tutorial_before_start_2_eu_existing.json";
    Initialize(this, layout, 0, nBackMask::Dark);
    Bind("button_1", [this] { Callback_Decide(); });
    Bind("button_2", [this] { Callback_Cancel(); });
    BindPage("button_terms", "webview_service_w");
    if (european) {
        BindPage("button_gdpr", "webview_gdpr_w");
        if (hasAccount) BindPage("button_contact", "webview_ask_w");
        for (bool yes : {true, false}) {
            Bind(yes ? "button_yes" : "button_no", [this, yes] {
                gPlaySE("se_001_decide");
                Choose(yes);
            });
        }
        Choose(false);
    }
    AnimeIn([this] { Keyback([this] { Callback_Cancel(); }); });
    return true;
}

void CTermsOfService::Bind(const char* button, std::function<void()> function) {
    CAppUIUtil::SetButton2(GetRoot(), button, nullptr, std::move(function));
}

void CTermsOfService::BindPage(const char* button, const char* scene) {
    Bind(button, [this, scene] {
        gPlaySE("se_001_decide");
        PushScene(scene);
    });
}

void CTermsOfService::Callback_Cancel() {
    gPlaySE("se_002_cancel");
    PopScene();
}

void CTermsOfService::Callback_Decide() {
    gPlaySE("se_001_decide");
    tSaveData::Instance().SetAgreeToPolicy();
    tSaveData::Instance().SetAgreeToGDPR();
    PopScene();
}

void CTermsOfService::Choose(bool yes) {
    CAppUIUtil::SetButtonState(GetButton("button_yes"), !yes);
    CAppUIUtil::SetButtonState(GetButton("button_no"), yes);
    CAppUIUtil::SetButtonState(GetButton("button_1"), yes);
    CAppUIUtil::SetColor(GetRoot(), "button_1", yes ? Color3{255, 255, 255} : Color3{100, 100, 100});
}

const CSceneFactoryMethod kScene("termsofservice",
                                 ISceneFactoryMethod<TMenuDialogBaseScene<CTermsOfService>>);

}  // namespace
