// Screens and dialogs as the player meets them: what may be pressed, and when.
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/menu/dialog_node.h"
#include "game/ui/dialog/common_dialog.h"
#include "tests/support/game_test.h"

namespace {

// A small screen with one button that counts its presses, so that a test can tell whether a touch
// got through.
struct Screen : CMenuDialogBaseNode {
    bool init() override {
        CMenuDialogBase::Initialize(this, "UI/dialog_common_single.json");
        CAppUIUtil::SetButton2(GetRoot(), "button_1", "Press", [this] { ++presses; });
        return true;
    }
    int presses = 0;
};

struct Dialogs : GameTest {
    Screen* addScreen() {
        auto* screen = makeRef<Screen>();
        CSceneManager::AddToStable(screen, 10);
        return screen;
    }
};

TEST_F(Dialogs, TakeTouchesOnlyWhenTheyHaveOpened) {
    Screen* screen = addScreen();
    // The place is read before the opening animation starts, because tapAt presses a point and not
    // a named widget. The same point later lies under the dialog.
    Vec2 button = find("button_1")->getWorldBox().center();
    screen->AnimeIn();
    tapAt(button);
    EXPECT_EQ(screen->presses, 0) << "still opening";
    wait(0.5f);
    tap("button_1");
    EXPECT_EQ(screen->presses, 1);

    int answer = -1;
    CCommonDialogEx::create(CCommonDialogEx::nType::HatchAsk, [&](int button) { answer = button; });
    // The dialog is still opening here, so the touch must reach neither its own buttons nor the
    // screen beneath. Later button_2 reports the answer 1.
    tapAt(button);
    EXPECT_EQ(screen->presses, 1) << "the dialog lies over it";
    wait(0.5f);
    picture("question");
    EXPECT_EQ(text("txt_main"), "Hatch this egg?");
    tap("button_2");
    wait(0.5f);
    EXPECT_EQ(answer, 1);
    tap("button_1");
    EXPECT_EQ(screen->presses, 2) << "the dialog has gone";
}

TEST_F(Dialogs, TheBackKeyWorksOnceAndNotDuringAnimations) {
    Screen* screen = addScreen();
    int backs = 0;
    screen->Keyback([&] { ++backs; });
    screen->AnimeIn();
    // A key pressed during the animation is dropped. Of the three presses in this test just the
    // second one counts, as the handler is used up after it.
    screen->KeybackClicked();
    EXPECT_EQ(backs, 0);
    wait(0.5f);
    screen->KeybackClicked();
    screen->KeybackClicked();
    EXPECT_EQ(backs, 1);
}

TEST_F(Dialogs, AScreenThatGoesDuringItsFadeIsForgotten) {
    RefPtr<Screen> screen = addScreen();
    screen->AnimeMode(CMenuDialogBase::nAnimeMode::Fade);
    bool told = false;
    screen->AnimeOut([&] { told = true; });
    frames(2);
    screen->removeFromParent();
    // This lets go of the test's own reference while the fade is still running. The fade must
    // finish and leave the stage dark without calling the callback of the screen that has gone.
    screen = nullptr;
    wait(0.5f);
    EXPECT_FALSE(told);
    EXPECT_TRUE(CFadeST::mpInstance->IsFadeOut());
}

TEST_F(Dialogs, AScreenMayComeAndGoWhileAnotherOneFadesIn) {
    // Returns while the fade in is still running, so that the screen's own animation begins in the
    // middle of a fade somebody else has started.
    auto fadeInAnother = [&] {
        gFadeOut();
        wait(0.5f);
        gFadeIn();
    };
    Screen* screen = addScreen();
    screen->AnimeMode(CMenuDialogBase::nAnimeMode::FadeBack);
    fadeInAnother();
    screen->AnimeIn();
    wait(0.5f);
    tap("button_1");
    EXPECT_EQ(screen->presses, 1);

    fadeInAnother();
    bool hasGone = false;
    screen->AnimeOut([&] { hasGone = true; });
    wait(1);
    EXPECT_TRUE(hasGone);
    EXPECT_FALSE(CFadeST::mpInstance->IsFadeOut());
}

TEST_F(Dialogs, AFadeMayStartTheNextOneFromItsEnd) {
    std::string log;
    gFadeOut([&] {
        log += "dark ";
        gFadeIn([&] { log += "clear"; });
    });
    // A fade out is already under way, so this second one calls back at once, before a frame has
    // passed. The first still finishes, and its callback may start the fade in: the log reads "at
    // once", "dark", "clear".
    gFadeOut([&] { log += "at once "; });
    EXPECT_EQ(log, "at once ");
    wait(1);
    EXPECT_EQ(log, "at once dark clear");
    EXPECT_FALSE(CFadeST::mpInstance->IsFadeOut());
}

}  // namespace
