/*
 * Leads the player through one offer: it is shown directly, or after a question where
 * IsNeededConfirm demands one. create starts Open, which ends early if the placement is not ready.
 * A confirmed offer goes from Ask through Watch to ShowResult. Every path finishes in End, which
 * only schedules update, and update pops the scene.
 */
#include "game/title/offer_prompt.h"

#include "game/app/scene/fade.h"
#include "game/app/sound/sound.h"
#include "game/data/device/save_data.h"
#include "game/data/master/string_param.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/dialog/common_dialog.h"

namespace nsPromotion {

using Dialog = CCommonDialog;

CTapjoy* CTapjoy::create(Ref* param) {
    auto* screen = makeRef<CTapjoy>();
    auto* given = COfferPromptParam::Of(param);
    given ? screen->Open(*given) : screen->End();
    return screen;
}

bool CTapjoy::init() {
    AnimeMode(nAnimeMode::None);
    InitializeEmptyLayout();
    AnimeIn(Done());
    return true;
}

void CTapjoy::Open(const tOfferPrompt& prompt) {
    placement_ = CGameTool::nTapjoyPlacementID(prompt.placement);
    tellsScreen_ = prompt.tellsScreen;
    if (!CGameTool::IsTapjoyPlacementReady(placement_)) return End();
    // The held reference keeps the screen alive until the fade calls back.
    gFadeInNext([held = RefPtr(this)] {
        if (CGameTool::IsNeededConfirm(held->placement_)) return held->Ask();
        if (!CGameTool::TapjoyPlacement(
                held->placement_, [held] { held->End(); }, nullptr))
            held->End();
    });
}

void CTapjoy::update(float) {
    // Stops the updates first, so that the scene is popped once and not again in the next frame.
    unscheduleUpdate();
    tellsScreen_ ? CSceneManager::SafePop() : CSceneManager::SafePopOnly();
}

CCommonDialog* CTapjoy::MakeDialog(const char* layout) {
    // Only one dialog exists at a time: the question is removed before the result takes its place.
    if (dialog_) dialog_->removeFromParent();
    dialog_ = CreateCommonDialog(layout, CCommonDialog::kShown);
    addChild(dialog_.get());
    return dialog_.get();
}

void CTapjoy::Answer(std::function<void()> then) {
    // Switched off before the closing animation, or the back key could give a second answer while
    // it runs.
    EnableKeyback(false);
    gPlaySE("se_001_decide");
    dialog_->AnimeOut(std::move(then));
}

void CTapjoy::Ask() {
    auto no = [this] { Answer([this] { End(); }); };
    Dialog* dialog = MakeDialog("UI/dialog_common_double.json");
    dialog->BodyText(tStringParam::ValueWithFormat("PromotionTapjoyBody"));
    dialog->SetButton2(Dialog::nButton::First, tStringParam::ValueWithFormat("PromotionTapjoyYes"),
                       [this] { Answer([this] { Watch(); }); });
    dialog->SetButton2(Dialog::nButton::Second, tStringParam::ValueWithFormat("PromotionTapjoyNo"), no);
    dialog->AnimeIn([this, no] { Keyback(no); });
}

void CTapjoy::Watch() {
    // Silent until ShowResult restores the saved volume, so every way out of here has to pass
    // through it.
    gMasterVolumeBGM(0);
    RefPtr<CTapjoy> held(this);
    bool shown = CGameTool::TapjoyPlacement(
        placement_, [held] { held->ShowResult(); }, [held] { held->completed_ = true; });
    // Nothing was shown, so no callback is waited for; completed_ is still false and the cancel
    // texts appear.
    if (!shown) ShowResult();
}

void CTapjoy::ShowResult() {
    gMasterVolumeBGM(tSaveData::Instance().GetMasterBGMVolume());
    // The key is a prefix: a completed offer reads "PromotionTapjoyRewardBody" and
    // "PromotionTapjoyRewardYes".
    std::string key = completed_ ? "PromotionTapjoyReward" : "PromotionTapjoyCancel";
    Dialog* dialog = MakeDialog("UI/dialog_common_single.json");
    dialog->BodyText(tStringParam::ValueWithFormat((key + "Body").c_str()));
    dialog->SetButton2(Dialog::nButton::First, tStringParam::ValueWithFormat((key + "Yes").c_str()),
                       [this] { Answer([this] { End(); }); });
    dialog->AnimeIn();
}

namespace {
const CSceneFactoryMethod kScene("menu_promotion_tapjoy", ISceneFactoryMethod<TScreenScene<CTapjoy>>);
}  // namespace

}  // namespace nsPromotion
