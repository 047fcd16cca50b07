// The shapes that many screens share.
#include "game/data/user/status.h"
#include "game/menu/item_view.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/message_scenes.h"
#include "game/menu/relay.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/ui/layout/widget_trait.h"
#include "game/ui/widget/tab_row.h"
#include "tests/support/game_test.h"

namespace {

// Builds small scenes from the shared dialog, relay and message shapes and checks how they hand on
// control and values. CGround is the screen below, CQuestion asks over it, CPassOn passes the
// answer on, and test_message prints it. Scenes and callbacks append words to told, so one string
// shows what ran and in which order. The later tests hang tabs, long taps and a tutorial on the
// widgets of CGround.
std::string told;

struct CGround : CMenuDialogBaseNode {
    bool Initialize(Ref*) {
        CMenuDialogBase::Initialize(this, "UI/dialog_common_review.json");
        OnBack([] { told += "back "; });
        AnimeIn();
        return true;
    }
    // Runs when the screen above has gone. A declined question arrives here as "kept ", the way
    // through the message as "rebuilt ".
    void ReInitialize(Ref* param) { told += param ? "kept " : "rebuilt "; }
};

// given_ is a pointer here, so whoever opens the dialog must keep the number alive for as long as
// it is up.
class CQuestion : public TMenuDialog<const int*> {
    const char* GetJsonPath() const override { return "UI/dialog_common_lack.json"; }
    void SetUp() override {
        Text("txt_1", "Pay " + std::to_string(*given_) + "?[BR]Really?");
        CItemView(*this).Gems(7).Change("Room", 20, 25);
        YesNo([this] {
            // Wraps the number in a new record, because the scenes that follow expect an int and
            // not this dialog's pointer. The type must match the cast in kMessages.
            ReplaceScene("test_relay", false, TMenuDialog<int>::CInitParam::Create(this, *given_));
        });
    }
};

// Hands the record on untouched; it has to survive two changes of scene before it is read.
class CPassOn : public CRelay {
    void Step(Ref* param) override { ReplaceScene("test_message", false, param); }
};

const CSceneFactoryMethod kScenes[] = {
    {"test_ground", SceneOf<CGround>},
    {"test_question", SceneOf<CQuestion>},
    {"test_relay", SceneOf<CPassOn>},
};
const CMessageScenes kMessages{
    {"test_message", [](Ref* param) {
         // The cast is unchecked: test_message may only be opened with a
         // TMenuDialog<int>::CInitParam.
         return "Paid " + std::to_string(static_cast<TMenuDialog<int>::CInitParam*>(param)->Receive());
     }}};

struct Shapes : GameTest {
    Shapes() {
        open("test_ground");
        wait(0.5f);
        // The scene manager knows only the wrapping scene, so the node has to be fetched out of
        // it. The cast relies on kScenes registering test_ground with CGround.
        ground = static_cast<TScreenScene<CGround>*>(CSceneManager::SearchScene("test_ground"))->GetHosted();
    }
    void ask() {
        // Static because the record carries the address, and the dialog still reads it after this
        // method has returned.
        static const int kPrice = 5;
        open("test_question", CQuestion::CInitParam::Create(nullptr, &kPrice));
        wait(0.5f);
    }
    CGround* ground;
};

// The handler isn't used up by its first call, unlike the No of a dialog, which counts once.
TEST_F(Shapes, TheBackKeyStaysArmed) {
    back();
    back();
    EXPECT_EQ(told, "back back ");
    EXPECT_STREQ(ground->GetClassName(), "CGround");
}

TEST_F(Shapes, AHiddenDialogLetsTouchesThrough) {
    ground->OnTap("button_2", Se::Tap, [] { told += "tap "; });
    // Added last and so above the button, where a dialog that is up would catch the touch.
    ground->addChild(CCommonDialog::create(CCommonDialog::nType::Single, CCommonDialog::kHidden));
    tap("button_2");
    EXPECT_EQ(told, "tap ");
}

TEST_F(Shapes, YesLeadsThroughARelayToAMessage) {
    ask();
    picture("question");
    EXPECT_EQ(text("txt_num_2"), "25");
    EXPECT_FALSE(sees("txt_gld_num"));
    tap("button_1");
    waitForScene("test_message");
    // The 5 from ask() has gone from the question into a new record, through the relay and into
    // this text.
    EXPECT_EQ(text("txt_main"), "Paid 5");
    wait(0.5f);
    tap("button_1");
    waitForScene("test_ground");
    EXPECT_EQ(told, "rebuilt ");
}

TEST_F(Shapes, TheBackKeySaysNoOnce) {
    ask();
    back();
    back();
    waitForScene("test_ground");
    wait(0.5f);
    // Had the second press reached the ground, "back " would stand here as well.
    EXPECT_EQ(told, "kept ");
}

TEST_F(Shapes, ADialogWithoutItsRecordLeavesAtOnce) {
    // Pushed without a parameter, the dialog has nothing to show and closes itself without a
    // touch.
    CSceneManager::SafePush("test_question");
    wait(0.5f);
    EXPECT_EQ(told, "kept ");
}

TEST_F(Shapes, OnlyTheOtherTabCanBeChosen) {
    CTabRow tabs;
    tabs.Bind(ground->GetRoot(), {"button_1", "button_2"}, [](unsigned tab) { told += std::to_string(tab); });
    tabs.SetPage(1, ground->GetWidget("txt_mtittle"));
    EXPECT_FALSE(sees("txt_mtittle"));
    for (auto* button : {"button_1", "button_2", "button_2"}) tapAt(find(button)->getWorldBox().center());
    // Three taps, one report: button_1 is the open tab and stays silent, button_2 reports its
    // index 1, and its second tap finds it already chosen.
    EXPECT_EQ(told, "1");
    EXPECT_TRUE(sees("txt_mtittle"));
}

TEST_F(Shapes, APanelAndItsIconHaveLongTapsOfTheirOwn) {
    auto note = [](const char* what) { return [what](Widget*, Widget::TouchEvent) { told += what; }; };
    CWidgetTrait::SetTapEvent(ground->GetButton(1), nullptr, note("icon "));
    CWidgetTrait::SetTapEvent(ground->GetImage("img_window_1"), nullptr, note("panel "));
    for (auto* name : {"button_1", "img_window_1"}) {
        Vec2 place = find(name)->getWorldBox().center();
        // A drag from a place to itself is a finger held still, here for 0.8 seconds, long enough
        // to count as a long tap.
        drag(place, place, 0.8f);
    }
    // Holding the icon must not set off the panel as well, or "panel " would stand here twice.
    EXPECT_EQ(told, "icon panel ");
}

TEST_F(Shapes, ATutorialFollowsItsTable) {
    using namespace CTutorialUtil;
    // Sets each bit below that of the first battle, so what comes before it counts as done and the
    // battle itself doesn't. With a distance of 3 this would be 8 - 1 = 7, bits 0 to 2.
    tUserStatus::Instance().tutorialProgress = (1u << (kFirstBattle - kStoryLine)) - 1;
    bool ready = false;
    ASSERT_TRUE(CTutorialTrait::Lead(kFirstBattle, {
                                                       {.text = "Hi", .then = [] { told += "read "; }},
                                                       {.ready = [&] { return ready; },
                                                        .target = [&] { return ground->GetButton(2); },
                                                        .then = [] { told += "tapped "; }},
                                                   }));
    Vec2 button = find("button_2")->getWorldBox().center();
    wait(1);
    tapAt(button);
    // The first tap has closed the text. This one comes while ready is still false and must not be
    // saved up for the second step.
    tapAt(button);
    EXPECT_EQ(told, "read ") << "the second step isn't ready";
    ready = true;
    frames(2);
    // A place away from the target: the step goes on only through the button itself.
    tapAt({600, 1000});
    EXPECT_EQ(told, "read ") << "only the control goes on";
    tapAt(button);
    frames(3);
    EXPECT_EQ(told, "read tapped ");
    EXPECT_EQ(CTutorialWidget::sInstanceCounter, 0);

    open("test_blank");
    ASSERT_TRUE(CTutorialTrait::Lead(kFirstBattle, {{.text = "Hi"}}));
    CSceneManager::SafePop();
    frames(2);
    EXPECT_EQ(CTutorialWidget::sInstanceCounter, 0) << "it leaves with its screen";
}

}  // namespace
