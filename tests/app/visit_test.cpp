// A visit waits as a player would: for what moves in, and for what is covered.
#include "engine/action/actions.h"
#include "engine/base/missing.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/widgets.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/input.h"
#include "game/data/user/status.h"
#include "game/ui/touch/long_tap.h"
#include "tests/support/game_test.h"

namespace {

// A button slides in under a curtain, which goes a little later.
struct Stage : CSceneBase {
    bool Initialize(Ref*) override {
        Button* button = Button::create("UI/marker.png");
        button->setName("button_go");
        // Starts beyond the left edge and arrives after 0.3 seconds. The curtain stays until 0.5,
        // so a tap has to outwait both.
        button->setPosition(-200, 500);
        button->runAction(MoveTo::create(0.3f, {320, 500}));
        button->setClickFunction([](Widget*) { CSceneManager::SafePush("test_blank"); });
        addChild(button);

        Text* text = Text::create("Go!", "UI/font_01.fnt");
        button->addChild(text);

        Node* curtain = Node::create();
        CAppTool::toModal(curtain);
        addChild(curtain, 1);
        curtain->runAction(Sequence::create({Wait::create(0.5f), RemoveSelf::create()}));
        return true;
    }
};
// The constructor ties the name to the scene before main runs, which is how open() can find it by
// name; nothing else uses the object.
const CSceneFactoryMethod kScene("test_stage", ISceneFactoryMethod<Stage>);

TEST_F(GameTest, AVisitGoesWhereAPlayerWould) {
    EXPECT_EQ(tUserStatus::Instance().userId, "100000001") << "the settled player";
    open("test_stage");
    picture("sliding");
    EXPECT_EQ(text("button_go"), "Go!");
    tap("button_go");
    EXPECT_EQ(scene(), "test_blank");
    back();
    EXPECT_EQ(scene(), "test_stage");
}

// A long list; each button says its number.
struct List : CSceneBase {
    // Static, so that the test can read it without a pointer to the scene, which the scene manager
    // makes.
    static inline int tapped = -1;
    bool Initialize(Ref*) override {
        ScrollView* list = ScrollView::create();
        list->setContentSize({600, 800});
        list->setInnerSize({600, 10000});
        list->setClippingEnabled(true);
        for (int i = 0; i < 100; ++i) {
            Button* button = Button::create("UI/marker.png");
            button->setName("button_" + std::to_string(i));
            // Button 0 is at the top, at 9950, and button 99 at the bottom, at 50. The window is
            // 800 high and shows about eight of them at a time.
            button->setPosition(300, 9950 - 100.0f * i);
            button->setClickFunction([i](Widget*) { tapped = i; });
            list->addChild(button);
        }
        addChild(list);
        list->jumpToTop();
        return true;
    }
};
const CSceneFactoryMethod kList("test_list", ISceneFactoryMethod<List>);

TEST_F(GameTest, AVisitScrollsToWhatItWants) {
    open("test_list");
    // 1 is in view at once, 57 needs scrolling down and 12 scrolling back up.
    for (int wanted : {1, 57, 12}) {
        tap("button_" + std::to_string(wanted));
        EXPECT_EQ(List::tapped, wanted);
    }
}

// Two rows, the lower one made first, and a dialog over both. Each has a button_1.
struct Rows : CSceneBase {
    // Static like the number above: the taps are written here in the order in which they arrive.
    static inline std::string log;
    bool Initialize(Ref*) override {
        add("panel_row", "Bob", 300);
        add("panel_row", "Alice", 600);
        add("panel_dialog", "Yes/No", 900);
        return true;
    }
    void add(const char* name, const std::string& text, float y) {
        Node* panel = Node::create();
        panel->setPosition(320, y);
        addChild(panel, 0, name);
        Button* button = Button::create("UI/marker.png");
        button->addChild(Text::create(text, "UI/font_01.fnt"));
        panel->addChild(button, 0, "button_1");
        // Both functions copy the text, since they are called long after add() has returned.
        CAppUIUtil::LongTapEvent2(
            1, button, [text] { log += text + " "; }, [text] { log += "long " + text + " "; });
    }
};
const CSceneFactoryMethod kRows("test_rows", ISceneFactoryMethod<Rows>);

TEST_F(GameTest, AVisitTellsWidgetsOfOneNameApart) {
    open("test_rows");
    // Without an index the first match is taken, and the count runs Yes/No, Alice, Bob. So
    // button_1 is the dialog's, button_1[2] is Bob's and row 0 is Alice's. After an equals sign
    // stands the text to look for, with or without a name before it.
    for (auto* path :
         {"button_1", "panel_row[0]/button_1", "button_1[2]", "panel_row=Alice/button_1", "=Yes/No"})
        tap(path);
    hold("=Bob");
    doubleTap("=Alice");
    // A hold writes its long entry and no tap beside it, and a double tap arrives as two taps.
    EXPECT_EQ(Rows::log, "Yes/No Alice Bob Alice Yes/No long Bob Alice Alice ");
    EXPECT_EQ(count("panel_row/button_1"), 2u);
    EXPECT_FALSE(sees("panel_row[2]"));
}

struct Silent : GameTest {
    // Collects the complaints instead of passing them on, so a test can expect a visit to fail.
    void report(const std::string& failure) override { said += failure; }
    std::string said;
};

TEST_F(Silent, AVisitThatCantGoOnSaysWhatIsThere) {
    open("test_stage");
    // The button does not exist, so the wait is kept short.
    patience = 0.2f;
    tap("button_stop");
    // After a failure the steps that follow do nothing; this one would otherwise change the scene.
    open("test_blank");
    // The first line of the report names the wait. What follows lists the widgets that are there,
    // among them button_go.
    EXPECT_EQ(said.substr(0, said.find('\n')), "waited in vain for a touch on button_stop");
    EXPECT_NE(said.find("button_go"), std::string::npos) << said;
    EXPECT_EQ(scene(), "test_stage") << "no step after the failure";
}

TEST_F(Silent, WhatIsMissingIsReportedUnlessItIsExpected) {
    missing::report("text", "NoSuchKey");
    missing::report("frame", "none.png");
    // The pattern is held against the kind and the name together, "frame: none.png", so it excuses
    // the picture and leaves the text to be reported.
    mayMiss("frame: *");
    checkMissing();
    EXPECT_EQ(said.substr(said.find('\n')), "\ntext: NoSuchKey\n");
    // Excuses the text as well, after its report has been seen, so that a later check has nothing
    // left to complain of.
    mayMiss("text: NoSuchKey");
}

}  // namespace
