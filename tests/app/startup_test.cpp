// From the launch to the title, and away and back.
#include <gtest/gtest.h>

#include "engine/input/event_dispatcher.h"
#include "engine/platform/android.h"
#include "engine/render/renderer.h"
#include "engine/scene/engine.h"
#include "engine/ui/widgets.h"
#include "game/app/base/flow/background.h"
#include "game/app/base/flow/call.h"
#include "game/app/base/time/speed.h"
#include "game/app/platform/device_info.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/start/launch.h"
#include "tests/support/own_process.h"
#include "tests/support/test_folder.h"

namespace {

struct Startup : testing::Test {
    Startup() { testsNeedOwnProcess = true; }
    // The view must exist before the launcher runs, as it carries the screen size. An ASSERT
    // leaves just this helper, so a failed launch marks the test as failed but the calling test
    // goes on.
    void launch(Size pixels = {640, 1136}) {
        View::createWithoutContext("test", pixels);
        ASSERT_TRUE(launcher.launch());
    }
    // The scene is let go while the view still exists. The members follow after this body in
    // reverse order, the launcher before the folder in which its files lie.
    ~Startup() override {
        Engine::get().runScene(nullptr);
        View::destroy();
    }
    // Answers the Java method isScreenLock, which takes nothing and returns a boolean, with a
    // fixed value. A second call has to replace the first answer, since the test below locks and
    // unlocks in turn.
    static void lockScreen(bool locked) {
        android::registerFunction(CJavaAccessor::mDefClassName, "isScreenLock", "()Z",
                                  [locked](auto&) { return locked; });
    }

    TestFolder device;
    CAppLauncher launcher;
};

// The launch itself puts up the startup scene, and the first frame draws it. CAppCall's instance
// appears with the second frame, and the third swaps the scenes. The last check compares the whole
// list, so a startup scene left under the title would fail.
TEST_F(Startup, ThreeFramesToTheTitle) {
    launch();
    EXPECT_EQ(CSceneManager::CurrentSceneName(), "startup");
    Engine::get().advance();
    EXPECT_GT(Engine::get().getRenderer()->getDrawCalls(), 0u) << "the logo is seen";
    EXPECT_FALSE(CAppCall::mpInstance);
    Engine::get().advance();
    EXPECT_EQ(CSceneManager::CurrentSceneName(), "startup");
    EXPECT_TRUE(CAppCall::mpInstance);
    Engine::get().advance();
    EXPECT_EQ(CSceneManager::CollectSceneNames(), std::vector<std::string>{"menu_title"});
}

// Keeps copies of the file's bytes and compares them, which shows the moment of writing: neither a
// new volume nor SafePush writes anything, but the frame that follows does, and so does going into
// the background.
TEST_F(Startup, SettingsAreKeptWhenTheScreenChangesOrThePlayerGoes) {
    launch();
    for (int i = 0; i < 3; ++i) Engine::get().advance();
    std::string defaults = device.read("nsv.bin");
    tSaveData::Instance().SetMasterBGMVolume(0.25f);
    CSceneManager::SafePush("menu_home");
    EXPECT_EQ(device.read("nsv.bin"), defaults);
    Engine::get().advance();
    std::string quieter = device.read("nsv.bin");
    EXPECT_NE(quieter, defaults);
    tSaveData::Instance().SetMasterBGMVolume(0);
    // Two more stores are changed before the player goes. The sizes of their files, 20 and 56
    // bytes, are pinned below, so a change of either layout shows here.
    CSaveData::mpInstance->Refer<tLookData>("banner").Looked(7);
    CSystemData::mpInstance->SetSystemIDs("12345", "a new account");
    launcher.applicationDidEnterBackground();
    EXPECT_NE(device.read("nsv.bin"), quieter);
    EXPECT_EQ(device.read("nbanner.lkb").size(), 20u);
    EXPECT_EQ(device.read("nsy.bin").size(), 56u);
}

TEST_F(Startup, EveryPhoneShowsTheWholeHeight) {
    // The offset is half of what the screen lacks of 640 units in width once its height is scaled
    // to 1136. 1440 x 2960 becomes 1440 * 1136 / 2960 = 552.65 wide, and (552.65 - 640) / 2 =
    // -43.68. 1280 x 2272 is exactly twice 640 x 1136, so nothing is lacking.
    const struct {
        Size pixels;
        ResolutionPolicy policy;
        float offset;
    } cases[] = {
        {{1280, 2272}, ResolutionPolicy::ShowAll, 0},
        {{1080, 1920}, ResolutionPolicy::FixedHeight, -0.5f},
        {{1440, 2960}, ResolutionPolicy::FixedHeight, -43.68f},
    };
    for (auto& test : cases) {
        launch(test.pixels);
        EXPECT_EQ(CAppTool::NowResolutionPolicy(), test.policy);
        EXPECT_NEAR(CAppTool::WidgetResolutionOffsetX(1), test.offset, 0.01f);
        EXPECT_EQ(CAppTool::WinSize().height, 1136);
        Widget* layout = CAppTool::pWidget("UI/template.json", 1);
        EXPECT_NEAR(layout->getWorldBox().center().x, CAppTool::WinCenter().x, 0.01f);
        // The same launcher starts again with the next size, so the running scene and the scene
        // manager of this turn have to go first.
        Engine::get().runScene(nullptr);
        delete CSceneManager::mpInstance;
    }
}

TEST_F(Startup, GoesAwayAndComesBackOnceWhateverTheSystemReports) {
    launch();
    launcher.applicationDidEnterBackground();  // before there is any service
    launcher.applicationWillEnterForeground();
    for (int i = 0; i < 3; ++i) Engine::get().advance();

    int gone = 0, back = 0;
    CAppDelegateST::RegistDidEnterBackground([&] { ++gone; });
    CAppDelegateST::RegistWillEnterForeground([&] { ++back; });
    // A second round shows that coming back also resets the state: without that, the next
    // departure would be taken for a repeated report and not be counted.
    for (int round = 1; round <= 2; ++round) {
        launcher.applicationDidEnterBackground();
        launcher.applicationDidEnterBackground();
        EXPECT_EQ(gone, round);
        EXPECT_FALSE(launcher.isAnimating());
        EXPECT_TRUE(launcher.isPaused());
        EXPECT_FALSE(EventDispatcher::get().isEnabled());

        // The return is reported while the screen is still locked, so it must not count yet. The
        // same report after unlocking does, and its repetition adds nothing.
        lockScreen(true);
        launcher.applicationWillEnterForeground();
        EXPECT_EQ(back, round - 1) << "the screen is locked";
        lockScreen(false);
        launcher.applicationWillEnterForeground();
        launcher.applicationWillEnterForeground();
        EXPECT_EQ(back, round);
        EXPECT_TRUE(launcher.isAnimating());
        EXPECT_FALSE(launcher.isPaused());
        EXPECT_TRUE(EventDispatcher::get().isEnabled());
        EXPECT_TRUE(CAppSpeed::IsPause()) << "until the first frame";
        Engine::get().advance();
        EXPECT_EQ(CAppSpeed::Speed(), 1);
    }
}

}  // namespace
