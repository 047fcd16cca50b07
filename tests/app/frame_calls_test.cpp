// What runs in which frame: one-shots, per-frame functions, and the return from the background.
#include <gtest/gtest.h>

#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "game/app/base/flow/background.h"
#include "game/app/base/flow/call.h"
#include "game/app/base/time/speed.h"
#include "game/app/scene/root.h"

namespace {

// A running scene with the game's root in it, so that advancing the engine by a frame runs
// whatever the tests have registered.
struct FrameCalls : testing::Test {
    FrameCalls() {
        Engine::get().runScene(scene.get());
        scene->addChild(root.get());
        root->start();
    }
    // Takes the scene off the engine before the members that it uses are destroyed.
    ~FrameCalls() override { Engine::get().runScene(nullptr); }

    // What happened in each of the frames, one text a frame.
    std::vector<std::string> frames(int count) {
        std::vector<std::string> result;
        for (int i = 0; i < count; ++i) {
            log.clear();
            Engine::get().advance();
            result.push_back(log);
        }
        return result;
    }
    // The function writes to this fixture's log, so it must not be called after the test.
    auto say(const char* word) {
        return [this, word] { log += word; };
    }

    CAppCall calls;
    CAppDelegateST listeners;
    RefPtr<Scene> scene = Scene::create();
    RefPtr<CStable> root = CStable::create();
    std::string log;
};

using Frames = std::vector<std::string>;

// What is registered before a frame runs in it, in order, so "a" and "b" share the first. What a
// one-shot registers waits for the next frame, hence "c" and then "d" on their own. A null
// function is passed over.
TEST_F(FrameCalls, AChainOfOneShotsMovesOnByOneFrameALink) {
    CAppCall::RegistOnce([&] {
        log += "a";
        CAppCall::RegistOnce([&] {
            log += "c";
            CAppCall::RegistOnce(say("d"));
        });
    });
    CAppCall::RegistOnce(nullptr);
    CAppCall::RegistOnce(say("b"));
    EXPECT_EQ(frames(4), (Frames{"ab", "c", "d", ""}));
}

TEST_F(FrameCalls, PerFrameFunctionsMayComeAndGoDuringThePass) {
    CAppCall::Handle last = 0;
    // Captured by reference, since the handle is assigned only after the lambda is made.
    CAppCall::Handle self = CAppCall::RegistUpdate([&] {
        log += "a";
        EXPECT_TRUE(CAppCall::UnRegistUpdate(self));
        EXPECT_TRUE(CAppCall::UnRegistUpdate(self)) << "gone only after the pass";
        EXPECT_TRUE(CAppCall::UnRegistUpdate(last));
        CAppCall::RegistUpdate(say("c"));
    });
    last = CAppCall::RegistUpdate(say("b"));
    // Removal takes effect after the pass, so "b" still runs in the first frame though "a" has
    // removed it. A function added during the pass joins it at once, which puts "c" in the same
    // frame.
    EXPECT_EQ(frames(3), (Frames{"abc", "c", "c"}));
    EXPECT_FALSE(CAppCall::UnRegistUpdate(self));
    EXPECT_FALSE(CAppCall::UnRegistUpdate(0));
}

TEST_F(FrameCalls, AFunctionMayUseTheRegistryOnceMoreWhileItDies) {
    struct Farewell {
        std::function<void()> function;
        ~Farewell() { CAppCall::RegistOnce(function); }
    };
    auto last = std::make_shared<Farewell>(say("goodbye"));
    CAppCall::RegistOnce([last] {});
    // Leaves the registered one-shot as the only owner. When the registry drops it after the first
    // frame's call, the destructor registers "goodbye" from inside that clean-up, so the registry
    // must be in order before it destroys a function.
    last.reset();
    EXPECT_EQ(frames(3), (Frames{"", "goodbye", ""}));
}

TEST_F(FrameCalls, NodesLeaveAtTheEndOfTheUpdate) {
    Node* node = Node::create();
    scene->addChild(node);
    CAppCall::RegistOnce([&] {
        CAppCall::AutoRelease(node);
        EXPECT_TRUE(node->isRunning());
    });
    frames(1);
    // The node was still running inside the one-shot, and only the root is left after the frame.
    EXPECT_EQ(scene->getChildrenCount(), 1u);
}

// The game stands still from the moment it leaves until the first frame after its return.
TEST_F(FrameCalls, BackgroundAndBack) {
    CAppSpeed::Speed(2);
    auto gone = CAppDelegateST::RegistDidEnterBackground(say("gone "));
    CAppDelegateST::RegistWillEnterForeground(say("back "));
    CAppDelegateST::RegistWillEnterForegroundUpdate(
        [&] { log += CAppSpeed::IsSpeedZero() ? "still " : "moving "; });
    CAppCall::RegistOnce(say("once"));

    // The second round shows what stays registered: "gone" was released at the end of the first,
    // and "once" has been used up, but both listeners for the return are called again.
    for (int round = 0; round < 2; ++round) {
        log.clear();
        listeners.applicationDidEnterBackground();
        EXPECT_TRUE(CAppSpeed::IsPause(CAppSpeed::kBackground));
        listeners.applicationWillEnterForeground();
        EXPECT_EQ(log, round == 0 ? "gone back " : "back ");
        EXPECT_TRUE(listeners.IsBackFore());
        // The listener runs before the one-shots and while the speed is still zero. The second
        // frame is empty, so it is called once for each return.
        EXPECT_EQ(frames(2), (Frames{round == 0 ? "still once" : "still ", ""}));
        EXPECT_EQ(CAppSpeed::Speed(), 2);
        EXPECT_EQ(CAppDelegateST::ReleaseCallback(gone), round == 0);
    }
    // The speed is shared by all tests and would stay at 2.
    CAppSpeed::Speed(1);
}

TEST(Pause, LastsUntilEverybodyHasLiftedIt) {
    using namespace CAppSpeed;
    // Each reason is a bit of its own. Lifting the background leaves the battle menu's, so the
    // speed stays 0.
    Pause(true, kBackground | kBattleMenu);
    Pause(false, kBackground);
    EXPECT_EQ(Speed(), 0);
    Speed(2);
    EXPECT_EQ(Speed(), 2) << "a new speed acts at once";
    Pause(true, kBackground);
    // Pausing again stops the game in spite of the new speed, which comes back once both reasons
    // are lifted.
    EXPECT_EQ(Speed(), 0);
    Pause(false, kBackground | kBattleMenu);
    EXPECT_EQ(Speed(), 2);
    EXPECT_FALSE(IsPause());
}

}  // namespace
