// The main screen's modes, and the way into the one that needs the phone's location.
#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/nodes.h"
#include "game/breed/location.h"
#include "game/breed/main/breed_main.h"
#include "game/breed/main/dna_panel.h"
#include "game/breed/trigger.h"
#include "game/data/device/save_data.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/breed.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/xae/xae.h"

namespace nsMenu::nsBreed {
namespace {

constexpr int kWaitingZ = 5;

// Whom the player wants to meet, in the order in which the button offers it.
struct tSexFilter {
    // Goes out with the request as sendSex and is saved as the player's choice; 3 stands for both.
    int sex;
    const char *text, *picture;
};
constexpr tSexFilter kSexFilters[] = {
    {3, gBreedText_Both, "btn_tab04_b.png"},
    {0, gBreedText_ManOnly, "btn_tab01_b.png"},
    {1, gBreedText_WomanOnly, "btn_tab03_b.png"},
};

}  // namespace

// --- What each mode shows ---

void CBreedMain::Setup_ModeButton() {
    // Friend mode without a friend entry has nobody to breed with, so button_3 is offered and the
    // partner's traits are closed.
    const bool isEasy = mode_ == eMode::Easy,
               needsFriend = mode_ == eMode::Friend && !ExistingId(eMode::Friend);
    ButtonConfig("button_1", isEasy ? eButton::On : eButton::Off);
    ButtonConfig("button_2", isEasy ? eButton::On : eButton::Off);
    ButtonConfig("button_3", needsFriend ? eButton::On : eButton::Off);
    ShowEggTexts(isEasy);
    if (needsFriend && partnerDna_) partnerDna_->Reset();

    // Of the two tabs, the one that leads to the other mode is made touchable. Recommend has no
    // other mode to go to, so both tabs are hidden.
    if (mode_ != eMode::Recommend) return EnableTouch({isEasy ? "button_friend" : "button_easy"}, true);
    for (const char* tab : {"button_easy", "button_friend"}) ShowWidget(tab, false);
}

void CBreedMain::SetupBreedModeButton(eMode mode) {
    if (mode == eMode::Recommend) return;
    for (auto [name, tabMode] : {std::pair{"easy", eMode::Easy}, {"friend", eMode::Friend}}) {
        const bool isSelected = mode == tabMode;
        // The selected tab is the one that isn't bright, and its "on" picture replaces the "off"
        // one.
        if (Widget* tab = CAppUIUtil::SetVisible(GetRoot(), FormatText("button_%s", name), true))
            tab->setBright(!isSelected);
        ShowWidget(FormatText("img_txt_%s_on", name).c_str(), isSelected);
        ShowWidget(FormatText("img_txt_%s_off", name).c_str(), !isSelected);
    }
}

void CBreedMain::BreedImpossibleState() {
    Setup_ModeButton();
    SetBreedImpossibleTag();
}

void CBreedMain::SetBreedImpossibleTag() {
    // Both tags can show at once: the machines may be full while the chosen alien is also a parent
    // of an egg.
    const bool isFull = tUserBreedMachine::Instance().IsFull(), hasEgg = IsHaveEgg();
    ShowFront("img_txtfrm_1", isFull);
    ShowFront("img_txtfrm_2", hasEgg);
    if (isFull || hasEgg) ClearDiridiComment();  // it would cover them
}

// --- From one to the other ---

void CBreedMain::SwitchTo(eMode mode) {
    // Has to come first: ReCalcBreedFee and BreedImpossibleState below read mode_, and would
    // otherwise work for the mode being left.
    mode_ = mode;
    SetupBreedModeButton(mode);
    SetHeading(mode == eMode::Easy ? "Breed_Shake" : "Breed_Friend");
    EnableDetector(mode == eMode::Easy);
    HidePartner();
    const bool hasPartner = ShowPartnerAgain();
    // The fee panel is made when a fee is first needed. Until then there is nothing to refresh,
    // and Easy mode doesn't show a fee for a chosen partner here.
    if (hasPartner && mode == eMode::Friend && fee_) ReCalcBreedFee();
    BreedImpossibleState();
}

void CBreedMain::OnTouch_Friend() {
    if (mode_ == eMode::Friend) return;
    gPlaySE(Se::Tap);
    ClearDiridiComment();
    SwitchTo(eMode::Friend);
}

void CBreedMain::SetLocatePermissionState() {
    // With permission the mode changes at once. Otherwise the dialog is opened and
    // UpdateLocatePermission looks for the answer, for as long as permission_ is Waiting.
    if (IsGPSPermissionEnable()) return OnTouch_Easy();
    SetLocateParmissionDialog();
    permission_ = eLocatePermission::Waiting;
}

void CBreedMain::UpdateLocatePermission() {
    if (permission_ != eLocatePermission::Waiting) return;
    const int answer = LocationState();
    if (answer == CJavaAccessor::kLocationAsking) return;
    // Cleared before acting on the answer, so that the next call doesn't handle the same answer
    // again.
    permission_ = eLocatePermission::Unasked;
    if (answer == CJavaAccessor::kLocationGranted) return OnTouch_Easy();
    OnTouch_Friend();
    PushDialog(tStringParam::StringConvertByBR(gGPSPermissionStringAndroid));
}

void CBreedMain::OnTouch_Easy() {
    if (mode_ == eMode::Easy) return;
    gPlaySE(Se::Tap);
    // Checked before SwitchTo, so a refusal leaves the screen in the mode it was in.
    if (!RequestGpsCommunication()) return PushDialog(tStringParam::ValueConvertByBR("NoGpsDialog"));
    SwitchTo(eMode::Easy);
    // The position is asked for on the first entry into Easy mode and not on later ones, unless
    // SetAfterGpsCheck has cleared the flag.
    if (!std::exchange(isLocationAsked_, true)) Initialize_GpsCheck();
}

void CBreedMain::Initialize_GpsCheck() {
    return_ = eReturn::Locating;
    blocker_->setVisible(true);
    // SwitchTo has just enabled the detector and lit the buttons for Easy mode. Both are taken
    // back here, so that a shake or tap can't start a search while the position is still being
    // looked for.
    EnableDetector(false);
    waiting_ = CAppXae::create("gf001_001");
    if (Button* trigger = CAppUIUtil::GetButton(front_, "button_1"))
        waiting_->setPosition(CAppTool::toWorld(trigger));
    addChild(waiting_, kWaitingZ);
    waiting_->Play(0, true);

    for (const char* name : {"button_1", "button_2"}) ButtonConfig(name, eButton::Dimmed);
    EnableTouch({"button_easy", "button_friend"}, false);
    ShowEggTexts(false);
    EnableKeyback(false);
    CSceneManager::SafePush("menu_breed_gps");
}

// A phone may need longer than the wait for it; the player can have it asked again.
void CBreedMain::SetAfterGpsCheck() {
    blocker_->setVisible(false);
    Initialize_SceneStart();
    const tUserBreed& breed = tUserBreed::Instance();
    // With a position the screen stays in Easy mode. Without one, clearing isLocationAsked_ makes
    // the next entry ask again, and the screen falls back to Friend mode.
    if (IsKnown(breed.sendLatitude, breed.sendLongitude)) return;
    isLocationAsked_ = false;
    OnTouch_Friend();
    PushDialog(tStringParam::ValueConvertByBR("NoGpsDialog"));
}

// --- Easy mode ---

void CBreedMain::SetGender(size_t filter) {
    // The remainder makes the button go round: after the third filter, index 2, the tap passes 3,
    // and 3 % 3 is 0 again.
    sexFilter_ = filter % std::size(kSexFilters);
    const tSexFilter& chosen = kSexFilters[sexFilter_];
    CAppUIUtil::SetText(front_, "button_txt_1", chosen.text);
    CAppUIUtil::SetButtonImageAuto(front_, "button_2", chosen.picture);
    tUserBreed::Instance().sendSex = chosen.sex;
    tSaveData::Instance().SetBreedTargetSex(chosen.sex);
}

void CBreedMain::OnClicked_Button_Gender() { SetGender(sexFilter_ + 1); }

void CBreedMain::Setup_Detector(std::function<void()> onShaken) {
    // One detector serves the screen; a later call gives it another listener, as the tutorial does
    // with its own.
    if (!detector_) addChild(detector_ = CShakeDetector::create());
    // The screen stays on the stage under the lists and dialogs that it opens.
    detector_->SetListener([onShaken](unsigned count) {
        // A first shake, count 1, is ignored, so a single jolt starts nothing.
        if (count > 1 && CSceneManager::IsCurrentScene("menu_breed_main")) onShaken();
    });
}

void CBreedMain::EnableDetector(bool enabled) {
    if (detector_) detector_->SetEnable(enabled);
}

}  // namespace nsMenu::nsBreed
