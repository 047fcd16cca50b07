// Requests over a real connection: what the server understands, and how each way to fail ends.
#include <gmock/gmock.h>

#include "engine/platform/android.h"
#include "game/app/platform/java_accessor.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/emergency.h"
#include "game/data/user/status.h"
#include "game/net/resource_manager.h"
#include "tests/net/device.h"

namespace {

using Posting = Device;

// Sends numbered actions through the network client of the Device fixture and checks the result
// code, the user data that the reply has filled and the requests that the server has seen. Most
// tests first set the server's reply for a path, then call send(), which hands back 0, -1 or the
// server's error code, and then read the singletons. Two tests call SetActionAuto() directly
// instead, because they are about the moment at which a request ends.
TEST_F(Posting, AFreshDeviceGetsAnAccountAndUsesItsKey) {
    server.reply("startup", R"({"*": "player", "emgc": {"ct": "1", "ev": "$uuid"}})");
    android::registerFunction(CJavaAccessor::mDefClassName, "getAdID", "()Ljava/lang/String;",
                              [](auto&) { return std::string("phone 1"); });
    EXPECT_EQ(send(142), 0) << "the clock is asked before there is an account, under a key of zeros";
    EXPECT_EQ(send(0), 0);
    EXPECT_EQ(tUserStatus::Instance().userId, "100000001");
    EXPECT_EQ(tUserChara::Instance().charas.size(), 12u);
    EXPECT_EQ(tUserStatus::Instance().serverTime, 1768478400u);
    EXPECT_EQ(tEmergency::Instance().eventText, "phone 1");
    EXPECT_EQ(system.Data().UserId(), 100000001u);
    EXPECT_EQ(client->LastSuccessAction(), 0);

    EXPECT_EQ(send(0), 0);
    server.reply("chara/lock", "{}");
    EXPECT_EQ(send(17), 0);
    std::vector<std::string> requests = server.requests();
    // Stops the test here when the number differs, since the lines below index into the list. The
    // order is the clock, two times action 0, and the lock, so the first startup is at 1 and the
    // lock at 3.
    ASSERT_EQ(requests.size(), 4u);
    EXPECT_THAT(requests[1],
                testing::StartsWith(R"(startup {"bn":"","dn":"","ov":"","uuid":"phone 1","acs":"0",)"));
    EXPECT_THAT(requests[3], testing::StartsWith(R"(chara/lock {"sid":"0","lc":"1","realId":"500000001",)"));
}

TEST_F(Posting, NoFailureCountsAsSuccess) {
    const struct {
        const char* reply;
        int result;
        bool isNetworkError;
    } cases[] = {
        {R"({"http": {"code": 500, "body": "text"}})", -1, true},
        {R"({"http": {"body": ""}})", -1, false},
        {R"({"http": {"body": "<html>"}})", -1, false},
        {R"({"http": {"body": "no Base64!"}})", -1, false},
        {R"({"http": {"body": "AAAAAAAAAAAAAAAAAAAAAA=="}})", -1, false},
        {R"({"http": {"sealed": "{\"emgc\": {\"ct\": \"1\"}}"}})", -1, false},
        {R"({"http": {"sealed": "{\"statusHeader\": {\"dataStatus\": \"ok\"}, \"emgc\": {\"ct\": \"1\"}, \"a"}})",
         -1, false},
        {R"({"http": {"sealed": "[]"}})", -1, false},
        {R"({"emgc": {"ct": "1"}, "statusHeader": {"dataStatus": "ng"}})", -1, false},
        {R"({"emgc": {"ct": "1"}, "statusHeader": {"dataStatus": "ng", "errorCode": 500}})", -1, false},
        {R"({"emgc": {"ct": "1"}, "statusHeader": {"dataStatus": "ng", "errorCode": 1012}})", 1012, false},
    };
    for (auto& expected : cases) {
        SCOPED_TRACE(expected.reply);
        // A login that succeeds comes before each bad reply, so that the failure has to replace an
        // earlier success and can't pass on a leftover result.
        server.reply("login", "{}");
        EXPECT_EQ(send(1), 0);
        server.reply("login", expected.reply);
        EXPECT_EQ(send(1), expected.result);
        EXPECT_EQ(client->IsNetworkError(), expected.isNetworkError);
        // Several of the replies carry an emgc block with a count of 1. It must stay 0, because a
        // reply that fails may not leave part of its data behind.
        EXPECT_EQ(tEmergency::Instance().count, 0u);
    }
    EXPECT_EQ(send(71), -1) << "an action that stands for nothing";
}

TEST_F(Posting, ACancelledRequestEndsAtOnceAndAnswersNoMore) {
    // The delay keeps the answer away until after Cancel(), which has to call the completion by
    // itself and at once, with code -2.
    server.reply("login", R"({"http": {"delay": 0.05}})");
    int ends = 0;
    client->SetActionAuto(
        1, [&] { ++ends; }, false);
    client->Cancel();
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(tResponseData::Instance().code, -2);
    EXPECT_FALSE(client->IsBusy());
    // Another request goes through after the cancelled one; the old completion must not be called
    // a second time by it.
    EXPECT_EQ(send(142), 0);
    EXPECT_EQ(ends, 1);
}

TEST_F(Posting, TheNextRequestMayStartWhereTheLastOneEnds) {
    bool done = false;
    // The second action is started inside the completion of the first, so the client has to accept
    // a new one while it is still calling back.
    client->SetActionAuto(
        1,
        [&] {
            client->SetActionAuto(
                6, [&] { done = true; }, false);
        },
        false);
    waitFor([&] { return done; });
    EXPECT_EQ(client->LastSuccessAction(), 6);
    EXPECT_FALSE(client->IsBusy());
}

TEST_F(Posting, ARepeatedRequestIsRecognised) {
    // The server puts the request's own id into the reply, which makes it readable as the event
    // text.
    server.reply("login", R"({"emgc": {"ct": "1", "ev": "$aid"}})");
    std::vector<std::string> ids;
    // A retry keeps the id of the request before it, and a new request gets another: the first two
    // are equal, the third differs.
    for (bool retry : {false, true, false}) {
        send(1, retry);
        ids.push_back(tEmergency::Instance().eventText);
    }
    EXPECT_EQ(ids[0], ids[1]);
    EXPECT_NE(ids[1], ids[2]);
}

TEST_F(Posting, TheServerMovesTheGameToOtherAddresses) {
    // The reply counts as an error and send() returns 1028, yet the three addresses in it are
    // taken over for the API, the web pages and the resources.
    server.reply("login", R"({"statusHeader": {"dataStatus": "ng", "errorCode": 1028, "errorMessage": "moved",
                              "errorParam": {"bu": "http://api/", "wu": "http://web/", "ru": "http://res/"}}})");
    EXPECT_EQ(send(1), 1028);
    EXPECT_EQ(tResponseData::Instance().message, "moved");
    EXPECT_EQ(CNetworkManager::BaseURL(), "http://api/");
    // The resource address arrives with http and is used with https, unlike the other two.
    EXPECT_EQ(CResourceManager::BaseURL(), "https://res/");
    EXPECT_EQ(CNetworkManager::GetURL(129), "http://web/work/help?user=&plf=Android");
    EXPECT_EQ(CNetworkManager::GetURL(136), "http://web/work/information/top?user=&orul10n_ccd=&plf=Android");
    tUserStatus::Instance().userId = "7";
    tUserStatus::Instance().webViewParam = "n1";
    save.Data().SetResourceVersion(21);
    EXPECT_EQ(CNetworkManager::GetURL(134), "http://web/work/news?user=7&bid=n1&plf=Android");
    EXPECT_EQ(CNetworkManager::GetURL(137),
              "http://web/work/information/ask?user=7&apv=10101&rsv=21&plf=Android");
    // The redirects belong to the classes and not to the fixture, so they would stay in force for
    // later tests in the same process.
    CNetworkManager::SetRedirectBaseURL(nullptr);
    CNetworkManager::SetRedirectWebURL(nullptr);
    CResourceManager::SetRedirectURL(nullptr);
}

}  // namespace
