/*
 * Checks the HTTP client against a real server that runs in a thread of its own on a free local
 * port. The fixture sets up the routes, starts the thread and ends it again. A test asks with
 * `send`, whose completion stores the response and counts it, and then calls `answer`, which
 * advances the engine until the count moves and puts the response into one string. Since the
 * client is one shared object, a setting changed in a test lasts until it is set back.
 */
#include "engine/platform/http_client.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <thread>

#include "engine/scene/engine.h"

namespace {

using Method = HttpRequest::Method;

struct Transfers : testing::Test {
    Transfers() {
        server.Get("/hello", [](auto&, auto& reply) { reply.set_content("hello", "text/plain"); });
        server.Get("/moved", [](auto&, auto& reply) { reply.set_redirect("/hello"); });
        server.Post("/echo", [](auto& request, auto& reply) {
            reply.set_content(request.get_header_value("Content-Type") + " " + request.body, "text/plain");
        });
        // Promises 1000 bytes, writes four and gives up, so the body ends before its announced
        // length.
        server.Get("/broken", [](auto&, auto& reply) {
            reply.set_content_provider(1000, "text/plain", [](size_t, size_t, httplib::DataSink& sink) {
                sink.write("half", 4);
                return false;
            });
        });
        server.Get("/chatty", [](auto&, auto& reply) {
            // Each line has 1005 bytes, so the loop stops after 2087 of them, just above 2 MiB.
            // They follow a last chunk of size 0, which means the body is empty and only the
            // trailers are long.
            std::string trailers;
            while (trailers.size() < 2 << 20) trailers += "X: " + std::string(1000, 'x') + "\r\n";
            reply.set_header("Transfer-Encoding", "chunked");
            reply.set_content("0\r\n" + trailers + "\r\n", "text/plain");
        });
        server.Get("/silent", [this](auto&, auto&) {
            while (!ending) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        });
        server.set_keep_alive_max_count(1);  // an idle connection would hold up the end
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
    }
    ~Transfers() override {
        // The flag has to come first: a handler of /silent loops until it is set, and the join
        // would wait for that handler.
        ending = true;
        server.stop();
        thread.join();
    }

    HttpRequest* send(const std::string& path, Method method = Method::Get, std::string body = "") {
        auto* request = HttpRequest::create("http://127.0.0.1:" + std::to_string(port) + path, method, body);
        request->setCompletion([this](HttpResponse* response) {
            last = response;
            ++answers;
        });
        HttpClient::get().send(request);
        return request;
    }

    // Frames until the next answer is there: "code success body".
    std::string answer() {
        // The count is taken on entry, so an answer that came earlier is not seen. 40000 tries of
        // 5 ms are at least 200 seconds, more than the read timeout of 60 that a test sets; after
        // that the result is "none".
        int before = answers;
        for (int tries = 0; answers == before && tries < 40000; ++tries) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            Engine::get().advance();
        }
        if (answers == before) return "none";
        std::string body(last->getBody().begin(), last->getBody().end());
        return std::to_string(last->getStatusCode()) + (last->isSucceeded() ? " ok " : " failed ") + body;
    }

    httplib::Server server;
    std::atomic<bool> ending = false;
    std::thread thread;
    int port;
    RefPtr<HttpResponse> last;
    int answers = 0;
};

TEST_F(Transfers, AnswersComeWithCodeAndBody) {
    send("/hello");
    EXPECT_EQ(answers, 0) << "never inside the call that asks";
    EXPECT_EQ(answer(), "200 ok hello");
    EXPECT_EQ(HttpClient::get().getProgress(), 1);
    send("/moved");
    EXPECT_EQ(answer(), "200 ok hello");
    send("/echo", Method::Post, "a=1&b=%20");
    EXPECT_EQ(answer(), "200 ok application/x-www-form-urlencoded a=1&b=%20");
    send("/nowhere");
    EXPECT_EQ(answer(), "404 failed ");
}

TEST_F(Transfers, WhatBreaksOffIsNoAnswer) {
    for (const char* path : {"/broken", "/chatty"}) {
        send(path);
        EXPECT_EQ(answer(), "0 failed ") << path;
    }
    // One second keeps the wait for /silent short. The 60 set afterwards is for the requests that
    // follow.
    HttpClient::get().setReadTimeout(1);
    send("/silent");
    EXPECT_EQ(answer(), "0 failed ");
    HttpClient::get().setReadTimeout(60);
    send("/hello")->setCompletion(nullptr);
    auto* file = HttpRequest::create("file:///etc/hostname");
    file->setCompletion([this](HttpResponse* response) {
        last = response;
        ++answers;
    });
    HttpClient::get().send(file);
    EXPECT_EQ(answer(), "0 failed ");
    // The four are /broken, /chatty, /silent and the file address. The /hello in between lost its
    // completion and must not count.
    EXPECT_EQ(answers, 4);
}

TEST_F(Transfers, ASlowTransferHoldsUpNobody) {
    send("/silent");
    // Without its completion this request cannot raise the count, so the first answer counted has
    // to be that of /echo, while /silent is still open.
    HttpRequest* cancelled = send("/hello");
    cancelled->setCompletion(nullptr);
    send("/echo", Method::Post, "x");
    EXPECT_EQ(answer(), "200 ok application/x-www-form-urlencoded x");
}

}  // namespace
