// Who gets a touch, in which order, and what happens when a listener goes away during a press.
#include <gtest/gtest.h>

#include "engine/input/event_dispatcher.h"
#include "engine/input/layer.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"

namespace {

struct Touches : testing::Test {
    Touches() { Engine::get().runScene(scene.get()); }
    ~Touches() override {
        // The tests use the fingers 0 and 1. The dispatcher is shared, so a press left over would
        // reach into the next test; it is cancelled while the log still exists.
        for (int id : {0, 1}) dispatcher.touch(TouchPhase::Cancelled, id, {});
        Engine::get().runScene(nullptr);
    }

    // claims is what onBegan answers, and only a listener that claims a touch hears of its moves
    // and its end. swallows keeps a claimed touch from those further back.
    Node* add(const std::string& name, int zOrder = 0, bool claims = true, bool swallows = false,
              Node* parent = nullptr) {
        Node* node = Node::create();
        (parent ? parent : scene.get())->addChild(node, zOrder, name);
        auto* listener = TouchListener::create();
        listener->setSwallowTouches(swallows);
        // name and claims are copied into the functions, because they are called long after add()
        // has returned.
        listener->onBegan = [=, this](Touch*, Event*) {
            log += name + " ";
            if (atBegan) atBegan(name);
            return claims;
        };
        listener->onMoved = [=, this](Touch*, Event*) { log += name + ":moved "; };
        listener->onEnded = [=, this](Touch*, Event*) { log += name + ":ended "; };
        listener->onCancelled = [=, this](Touch*, Event*) { log += name + ":cancelled "; };
        node->addListener(listener);
        return node;
    }
    // The log is cleared first, so the result holds what this one event has caused.
    std::string touch(TouchPhase phase, int id = 0, Vec2 place = {}) {
        log.clear();
        dispatcher.touch(phase, id, place);
        return log;
    }

    EventDispatcher& dispatcher = EventDispatcher::get();
    RefPtr<Scene> scene = Scene::create();
    std::function<void(const std::string&)> atBegan;
    std::string log;
};

TEST_F(Touches, FrontMostFirstUntilSomebodySwallows) {
    add("back", -1);
    Node* panel = add("panel", 0, false);
    add("button", 0, true, true, panel);
    add("shadow", -1, true, false, panel);
    add("tapEffect", 30000);
    // The global order counts before the local one: -1 puts it behind all the others despite its
    // 5.
    add("far", 5)->setGlobalZOrder(-1);
    // This kind gets the touches together, after the listeners that take them one by one, and not
    // at all if one of those has swallowed the touch.
    auto* all = TouchesListener::create();
    all->onBegan = [&](const std::vector<Touch*>&, Event*) { log += "all "; };
    scene->addListener(all);

    // tapEffect claims the touch but lets it pass; button swallows it, so nobody behind hears of
    // it.
    EXPECT_EQ(touch(TouchPhase::Began), "tapEffect button ");
    EXPECT_EQ(touch(TouchPhase::Moved), "tapEffect:moved button:moved ");
    EXPECT_EQ(touch(TouchPhase::Ended), "tapEffect:ended button:ended ");
    // The press is over, so a further move belongs to nobody.
    EXPECT_EQ(touch(TouchPhase::Moved), "");

    panel->getChildByName("button")->setVisible(false);
    // A child with a negative order lies behind its parent, hence panel before shadow. Panel does
    // not claim the touch and thus cannot stop it.
    EXPECT_EQ(touch(TouchPhase::Began), "tapEffect panel shadow back far all ");
    // Hiding the panel silences its children too. Finger 1 is used because finger 0 is still down.
    panel->setVisible(false);
    EXPECT_EQ(touch(TouchPhase::Began, 1), "tapEffect back far all ");
}

TEST_F(Touches, APressThatCannotGoOnIsCancelledInPlaceOfTheNextEvent) {
    using Away = void (*)(Node*);
    // The first case hides the parent and not the node itself; the press must end all the same.
    const std::pair<const char*, Away> cases[] = {
        {"hidden", [](Node* node) { node->getParent()->setVisible(false); }},
        {"removed", [](Node* node) { node->removeFromParent(); }},
        {"paused", [](Node* node) { node->pauseListeners(); }},
        {"off", [](Node* node) { node->getListeners()[0]->setEnabled(false); }},
    };
    for (auto [how, goAway] : cases) {
        SCOPED_TRACE(how);
        Node* parent = Node::create();
        scene->addChild(parent);
        // Held here, so that the node lasts through the case that removes it.
        RefPtr<Node> node = add("button", 0, true, true, parent);
        touch(TouchPhase::Began);
        goAway(node.get());
        // The cancel takes the place of the move, and with it the press is over: the end that
        // follows finds nobody.
        EXPECT_EQ(touch(TouchPhase::Moved), "button:cancelled ");
        EXPECT_EQ(touch(TouchPhase::Ended), "");
        parent->removeFromParent();
    }
}

TEST_F(Touches, AListenerMayRemoveOthersAndItself) {
    add("behind");
    Node* middle = add("middle");
    // With equal order, the one added last is in front and is asked first.
    Node* front = add("front");
    atBegan = [&](const std::string&) {
        middle->removeFromParent();
        front->removeFromParent();
    };
    // Middle was removed before its turn came and is skipped. Front had already been called, and
    // removing itself does not stop the way to those behind.
    EXPECT_EQ(touch(TouchPhase::Began), "front behind ");
    // Front had claimed the touch, so it is told that the press was cancelled; middle had never
    // got it and hears nothing.
    EXPECT_EQ(touch(TouchPhase::Ended), "front:cancelled behind:ended ");
}

TEST_F(Touches, SwitchedOffDeliveryLetsOnlyCancelsThrough) {
    add("button");
    touch(TouchPhase::Began);
    dispatcher.setEnabled(false);
    EXPECT_EQ(touch(TouchPhase::Began, 1), "");
    EXPECT_EQ(touch(TouchPhase::Moved), "");
    // The listener that was pressed before delivery was switched off still learns that its press
    // is over, but as a cancel and not as a tap.
    EXPECT_EQ(touch(TouchPhase::Ended), "button:cancelled ");
    dispatcher.setEnabled(true);
    EXPECT_EQ(touch(TouchPhase::Ended, 1), "") << "it never began";
}

TEST_F(Touches, OneFingerAtATimeBesideMadeUpTouches) {
    add("button");
    // touchInView() stands for real fingers, which the limit applies to; touch() stands for
    // made-up ones, which it does not count.
    auto finger = [&](TouchPhase phase, int id) {
        log.clear();
        dispatcher.touchInView(phase, id, {});
        return log;
    };
    dispatcher.setTouchLimit(1);
    EXPECT_EQ(finger(TouchPhase::Began, 0), "button ");
    // One finger is down already, so the second is turned away, and its end below is silent too.
    EXPECT_EQ(finger(TouchPhase::Began, 1), "");
    // The same number as the real finger, yet a press of its own: each of the two gets its own
    // end.
    EXPECT_EQ(touch(TouchPhase::Began, 0), "button ");
    EXPECT_EQ(finger(TouchPhase::Ended, 1), "");
    EXPECT_EQ(finger(TouchPhase::Ended, 0), "button:ended ");
    EXPECT_EQ(touch(TouchPhase::Ended, 0), "button:ended ");
    // 0 means no limit. In the next line it does not matter which finger is pressed first, as both
    // give the same text.
    dispatcher.setTouchLimit(0);
    EXPECT_EQ(finger(TouchPhase::Began, 0) + finger(TouchPhase::Began, 1), "button button ");
}

TEST_F(Touches, ALayerHearsThroughItsOwnFunctions) {
    struct Listening : Layer {
        bool onTouchBegan(Touch* touch, Event*) override {
            start = touch->getLocation();
            return true;
        }
        void onTouchEnded(Touch* touch, Event*) override { way = touch->getLocation() - start; }
        void onTouchesBegan(const std::vector<Touch*>& touches, Event*) override {
            together += touches.size();
        }
        void onAcceleration(Acceleration* sample, Event*) override { x = sample->x; }
        Vec2 start, way;
        size_t together = 0;
        double x = 0;
    };
    auto* layer = makeRef<Listening>();
    scene->addChild(layer);
    add("behind", -1);
    // By default the layer takes touches together. It does not swallow them, so the one behind
    // hears of them as well.
    layer->setTouchEnabled(true);
    EXPECT_EQ(touch(TouchPhase::Began), "behind ");
    EXPECT_EQ(layer->together, 1u);
    touch(TouchPhase::Ended);

    // The mode changes while touches are switched on and applies from the next press.
    layer->setTouchMode(Layer::TouchMode::OneByOne);
    EXPECT_EQ(touch(TouchPhase::Began, 0, {10, 20}), "") << "one by one it swallows";
    touch(TouchPhase::Ended, 0, {15, 40});
    // From (10, 20) to (15, 40).
    EXPECT_EQ(layer->way, (Vec2{5, 20}));

    dispatcher.accelerated({2, 0, 0, 0});
    EXPECT_EQ(layer->x, 0) << "the sensor is off";
    layer->setAccelerometerEnabled(true);
    dispatcher.accelerated({2, 0, 0, 0});
    EXPECT_EQ(layer->x, 2);
    layer->setAccelerometerEnabled(false);
}

TEST_F(Touches, KeysReachTheNodesOfTheRunningScene) {
    Node* node = Node::create();
    int backs = 0;
    // The comparison adds 1 for the back key and 0 for others, so D8 below leaves the count alone.
    node->addListener(KeyListener::create([&](Key key, Event*) { backs += key == Key::Back; }));
    // The node is not in the scene yet, so its listener gets no keys.
    dispatcher.keyReleased(Key::Back);
    EXPECT_EQ(backs, 0);
    scene->addChild(node);
    dispatcher.keyReleased(Key::Back);
    dispatcher.keyReleased(Key::D8);
    EXPECT_EQ(backs, 1);
}

}  // namespace
