/*
 * Takes touches through one listener, made in init and reprogrammed by the setters, so init must
 * have run before them. TouchCallback and SetMask both replace onBegan, and TouchCallback and
 * TouchReleaseCallback both replace onEnded; the later call wins. The darkened window adds a
 * backdrop that follows the same mask.
 */
#include "game/app/stage/modal_window.h"

#include "game/app/stage/screen.h"

CModalWindow* CModalWindow::create() { return makeRef<CModalWindow>(); }

bool CModalWindow::init() {
    listener_ = TouchListener::create();
    listener_->setSwallowTouches(true);
    listener_->setPriority(-9000);
    // Until a mask or a callback replaces this, the window claims each touch.
    listener_->onBegan = [](Touch*, Event*) { return true; };
    addListener(listener_.get());
    setContentSize(CAppTool::WinSize());
    return true;
}

void CModalWindow::IsTouch(bool on) {
    if (listener_) listener_->setEnabled(on);
}

bool CModalWindow::IsTouch() const { return listener_ && listener_->isEnabled(); }

void CModalWindow::setTouchPriority(int priority) {
    priority_ = priority;
    listener_->setPriority(priority);
}

void CModalWindow::TouchReleaseCallback(std::function<void()> function) {
    listener_->onEnded = [function](Touch*, Event*) {
        if (function) function();
    };
}

void CModalWindow::TouchCallback(std::function<bool(Touch*, TouchEventType)> function) {
    listener_->onBegan = [function](Touch* touch, Event*) {
        return function && function(touch, TouchEventType::Began);
    };
    auto tell = [&](auto& slot, TouchEventType type) {
        // Copies are captured because the listener runs them long after this call has returned.
        slot = [function, type](Touch* touch, Event*) {
            if (function) function(touch, type);
        };
    };
    tell(listener_->onMoved, TouchEventType::Moved);
    tell(listener_->onEnded, TouchEventType::Ended);
    tell(listener_->onCancelled, TouchEventType::Cancelled);
}

void CModalWindow::SetMask(const Rect& rect) {
    listener_->onBegan = [this, rect](Touch* touch, Event*) {
        return rect.contains(toLocal(touch->getLocation()));
    };
}

CColorModalWindow* CColorModalWindow::create() { return makeRef<CColorModalWindow>(); }

bool CColorModalWindow::init() {
    // The base makes the listener and sets the size; the backdrop comes after it.
    if (!CModalWindow::init()) return false;
    backdrop_.Initialize(this, CAppTool::WinSize(), {0, 0, 0, 191});
    return true;
}

void CColorModalWindow::SetMask(const Rect& rect) {
    backdrop_.SetRect(rect);
    CModalWindow::SetMask(rect);
}
