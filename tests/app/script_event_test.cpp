// Scripted events take their turns, and their scripts wait in between.
#include <gtest/gtest.h>

#include "game/app/base/flow/call.h"
#include "game/app/script/lua.h"
#include "game/ui/effect/script_event_manager.h"

namespace {

std::string gLog;

struct Event : CScriptEventBase {
    static Event* create(const std::string& name) {
        auto* event = makeRef<Event>();
        event->setName(name);
        return event;
    }
    void Start() override { gLog += getName(); }
    void End() override { gLog += "x"; }
    bool IsEnd() const override { return ended; }
    void Break() override { gLog += "!"; }
    void Run() override {}

    // f runs up to its first yield and then waits; finished writes "on" once it has come to its
    // end.
    void RunScript(const char* text) {
        lua_ = CAppLua::create();
        lua_->Initialize(nullptr);
        lua_->Load(text, strlen(text));
        lua_->finished = [] { gLog += "on"; };
        lua_->StartCoroutine();
        lua_->Func("f");
    }

    bool ended = false;
};

struct ScriptEvents : testing::Test {
    ScriptEvents() {
        gLog.clear();
        manager.Initialize();
        manager.AttachLayer(1, layer.get());
    }
    RefPtr<Event> push(const std::string& name, int priority) {
        RefPtr<Event> event = Event::create(name);
        // Layer 1 is the one attached above. A handle above 0 says that the event was accepted.
        EXPECT_GT(manager.PushOrderEvent({1, priority, event}), 0u);
        return event;
    }

    CAppCall calls;
    CScriptEventManager manager;
    RefPtr<Node> layer = Node::create();
};

TEST_F(ScriptEvents, OrderEventsComeByPriorityOneAfterTheOther) {
    // b and c share the highest priority, so the order of pushing decides between them, and a
    // comes last though it was pushed first.
    auto a = push("a", 1), b = push("b", 5), c = push("c", 5);
    manager.ExecEvent();
    CAppCall::Update();
    EXPECT_EQ(gLog, "b");
    // From now on IsEnd answers true. The next update takes b off the layer and starts c at once,
    // and the log shows no x for b.
    b->ended = true;
    CAppCall::Update();
    EXPECT_EQ(gLog, "bc");
    EXPECT_EQ(layer->getChildrenCount(), 1u);
    // No event has the handle 77, so this changes nothing. Releasing the running c breaks it off,
    // heard as "!", and the next update goes on to a.
    manager.ReleaseEventByHandle(77);
    manager.ReleaseEventByHandle(c->GetHandle());
    CAppCall::Update();
    EXPECT_EQ(gLog, "bc!a");
    a->ended = true;
    CAppCall::Update();
    EXPECT_FALSE(manager.IsExec());
    EXPECT_EQ(layer->getChildrenCount(), 0u);
}

TEST_F(ScriptEvents, ForceEventsAreShownAtOnceWhereThereIsALayer) {
    RefPtr<Event> event = Event::create("a");
    // No layer 2 is attached, so the event is refused with 0 and can still be pushed to layer 1,
    // where it starts inside the call, without ExecEvent or an update.
    EXPECT_EQ(manager.PushForceEvent({2, 0, event}), 0u);
    EXPECT_GT(manager.PushForceEvent({1, 0, event}), 0u);
    EXPECT_EQ(gLog, "a");
    event->ended = true;
    CAppCall::Update();
    EXPECT_FALSE(manager.IsExsitForceEvent());
    EXPECT_EQ(layer->getChildrenCount(), 0u);
}

TEST_F(ScriptEvents, AWaitingScriptGoesOnWhenItsTimeHasPassed) {
    RefPtr<Event> event = Event::create("a");
    event->RunScript("function f() coroutine.yield() end");
    // 1.5 is three steps of 0.5, which floats hold exactly, so the script goes on at the third
    // update and not at the second.
    event->wait(1.5f);
    for (int i = 0; i < 2; ++i) event->update(0.5f);
    EXPECT_EQ(gLog, "");
    event->update(0.5f);
    EXPECT_EQ(gLog, "on");
}

}  // namespace
