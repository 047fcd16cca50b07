// Requests to one server, one at a time.
#pragma once

#include <functional>
#include <string>

#include "engine/platform/http_client.h"
#include "game/app/base/singleton.h"

class CAppHttp : public Ref {
public:
    // Runs once, on the main thread. The bytes are the body of a good answer (code 200) and good for the
    // call; otherwise there are none, and the code is 0 when no answer came. The next request may be sent
    // from here.
    using Completion = std::function<void(const char* data, size_t size, int code, HttpResponse*)>;

    ~CAppHttp() override { CAppHttp::Cancel(); }
    bool init(const std::string& base);

    virtual void Get(const std::string& path, Completion completion);
    virtual void Post(const std::string& path, const std::string& body, Completion completion);
    // The request in flight reports nothing any more.
    virtual void Cancel();

    // Paths are added to this address from the next request on.
    void ChangeServer(const std::string& base) { base_ = base; }

    // Seconds without data after which a transfer fails, for all servers. Answers what was set before.
    static int ReadTimeout(int seconds);
    // Share of the file that is being received, 0 to 1.
    static float ProgressOfFile();
    static void ResetProgressOfFile();

private:
    void Send(HttpRequest* request, Completion completion);
    void OnAnswer(HttpResponse* response);

    std::string base_;
    RefPtr<HttpRequest> request_;
    Completion completion_;
};

// The game's API; CNetworkManager holds it.
class CAppApplicationServer : public CAppHttp, public TSingleton<CAppApplicationServer> {
public:
    static CAppApplicationServer* create(const std::string& base);
};

// Downloads; CResourceManager holds it.
class CAppResourceServer : public CAppHttp, public TSingleton<CAppResourceServer> {
public:
    static CAppResourceServer* create(const std::string& base);
};
