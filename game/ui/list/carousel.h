// Makes a looping index view behave as banners do: it turns by itself, waits while a finger lies on it, and
// sounds when the player has turned it.
//
//     UIIndexView* view = CGameTool::IndexView::CreateByScrollView(scroll, "panel_1", count, fill, true);
//     CCarousel::Attach(view, [](int index) { ... })->StartTurning();
//
// It lives as long as its view, whose user object and move listener it is.
#pragma once

#include "game/ui/list/index_view.h"

class CCarousel : public Ref {
public:
    static constexpr const char* kTurnKey = "BannerTurn";
    static constexpr float kTurnSeconds = 3;

    // `onPage` runs whenever another page begins to come into view. The view's tag is the current index.
    static CCarousel* Attach(UIIndexView* view, Callback<void(int index)> onPage = nullptr);
    // Null for a view without one.
    static CCarousel* Of(UIIndexView* view);
    bool init() { return true; }

    // Every move begins the wait anew. Takes the touch functions of the view and its pages.
    void StartTurning();
    // As the player does with an arrow.
    void Turn(int offset);
    // An arrow that nudges, and the area that takes its taps. With a single page the arrow is hidden and the
    // area only swallows them.
    void BindArrow(Widget* arrow, Widget* area, int offset);

private:
    void Moved();
    void Wait();

    UIIndexView* view_ = nullptr;
    Callback<void(int)> onPage_;
    bool turns_ = false, isOwnMove_ = false;
};
