// Transfers in the background; their completions run on the main thread, in phase a of a frame.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/callback.h"
#include "engine/base/ref.h"

class HttpRequest;

class HttpResponse : public Ref {
public:
    bool isSucceeded() const { return succeeded_; }
    int getStatusCode() const { return statusCode_; }  // 0 without an answer
    const std::vector<char>& getBody() const { return body_; }

private:
    friend class HttpClient;
    bool succeeded_ = false;
    int statusCode_ = 0;
    std::vector<char> body_;
};

class HttpRequest : public Ref {
public:
    enum class Method { Get, Post };
    using Completion = Callback<void(HttpResponse*)>;

    static HttpRequest* create(const std::string& address, Method method = Method::Get,
                               std::string body = "");
    bool init(const std::string& address, Method method, std::string body);

    const std::string& getAddress() const { return address_; }
    Method getMethod() const { return method_; }
    const std::string& getBody() const { return body_; }
    // May be replaced or emptied after sending; without one the transfer runs on and reports nothing.
    void setCompletion(Completion completion) { completion_ = std::move(completion); }
    const Completion& getCompletion() const { return completion_; }

private:
    std::string address_, body_;
    Method method_ = Method::Get;
    Completion completion_;
};

class HttpClient {
public:
    static HttpClient& get();

    void send(HttpRequest* request);
    // Seconds without data after which a transfer is given up.
    void setReadTimeout(int seconds);
    int getReadTimeout() const;
    // Share of the running transfer, 0 to 1.
    float getProgress() const;
    void resetProgress();

private:
    HttpClient();
    ~HttpClient();
    struct Impl;
    std::unique_ptr<Impl> impl_;
};
