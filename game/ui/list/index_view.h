// Pages beside each other, one in view: banners, decks, ships. A flick turns to the next page, a slow drag
// comes to rest on the nearest one. A looping view goes round: behind the last page comes the first.
//
//     CGameTool::IndexView::CreateByScrollView(scroll, "panel_1", banners.size(), [](Layout* page, int i) {
//     ... },
//                                              true);
#pragma once

#include "engine/ui/scroll_view.h"
#include "game/app/base/flow/state_stack.h"

class UIIndexView : public ScrollView {
public:
    static UIIndexView* create() { return makeRef<UIIndexView>(); }
    bool init() override;
    virtual const char* GetClassName() const { return "UIIndexView"; }

    // --- Building: first this, then every page ---
    void Initialize(bool loop, unsigned count, Direction direction, Size page, Size view, Size margin);
    void SetViewSize(Size inner, Size page, Size view, Size margin);
    // Answers the page's index.
    int AddIndex(Widget* page);
    // When all are there. Of two pages in a loop each has a double, a copy of its widgets alone: this is the
    // place to add models and effects.
    void ForEachPage(const std::function<void(Widget* page, int index)>& function);
    // Shown first, when the view enters the screen.
    void SetInitialIndex(int index) { initialIndex_ = index; }

    // --- Asking ---
    int NumItems() const;
    int FirstItemIndex() const { return 0; }
    int LastItemIndex() const { return std::max(NumItems() - 1, 0); }
    int GetCurrentIndex() const;
    // How far a page of a looping view is from the middle: 0 there, 1 a whole page away or more.
    float DistanceOf(const Node* page) const;

    // --- Moving. `fire` tells the function below. ---
    void MoveToIndex(int index, bool animated, bool fire);
    void MoveToOffset(int offset, bool animated, bool fire) { Move(current_ + offset, animated, fire); }
    // Without bounds: a looping view goes on to the other end.
    void Move(int index, bool animated, bool fire);
    void MoveToFlick();
    void MoveToIndexPos();
    void StopAutoScroll();
    // Runs whenever a page begins to come into view.
    void addEventListenerIndexMoveStart(Callback<void(UIIndexView*)> function) {
        onMove_ = std::move(function);
    }

    // The finger's speed carries the view over several pages.
    void SetFreeScroll(bool free) { freeScroll_ = free; }
    // Moves on whatever the speed of the game.
    void TrueDt(bool on) { trueTime_ = on; }
    // Off: also the pages out of view are drawn.
    void SetCulling(bool culls);
    void Culling();

    void onEnter() override;
    void update(float time) override;

protected:
    void fingerMoved(Touch* touch) override;
    void fingerReleased(Touch* touch) override;

private:
    void HandleScroll(Event event);
    int AdjustedIndex(int index) const;
    int GetPageInView(float innerX) const;
    Vec2 GetPagePlace(int page) const;
    void MovePosition(int tag, int page);
    // A looping view carries its pages to where they are needed next.
    void FixPosition(int first);
    void UpdateFixPosition();
    void CopyTwoPages();

    // States
    void InitialMove();
    void FixMove();
    void Settle();

    TStateMachine<UIIndexView, 8> states_;
    Callback<void(UIIndexView*)> onMove_;
    Size page_, margin_;
    Vec2 origin_, destination_;
    int count_ = 0;  // with the two wrap-around places of a looping view
    int expected_ = 0, current_ = 0, initialIndex_ = 0;
    float lastInnerX_ = 0;
    bool loop_ = false, culls_ = true, freeScroll_ = false, trueTime_ = false;
    bool flickedBack_ = false, moved_ = false;
};

namespace CGameTool::IndexView {

// Puts an index view in the place of a layout's scroll view. Its pages are copies of the panel of that name,
// each handed to `fill`. Null when either is missing.
using Fill = std::function<void(Layout* page, int index)>;
UIIndexView* CreateByScrollView(ScrollView* view, std::string_view panel, int count, const Fill& fill,
                                bool loop);
// In the place of a single panel, which is the model of the pages.
UIIndexView* CreateByPanel(Layout* panel, int count, const Fill& fill, bool loop,
                           ScrollView::Direction direction);

}  // namespace CGameTool::IndexView
