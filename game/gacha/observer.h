// An unseen screen that leads from one dialog to the next.
#pragma once

#include "game/app/stage/modal_window.h"
#include "game/menu/relay.h"

class CDialogObserver : public CRelay {
protected:
    // Keeps the screen dark for the frame in which one dialog has gone and the next one isn't there yet.
    void FlashFader() {
        if (!fader_) {
            fader_ = CColorModalWindow::create();
            fader_->setName("@Fader");
            addChild(fader_);
        }
        fader_->setVisible(true);
        unschedule("@Fader");
        scheduleOnce("@Fader", [this](float) { fader_->setVisible(false); });
    }

private:
    CColorModalWindow* fader_ = nullptr;  // a child
};
