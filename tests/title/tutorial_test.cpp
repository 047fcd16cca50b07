// Tutorials over the screens: what they let through, and what brings them to their end.
#include "engine/scene/engine.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/device/save_data.h"
#include "game/data/user/status.h"
#include "game/menu/routes/params/title/due_tutorial.h"
#include "game/menu/tutorial/tutorial_trait.h"
#include "game/net/network_manager.h"
#include "tests/support/online_test.h"

using namespace CTutorialUtil;

namespace {

// Tests the tutorials that lie over other screens. The fixture puts a touchable target on a blank
// scene and makes the first battle the step that is due. The target and the callbacks write into
// the shared log, so its words show who received a touch and in which order. Tests start a
// tutorial through Try(), which may decline, or through CreateTutorial(), then tap their way to
// its end.
struct Tutorials : GameTest {
    explicit Tutorials(const std::string& player = "settled") : GameTest(player) {
        open("test_blank");
        target = Layout::create();
        target->setName("target");
        target->setContentSize({160, 80});
        target->setTouchEnabled(true);
        target->setClickFunction([this](Widget*) { log += "screen "; });
        place(100, 150);
        CSceneManager::AddToStable(target, 10);
        dueStep(kFirstBattle);
    }
    void place(float x, float y) { target->setPosition(x, y); }
    // The fixed order has come to this one.
    void dueStep(eTutorialNo number) {
        // Sets a bit for each step before this one. A step three places after kStoryLine gives (1
        // << 3) - 1 = 0b111, and kStoryLine itself gives 0.
        tUserStatus::Instance().tutorialProgress = (1u << (number - kStoryLine)) - 1;
    }
    Vec2 middle() const { return target->getWorldBox().center(); }
    std::string finger() const { return static_cast<ImageView*>(find("img_finger"))->getPictureName(); }

    Widget* target;
    std::string log;
};

TEST_F(Tutorials, AreReadThenFollowed) {
    auto messages = [] {
        return std::vector<std::string>{"Welcome to your very first battle!", "This is a battle."};
    };
    // Called when the messages have been read; it hands the tutorial the control that the player
    // has to touch.
    auto point = [&](CForceOperationTutorial* tutorial, unsigned step) {
        log += "point ";
        tutorial->SetMessage(step, target);
    };
    ASSERT_FALSE(CTutorialTrait::Try(kFirstGacha, messages, point, nullptr)) << "another step is due";
    ASSERT_TRUE(CTutorialTrait::Try(kFirstBattle, messages, point, [&] { log += "end "; }));
    EXPECT_FALSE(CSceneManager::IsEnableKeyback());
    wait(0.5f);
    // This place is well away from the target, so the tap can only be meant for the message.
    tapAt({600, 1000});
    EXPECT_EQ(text("txt_message"), "Welcome to your very first battle!")
        << "the first tap only completes the text";
    picture("message");
    EXPECT_TRUE(sees("img_next"));
    tapAt({600, 1000});
    EXPECT_FALSE(sees("img_next")) << "while it types";
    EXPECT_EQ(text("txt_message"), "This is a battle.");
    wait(2);
    // The tap lands on the target, but the message is still open: it brings on the pointing and
    // neither ends the tutorial nor reaches the screen.
    tapAt(middle());
    EXPECT_EQ(log, "point ") << "the message wants to be read first";
    picture("pointing");

    tapAt({600, 1000});
    EXPECT_EQ(log, "point ") << "only the control goes on";
    tapAt(middle());
    frames(2);
    // The tutorial takes this tap for itself, as "screen" is not in the log. The next tap, with
    // the tutorial gone, does reach the target.
    EXPECT_EQ(log, "point end ");
    EXPECT_EQ(CTutorialWidget::sInstanceCounter, 0);
    tapAt(middle());
    EXPECT_EQ(log, "point end screen ");
}

TEST_F(Tutorials, PointFromWhereThereIsRoom) {
    auto* tutorial = static_cast<CForceOperationTutorial*>(CreateTutorial(kFirstBattle));
    // One target near each corner: the finger's picture depends on the side that has room for it.
    // The last case repeats a place to show that holding has a picture of its own.
    const struct {
        Vec2 place;
        bool hold;
        const char* picture;
    } cases[] = {
        {{60, 900}, false, "UI/tutorial/tutorial_fgr01.png"},
        {{420, 900}, false, "UI/tutorial/tutorial_fgr02.png"},
        {{60, 100}, false, "UI/tutorial/tutorial_fgr03.png"},
        {{420, 100}, false, "UI/tutorial/tutorial_fgr04.png"},
        {{420, 100}, true, "UI/tutorial/tutorial_fgr05.png"},
    };
    for (auto& expected : cases) {
        place(expected.place.x, expected.place.y);
        tutorial->SetMessage(1, target, expected.hold);
        frames(1);
        EXPECT_EQ(finger(), expected.picture);
        // The first 21 characters are "UI/tutorial/tutorial_", which leaves names such as "fgr01".
        picture(std::string(expected.picture).substr(21, 5));
    }

    tutorial->onTap = [&](unsigned step) { log += "held " + std::to_string(step); };
    tapAt(middle());
    EXPECT_EQ(log, "") << "a short tap is not enough";
    // A drag that begins and ends at the same point is a touch held for 0.7 seconds.
    drag(middle(), middle(), 0.7f);
    EXPECT_EQ(log, "held 1");

    place(100, 120);
    tutorial->SetMessage(2, "Out of the way!", target);
    wait(0.5f);
    // The target is near the bottom, so the message has to move up.
    EXPECT_EQ(find("img_message")->getPosition(), (Vec2{0, 850}));
}

TEST_F(Tutorials, LeadToAButtonOfTheMenuBar) {
    // Marks the steps up to and including kComplete as done, so that the home opens without a
    // tutorial. The step under test is made due afterwards.
    dueStep(eTutorialNo(kComplete + 1));
    open("home_root");
    waitForScene("menu_home");
    wait(0.5f);
    dueStep(kOrganisation);
    auto end = [&] { log += "end"; };
    ASSERT_TRUE(
        CTutorialTrait::Try(kOrganisation, nsMenu::nsGlobal::kChara, "Choose your best aliens!", end));
    wait(2);
    tapAt({600, 1000});
    wait(0.2f);
    picture("button");
    // Another button of the bar must neither work nor end the tutorial.
    tapAt(find("button_shop")->getWorldBox().center());
    EXPECT_EQ(log, "");
    tapAt(find("button_spaceship")->getWorldBox().center());
    EXPECT_EQ(log, "end");
    EXPECT_EQ(scene(), "menu_home") << "the button itself was not tapped";
}

TEST_F(Tutorials, PicturesCloseWithOneTapAndStayClosed) {
    ASSERT_TRUE(CTutorialTrait::Try(kAwakening, [&] { log += "closed "; }));
    // The game's time stands still here, but the tutorial must go on opening, and a tap that comes
    // too early must not close it.
    Engine::get().setSpeed(0);
    tapAt({320, 568});
    wait(0.6f);
    Engine::get().setSpeed(1);
    picture("help");
    EXPECT_TRUE(IsNeedTutorial(kAwakening))
        << "it couldn't be tapped while it opened, in a game that stands still";
    tapAt({10, 10});
    wait(0.6f);
    ASSERT_TRUE(sees("img_window")) << "the dark part doesn't count";
    tap("img_window");
    // A second tap follows at once, and still the end is told a single time.
    tapAt({320, 568});
    wait(0.6f);
    EXPECT_EQ(log, "closed ");
    EXPECT_FALSE(sees("img_window"));
    EXPECT_FALSE(CTutorialTrait::Try(kAwakening, nullptr));

    EXPECT_FALSE(CTutorialTrait::Try<CForceOperationTutorial>(kRaid, nullptr)) << "it is a picture";
    // One frame lets a widget that was turned down go away before they are counted.
    frames(1);
    EXPECT_EQ(CTutorialWidget::sInstanceCounter, 0) << "nothing may be left to take the touches";
}

TEST_F(Tutorials, TheLoginBonusExplainsItself) {
    auto end = [&](CLoginBonusSpecialTutorial*) { log += "end "; };
    auto show = [&](Ref* param) {
        return CTutorialTrait::Try<CLoginBonusSpecialTutorial>(CSceneManager::SearchScene("test_blank"),
                                                               param, end);
    };
    // Without a parameter there is nothing to show, yet the end is still called, so a caller that
    // waits for it can go on.
    EXPECT_FALSE(show(nullptr));
    EXPECT_EQ(log, "end ");
    ASSERT_TRUE(show(CLoginBonusSpecialTutorial::CInitParam::create("lev001")));
    wait(0.6f);
    EXPECT_EQ(static_cast<ImageView*>(find("img_window"))->getPictureName(),
              "UI/tutorial/tutorial_loginbonus_sp_001.png");
    tap("img_window");
    wait(0.6f);
    EXPECT_EQ(log, "end end ");
    EXPECT_FALSE(sees("img_window"));
}

TEST_F(Tutorials, AScreenOfItsOwnLastsAsLongAsTheTutorial) {
    open("menu_root_scheduler_questend_tutorial", CDueTutorialParam::create(kAlienFood));
    wait(0.6f);
    picture("food");
    EXPECT_EQ(scene(), "menu_root_scheduler_questend_tutorial");
    tap("img_window");
    waitForScene("test_blank");
    EXPECT_FALSE(sees("img_window"));

    // Without a parameter the screen has no tutorial to wait for and leaves by itself.
    open("menu_root_scheduler_questend_tutorial");
    waitForScene("test_blank");
}

// The bases are built in this order, so the server's part is ready before the game starts. The
// empty name replaces the settled player, and the login brings the player's data from the server.
struct KeptByServer : WithServer, Tutorials {
    KeptByServer() : Tutorials("") { logIn(); }
};

TEST_F(KeptByServer, HelpStaysOpenUntilTheServerHasHeard) {
    CreateTutorial(eTutorialNo(0x110020), [&] { log += "closed "; });
    wait(0.6f);
    tap("img_window");
    waitForScene("tutorial_flag_t");
    // The request is under way, and the help must stay until it is answered.
    EXPECT_TRUE(sees("img_window"));
    // The log is filled by the callback given above, which marks the real end of the help.
    waitUntil("the end of the help", [&] { return !log.empty(); });
    EXPECT_EQ(scene(), "test_blank");
}

}  // namespace
