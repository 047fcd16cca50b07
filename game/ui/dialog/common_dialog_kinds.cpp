#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/app/scene/root.h"
#include "game/app/scene/z_orders.h"
#include "game/app/sound/sound.h"
#include "game/data/rules/menu_data.h"
#include "game/ui/dialog/common_dialog.h"

namespace {

using Param = tCommonDialogParam;

// In the order of CCommonDialogEx::nType.
constexpr Param kKinds[] = {
    {gNetworkText_Error_Download, {gNetworkText_Error_Button_Retry}, Param::ByFormatter},
    {gNetworkText_Error_DownloadNoMemory, {gNetworkText_Error_Button_Retry}, Param::ByFormatter},
    {gNetworkText_Error_Download,
     {gNetworkText_Error_Button_Retry, gNetworkText_Error_Button_GiveUp},
     Param::ByFormatter},
    {gGacha_Check, {gCommonText_Buy, gCommonText_Cancel}, Param::ByFormatter},
    {gBattle_Check, {gCommonText_Multi, gCommonText_Solo}, Param::ByFormatter},
    {gBattle_Check2, {gCommonText_OK, gCommonText_Cancel}, Param::ByFormatter},
    {gBattle_Localizating, {gCommonText_Cancel}, Param::ByFormatter},
    {gNetworkText_Error_Button_Retry,
     {gNetworkText_Error_Button_Retry, gCommonText_Cancel, gWebviewTitle_Help},
     Param::ByFormatter},
    {gBreedText_ConfirmItemUsing, {gCommonText_OK, gCommonText_Cancel}, Param::ByFormatter},
    {gEtcMenu_Friend_Delete_Dlg_Confirm, {gEtcMenu_NotRelease, gEtcMenu_Release}},
    {gEtcMenu_Friend_Delete_Dlg_Success, {gCommonText_OK}},
    {gEtcMenu_Friend_Request_Success, {gCommonText_Return}},
    {gEtcMenu_Friend_OverPartner, {gCommonText_Return}},
    {gEtcMenu_Friend_OverFriend, {gCommonText_Return, gEtcMenu_Friend_ShopButton}},
    {gCharaDetail_ReleaseDNA, {gCommonText_Yes, gCommonText_No}},
    {gEggDetail_HatchAsk, {gCommonText_Yes, gCommonText_No}},
    {gTapjoyVideo, {gCommonText_OK, gCommonText_Cancel}},
    {gTapjoyVideoNone, {gCommonText_OK}},
};

std::string bodyOf(const Param& kind, const CCommonDialogEx::Formatter& formatter) {
    if (kind.body == Param::NumberOfGems) return FormatText(kind.message, CGameTool::MenuData::NumGem());
    return kind.body == Param::ByFormatter && formatter ? formatter(kind.message) : kind.message;
}

// Download errors show above the fades: one may be what the player is waiting behind.
int zOrderOf(CCommonDialogEx::nType kind) {
    bool download =
        kind == CCommonDialogEx::nType::Download || kind == CCommonDialogEx::nType::DownloadGiveUp;
    return download ? 21001 : nsZOrder::kAboveTheBars;
}

}  // namespace

int tCommonDialogParam::NumButton() const {
    int count = 0;
    while (count < 4 && captions[count]) ++count;
    return count;
}

const tCommonDialogParam& CCommonDialogEx::GetParam(nType kind) { return kKinds[static_cast<int>(kind)]; }

CCommonDialog* CCommonDialogEx::create(const std::string& text, std::function<void()> onOk, bool autoRelease,
                                       std::function<void()> onShown) {
    auto* dialog = CCommonDialog::Message(text, gCommonText_OK, CCommonDialog::kHidden);
    dialog->CloseOnTap(1, Se::Decide, std::move(onOk));
    CStable::Instance()->addChild(dialog, nsZOrder::kAboveTheBars);
    dialog->AnimeIn(std::move(onShown));
    dialog->AutoRelease(autoRelease);
    return dialog;
}

namespace {

CCommonDialog* open(CCommonDialogEx::nType type, std::function<void(int)> onButton,
                    const CCommonDialogEx::Formatter& formatter, bool autoRelease,
                    std::function<void()> onShown, const std::string& layoutPath, int zOrder) {
    const Param& kind = CCommonDialogEx::GetParam(type);
    int buttons = kind.NumButton();
    using Form = CCommonDialog::nType;
    Form form = buttons == 1 ? Form::Single : buttons == 2 ? Form::Double : Form::NoButton;
    CCommonDialog* dialog = layoutPath.empty() ? CCommonDialog::create(form, CCommonDialog::kHidden)
                                               : CCommonDialog::create(layoutPath, CCommonDialog::kHidden);
    if (!dialog) return nullptr;
    for (int i = 0; i < buttons; ++i) {
        auto pressed = [dialog, onButton, buttons](int button) {
            gPlaySE(buttons > 1 && button == buttons - 1 ? "se_002_cancel" : "se_001_decide");
            dialog->AnimeOut([onButton, button] {
                if (onButton) onButton(button);
            });
        };
        dialog->SetButton3(CCommonDialog::nButton(i), kind.captions[i], pressed, i);
    }
    dialog->BodyText(bodyOf(kind, formatter));
    CStable::Instance()->addChild(dialog, zOrder);
    dialog->AnimeIn(std::move(onShown));
    dialog->AutoRelease(autoRelease);
    return dialog;
}

}  // namespace

CCommonDialog* CCommonDialogEx::create(nType kind, std::function<void(int)> onButton, Formatter formatter,
                                       bool autoRelease, std::function<void()> onShown,
                                       const std::string& layoutPath) {
    return open(kind, std::move(onButton), formatter, autoRelease, std::move(onShown), layoutPath,
                zOrderOf(kind));
}

CCommonDialog* CCommonDialogEx::create(nType kind, std::function<void(int)> onButton, Formatter formatter,
                                       CCommonDialog::nSize, bool autoRelease,
                                       std::function<void()> onShown) {
    return open(kind, std::move(onButton), formatter, autoRelease, std::move(onShown), "",
                nsZOrder::kAboveTheBars);
}
