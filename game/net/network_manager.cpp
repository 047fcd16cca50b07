/*
 * SetActionAuto builds, seals and posts a request; onPostCallback deciphers the answer, has it
 * analyzed and runs the completion through End. sent_ grows with each request and each cancel,
 * which shows late work that something newer has taken over. actionId_ outlives the call, so that
 * a retry can go out under it.
 */
#include "game/net/network_manager.h"

#include "engine/scene/engine.h"
#include "game/app/base/io/http.h"
#include "game/app/base/text/text_format.h"
#include "game/data/user/response.h"
#include "game/net/actions.h"
#include "game/net/network_analyzer.h"
#include "game/net/request.h"
#include "game/net/request_codec.h"

CNetworkManager* CNetworkManager::create() {
    auto* manager = new CNetworkManager;  // lives for the run of the program
    return manager->Initialize() ? manager : nullptr;
}

bool CNetworkManager::Initialize() {
    makeAID();
    server_ = CAppApplicationServer::create(BaseURL());
    return bool(server_);
}

// Time 1700000000 and step 3 give "17000000003".
void CNetworkManager::makeAID() { actionId_ = FormatText("%010u%u", CAppTool::DeviceTime(), actionIdStep_); }

void CNetworkManager::updateAID() {
    makeAID();
    // The step keeps ids apart while the device time stands still. It grows after the id is made,
    // and goes from 0x7FFFFFFE back to 0.
    actionIdStep_ = actionIdStep_ < 0x7FFFFFFE ? actionIdStep_ + 1 : 0;
}

void CNetworkManager::SetActionAuto(nAction action, std::function<void()> onDone, bool retry) {
    if (!retry) updateAID();
    action_ = action;
    waitBusy_ = false;
    onDone_ = std::move(onDone);
    ++sent_;
    const ApiAction* description = FindAction(action);
    if (!description) {
        // Nothing that a server would know. It fails like a request that nobody answers.
        Engine::get().post([this, request = sent_] {
            // Until this runs the manager may have gone, or a newer request or a cancel may have
            // moved sent_ on; the failure then concerns nobody.
            if (mpInstance == this && request == sent_) onPostCallback(nullptr, 0, lastCode_);
        });
        return;
    }
    tRequest request = BuildRequest(action, actionId_);
    SealRequest(action, &request);
    std::string path = std::string(VersionPath()) + description->path, id = PlayerIdText();
    if (!id.empty()) path += "?opid=" + id;
    server_->Post(path, request.form, [this](const char* data, size_t size, int code, HttpResponse*) {
        onPostCallback(data, size, code);
    });
}

void CNetworkManager::onPostCallback(const char* data, size_t size, int code) {
    lastCode_ = code;
    tResponseData& response = tResponseData::Instance();
    response.reset();
    response.code = NoAnswer;  // until a reply says otherwise

    // A page of a web server in between begins with '<'.
    std::string text(data ? data : "", size), reply;
    if (text.starts_with('\n')) text.erase(0, 1);
    bool isReply = !text.starts_with('<') && DecryptParam(text, getDocumentName(), reply);
    if (isReply) CNetworkAnalyzer::Analyze(reply.data(), reply.size());

    // The completion may start another action and overwrite action_, so the finished one is noted
    // first.
    const nAction action = action_;
    End();
    if (!isReply) return;
    lastSuccessAction_ = action;
    lastSuccessTime_ = CGameTool::NowTime();
}

void CNetworkManager::Cancel() {
    server_->Cancel();
    tResponseData& response = tResponseData::Instance();
    response.reset();
    response.code = Cancelled;
    response.message = "netwark cancel by client.";
    // A failure still waiting in the engine's queue for this request now finds its number out of
    // date.
    ++sent_;
    End();
}

void CNetworkManager::End() {
    // The completion may send the next request.
    const unsigned request = sent_;
    callOnce(onDone_);
    // During the completion action_ still holds the old action, so IsBusy answers true there. If a
    // new request went out, action_ belongs to that one and must stay.
    if (request == sent_) action_ = -1;
}
