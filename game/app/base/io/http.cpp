/*
 * Sends one request at a time through the shared HttpClient and hands its answer to a completion.
 * Send drops whatever is still under way, stores the new request with its completion and hooks up
 * OnAnswer, which empties both places before it calls out.
 */
#include "game/app/base/io/http.h"

CAppApplicationServer* CAppApplicationServer::create(const std::string& base) {
    return makeRef<CAppApplicationServer>(base);
}

CAppResourceServer* CAppResourceServer::create(const std::string& base) {
    return makeRef<CAppResourceServer>(base);
}

bool CAppHttp::init(const std::string& base) {
    base_ = base;
    return true;
}

void CAppHttp::Get(const std::string& path, Completion completion) {
    // Base and path are joined as they are, so one of them has to bring the slash between them.
    Send(HttpRequest::create(base_ + path), std::move(completion));
}

void CAppHttp::Post(const std::string& path, const std::string& body, Completion completion) {
    Send(HttpRequest::create(base_ + path, HttpRequest::Method::Post, body), std::move(completion));
}

void CAppHttp::Send(HttpRequest* request, Completion completion) {
    // The earlier request's completion never runs.
    Cancel();
    completion_ = std::move(completion);
    request_ = request;
    request->setCompletion([this](HttpResponse* response) { OnAnswer(response); });
    HttpClient::get().send(request);
}

void CAppHttp::OnAnswer(HttpResponse* response) {
    // Both leave their places first: the completion may send the next request.
    RefPtr<HttpRequest> request = std::exchange(request_, nullptr);
    Completion completion = std::exchange(completion_, nullptr);
    if (!completion) return;
    int code = response->getStatusCode();
    const std::vector<char>& body = response->getBody();
    // An empty body counts as no data even with code 200, so the completion can't take the code
    // alone for success.
    bool good = code == 200 && response->isSucceeded() && !body.empty();
    completion(good ? body.data() : nullptr, good ? body.size() : 0, code, response);
}

void CAppHttp::Cancel() {
    // The hook holds a bare `this`; unhooking it here, also from the destructor, keeps a late
    // answer from reaching an object that is gone.
    if (request_) request_->setCompletion(nullptr);
    request_ = nullptr;
    completion_ = nullptr;
}

int CAppHttp::ReadTimeout(int seconds) {
    // The old value lets a caller put it back, as the client is shared by all servers.
    int before = HttpClient::get().getReadTimeout();
    HttpClient::get().setReadTimeout(seconds);
    return before;
}

float CAppHttp::ProgressOfFile() { return HttpClient::get().getProgress(); }

void CAppHttp::ResetProgressOfFile() { HttpClient::get().resetProgress(); }
