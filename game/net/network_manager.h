// The client of the game's API: one action at a time. Screens don't call it. They leave what they want in the
// player's state and open the request's scene, which does.
//
// How a request ended stands in `tResponseData` when its completion runs.
#pragma once

#include <functional>
#include <string>

#include "game/app/base/io/http.h"
#include "game/app/base/singleton.h"
#include "game/app/base/time/time.h"

class CNetworkManager : public TSingleton<CNetworkManager> {
public:
    using nAction = int;  // actions.h

    // Result codes beside those of the server.
    enum eFault { NoAnswer = -1, Cancelled = -2 };

    static CNetworkManager* create();
    bool Initialize();

    // Builds the request from the player's state and sends it. A request that is sent again keeps its id, by
    // which the server knows it. One that is still in flight reports nothing any more.
    void SetActionAuto(nAction action, std::function<void()> onDone, bool retry);
    // Ends the request in flight; its completion runs at once.
    void Cancel();

    // Until the completion has run, and while somebody waits for his turn or may try again.
    bool IsBusy() const { return action_ >= 0 || waitBusy_; }
    void WaitBusy(bool waiting) { waitBusy_ = waiting; }

    // The last action that the server has answered, whatever it thought of it.
    nAction LastSuccessAction() const { return lastSuccessAction_; }
    Time LastSuccessTime() const { return lastSuccessTime_; }
    // The HTTP code of the last answer; 0 when none came.
    int LastErrorCode() const { return lastCode_; }
    bool IsNetworkError() const { return lastCode_ != 200; }
    // Whether the action may follow itself without a pause: none may.
    bool ContiniusRunAction() const { return false; }

    // Where the server has moved to, else the address of this build.
    static std::string BaseURL();
    static std::string BaseWebURL();
    static void SetRedirectBaseURL(const char* url);
    static void SetRedirectWebURL(const char* url);
    static const char* VersionPath() { return "work/"; }
    // A web page for this player.
    static std::string GetURL(nAction page);

private:
    void onPostCallback(const char* data, size_t size, int code);
    void End();
    void makeAID();
    void updateAID();

    RefPtr<CAppApplicationServer> server_;
    nAction action_ = -1;
    bool waitBusy_ = false;
    std::function<void()> onDone_;
    unsigned sent_ = 0;  // tells the request in flight from the ones before

    std::string actionId_;
    unsigned actionIdStep_ = 0;

    int lastCode_ = 200;
    nAction lastSuccessAction_ = -1;
    Time lastSuccessTime_ = 0;
};
