/*
 * Builds the touch mask and the body of an overlay, and animates its window. Opening ends in
 * Start, closing in Finish, then `done`, then the closing callback. The window has to be set
 * before AnimeIn for there to be anything to unfold.
 */
#include "game/menu/tutorial/tutorial_widget.h"

#include "engine/action/actions.h"
#include "engine/base/callback.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/ui/effect/custom_actions.h"

namespace {

// By way of an upright line.
void scaleWindow(Widget* window, float from, float to, std::function<void()> done) {
    auto scale = [](ScaleTo::Value value) {
        return CAppTool::CreateEaseAction(kQuinticOut, ScaleTo::create(0.25f, value));
    };
    // Closing may cut the opening short; the opening's final call, and so Start, then never comes.
    window->stopAllActions();
    window->setScale(from);
    window->runAction(
        CNoPauseAction::create(Sequence::create({scale({0.05f, 1}), scale(to), Call::create(done)})));
}

}  // namespace

bool CTutorialWidget::init() {
    if (!Layout::init()) return false;
    auto* mask = Layout::create();
    mask->setContentSize(CAppTool::WinSize() * 2);
    mask->setPosition(-CAppTool::WinCenter());
    mask->setTouchEnabled(true);
    mask->setClickFunction([this](Widget*) { CallbackMaskClicked(); });
    addChild(mask, 0);
    body_ = Layout::create();
    addChild(body_.get(), 1);
    return true;
}

void CTutorialWidget::TutorialNo(eTutorialNo number, Done closing) {
    number_ = number;
    closing_ = std::move(closing);
}

void CTutorialWidget::AnimeIn(Done done) {
    // Start is not called without a window.
    if (!window_) return callIfSet(done);
    scaleWindow(window_.get(), 0, 1, [this, done] {
        Start();
        callIfSet(done);
    });
}

void CTutorialWidget::AnimeOut(Done done) {
    auto end = [this, done] {
        // The callbacks may drop the last other reference to this overlay while the lambda still
        // runs.
        RefPtr<CTutorialWidget> held(this);
        if (window_) Finish();
        callIfSet(done);
        callOnce(closing_);
    };
    window_ ? scaleWindow(window_.get(), 1, 0, end) : end();
}
