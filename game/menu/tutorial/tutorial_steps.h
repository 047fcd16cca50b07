// A forced tutorial as a table: what is said, where the finger points, and what the tap does.
//
//     CTutorialTrait::Lead(kFirstHatch, {
//         {.text = tStringParam::Value("Hatch_01")},
//         {.text = tStringParam::Value("Hatch_02"), .target = [this] { return GetButton(1); }, .then = [this]
//         { Ask(); }},
//         {.ready = [this] { return IsAsking(); }, .target = [this] { return YesButton(); }, .then = [this] {
//         Hatch(); }},
//     });
#pragma once

#include "game/menu/tutorial/tutorial_trait.h"

struct tTutorialStep {
    // The step waits for this, as for a dialog that has to open first.
    std::function<bool()> ready;
    // None: the step only points.
    std::string text;
    // Looked up when the step begins. None: a tap anywhere goes on.
    std::function<const Node*()> target;
    bool longTap = false;
    // The control itself never hears of the tap.
    std::function<void()> then;
};

namespace CTutorialTrait {

// Shows the steps if this tutorial is due, and answers whether. It closes after the last one.
bool Lead(eTutorialNo number, std::vector<tTutorialStep> steps);
// On a tutorial that is shown already, for a screen that may have to close it early.
void Lead(CForceOperationTutorial* tutorial, std::vector<tTutorialStep> steps);

// A button of the menu bar as a target.
std::function<const Node*()> BarButton(CForceOperationTutorial::eGlButton button);

}  // namespace CTutorialTrait
