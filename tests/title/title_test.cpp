// The title and the small screens around it.
#include "engine/platform/android.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/device/save_data.h"
#include "game/menu/menu_dialog.h"
#include "game/title/browser_open.h"
#include "game/title/tips_panel.h"
#include "tests/support/game_test.h"

namespace {

// Goes through the title and what opens from it: the terms, the question before closing, the
// clearing of downloads, message boxes, web pages and tips. The tests drive real touches and the
// back key, then compare the scene on top, the texts and the saved flags. Several do the same
// thing twice, because a screen that was left must be able to open again.
struct Title : GameTest {};

TEST_F(Title, TermsThatAreNotAgreedToLeadBackToIt) {
    openTitle();
    tap("img_tittle");
    waitForScene("termsofservice");
    tap("button_2");
    waitForScene("menu_title");
    EXPECT_FALSE(tSaveData::Instance().IsAgreeToPolicy());
    tap("img_tittle");
    waitForScene("termsofservice");
}

TEST_F(Title, ATouchOnlySkipsTheOpening) {
    open("menu_title");
    wait(0.5f);
    EXPECT_FALSE(sees("button_tittle"));
    // The first touch ends the opening. The second comes right behind it and must not count as a
    // start, so the scene is still the title half a second later.
    for (int i = 0; i < 2; ++i) tapAt({320, 568});
    EXPECT_TRUE(sees("button_tittle"));
    wait(0.5f);
    EXPECT_EQ(scene(), "menu_title");
    tapAt({320, 568});
    waitForScene("termsofservice");
}

struct TitleInTheUnion : Title {
    TitleInTheUnion() {
        // The country comes from a platform call, so a French device is made by answering it. It
        // is registered before the test opens the terms.
        android::registerFunction("vexa/bridge/AppActivity", "getLocaleCountry", "()Ljava/lang/String;",
                                  [](auto&) { return std::string("fr"); });
    }
};

TEST_F(TitleInTheUnion, AStartNeedsAnAnswerAboutPersonalData) {
    open("termsofservice");
    wait(0.5f);
    picture("terms");
    EXPECT_TRUE(sees("button_gdpr"));
    EXPECT_TRUE(sees("button_contact")) << "this device has an account";
    auto press = [this](const char* button) {
        // Touches the button's place directly, so that a press which ought to have no effect can
        // be tried as well.
        tapAt(find(button)->getWorldBox().center());
        frames(2);
    };
    // Agreeing without an answer must do nothing, and of two answers the last one counts: yes,
    // then no, is a no.
    press("button_1");
    press("button_yes");
    press("button_no");
    press("button_1");
    wait(0.5f);
    EXPECT_FALSE(tSaveData::Instance().IsAgreeToGDPR());
    press("button_yes");
    picture("agreed");
    // With a yes in place the same button now saves both agreements.
    press("button_1");
    EXPECT_TRUE(tSaveData::Instance().IsAgreeToPolicy());
    EXPECT_TRUE(tSaveData::Instance().IsAgreeToGDPR());
}

TEST_F(Title, TheBackKeyAsksBeforeTheGameCloses) {
    openTitle();
    back();
    waitForScene("applicationcloseconfirm");
    wait(0.5f);
    picture("question");
    EXPECT_EQ(text("txt_main"), "Are you sure you want to quit?");
    // On the question the back key means no, just like button_2 below.
    back();
    waitForScene("menu_title");
    back();
    waitForScene("applicationcloseconfirm");
    tap("button_2");
    waitForScene("menu_title");
    wait(0.5f);
    tap("img_tittle");
    // The start is already on its way, yet the back key wins. The title must be free to start
    // again afterwards, which the last tap checks.
    back();  // before anything has opened
    waitForScene("applicationcloseconfirm");
    wait(0.5f);
    tap("button_2");
    waitForScene("menu_title");
    wait(0.5f);
    tap("img_tittle");
    waitForScene("termsofservice");
}

TEST_F(Title, ClearingTheDownloadsIsAskedForAndLeadsBack) {
    // A version to recognise: it must still be 20 after the question was left without an answer.
    tSaveData::Instance().SetResourceVersion(20);
    openTitle();
    tap("button_menu");
    waitForScene("menu_title_menu_top");
    wait(0.5f);
    picture("menu");
    tap("button_4");
    waitFor("txt_main");
    wait(0.5f);
    picture("cache");
    // The first back closes the question alone; the menu under it needs a second one.
    back();
    wait(0.5f);
    EXPECT_FALSE(sees("txt_main"));
    EXPECT_EQ(tSaveData::Instance().GetResourceVersion(), 20u);
    back();
    waitForScene("menu_title");

    tap("button_menu");
    waitForScene("menu_title_menu_top");
    tap("button_4");
    waitFor("txt_2");
    wait(0.5f);
    tapAt(find("txt_1")->getWorldBox().center());
    waitUntil("the answer", [this] { return text("txt_main").find("cleared") != std::string::npos; });
    wait(0.5f);
    tapAt(find("txt_1")->getWorldBox().center());
    // The message leads to a title that is built anew, and its version line is the sign of it.
    waitUntil("a new title", [this] { return text("txt_version") == "version:1.1.1.0"; });
}

TEST_F(Title, AMessageClosesAndItsColoursShow) {
    open("test_blank");
    // The colour marks are taken out of the text: "$c{RED}3$c{WHITE}" reads as a plain 3.
    open("messagebox", TMenuDialog<std::string>::CInitParam::Create(nullptr, "Only $c{RED}3$c{WHITE} left"));
    wait(0.5f);
    picture("message");
    EXPECT_EQ(text("txt_main"), "Only 3 left");
    tap("button_1");
    waitForScene("test_blank");

    open("menu_familytree_errordialog");
    wait(0.5f);
    back();
    waitForScene("test_blank");
}

TEST_F(Title, APageThatIsAMissionIsReportedFirst) {
    struct {
        int term, type;
        bool opensAtOnce;
    } const kCases[] = {
        {CBrowserOpenScene::kNoMission, 0, true},
        {0, 4, true},     // done already
        {0, 1234, true},  // the player doesn't have it
        {0, 9, false},
    };
    for (auto& each : kCases) {
        // The calls are recorded across the cases, so a browser start from an earlier one would
        // count again here.
        android::clearCalls();
        auto* param = CBrowserOpenScene::CInitParam::create("https://example.com/");
        param->SetMission(each.term, each.type);
        open("menu_browser_open", param);
        tap("button_1");
        frames(2);
        auto& calls = android::getCalls();
        bool opened =
            std::any_of(calls.begin(), calls.end(), [](auto& call) { return call.method == "startBrowser"; });
        EXPECT_EQ(opened, each.opensAtOnce) << each.type;
        // For an open mission the report comes up in place of the browser; in the other cases the
        // scene stays.
        EXPECT_EQ(scene(), each.opensAtOnce ? "menu_browser_open" : "mission_clear_t");
    }
}

TEST_F(Title, TipsChangeByThemselvesAndAtATouch) {
    CSceneManager::AddToStable(CTipsNode::create());
    frames(1);
    std::string first = text("txt_main");
    tapAt(find("img_dialog")->getWorldBox().center());
    std::string second = text("txt_main");
    EXPECT_NE(second, first);
    // The second tip must still be there 4.5 seconds after the touch and gone one second later, so
    // the change falls between 4.5 and 5.5 seconds.
    wait(4.5f);
    EXPECT_EQ(text("txt_main"), second);
    wait(1);
    EXPECT_NE(text("txt_main"), second);
}

}  // namespace
