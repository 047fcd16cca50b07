// The pages of the server, read on a desktop.
#include "tests/support/online_test.h"

namespace {

struct WebPage : OnlineTest {
    // Looks for the words anywhere in what the screen shows at the moment, and also uses them as
    // the label of the wait.
    void waitForText(const std::string& words) {
        waitUntil(words, [&] { return names().find(words) != std::string::npos; });
    }
};

TEST_F(WebPage, NoticesAreReadAndTheirLinksFollowed) {
    enterHome();
    open("webview_notice_w");
    waitForText("Welcome, captain!");
    picture("notices");
    tap("=About the events");
    waitForText("Climb floor by floor");
    tap("button_back");
    waitForScene("menu_home");
    // The paragraphs belong to the page, so none may be left once the home is back.
    EXPECT_FALSE(sees("paragraph"));
}

TEST_F(WebPage, EveryScreenHasItsPage) {
    enterHome();
    for (const char* screen :
         {"webview_help_w", "webview_service_w", "webview_ask_w", "webview_eventnotice_w", "invitationQR_w",
          "gacha_default_w", "gacha_stepup_w", "webview_gdpr_w"}) {
        // Each page is left for the home again before the next one opens, so the paragraphs
        // counted can't be those of the page before.
        open(screen);
        waitUntil(screen, [&] { return count("paragraph") > 1; });  // an excuse has only one
        picture(screen);
        tap("button_back");
        waitForScene("menu_home");
    }
}

// The close link inside the page must lead to the same place as the back button of the other
// pages.
TEST_F(WebPage, ALinkClosesItsOwnScreen) {
    enterHome();
    open("webview_twitter_android_w");
    tap("=Close");
    waitForScene("menu_home");
}

// This one runs on the plain GameTest, without the online fixture, so the page can't be fetched
// and the excuse has to appear.
TEST_F(GameTest, APageThatCannotBeHadSaysSo) {
    open("webview_help_w");
    waitUntil("the excuse", [&] { return names().find("can't be shown") != std::string::npos; });
}

}  // namespace
