// Leads the player through one operation: a message is typed, a finger points at a control of the screen, and
// only a tap there goes on. A step without a control goes on with a tap anywhere.
//
// The control itself never hears of the tap: `onTap` does what it would have done, and sets up the next step.
#pragma once

#include "game/app/base/flow/state_machine.h"
#include "game/menu/bars/menu_roots.h"
#include "game/menu/tutorial/tutorial_widget.h"
#include "game/ui/widget/progress_message.h"

class ImageView;

class CForceOperationTutorial : public CTutorialWidget {
public:
    using eGlButton = nsMenu::nsGlobal::tRootType;  // of the bar at the bottom of the menus

    ~CForceOperationTutorial() override { RemovePhantomButton(); }
    bool init() override;
    void update(float time) override;

    // Colour tags are allowed in the text. With `longTap` the control wants to be held.
    void SetMessage(unsigned step, const std::string& text, const Node* target = nullptr,
                    bool longTap = false);
    // These only point.
    void SetMessage(unsigned step, const Node* target, bool longTap = false);
    void SetMessage(unsigned step, eGlButton button);
    // No message and no finger; touches are still kept from the screen.
    void Clear();

    // Gets the number of the step.
    Callback<void(unsigned)> onTap;

protected:
    void CallbackMaskClicked() override;

private:
    enum class eState { Idle, Typing, Waiting };

    void SetState(eState state, bool force);
    void ShowMessagePanel(Done done);
    void HideMessagePanel();
    void CreatePhantomButton(const Node* target, bool longTap);
    void RemovePhantomButton();
    void ReplaceFinger();
    void Callback_PhantomClick();

    RefPtr<Widget> message_;
    RefPtr<Widget> nextMark_;  // blinks while a tap anywhere goes on
    RefPtr<ImageView> finger_;
    RefPtr<Widget> nothing_;  // where there is only room for a hand from below
    RefPtr<Widget> phantom_;  // lies over the control and takes its taps
    CProgressMessage typewriter_;
    CAppStateMachine<eState> states_;
    unsigned step_ = 0;
    bool longTap_ = false;
};
