/*
 * Turns the pages of an index view by finger and by code and checks where it comes to rest.
 * create() builds the view from a scroll view and one template page, naming each page after its
 * index; drag() plays a finger stroke; seen() reads the names back by their place on the screen.
 * Comparing seen() with GetCurrentIndex() shows that the drawn pages and the counted index agree.
 */
#include "game/ui/list/index_view.h"

#include "game/ui/layout/find.h"
#include "tests/ui/ui_test.h"

namespace {

struct Pages : UiTest {
    UIIndexView* create(int count, bool loop, float pageWidth = 300) {
        Widget* root = show(R"({"panel": "root", "children": [
            {"scroll": "scroll", "pos": [100, 300], "size": [300, 200], "direction": "horizontal", "children": [
                {"panel": "panel_1", "size": [300, 200], "background": "#fff"}]}]})");
        // The template gets its width before the view is built from it. With 300 one page fills
        // the view, with 100 three stand side by side.
        CAppUIUtil::GetLayout(root, "panel_1")->setContentSize({pageWidth, 200});
        auto fill = [](Layout* page, int index) { page->setName(std::to_string(index)); };
        auto* view = CGameTool::IndexView::CreateByScrollView(
            dynamic_cast<ScrollView*>(root->getChildByName("scroll")), "panel_1", count, fill, loop);
        Engine::get().advance();
        return view;
    }
    // What the player sees: the names of the pages in view, from left to right.
    static std::string seen(UIIndexView* view) {
        // The key is the distance from the view's left edge, so the map puts the pages in order
        // whatever their order as children; two pages on the same spot would show up as joined
        // names.
        std::map<float, std::string> pages;
        Vec2 corner = view->toWorld({0, 0});
        for (auto& page : view->getChildren()) {
            float x = page->toWorld({0, 0}).x - corner.x;
            // A neighbour at rest is 300 away and doesn't count; the one unit less leaves room for
            // rounding.
            if (page->isVisible() && std::abs(x) < 299) pages[x] += page->getName();
        }
        std::string names;
        for (auto& [x, name] : pages) names += name;
        return names;
    }
    // Starts inside the view and moves in ten equal steps. The rest holds the finger still before
    // it lifts, so that it can be let go without speed.
    void drag(float way, float seconds, float rest = 0) {
        touch(TouchPhase::Began, {250, 400});
        for (int i = 1; i <= 10; ++i) {
            pass(seconds / 10);
            touch(TouchPhase::Moved, {250 + way * i / 10, 400});
        }
        pass(rest);
        touch(TouchPhase::Ended, {250 + way, 400});
    }
};

TEST_F(Pages, AFlickTurnsOnePageAndALoopingViewGoesRound) {
    for (bool loop : {false, true}) {
        for (int count = 1; count <= 5; ++count) {
            SCOPED_TRACE(std::to_string(count) + (loop ? " pages in a loop" : " pages"));
            UIIndexView* view = create(count, loop);
            int expected = 0;
            // Six turns forward and seven back are more than five pages need, so both ends, or the
            // seam of the loop, are crossed for each count.
            for (int way : {1, 1, 1, 1, 1, 1, -1, -1, -1, -1, -1, -1, -1}) {
                // Adding count keeps the remainder from going negative: with 3 pages, one back
                // from 0 is (0 - 1 + 3) % 3 = 2. Without a loop the index stays at the ends.
                expected = loop ? (expected + way + count) % count : std::clamp(expected + way, 0, count - 1);
                // The next page comes in from the right, so going forward means dragging to the
                // left. 40 units are far less than half a page: it is the speed that turns it.
                drag(-40.0f * way, 0.2f);
                pass(0.05f);
                if (loop && count > 1) {
                    // Names have one digit, so two letters mean two pages in view.
                    EXPECT_EQ(seen(view).size(), 2u) << "no gap while it turns";
                }
                pass(0.4f);
                EXPECT_EQ(seen(view), std::to_string(expected));
                // A whole number means that the view stopped exactly on a page and not near it.
                EXPECT_EQ(view->getPositionShare().x, std::round(view->getPositionShare().x));
                EXPECT_EQ(view->GetCurrentIndex(), expected);
            }
            view->getParent()->removeFromParent();
        }
    }
}

TEST_F(Pages, ASlowDragComesToRestOnTheNearestPage) {
    UIIndexView* view = create(3, false);
    drag(-100, 0.7f);
    pass(0.5f);
    EXPECT_EQ(seen(view), "0");
    // 200 of 300 is past the middle and goes on to page 1, while the 100 above fell back to page
    // 0.
    drag(-200, 0.7f);
    pass(0.5f);
    EXPECT_EQ(seen(view), "1");
}

TEST_F(Pages, AFingerThatTremblesOrGoesUpTurnsNoPage) {
    UIIndexView* view = create(3, false);
    // One way is too short, the other mostly upward; both must leave the page where it is.
    for (Vec2 way : {Vec2{-3, 1}, {-10, 80}}) {
        touch(TouchPhase::Began, {250, 400});
        pass(0.1f);
        touch(TouchPhase::Moved, Vec2{250, 400} + way);
        touch(TouchPhase::Ended, Vec2{250, 400} + way);
        pass(0.5f);
        EXPECT_EQ(seen(view), "0") << way.x;
    }
}

TEST_F(Pages, CodeTurnsPagesAndIsTold) {
    UIIndexView* view = create(4, true);
    std::string log;
    view->addEventListenerIndexMoveStart(
        [&](UIIndexView* sender) { log += std::to_string(sender->GetCurrentIndex()); });
    view->MoveToOffset(-1, true, true);
    // The listener is called within MoveToOffset, before the first frame of the movement, and
    // already sees the new index: one back from 0 among 4 pages is 3.
    EXPECT_EQ(log, "3");
    pass(0.1f);
    view->StopAutoScroll();
    EXPECT_EQ(seen(view), "3") << "it settles at once";
    // An index beyond the last page is ignored and not wrapped round, which would have led to 9 %
    // 4 = 1.
    view->MoveToIndex(9, false, false);
    EXPECT_EQ(log, "3");
    EXPECT_EQ(view->GetCurrentIndex(), 3);
    int visible = 0;
    for (auto& page : view->getChildren()) visible += page->isVisible();
    EXPECT_EQ(visible, 3) << "only the page in view and its neighbours are drawn";
}

TEST_F(Pages, AFreeViewComesToRestOnAPageWhateverStopsIt) {
    UIIndexView* view = create(10, false, 100);
    view->SetFreeScroll(true);
    view->SetCulling(false);
    // Five drags to the left and five to the right alternate, so the view also runs against both
    // ends.
    for (int i = 0; i < 40; ++i) {
        float way = i % 10 < 5 ? -130 : 130;
        drag(way, 0.2f);
        pass(0.05f * i);  // it glides, or comes to rest, when the finger takes hold again
        drag(way / 2, 0.3f, i % 2 * 0.15f);
        pass(3);
        float x = view->getInnerPosition().x;
        EXPECT_FLOAT_EQ(x, std::round(x / 100) * 100) << i;
        // Ten pages of 100 in a view of 300 can be pushed by 1000 - 300 = 700 at most.
        EXPECT_TRUE(x <= 0 && x >= -700) << x;
    }
}

}  // namespace
