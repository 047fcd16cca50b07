/*
 * Turns an index view by a timer and reports its page changes. The view's moves, by timer, arrow
 * or finger, arrive in Moved, which compares the index with the view's tag. `isOwnMove_` tells the
 * timer's moves from the player's.
 */
#include "game/ui/list/carousel.h"

#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"

CCarousel* CCarousel::Attach(UIIndexView* view, Callback<void(int)> onPage) {
    auto* carousel = makeRef<CCarousel>();
    carousel->view_ = view;
    carousel->onPage_ = std::move(onPage);
    view->setUserObject(carousel);
    view->setTag(0);
    view->addEventListenerIndexMoveStart([carousel](UIIndexView*) { carousel->Moved(); });
    return carousel;
}

CCarousel* CCarousel::Of(UIIndexView* view) {
    return view ? dynamic_cast<CCarousel*>(view->getUserObject()) : nullptr;
}

void CCarousel::StartTurning() {
    // Read once here, so the pages must be in the view before this is called; a single page never
    // turns by itself.
    turns_ = view_->NumItems() > 1;
    auto holds = [this](Widget*, Widget::TouchEvent event) {
        if (event == Widget::TouchEvent::Began)
            view_->unschedule(kTurnKey);
        else if (event != Widget::TouchEvent::Moved)
            Wait();
    };
    view_->setTouchFunction(holds);
    for (auto& child : view_->getChildren())
        if (auto* page = dynamic_cast<Widget*>(child.get())) page->setTouchFunction(holds);
    Wait();
}

void CCarousel::Wait() {
    view_->unschedule(kTurnKey);
    if (!turns_) return;
    auto turn = [this](float) {
        if (view_->getDragTime() > 0) return;  // a page lets go of the finger as soon as that moves
        // Set only around the call: Moved runs inside it and then neither restarts the timer nor
        // plays the swipe.
        isOwnMove_ = true;
        Turn(1);
        isOwnMove_ = false;
    };
    view_->schedule(kTurnKey, turn, kTurnSeconds);
}

void CCarousel::Turn(int offset) {
    view_->StopAutoScroll();
    view_->MoveToOffset(offset, /*animated=*/true, /*fire=*/true);
}

void CCarousel::Moved() {
    if (!isOwnMove_) Wait();
    const int index = view_->GetCurrentIndex();
    // Falling back on the same page has restarted the wait, but makes no sound and no call.
    if (index == view_->getTag()) return;
    view_->setTag(index);
    if (!isOwnMove_) gPlaySE("se_004_swipe");
    onPage_(index);
}

void CCarousel::BindArrow(Widget* arrow, Widget* area, int offset) {
    const bool hasOthers = view_->NumItems() > 1;
    if (arrow) {
        CAppActionUtil::CursorLRMove(arrow, offset < 0);
        arrow->setTouchEnabled(false);
        arrow->setVisible(hasOthers);
    }
    if (!area) return;
    area->setTouchEnabled(true);
    // The area may outlive the view, hence the weak pointer.
    area->setClickFunction([view = WeakPtr<UIIndexView>(view_), offset, hasOthers](Widget*) {
        if (view && hasOthers) Of(view.get())->Turn(offset);
    });
}
