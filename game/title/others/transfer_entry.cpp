// Moving to another device, the new one's half: the player types id and code, sees whose account that is, and
// takes it over. Then the game begins again at the title.
#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/data/device/system_data.h"
#include "game/data/user/status.h"
#include "game/menu/routes/resets.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/widget/edit_box.h"

namespace {

class CTitleMenuModelChange : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref*) {
        if (auto step = std::exchange(pending_, nullptr)) (this->*step)();
    }

private:
    EditBox* CreateInput(const char* frame);
    void OnTouch_Ok();
    void Setup_CheckSuccess();
    void Transfer();
    void Setup_Transfer();
    CCommonDialog* OpenDialog(const char* layout, const std::string& text);

    EditBox *id_ = nullptr, *code_ = nullptr;
    void (CTitleMenuModelChange::*pending_)() = nullptr;  // for when the request has gone from the screen
};

bool CTitleMenuModelChange::Initialize(Ref*) {
    AnimeMode(nAnimeMode::None);
    CMenuDialogBase::Initialize(this, "UI/title_menu_modelchange.json", 0, nBackMask::Dark);
    id_ = CreateInput("img_window_input_1");
    code_ = CreateInput("img_window_input_2");
    OnTap("button_1", Se::Decide, [this] { OnTouch_Ok(); });
    OnTap("button_2", Se::Cancel, [this] { PopScene(false); });
    OnBackKey([this] { PopScene(false); });
    AnimeIn();
    return true;
}

EditBox* CTitleMenuModelChange::CreateInput(const char* frame) {
    EditBox* box = CAppUIUtil::CreateEditBox(CAppUIUtil::GetImage(GetRoot(), frame), "textfield");
    if (box) box->setInputMode(EditBox::InputMode::Digits);
    return box;
}

void CTitleMenuModelChange::OnTouch_Ok() {
    if (!id_ || !code_) return;
    tUserStatus::Instance().transferCheckId = id_->getText();
    tUserStatus::Instance().transferCheckCode = code_->getText();
    auto checked = [this] { pending_ = &CTitleMenuModelChange::Setup_CheckSuccess; };
    PushScene("title_menu_modelchange_check_t", false, CNetParam::create(nullptr, checked));
}

CCommonDialog* CTitleMenuModelChange::OpenDialog(const char* layout, const std::string& text) {
    CCommonDialog* dialog = CCommonDialog::create(layout, CCommonDialog::kOnce);
    dialog->BodyText(text);
    dialog->Name("txt_1", "OK");
    addChild(dialog);
    return dialog;
}

void CTitleMenuModelChange::Setup_CheckSuccess() {
    CCommonDialog* dialog =
        OpenDialog("UI/dialog_common_double.json",
                   FormatText(gDeviceChangeCode_Confirm_Text, tUserStatus::Instance().name));
    dialog->Name("txt_2", "Cancel");
    dialog->CloseOnTap("button_1", Se::Decide, [this] { Transfer(); });
    dialog->CloseOnTap("button_2", Se::Cancel);
}

// Only for the length of this request may a reply replace the account of the device.
void CTitleMenuModelChange::Transfer() {
    auto close = [] { CSystemData::mpInstance->OverWrite(false); };
    auto moved = [this, close] {
        close();
        pending_ = &CTitleMenuModelChange::Setup_Transfer;
    };
    CSystemData::mpInstance->OverWrite(true);
    PushScene("title_menu_modelchange_t", true, CNetParam::create(nullptr, moved, close, close));
}

void CTitleMenuModelChange::Setup_Transfer() {
    CGameTool::ModelChange();  // at once: the device must not keep the old account's data
    EnableKeyback(false);
    OpenDialog("UI/title_finished_modelchange.json", gDeviceChangeCode_Complete_Text)
        ->CloseOnTap("button_1", Se::Decide, CGameTool::Scene::ToTitle);
}

const CSceneFactoryMethod kScene("menu_title_menu_modelchange", SceneOf<CTitleMenuModelChange>);

}  // namespace
