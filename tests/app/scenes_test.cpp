// How one screen leads to the next: what each scene hears, what stays visible, and in which frame it happens.
#include <gtest/gtest.h>

#include "engine/base/missing.h"
#include "engine/input/event_dispatcher.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "game/app/base/flow/call.h"
#include "game/app/scene/root.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/scene/scene_names.h"

namespace {

// Shared by the scenes of a test. An entry is the scene's name, a sign and a space: + for
// Initialize, ~ for ReInitialize, - for Terminate and < for the back key; "param" after the sign
// means that a parameter came along.
std::string gLog;

// Says what it hears, with its own name in front.
struct Talking : CSceneBase {
    void say(const std::string& what) { gLog += GetSceneName() + what + " "; }

    bool Initialize(Ref* param) override {
        say(param ? "+param" : "+");
        return true;
    }
    void ReInitialize(Ref* param) override { say(param ? "~param" : "~"); }
    void Terminate() override { say("-"); }
    void KeyBackClicked() override { say("<"); }
    bool IsEnableKeyback() const override { return true; }
};

template <unsigned flags>
struct Flagged : Talking {
    Flagged() { setFlags(flags); }
};

// Takes its time to close.
struct Slow : Talking {
    // Returning true leaves it to the scene to call goOn, here from its scheduler. goOn is copied
    // into the lambda because the reference needn't outlive this call.
    bool EndDelegate(const std::function<void()>& goOn) override {
        say(" closes");
        scheduleOnce("closed", [goOn](float) { goOn(); });
        return true;
    }
};

// Wants two more screens shown before it goes.
struct Clingy : Talking {
    // The answer is the same at every call. The test below expects a to be shown on the first pop,
    // and the second pop to take both a and clingy away.
    std::string EndScene() override { return "a"; }
};

const std::pair<const char*, CSceneFactoryMethod::Factory> kScenes[] = {
    {"a", ISceneFactoryMethod<Talking>},
    {"b", ISceneFactoryMethod<Talking>},
    {"c", ISceneFactoryMethod<Talking>},
    {"stays", ISceneFactoryMethod<Flagged<CSceneBase::kStaysVisible>>},
    {"overlay", ISceneFactoryMethod<Flagged<CSceneBase::kOverlay>>},
    {"bar", ISceneFactoryMethod<Flagged<CSceneBase::kStaysVisible | CSceneBase::kNotReplaced>>},
    {"resident", ISceneFactoryMethod<Flagged<CSceneBase::kResident>>},
    {"slow", ISceneFactoryMethod<Slow>},
    {"clingy", ISceneFactoryMethod<Clingy>},
};

struct Scenes : testing::Test {
    // The factories have to be replaced before First makes a scene by its name. The log is cleared
    // last, so that no test hears the "a+ " of the start.
    Scenes() {
        for (auto [name, factory] : kScenes) CSceneFactory::Replace(name, factory);
        manager.Initialize(root.get());
        root->start();
        CSceneManager::First("a");
        gLog.clear();
    }
    // This body runs before the members are destroyed, so the engine lets go of the running scene
    // while manager and root still exist.
    ~Scenes() override { Engine::get().runScene(nullptr); }

    // What the scenes heard in the next frame.
    std::string frame() {
        // Drops what was logged before this frame, so anything that happened at once has to be
        // read from gLog before calling this.
        gLog.clear();
        Engine::get().advance();
        return gLog;
    }
    // The stack from below; hidden scenes in brackets.
    static std::string stack() {
        std::string text;
        for (auto& name : CSceneManager::CollectSceneNames())
            text += CSceneManager::GetSceneVisible(name) ? name + " " : "(" + name + ") ";
        return text;
    }
    // _State makes its change at once, while the Safe calls wait for a frame. Clearing the log
    // afterwards leaves the tests with what follows the setup.
    static void open(std::initializer_list<const char*> names) {
        for (auto* name : names) CSceneManager::_State(name, nullptr, CSceneManager::kPush);
        gLog.clear();
    }
    static void pressBack() { EventDispatcher::get().keyReleased(Key::Back); }

    CAppCall calls;
    CSceneManager manager;
    RefPtr<CStable> root = CStable::create();
    // adopt takes over the reference that new comes with, so the count starts at 1, and finding 1
    // again later shows that nobody else still holds it.
    RefPtr<Ref> param = RefPtr<Ref>::adopt(new Ref);
};

TEST_F(Scenes, ChangesAskedForTogetherHappenInOrder) {
    CSceneManager::SafePush("b", param.get());
    CSceneManager::SafePush("c");
    CSceneManager::SafePop(param.get());
    // The three requests are merely queued up to here.
    EXPECT_EQ(stack(), "a ");
    // c is made and ended although it is gone by the end of the frame, and the parameter of the
    // pop goes to b, which is on top afterwards.
    EXPECT_EQ(frame(), "b+param c+ c- b~param ");
    EXPECT_EQ(stack(), "(a) b ");
    Engine::get().advance();
    EXPECT_EQ(param->getReferenceCount(), 1u);
}

// A new scene hides the one right below it, unless that one stays visible or the new one is an
// overlay. In the last row c hides the overlay, while b, which the overlay left visible, remains
// so.
TEST_F(Scenes, WhatIsSeenUnderTheTop) {
    const struct {
        std::vector<const char*> opened;
        const char* shown;
    } cases[] = {
        {{"b", "c"}, "(a) (b) c "},
        {{"stays", "b"}, "(a) stays b "},
        {{"b", "overlay"}, "(a) b overlay "},
        {{"b", "overlay", "c"}, "(a) b (overlay) c "},
    };
    for (auto& test : cases) {
        CSceneManager::_PopRepeatStable("a", nullptr, true);
        for (auto* name : test.opened) CSceneManager::SafePush(name);
        Engine::get().advance();
        EXPECT_EQ(stack(), test.shown);
    }
}

// Each row starts from a, bar, b. The scene that ends up on top hears ~, except after "pop only";
// when a push follows the pops, the scene underneath isn't told. A name that isn't on the stack,
// as in "back to nobody", takes everything away.
TEST_F(Scenes, WaysBackAndOn) {
    const struct {
        const char* name;
        std::function<void()> change;
        const char *heard, *left;
    } cases[] = {
        {"replace", [] { CSceneManager::SafeReplace("c"); }, "b- c+ ", "(a) bar c "},
        {"pop", [] { CSceneManager::SafePop(); }, "b- bar~ ", "(a) bar "},
        {"pop only", [] { CSceneManager::SafePopOnly(); }, "b- ", "(a) bar "},
        {"back to", [] { CSceneManager::SafePopRepeat("a"); }, "b- bar- a~ ", "a "},
        {"back to nobody", [] { CSceneManager::SafePopRepeat("c"); }, "b- bar- a- ", ""},
        {"pop one, push", [] { CSceneManager::SafePopPush(nullptr, "c"); }, "b- c+ ", "(a) bar c "},
        {"pop to, push", [] { CSceneManager::SafePopPush("a", "c"); }, "b- bar- c+ ", "(a) c "},
        {"pop all, push", [] { CSceneManager::SafePopPush("", "c"); }, "b- bar- a- c+ ", "c "},
    };
    for (auto& test : cases) {
        CSceneManager::_PopRepeatStable("", nullptr, false);
        open({"a", "bar", "b"});
        test.change();
        EXPECT_EQ(frame(), test.heard) << test.name;
        EXPECT_EQ(stack(), test.left) << test.name;
    }
}

TEST_F(Scenes, ABarIsNotReplaced) {
    open({"bar"});
    // bar carries kNotReplaced, so the replace turns into a push: no "bar- " is heard and bar
    // stays below b.
    CSceneManager::SafeReplace("b");
    EXPECT_EQ(frame(), "b+ ");
    EXPECT_EQ(stack(), "(a) bar b ");
}

TEST_F(Scenes, AResidentSceneIsMadeOnce) {
    open({"resident"});
    // The resident scene leaves the stack without a Terminate and is kept, so the later push wakes
    // it with ~ where others would be made anew with +.
    CSceneManager::SafeReplace("b");
    EXPECT_EQ(frame(), "b+ ");
    EXPECT_EQ(stack(), "(a) b ");
    CSceneManager::SafePush("resident");
    EXPECT_EQ(frame(), "resident~ ");
}

// A tap is answered in its own frame, everything later in a frame on the next one.
TEST_F(Scenes, WhenAChangeHappens) {
    auto push = [] { CSceneManager::SafePush("b"); };
    Engine::get().post(push);
    EXPECT_EQ(frame(), "b+ ");

    // The call comes too late for this frame's changes, so the first frame is silent. b is pushed
    // over another b here: a name may be on the stack more than once.
    CAppCall::RegistOnce(push);
    EXPECT_EQ(frame(), "");
    EXPECT_EQ(frame(), "b+ ");

    CSceneManager::SearchScene("a")->scheduleOnce("later", [&](float) { push(); });
    EXPECT_EQ(frame(), "");
    EXPECT_EQ(frame(), "b+ ");
}

TEST_F(Scenes, ASceneMayCloseSlowly) {
    open({"slow"});
    // With true the closing begins at once and not in the next frame, so gLog is read directly.
    CSceneManager::SafePop(nullptr, true);
    EXPECT_EQ(gLog, "slow closes ");
    pressBack();
    // goOn runs during this frame, and the change that it releases is made in the next one.
    EXPECT_EQ(frame(), "") << "no second way out meanwhile";
    EXPECT_EQ(frame(), "slow- a~ ");
}

TEST_F(Scenes, WhatASceneWantsShownBeforeItGoes) {
    open({"b", "clingy"});
    CSceneManager::SafePop();
    std::string heard;
    // Six frames are more than the change needs; joining what they log also shows that nothing
    // further happens.
    for (int i = 0; i < 6; ++i) heard += frame();
    EXPECT_EQ(heard, "a+ ");
    EXPECT_EQ(CSceneManager::CurrentSceneName(), "a");

    CSceneManager::SafePop();
    heard.clear();
    for (int i = 0; i < 6; ++i) heard += frame();
    EXPECT_EQ(heard, "a- clingy- b~ ");
    EXPECT_EQ(stack(), "(a) b ");
}

TEST_F(Scenes, AnUnknownNameChangesNothing) {
    missing::clear();
    CSceneManager::SafePush("nowhere");
    CSceneManager::SafeReplace("nowhere");
    CSceneManager::SafePopPush(nullptr, "nowhere");
    EXPECT_EQ(frame(), "");
    EXPECT_EQ(stack(), "a ");
    // Three requests leave one entry, since the list is a set.
    EXPECT_EQ(missing::list(), std::set<std::string>{"scene: nowhere"});
    // A pending change would hold the key back, so an answer shows that none of the failed
    // requests is still waiting.
    pressBack();
    EXPECT_EQ(gLog, "a< ") << "touches and keys go on";
}

TEST_F(Scenes, BackKeyWaitsWhileAChangeIsPending) {
    CSceneManager::SafePush("b");
    EXPECT_FALSE(CSceneManager::IsEnableKeyback());
    pressBack();
    EXPECT_EQ(gLog, "");
    Engine::get().advance();
    // Drops the "b+ " of the change, so that the answer to the key stands alone.
    gLog.clear();
    pressBack();
    EXPECT_EQ(gLog, "b< ");
}

TEST_F(Scenes, ASecondTapDoesntReachTheScreenThatTheFirstHasOpened) {
    int heard = 0;
    TouchListener* listener = TouchListener::create();
    // Counts the touches that come through and claims them: after the increment heard is above 0,
    // so the result is true.
    listener->onBegan = [&](Touch*, Event*) { return ++heard > 0; };
    // Sits on the root and not on a scene, so it goes on hearing taps when the scene on top
    // changes.
    root->addListener(listener);
    auto tap = [](Vec2 place) {
        for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
            EventDispatcher::get().touch(phase, 0, place);
    };
    // A second tap 10 points off in both directions counts as the same place, one 200 points away
    // doesn't. The same place is ignored 12 frames after b has opened but no longer after 24, and
    // opening an overlay doesn't cause the wait.
    struct {
        const char *what, *opened;
        int frames;
        Vec2 second;
        int heard;
    } const kCases[] = {
        {"a double tap", "b", 12, {330, 510}, 1},
        {"elsewhere", "b", 12, {330, 700}, 2},
        {"later", "b", 24, {330, 510}, 2},
        {"only a request has come", "overlay", 12, {330, 510}, 2},
    };
    for (auto& each : kCases) {
        CSceneManager::_PopRepeatStable("a", nullptr, true);
        // Waits until nothing of the row before can still hold a tap back; heard is reset after
        // that.
        for (int i = 0; i < 60; ++i) frame();
        heard = 0;
        tap({320, 500});
        CSceneManager::SafePush(each.opened);
        for (int i = 0; i < each.frames; ++i) frame();
        tap(each.second);
        EXPECT_EQ(heard, each.heard) << each.what;
    }
}

TEST(SceneNamesDeathTest, ATakenOrMisspeltNameIsRefused) {
    // googletest runs the statement of a death test in a child process, so the refused
    // registrations don't touch the factory that the other tests use.
    EXPECT_DEATH(CSceneFactoryMethod("menu_title", ISceneFactoryMethod<Talking>), "registered twice");
    EXPECT_DEATH(CSceneFactoryMethod("menu_titel", ISceneFactoryMethod<Talking>), "not in scene_names");
}

TEST(SceneNames, EveryOneOpens) {
    ReleasePool pool;
    for (auto* name : CSceneFactory::Names()) {
        CSceneBase* scene = CSceneFactory::Create(name);
        // Stops at a name whose factory gives nothing, since the next line uses the scene to check
        // that it carries the very name it was made by.
        ASSERT_TRUE(scene) << name;
        EXPECT_EQ(scene->GetSceneName(), name);
    }
}

}  // namespace
