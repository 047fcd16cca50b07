// A new player's two breedings: with a partner who is given, and later by shaking the phone.
#include "game/breed/main/breed_main.h"
#include "game/breed/trigger.h"
#include "game/data/master/string_param.h"
#include "game/menu/tutorial/tutorial_steps.h"

namespace nsMenu::nsBreed {
namespace {

// Handed to the tutorial's dialog as it is; CalcFee has no part in it.
constexpr unsigned kTutorialFee = 1000;
constexpr float kVibrationSeconds = 0.5f;

std::string text(const char* key) { return tStringParam::ValueConvertByBR(key); }

}  // namespace

void CBreedMain::Teach(unsigned tutorialNo, std::vector<tTutorialStep> steps) {
    // The balloon and the guide's remark go away even if the tutorial doesn't start.
    ShowFront("img_bonus", false);
    ClearDiridiComment();
    // tutorial_ and isTutorial_ are set inside the function given to Try, so they stay as they
    // were if Try doesn't call it. The steps are moved out, which allows for one call.
    CTutorialTrait::Try<CForceOperationTutorial>(CTutorialUtil::eTutorialNo(tutorialNo), [&](auto* tutorial) {
        tutorial_ = tutorial;
        CTutorialTrait::Lead(tutorial, std::move(steps));
        return isTutorial_ = true;
    });
}

void CBreedMain::TutorialRecomendState() {
    auto breed = [this] {
        ShowFee(false);
        // isTutorial_ has been set by Teach when this step runs, so PrepareRequest leaves
        // sendRecommend false.
        PrepareRequest();
        PushScene("breed_tutorial_dialog", false, CInitParam3::create(kTutorialFee));
    };
    // Targets are given as functions, not widgets, so each is looked up when it is asked for. The
    // fee panel, for one, is made on demand and could be missing while this list is built.
    Teach(CTutorialUtil::kHomeRecommend,
          {
              {.text = text("Tutorial_SelectBreed_CharaDetail_13")},
              {.text = text("Tutorial_SelectBreed_CharaDetail_14")},
              {.text = text("Tutorial_SelectBreed_CharaDetail_15"),
               .target = [this] { return CAppUIUtil::GetWidget(fee_, "button_egg"); },
               .then = WithSound(Se::Tap, breed)},
          });
}

// The screen only looks as it does in Easy mode: the lesson needs no location.
void CBreedMain::TutorialEasyState_1() {
    auto showEasy = [this] {
        ButtonConfig("button_1", eButton::On);
        ButtonConfig("button_2", eButton::On);
        ButtonConfig("button_3", eButton::Off);
        ShowEggTexts(true);
        SetHeading("Breed_Shake");
        // The mode is passed as an argument, so the tabs can be drawn for Easy while mode_ keeps
        // its value. SwitchTo would change it and turn the detector on as well.
        SetupBreedModeButton(eMode::Easy);
    };
    auto chooseAlien = [this] {
        return_ = eReturn::Tutorial;
        ActionButtonsOff();
        PushScene("menu_charalist_breedselect");
    };
    // The arrows, the tabs and the back key are shut off so that the player can't leave the path
    // on which the steps lead him.
    EnableTouch({"button_yazi_1", "button_yazi_2", "button_easy", "button_friend"}, false);
    EnableKeyback(false);
    Teach(CTutorialUtil::kFirstBreeding,
          {
              {.text = text("Tutorial_EasyBreed_Start_00")},
              {.target = [this] { return GetWidget("button_easy"); }, .then = WithSound(Se::Tap, showEasy)},
              {.text = text("Tutorial_EasyBreed_Start_01")},
              {.text = text("Tutorial_EasyBreed_Start_02"),
               .target = [this] { return GetWidget("panel_chara_1"); },
               .then = WithSound(Se::Tap, chooseAlien)},
          });
}

void CBreedMain::TutorialEasyState_2() {
    auto allowShaking = [this] {
        // Hangs on the third step, so the listener is put in place and shaking is turned on there,
        // not when the lesson resumes.
        Setup_Detector([this] {
            TutorialEasyState_End();
            // A shake gets past the last step, which waits for a tap on button_1, so the tutorial
            // has to be taken away by hand.
            if (tutorial_) tutorial_->AnimeOut();
            addChild(CVibrator::create(kVibrationSeconds));
        });
        EnableDetector(true);
    };
    ButtonConfig("button_1", eButton::On);
    ButtonConfig("button_2", eButton::On);
    ShowEggTexts(true);
    EnableKeyback(false);
    ShowChosenAlien();
    // Goes on under the same tutorial number as the first part, with the texts from 03 onwards,
    // after the alien has been chosen in the list.
    Teach(CTutorialUtil::kFirstBreeding,
          {
              {.text = text("Tutorial_EasyBreed_Start_03")},
              {.text = text("Tutorial_EasyBreed_Start_04")},
              {.text = text("Tutorial_EasyBreed_Start_05"), .then = allowShaking},
              {.text = text("Tutorial_EasyBreed_Start_06"),
               .target = [this] { return CAppUIUtil::GetWidget(front_, "button_1"); },
               .then = [this] { TutorialEasyState_End(); }},
          });
}

void CBreedMain::TutorialEasyState_End() {
    gPlaySE(Se::Decide);
    // Shaking and tapping both end here. The buttons go off now because OnTriggerDetected can
    // return before it reaches its own call.
    ActionButtonsOff();
    OnTriggerDetected();
}

}  // namespace nsMenu::nsBreed
