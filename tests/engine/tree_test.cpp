// What may happen to the tree while the engine walks it.
#include <gtest/gtest.h>

#include "engine/action/actions.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"

namespace {

// Writes its life into a log that the test owns: "a " on entering, "-a " on leaving, "~a " on
// destruction. The string is borrowed, so it must outlive the node.
struct Logging : Node {
    static Logging* create(std::string& log, const std::string& name) {
        auto* node = makeRef<Logging>();
        node->log = &log;
        node->setName(name);
        return node;
    }
    void onEnter() override { *log += getName() + " "; }
    void onExit() override {
        *log += "-" + getName() + " ";
        // Runs after the name is logged, so what it removes shows up behind this node: "-dialog
        // -screen".
        if (atExit) atExit();
    }
    // Called without a check, and an empty std::function throws, so atUpdate has to be set before
    // scheduleUpdate().
    void update(float) override { atUpdate(); }
    ~Logging() override {
        // Node's own destructor runs after this body. Clearing the children here puts their
        // entries before the parent's: "~button ~dialog ~screen".
        removeAllChildren();
        *log += "~" + getName() + " ";
    }
    std::string* log;
    std::function<void()> atExit, atUpdate;
};

struct Tree : testing::Test {
    Tree() { engine.runScene(scene.get()); }
    ~Tree() override {
        // The scene leaves while the members still exist, since its nodes write into log on their
        // way out.
        engine.runScene(nullptr);
        engine.advance();
    }
    // Held by its parent alone.
    Logging* add(Node* parent, const std::string& name) {
        // This reference ends with the call. A test that removes the node and still uses it needs
        // a RefPtr of its own.
        RefPtr<Logging> node = Logging::create(log, name);
        parent->addChild(node.get());
        return node.get();
    }
    std::string afterFrame() {
        engine.advance();
        return std::exchange(log, "");
    }

    Engine& engine = Engine::get();
    std::string log;
    RefPtr<Scene> scene = Scene::create();
};

TEST_F(Tree, EachEntersOnceAlsoWhenTheOthersMoveMeanwhile) {
    RefPtr<Node> panel = Logging::create(log, "panel");
    Logging *a = add(panel.get(), "a"), *b = add(panel.get(), "b");
    RefPtr<Node> gone = add(panel.get(), "gone");
    panel->setOnEnter([&] {
        log += "first ";
        add(panel.get(), "late");
    });
    panel->setOnEntered([&] { log += "all "; });
    a->setOnEnter([&] {
        // Reorders and thins out the children in the middle of the walk. This time a still comes
        // before b, and gone stays silent. The new order -5, 0, 5 shows at the next exit and
        // entry: b, late, a.
        a->setLocalZOrder(5);
        b->setLocalZOrder(-5);
        gone->removeFromParent();
    });
    scene->addChild(panel.get());
    EXPECT_EQ(afterFrame(), "first late panel a b all ");

    panel->setVisible(false);
    panel->setVisible(true);
    EXPECT_EQ(afterFrame(), "") << "showing is not entering";
    a->setOnEnter(nullptr);
    panel->removeFromParent(false);
    // The panel's function is still set and adds a second "late", which enters at once and not
    // again in the walk. The other "late" in the expected log is the first one.
    scene->addChild(panel.get());
    EXPECT_EQ(log, "-panel -b -late -a first late panel b late a all ");
}

// On its way to a new parent a node leaves the old one, and hears of it.
TEST_F(Tree, WhoMovesMayChangeWhereItIsGoing) {
    using Change = void (*)(Node * moving, Node * target, Node * other);
    // The change strikes while moving is on its way to target: target goes away, or becomes its
    // child, which would close a circle, or another parent takes moving first.
    for (auto [change, parent] : {
             std::pair<Change, const char*>{[](auto, auto target, auto) { target->removeFromParent(); }, ""},
             {[](auto moving, auto target, auto) { moving->addChild(target); }, ""},
             {[](auto moving, auto, auto other) { other->addChild(moving); }, "other"},
         }) {
        scene->removeAllChildren();
        Logging *target = add(scene.get(), "target"), *other = add(scene.get(), "other");
        RefPtr<Logging> moving = add(scene.get(), "moving");
        moving->atExit = [&, first = true]() mutable {
            if (std::exchange(first, false)) change(moving.get(), target, other);
        };
        engine.advance();
        target->addChild(moving.get());
        EXPECT_EQ(moving->getParent() ? moving->getParent()->getName() : "", parent);
        // The function refers to locals of this round, but the node may stay in the scene until
        // the next round clears it.
        moving->atExit = nullptr;
    }
}

TEST_F(Tree, WhoLeavesMayTakeItsParentAlong) {
    Logging* screen = add(scene.get(), "screen");
    Logging* dialog = add(screen, "dialog");
    add(dialog, "button");
    afterFrame();
    dialog->atExit = [=] { screen->removeFromParent(); };
    dialog->removeFromParent();
    EXPECT_EQ(log, "-dialog -screen -button ~button ~dialog ~screen ");
}

TEST_F(Tree, FunctionsOfEveryPhaseMayDestroyTheirNode) {
    // The parent alone holds the node, so removing the parent destroys both while the function is
    // still running.
    const std::pair<const char*, std::function<void(Logging*)>> phases[] = {
        {"event", [](auto* node) { Engine::get().post([=] { node->getParent()->removeFromParent(); }); }},
        {"update",
         [](auto* node) {
             node->atUpdate = [=] { node->getParent()->removeFromParent(); };
             node->scheduleUpdate();
         }},
        {"keyed",
         [](auto* node) { node->schedule("close", [=](float) { node->getParent()->removeFromParent(); }); }},
        {"action",
         [](auto* node) {
             node->runAction(Call::create([=] { node->getParent()->removeFromParent(); }));
             node->runAction(Call::create([] { ADD_FAILURE(); }));
         }},
    };
    for (auto& [phase, start] : phases) {
        SCOPED_TRACE(phase);
        Node* parent = add(scene.get(), "parent");
        start(add(parent, "node"));
        // Further frames would call a function that had outlived its node.
        for (int i = 0; i < 3; ++i) engine.advance();
        EXPECT_EQ(scene->getChildrenCount(), 0u);
    }
}

TEST_F(Tree, ANodeThatItsActionMovesIsSteppedOnceAFrame) {
    Node *from = add(scene.get(), "from"), *to = add(scene.get(), "to");
    RefPtr<Node> node = add(from, "node");
    node->runAction(MoveBy::create(1, {100, 0}));
    node->runAction(Call::create([&] {
        node->removeFromParent(false);
        to->addChild(node.get());
    }));
    // The first step starts the move at 0. Were the node stepped again under "to", it would
    // already be at 100 * 0.1 = 10 in this frame.
    engine.advance(0.1f);
    EXPECT_EQ(node->getPositionX(), 0);
    engine.advance(0.1f);
    EXPECT_FLOAT_EQ(node->getPositionX(), 10);
}

TEST_F(Tree, ARemovedNodeHasItsOwnColoursAgain) {
    scene->setOpacity(100);
    scene->setCascadeOpacityEnabled(true);
    RefPtr<Node> node = add(scene.get(), "node");
    EXPECT_EQ(node->getDisplayedOpacity(), 100);
    node->removeFromParent();
    EXPECT_EQ(node->getDisplayedOpacity(), 255);
}

}  // namespace
