/*
 * Runs HTTP transfers on one background thread with curl's multi interface. `send` puts a transfer
 * into a locked list and wakes the thread, which moves it into its own map, drives it and fills
 * the response. The finished transfer is posted to the engine, and the completion runs there.
 * Apart from the list, the two sides share a stop flag and the progress, both atomic.
 */
#include "engine/platform/http_client.h"

#include <curl/curl.h>

#include <atomic>
#include <mutex>
#include <thread>

#include "engine/base/side_work.h"
#include "engine/scene/engine.h"

HttpRequest* HttpRequest::create(const std::string& address, Method method, std::string body) {
    return makeRef<HttpRequest>(address, method, std::move(body));
}

bool HttpRequest::init(const std::string& address, Method method, std::string body) {
    address_ = address;
    method_ = method;
    body_ = std::move(body);
    return true;
}

// One thread runs all transfers side by side. Requests and responses are counted by the main thread alone: it
// makes a transfer, lends it to the thread and gets it back with the result.
struct HttpClient::Impl {
    // Curl holds plain pointers to this, so it must keep its address until its handle is cleaned
    // up. The shared pointer can move from the list to the map without moving the object.
    struct Transfer {
        Impl* client;
        RefPtr<HttpRequest> request;
        RefPtr<HttpResponse> response;
        // Copied when sending: a later `setReadTimeout` affects later requests, and the thread
        // needn't read the main thread's setting.
        long timeout;
        size_t headers = 0;  // bytes
    };
    using TransferPtr = std::shared_ptr<Transfer>;

    Impl() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
        // Started last, in the body, because `run` uses the multi handle and members that are
        // declared after the thread.
        thread = std::thread([this] { run(); });
    }

    ~Impl() {
        // The flag comes before the wakeup, or the thread could see it unset and go back to
        // waiting. The join comes before the cleanup, since the thread uses the handle until it
        // ends.
        stopping = true;
        curl_multi_wakeup(multi);
        thread.join();
        curl_multi_cleanup(multi);
        curl_global_cleanup();
    }

    void run() {
        while (!stopping) {
            start();
            int running;
            curl_multi_perform(multi, &running);
            finish();
            // Wakes for network traffic, curl's own timers or a wakeup, at the latest after a
            // minute. A wakeup sent before the wait begins isn't lost, so a request added after
            // `start` is still picked up at once.
            curl_multi_poll(multi, nullptr, 0, 60000, nullptr);
        }
        // Transfers still under way at the end are dropped, and their completions don't run.
        for (auto& [handle, transfer] : transfers) {
            curl_multi_remove_handle(multi, handle);
            curl_easy_cleanup(handle);
        }
    }

    void start() {
        std::vector<TransferPtr> next;
        {
            std::lock_guard lock(mutex);
            // Swapping keeps the lock short, so `send` doesn't wait on the main thread while
            // handles are set up.
            next.swap(waiting);
        }
        for (auto& transfer : next) {
            CURL* handle = prepare(*transfer);
            curl_multi_add_handle(multi, handle);
            transfers.emplace(handle, std::move(transfer));
        }
    }

    static CURL* prepare(Transfer& transfer) {
        const HttpRequest& request = *transfer.request;
        CURL* handle = curl_easy_init();
        curl_easy_setopt(handle, CURLOPT_URL, request.getAddress().c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        // Curl must not use signals for its timeouts in a program with several threads.
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, 30L);
        // Less than one byte a second for the whole timeout ends the transfer. A slow but steady
        // download may take as long as it needs.
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, transfer.timeout);
        if (request.getMethod() == HttpRequest::Method::Post) {
            // The explicit length lets a body contain zero bytes.
            curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE,
                             static_cast<curl_off_t>(request.getBody().size()));
            // Curl doesn't copy these bytes. The transfer holds the request, which keeps them
            // alive.
            curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.getBody().data());
        } else {
            // Redirects are followed for a Get alone, five at most. A Post answered with 302 ends
            // with that code and counts as not succeeded.
            curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
            curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
            // What was asked for securely doesn't come over an open way.
            const bool isSecure = strncasecmp(request.getAddress().c_str(), "https:", 6) == 0;
            curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, isSecure ? "https" : "http,https");
        }
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer);
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &receive);
        curl_easy_setopt(handle, CURLOPT_HEADERDATA, &transfer);
        curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, &receiveHeader);
        // Progress is off by default, and `watch` would not be called.
        curl_easy_setopt(handle, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(handle, CURLOPT_XFERINFODATA, &transfer);
        curl_easy_setopt(handle, CURLOPT_XFERINFOFUNCTION, &watch);
        return handle;
    }

    static size_t receive(char* data, size_t size, size_t count, void* transfer) {
        constexpr size_t kLongestAnswer = 256 << 20;  // no pack of resources comes near it
        auto& body = static_cast<Transfer*>(transfer)->response->body_;
        // Checked before inserting, so the body stays within 256 MiB.
        if (body.size() + size * count > kLongestAnswer) return 0;  // which ends the transfer
        body.insert(body.end(), data, data + size * count);
        return size * count;
    }

    // Nobody reads them here, but the library keeps them, also those that come behind the body.
    static size_t receiveHeader(char*, size_t size, size_t count, void* transfer) {
        constexpr size_t kLongestHeaders = 1 << 20;
        size_t& headers = static_cast<Transfer*>(transfer)->headers;
        // The sum runs on over redirects, so the headers of all answers on the way share the 1
        // MiB.
        headers += size * count;
        return headers > kLongestHeaders ? 0 : size * count;  // 0 ends the transfer
    }

    static int watch(void* transfer, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
        // The total is 0 while the length is unknown, and the old value stays. With 50 of 200
        // bytes this gives 0.25. Of several transfers, the last to report sets the value.
        if (total > 0) static_cast<Transfer*>(transfer)->client->progress = static_cast<float>(now) / total;
        return 0;
    }

    void finish() {
        int left;
        while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            // Taken out first, because the message is no longer valid once its handle is removed.
            CURL* handle = message->easy_handle;
            auto place = transfers.find(handle);
            HttpResponse& response = *place->second->response;
            // This tells that the exchange went through, not that the server agreed: a 404 gets
            // here, keeps its code and body, and counts as not succeeded.
            if (message->data.result == CURLE_OK) {
                long code = 0;
                curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &code);
                response.statusCode_ = static_cast<int>(code);
                response.succeeded_ = code >= 200 && code < 300;
            } else {
                response.body_.clear();  // half an answer is none
            }
            curl_multi_remove_handle(multi, handle);
            curl_easy_cleanup(handle);
            // Moved on, not copied: the thread must keep no pointer, as dropping the last one
            // would change reference counts that belong to the main thread.
            auto transfer = std::move(place->second);
            transfers.erase(place);
            Engine::get().post([transfer = std::move(transfer)] {
                // The completion is looked up here, at delivery, so one set after sending is the
                // one that runs.
                transfer->request->getCompletion()(transfer->response.get());
            });
            // After the post, so that the work doesn't count as ended before its result is queued.
            side_work::end();
        }
    }

    std::thread thread;
    CURLM* multi;
    std::map<CURL*, TransferPtr> transfers;  // the thread's own

    std::mutex mutex;
    std::vector<TransferPtr> waiting;
    std::atomic<bool> stopping = false;
    std::atomic<float> progress = 0;
    int timeout = 60;
};

HttpClient& HttpClient::get() {
    static HttpClient client;
    return client;
}

HttpClient::HttpClient() : impl_(std::make_unique<Impl>()) {}

HttpClient::~HttpClient() = default;

void HttpClient::send(HttpRequest* request) {
    auto response = RefPtr<HttpResponse>::adopt(new HttpResponse);
    auto transfer = std::make_shared<Impl::Transfer>(
        Impl::Transfer{impl_.get(), request, std::move(response), impl_->timeout});
    // Counted before the thread can see the transfer; otherwise a quick one could end before it
    // had begun.
    side_work::begin();
    {
        std::lock_guard lock(impl_->mutex);
        impl_->waiting.push_back(std::move(transfer));
    }
    // Comes after the push, so the woken thread finds the transfer in the list.
    curl_multi_wakeup(impl_->multi);
}

void HttpClient::setReadTimeout(int seconds) { impl_->timeout = seconds; }

int HttpClient::getReadTimeout() const { return impl_->timeout; }

float HttpClient::getProgress() const { return impl_->progress; }

void HttpClient::resetProgress() { impl_->progress = 0; }
