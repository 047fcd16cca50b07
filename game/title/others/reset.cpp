// Deletes the account. Against a slip of the finger the player types a key that is shown, and is asked once
// more. Only when the server has done it does the device forget the game.
#include "game/app/base/dice.h"
#include "game/app/base/numbers.h"
#include "game/app/base/text/texts.h"
#include "game/app/platform/locale_utils.h"
#include "game/app/scene/z_orders.h"
#include "game/data/master/string_param.h"
#include "game/menu/routes/resets.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/layer_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/edit_box.h"

namespace {

constexpr int kKeyLength = 9;
constexpr float kQuestionWidth = 510;

class COthersReset : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref* param);

private:
    void CreateConfirmationDialog();
    void CreateErrorDialog();
    void CreateSuccessDialog();

    std::string key_;
    bool isReset_ = false;
};

bool COthersReset::Initialize(Ref*) {
    const bool isEuropean = LocaleUtils::getInstance()->getEuropeanUnionFlg();
    CMenuDialogBase::Initialize(this, isEuropean ? "UI/others_gamereset_eu.json" : "UI/others_gamereset.json",
                                0, nBackMask::Dark);
    CLayerTrait::SetCallback(this, nsZOrder::kAboveTheBars);
    EditBox* input = CAppUIUtil::CreateEditBox(GetRoot(), "textfield", "", kKeyLength);
    if (!input) return false;
    input->setInputMode(EditBox::InputMode::Digits);
    while (key_.size() < kKeyLength) key_ += std::to_string(CAppTool::RandAreaI(0, 9, 0));
    SetText("txt_key_num", CAppTool::GroupDigits(key_));
    CAppUIUtil::SetTextTag(CAppUIUtil::GetText(GetRoot(), "txt_guide01"),
                           tStringParam::ValueWithFormat("GameResetDialog01"));
    CAppUIUtil::SetTextTag(CAppUIUtil::GetText(GetRoot(), "txt_guide02"),
                           tStringParam::ValueWithFormat("GameResetDialog02"));

    OnTap("button_1", Se::Decide,
          [this, input] { input->getText() == key_ ? CreateConfirmationDialog() : CreateErrorDialog(); });
    OnTap("button_2", Se::Cancel, [this] { PopScene(); });
    if (isEuropean) OnTap("button_contact", Se::Decide, [this] { PushScene("webview_ask_w"); });
    OnBackKey([this] { PopScene(); });
    ScaleAnimeIn([this] { AnimeMode(nAnimeMode::None); });
    return true;
}

// After a request that was given up the key is simply there again.
void COthersReset::ReInitialize(Ref*) {
    std::exchange(isReset_, false) ? CreateSuccessDialog() : EnableKeyback(true);
}

// The back key says no, but only to a question that is open and has no answer yet.
void COthersReset::CreateConfirmationDialog() {
    EnableKeyback(false);
    CCommonDialog* dialog = CCommonDialog::Question(gGameReset_Text, gCommonText_Yes, gCommonText_No,
                                                    CCommonDialog::kAutoRelease);
    if (TextBMFont* question = CAppUIUtil::GetText(dialog->GetRoot(), "txt_main")) {
        question->setLineWidth(0);  // its lines are broken already
        question->setFitWidth(kQuestionWidth);
    }
    addChild(dialog);
    dialog->AnimeIn([this] { EnableKeyback(true); });
    auto answer = [this, dialog](Done then) {
        return [this, dialog, then] {
            EnableKeyback(false);
            dialog->AnimeOut(then);
        };
    };
    dialog->OnTap("button_1", Se::Decide, answer([this] {
                      PushScene("others_reset_t", true,
                                CNetParam::create(nullptr, [this] { isReset_ = true; }));
                  }));
    dialog->OnTap("button_2", Se::Cancel, answer([this] { PopScene(); }));
}

void COthersReset::CreateErrorDialog() {
    CCommonDialog* dialog =
        CCommonDialog::Message(gGameReset_Failure, gCommonText_Return, CCommonDialog::kOnce);
    addChild(dialog);
    dialog->CloseOnTap("button_1", Se::Cancel, [this] { PopScene(); });
}

void COthersReset::CreateSuccessDialog() {
    CGameTool::GameReset();  // at once: whoever closes the game here must not come back with the old account
    EnableKeyback(false);    // there is no game to go back to
    CCommonDialog* dialog = CCommonDialog::Message(gGameResetResult, gCommonText_Yes, CCommonDialog::kOnce);
    addChild(dialog);
    dialog->CloseOnTap("button_1", Se::Decide, [this] { FadeAnimeOut(CGameTool::Scene::ToTitle); });
}

const CSceneFactoryMethod kScene("menu_others_reset", SceneOf<COthersReset>);

}  // namespace
