// How a screen starts a tutorial. Each `Try` shows one if it is due now, and answers whether it did.
//
//     CTutorialTrait::Try(kFirstGacha, [] { return Texts("Gacha_Tutorial"); },      the player reads,
//         [=](auto* tutorial, unsigned step) { tutorial->SetMessage(step, button); },   taps the button,
//         [=] { DrawGacha(); });                                                        and this runs
//
// Longer ones are tables: game/menu/tutorial/tutorial_steps.h.
#pragma once

#include "game/menu/tutorial/force_tutorial.h"
#include "game/menu/tutorial/picture_tutorial.h"

namespace CTutorialUtil {

// Shows it, due or not. `onClosed` runs on the frame after it has closed; then it goes.
// When the screen that is open now leaves first, it goes along, and nothing runs.
CTutorialWidget* CreateTutorial(eTutorialNo number, std::function<void()> onClosed = nullptr);
// Above every screen, and away from there.
void AttachWidget(CTutorialWidget* widget);
void DetachWidget(CTutorialWidget* widget);

}  // namespace CTutorialUtil

namespace CTutorialTrait {

using CTutorialUtil::eTutorialNo;

bool Try(eTutorialNo number, std::function<void()> onClosed);

// The messages, one a tap. Then `onStep` sets up a step in which the player taps something, with the number
// that it gets; after that tap, or without `onStep`, `onEnd` runs and the tutorial closes.
bool Try(eTutorialNo number, std::function<std::vector<std::string>()> messages,
         std::function<void(CForceOperationTutorial*, unsigned)> onStep, std::function<void()> onEnd);

// One message, then a button of the menu bar.
bool Try(eTutorialNo number, CForceOperationTutorial::eGlButton button, std::string message,
         std::function<void()> onEnd);

// `configure` makes it ready, or answers false: then it closes at once.
template <class Overlay>
bool Try(eTutorialNo number, std::function<bool(Overlay*)> configure) {
    if (!CTutorialUtil::IsNeedTutorial(number)) return false;
    CTutorialWidget* widget = CTutorialUtil::CreateTutorial(number);
    auto* overlay = dynamic_cast<Overlay*>(widget);
    if (!overlay) {
        CTutorialUtil::DetachWidget(widget);  // it would take all touches for ever
        return false;
    }
    if (!configure || configure(overlay)) return true;
    overlay->AnimeOut(nullptr);
    return false;
}

// Over the parent instead of all screens, due or not. `onEnd` gets the overlay, also when it can't be shown.
template <class Overlay>
bool Try(Node* parent, Ref* param, std::function<void(Overlay*)> onEnd);
template <>
bool Try(Node* parent, Ref* param, std::function<void(CLoginBonusSpecialTutorial*)> onEnd);

}  // namespace CTutorialTrait
