/*
 * Fills the settings dialog from the current values and binds its widgets so that each change is
 * applied and stored straight away. Sliders work through bindVolume, the graphics buttons through
 * OnTouch_Graphic and the element pair through an option flag. After a tap the buttons are marked
 * from the chosen or stored value, so they show what was saved.
 */
#include "game/menu/config_base.h"

#include "game/app/sound/sound.h"
#include "game/data/device/save_data.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"

namespace {

constexpr const char* kLevelButtons[] = {"button_7", "button_6", "button_5"};  // by level
constexpr const char *kHideRelation = "button_8", *kShowRelation = "button_9";

void bindVolume(Slider* slider, float volume, void (*apply)(float), void (tSaveData::*store)(float)) {
    if (!slider) return;
    // Volumes run from 0 to 1 and the slider from 0 to 100: 0.35 becomes 35 and back. Rounding
    // keeps a product just under 35 from being cut to 34.
    slider->setPercent(static_cast<int>(std::lround(volume * 100)));
    slider->setSlideFunction([=](Slider* moved, Slider::Event event) {
        if (event == Slider::Event::BallReleased) return;
        float chosen = static_cast<float>(moved->getPercent()) * 0.01f;
        apply(chosen);
        (tSaveData::Instance().*store)(chosen);
    });
}

}  // namespace

bool CConfigBase::init() {
    if (!Node::init()) return false;
    // The dialog opens at once, without animation. The layout has to be loaded before Setup_Button
    // can find its widgets.
    AnimeMode(nAnimeMode::None);
    Initialize(this, "UI/dialog_common_resetting_1.json");
    Setup_Button();
    AnimeIn();
    return true;
}

void CConfigBase::Setup_Button() {
    OnTap("button_2", Se::Cancel, [this] { Close(); });
    OnBackKey([this] { Close(); });

    // On a device without sound only the save data knows the volumes.
    const CCricketSound* sound = CCricketSound::mpInstance;
    const tSaveData& saved = tSaveData::Instance();
    bindVolume(GetSlider("slider_1"), sound ? sound->GetBGMMasterVolume() : saved.GetMasterBGMVolume(),
               gMasterVolumeBGM, &tSaveData::SetMasterBGMVolume);
    bindVolume(GetSlider("slider_2"), sound ? sound->GetSEMasterVolume() : saved.GetMasterSEVolume(),
               gMasterVolumeSE, &tSaveData::SetMasterSEVolume);

    for (tGraphicsLevel level : {kHigh, kMiddle, kLow})
        OnTap(kLevelButtons[level], Se::Decide, [this, level] { OnTouch_Graphic(level); });
    // Takes the same way as a tap, which marks the right button and also writes the level back
    // once it is within range.
    OnTouch_Graphic(static_cast<tGraphicsLevel>(tSaveData::Instance().GetGraphicsLevel()));

    for (bool hide : {true, false}) {
        OnTap(hide ? kHideRelation : kShowRelation, Se::Tap, [this, hide] {
            // The flag means hidden: button_8 sets it and button_9 clears it.
            tSaveData::Instance().OptionFlag(tSaveData::kElementRelation, hide);
            ShowElementRelation();
        });
    }
    ShowElementRelation();
}

void CConfigBase::Close() {
    AnimeMode(nAnimeMode::None);
    PopScene(false);
}

void CConfigBase::OnTouch_Graphic(tGraphicsLevel level) {
    // The save data may hold a number outside the enum: 7 becomes kLow and -1 becomes kHigh. This
    // also keeps the level within kLevelButtons.
    level = std::clamp(level, kHigh, kLow);
    tSaveData::Instance().SetGraphicsLevel(level);
    for (tGraphicsLevel each : {kHigh, kMiddle, kLow}) {
        CAppUIUtil::SetButtonImageAuto(GetButton(kLevelButtons[each]),
                                       each == level ? "btn_tab01_b.png" : "btn_tab01_a.png",
                                       /*normalOnly=*/true, /*fitInsets=*/true);
    }
}

// The chosen one of the pair is the dark one.
void CConfigBase::ShowElementRelation() {
    // With the flag set, button_8 is dark and button_9 bright.
    bool hidden = tSaveData::Instance().IsOptionFlag(tSaveData::kElementRelation);
    if (Button* hide = GetButton(kHideRelation)) hide->setBright(!hidden);
    if (Button* show = GetButton(kShowRelation)) show->setBright(hidden);
}

using CConfigBaseScene = TMenuDialogBaseScene<CConfigBase>;
// Built while the program loads; it ties the scene's name to the function that makes it.
const CSceneFactoryMethod kScene("menu_config_base", ISceneFactoryMethod<CConfigBaseScene>);
