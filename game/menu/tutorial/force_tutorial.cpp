/*
 * Leads the player through forced steps: a message that types itself out and, over the node to be
 * used, a phantom button that takes the tap in its place. SetMessage stores the step, and onTap
 * reports it when the player has done it. The states run from Idle, while the panel fades in,
 * through Typing to Waiting; a step without text goes straight to Waiting. Entering Waiting shows
 * the finger or the next mark depending on the phantom button, so the button must be settled
 * before that change.
 */
#include "game/menu/tutorial/force_tutorial.h"

#include "engine/action/actions.h"
#include "game/app/stage/action_util.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/find.h"
#include "game/ui/layout/look.h"
#include "game/ui/touch/long_tap.h"

bool CForceOperationTutorial::init() {
    if (!CTutorialWidget::init()) return false;
    if (Layout* root = CAppTool::pWidgetLayout("UI/tutorial_diridi.json", 1)) {
        GetBody()->addChild(root);
        message_ = CAppUIUtil::GetImage(root, "img_message");
        if (message_) HideMessagePanel();
        typewriter_.SetFont(CAppUIUtil::GetText(root, "txt_message"));
        nextMark_ = CAppUIUtil::GetWidget(root, "img_next");
        CAppActionUtil::BlinkByFade(nextMark_.get(), 1, 255, 60);
        nothing_ = CAppUIUtil::GetLayout(root, "panel_nothing");
        finger_ = CAppUIUtil::GetImage(root, "img_finger");
        // Taken out of the layout, because it is hung under each new phantom button.
        if (finger_) finger_->removeFromParent();
    }
    states_.Regist(eState::Typing, {.update = [this] { typewriter_.Progress(CAppTool::dt()); }});
    // Reached when the text ends, by a tap during the typing, or from a step without text. A text
    // cut short is therefore completed here. The next mark shows only without a phantom button,
    // when a tap anywhere will do.
    states_.Regist(eState::Waiting, {.entry = [this] {
                       if (typewriter_.IsTyping()) typewriter_.Complete();
                       if (finger_) finger_->setVisible(true);
                       CAppUIUtil::Show(nextMark_.get(), !phantom_);
                   }});
    scheduleUpdate();
    return true;
}

void CForceOperationTutorial::update(float) { states_.Update(); }

// Without `force` a state that is already on isn't entered again. The steps use `force`, because
// the entry has to run for the new step even when the last one ended in the same state.
void CForceOperationTutorial::SetState(eState state, bool force) {
    if (force || state != states_.State()) states_.State(state);
}

// --- Steps ---

void CForceOperationTutorial::SetMessage(unsigned step, const std::string& text, const Node* target,
                                         bool longTap) {
    step_ = step;
    SetState(eState::Idle, true);  // a tap can't skip what the player hasn't seen yet
    CAppUIUtil::Show(nextMark_.get(), false);
    typewriter_.SetMessage(text, [this] {
        if (states_.State() == eState::Typing) SetState(eState::Waiting, false);
    });
    // Comes before the panel is shown, since ShowMessagePanel looks at the button to keep clear of
    // it.
    target ? CreatePhantomButton(target, longTap) : RemovePhantomButton();
    ShowMessagePanel([this] { SetState(eState::Typing, true); });
}

void CForceOperationTutorial::SetMessage(unsigned step, const Node* target, bool longTap) {
    step_ = step;
    HideMessagePanel();
    if (target) CreatePhantomButton(target, longTap);
    // Forced after the button is made: two such steps in a row both need the entry, which makes
    // the new finger visible.
    SetState(eState::Waiting, true);
}

void CForceOperationTutorial::SetMessage(unsigned step, eGlButton button) {
    auto* menu = CGlobalMenuManager::pInstance();
    SetMessage(step, menu ? menu->ButtomButton(button) : nullptr);
}

// Hiding the panel also stops its fade, and with it the call that would have started the typing
// after the Idle set here.
void CForceOperationTutorial::Clear() {
    HideMessagePanel();
    RemovePhantomButton();
    SetState(eState::Idle, true);
}

void CForceOperationTutorial::ShowMessagePanel(Done done) {
    // Without a panel there is no fade to wait for, and the typing starts at once.
    if (!message_) return done();
    Vec2 place = message_->getPosition();
    // A panel that would cover the button moves to (0, 850). Otherwise it stays where the last
    // step left it.
    if (phantom_ && phantom_->getWorldBox().intersects(message_->getWorldBox())) place = {0, 850};
    message_->setVisible(true);
    message_->stopAllActions();
    message_->runAction(Sequence::create(
        {Spawn::create({FadeIn::create(0.25f), MoveTo::create(0.25f, place)}), Call::create(done)}));
}

void CForceOperationTutorial::HideMessagePanel() {
    if (!message_) return;
    message_->stopAllActions();
    message_->setVisible(false);
    // The next fade-in starts from nothing.
    message_->setOpacity(0);
}

// --- The phantom button and the finger ---

void CForceOperationTutorial::CreatePhantomButton(const Node* target, bool longTap) {
    // There is one phantom button at a time, and removing the old one also frees the finger for
    // the new one.
    RemovePhantomButton();
    longTap_ = longTap;
    Size size = target->getContentSize();
    phantom_ = Layout::create();
    phantom_->setName("panel_phantom");
    phantom_->setContentSize(size);
    phantom_->setAnchorPoint(target->getAnchorPoint());
    // The target has another parent, so its place goes through world coordinates. It is read once;
    // a target that moves later leaves the button behind.
    phantom_->setPosition(toLocal(CAppTool::toWorld(target)));
    phantom_->setTouchEnabled(true);
    phantom_->setClickFunction([this](Widget*) { Callback_PhantomClick(); });
    if (longTap) {
        // The long press reports the step itself, and the click handler leaves such steps alone.
        CAppUIUtil::LongTapEvent2(0.5f, phantom_.get(), nullptr, [this] { onTap(step_); });
    }
    addChild(phantom_.get());
    if (!finger_) return;
    phantom_->addChild(finger_.get());
    // The middle of the button: at 200 by 100 this is (100, 50). It must be set before
    // ReplaceFinger, which reads the finger's place on the screen.
    finger_->setPosition(size.width / 2, size.height / 2);
    ReplaceFinger();
}

void CForceOperationTutorial::RemovePhantomButton() {
    // The finger is detached first, so that it doesn't stay tied to a button that is going away.
    if (finger_) {
        finger_->setVisible(false);
        finger_->removeFromParent();
    }
    // The field is already null when the button leaves the stage, while the local reference still
    // holds the button until the end of the removal.
    if (RefPtr<Widget> phantom = std::exchange(phantom_, nullptr)) phantom->removeFromParent();
}

void CForceOperationTutorial::ReplaceFinger() {
    struct Hand {
        const char* picture;
        Vec2 tip;     // the anchor
        float angle;  // of its nudges
    };
    constexpr Hand kHold = {"UI/tutorial/tutorial_fgr05.png", {0, 0.8f}, 315};
    constexpr Hand kFromLowerRight = {"UI/tutorial/tutorial_fgr01.png", {0, 0.8f}, 315};
    constexpr Hand kFromLowerLeft = {"UI/tutorial/tutorial_fgr02.png", {1, 0.8f}, 45};
    constexpr Hand kFromUpperRight = {"UI/tutorial/tutorial_fgr03.png", {0, 0}, 225};
    constexpr Hand kFromUpperLeft = {"UI/tutorial/tutorial_fgr04.png", {0.8f, 0}, 135};

    // The hand comes from where the screen is widest.
    Vec2 tip = CAppTool::toWorld(finger_.get()), center = CAppTool::WinCenter();
    // With the centre at (320, 480), a tip at (500, 700) is right and up and takes kFromLowerLeft;
    // one at (100, 200) is neither and takes kFromUpperRight.
    bool right = center.x < tip.x, up = center.y < tip.y;
    const Hand* hand = right && up                 ? &kFromLowerLeft
                       : right && center.y > tip.y ? &kFromUpperLeft
                       : up                        ? &kFromLowerRight
                                                   : &kFromUpperRight;
    // These two override the choice by position, and the long tap comes last because its picture
    // wins over both.
    if (nothing_ && phantom_->getWorldBox().intersects(nothing_->getWorldBox())) hand = &kFromLowerRight;
    if (longTap_) hand = &kHold;
    finger_->setAnchorPoint(hand->tip);
    CAppUIUtil::SetImageAuto(finger_.get(), hand->picture);
    CAppActionUtil::CursorDirMove(finger_.get(), hand->angle, 0.4f, 18);
}

// --- Taps ---

void CForceOperationTutorial::CallbackMaskClicked() {
    // The first tap only completes the text; the next one ends the step. With a phantom button a
    // tap beside it doesn't count, and in Idle nothing happens.
    if (states_.State() == eState::Typing) return SetState(eState::Waiting, false);
    if (states_.State() == eState::Waiting && !phantom_) onTap(step_);
}

void CForceOperationTutorial::Callback_PhantomClick() {
    if (states_.State() == eState::Typing) return SetState(eState::Waiting, false);
    // A short tap isn't enough where a long one is asked for.
    if (!longTap_) onTap(step_);
}
