// From the title to the home, over a real connection: what a player meets on a new phone, on the next day,
// and when the server has a bad day.
#include <gmock/gmock.h>

#include <random>

#include "engine/platform/android.h"
#include "game/data/device/system_data.h"
#include "game/data/user/chara/chara.h"
#include "tests/support/online_test.h"

namespace {

// On its own this has no server to talk to, which one test below makes use of. The others put
// WithServer in front of it, so that the server is up before the game.
struct Road : GameTest {
    Road() : GameTest("") { patience = 10; }

    void start() {
        openTitle();
        picture("title");
        tap("img_tittle");
        waitForScene("termsofservice");
        // The scene's name can be there before the window has come to rest. The pause is for the
        // picture and for the tap after it.
        wait(0.5f);
        picture("terms");
        tap("button_1");
    }
    void waitForRetry() {
        // The question is known by the label of its button, not by a scene, so this works over
        // whatever scene has asked.
        waitUntil("the question", [this] { return text("txt_1") == "Retry"; });
        wait(0.5f);
    }
    void leaveNotices() {
        waitForScene("webview_notice_w");
        wait(0.5f);
        tap("button_back");
    }
};

struct SettledRoad : WithServer, Road {};
struct NewRoad : WithServer, Road {
    NewRoad() : WithServer({"--player", "new"}) {}
};

TEST_F(SettledRoad, AnEmptyDeviceGetsHomeAndTheNextStartIsShorter) {
    start();
    waitFor("bar_download");
    wait(0.3f);
    picture("download");
    leaveNotices();
    waitForScene("menu_home");
    wait(1);
    picture("home");
    EXPECT_EQ(tSystemData::Instance().UserId(), 100000001u);

    // The device now has its account, its download and the agreement to the terms, so this second
    // start goes from the title to the notices by itself.
    openTitle();
    EXPECT_EQ(text("txt_id"), "ID:100,000,001");
    EXPECT_EQ(text("txt_version"), "version:1.1.1.20");
    tap("img_tittle");
    bool askedAgain = false;
    // The condition is asked again and again while waiting, so it also gathers what shows up on
    // the way. A look after the wait would miss a bar that had come and gone.
    waitUntil("the notices", [&] {
        askedAgain |= sees("bar_download") || sees("button_terms");
        return scene() == "webview_notice_w";
    });
    EXPECT_FALSE(askedAgain);
    leaveNotices();
    waitForScene("menu_home");
}

TEST_F(SettledRoad, AReviewIsReportedAndEndsInTheStore) {
    start();
    leaveNotices();
    waitForScene("menu_home");
    open("menu_promotion_review");
    tap("button_1");
    waitForScene("menu_home");
    // The blank behind the path keeps a longer path with the same beginning from passing for this
    // one.
    EXPECT_THAT(server.requests(), testing::Contains(testing::StartsWith("mission/clear ")));
    auto isBrowser = [](auto& call) { return call.method == "startBrowser"; };
    EXPECT_EQ(std::ranges::count_if(android::getCalls(), isBrowser), 1);
}

TEST_F(NewRoad, ANewPlayerMeetsTheStory) {
    // The same steps as for the settled player; what the server answers to the start-up makes the
    // difference, and the story comes instead of the notices.
    start();
    waitForScene("storyline");
    EXPECT_EQ(tUserChara::Instance().charas.size(), 3u) << "those of the first tutorial";
}

TEST_F(SettledRoad, ANewGameDoesNotBeginOverAnAccount) {
    start();
    leaveNotices();
    waitForScene("menu_home");

    // "*": "player" stands for the usual answer, as in the tests below, and str is laid over it.
    // The device has an account by now, and that is what the answer contradicts.
    server.reply("startup", R"({"*": "player", "str": {"st": 1}})");
    openTitle();
    tap("img_tittle");
    waitForScene("login_fault");
    wait(0.5f);
    picture("fault");
    tap("button_2");
    waitForScene("menu_title");
}

TEST_F(Road, WithoutAServerThePlayerCanTryAgainOrGoBack) {
    start();
    waitForRetry();
    picture("down");
    // The first button tries again, which fails again as there is still no server; the second
    // gives up and leads back to the title.
    tap("button_1");
    waitForRetry();
    tap("button_2");
    waitForScene("menu_title");
    waitFor("img_tittle");
    tap("img_tittle");
    waitForScene("startup_t");  // the terms were agreed to
}

TEST_F(SettledRoad, ARefusalIsReadAndTheNextTryGetsHome) {
    server.reply("startup", R"({"statusHeader": {"dataStatus": "ng", "errorCode": 1002}})");
    start();
    waitForRetry();
    picture("refused");
    // Only asks that there is something to read, so the wording can change freely.
    EXPECT_NE(text("txt_main"), "");
    server.reply("startup", R"({"*": "player"})");
    tap("button_1");
    leaveNotices();
    waitForScene("menu_home");
}

TEST_F(SettledRoad, ASlowServerIsWaitedFor) {
    server.reply("startup", R"({"*": "player", "http": {"delay": 2}})");
    // The answer takes 2 seconds. The frames must go on meanwhile, or the waiting scene could be
    // neither seen nor touched; patience, at 10, leaves room enough.
    framesWait = false;
    start();
    waitForScene("startup_t");
    tapAt({320, 568});  // reaches nothing
    EXPECT_EQ(scene(), "startup_t");
    picture("slow");
    leaveNotices();
    waitForScene("menu_home");
}

// Wild touches and back keys between the title and the home. Each VEXA_SEED is another run, and always the
// same.
TEST_F(SettledRoad, NoTouchLeadsIntoADeadEnd) {
    const char* given = std::getenv("VEXA_SEED");
    unsigned seed = given ? std::atoi(given) : 1;
    SCOPED_TRACE("VEXA_SEED=" + std::to_string(seed));
    std::mt19937 random(seed);
    // std::mt19937 yields the same numbers with each library, and a plain remainder keeps that.
    // The results of std::uniform_int_distribution may differ from one library to another.
    auto below = [&](int n) { return static_cast<int>(random() % n); };

    openTitle();
    std::string last;
    int unchanged = 0;
    for (int i = 0; i < 1000 && !HasFailure(); ++i) {
        bool asksToQuit = scene() == "applicationcloseconfirm";
        // Seven times in eight a tap, otherwise the back key. The question whether to quit is
        // always answered with the back key, since a tap might say yes. Braces evaluate from left
        // to right, so x is drawn before y in each run.
        below(8) && !asksToQuit ? tapAt({below(640) * 1.0f, below(1136) * 1.0f}) : back();
        frames(below(20));
        // Counts the rounds in a row that end on the same scene. Any change sets it back to 0, so
        // walking in circles passes and only standing still for 300 rounds fails.
        unchanged = scene() == last ? unchanged + 1 : 0;
        last = scene();
        ASSERT_LT(unchanged, 300) << "nothing leads away from " << last << "\n" << names();
    }
}

}  // namespace
