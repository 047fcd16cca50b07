// A screen asks the server: what the player sees when the answer is good, bad, or doesn't come.
#include "game/app/scene/fade.h"
#include "game/net/net_param.h"
#include "game/net/network_manager.h"
#include "game/net/time_request.h"
#include "tests/support/online_test.h"

namespace {

struct Requests : OnlineTest {
    Requests() {
        // Blank, so that a touch shows whether the request has left anything lying over them.
        standIn({"menu_friendaccept", "menu_gachapreprocess"});
        // An empty object is enough for success. A test that wants another outcome replaces the
        // reply for its action.
        for (const char* action : {"friend/search", "friend/cancel", "gacha/lot"}) server.reply(action, "{}");
        open("test_blank");
    }

    // A list sends a request and stays below.
    void ask(const char* request, const char* message = nullptr) {
        // Tests that ask more than once compare the whole log, so a second round would otherwise
        // read "success success ".
        log.clear();
        open(request, CNetParam::create(
                          nullptr, [this] { log += "success "; }, [this] { log += "failure "; },
                          [this] { log += "extra "; }, message));
    }
    // The touch is the real proof: the blank scene leaves only if nothing invisible lies over it.
    // This uses the scene up, so a test has to open something else before it goes on.
    void expectNothingLeft(const char* scene) {
        waitForScene(scene);
        wait(0.5f);
        EXPECT_FALSE(sees("txt_main")) << names();
        EXPECT_FALSE(CNetworkManager::mpInstance->IsBusy());
        tapAt({320, 568});  // blank scenes go at a touch, if one reaches them
        // The parameter hides the fixture's method of the same name, hence this->.
        waitUntil("a touch on the screen below", [&] { return this->scene() != scene; });
    }

    // One word and a space for each callback, in the order of the calls.
    std::string log;
};

// The reply itself arrives whole; the refusal stands in its header. What the player is offered
// depends on the request: friend/cancel allows a retry, friend/search only an OK.
constexpr const char* kRefusal = R"({"statusHeader": {"dataStatus": "ng", "errorCode": 1002}})";

// Both requests report success, but friendsearch_t returns to the screen below while
// friendrelease_t goes on to a new scene.
TEST_F(Requests, AGoodAnswerLeadsBackOrOn) {
    ask("friendsearch_t");
    expectNothingLeft("test_blank");
    EXPECT_EQ(log, "success ");

    ask("friendrelease_t");
    expectNothingLeft("menu_friendaccept");
    EXPECT_EQ(log, "success ");
}

TEST_F(Requests, ARefusalCanBeTriedAgainAndThenGivenUp) {
    server.reply("friend/cancel", kRefusal);
    ask("friendrelease_t");
    waitFor("button_1");
    EXPECT_EQ(text("txt_1"), "Retry");
    EXPECT_FALSE(sees("button_2"));
    picture("refused");
    tap("button_1");
    // The first dialog has a button_1 too, so only button_2 shows that the second refusal has
    // arrived. The server keeps its reply, which is why the retry is refused as well.
    waitFor("button_2");
    EXPECT_EQ(text("txt_2"), "Give Up");
    tap("button_2");
    expectNothingLeft("test_blank");
    // Two refusals but one word: the caller hears of the failure only when the player gives up.
    EXPECT_EQ(log, "failure ");
}

TEST_F(Requests, ARefusalThatIsAllowedIsReadAndAccepted) {
    server.reply("friend/search", kRefusal);
    ask("friendsearch_t");
    waitFor("button_1");
    EXPECT_EQ(text("txt_1"), "OK");
    tap("button_1");
    expectNothingLeft("test_blank");
    EXPECT_EQ(log, "failure ");
}

TEST_F(Requests, WithoutAConnectionTheTitleIsTheWayOut) {
    server.reply("friend/cancel", R"({"http": {"code": 503}})");
    ask("friendrelease_t");
    waitFor("button_2");
    // The HTTP status has to be part of the message that the player reads.
    EXPECT_NE(text("txt_main").find("503"), std::string::npos);
    tap("button_2");
    waitForScene("menu_title");
    tap("img_tittle");  // nothing lies over it
    EXPECT_FALSE(sees("txt_main"));
    // A lost connection runs the third callback, not the one for failure.
    EXPECT_EQ(log, "extra ");
}

TEST_F(Requests, AQuestionIsLeftToTheCallerWhoMayOnlyTidyUp) {
    const struct {
        const char *request, *action, *wayOut, *scene;
    } cases[] = {{"friendrelease_t", "friend/cancel", "=OK", "test_blank"},
                 {"chara_care_t", "care", "=Game Title", "menu_title"}};
    for (auto& [request, action, wayOut, scene] : cases) {
        SCOPED_TRACE(request);
        server.refuse(action, 1014);
        ask(request);
        waitFor(wayOut);
        // The callback runs while the dialog is still up. The same check after the tap shows that
        // closing it doesn't run the callback again.
        EXPECT_EQ(log, "extra ");
        tap("button_1");
        waitForScene(scene);
        EXPECT_EQ(log, "extra ");
    }
}

// These requests carry a success callback alone. With nobody to take the question, code 1014 ends
// in the dialogs of a refusal: friendrelease_t can be given up, while gacha_t ends at the title.
TEST_F(Requests, AQuestionThatNobodyAnswersIsARefusal) {
    for (const char* action : {"friend/cancel", "gacha/lot"}) server.refuse(action, 1014);
    open("friendrelease_t", CNetParam::create(nullptr, [] {}));
    giveUp();
    waitForScene("test_blank");
    open("gacha_t", CNetParam::create(nullptr, [] {}));
    waitFor("=Retry");
    tap("button_1");
    waitFor("=Game Title");
}

TEST_F(Requests, WhatMayBePaidIsAskedForAgainAndNotAnew) {
    server.reply("shop", "{}");
    standIn({"menu_shopgoldendobserver"});
    const std::pair<const char*, const char*> payments[] = {{"gacha_t", "gacha/lot"}, {"shopgold_t", "shop"}};
    for (auto [request, action] : payments) {
        SCOPED_TRACE(request);
        // The body breaks off in the middle, so the client can't tell whether the server has
        // carried out the payment.
        server.reply(action, R"({"http": {"body": "half an answ"}})");
        ask(request);
        waitFor("button_2");
        EXPECT_EQ(text("txt_1"), "Retry");
        EXPECT_EQ(text("txt_2"), "Game Title");
        orul10n::updateTime();  // he has looked at another app
        server.reply(action, "{}");
        tap("button_1");
        waitUntil("the end", [&] { return !log.empty(); });
        EXPECT_EQ(log, "success ");
        std::vector<std::string> ids = server.requests(action);
        // What stands before "aid" may differ between two tries and is cut off. A line without the
        // field becomes empty and fails the check below.
        for (std::string& line : ids) line.erase(0, line.find("\"aid\""));
        // Exactly two requests, the second with the same id as the first, although the time was
        // updated in between.
        EXPECT_THAT(ids, testing::ElementsAre(testing::StartsWith("\"aid\""), ids[0]));
    }
}

TEST_F(Requests, NothingElseIsTouchedWhileOneWaitsForAnother) {
    CNetworkManager::mpInstance->WaitBusy(true);
    ask("friendsearch_t");
    wait(0.5f);
    // This would send the blank scene away if the waiting request let it through, and
    // expectNothingLeft() would then wait for that scene in vain.
    tapAt({320, 568});
    CNetworkManager::mpInstance->WaitBusy(false);
    expectNothingLeft("test_blank");
    EXPECT_EQ(log, "success ");
}

TEST_F(Requests, TheGachaOpensInTheDark) {
    ask("gacha_t");
    waitForScene("menu_gachapreprocess");
    EXPECT_EQ(log, "success ");
    EXPECT_TRUE(CFadeST::mpInstance->IsFadeOut());
    // The new scene is still dark when it opens, so the test brightens the screen itself before
    // the second half.
    gFadeIn();

    server.reply("gacha/lot", kRefusal);
    ask("gacha_t");
    waitFor("button_1");
    EXPECT_EQ(text("txt_1"), "OK");
    tap("button_1");
    expectNothingLeft("menu_gachapreprocess");
    EXPECT_EQ(log, "failure ");
}

TEST_F(Requests, AMessageWaitsForItsReader) {
    ask("friendsearch_t", "Found somebody!");
    waitFor("button_1");
    EXPECT_EQ(text("txt_main"), "Found somebody!");
    // Success is held back until the message has been closed.
    EXPECT_EQ(log, "");
    tap("button_1");
    expectNothingLeft("test_blank");
    EXPECT_EQ(log, "success ");
}

}  // namespace
