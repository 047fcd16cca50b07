// Bars of hit points.
#pragma once

#include "engine/ui/widgets.h"

namespace nsBattle::nsUI {

// Shows a percentage by shortening its parent, a picture with insets, from the right; the round ends shrink
// with it. The parent is full as it is when the two first enter the scene.
class CRoundedController : public Node {
public:
    // As a child and the user object of the bar; null without one.
    static CRoundedController* create(PictureWidget* bar);
    const char* GetClassName() const { return "TRoundedController"; }

    // Seen from the next update on.
    void Percent(int percent);
    int Percent() const { return percent_; }

    void onEnter() override;
    void update(float time) override;

private:
    Rect insets_, full_;
    int percent_ = 0;
    bool measured_ = false;
};
// Loading bars and image views have all that it needs in common.
template <class Bar>
using TRoundedController = CRoundedController;

// Two bars over each other. The front one jumps; after a loss the back one stays a moment, and then drops to
// it.
class CLagBar {
public:
    // Either may be null.
    void Bind(PictureWidget* front, PictureWidget* back);
    void Percent(int percent);
    int Percent() const { return percent_; }
    // Without a lag.
    void Jump(int percent);
    void Progress(float time);

private:
    CRoundedController *front_ = nullptr, *back_ = nullptr;
    int percent_ = 0, before_ = 0;
    float lag_ = 0;  // from 1 down to 0
};

}  // namespace nsBattle::nsUI
