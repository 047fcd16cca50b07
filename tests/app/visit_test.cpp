// A visit waits as a player would: for what moves in, and for what is covered.
#include "engine/action/actions.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/widgets.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/input.h"
#include "game/data/user/status.h"
#include "tests/support/game_test.h"

namespace {

// A button slides in under a curtain, which goes a little later.
struct Stage : CSceneBase {
    bool Initialize(Ref*) override {
        Button* button = Button::create("UI/marker.png");
        button->setName("button_go");
        button->setPosition(-200, 500);
        button->runAction(MoveTo::create(0.3f, {320, 500}));
        button->setClickFunction([](Widget*) { CSceneManager::SafePush("menu_shop"); });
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
const CSceneFactoryMethod kScene("stage", ISceneFactoryMethod<Stage>);

TEST_F(GameTest, AVisitGoesWhereAPlayerWould) {
    EXPECT_EQ(tUserStatus::Instance().userId, "100000001") << "the settled player";
    open("stage");
    picture("sliding");
    EXPECT_EQ(text("button_go"), "Go!");
    tap("button_go");
    EXPECT_EQ(scene(), "menu_shop");
    back();
    EXPECT_EQ(scene(), "stage");
}

// A long list; each button says its number.
struct List : CSceneBase {
    static inline int tapped = -1;
    bool Initialize(Ref*) override {
        ScrollView* list = ScrollView::create();
        list->setContentSize({600, 800});
        list->setInnerSize({600, 10000});
        list->setClippingEnabled(true);
        for (int i = 0; i < 100; ++i) {
            Button* button = Button::create("UI/marker.png");
            button->setName("button_" + std::to_string(i));
            button->setPosition(300, 9950 - 100.0f * i);
            button->setClickFunction([i](Widget*) { tapped = i; });
            list->addChild(button);
        }
        addChild(list);
        list->jumpToTop();
        return true;
    }
};
const CSceneFactoryMethod kList("list", ISceneFactoryMethod<List>);

TEST_F(GameTest, AVisitScrollsToWhatItWants) {
    open("list");
    for (int wanted : {1, 57, 12}) {
        tap("button_" + std::to_string(wanted));
        EXPECT_EQ(List::tapped, wanted);
    }
}

struct Silent : GameTest {
    void report(const std::string& failure) override { said += failure; }
    std::string said;
};

TEST_F(Silent, AVisitThatCantGoOnSaysWhatIsThere) {
    open("stage");
    patience = 0.2f;
    tap("button_stop");
    open("menu_shop");
    EXPECT_EQ(said.substr(0, said.find('\n')), "waited in vain for a touch on button_stop");
    EXPECT_NE(said.find("button_go"), std::string::npos) << said;
    EXPECT_EQ(scene(), "stage") << "no step after the failure";
}

}  // namespace
