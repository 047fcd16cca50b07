// What lies over a screen and keeps its touches away.
#include "game/app/scene/fade.h"
#include "game/ui/layout/bind.h"
#include "tests/ui/ui_test.h"

namespace {

struct Overlays : UiTest {
    Widget* root = show(R"({"panel": "root", "children": [
        {"button": "button_1", "pos": [320, 300]}, {"button": "button_2", "pos": [320, 800]}]})");
    std::string log;

    std::function<void()> note(const char* what) {
        return [this, what] { log += what; };
    }
    // What was pressed when a finger has tapped both buttons.
    std::string tapBoth() {
        // Emptied before and after, the log holds just what these two taps caused, whatever a fade
        // has reported before.
        log.clear();
        for (int i : {1, 2}) {
            CAppUIUtil::SetButton2(root, i, nullptr, note(i == 1 ? "1" : "2"));
            tap(CAppUIUtil::GetButton(root, i));
        }
        return std::exchange(log, "");
    }
};

TEST_F(Overlays, AMaskedWindowBlocksOnlyWhatItDarkens) {
    auto* window = CColorModalWindow::create();
    scene->addChild(window);
    EXPECT_EQ(tapBoth(), "");
    window->TouchReleaseCallback(note("window "));
    EXPECT_EQ(tapBoth(), "window window ");
    // The mask reaches up to y = 500, so button_1 at 300 lies under it and button_2 at 800 is
    // free.
    window->SetMask({0, 0, 640, 500});
    EXPECT_EQ(tapBoth(), "window 2");
    window->IsTouch(false);
    EXPECT_EQ(tapBoth(), "12");
    window->IsTouch(true);
    // IsTouch is on again, but without a touch callback the window lets taps through even inside
    // its mask.
    window->TouchCallback(nullptr);
    EXPECT_EQ(tapBoth(), "12") << "nobody claims the touches";
}

TEST_F(Overlays, AFadeBlocksTheScreenUntilItHasGone) {
    scene->addChild(makeRef<CFadeST>());
    gFadeIn(note("clear "));
    EXPECT_EQ(std::exchange(log, ""), "clear ") << "nothing to uncover";
    EXPECT_EQ(tapBoth(), "12");

    // Three calls during one fade: the first reports once the screen is covered, the second
    // doesn't wait for that, and the third, given true, never reports.
    gFadeOut(note("covered "));
    gFadeOut(note("at once "));
    gFadeOut(note("dropped "), true);
    pass(0.1f);
    EXPECT_EQ(log, "at once ");
    pass(0.2f);
    EXPECT_EQ(log, "at once covered ");
    // Covered but no longer busy is a lasting state: the screen stays blocked until gFadeIn has
    // run through.
    EXPECT_TRUE(CFadeST::Instance()->IsFadeOut() && !CFadeST::Instance()->IsBusy());
    EXPECT_EQ(tapBoth(), "");

    gFadeIn(note("clear "));
    EXPECT_EQ(tapBoth(), "") << "still on its way";
    pass(0.3f);
    EXPECT_EQ(log, "clear ");
    EXPECT_EQ(tapBoth(), "12");
}

}  // namespace
