/*
 * Plays a table of steps on a forced tutorial. begin sets up one step and leaves an onTap that
 * runs the step's `then` and begins the next number; past the last step it closes the tutorial.
 * The callbacks share one constant table, which so outlives the call to Lead.
 */
#include "game/menu/tutorial/tutorial_steps.h"

#include "game/menu/bars/global_menu_manager.h"

namespace {

using Steps = std::shared_ptr<const std::vector<tTutorialStep>>;

void begin(CForceOperationTutorial* tutorial, const Steps& steps, unsigned number) {
    // While the new step waits, a tap must not run the previous step's action again.
    tutorial->onTap = nullptr;
    if (number == steps->size()) return tutorial->AnimeOut();
    const tTutorialStep& step = (*steps)[number];
    if (step.ready && !step.ready()) {
        tutorial->Clear();
        return tutorial->schedule("ready", [=](float) {
            if ((*steps)[number].ready()) begin(tutorial, steps, number);
        });
    }
    // Without this the polling would begin the step again and again.
    tutorial->unschedule("ready");
    const Node* target = step.target ? step.target() : nullptr;
    if (step.text.empty()) {
        tutorial->Clear();
        tutorial->SetMessage(number, target, step.longTap);
    } else {
        tutorial->SetMessage(number, step.text, target, step.longTap);
    }
    tutorial->onTap = [=](unsigned) {
        callIfSet((*steps)[number].then);
        begin(tutorial, steps, number + 1);
    };
}

}  // namespace

namespace CTutorialTrait {

bool Lead(eTutorialNo number, std::vector<tTutorialStep> steps) {
    // The reference to `steps` holds because Try calls the lambda before it returns.
    return Try<CForceOperationTutorial>(number, [&](CForceOperationTutorial* tutorial) {
        Lead(tutorial, std::move(steps));
        return true;
    });
}

void Lead(CForceOperationTutorial* tutorial, std::vector<tTutorialStep> steps) {
    begin(tutorial, std::make_shared<const std::vector<tTutorialStep>>(std::move(steps)), 0);
}

std::function<const Node*()> BarButton(CForceOperationTutorial::eGlButton button) {
    // Looked up at each call; without a menu the target is null, and a tap anywhere goes on.
    return [button]() -> const Node* {
        auto* menu = CGlobalMenuManager::pInstance();
        return menu ? menu->ButtomButton(button) : nullptr;
    };
}

}  // namespace CTutorialTrait
