// What all tutorials are: overlays above every screen. As long as one exists no touch gets through to the
// screens, and the back key does nothing.
//
// A screen shows one through game/menu/tutorial/tutorial_trait.h.
#pragma once

#include "engine/ui/widgets.h"
#include "game/app/base/class_name.h"
#include "game/app/scene/back_key_lock.h"
#include "game/data/rules/tutorial_util.h"

class CTutorialWidget : public Layout {
public:
    using eTutorialNo = CTutorialUtil::eTutorialNo;
    using Done = std::function<void()>;

    CTutorialWidget() { ++sInstanceCounter; }
    ~CTutorialWidget() override { --sInstanceCounter; }
    bool init() override;
    virtual const char* GetClassName() const { return ClassNameOf(typeid(*this)); }

    // `closing` takes the overlay away when it has closed.
    virtual void TutorialNo(eTutorialNo number, Done closing);

    // The window unfolds and folds up, also while the game stands still. Without a window both are immediate.
    void AnimeIn(Done done = nullptr);
    virtual void AnimeOut(Done done = nullptr);

    static inline int sInstanceCounter = 0;

protected:
    virtual void CallbackMaskClicked() {}  // a tap beside everything that the tutorial shows
    virtual void Start() {}                // the window is open
    virtual void Finish() {}

    eTutorialNo GetNumber() const { return number_; }
    // Carries what the overlay shows.
    Widget* GetBody() const { return body_.get(); }
    void SetWindow(Widget* window) { window_ = window; }

private:
    CBackKeyLock backKeyLock_;
    RefPtr<Widget> body_, window_;
    eTutorialNo number_ = CTutorialUtil::kNone;
    Done closing_;
};
