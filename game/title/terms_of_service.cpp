// Asks the player to agree to the terms, and in the European Union to the use of personal data as well. The
// answer is in the save data.
#include "game/app/platform/locale_utils.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"

namespace {

// Picks a layout by region and account, then binds the buttons which that layout has. Agreeing
// stores the consents and pops the scene, while cancel and the back key pop it with nothing
// stored. No result is handed to the scene below, which has to look at the save data itself. In
// the European layouts the agree button depends on a choice between yes and no.
class CTermsOfService : public CMenuDialogBaseNode {
public:
    bool init() override;

private:
    void BindPage(const char* button, const char* scene);
    void Callback_Decide();
    // The chosen answer's button is the one that can't be pressed.
    void Choose(bool yes);
};

bool CTermsOfService::init() {
    bool european = LocaleUtils::getInstance()->getEuropeanUnionFlg();
    bool hasAccount = tSystemData::Instance().UserId() != 0;
    // The account matters only inside the Union. Elsewhere the first layout is taken whether or
    // not there is a user id.
    const char* layout = !european     ? "UI/tutorial_before_start_2.json"
                         : !hasAccount ? "UI/tutorial_before_start_2_eu.json"
                                       : "UI/tutorial_before_start_2_eu_existing.json";
    Initialize(this, layout, 0, nBackMask::Dark);
    OnTap("button_1", Se::Decide, [this] { Callback_Decide(); });
    OnTap("button_2", Se::Cancel, [this] { PopScene(); });
    OnBackKey([this] { PopScene(); });
    BindPage("button_terms", "webview_service_w");
    if (european) {
        BindPage("button_gdpr", "webview_gdpr_w");
        // This is the same condition that chose the layout for existing accounts, so the two must
        // change together.
        if (hasAccount) BindPage("button_contact", "webview_ask_w");
        for (bool yes : {true, false}) {
            OnTap(yes ? "button_yes" : "button_no", Se::Decide, [this, yes] { Choose(yes); });
        }
        // The choice starts at no, so a European player has to press yes before button_1 can be
        // used.
        Choose(false);
    }
    AnimeIn();
    return true;
}

void CTermsOfService::BindPage(const char* button, const char* scene) {
    // The scene's name is kept as a bare pointer until the tap. Callers must pass text that
    // outlives the screen, as literals do.
    OnTap(button, Se::Decide, [this, scene] { PushScene(scene); });
}

void CTermsOfService::Callback_Decide() {
    tSaveData::Instance().SetAgreeToPolicy();
    // Both consents are stored in every region. In the Union this is reached only after yes,
    // because Choose keeps button_1 locked until then.
    tSaveData::Instance().SetAgreeToGDPR();
    PopScene();
}

void CTermsOfService::Choose(bool yes) {
    // With no chosen, button_yes can be pressed, button_no can't, and button_1 is locked and grey.
    // With yes, all three turn round.
    CAppUIUtil::SetButtonState(GetButton("button_yes"), !yes);
    CAppUIUtil::SetButtonState(GetButton("button_no"), yes);
    CAppUIUtil::SetButtonState(GetButton("button_1"), yes);
    CAppUIUtil::SetColor(GetRoot(), "button_1", yes ? Color3{255, 255, 255} : Color3{100, 100, 100});
}

const CSceneFactoryMethod kScene("termsofservice",
                                 ISceneFactoryMethod<TMenuDialogBaseScene<CTermsOfService>>);

}  // namespace
