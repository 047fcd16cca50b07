// A window that takes every touch which reaches it, so that nothing beneath is pressed by accident; the
// second one also darkens what lies beneath.
#pragma once

#include "engine/input/events.h"
#include "game/app/stage/delay_release.h"
#include "game/app/stage/white_sprite.h"

class CModalWindow : public CAppDelayReleaseNode {
public:
    enum class TouchEventType { Began, Moved, Ended, Cancelled };

    static CModalWindow* create();
    bool init() override;

    // Off: touches pass through.
    void IsTouch(bool on);
    bool IsTouch() const;
    // Kept for whoever asks; the place in the tree decides who is touched first.
    void setTouchPriority(int priority);
    int getTouchPriority() const { return priority_; }

    // Runs when a finger lifts, wherever on the window.
    void TouchReleaseCallback(std::function<void()> function);
    // Gets everything; its answer to Began says whether the window takes the touch. An empty one takes none.
    void TouchCallback(std::function<bool(Touch*, TouchEventType)> function);
    // Takes only touches inside the rectangle (the window's own space).
    virtual void SetMask(const Rect& rect);

private:
    RefPtr<TouchListener> listener_;
    int priority_ = -1;
};

class CColorModalWindow : public CModalWindow {
public:
    static CColorModalWindow* create();
    bool init() override;

    void setColor(Color3 color) override { backdrop_.SetColor(color); }
    void setOpacity(uint8_t opacity) override { backdrop_.SetOpacity(opacity); }
    // Darkens only what it blocks.
    void SetMask(const Rect& rect) override;

private:
    CAppWhiteSpriteIf backdrop_;
};
