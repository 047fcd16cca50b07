// The order in which a frame serves its nodes, walked through frame by frame.
#include <gtest/gtest.h>

#include "engine/action/action.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"

namespace {

using Log = std::vector<std::string>;

// The engine is shared by the tests of the process, so the destructor takes the scene off again
// and no node of one test runs in the next.
struct Frames : testing::Test {
    Frames() { engine.runScene(scene.get()); }
    ~Frames() override { engine.runScene(nullptr); }

    Engine& engine = Engine::get();
    RefPtr<Scene> scene = Scene::create();
    Log log;
};

// A node whose update is a given function. Creating it schedules nothing: the caller picks the
// priority with scheduleUpdate.
struct Updated : Node {
    static Updated* create(std::function<void(float)> function) {
        auto* node = makeRef<Updated>();
        node->function = std::move(function);
        return node;
    }
    void update(float time) override { function(time); }
    std::function<void(float)> function;
};

struct Shrink : IntervalAction {
    void update(float t) override { getTarget()->setScale(1 - t); }
    void stop() override {
        // The function is taken out before it is called, so it runs once even if stop is reached
        // again. It runs before the base class ends the action, while the target can still be
        // used.
        if (auto then = std::exchange(atEnd, nullptr)) then();
        IntervalAction::stop();
    }
    std::function<void()> atEnd;
};

// A tap closes a dialog: its animation, the completion behind it, the change of screen, the first drawing.
TEST_F(Frames, TapToNextScreen) {
    Node* dialog = Node::create();
    scene->addChild(dialog);
    std::function<void()> pendingChange;
    bool drawn = false;

    // At this priority the root runs ahead of the other updates, so a change requested later in a
    // frame waits for the next one.
    Node* root = Updated::create([&](float) {
        if (!pendingChange) return;
        log.push_back("change in frame " + std::to_string(engine.getFrameNumber()));
        // The request is cleared before it runs, so it is carried out once and may leave a new
        // request behind.
        std::exchange(pendingChange, nullptr)();
    });
    root->scheduleUpdate(-10000);
    scene->addChild(root);

    // Posted work runs in the first frame below. The 0.1 s of the animation are six frames, so it
    // closes in frame 7. Its completion is scheduled then and runs in frame 8, after the root's
    // turn, so the root makes the change in frame 9. The new node still gets its first update in
    // that frame.
    engine.post([&] {
        auto* shrink = makeRef<Shrink>(0.1f);
        shrink->atEnd = [&] {
            EXPECT_EQ(dialog->getScale(), 0);
            log.push_back("closed in frame " + std::to_string(engine.getFrameNumber()));
            dialog->scheduleOnce("closed", [&](float) {
                log.push_back("completed in frame " + std::to_string(engine.getFrameNumber()));
                pendingChange = [&] {
                    Node* next = Updated::create([&](float) {
                        if (!drawn)
                            log.push_back("updated in frame " + std::to_string(engine.getFrameNumber()));
                        drawn = true;
                    });
                    next->scheduleUpdate();
                    scene->addChild(next);
                };
            });
        };
        dialog->runAction(shrink);
    });

    uint64_t before = engine.getFrameNumber();
    for (int i = 0; i < 9; ++i) engine.advance();
    // Counts from the frame before the tap, so the expected text does not depend on frames run by
    // earlier tests.
    auto at = [&](const char* what, int frame) { return what + std::to_string(before + frame); };
    EXPECT_EQ(log, (Log{at("closed in frame ", 7), at("completed in frame ", 8), at("change in frame ", 9),
                        at("updated in frame ", 9)}));
}

TEST_F(Frames, HiddenNodesGoOnAndRemovedOnesFreezeOrEnd) {
    int updates = 0, keyed = 0;
    // This hold keeps the node alive while it is outside the scene.
    RefPtr<Node> node = Updated::create([&](float) { ++updates; });
    node->scheduleUpdate();
    node->schedule("key", [&](float) { ++keyed; });
    engine.advance();
    EXPECT_EQ(updates, 0) << "outside the scene it waits";

    scene->addChild(node.get());
    node->setVisible(false);
    engine.advance();
    engine.advance();
    EXPECT_EQ(updates, 2);

    // Without cleanup the schedules are frozen: they stand still outside the scene and go on after
    // the return, from 2 updates to 4.
    node->removeFromParent(false);
    engine.advance();
    EXPECT_EQ(updates, 2);
    int before = keyed;
    scene->addChild(node.get());
    engine.advance();
    engine.advance();
    EXPECT_EQ(updates, 4);
    EXPECT_GT(keyed, before);

    // With cleanup they are ended, and coming back to the scene does not revive them.
    node->removeFromParent(true);
    scene->addChild(node.get());
    engine.advance();
    EXPECT_EQ(updates, 4);
    EXPECT_FALSE(node->isScheduled("key"));
}

TEST_F(Frames, FunctionsMayReplaceThemselvesAndRemoveTheirNode) {
    Node* node = Node::create();
    scene->addChild(node);
    // Copied into the scheduled function, so it lives as long as that function does. Reading it
    // after the function was replaced or its node removed shows that the running function is kept
    // until it returns.
    std::string witness = "still here";
    node->schedule("key", [&, witness](float) {
        log.push_back("old");
        // The replacement waits for the next frame, so "new" is logged once after two frames.
        node->schedule("key", [&](float) { log.push_back("new"); });
        log.push_back(witness);
    });
    engine.advance();
    engine.advance();
    EXPECT_EQ(log, (Log{"old", "still here", "new"}));

    node->schedule("key", [&, witness](float) {
        // The scene may hold the last reference to the node, so this can end the node in the
        // middle of its own function. Three frames follow, yet the function runs once.
        node->removeFromParent();
        log.push_back(witness);
    });
    log.clear();
    for (int i = 0; i < 3; ++i) engine.advance();
    EXPECT_EQ(log, Log{"still here"});
}

TEST_F(Frames, PausedGameRunsFramesWithTimeZero) {
    Node* node = Node::create();
    scene->addChild(node);
    float everyFrame = -1;
    int later = 0;
    node->schedule("frame", [&](float time) { everyFrame = time; });
    node->schedule(
        "later", [&](float) { ++later; }, 0, 1, 0.05f);
    engine.advance();
    // Speed 0 does not stop the frames: functions for each frame are still called, with time 0,
    // while delays make no progress.
    engine.setSpeed(0);
    EXPECT_GT(engine.getFrameTime(), 0) << "acts from the next frame on";
    // The delay of 0.05 s is three frames of normal time. Twenty frames of time 0 use up none of
    // it, and the four at normal speed finish it.
    for (int i = 0; i < 20; ++i) engine.advance();
    EXPECT_EQ(everyFrame, 0);
    EXPECT_EQ(later, 0);
    engine.setSpeed(1);
    for (int i = 0; i < 4; ++i) engine.advance();
    EXPECT_EQ(later, 1);
}

TEST_F(Frames, UpdatesRunInOrderAndOnceAFrame) {
    auto add = [&](const char* name, int priority) {
        Node* node = Updated::create([this, name](float) { log.push_back(name); });
        node->scheduleUpdate(priority);
        scene->addChild(node);
        return node;
    };
    // Lower priorities run first, and equal ones in the order they were scheduled.
    add("second", 0);
    add("third", 0);
    Node* lazy = add("last", 5);
    Node* starter = Updated::create([&](float) {
        log.push_back("first");
        lazy->unscheduleUpdate();
        // Priority -20 lies before the -10 now running, so this node is skipped for the frame and
        // "last" is missing from the log.
        lazy->scheduleUpdate(-20);  // its turn has passed
        // Priority 0 is still to come, so a node added during the frame gets its turn in it,
        // behind the older ones of equal priority.
        add("new", 0);
    });
    starter->scheduleUpdate(-10);
    scene->addChild(starter);
    engine.advance();
    EXPECT_EQ(log, (Log{"first", "second", "third", "new"}));
}

TEST_F(Frames, FrameClockIgnoresASingleLongFrame) {
    engine.runFrame(1 / 60.0f);
    // One long frame counts as a single normal frame. A second one in a row is taken as real
    // slowness and counted, but as three frames at most.
    engine.runFrame(0.5f);
    EXPECT_EQ(engine.getTrueFrameTime(), Engine::kFrame);
    engine.runFrame(0.5f);
    EXPECT_EQ(engine.getTrueFrameTime(), Engine::kFrame * 3);
    // At a fixed rate even a repeated long frame counts as one. The setting is undone below
    // because the engine is shared.
    engine.setFixedFrameRate(true);
    engine.runFrame(0.5f);
    EXPECT_EQ(engine.getTrueFrameTime(), Engine::kFrame);
    engine.setFixedFrameRate(false);
}

TEST_F(Frames, ANodeDiesWithTheLastHoldAndLeavesItsChildrenAlone) {
    RefPtr<Node> child = Node::create();
    // Made with plain new, so the test owns the first reference. After release the scene holds the
    // last one, and removeChild destroys the node.
    auto* parent = new Node;
    parent->addChild(child.get());
    // Reports a failure if the schedule of the destroyed node is still called in the frame below.
    parent->schedule("key", [&](float) { ADD_FAILURE(); });
    scene->addChild(parent);
    parent->release();
    scene->removeChild(parent);
    // The child outlives its parent through the test's own hold, and must not keep a pointer to it
    // or count as running.
    EXPECT_EQ(child->getParent(), nullptr);
    EXPECT_FALSE(child->isRunning());
    engine.advance();
}

TEST(ReleasePools, OneThatBeganInsideAnotherMayOutliveIt) {
    auto first = std::make_unique<ReleasePool>();
    ReleasePool second;
    // The pools end in the order they began, not the reverse, so the second must remain usable
    // after the one below it is gone.
    first = nullptr;
    WeakPtr<Node> node = Node::create();
    // Here empty is an action, not a question: it releases what the pool holds, and the node dies
    // with that last reference.
    second.empty();
    EXPECT_FALSE(node);
}

}  // namespace
