// One request after the other to a server: what its completion gets, and what never reaches it.
#include "game/app/base/io/http.h"

#include <gtest/gtest.h>

#include "engine/scene/engine.h"
#include "game/net/request_codec.h"
#include "tests/support/stand_in_server.h"

namespace {

// Sends requests through CAppHttp to a server held by the fixture and compares a log of the
// completions with the expected text. A completion made by note() appends one entry with its name,
// code and bytes, and wait() advances the engine until enough entries are there. So a test sets
// the server's replies first, then sends, waits, and looks at the log last.
std::string request() {
    std::string contents;
    CryptParam("{}", getDocumentName(), contents);
    return "contents=" + contents;
}

struct Http : testing::Test {
    Http() { http->init(server.address()); }

    CAppHttp::Completion note(const std::string& name) {
        return [this, name](const char* data, size_t size, int code, HttpResponse*) {
            log.push_back(name + " " + std::to_string(code) + " " +
                          (data ? std::string(data, size) : "nothing"));
        };
    }
    // The number is a running total since the test began, not the count of new answers: 3, then 4,
    // then 5 in the first test.
    void wait(size_t answers) {
        while (log.size() < answers) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Engine::get().advance();
        }
    }

    TestFolder folder;
    // Must be declared after the folder, which it is built from; members are constructed in the
    // order of their declaration.
    StandInServer server{folder};
    RefPtr<CAppHttp> http = RefPtr<CAppHttp>::adopt(new CAppHttp);
    std::vector<std::string> log;
};

TEST_F(Http, GoodAnswersBringBytesAndOthersNone) {
    server.reply("good", R"({"http": {"body": "text"}})");
    server.reply("empty", R"({"http": {"body": ""}})");
    server.reply("broken", R"({"http": {"code": 503, "body": "text"}})");
    // Each request is sent by the completion of the one before.
    http->Post("work/good", request(), [&](auto... answer) {
        note("good")(answer...);
        http->Post("work/empty", request(), [&](auto... answer) {
            note("empty")(answer...);
            http->Post("work/broken", request(), note("broken"));
        });
    });
    // The nested completions hold this scope by reference, so the test may not leave it before the
    // third entry has arrived.
    wait(3);
    http->Get("nowhere", note("missing"));
    wait(4);
    http->ChangeServer("http://127.0.0.1:1/");
    http->Get("", note("nobody there"));
    wait(5);
    EXPECT_EQ(log, (std::vector<std::string>{"good 200 text", "empty 200 nothing", "broken 503 nothing",
                                             "missing 404 nothing", "nobody there 0 nothing"}));
}

TEST_F(Http, OnlyTheNewestRequestReports) {
    server.reply("slow", R"({"http": {"body": "slow", "delay": 0.05}})");
    server.reply("fast", R"({"http": {"body": "fast"}})");
    http->Post("work/slow", request(), note("cancelled"));
    http->Cancel();
    http->Post("work/slow", request(), note("replaced"));
    http->Post("work/fast", request(), note("newest"));
    wait(1);
    // Runs the engine for at least another 100 ms, so that a late answer to a dropped request
    // would still reach the log and spoil the comparison.
    for (int i = 0; i < 100; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Engine::get().advance();
    }
    EXPECT_EQ(log, std::vector<std::string>{"newest 200 fast"});
}

}  // namespace
